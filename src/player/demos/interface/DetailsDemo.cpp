#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "player/demos/interface/Hand.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "tank/time/TankEquipment.h"
#include "text/language/LanguageSettings.h"
#include "ui/actions/ItemActions.h"
#include "ui/kit/Style.h"
#include "ui/panels/WaterParameterRequest.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

/// Draws the open screens, and closes them.
static void WriteScreens(UiService& ui, const std::string& name) {
    WriteBothSizes(name);
    ui.screens->CloseAll();
    RunUnseenFor(0.3f);
}

/// Returns a tank with too many fish that nobody has looked after.
static Ref<ITank> NeglectTank(const Ref<IGameState>& game, int days) {
    auto tank = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    for (int i = 0; i < 25; ++i) Buy(*tank, tank->GetFish(), "RubyTetra");
    for (int day = 0; day < days; ++day) tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
    return tank;
}

/// Plans weekly water changes and a dose of nitrate, so that the devices tell what they will do.
static void PlanCare(const ITank& tank) {
    auto changer = tank.GetWaterChangers().Items()[0];
    changer->AddItem(New<WaterChangerPlan>(LinkWithKey(changer->GetItemChoices(), "MatchedWater"), changer->GetLitres()));
    auto doses = tank.GetDosingUnits().Items()[0];
    for (auto treatment : {"Nitrate", "LowBuffer"})
        doses->AddChannel(New<DosingChannel>(LinkWithKey(doses->CandidateEntries(), treatment)));
}

static void WriteOverview(UiService& ui) {
    ui.actions->Run(ItemAction::WaterHistory);
    RunUnseenFor(0.3f);
    const auto canvas = ui.screens->Root()->GetComponentInParent<engine::Canvas>();
    for (auto text : {"Basics", "Overview"}) {
        Hand().Click(canvas->GetGameObject(), text);
        RunUnseenFor(0.3f);
    }
    WriteScreens(ui, "details-overview");
}

static void WriteMilestones(UiService& ui, const Ref<IGameState>& game) {
    auto& journal = game->GetIdentifiedRecord().GetProgress().GetJournal();
    const Bytes seen = journal.SeenNoticesArray();
    journal.Clear();
    journal.SetSeenNotices(seen);
    for (auto group : {MilestoneGroupKind::GroundGroup, MilestoneGroupKind::DressingGroup})
        for (auto milestone : MilestoneTable::GroupCodes(group)) journal.AddDiscovered(milestone);
    for (auto milestone : {Milestone::Feed, Milestone::PlaceLamp, Milestone::SteerCamera}) journal.AddDiscovered(milestone);
    ui.actions->Run(ItemAction::Help);
    RunUnseenFor(0.3f);
    Hand().Click(*ui.screens->Root(), "Milestones");
    WriteScreens(ui, "details-milestones");
}

/// Draws the screens with the most words in a small window, in a long language, another alphabet, and two without spaces.
static void WriteForeignScreens(UiService& ui, ServiceContainer& services) {
    auto& settings = services.Resolve<ILanguageSettings>();
    SetPictureSize(SmallWindow.width, SmallWindow.height);
    for (Language language = 0; language < Languages.size(); ++language) {
        const std::string code = Languages[language].code;
        if (code != "de" && code != "ru" && code != "ja" && code != "zh") continue;
        settings.SetLanguage(language);
        for (auto [action, name] : {std::pair{ItemAction::WaterValues, "details-water-"},
                                    {ItemAction::Devices, "details-devices-"},
                                    {ItemAction::Inhabitants, "details-inhabitants-"}}) {
            ui.actions->Run(action);
            RunUnseenFor(2 * Style::PanelTime);
            WriteDemoPicture(name + code + ".png");
            ui.screens->CloseAll();
            RunUnseenFor(2 * Style::PanelTime);
        }
    }
    settings.SetLanguage(DefaultLanguage);
}

void PlayDetailsDemo(ServiceContainer& services) {
    constexpr int Days = 60;
    auto game = BeginPicturedGame(services);
    auto& ui = services.Resolve<UiService>();
    auto tank = NeglectTank(game, Days);
    PlanCare(*tank);
    ShowTank(tank);
    RunUnseenFor(0.5f);   // the screen that showed the tank's progress disappears
    StopTheScene();

    constexpr std::pair<ItemAction, const char*> Pages[] = {
        {ItemAction::WaterValues, "details-water"},       {ItemAction::WaterHistory, "details-history"},
        {ItemAction::Filters, "details-filters"},         {ItemAction::Devices, "details-devices"},
        {ItemAction::Inhabitants, "details-inhabitants"}, {ItemAction::Help, "details-help"}};
    for (auto& [action, name] : Pages) {
        ui.actions->Run(action);
        WriteScreens(ui, name);
    }
    ui.screens->Open(New<WaterParameterRequest>(tank, ParameterPage::List, ParameterKind::Nitrate));
    WriteScreens(ui, "details-nitrate");
    ui.screens->Open(New<WaterParameterRequest>(tank, ParameterPage::Guide, ParameterKind::Nitrate));
    WriteScreens(ui, "details-guide");
    WriteOverview(ui);
    WriteMilestones(ui, game);
    WriteForeignScreens(ui, services);
    std::printf("Nobody has cared for a tank for %d days: build/demos/details-water.png, details-history.png and details-overview.png.\n"
                "What is in it is in details-filters.png, -devices.png and -inhabitants.png, its nitrate in details-nitrate.png and "
                "-guide.png.\nThe help and the milestones are in details-help.png and -milestones.png.\n"
                "Three of the screens are there in German, Russian, Japanese and Chinese too, such as details-water-ja.png.\n",
                Days);
}

}
