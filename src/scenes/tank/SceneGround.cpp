/*
 * Builds the ground of a shown tank from a stored state and applies the tools to it. A standing
 * ground holds the latest shape, paint and dressing, and `ReadBack` copies them into the stored
 * state before that is exported, handed to another ground or left behind by `Detach`. The brushes
 * work along a ray from the camera through the placement point. Materials and coating are found by
 * the keys of their records.
 */
#include "scenes/tank/SceneGround.h"
#include "engine/view/Camera.h"
#include "modules/ground/Ground.h"
#include "records/catalogue/SkipWatch.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/measures/WaterMeasures.h"
#include "scenes/tank/SceneTank.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

/// The hills of a reshaped ground, as fractions of the greatest height that the brushes leave.
constexpr float LowestHill = 0.05f, HighestHill = 0.25f;

Ray PointerRay(const SceneHost& host) {
    auto& world = host.GetWorld();
    return world.GetCameraRig().GetCamera().ScreenPointToRay(world.GetShell().GetPlacementPoint());
}

/// Brings the values of a grid from a file into their ranges.
GroundGrid WithinLimits(GroundGrid cells, const SceneHost& host) {
    // Heights count from the floor, so the limit is the room between floor and top. With the floor
    // at 1 and the top at 9, a height of 12 becomes 8.
    const FloatRange heights{0, host.GetTopHeight() - host.GetFloorHeight()};
    cells.ForEach([&](GroundCell& cell, int, int) {
        cell.height = heights.Clamp(cell.height);
        for (auto share : {&cell.blend, &cell.firstCoating, &cell.secondCoating}) *share = ranges::Unit.Clamp(*share);
    });
    return cells;
}

}

SceneGround::SceneGround(const ServiceSetup<GroundModule>& setup) : DefinitionBehaviour(setup) {}
SceneGround::~SceneGround() = default;

SceneGround& SceneGround::Of(const Ground& ground) { return dynamic_cast<SceneGround&>(ground.GetService()); }

// True also for a ground without materials, since `all_of` accepts an empty list.
bool SceneGround::Test(ItemKind kind) const {
    return std::ranges::all_of(GetRecord().GetItems(), [&](auto& material) { return material->Test(kind); });
}

// In the scene

Ref<GroundBuilder> SceneGround::Show(SceneHost& host, ScenePartReadyHandler ready) {
    auto& state = state_.value;
    // The limited copy is used for building and for the comparison below. Comparing with the
    // stored cells would drop the anchors whenever a value had been clamped.
    const auto cells = WithinLimits(state.cells, host);
    auto ground = GroundBuilder::Create(host, cells, FindMaterial(0), FindMaterial(1), state.textureOffset, std::move(ready));
    // The anchors lie on the saved hills. A random ground, which takes the place of one that doesn't fit the tank, starts without them.
    if (ground->Cells() == cells) ground->InitScatter(state.anchors);
    // Must be set before `ShowCoating`, which does nothing without a living ground.
    ground_ = ground;
    ShowCoating();
    return ground;
}

// If the old ground stands, its state replaces this one's; otherwise it does so only if this grid
// is empty. `State` reads the standing ground back, so it has to run before the exchange takes the
// ground from the old service. The ground is not rebuilt, only given the new materials and
// coating.
void SceneGround::TakeOver(SceneGround& old) {
    if (Alive(old.ground_) || state_.value.cells.Cells().empty()) state_.value = old.State();
    ground_ = std::exchange(old.ground_, {});
    ShowMaterials();
    ShowCoating();
}

void SceneGround::Detach() {
    // Reads the ground while it can still be reached; afterwards its latest changes would be lost
    // to the stored state.
    ReadBack();
    ground_ = {};
}

const std::string& SceneGround::MaterialKey(std::size_t index) const {
    auto& materials = GetRecord().GetItems();
    // With one material, index 1 becomes min(1, 0) = 0, so both places get the same key. The list
    // must not be empty.
    return materials[std::min(index, materials.size() - 1)]->GetIdentity().GetKey();
}

Ref<GroundMaterial> SceneGround::FindMaterial(std::size_t index) const {
    auto registry = GroundMaterialRegistry::Instance();
    if (auto material = registry->TryGet(MaterialKey(index))) return material;
    Debug::LogWarning("The ground material " + MaterialKey(index) + " is not shown: the scene lacks it.");
    return registry->TryGet(registry->GetNames().at(0));
}

void SceneGround::ShowMaterials() {
    if (Alive(ground_)) ground_->SetSources(FindMaterial(0), FindMaterial(1));
}

void SceneGround::ShowCoating() {
    auto& coating = GetRecord().GetGroundCoatingSlot().CurrentRecord();
    if (Alive(ground_) && coating) ground_->SetOverlay(ModelLibrary::GetInstance()->TryGetObject(coating->GetData().identity.GetKey()));
}

// The state

const GroundState& SceneGround::State() const {
    ReadBack();
    return state_.value;
}

void SceneGround::ReadBack() const {
    if (!Alive(ground_)) return;
    auto& state = state_.value;
    // The right side is complete before the assignment, so the merge still gets the former
    // anchors.
    state = {ground_->Cells(), ground_->TextureOffset(), MergeAnchors(ground_->Dressing(), state.anchors)};
}

Bytes SceneGround::ExportState() const {
    ReadBack();
    return state_.Export(GetRecord().Context());
}

void SceneGround::RestoreState(const Bytes& state, std::uint16_t) {
    if (state_.Restore(GetRecord().Context(), state, GetIdentity())) return;
    // Saved again, the unread bytes would be reported at every start. The skip has the game's files set aside, which keeps them.
    state_ = {};
    SkipWatch::NoteDefaultGround();
}

WaterEffect SceneGround::ComputeWaterEffect() const {
    auto tank = GetTank();
    return tank ? MeasureGround(MaterialKey(0), MaterialKey(1), tank->GetTank().Shape()) : WaterEffect();
}

std::vector<Ref<GroundCoatingData>> SceneGround::Coatings() const {
    auto& entries = GetRecord().Context().Resolve<SceneCatalogue>().groundCoatings->All();
    return {entries.begin(), entries.end()};
}

Ref<GroundCoatingData> SceneGround::DefaultGroundCoatingData() const {
    return GetRecord().Context().Resolve<SceneCatalogue>().DefaultGroundCoating();
}

// The tools

bool SceneGround::IsBuilt() const { return GetHost() && Alive(ground_) && ground_->IsBuilt(); }
bool SceneGround::AreBrushesBlocked() const { return !IsBuilt() || GetHost()->GetWorld().GetShell().IsGroundBrushBlocked(); }
// Reshaping works on the whole ground without a pointer ray, so it needs only a built ground and
// ignores the shell's block on brushes.
bool SceneGround::Blocks(GroundTool tool) const { return tool == GroundTool::Reshape ? !IsBuilt() : AreBrushesBlocked(); }

GroundStatus SceneGround::Use(GroundTool tool) {
    if (Blocks(tool)) return GroundStatus::Blocked;
    // Having passed `Blocks`, host and ground are known to exist and are used without another
    // check.
    auto host = GetHost();
    auto ground = ground_.Lock();
    const auto ray = PointerRay(*host);
    switch (tool) {
        // With a greatest height of 8, the hills range from 0.4 to 2.
        case GroundTool::Reshape: ground->RegenerateRandom(LowestHill * ground->MaxHeight(), HighestHill * ground->MaxHeight()); break;
        case GroundTool::Raise: ground->RaiseAt(ray, 1); break;
        case GroundTool::Lower: ground->RaiseAt(ray, -1); break;
        case GroundTool::Smooth: ground->SmoothAt(ray); break;
        case GroundTool::Exaggerate: ground->ExaggerateAt(ray); break;
        case GroundTool::AddCoating: ground->PaintDetailAt(ray, 1); break;
        case GroundTool::RemoveCoating: ground->PaintDetailAt(ray, -1); break;
    }
    GetTank()->NotifyChanged();
    host->GetWorld().RequestRefresh();
    return GroundStatus::Done;
}

// Only a material that the ground already consists of can be painted, because the brush shifts the
// blend between its two.
bool SceneGround::BlocksPaintMaterial(const GroundMaterialData& material) const {
    auto& key = material.identity.GetKey();
    return AreBrushesBlocked() || (key != MaterialKey(0) && key != MaterialKey(1));
}

GroundStatus SceneGround::PaintMaterial(const GroundMaterialData& material) {
    if (BlocksPaintMaterial(material)) return GroundStatus::Blocked;
    auto host = GetHost();
    ground_->PaintBlendAt(PointerRay(*host), material.identity.GetKey());
    host->GetWorld().RequestRefresh();
    return GroundStatus::Done;
}

}
