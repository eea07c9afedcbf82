#include "engine/ui/layout/Stack.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/layout/RectTransform.h"
#include <limits>

namespace engine {

static constexpr float Unlimited = std::numeric_limits<float>::infinity();

/// The size that an object's content needs, as far as its layout element doesn't name one.
static Vector2 PreferredSizeOf(const GameObject& object, const LayoutElement* element, float width) {
    Vector2 size;
    auto isGiven = element && element->preferred.x >= 0 && element->preferred.y >= 0;
    if (auto stack = isGiven ? nullptr : object.GetComponent<Stack>()) size = stack->PreferredSize(width);
    else if (auto graphic = isGiven ? nullptr : object.GetComponent<Graphic>()) size = graphic->PreferredSize(width);
    if (element && element->preferred.x >= 0) size.x = element->preferred.x;
    if (element && element->preferred.y >= 0) size.y = element->preferred.y;
    return size;
}

Stack::Measures Stack::Measure(const Vector2& area) const {
    Measures measures;
    float growing = 0;
    for (int i = 0; i < GetTransform().ChildCount(); ++i) {
        auto& child = GetTransform().GetChild(i).GetGameObject();
        if (!child.IsActiveSelf() || child.IsDestroyed()) continue;
        auto rect = child.GetComponent<RectTransform>();
        auto element = child.GetComponent<LayoutElement>();
        if (!rect || (element && element->ignored)) continue;
        Part part{rect.Get(), element.Get(), PreferredSizeOf(child, element.Get(), area.x), element ? std::max(element->grow, 0.0f) : 0};
        measures.contentLength += Along(part.size) + (measures.parts.empty() ? 0 : spacing);
        growing += part.grow;
        measures.parts.push_back(part);
    }

    measures.grows = growing > 0;
    auto isRow = axis == StackAxis::Row;
    auto free = (isRow ? area.x : area.y) - measures.contentLength;
    if (!measures.grows || !std::isfinite(free)) return measures;
    for (auto& part : measures.parts) {
        if (part.grow == 0) continue;
        auto& length = Along(part.size);
        length = std::max(length + free * part.grow / growing, 0.0f);                                   // also shrinks
        if (isRow) part.size.y = PreferredSizeOf(part.rect->GetGameObject(), part.element, length).y;   // a text wraps at its new width
    }
    return measures;
}

Vector2 Stack::PreferredSize(float width) const {
    auto measures = Measure({width - left - right, Unlimited});
    Vector2 size;
    for (auto& part : measures.parts) size = Vector2::Max(size, part.size);
    Along(size) = measures.contentLength;
    return size + Vector2(left + right, bottom + top);
}

bool Stack::NeedsArranging() const {
    return isChanged_ || arrangedTree_ != GetTransform().TreeVersion() ||
           arrangedSize_ != GetGameObject().GetComponent<RectTransform>()->GetRect().Size();
}

void Stack::Place() {
    auto& rect = *GetGameObject().GetComponent<RectTransform>();
    if (fitsContent) {
        auto size = rect.GetRect().Size();
        auto preferred = PreferredSize(size.x);
        Along(size) = Along(preferred);
        rect.SetSize(size);
    }
    auto size = rect.GetRect().Size();
    Vector2 area(size.x - left - right, size.y - bottom - top);
    auto isRow = axis == StackAxis::Row;
    auto measures = Measure(area);
    auto free = (isRow ? area.x : area.y) - measures.contentLength;
    auto position = (isRow ? left : top) + (measures.grows ? 0 : free * packing);
    for (auto& part : measures.parts) {
        auto breadth = isRow ? area.y : area.x;
        auto& across = isRow ? part.size.y : part.size.x;
        if (stretchesBreadth) across = breadth;
        auto aside = (breadth - across) * alignment;
        auto corner = isRow ? Vector2(position, top + aside) : Vector2(left + aside, position);   // from the upper left
        part.rect->SetAnchors({0, 1}, {0, 1});
        part.rect->SetSizeDelta(part.size);
        auto& pivot = part.rect->Pivot();
        part.rect->SetAnchoredPosition({corner.x + part.size.x * pivot.x, -corner.y - part.size.y * (1 - pivot.y)});
        position += Along(part.size) + spacing;
    }
    isChanged_ = false;
    arrangedTree_ = GetTransform().TreeVersion();
    arrangedSize_ = size;
}

void Stack::Arrange() {
    Place();
    for (int i = 0; i < GetTransform().ChildCount(); ++i)
        if (auto stack = GetTransform().GetChild(i).GetGameObject().GetComponent<Stack>()) stack->Arrange();
}

void Stack::MarkLayoutChanged(GameObject& object) {
    // A stack's content decides its own size, so the stacks around it change too.
    for (auto transform = &object.GetTransform(); transform; transform = transform->Parent()) {
        auto stack = transform->GetGameObject().GetComponent<Stack>();
        if (stack) stack->isChanged_ = true;
        else if (transform != &object.GetTransform()) return;
    }
}

}
