#pragma once
#include "base/Ref.h"
#include "engine/math/Color.h"
#include "world/WallSide.h"

namespace game {

class SceneHost;

/// One lamp over a tank: where it hangs, and the cone of light below it. Positions are x and z of the tank; angles are in degrees.
class LightDefinition : public virtual Shared {
public:
    static constexpr float MaxAngle = 85;

    float radius = 0;
    float intensity = 1;
    engine::Color colour = engine::Color::white;
    WallSide nearestWall = WallSide::Left;   ///< the wall that carries it; see `HostLights::AssignNearestWalls`

    /// A white lamp over the middle of the tank.
    explicit LightDefinition(SceneHost& host);
    /// Only the lamp's centre is kept over the tank, so a stored lamp stays where it was put.
    LightDefinition(SceneHost& host, const engine::Vector2& place, float radius, float angle, float intensity, const engine::Color& colour);

    const engine::Vector2& GetPosition() const { return position_; }
    /// Snaps to the tank's centre lines within 1 of them, and keeps the whole lamp over the tank. Requires the host.
    void MoveTo(const engine::Vector2& place);

    /// The height from the tank's top to its floor.
    float GetLength() const { return length_; }
    float Angle() const { return angle_; }
    /// Clamps to 0 to `MaxAngle`.
    void SetAngle(float angle);
    /// How much wider the cone's radius is at the floor than at the lamp.
    float GetSpread() const;

    /// Position, radius and spread, as the shaders take them.
    engine::Vector4 GetShape() const { return {position_.x, position_.y, radius, GetSpread()}; }
    /// The colour, with the intensity as its alpha.
    engine::Color GetColorWithIntensity() const { return {colour.r, colour.g, colour.b, intensity}; }

private:
    WeakRef<SceneHost> host_;
    engine::Vector2 position_;
    float length_;
    float angle_ = 0;
};

}
