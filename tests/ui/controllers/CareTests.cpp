#include "modules/walls/WallBackgroundSet.h"
#include "support/PickingTest.h"
#include "ui/controllers/CareController.h"
#include "ui/controllers/WallBackgroundController.h"

namespace game {
namespace {

struct CareTest : PickingTest {
    Ref<CareController> care = Make<CareController>();
    Ref<WallBackgroundController> walls = Make<WallBackgroundController>();
    int done = 0;
    const Action count = [this] { ++done; };

    void Wait() {
        scheduler->RunAll();
        RunFor(1);
    }
};

TEST_F(CareTest, CleaningTellsOnlyWhatWasDone) {
    care->CleanGlass(count);
    EXPECT_TRUE(IsShown("Choose a tank first."));
    CloseAll();
    game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Silent);
    auto filter = tank->GetWaterFilters().Items()[0];
    auto medium = filter->Entries()[0];
    const std::function<void()> works[] = {[&] { care->CleanGlass(count); }, [&] { care->CleanHardscapeAndPlants(count); },
                                           [&] { care->CleanFilter(filter, count); }, [&] { care->CleanMedium(filter, medium, count); },
                                           [&] { care->RenewMedium(filter, medium, count); }};
    for (auto& work : works) work();
    Wait();
    EXPECT_EQ(done, 5);

    auto& equipment = tank->GetEquipment();
    equipment.GetWaterBody().Parameter(ParameterKind::GlassAlgae).SetValue(100);
    equipment.AdvanceStep(TimeSpanKind::Second);
    for (auto notice : {"Algae removed", "There were no algae to remove."}) {
        bool isShown = false;
        care->CleanGlass([&] { isShown = IsShown(notice); });
        Wait();
        EXPECT_TRUE(isShown) << notice;
    }

    filter->ResetEntry(medium);
    care->CleanMedium(filter, medium, count);
    Wait();
    EXPECT_EQ(done, 5);
    EXPECT_TRUE(IsShown("That can’t be done right now.")) << "the medium was taken out meanwhile";
}

TEST_F(CareTest, WaterIsChangedOnceHoweverOftenThePlayerAsks) {
    auto changer = tank->GetWaterChangers().Items()[0];
    auto tapWater = changer->GetItemChoices()[0];
    auto& nitrate = tank->GetEquipment().GetWaterBody().Parameter(ParameterKind::Nitrate);
    for (bool isOn : {true, false}) {
        SCOPED_TRACE(isOn);
        auto plan = New<WaterChangerPlan>(tapWater, changer->GetLitres());
        changer->SetItems({plan});
        Wait();
        changer->enabled.Set(isOn);
        plan->SetEnabled(isOn);
        nitrate.SetValue(100);
        care->ChangeWater(tank, changer, plan);
        care->ChangeWater(tank, changer, plan);
        Wait();
        const double share = plan->GetPortion() / tank->Shape().Litres();
        EXPECT_NEAR(nitrate.Value(), 100 * (1 - share), 100 * share / 2);
        EXPECT_EQ(changer->enabled.Get(), isOn);
        EXPECT_EQ(plan->IsEnabled(), isOn);
        care->ChangeWater(tank, changer, plan);
        Wait();
        EXPECT_LT(nitrate.Value(), 100 * (1 - share) * (1 - share / 2)) << "it can be asked for again";
    }
}

TEST_F(CareTest, AWallIsSoldWithoutAQuestionUnlessItHasSomethingOfThePlayers) {
    auto& set = tank->GetWallBackgrounds();
    const auto place = set.Items()[0]->GetMountClass();
    for (auto kind : {WallBackgroundKind::Plain, WallBackgroundKind::Coloured}) {
        const bool asks = kind == WallBackgroundKind::Coloured;
        set.ReplaceAll({});
        auto link = FirstLink<WallBackgroundModule>([&](auto& data) { return data.kind == kind; });
        set.AddUnchecked(New<WallBackground>(game, WallBackgroundSeed::Of(link, 0, place)));
        walls->Edit(All, tank, place);
        EXPECT_TRUE(IsShown("This background can’t be edited."));
        CloseAll();
        walls->Sell(All, tank, place);
        EXPECT_EQ(set.Items().Count(), int(asks));
        if (asks) Press("Yes");
        EXPECT_TRUE(set.Items().IsEmpty());
    }
    walls->Sell(All, tank, place);
    EXPECT_EQ(screens->OpenScreenCount(), 0) << "there is nothing to sell";
    EXPECT_EQ(walls->StepChoice(All, nullptr, ListDirection::Forward), ActionStatus::NoRecord);
    EXPECT_TRUE(IsShown("Nothing was chosen."));
}

}
}
