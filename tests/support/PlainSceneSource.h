#pragma once
#include "engine/assets/Texture2D.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/hosts/SceneHost.h"

namespace game {

/// A tank that is nothing but its values. It announces `looseParts` parts, which the test delivers one by one.
struct PlainSceneSource : ISceneSource {
    explicit PlainSceneSource(const engine::Vector3& size = {60, 40, 40}) : bounds{{}, size / 2} {}

    /// For `createGround`: sand and gravel in the shape of that seed.
    static auto SeededGround(int seed) {
        return [seed](SceneHost& host, const ScenePartReadyHandler& ready) {
            auto materials = GroundMaterialRegistry::Instance();
            return GroundBuilder::CreateSeeded(host, materials->TryGet("FineSand"), materials->TryGet("FineGravel"), seed, ready);
        };
    }

    /// Reports one of the loose parts ready.
    void DeliverPart() { reportReady(nullptr); }

    engine::Bounds bounds;
    ViewValues viewValues = {.tint = {0.1f, 0.1f, 0.11f}, .baseThickness = 1};
    AmbientLight ambientLight;
    FlowOutputs flowOutputs;
    float flowBase = 0.5f;
    CoatingValues coatingValues;
    std::optional<engine::Color> surroundColour;
    bool isActive = true;
    bool canSave = true;
    int looseParts = 0;
    /// Without these the tank has no ground, and no lamps of its own.
    std::function<Ref<GroundBuilder>(SceneHost&, const ScenePartReadyHandler&)> createGround;
    std::function<SourceLights(SceneHost&, int limit)> createLights;

    WeakRef<SceneHost> host;
    ScenePartReadyHandler reportReady;
    Ref<engine::Texture2D> thumbnail;
    std::vector<std::string> events;   ///< "created", "ready", "shown", "changed" and "cleared", as they happened

    engine::Bounds GetBounds() const override { return bounds; }
    ViewValues GetViewValues() const override { return viewValues; }
    Ref<SurfaceScatterSettings> GetBrushSettings() const override { return {}; }

    void Attach(const Ref<SceneHost>& newHost) override { host = newHost; }
    Ref<GroundBuilder> CreateGround(int& pending, const ScenePartReadyHandler& ready) override {
        if (!createGround) return {};
        ++pending;
        return createGround(*host.Lock(), ready);
    }
    void CreateParts(int& pending, const ScenePartReadyHandler& ready) override {
        pending += looseParts;
        reportReady = ready;
    }
    int ExtraPartCount() const override { return 0; }
    engine::Coroutine::Step LoadParts(const ScenePartReadyHandler&) override { return {}; }
    Ref<ScenePart> CreateBackgroundWall(int&, const ScenePartReadyHandler&) override { return {}; }
    AmbientLight GetAmbientLight() const override { return ambientLight; }
    bool HasLightDefinitions() const override { return bool(createLights); }
    SourceLights CreateLights(int limit) override { return createLights(*host.Lock(), limit); }
    void OnHostCreated() override { events.emplace_back("created"); }
    void OnAllPartsReady() override { events.emplace_back("ready"); }
    void OnShown() override { events.emplace_back("shown"); }

    bool IsActive() const override { return isActive; }
    FlowOutputs GetFlowOutputs() const override { return flowOutputs; }
    float GetFlowBase() const override { return flowBase; }
    CoatingValues GetCoatingValues() const override { return coatingValues; }
    std::optional<engine::Color> GetSurroundColour() const override { return surroundColour; }
    bool IsFreshWater() const override { return true; }
    bool IsSaltWater() const override { return false; }
    float CoralStress() const override { return 0; }
    float PlantStress() const override { return 0; }

    void NotifyChanged() override { events.emplace_back("changed"); }
    bool RefreshParts(const std::unordered_set<Ref<IGroundPart>>&, int&, const ScenePartReadyHandler&) override { return false; }
    void RefreshHolders(const std::unordered_set<Ref<ICreatureHolder>>&) override {}
    void StoreThumbnail(const Ref<engine::Texture2D>& texture) override { thumbnail = texture; }

    bool CanSave() const override { return canSave; }
    void OnHostCleared() override { events.emplace_back("cleared"); }
};

}
