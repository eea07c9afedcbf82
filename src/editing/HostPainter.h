#pragma once
#include "base/Ref.h"
#include "engine/math/Shapes.h"

namespace game {

class SceneHost;
class ScenePart;
struct DressingStroke;

/// What lies under the pointer and takes dressing.
struct SurfacePick {
    Ref<ScenePart> surface;   ///< a `DressablePart`, the relief wall or the ground; may be empty
    engine::Ray ray;          ///< through the pointer
    engine::Vector3 point;    ///< where it meets the surface
};

/// Paints dressing with a host's brush, at the shell's pointer: `HostPainter(host).ApplyBrushAtPointer()`.
/// While the brush has no settings, nothing is picked or painted.
class HostPainter {
public:
    explicit HostPainter(SceneHost& host) : host_(host) {}

    /// Selects the item under the pointer, also one that takes no dressing, and shows the brush on the surface that would take it.
    /// In the mode `PickSurface` only the ground shows the brush. `EditingTools` calls it in every frame of that mode and of `EditDressing`.
    SurfacePick PickUnderPointer();
    /// Adds dressing to the surface under the pointer.
    void ApplyBrushAtPointer();
    /// Erases the brush's kind of dressing there.
    void ApplyAltBrushAtPointer();
    /// Erases all painted dressing of items, ground and wall.
    void ResetBrushWork();

private:
    /// Returns whether the object takes the brush, which is then shown on it.
    bool MarkObject(const Ref<ScenePart>& object, const engine::Vector3& point);
    void PickGround(SurfacePick& pick);
    DressingStroke Stroke() const;
    /// Notifies the source, and plays the brush's sound.
    void NotifyChanged();
    void EndStroke();

    SceneHost& host_;
};

}
