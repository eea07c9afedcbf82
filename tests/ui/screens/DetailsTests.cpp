#include "modules/filters/WaterFilter.h"
#include "support/GameScreensTest.h"
#include "ui/actions/ItemActions.h"
#include "ui/panels/WaterParameterRequest.h"
#include "ui/screens/details/ParameterListPage.h"
#include "ui/screens/details/TankDetailsScreen.h"
#include "ui/screens/details/WaterParameterScreen.h"
#include "ui/screens/water/TankWaterReadout.h"
#include "ui/screens/water/WaterChartPanel.h"
#include "ui/screens/water/WaterGuidePanel.h"

using testing::IsEmpty;

namespace game {
namespace {

struct DetailsTest : GameScreensTest {
    using Texts = std::vector<std::string>;

    template <class Screen> Screen& Find() const { return *ui->screens->Find<Screen>(); }
    /// All that can be read.
    Texts ReadTexts() {
        Settle();
        Texts texts;
        for (auto& label : canvasObject->GetComponentsInChildren<TextLabel>())
            if (label->IsActiveAndEnabled()) texts.push_back(label->GetText());
        return texts;
    }
    void Close() {
        ui->screens->CloseAll();
        Settle();
    }
    /// How many follow the time of tanks, and the collections of this one.
    int CountHandlers() const {
        int count = 0;
        auto add = [&](auto& event) { event.ForEach([&](auto&) { ++count; }); };
        add(services.Resolve<IEventBus>().Topic<std::optional<TimeSpanKind>>("TankTimeAdvanced"));
        add(tank->GetFish().Items().Changes());
        add(tank->GetDecorations().Items().Changes());
        add(tank->GetWaterFilters().Items().Changes());
        add(tank->GetRegulators().Items().Changes());
        return count;
    }
    void LetPass(int days) {
        for (int day = 0; day < days; ++day) tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
        Settle();
    }
};

TEST_F(DetailsTest, EachPageFollowsTheTankAndComesBackAsItWasLeft) {
    struct Case {
        const char* name;
        std::function<void()> open;
        std::function<void()> change;        ///< what the player does there
        std::function<void()> happen = {};   ///< what else changes the page; missing: some days pass
    };
    auto openDetails = [this](ItemAction action) { return [this, action] { ui->actions->Run(action); }; };
    auto openWater = [this](ParameterPage page) { return [this, page] { ui->screens->Open(New<WaterParameterRequest>(tank, page)); }; };
    const Case cases[] = {
        {"values", openDetails(ItemAction::WaterValues), [] {}},
        {"history", openDetails(ItemAction::WaterHistory),
         [this] { Find<TankDetailsScreen>().history->Select(ParameterSetKind::Nitrogen, PeriodKind::TenDays); }},
        {"filters", openDetails(ItemAction::Filters), [] {}},
        {"devices", openDetails(ItemAction::Devices), [] {},
         [this] { tank->GetDosingUnits().RemoveUnchecked(tank->GetDosingUnits().Items()[0]); }},
        {"inhabitants", openDetails(ItemAction::Inhabitants), [this] { Press("Plants"); },
         [this] { tank->GetFish().RemoveUnchecked(tank->GetFish().Items()[0]); }},
        {"list", openWater(ParameterPage::List), [this] { Find<WaterParameterScreen>().list->Select(ParameterKind::Nitrate); }},
        {"guide", openWater(ParameterPage::Guide), [this] { Find<WaterParameterScreen>().guide->Select(SourceKind::PlantGrowth); }},
    };
    LetPass(1);
    const auto handlers = CountHandlers();
    services.Resolve<ListSettings>().waterParameters.explained = ParameterKind::Nitrate;
    for (auto& [name, open, change, happen] : cases) {
        SCOPED_TRACE(name);
        open();
        const auto first = ReadTexts();
        happen ? happen() : LetPass(3);
        EXPECT_NE(ReadTexts(), first) << "it follows the tank";
        change();
        MoveTo(engine::Vector2());   // away from all hover texts
        const auto left = ReadTexts();
        Close();
        EXPECT_EQ(CountHandlers(), handlers);
        open();
        EXPECT_EQ(ReadTexts(), left);
        EXPECT_THAT(FindFaults(), IsEmpty());
        Close();
    }
}

TEST_F(DetailsTest, TheSignTellsTheWorstTroubleAndLeadsToWhatExplainsIt) {
    LetPass(60);   // the filters get dirty
    tank->GetEquipment().GetWaterBody().Parameter(ParameterKind::Nitrate).SetValue(500);
    ui->actions->Run(ItemAction::WaterValues);
    auto said = [&](float stress, std::vector<ParameterKind> causes) {
        for (auto& item : tank->GetDecorations().Items()) item->Requirements().SetLevel(0);
        for (auto& fish : tank->GetFish().Items()) {
            const bool isFirst = fish == tank->GetFish().Items()[0];
            fish->Requirements().SetLevel(isFirst ? stress : 0);
            fish->Requirements().SetParameterKinds(isFirst ? causes : std::vector<ParameterKind>());
        }
        RunFor(1);
        auto& alert = *Find<TankDetailsScreen>().time->alert;
        const auto text = alert.GetGameObject().GetComponent<HoverView>()->hoverText;
        return alert.IsActiveAndEnabled() ? text->GetString().substr(0, text->GetString().find_first_of("\r\n")) : "";
    };
    EXPECT_EQ(said(0.1f, {ParameterKind::Nitrate}), "Too much nitrate: this is bad for one of your fish.");
    tank->GetEquipment().GetWaterBody().Parameter(ParameterKind::Ph).SetValue(7.7);   // not good, but tolerated
    EXPECT_EQ(said(0.5f, {ParameterKind::Ph, ParameterKind::Nitrate}), "Too much nitrate: one fish is suffering.");
    Click(Find<TankDetailsScreen>().time->alert->GetGameObject());
    EXPECT_EQ(Find<WaterParameterScreen>().guide->Selected(), QuantityKey(ParameterKind::Nitrate));
    Find<WaterParameterScreen>().Close();

    said(0, {});
    auto& plant = tank->GetDecorations().Items()[0]->Requirements();
    plant.SetLevel(0.5f);
    plant.SetParameterKinds(std::array{ParameterKind::AmmoniaSufficiency, ParameterKind::NitrateSufficiency});
    RunFor(1);
    Click(Find<TankDetailsScreen>().time->alert->GetGameObject());
    EXPECT_EQ(Find<WaterParameterScreen>().guide->Selected(), QuantityKey(ParameterKind::Nitrate)) << "which the plant lacks";
    Find<WaterParameterScreen>().Close();

    // bacteria in the filters would take care of these
    EXPECT_EQ(said(0.5f, {ParameterKind::Ammonia}), "Too little ammonia: one fish is suffering. A filter needs care.");
    Click(Find<TankDetailsScreen>().time->alert->GetGameObject());
    EXPECT_EQ(Find<TankDetailsScreen>().tabs->Selected(), int(DetailsPage::Filters));

    EXPECT_EQ(said(0.5f, {}), "A filter needs care.");
    Click(Find<TankDetailsScreen>().time->alert->GetGameObject());
    EXPECT_EQ(Find<TankDetailsScreen>().tabs->Selected(), int(DetailsPage::Filters));
    for (auto& filter : tank->GetWaterFilters().Items()) {
        filter->MarkServiced();
        for (auto& medium : filter->Entries()) medium->Renew();
    }
    EXPECT_THAT(said(0.5f, {}), testing::StartsWith("The water is good again"));
    EXPECT_EQ(said(0, {}), "");
}

TEST_F(DetailsTest, TimePassesWhileTheDetailsAreOpen) {
    auto& equipment = tank->GetEquipment();
    for (auto open : {+[](DetailsTest& test) { test.ui->actions->Run(ItemAction::WaterValues); },
                      +[](DetailsTest& test) { test.ui->screens->Open(New<WaterParameterRequest>(test.tank, ParameterPage::List)); }}) {
        open(*this);
        const auto screen = TopScreen();
        const auto before = equipment.Now();
        Press("1 day");
        for (int pass = 0; pass < 100 && TopScreen() != screen; ++pass) Settle();
        EXPECT_EQ(equipment.Now() - before, 86400);
        EXPECT_EQ(TopScreen(), screen);
        Close();
    }
}

TEST_F(DetailsTest, ATankWithNothingInItHasAllPages) {
    auto empty = EmptyTank();
    game->GetTankSet().AddUnchecked(empty);
    for (auto page : {DetailsPage::Water, DetailsPage::Filters, DetailsPage::Devices, DetailsPage::Inhabitants}) {
        ui->screens->Open(New<TankDetailsRequest>(empty, page, WaterView::History));
        Settle();
        EXPECT_THAT(FindFaults(), IsEmpty()) << int(page);
        EXPECT_FALSE(Find<TankDetailsScreen>().time->alert->IsActiveAndEnabled());
        Close();
    }
}

TEST_F(DetailsTest, TheOpenDetailsTurnToAnotherPage) {
    ui->actions->Run(ItemAction::Filters);
    ui->actions->Run(ItemAction::WaterHistory);
    Settle();
    EXPECT_EQ(ui->screens->OpenScreenCount(), 1);
    EXPECT_EQ(Find<TankDetailsScreen>().tabs->Selected(), int(DetailsPage::Water));
    EXPECT_TRUE(Find<TankDetailsScreen>().history->IsActiveAndEnabled());
}

TEST_F(DetailsTest, BothPagesAboutTheWaterShowTheSameValue) {
    ui->screens->Open(New<WaterParameterRequest>(tank, ParameterPage::List, ParameterKind::Nitrate));
    auto& screen = Find<WaterParameterScreen>();
    EXPECT_EQ(screen.list->Selected(), ParameterKind::Nitrate);
    Press("Guide");
    EXPECT_EQ(screen.guide->Selected(), QuantityKey(ParameterKind::Nitrate));
    screen.guide->Select(ParameterKind::Oxygen);
    Press("Values");
    EXPECT_EQ(screen.list->Selected(), ParameterKind::Oxygen);
}

TEST_F(DetailsTest, AGaugeAndTheListRoundAlike) {
    tank->GetEquipment().GetWaterBody().Parameter(ParameterKind::Chloramine).SetValue(0.045);
    ui->actions->Run(ItemAction::WaterValues);
    for (auto& gauge : Find<TankDetailsScreen>().values->gauges)
        if (gauge->GetKind() == QuantityKind::Chloramine) EXPECT_EQ(gauge->value->GetText(), "0.05");
    ui->screens->Open(New<WaterParameterRequest>(tank, ParameterPage::List, ParameterKind::Chloramine));
    Settle();
    for (auto& cell : Find<WaterParameterScreen>().GetGameObject().GetComponentsInChildren<ParameterCell>())
        if (cell->title->GetText() == "Chloramine") EXPECT_THAT(cell->value->GetText(), testing::StartsWith("0.05"));
}

}
}
