#pragma once

namespace game {

class SceneHost;

/// A host's lamps, or its default light, and the scene lighting that follows from them.
class HostLights {
public:
    explicit HostLights(SceneHost& host) : host_(host) {}

    /// Forgets the lamps and reads the ambient light from the source.
    void ResetLightLists();
    /// Creates the lamps of the source, or else one default light, and refreshes the lighting.
    void RebuildLights();
    /// Sets the scene light, the ambient light, the sky and the lamp values of the shaders.
    void RefreshLighting();
    void SetNightLighting(bool night);
    /// Gives the default lights the colour of the scene light.
    void RecolourDefaultLights();
    /// `above` is where the camera is.
    void SetDefaultLightsAboveWater(bool above);
    /// Hides or shows default lights and lamps.
    void SetHidden(bool hidden);
    void Release();

private:
    [[maybe_unused]] SceneHost& host_;
};

}
