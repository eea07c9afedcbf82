#pragma once
#include "editing/gizmo/GizmoVisual.h"

namespace game {

/// A small cone that runs around a ring, to show that the ring can be dragged.
class RotationHint final : public GizmoVisual {
public:
    float radius = 0.9f;   ///< of its path, in the world
    float speed = 6;       ///< in radians per second; a negative one also turns the cone round

    /// Shows the cone at the top of the ring.
    void Begin(engine::Transform& ring);
    void End();
    /// Moves on by one frame. Does nothing without a ring.
    void Animate(float seconds, float alpha);
    /// The cone is drawn up to three times this far behind the ring's centre.
    void SetSize(float size);

    void Awake() override;

private:
    WeakRef<engine::Transform> ring_;
    float angle_ = 0;   ///< in radians
};

}
