#pragma once
#include "editing/gizmo/GizmoVisual.h"
#include "engine/math/Matrix4x4.h"
#include "engine/math/Shapes.h"
#include "world/GizmoMode.h"
#include <array>

namespace engine {
class Camera;
}

namespace game {

class AxisHandle;
class GizmoHandle;
class PlacedItem;
class RingHandle;
class RotationHint;
class WorldManager;
enum class GizmoHandleId : std::int32_t;

/// The tool with which the player moves and turns the selected item: three arrows and three squares, or three rings, before a dark disc.
/// It sits on its target, keeps its size on the screen, and lights the handle under the shell's pointer.
class TransformGizmo final : public GizmoVisual {
public:
    static constexpr int RenderQueueBase = 4000;
    static constexpr int LitRenderQueue = RenderQueueBase + 100;

    float screenSizeFactor = 0.15f;   ///< its radius, as a fraction of half the screen's height
    bool ringsWorldAligned = true;    ///< otherwise the rings turn with the target
    bool moveWorldAligned = true;     ///< the same for arrows and squares
    float pickWidthFactor = 2;        ///< how many times wider than it is drawn a handle can be picked
    bool repickOnPress = true;        ///< a press looks for the handle under the pointer again

    explicit TransformGizmo(WorldManager& world);
    ~TransformGizmo() override;

    /// Empty once the target is destroyed.
    Ref<PlacedItem> GetTarget() const;
    void SetTarget(const Ref<PlacedItem>& target);
    /// Whether there is a target, with a record that isn't locked. Without one, no handle can be grabbed.
    bool CanManipulate() const;
    GizmoMode GetMode() const { return mode_; }
    /// Another mode than the present one ends a drag.
    void SetMode(GizmoMode mode);
    void SetRingsActive(bool x, bool y, bool z);

    // The pointer.
    /// Reads the pointer and, unless a handle is being dragged, lights the nearest one under it.
    void UpdateHover();
    /// Returns whether a drag has begun.
    bool PointerDown();
    /// Drags the handle to where the pointer was last read.
    void PointerDrag();
    /// Ends the drag, and tells the shell if it has moved or turned the target.
    void PointerUp();
    bool IsDragging() const;
    /// Null while the pointer is over none.
    const GizmoHandle* Hovered() const { return hovered_; }
    GizmoHandle& GetHandle(GizmoHandleId id) const;

    // Sizes.
    float GetThickness() const { return thickness_; }
    /// Of rings and arrows, as a fraction of the gizmo's radius.
    void SetThickness(float thickness);
    float SizeFactor() const { return sizeFactor_; }
    /// How far behind the centre the rings reach, as a fraction of the gizmo's radius.
    void SetSizeFactor(float factor);
    float GetScale() const { return scale_; }
    /// At least 0.01. Each frame sets it again.
    void SetScale(float scale);
    const engine::Transform& CameraTransform() const;

    // The hint, which runs around each ring in turn once the rings have been left alone for a while.
    /// Stops it, and starts the wait again.
    void ResetHint();
    /// Does nothing while it is running.
    void ShowHint(RingHandle& ring);
    float HintAlpha() const { return hintAlpha_; }
    void SetHintAlpha(float alpha) { hintAlpha_ = alpha; }

    /// Builds the handles, and hides the gizmo.
    void Awake() override;
    void Update() override;

private:
    template <class Handle, class... Arrows> Handle* AddHandle(engine::Transform& root, GizmoHandleId id, Arrows&... arrows);
    void BuildRings();
    void BuildMoveHandles();
    void FollowTarget();
    void UpdateHint(float seconds);
    void HintNextRing();

    WorldManager& world_;
    WeakRef<PlacedItem> target_;
    GizmoMode mode_ = GizmoMode::Hidden;
    float thickness_ = 0.04f;
    float sizeFactor_ = 0.4f;
    float scale_ = 1;

    Ref<engine::GameObject> ringsRoot_;
    Ref<engine::GameObject> moveRoot_;
    std::vector<Ref<GizmoHandle>> handles_;   ///< in the order of their ids
    std::array<RingHandle*, 3> rings_{};
    std::array<AxisHandle*, 3> axes_{};

    engine::Ray pointerRay_;
    GizmoHandle* hovered_ = nullptr;
    GizmoHandle* dragged_ = nullptr;
    engine::Matrix4x4 placeBeforeDrag_;

    Ref<RotationHint> hint_;
    std::size_t nextHintedRing_ = 0;
    float idleTime_ = 5;   ///< seconds until the hint begins
    float hintTime_ = 0;   ///< seconds for which it stays on its ring
    float hintAlpha_ = 0;
};

}
