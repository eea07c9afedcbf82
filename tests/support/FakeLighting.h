/*
 * Gives tests of a tank's lighting a definition, a scene and a host whose answers they can set.
 * The host hands out one definition and one scene. The scene draws nothing: it writes each change
 * into a text log, and the host writes its light notices into the same log, so the text also shows
 * their order. Checks and validations leave no trace there and return the answer that the test has
 * stored.
 */
#pragma once
#include "tank/lighting/LampList.h"
#include "water/VesselShape.h"
#include <sstream>

namespace game {

/// Lamps of radius 3 in a row, 10 cm apart.
struct FakeLampDefinition final : ILampListDefinition {
    FloatRange LevelRange(const LampList&, const VesselShape&) const override { return {0, 1}; }
    FloatRange RadiusRange(const LampList&, const VesselShape& shape) const override { return {3, shape.Depth() / 4}; }
    FloatRange ConeAngleRange(const LampList&, const VesselShape&) const override { return {0, 85}; }
    FloatRange IntensityRange(const LampList&, const VesselShape&) const override { return {0, 2}; }
    // Read at each call, so a test can change `maxCount` while lamps exist. With the defaults, 2
    // lamps out of 3, one more fits before the limit is reached.
    IntRange LampCountRange(const LampList&, const VesselShape&) const override { return {0, maxCount}; }
    ColourMapping ColourFilter() const override { return ColourMapping::FromBrightness(1); }
    float DefaultLevel(const VesselShape&) const override { return 0.25f; }
    int DefaultLampCount(const LampList&, const VesselShape&) const override { return defaultCount; }
    float NewRadius(const LampList&, const VesselShape&) const override { return 3; }
    float NewConeAngle(const LampList&, const VesselShape&) const override { return 20; }
    engine::Color32 NewColour(const LampList&, const VesselShape&) const override { return {1, 2, 3, 4}; }
    float NewIntensity(const LampList&, const VesselShape&) const override { return 0.5f; }
    engine::Vector2 NewPosition(const LampList& list, const VesselShape&) const override {
        // The count at the time of the call sets x: 0 for an empty list, 20 when two lamps are
        // there.
        return {10.0f * float(list.Lamps().Items().Count()), -1};
    }

    int defaultCount = 2, maxCount = 3;
};

/// A scene that logs the changes it gets, as in "radius 1 5;". A colour is logged as its red.
struct FakeSceneModel final : ITankSceneModel {
    ChangeStatus CheckMode(LightingMode) const override { return modeStatus; }
    void SetMode(LightingMode mode) override { Log("mode", int(mode)); }
    void RebuildLights() override { Log("rebuild"); }
    void SetBarLevel(float level) override { Log("bar level", level); }
    void SetBarColour(engine::Color32 colour) override { Log("bar colour", int(colour.r)); }
    // One `verdict` answers all four validations, whatever lamp or value is asked about.
    StatusValue<float> ValidateLampsLevel(float) const override { return verdict; }
    StatusValue<float> ValidateLampRadius(int, float) const override { return verdict; }
    StatusValue<float> ValidateLampConeAngle(int, float) const override { return verdict; }
    StatusValue<float> ValidateLampIntensity(int, float) const override { return verdict; }
    void SetLampsLevel(float level) override { Log("level", level); }
    void SetLampRadius(int index, float radius) override { Log("radius", index, radius); }
    void SetLampConeAngle(int index, float degrees) override { Log("cone", index, degrees); }
    void SetLampIntensity(int index, float intensity) override { Log("intensity", index, intensity); }
    void SetLampColour(int index, engine::Color32 colour) override { Log("colour", index, int(colour.r)); }
    void OnLampAdded(int index) override { Log("added", index); }
    void OnLampRemoved(int formerIndex) override { Log("removed", formerIndex); }
    void OnLampReplaced(int index) override { Log("replaced", index); }
    // A test must fill `lampObjects` first, as `at` throws std::out_of_range for an index without
    // an entry.
    Ref<Shared> GetLampObject(int index) const override { return lampObjects.at(index); }
    void DragLamp(int index, DragPhase phase, int pointer, const engine::Vector3& point) override {
        // Only z of the point is logged, so drags that differ in x or y alone leave the same text.
        Log("drag", index, int(phase), pointer, point.z);
    }
    void SetLampMarked(int index, bool isMarked) override { Log("marked", index, isMarked); }

    // Joins the word and its values with spaces and ends with a semicolon: `Log("marked", 2,
    // true)` appends "marked 2 1;", as the stream writes a bool as 1 or 0. A broken scene throws
    // before anything is appended, so the log keeps what it had.
    void Log(const char* what, auto... values) {
        if (isBroken) throw ArgumentError("The scene is broken.");
        std::ostringstream line;
        line << what;
        ((line << ' ' << values), ...);
        log += line.str() + ';';
    }
    // Empties the log as it returns it, so each call gives just the changes since the one before.
    std::string TakeLog() { return std::exchange(log, {}); }

    std::string log;
    StatusValue<float> verdict;
    ChangeStatus modeStatus = ChangeStatus::Done;
    std::vector<Ref<Shared>> lampObjects;
    bool isBroken = false;   ///< every change throws
};

/// A tank of 60 × 40 cm that starts with lamps. It logs "water;" to its scene for each change of the light.
struct FakeLightingHost final : ILightingHost {
    const VesselShape& GetEquipmentShape() const override { return shape; }
    const TankLightingDefinition& GetLightingDefinition() override { return definition; }
    ITankSceneModel& SceneModel() override { return *scene; }
    bool CanChangeLamps() override { return canChangeLamps; }
    void OnLightChanged() override { scene->Log("water"); }

    VesselShape shape = VesselShape::Box(60, 40, 30);
    Ref<FakeLampDefinition> lamps = New<FakeLampDefinition>();
    // Shares `lamps`, which must stay declared above it, because members are initialised in that
    // order. The bar's default level is 0.5 and the lamps' 0.25, so a logged level tells which
    // default was used.
    TankLightingDefinition definition{.lamps = lamps,
                                      .bar = {.levelRange = {0, 1},
                                              .colourFilter = ColourMapping::FromBrightness(1),
                                              .defaultLevel = 0.5f,
                                              .defaultColour = {0, 255, 0, 255}},
                                      .defaultKind = LightingKind::Lamps};
    Ref<FakeSceneModel> scene = New<FakeSceneModel>();
    bool canChangeLamps = true;
};

}
