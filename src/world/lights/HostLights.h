#pragma once
#include "world/ISceneSource.h"

namespace game {

class BarFixtureObject;

/// A host's lamps, or its default light, and the scene lighting that follows from them.
class HostLights {
public:
    /// The shaders have room for no more.
    static constexpr int MaxLights = 4;

    explicit HostLights(SceneHost& host) : host_(host) {}

    /// Forgets the lamps and reads the ambient light from the source. Until then the host can have no lamps, and lights nothing.
    void ResetLightLists();
    /// For a host without a source. It shows after `RefreshLighting`.
    void SetAmbientLight(const AmbientLight& ambient) { ambient_ = ambient; }
    /// Creates the lamps of the source, or else one default light, and refreshes the lighting.
    void RebuildLights();
    /// Replaces only the lamps, and doesn't refresh the lighting. Requires a source.
    void RecreateSourceLights();
    void Release();

    /// Sets the scene light, the ambient light, the sky and the lamp values of the shaders, as they are by day.
    void RefreshLighting();
    void SetNightLighting(bool night);
    /// Red, green and blue are the lamps' mean colour, and w their greatest intensity. Without lamps, those of the scene light.
    engine::Vector4 GetLightSummary() const;
    /// Hides or shows default lights and lamps, also those that `RebuildLights` creates later.
    void SetHidden(bool hidden);
    /// As triggers, default lights and lamps are in the way of nothing.
    void SetLightCollidersTrigger(bool isTrigger);

    // The default lights.
    int DefaultLightCount() const { return int(defaultLights_.size()); }
    void AddDefaultLight();
    void DestroyDefaultLights();
    /// Gives the default lights the colour of the scene light.
    void RecolourDefaultLights();
    /// `above` is where the camera is.
    void SetDefaultLightsAboveWater(bool above);
    void SetDefaultLightsHidden(bool hidden);

    // The lamps.
    int LightDefinitionCount() const { return int(lamps_.definitions.size()); }
    bool HasLightDefinitions() const { return !lamps_.definitions.empty(); }
    void DestroyLightObjects();
    void SetLightObjectsHidden(bool hidden);
    std::vector<engine::Vector2> CopyLightPositions() const;
    /// Sets the `nearestWall` of every lamp.
    void AssignNearestWalls();
    /// Returns the first lamp that the main camera sees at a point of the screen, or -1.
    int LightIndexUnderPointer(const engine::Vector2& screenPoint) const;

    // One lamp. For an unknown index these do nothing, or return nothing. A change shows in the light after `RefreshLighting`.
    Ref<LightDefinition> GetLightDefinition(int index) const;
    Ref<LampObject> GetLightObject(int index) const;
    void SetLightAngle(int index, float degrees);
    void SetLightRadius(int index, float radius);
    void SetLightIntensity(int index, float intensity);
    void SetLightColour(int index, const engine::Color& colour);
    bool LightOverlapsOthers(int index) const;

private:
    /// Logs an error and returns false before `ResetLightLists`.
    bool CheckListsExist() const;
    float GreatestIntensity() const;
    /// `sceneLevel` is the intensity that the lamps' shares are measured against.
    void PublishLamps(float sceneLevel) const;
    void SetFixturesNight(bool night);

    SceneHost& host_;
    bool hasLists_ = false;
    bool isHidden_ = false;
    AmbientLight ambient_;
    SourceLights lamps_;
    std::vector<Ref<BarFixtureObject>> defaultLights_;
};

}
