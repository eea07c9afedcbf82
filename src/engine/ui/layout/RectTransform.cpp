/*
 * Turns anchors, pivot and size delta into a size and a local position, then passes the change
 * down the tree. The setters store finite values and end in Place(), which goes on to the children
 * only if this rectangle changed. `placed_` holds the local position known last, so a difference
 * from the transform's shows a move from outside, which AnchoredPosition() adds to `anchored_`.
 */
#include "engine/ui/layout/RectTransform.h"
#include "engine/scene/GameObject.h"

namespace engine {

// One sum tests both components, as an infinity or NaN in either carries into it.
static bool IsFinite(const Vector2& value) { return Debug::CheckFinite(value.Sum(), "A rectangle"); }

RectTransform* RectTransform::ParentRect() const {
    auto parent = GetTransform().Parent();
    return parent ? parent->GetGameObject().GetComponent<RectTransform>().Get() : nullptr;
}

Vector2 RectTransform::AnchorPoint(const RectTransform& parent) const {
    auto rect = parent.GetRect();
    return rect.Position() + Vector2::Scale(rect.Size(), anchorMin_ + Vector2::Scale(anchorMax_ - anchorMin_, pivot_));
}

void RectTransform::SetAnchors(const Vector2& min, const Vector2& max) {
    if (!IsFinite(min + max)) return;
    anchorMin_ = min;
    anchorMax_ = max;
    Place();
}

void RectTransform::SetPivot(const Vector2& pivot) {
    if (!IsFinite(pivot)) return;
    pivot_ = pivot;
    Place();
}

void RectTransform::SetSizeDelta(const Vector2& delta) {
    if (!IsFinite(delta)) return;
    sizeDelta_ = delta;
    Place();
}

Vector2 RectTransform::AnchoredPosition() const { return anchored_ + Vector2(GetTransform().LocalPosition()) - placed_; }

void RectTransform::SetAnchoredPosition(const Vector2& position) {
    if (!IsFinite(position)) return;
    anchored_ = position;
    // Without this, Place() would take an earlier move of the transform for a new one and add it
    // to the position just set.
    placed_ = Vector2(GetTransform().LocalPosition());
    Place();
}

void RectTransform::SetSize(const Vector2& size) {
    auto parent = ParentRect();
    // With a parent 400 wide and anchors 0 and 1, a width of 300 is stored as -100. Place() adds
    // the 400 again.
    SetSizeDelta(parent ? size - Vector2::Scale(parent->size_, anchorMax_ - anchorMin_) : size);
}

void RectTransform::Stretch(float left, float bottom, float right, float top) {
    if (!IsFinite({left + right, bottom + top})) return;
    anchorMin_ = Vector2::zero;
    anchorMax_ = Vector2::one;
    sizeDelta_ = {-left - right, -bottom - top};
    // Margins 10 and 30 at pivot 0.5 give a size delta of -40 and a position of 10 - 20 = -10.
    SetAnchoredPosition(Vector2(left, bottom) + Vector2::Scale(sizeDelta_, pivot_));
}

void RectTransform::PlaceInStack(const Vector2& corner, const Vector2& size) {
    if (!IsFinite(corner + size)) return;
    anchorMin_ = anchorMax_ = Vector2::up;
    sizeDelta_ = size;
    // The anchor is the upper left corner and y points up, hence the minus signs. A corner 10 down
    // with height 20 and pivot 0.5 gives y = -10 - 10 = -20.
    SetAnchoredPosition({corner.x + size.x * pivot_.x, -corner.y - size.y * (1 - pivot_.y)});
}

void RectTransform::Place() {
    auto& transform = GetTransform();
    auto previous = GetRect();
    // Takes in a move from outside before the position is written again, or that move would be
    // lost.
    anchored_ = AnchoredPosition();
    size_ = sizeDelta_;
    if (auto parent = ParentRect()) {
        size_ += Vector2::Scale(parent->size_, anchorMax_ - anchorMin_);
        auto position = AnchorPoint(*parent) + anchored_;
        if (position != Vector2(transform.LocalPosition()))
            transform.SetLocalPosition({position.x, position.y, transform.LocalPosition().z});
    }
    placed_ = Vector2(transform.LocalPosition());
    if (GetRect() == previous) return;   // the descendants depend on nothing else
    for (int i = 0; i < transform.ChildCount(); ++i)
        if (auto child = transform.GetChild(i).GetGameObject().GetComponent<RectTransform>()) child->Place();
}

void RectTransform::OnHierarchyChanged() {
    // A new parent has other anchors. A caller that kept the object's world position expects it to stay there.
    auto position = Vector2(GetTransform().LocalPosition());
    if (auto parent = ParentRect(); parent && position != placed_) {
        anchored_ = position - AnchorPoint(*parent);
        // The move is now part of `anchored_`. Were `placed_` left as it was, Place() would add it
        // a second time.
        placed_ = position;
    }
    Place();
}

std::array<Vector3, 4> RectTransform::GetWorldCorners() const {
    auto rect = GetRect();
    std::array<Vector3, 4> corners{{{rect.x, rect.y}, {rect.x, rect.YMax()}, {rect.XMax(), rect.YMax()}, {rect.XMax(), rect.y}}};
    GetTransform().TransformPoints(corners);
    return corners;
}

Vector2 RectTransform::ToLocal(const Vector2& screenPoint) const {
    return Vector2(GetTransform().InverseTransformPoint(Vector3(screenPoint)));
}

}
