#pragma once
#include "engine/view/Light.h"

namespace engine {
class ReflectionProbe;
}

namespace game {

class WorldManager;

/// The scene's one directional light, the sky, and the change between day and night.
class WorldLighting {
public:
    WorldLighting(WorldManager& world, Ref<engine::Light> sceneLight) : world_(world), sceneLight_(std::move(sceneLight)) {}

    engine::Light& SceneLight() const { return *sceneLight_; }
    /// These return what was last set.
    float LightIntensity() const { return lightIntensity_; }
    const engine::Color& LightColor() const { return lightColor_; }
    void SetLightIntensity(float intensity);
    /// Also recolours the current host's default lights.
    void SetLightColor(const engine::Color& color);

    bool IsNightMode() const { return nightMode_; }
    /// Switches the current host's lights, glass and water to their night or day look.
    void SetNightMode(bool night);

    /// How bright the sky is; 1 is full day. Shows in reflections after `RefreshEnvironment`.
    void SetEnvironmentLight(float level);
    /// Renders the shared probe again, if it exists.
    void RefreshEnvironment();
    /// Returns the transform of a probe that sees nothing but the sky, for renderers to anchor to. Creates it at first use.
    engine::Transform& SharedProbeTransform();

private:
    WorldManager& world_;
    Ref<engine::Light> sceneLight_;
    Ref<engine::ReflectionProbe> sharedProbe_;
    float lightIntensity_ = 0;
    engine::Color lightColor_;
    bool nightMode_ = false;
};

}
