#include "ui/screens/pickers/SiteRows.h"
#include "state/stages/DiveStage.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "text/keys/KeyFamily.h"
#include "ui/picking/EntryPicture.h"
#include "ui/picking/TankRows.h"

namespace game {

Ref<GraphicStyle> PictureOf(const DiveSiteLink& water) { return EntryPicture(*water.GetOrCreate()); }

Ref<GraphicStyle> PictureOf(Stage& stage, ServiceContainer& context) {
    if (auto inTank = dynamic_cast<TankStage*>(&stage)) {
        auto& tank = inTank->GetTank();
        return tank ? TankRows.picture(*tank, {context, nullptr}) : nullptr;
    }
    auto dive = dynamic_cast<DiveStage*>(&stage);
    auto site = dive ? dive->GetRecord() : nullptr;
    return site ? PictureOf(*site->GetLink()) : nullptr;
}

StageStatus StatusOf(const Stage& stage) {
    if (stage.IsFinished()) return StageStatus::Finished;
    return stage.IsStarted() ? StageStatus::Running : StageStatus::New;
}

Text StatusText(const Stage& stage) {
    constexpr KeyFamily<StageStatus> Names{"StageStatus"};
    return LocalizedText::Create(Names.Of(StatusOf(stage)), stage.Context());
}

constexpr ListFacts<DiveSite> DiveSiteRows{
    .list = 23,
    .gameFilter = GameListKind::DiveSites,
    .layout = {.rowHeight = 84},
    .cell = {.picture = {64, 64}, .hasDetails = true},
    .name = [](DiveSite& site, const ListScope&) { return site.Name().GetText(); },
    .details = [](DiveSite& site, const ListScope& scope) { return DiveSiteCodes::CodeText(site.GetData().code, scope.context); },
    .hint = [](DiveSite&, const ListScope& scope) { return LocalizedText::Create("Dive.RowHint", scope.context); },
    .picture = [](DiveSite& site, const ListScope&) { return PictureOf(*site.GetLink()); },
    .observe = [](DiveSite& site, const RowObserver& observe) { observe(site.Name().Changes()); },
    .sort =
        [](std::vector<Ref<DiveSite>>& sites, SortCode code, const ListScope& scope) {
            if (code != SortCode::Default) SortDiveSites(sites, code, scope.context);   // the default is the player's own order
        },
};

constexpr ListFacts<Stage> StageRows{
    .list = 24,
    .layout = {.rowHeight = 104},
    .cell = {.picture = {84, 84}, .hasDetails = true},
    .name = [](Stage& stage, const ListScope&) { return stage.KindLabel(); },
    .details = [](Stage& stage, const ListScope&) { return StatusText(stage); },
    .hint =
        [](Stage& stage, const ListScope& scope) {
            auto game = stage.Owner();
            const bool isCurrent = game && game->GetKindPart().CurrentStage().Value().Get() == &stage;
            return LocalizedText::Create(isCurrent ? "Stage.CurrentRowHint" : "Stage.RowHint", scope.context);
        },
    .picture = [](Stage& stage, const ListScope& scope) { return PictureOf(stage, scope.context); },
    .observe =
        [](Stage& stage, const RowObserver& observe) {
            observe(stage.Started());
            observe(stage.Finished());
        },
    .sort = [](std::vector<Ref<Stage>>& stages, SortCode code, const ListScope& scope) { SortStages(stages, code, scope.context); },
};

}
