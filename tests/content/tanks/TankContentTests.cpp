#include "content/tanks/BuiltInTankService.h"
#include "content/tanks/CylinderShapeDefinition.h"
#include "content/tanks/ScaledKey.h"
#include "records/catalogue/KindSet.h"
#include "support/TankFixture.h"
#include "tank/TankOrRecordTarget.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct TankContentTest : testing::Test, TankFixture {
    auto List(CatalogueScope scope) const { return services.Resolve<IModuleContent<TankModule>>().List({.scope = scope}); }
    Ref<Fish> AddFish() {
        auto fish = NewRecord<FishModule>(*tank);
        tank->GetFish().Add(fish);
        return fish;
    }
    Ref<ITank> tank = EmptyTank();
    BuiltInTankService& service = dynamic_cast<BuiltInTankService&>(tank->GetService());
    LampList& lamps = tank->GetLighting().GetLampList();
};

TEST_F(TankContentTest, TheCatalogueHasThreeKindsWithTheSameFirstRecords) {
    auto all = List(CatalogueScope::Complete);
    ASSERT_EQ(all.size(), 3u);
    EXPECT_EQ(List(CatalogueScope::Standard), std::vector{all[0]});
    for (auto& kind : all) {
        EXPECT_TRUE(kind->Test(ItemKind::SaltWater));
        EXPECT_EQ(kind->Test(ItemKind::FreshWater), kind == all[2]);
    }
    auto& contents = all[1]->contents;
    EXPECT_EQ(contents.fish.at(0)->identity.GetKey(), "1");
    EXPECT_EQ(contents.decorations.at(0)->identity.GetKey(), "01");
    EXPECT_EQ(contents.dressing->identity.GetKey(), "3");
    EXPECT_EQ(contents.groundMaterials.at(1)->identity.GetKey(), "2");
    EXPECT_EQ(contents.groundCoating->identity.GetKey(), "2");
    EXPECT_EQ(ScaledKey(*all[0], TankShape(BoxDimensions{50, 10, 25})).GetKey(), all[0]->identity.GetText() + "2.5");
}

TEST_F(TankContentTest, TheStoredTanksKeepTheirIdentitiesAndTheirInhabitantsSuitTheirWater) {
    auto stored = services.Resolve<IGameApi>().GetStoredTanks(CatalogueScope::Standard);
    ASSERT_EQ(stored.size(), 4u);
    for (auto& each : stored) {
        auto created = each.create(game);
        EXPECT_EQ(created->GetIdentity(), each.identity);
        EXPECT_EQ(created->GetOrigin(), TankOrigin::BuiltIn);
        EXPECT_EQ(created->GetWaterType(), &each == &stored.back() ? WaterType::Salt : WaterType::Fresh);
        EXPECT_TRUE(created->GetGroundSlot().HasCurrent());
        EXPECT_EQ(created->GetFish().Items().Count(), 6);
        for (auto& fish : created->GetFish().Items()) EXPECT_TRUE(Includes(fish->GetData().waterTypes, created->GetWaterType()));
        for (auto& plant : created->GetDecorations().Items()) EXPECT_TRUE(Includes(plant->GetData().waterTypes, created->GetWaterType()));
    }
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TankContentTest, TheFirstRoomMakesTheTankSmaller) {
    auto& shape = *tank->GetData().shape;
    auto room = tank->GetData().contents.room.Get();
    EXPECT_EQ(shape.DefaultBox(nullptr), (BoxDimensions{.length = 60, .width = 20, .height = 30}));
    EXPECT_EQ(shape.DefaultBox(room), (BoxDimensions{.length = 50, .width = 10, .height = 20}));
    EXPECT_EQ(shape.LimitsOfBox(room).length, FloatRange(20, 80));
    EXPECT_EQ(shape.ShowLength(0.25f, tank->Shape()), 0.2f);
    EXPECT_EQ(shape.ShowLength(0.75f, tank->Shape()), 0.8f);
    EXPECT_EQ(New<CylinderShapeDefinition>(RangeSettings{}, shape.AllowedKinds())->ShowLength(-0.19f, tank->Shape()), -0.1f);
}

TEST_F(TankContentTest, EachLampAddsLightAndStandsElsewhere) {
    EXPECT_EQ(service.GetWaterEffect(), (WaterEffect{.algaeRoom = {.glass = 1.4, .water = 1.1}, .lightPerLitre = 20}));
    for (int tried = 0; tried < 4; ++tried) lamps.Lamps().Add(lamps.CreateLamp());
    service.InvalidateWaterEffect();
    EXPECT_EQ(service.GetWaterEffect().lightPerLitre, 50);
    EXPECT_EQ(service.PreviousAllowed(lamps.Lamps(), nullptr)->Position(), engine::Vector2(200, 34));
}

TEST_F(TankContentTest, TheValuesOfLampsAreLimited) {
    using Value = StatusValue<float>;
    auto& view = service.SceneModel();
    EXPECT_EQ(view.ValidateLampConeAngle(0, 44), Value(ValueStatus::Accepted, 44));
    EXPECT_EQ(view.ValidateLampConeAngle(0, 45), Value::Adjusted(45));
    EXPECT_EQ(view.ValidateLampRadius(0, 6), Value(ValueStatus::Accepted, 6));
    EXPECT_EQ(view.ValidateLampRadius(0, 5), Value::Adjusted(5));
    EXPECT_EQ(view.ValidateLampIntensity(0, 0.1f), Value::Adjusted(0.5f));
    EXPECT_EQ(view.ValidateLampsLevel(0.9f), Value::Adjusted(0.75f));
}

TEST_F(TankContentTest, SteppingStopsAtTheEndsOfAList) {
    auto& list = tank->GetFish();
    EXPECT_FALSE(service.NextAllowed(list, nullptr));
    auto first = AddFish(), last = AddFish();
    EXPECT_EQ(service.NextAllowed(list, nullptr), first);
    EXPECT_EQ(service.NextAllowed(list, first), last);
    EXPECT_FALSE(service.NextAllowed(list, last));
    EXPECT_EQ(service.PreviousAllowed(list, nullptr), last);
    EXPECT_FALSE(service.PreviousAllowed(list, first));
    EXPECT_FALSE(service.NextAllowed(list, NewRecord<FishModule>(*tank)));
    EXPECT_EQ(StepThrough(list.Items(), first, ListDirection::Backward, true), last);
}

TEST_F(TankContentTest, TheServiceCountsTheRecords) {
    auto decoration = NewRecord<DecorationModule>(*tank);
    tank->GetDecorations().Add(decoration);
    for (int count = 1; count <= 21; ++count) {
        EXPECT_EQ(service.CountFishByName(AddFish()->GetData()), count);
        EXPECT_EQ(service.HasRoomForExtras(), count <= 2);
        EXPECT_EQ(service.IsFishListFull(), count == 21);
    }
    EXPECT_EQ(service.CountDecorationsByName(decoration->GetData()), 1);
    EXPECT_EQ(service.CountFishByName(decoration->GetData()), 0);
}

TEST_F(TankContentTest, TheFiltersOfFishFollowTheWater) {
    EXPECT_TRUE(service.KindSetsFor(FilteredList::TankFish).at(0)->Contains(ItemKind::Tetra));
    EXPECT_TRUE(service.KindSetsFor(FilteredList::TankFish).at(1)->Kinds().IsEmpty());
    auto salt = EmptyTank(WaterType::Salt)->GetService().KindSetsFor(FilteredList::SpeciesCatalogue).at(0);
    EXPECT_TRUE(salt->IsAllowed(ItemKind::Tang));
    EXPECT_FALSE(salt->IsAllowed(ItemKind::Tetra));
    EXPECT_EQ(service.KindSetsFor(FilteredList::TankCorals).at(2)->Group(), KindGroup::OtherDecorations);
    EXPECT_TRUE(service.KindSetsFor(FilteredList::Treatments).empty());
}

TEST_F(TankContentTest, ProgressIsDoneOneCallAfterItReachesOne) {
    int calls = 1;
    while (service.AdvanceProgress() != BuiltInTankService::Progress{.isDone = false, .fraction = 1}) ASSERT_LE(++calls, 201);
    EXPECT_TRUE(service.AdvanceProgress().isDone);
    service.ResetProgress();
    EXPECT_EQ(service.AdvanceProgress().fraction, 0.005f);
}

TEST_F(TankContentTest, ATargetKnowsWhatItPointsAt) {
    auto target = TankOrRecordTarget::OfTank(tank);
    EXPECT_EQ(target.Kind(), TargetKind::Tank);
    tank->SetOrigin(TankOrigin::ReadyMade);
    EXPECT_EQ(target.Kind(), TargetKind::ReadyMadeTank);
    EXPECT_EQ(target.Identity(), tank->GetIdentity());
    EXPECT_NE(target, TankOrRecordTarget::OfTank(EmptyTank()));
    EXPECT_EQ(TankOrRecordTarget::OfDiveSite(&service).Kind(), TargetKind::DiveSite);
    EXPECT_EQ(TankOrRecordTarget::OfTank(nullptr), TankOrRecordTarget());
    EXPECT_FALSE(TankOrRecordTarget().Identity().IsValid());
}

}
