#include "scenes/game/SceneStageContent.h"
#include "editing/layout/LayoutGrid.h"
#include "modules/dives/DiveSiteRef.h"
#include "scenes/catalogue/NamedAssetRegistry.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/dives/SiteFish.h"
#include "scenes/game/WorldBridge.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/tank/SceneTank.h"
#include "tank/ITank.h"

namespace game {

/// The site is named after its water.
static StageDiveSite CreateDiveSite(const Ref<IGameState>& owner, DiveSiteCode code) {
    auto& context = owner->Context();
    auto link = context.Resolve<ModuleLinks>().Find<DiveSiteData>({DiveSiteModule::Source, std::string(DiveSiteCodes::CodeName(code))});
    auto site = New<DiveSiteRef>(DiveSite::Seed::Of(link), DiveSiteCodes::CodeText(code, context));
    StageDiveSite stored{.package = {DiveSiteSnapshot::FromRecord(site->CreateRecord(owner))}, .species = {}};
    for (auto key : SiteLife::SpeciesAt(code))
        stored.species.push_back(context.Resolve<SceneCatalogue>().creatures->Get({IdentityKind::Species, key}));
    return stored;
}

std::optional<StageTank> SceneStageContent::GetStoredTank(StageSlotKey key, const Ref<IGameState>& owner) const {
    auto entry = key == PlayedSlotKey ? StartingTanks::FindStageEntry(owner) : nullptr;
    if (!entry) return {};
    DataReader reader(context_, entry->tank);
    return StageTank{.holder = TankSaveHolder::Read(reader)};
}

std::optional<StageDiveSite> SceneStageContent::GetFirstStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const {
    if (key != PlayedSlotKey) return {};
    return CreateDiveSite(owner, DiveSiteCode::River);
}

std::optional<StageDiveSite> SceneStageContent::GetSecondStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const {
    if (key != PlayedSlotKey) return {};
    return CreateDiveSite(owner, DiveSiteCode::Lagoon);
}

std::optional<float> SceneStageContent::EvaluateTankStage(StageSlotKey key, const ITank& tank) const {
    const auto similarity = key == PlayedSlotKey ? CompareNamedVolumeGrid(tank) : std::nullopt;
    if (!similarity) return {};
    return std::min(*similarity / PassingSimilarity, 1.f);
}

std::optional<float> SceneStageContent::CompareNamedVolumeGrid(const ITank& tank) const {
    auto entry = StartingTanks::FindStageEntry(tank.Owner());
    if (!entry) return 0;
    if (!SceneTank::Of(tank).HostReady()) return {};
    const auto reference = WorldBridge(context_).LoadVolumeGrid(entry->layoutGrid);
    const auto current = LayoutGrid::Capture();
    if (!reference || !current) return {};
    return LayoutGrid::Similarity(*reference, *current);
}

}
