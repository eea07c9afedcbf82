#pragma once
#include "editing/gizmo/GizmoHandle.h"

namespace engine {
class CapsuleCollider;
}

namespace game {

/// An arrow that moves the target along one axis. The two level ones flip, so that they never point away from the viewer.
class AxisHandle final : public GizmoHandle {
public:
    AxisHandle(GizmoHandleId id, TransformGizmo& gizmo);
    ~AxisHandle() override;

    float GetThickness() const { return thickness_; }
    void SetThickness(float thickness);
    bool IsFlipped() const { return flipped_; }

    void SetHighlighted(bool on) override { ShowLit(on, thickness_); }
    std::optional<float> Raycast(const engine::Ray& ray) const override;

    void Awake() override;
    void Update() override;

private:
    void Grab(const engine::Ray& ray, const PlacedItem& target) override;
    void Follow(const engine::Ray& ray, PlacedItem& target) override;
    engine::Vector3 PointOnAxis(const engine::Ray& ray) const;

    Ref<engine::CapsuleCollider> capsule_;
    float thickness_ = 1;
    bool flipped_ = false;
    engine::Ray axisLine_;         ///< through the target's position when it was grabbed
    engine::Vector3 grabOffset_;   ///< from the grabbed point to the target
};

}
