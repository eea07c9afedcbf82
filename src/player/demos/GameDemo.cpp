#include "api/IGameStateService.h"
#include "base/EnumName.h"
#include "core/texts/PlainText.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "records/naming/NamedItemField.h"
#include "state/GameKindInfo.h"
#include "state/GameState.h"
#include "state/slots/SlotSurvey.h"
#include "state/storage/GameSummary.h"
#include "tank/TankModel.h"
#include "tank/TankSet.h"
#include "tank/definition/TankData.h"
#include "tank/setup/TankConfig.h"
#include "tank/time/TankEquipment.h"
#include <cstdio>

namespace game {

namespace {

// The keys of the catalogue entries that are bought. The fish and the plant live in fresh water.
constexpr auto FreshWaterTank = "3", Plant = "6";
constexpr const char* BoughtSpecies[]{"3", "3", "3", "12", "15"};

constexpr int Days = 5, FramesPerDay = 10, SecondsPerDay = 24 * 60 * 60;
constexpr float FrameSeconds = 0.1f;

/// Also counts the purchases in the tally, as the screens do.
Ref<ITank> BuyStockedTank(const Ref<IGameState>& game, std::string name) {
    auto config = NewTankConfig(game, EntryNamed<TankModule>(game->Context(), FreshWaterTank));
    config.name = TextFactory::FromPlainString(std::move(name));
    auto tank = TankModel::Create(game, config);
    RequireDone(game->GetTankSet().Buy(tank));
    for (auto key : BoughtSpecies) game->GetTally().OnFishChosen(*Buy(*tank, tank->GetFish(), key));
    game->GetTally().OnDecorationChosen(Buy(*tank, tank->GetDecorations(), Plant).Get());
    return tank;
}

/// Only the tank that the player is looking at follows its timer.
void WatchForDays(IGameState& game, const Ref<ITank>& tank) {
    game.SetTarget(TargetRef::ForTank(tank), TargetNotice::Announce);
    tank->GetEquipment().Timer() = AutoAdvanceTimer(FramesPerDay * FrameSeconds, TimeSpanKind::Day);
    engine::World::Current().RunFrames(Days * FramesPerDay + FramesPerDay / 2, FrameSeconds);
}

void PrintTarget(IGameState& game) {
    auto tank = game.GetTarget().GetTank();
    std::printf("The player is looking at “%s”, where %d days have passed.\n", tank->Name().GetText()->GetString().c_str(),
                int(tank->GetEquipment().Now().ToInt64() / SecondsPerDay));
}

void PrintSlots(const SlotSurvey& survey, ServiceContainer& services) {
    for (auto slot : AllSaveSlots) {
        std::string line(EnumName(survey.StateOf(slot)));
        if (IsLoadable(survey.StateOf(slot))) {
            auto& saved = *survey.ResultOf(slot).value;
            line = services.Resolve<IPlayerSettings>().GetNamedItem(slot).Name().GetText()->GetString() + ". " +
                   GameKindInfo::Name(saved.kind, services)->GetString() + ". " + SummaryOf(saved, services)->GetString();
        }
        std::printf("  slot %d: %s\n", int(slot), line.c_str());
    }
}

void PrintTally(const TallySnapshot& tally) {
    std::puts("Its tally:");
    for (auto& field : TallyFields) {
        if (auto id = std::get_if<TallyCounter>(&field.id); id && !tally[*id].IsZero())
            std::printf("  %s: %s\n", std::string(EnumName(*id)).c_str(), tally[*id].ToString().c_str());
        if (auto id = std::get_if<TallyKeyedCounter>(&field.id)) {
            for (const auto& [identity, count] : tally[*id].Entries())
                std::printf("  %s, %s: %s\n", std::string(EnumName(*id)).c_str(), identity.GetText().c_str(), count.ToString().c_str());
        }
    }
}

}

void PlayGameDemo(ServiceContainer& services) {
    auto& games = services.Resolve<IGameStateService>();
    engine::World::Current().RunFrames(FramesPerDay, FrameSeconds);   // the root finds no saved game, and begins one
    auto game = games.CurrentGameState();
    std::printf("A game begins. %s\n", SummaryOf(*game)->GetString().c_str());

    BuyStockedTank(game, "Hall");
    WatchForDays(*game, BuyStockedTank(game, "Study"));
    std::printf("Two more are bought and stocked. %s\n", SummaryOf(*game)->GetString().c_str());
    PrintTarget(*game);

    games.Save(SaveUrgency::Forced);
    SlotSurvey survey(services);
    const auto copy = survey.CopySlot(game->Slot()).Value();
    std::puts("The game is saved, and its slot is copied:");
    PrintSlots(survey, services);

    games.Settings().slot = copy;
    games.Load();
    auto loaded = As<GameState>(games.CurrentGameState());
    std::printf("Slot %d is loaded. %s\n", int(loaded->Slot()), SummaryOf(*loaded)->GetString().c_str());
    PrintTarget(*loaded);
    PrintTally(loaded->GetTally().Values());
}

}
