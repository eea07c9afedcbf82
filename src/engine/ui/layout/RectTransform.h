#pragma once
#include "engine/math/Shapes.h"
#include "engine/scene/Transform.h"
#include <array>

namespace engine {

/// A rectangle that is placed by its anchors in the rectangle of the parent object:
///
///     rect->SetAnchors({1, 0}, {1, 1});      // along the parent's right edge
///     rect->SetPivot({1, 0.5f});
///     rect->SetSizeDelta({360, -48});        // 360 wide, 24 from the upper and the lower edge
///
/// Each setter places the object and its descendants at once, also while they are inactive. Lengths are units of the canvas, the transform's
/// world positions are pixels of the screen. Setting the transform's local position moves the rectangle: its anchored position follows.
class RectTransform : public Component {
public:
    /// Fractions of the parent's rectangle, from its lower left. Where they differ, the rectangle is stretched between them.
    const Vector2& AnchorMin() const { return anchorMin_; }
    const Vector2& AnchorMax() const { return anchorMax_; }
    void SetAnchors(const Vector2& min, const Vector2& max);
    /// The point of the rectangle that lies at the object's position, as a fraction of the size.
    const Vector2& Pivot() const { return pivot_; }
    void SetPivot(const Vector2& pivot);
    /// The size, less the distance between the anchors.
    const Vector2& SizeDelta() const { return sizeDelta_; }
    void SetSizeDelta(const Vector2& delta);
    /// From the anchors to the pivot.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(const Vector2& position);

    /// Changes the size delta, so that the anchors stay.
    void SetSize(const Vector2& size);
    /// Fills the parent's rectangle, less the margins.
    void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0);

    /// Relative to the pivot.
    Rect GetRect() const { return {-pivot_.x * size_.x, -pivot_.y * size_.y, size_.x, size_.y}; }
    /// Clockwise from the lower left, in pixels of the screen.
    std::array<Vector3, 4> GetWorldCorners() const;
    /// From pixels of the screen to units relative to the pivot.
    Vector2 ToLocal(const Vector2& screenPoint) const;
    bool Contains(const Vector2& screenPoint) const { return GetRect().Contains(ToLocal(screenPoint)); }

    void OnEnable() override { OnHierarchyChanged(); }
    void OnHierarchyChanged() override;

private:
    friend class Stack;
    RectTransform* ParentRect() const;
    /// Gives it a size, and a place measured from the parent's upper left corner to its own, to the right and down.
    void PlaceInStack(const Vector2& corner, const Vector2& size);
    /// The point in the parent's space that the anchored position starts from.
    Vector2 AnchorPoint(const RectTransform& parent) const;
    /// Computes size and position from the parent's rectangle, then places the descendants.
    void Place();

    Vector2 anchorMin_{0.5f, 0.5f};
    Vector2 anchorMax_{0.5f, 0.5f};
    Vector2 pivot_{0.5f, 0.5f};
    Vector2 sizeDelta_{100, 100};
    Vector2 anchored_;
    Vector2 size_{100, 100};
    Vector2 placed_;   ///< the local position that was last written; a different one was set from outside
};

}
