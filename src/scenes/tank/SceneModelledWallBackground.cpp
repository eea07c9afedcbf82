/*
 * Creates a relief wall from its seed and saved dressing, and saves that dressing again when the
 * wall goes. `CreateRelief` begins a delivery and asks the registry for the wall, `Attach` makes a
 * wall the current one, and the ready report of the current wall finishes the delivery. `Remove`
 * and `Detach` both let go of the wall, but the first finishes a delivery with an empty part and
 * the second abandons it.
 */
#include "scenes/tank/SceneModelledWallBackground.h"
#include "modules/walls/WallBackground.h"
#include "scenes/measures/WaterMeasures.h"
#include "scenes/services/CoatingServices.h"
#include "scenes/tank/SceneTank.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/walls/BackgroundWall.h"
#include "world/walls/WallModelRegistry.h"

namespace game {

using engine::Alive;

SceneModelledWallBackground::SceneModelledWallBackground(const ServiceSetup<WallBackgroundModule>& setup) : SceneWallBackground(setup) {
    state_.value.seed = setup.choice;
}
SceneModelledWallBackground::~SceneModelledWallBackground() = default;

// In the scene

Ref<BackgroundWall> SceneModelledWallBackground::CreateRelief(SceneHost& host, ScenePartReadyHandler ready) {
    delivery_.Begin(std::move(ready));
    // The callback holds this service weakly and compares the part with the attached wall, so a
    // late report from a wall that was replaced or forgotten has no effect.
    auto onReady = [self = WeakRef(this)](const Ref<ScenePart>& part) {
        if (auto background = self.Lock(); background && background->wall_.Lock() == part) background->delivery_.Finish(part);
    };
    if (auto wall = WallModelRegistry::Instance()->CreateWall(Choice(), Key(), host, state_.value.anchors, onReady, this)) return wall;

    engine::Debug::LogWarning("The relief wall " + Key() + " is not shown: the scene lacks it.");
    delivery_.Finish({});
    return {};
}

void SceneModelledWallBackground::Attach(const Ref<BackgroundWall>& wall) {
    wall_ = wall;
    ShowCoating();
}

void SceneModelledWallBackground::Remove() {
    ForgetWall();
    delivery_.Finish({});
}

void SceneModelledWallBackground::Detach() {
    ForgetWall();
    delivery_.Abandon();
}

// The dressing is read back first, as `ReadBack` needs the link. The link is cleared before the
// wall loses its owner, and the local reference keeps the wall for that last call.
void SceneModelledWallBackground::ForgetWall() {
    ReadBack();
    auto wall = wall_.Lock();
    wall_ = {};
    if (wall) wall->SetOwner({});
}

Ref<WallBackgroundDefinition> SceneModelledWallBackground::FlatLook() const {
    return WallBackgroundRegistry::Instance()->TryGet(WallBackgroundRegistry::DefaultKey);
}

// The state

const WallState& SceneModelledWallBackground::State() const {
    ReadBack();
    return state_.value;
}

void SceneModelledWallBackground::ReadBack() const {
    // After a change of choice the old wall may still stand. Its seed then differs, and its
    // dressing must not get into the new state.
    if (Alive(wall_) && wall_->Seed() == Choice()) state_.value.anchors = MergeAnchors(wall_->Dressing(), state_.value.anchors);
}

void SceneModelledWallBackground::SetChoice(int choice) {
    if (choice == Choice()) return;
    // Drops the anchors with the old shape, and comes before the rebuild so that this starts from
    // the new seed.
    state_.value = {.seed = choice};
    if (Alive(wall_)) GetTank()->RebuildWallBackground();
}

Bytes SceneModelledWallBackground::ExportState() const {
    ReadBack();
    return state_.Export(GetRecord().Context());
}

void SceneModelledWallBackground::RestoreState(const Bytes& state, std::uint16_t) {
    state_.Restore(GetRecord().Context(), state, GetIdentity());
}

WaterEffect SceneModelledWallBackground::ComputeWaterEffect() const {
    auto tank = GetTank();
    return tank ? MeasureModelledWall(Key(), tank->GetTank().Shape()) : WaterEffect();
}

// The coating

std::string SceneModelledWallBackground::GetTextureKey() const {
    auto& coating = GetRecord().CoatingSlot().CurrentRecord();
    return coating ? coating->GetData().identity.GetKey() : "";
}

float SceneModelledWallBackground::GetTextureScale() const {
    auto& coating = GetRecord().CoatingSlot().CurrentRecord();
    // A strength of 1.3 gives 1, and a missing coating gives 0.
    return coating ? ranges::Unit.Clamp(coating->strength.Get()) : 0;
}

void SceneModelledWallBackground::ShowCoating() {
    if (!Alive(wall_)) return;
    if (auto& coating = GetRecord().CoatingSlot().CurrentRecord()) {
        // The view holds the wall weakly and ignores the value it is passed.
        dynamic_cast<SceneWallCoating&>(coating->GetService()).view = [wall = wall_](float) {
            if (Alive(wall)) wall->ApplyOwnerAppearance();
        };
    }
    wall_->ApplyOwnerAppearance();
}

}
