#include "content/stages/BuiltInStageContent.h"
#include "content/tanks/StoredTanks.h"
#include "modules/dives/DiveSiteRef.h"
#include "tank/ITank.h"

namespace game {

/// Catalogue entries are given by their names. The site is named after its water.
static StageDiveSite CreateDiveSite(const Ref<IGameState>& owner, const char* site, std::initializer_list<const char*> species) {
    auto& context = owner->Context();
    auto link = context.Resolve<ModuleLinks>().Find<DiveSiteData>({DiveSiteModule::Source, site});
    auto ref = New<DiveSiteRef>(DiveSite::Seed::Of(link), DiveSiteCodes::CodeText(link->GetOrCreate()->code, context));
    StageDiveSite stored{.package = {DiveSiteSnapshot::FromRecord(ref->CreateRecord(owner))}};
    for (auto name : species) stored.species.push_back(context.Resolve<ICatalogue<FishData>>().GetData({FishModule::Source, name}));
    return stored;
}

std::optional<StageTank> BuiltInStageContent::GetStoredTank(StageSlotKey key, const Ref<IGameState>& owner) const {
    if (key != PlayedSlotKey) return {};
    auto snapshot = TankSnapshot::Capture(*BuiltInStoredTanks().front().create(owner));
    return StageTank{.holder = {std::move(snapshot)}};
}

std::optional<StageDiveSite> BuiltInStageContent::GetFirstStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const {
    if (key != PlayedSlotKey) return {};
    return CreateDiveSite(owner, "1", {"3", "15", "24"});
}

std::optional<StageDiveSite> BuiltInStageContent::GetSecondStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const {
    if (key != PlayedSlotKey) return {};
    return CreateDiveSite(owner, "3", {"1"});
}

}
