#include "api/IGameStateService.h"
#include "base/EnumName.h"
#include "engine/scene/World.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "settings/player/IPlayerSettings.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "state/time/GameTimers.h"
#include "steam/SteamService.h"
#include "tank/TankModel.h"
#include "tank/TankSet.h"
#include "tank/definition/TankData.h"
#include "tank/setup/TankConfig.h"
#include "text/language/LanguageSettings.h"
#include "text/measures/MeasureText.h"
#include "text/messages/GameMessages.h"
#include "text/messages/RecordMessages.h"
#include <cstdio>
#include <thread>

namespace game {

namespace {

constexpr Language German = 1;
constexpr double SampleCelsius = 24.5;

void RunFrames() { engine::World::Current().RunFrames(5, 0.1f); }

void PrintSettings(const char* when, ServiceContainer& services) {
    auto language = LocalizedText::Create(Languages[services.Resolve<IPlayerSettings>().GetLanguage()].nameKey, services);
    auto temperature = MeasureText(Measure::Temperature, services).FormatWithUnit(SampleCelsius, {.precision = 1});
    std::printf("%s the language is %s, and a tank is %s warm.\n", when, language->GetString().c_str(), temperature->GetString().c_str());
}

void ReachMilestone(const Ref<IGameState>& game, Journal& journal) {
    auto config = NewTankConfig(game, EntryNamed<TankModule>(game->Context(), "3"));
    config.waterType = WaterType::Salt;
    RequireDone(game->GetTankSet().Buy(TankModel::Create(game, config)));

    std::this_thread::sleep_for(GameTimers::TickInterval);   // the journal looks at the tally at the next tick, in real time
    RunFrames();
    const auto group = journal.GetGroup(MilestoneGroupKind::GettingAroundGroup);
    std::printf("It is %zu of %zu in its group, “%s”.\n", group.Discovered().size(), group.Codes().size(),
                group.GetTitle()->GetString().c_str());
}

void ClaimTwice(RewardTask& task) {
    for (int claim = 0; claim < 2; ++claim) {
        task.ClaimAsync()->OnCompleted([&](ClaimStatus status) {
            std::printf("%s, %s: %s.\n", task.Title().Value()->GetString().c_str(),
                        AmountText(task.Reward().Value(), task.Context())->GetString().c_str(), std::string(EnumName(status)).c_str());
        });
    }
}

}

void PlayPlayerDemo(ServiceContainer& services) {
    auto& games = services.Resolve<IGameStateService>();
    RunFrames();
    PrintSettings("At first", services);

    auto& settings = services.Resolve<IPlayerSettings>();
    auto units = settings.Units();
    units.temperature = TemperatureUnit::Kelvin;
    settings.SetLanguage(German);
    settings.SetUnits(units);
    games.Save(SaveUrgency::Forced);
    std::puts("The player changes both, and quits.");
}

void PlayPlayerDemoAfterRestart(ServiceContainer& services) {
    RunFrames();
    PrintSettings("After a new start", services);

    auto game = services.Resolve<IGameStateService>().CurrentGameState();
    auto& progress = game->GetIdentifiedRecord().GetProgress();
    ReachMilestone(game, progress.GetJournal());
    ClaimTwice(*progress.GetRewardTasks().Get(RewardKind::Timed));
    std::puts(TipText(progress.GetJournal().TipText(TipMode::InOrder), services)->GetString().c_str());

    std::puts("The player tries to share the tank:");
    services.Resolve<SteamService>().GetUploads().SubmitAsync({.tank = game->GetTankSet().Items()[0], .dialogs = {.reportFailures = true}});
    RunFrames();
}

}
