#pragma once
#include "engine/math/Shapes.h"
#include "world/ScenePart.h"

namespace engine {
class Camera;
}

namespace game {

/// The surface of a tank's water: a mirror from below, with ripples.
class WaterSurface : public ScenePart {
public:
    /// Throws `ArgumentError` for a host without a volume.
    static Ref<WaterSurface> Create(SceneHost& host);

    /// Shows the side that is seen from this height. Returns whether that is the upper one.
    bool ApplyViewerHeight(float height);
    void SetViewCamera(engine::Camera& camera);
    void SetTint(bool night);

    void SetSimulationEnabled(bool enabled);
    void SetPaused(bool paused);
    /// Starts a ripple.
    void DisturbAt(const engine::Vector3& point, float strength);
    /// Makes an area of the surface restless, as a pump does. The area's y runs along z; `rate` is in drips a second.
    void AddDripEmitter(const engine::Rect& area, float strength, float rate);
    void ClearDripEmitters();
};

}
