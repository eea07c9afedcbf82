#pragma once
#include "world/ISceneSource.h"

namespace game {

class WorldManager;

/// Creates a world with the default options, and without a user interface or a loading screen.
Ref<WorldManager> CreateDemoWorld();

/// The keys of a demo tank's ground materials and wall background.
struct DemoTankLook {
    const char* path = "FineSand";
    const char* banks = "CoarseGravel";
    const char* wall = "Lagoon";
};

/// The tank that the demos show: a path between two banks before a picture, under the default lamp, with one pump. It keeps no records.
class DemoTank : public ISceneSource {
public:
    explicit DemoTank(const DemoTankLook& look = {}) : look_(look) {}

    /// Creates a world with the default options, and asks it to show this tank. The host appears within a few frames.
    void ShowInNewWorld();
    /// Runs frames until the loading has ended. Throws `InvalidOperationError` when it doesn't.
    SceneHost& RunUntilShown();

    engine::Bounds GetBounds() const override { return {.center = {}, .extents = {36, 19, 18}}; }
    ViewValues GetViewValues() const override { return {.baseThickness = 1}; }
    Ref<SurfaceScatterSettings> GetBrushSettings() const override { return {}; }

    void Attach(const Ref<SceneHost>& host) override;
    Ref<GroundBuilder> CreateGround(int& pending, const ScenePartReadyHandler& ready) override;
    void CreateParts(int& /*pending*/, const ScenePartReadyHandler& /*ready*/) override {}
    int ExtraPartCount() const override { return 0; }
    engine::Coroutine::Step LoadParts(const ScenePartReadyHandler& /*ready*/) override { return {}; }
    Ref<ScenePart> CreateBackgroundWall(int& /*pending*/, const ScenePartReadyHandler& /*ready*/) override { return {}; }
    AmbientLight GetAmbientLight() const override { return {}; }
    bool HasLightDefinitions() const override { return false; }
    SourceLights CreateLights(int /*limit*/) override { return {}; }
    void OnHostCreated() override;
    void OnAllPartsReady() override {}
    void OnShown() override { isShown_ = true; }

    bool IsActive() const override { return true; }
    FlowOutputs GetFlowOutputs() const override { return {.sidePumps = {0.25f}, .sideJets = {}}; }
    float GetFlowBase() const override { return 0.5f; }
    CoatingValues GetCoatingValues() const override { return {}; }
    std::optional<engine::Color> GetSurroundColour() const override { return {}; }
    bool IsFreshWater() const override { return true; }
    bool IsSaltWater() const override { return false; }
    float CoralStress() const override { return 0; }
    float PlantStress() const override { return 0; }

    void NotifyChanged() override {}
    bool RefreshParts(const std::unordered_set<Ref<IGroundPart>>& /*present*/, int& /*pending*/,
                      const ScenePartReadyHandler& /*ready*/) override {
        return false;
    }
    void RefreshHolders(const std::unordered_set<Ref<ICreatureHolder>>& /*present*/) override {}
    void StoreThumbnail(const Ref<engine::Texture2D>& /*thumbnail*/) override {}

    bool CanSave() const override { return false; }
    void OnHostCleared() override { isShown_ = false; }

private:
    const DemoTankLook look_;
    WeakRef<SceneHost> host_;
    bool isShown_ = false;
};

}
