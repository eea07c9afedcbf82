#pragma once
#include "engine/math/Shapes.h"
#include "world/ScenePart.h"
#include "world/surface/DripEmitter.h"

namespace engine {
class BoxCollider;
class Camera;
class Texture;
}

namespace game {

class RippleSimulation;

/// The surface of a tank's water: a mirror from below, with ripples.
class WaterSurface : public ScenePart {
public:
    WaterSurface();
    ~WaterSurface() override;

    /// Throws `ArgumentError` for a host without a volume.
    static Ref<WaterSurface> Create(SceneHost& host);
    /// Adds a trigger that reaches from the surface to 4 above it.
    void AddTriggerVolume(const SceneHost& host);
    /// A child that is turned upside down.
    const Ref<engine::Transform>& Underside() const { return underside_; }

    /// Shows the side that is seen from this height. Returns whether that is the upper one.
    bool ApplyViewerHeight(float height);
    /// Sets the camera through which the pointer looks.
    void SetViewCamera(engine::Camera& camera);
    void SetTint(bool night);

    // Ripples. While the simulation is off, the surface is calm and ignores disturbances.
    bool IsSimulationEnabled() const { return bool(ripples_); }
    void SetSimulationEnabled(bool enabled);
    /// Holds the ripples still; disturbances are kept for later.
    void SetPaused(bool paused) { paused_ = paused; }
    /// Starts a ripple at (x, z). Strengths beyond 20 count as 20; a negative one pushes the water down.
    void Disturb(const engine::Vector2& point, float strength);
    void DisturbAt(const engine::Vector3& point, float strength) { Disturb({point.x, point.z}, strength); }
    /// Makes an area of the surface restless, as a pump does. The area's y runs along z; `rate` is in drips a second.
    void AddDripEmitter(const engine::Rect& area, float strength, float rate) { emitters_.emplace_back(area, strength, rate); }
    void ClearDripEmitters() { emitters_.clear(); }

    // The pointer. Screen points are in pixels.
    /// Returns where the pointer meets the water, with y = 0.
    std::optional<engine::Vector3> PointerHit(const engine::Vector2& screenPoint) const;
    /// Returns where the pointer meets the surface, at its own height.
    std::optional<engine::Vector3> PointerHitAtLevel(const engine::Vector2& screenPoint) const;
    bool IsPointerOverWater(const engine::Vector2& screenPoint) const { return PointerHit(screenPoint).has_value(); }
    /// Dips a finger in. Returns whether the pointer is over the water.
    bool TouchWater(const engine::Vector2& screenPoint);

    void Release() override;
    void Update() override;
    /// A body that reaches out of the water makes ripples, and is pulled back under unless it is very light.
    void OnTriggerStay(engine::Collider& other) override;

private:
    void BuildSurfaceMesh(SceneHost& host);
    void AddReflection(SceneHost& host);
    void ShowRipples(const Ref<engine::Texture>& heights);

    engine::Vector2 size_;   ///< along x and z
    int cellsX_ = 0;
    int cellsZ_ = 0;
    float level_ = 0;
    Ref<engine::Material> aboveMaterial_;
    Ref<engine::Material> belowMaterial_;
    Ref<engine::Material> causticsProjectorMaterial_;   ///< the render manager's
    Ref<engine::Camera> viewCamera_;
    Ref<engine::BoxCollider> triggerVolume_;
    Ref<engine::Transform> underside_;

    std::unique_ptr<RippleSimulation> ripples_;
    std::vector<DripEmitter> emitters_;
    bool paused_ = false;
};

}
