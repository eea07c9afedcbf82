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

    filter->ResetEntry(medium);
    care->CleanMedium(filter, medium, count);
    Wait();
    EXPECT_EQ(done, 5);
    EXPECT_TRUE(IsShown("NotFound")) << "the medium was taken out meanwhile";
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
        EXPECT_TRUE(IsShown("This wall background can’t be edited."));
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
