#pragma once
#include "engine/math/Color.h"

namespace game {

class SceneHost;
class WorldManager;

/// The cloudiness of the water: a linear fog that starts where the camera's view enters the tank.
class WorldFog {
public:
    explicit WorldFog(WorldManager& world) : world_(world) {}

    const engine::Color& GetFogColor() const { return fogColor_; }
    /// Alpha is the fog's strength; up to 0.001 it is off.
    void SetFogColor(const engine::Color& color);
    /// Clear water.
    void ApplyDefaultFog() { SetFogColor(engine::Color::clear); }
    /// Moves the fog's start and end with the camera. Runs in every frame.
    void UpdateFogDistances();

private:
    WorldManager& world_;
    engine::Color fogColor_ = engine::Color::clear;
    float fogDepthExtra_ = 0;
};

/// Sets the shaders' bounds of the host's water. Without a host nothing is in water, as portraits need it.
void ApplyVolumeBoundsToShaders(const SceneHost* host);

}
