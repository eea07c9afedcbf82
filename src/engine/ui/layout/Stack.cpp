/*
 * Lays out child rectangles in two steps: Measure() collects the children that take part with
 * their sizes, and Place() gives each its corner and final size. PreferredSize() measures in the
 * same way with unlimited height, which lets nested stacks report what their content needs.
 * Arrange() places a stack before the stacks among its children, since these divide the size they
 * have just been given. NeedsArranging() compares the present state with what Place() recorded.
 */
#include "engine/ui/layout/Stack.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/layout/RectTransform.h"
#include <limits>

namespace engine {

static constexpr float Unlimited = std::numeric_limits<float>::infinity();

/// The size that an object's content needs, as far as its layout element doesn't name one.
static Vector2 PreferredSizeOf(const GameObject& object, const LayoutElement* element, float width) {
    auto given = element ? element->preferred : Vector2(-1, -1);
    Vector2 size;
    // The content is measured if at least one side is left open. Several graphics on one object
    // overlap, so the largest width and height count.
    if (given.x < 0 || given.y < 0) {
        if (auto stack = object.GetComponent<Stack>()) size = stack->PreferredSize(width);
        else
            for (auto& graphic : object.GetComponents<Graphic>()) size = Vector2::Max(size, graphic->PreferredSize(width));
    }
    return {given.x >= 0 ? given.x : size.x, given.y >= 0 ? given.y : size.y};
}

Stack::Measures Stack::Measure(const Vector2& area) const {
    Measures measures;
    auto isRow = axis == StackAxis::Row;
    float growing = 0;
    for (int i = 0; i < GetTransform().ChildCount(); ++i) {
        auto& child = GetTransform().GetChild(i).GetGameObject();
        if (!child.IsActiveSelf() || child.IsDestroyed()) continue;
        auto rect = child.GetComponent<RectTransform>();
        auto element = child.GetComponent<LayoutElement>();
        if (!rect || (element && element->ignored)) continue;
        // A column that stretches its children ignores the width they name, so their texts must be
        // measured at the full width.
        auto hasOwnWidth = element && element->preferred.x >= 0 && (isRow || !stretchesBreadth);
        auto width = hasOwnWidth ? element->preferred.x : area.x;
        Part part{rect.Get(), element.Get(), PreferredSizeOf(child, element.Get(), width), element ? std::max(element->grow, 0.0f) : 0};
        // The spacing precedes every part but the first: three children of 20 with spacing 5 make
        // 70.
        measures.contentLength += Along(part.size) + (measures.parts.empty() ? 0 : spacing);
        growing += part.grow;
        measures.parts.push_back(part);
    }

    measures.grows = growing > 0;
    auto free = (isRow ? area.x : area.y) - measures.contentLength;
    // An infinite height has no share to give out, so growing children keep the size of their
    // content.
    if (!measures.grows || !std::isfinite(free)) return measures;
    for (auto& part : measures.parts) {
        if (part.grow == 0) continue;
        auto& length = Along(part.size);
        // With 60 free, grow values of 1 and 2 add 20 and 40. A negative rest is taken away in the
        // same shares, down to a length of 0.
        length = std::max(length + free * part.grow / growing, 0.0f);   // shorter where the room is too small
        // A text wraps at its new width.
        if (isRow) part.size.y = PreferredSizeOf(part.rect->GetGameObject(), part.element, length).y;
    }
    return measures;
}

Vector2 Stack::PreferredSize(float width) const {
    auto measures = Measure({width - left - right, Unlimited});
    Vector2 size;
    for (auto& part : measures.parts) size = Vector2::Max(size, part.size);
    // Across the axis the largest part counts, along it the sum with its spacing.
    Along(size) = measures.contentLength;
    return size + Vector2(left + right, bottom + top);
}

RectTransform& Stack::GetRectTransform() const {
    if (!rect_) rect_ = GetGameObject().GetComponent<RectTransform>();
    return *rect_;
}

bool Stack::NeedsArranging() const {
    return isChanged_ || arrangedTree_ != GetTransform().TreeVersion() || arrangedSize_ != GetRectTransform().GetRect().Size();
}

void Stack::Place() {
    auto& rect = GetRectTransform();
    auto size = rect.GetRect().Size();
    if (fitsContent) {
        auto preferred = PreferredSize(size.x);
        Along(size) = Along(preferred);
        // Resizing comes before the size is recorded below, so the stack's own change doesn't call
        // for another layout.
        rect.SetSize(size);
    }
    isChanged_ = false;
    arrangedTree_ = GetTransform().TreeVersion();
    arrangedSize_ = rect.GetRect().Size();

    auto isRow = axis == StackAxis::Row;
    Vector2 area(size.x - left - right, size.y - bottom - top);
    auto length = isRow ? area.x : area.y;
    auto breadth = isRow ? area.y : area.x;
    auto measures = Measure(area);
    // A length of 100 with 60 of content and packing 0.5 starts 20 after the padding. Once a child
    // grows, the parts start right at the padding.
    auto position = (isRow ? left : top) + (measures.grows ? 0 : (length - measures.contentLength) * packing);
    for (auto& part : measures.parts) {
        auto& across = isRow ? part.size.y : part.size.x;
        across = stretchesBreadth ? breadth : std::min(across, breadth);
        // A child 30 across in a breadth of 50 with alignment 0.5 stands 10 in from the padding.
        auto aside = (isRow ? top : left) + (breadth - across) * alignment;
        part.rect->PlaceInStack(isRow ? Vector2(position, aside) : Vector2(aside, position), part.size);
        position += Along(part.size) + spacing;
    }
}

// Reaches only stacks that are direct children of stacks. One below a plain object isn't arranged
// from here.
void Stack::Arrange() {
    Place();
    for (int i = 0; i < GetTransform().ChildCount(); ++i)
        if (auto stack = GetTransform().GetChild(i).GetGameObject().GetComponent<Stack>()) stack->Arrange();
}

void Stack::MarkLayoutChanged(GameObject& object) {
    // A stack's content decides its own size, so the stacks around it change too.
    for (auto transform = &object.GetTransform(); transform; transform = transform->Parent()) {
        auto stack = transform->GetGameObject().GetComponent<Stack>();
        // The object itself may lack a stack, but the first ancestor without one ends the walk.
        if (stack) stack->isChanged_ = true;
        else if (transform != &object.GetTransform()) return;
    }
}

}
