#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include "world/GizmoMode.h"

namespace game {

class PlacedItem;
class TransformGizmo;
class WorldManager;

/// What hosts and input ask of the world's one gizmo. `EditingTools::Gizmo` returns it.
/// While there is no live gizmo, each operation does nothing and returns a neutral value.
class WorldGizmo {
public:
    explicit WorldGizmo(WorldManager& world);
    ~WorldGizmo();
    void CreateGizmo();
    const Ref<TransformGizmo>& GetTransformGizmo() const { return gizmo_; }

    /// Without a target it takes the current host's selection; without that either, the gizmo is hidden.
    /// A plant gets only the ring about the vertical, and bubbles get none.
    void SetGizmoTarget(GizmoMode mode, Ref<PlacedItem> target);
    void SetGizmoTarget(GizmoMode mode);
    GizmoMode GetGizmoMode() const;
    /// The opacity of the rotation hint.
    float GetGizmoValue() const;
    void SetGizmoValue(float value);
    engine::Vector3 GetGizmoScale() const;

    bool IsGizmoDragging() const;
    /// Returns whether there was a handle under the pointer to grab.
    bool BeginGizmoDrag();
    void UpdateGizmoDrag();
    void EndGizmoDrag();

private:
    WorldManager& world_;
    Ref<TransformGizmo> gizmo_;
};

}
