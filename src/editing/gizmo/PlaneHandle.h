#pragma once
#include "editing/gizmo/GizmoHandle.h"

namespace game {

class AxisHandle;

/// A see-through square between two arrows, which moves the target within their plane. It can't be picked when it is seen edge-on.
class PlaneHandle final : public GizmoHandle {
public:
    /// The arrows lie along the square's own x and y.
    PlaneHandle(GizmoHandleId id, TransformGizmo& gizmo, AxisHandle& alongX, AxisHandle& alongY);
    ~PlaneHandle() override;

    /// Lights the two arrows with it, but leaves it to the gizmo to switch them off.
    void SetHighlighted(bool on) override;
    std::optional<float> Raycast(const engine::Ray& ray) const override;

    void Awake() override;
    /// Flips with the arrows.
    void Update() override;

private:
    void Grab(const engine::Ray& ray, const PlacedItem& target) override;
    void Follow(const engine::Ray& ray, PlacedItem& target) override;

    AxisHandle& alongX_;
    AxisHandle& alongY_;
    Ref<engine::Collider> box_;
    engine::Plane dragPlane_;      ///< through the target's position when it was grabbed
    engine::Vector3 grabOffset_;   ///< from the grabbed point to the target
};

}
