#pragma once
#include "editing/gizmo/GizmoVisual.h"
#include "engine/math/Color.h"
#include "engine/math/Shapes.h"

namespace game {

class PlacedItem;
class TransformGizmo;

/// In the order in which handles at the same distance are preferred.
enum class GizmoHandleId : std::int32_t { RotateX = 1, RotateY, RotateZ, MoveX, MoveY, MoveZ, MoveXY, MoveXZ, MoveYZ };

/// Base of the gizmo's rings, arrows and squares. Its local z is an arrow's axis, and the normal of a ring or a square.
/// The gizmo owns its handles.
class GizmoHandle : public GizmoVisual {
public:
    GizmoHandleId GetId() const { return id_; }

    virtual void SetHighlighted(bool on) = 0;
    /// Returns the distance at which the ray picks the handle, if it does.
    virtual std::optional<float> Raycast(const engine::Ray& ray) const = 0;
    /// Grabs the handle where the ray meets it. This and `Drag` do nothing while the gizmo has no target.
    void BeginDrag(const engine::Ray& ray);
    /// Makes the target follow the ray. If the gizmo has another target by now, the drag starts again instead.
    void Drag(const engine::Ray& ray);

    /// Passes the gizmo's centre to the shader.
    void Update() override;

protected:
    /// Throws `IndexError` for a number that is no id.
    GizmoHandle(GizmoHandleId id, TransformGizmo& gizmo);

    /// Names and turns the scene object, shows the mesh, and adds the body that the colliders belong to.
    void Setup(Ref<engine::Mesh> mesh);
    /// A lit handle is white, wider than `width`, and drawn over the others.
    void ShowLit(bool lit, float width);
    std::optional<float> DistanceTo(const engine::Collider& collider, const engine::Ray& ray) const;
    /// Whether the ray runs almost within the handle's plane.
    bool IsEdgeOn(const engine::Ray& ray) const;

    virtual void Grab(const engine::Ray& ray, const PlacedItem& target) = 0;
    virtual void Follow(const engine::Ray& ray, PlacedItem& target) = 0;

    TransformGizmo& gizmo_;

private:
    struct Facts;
    static const Facts& FactsOf(GizmoHandleId id);

    const GizmoHandleId id_;
    const Facts& facts_;
    WeakRef<PlacedItem> grabbed_;
};

}
