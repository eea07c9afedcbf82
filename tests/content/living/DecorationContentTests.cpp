#include "content/ContentFixture.h"
#include "modules/decorations/DecorationGroup.h"
#include "modules/walls/WallCoating.h"
#include "support/FakeGameStates.h"
#include "support/FakeTank.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

constexpr std::uint32_t Hour = 3600, Day = 24 * Hour;

struct DecorationContentTest : testing::Test, ContentFixture {
    Ref<DecorationLink> Model(const char* name) { return FindDecorationLink(*game, {IdentityKind::DecorationModel, name}); }
    Ref<Decoration> Make(const Ref<DecorationLink>& link) { return New<Decoration>(game, DecorationSeed::Of(link, 0, shape), shape); }
    /// Lets the plant stand for so many steps in water that supplies this fraction of its nutrients.
    void Stand(Decoration& plant, double supply, int steps, std::uint32_t seconds) {
        WaterBody water(shape, WaterType::Fresh);
        for (auto& need : plant.GetData().needs) water.Parameter(need.kind).SetValue(supply);
        StressAccumulator stress(plant, WaterFeature::PlantGrowth, water);
        for (int step = 0; step < steps; ++step) stress.Step(water, seconds);
    }

    VesselShape shape = VesselShape::OfVolume(VesselKind::Container, 1000);
};

TEST_F(DecorationContentTest, ListsSixPlants) {
    std::vector<std::string> fresh, stones;
    auto links = Links().List<DecorationModule>();
    for (auto& link : links) {
        auto& data = *link->GetOrCreate();
        if (data.waterTypes == WaterTypes::Fresh) fresh.push_back(link->GetDisplayName());
        if (link->Test(ItemKind::Stone)) stones.push_back(link->GetDisplayName());
        EXPECT_TRUE(data.size.RangeFor(80).Contains(data.size.InitialFor(80)));

        bool isFixed = link == Model("2");
        auto plant = Make(link);
        EXPECT_EQ(plant->GetChoice().count, isFixed ? 1 : 4);
        EXPECT_EQ(plant->CoatingSlot().HasCurrent(), !isFixed);
        EXPECT_EQ(Decoration::Adjustment.Run(*plant, -1.0f), isFixed ? AdjustStatus::Refused : AdjustStatus::Done);
    }
    EXPECT_EQ(links.size(), 6);
    EXPECT_EQ(Model("1"), links[0]);
    EXPECT_THAT(fresh, testing::ElementsAre("Coral moss", "Planted stone"));
    EXPECT_THAT(stones, testing::ElementsAre("Planted stone"));
}

TEST_F(DecorationContentTest, RefusalsHaveSentences) {
    using M = DecorationModule;
    EXPECT_EQ(TextOf(M::ToResult(M::AddCode::Full), M::AddTexts, services)->GetString(), "There is no room for another decoration.");
    EXPECT_EQ(TextOf(M::RemoveResult(4), M::RemoveTexts, services)->GetString(), "It is locked. Unlock it first.");
    EXPECT_EQ(TextOf(M::RemoveResult(3), M::RemoveTexts, services)->GetString(), "That can’t be done right now.");
}

TEST_F(DecorationContentTest, WithoutATankAModelPassesBothFiltersOfItsNeeds) {
    services.Register<IGameStateService>(New<FakeGameStates>());
    EXPECT_TRUE(Model("3")->Test(ItemKind::NeedsMet));
    EXPECT_TRUE(Model("3")->Test(ItemKind::NeedsUnmet));
}

TEST_F(DecorationContentTest, APlantGrowsInGoodWaterUpToItsRange) {
    auto link = Model("3");
    auto range = link->GetOrCreate()->size.RangeFor(shape.Litres());
    auto atOnce = Make(link), hourly = Make(link), starved = Make(link);
    for (auto& plant : {atOnce, hourly}) plant->SetSize(range.minimum);
    ASSERT_GT(range.GetLength(), 7);

    Stand(*atOnce, 0.95, 1, 7 * Day);
    Stand(*hourly, 0.95, 7 * 24, Hour);
    EXPECT_FLOAT_EQ(atOnce->Size(), range.minimum + 7);
    EXPECT_NEAR(hourly->Size(), atOnce->Size(), 0.001);
    Stand(*hourly, 0.95, 100, Day);
    EXPECT_EQ(hourly->Size(), range.maximum);

    Stand(*starved, 0.8, 1, Hour);
    EXPECT_FLOAT_EQ(starved->Stress(), 0.6f);
    Stand(*starved, 0.1, 7, Day);
    EXPECT_EQ(starved->Stress(), 1);
    EXPECT_EQ(starved->Size(), 50);

    shape = VesselShape::OfVolume(VesselKind::Container, 10);
    Stand(*hourly, 0.95, 1, Day);
    EXPECT_EQ(hourly->Size(), range.maximum);
}

TEST_F(DecorationContentTest, TheServiceFollowsTheSize) {
    auto plant = Make(Model("5"));
    EXPECT_FLOAT_EQ(plant->RunPaidAction().size, 45);
    EXPECT_DOUBLE_EQ(*plant->GetService().GetWaterEffect().algaeRoom.hardscape, 70);
    EXPECT_EQ(Decoration::Adjustment.Check(*plant, 1.5f), AdjustStatus::Limited);
    EXPECT_EQ(Decoration::Adjustment.Check(*plant, NAN), AdjustStatus::Refused);
}

TEST_F(DecorationContentTest, AGrownGroupComesBackInAnotherGame) {
    auto group = DecorationGroup::Create(game);
    auto member = Make(Model("4"));
    Stand(*member, 0.95, 100, Day);
    group->Records().Add(member);
    auto reef = Make(group);
    EXPECT_EQ(reef->Size(), 60);
    Stand(*reef, 0.95, 1, 2 * Day);
    Stand(*reef, 0.8, 1, Hour);
    auto saved = reef->ToSnapshot();
    EXPECT_EQ(saved.group->records[0].size, member->Size());
    EXPECT_EQ(saved.group->records[0].coating->source.GetText(), "DecorationCoatingTexture:2");

    ContentFixture other;
    EXPECT_EQ(Decoration::Restore(other.game, saved, shape)->ToSnapshot(), saved);
    EXPECT_EQ(Decoration::Restore(other.game, saved.group->records[0], shape)->Size(), member->Size());
}

TEST_F(DecorationContentTest, ACoatingKeepsItsPlaceInTheRangeOfAnotherTexture) {
    auto coatings = Links().List<DecorationCoatingModule>();
    ASSERT_EQ(coatings.size(), 3);
    auto &moss = *coatings[0]->GetOrCreate(), &rust = *coatings[1]->GetOrCreate();
    EXPECT_NE(moss.shareRange, rust.shareRange);
    EXPECT_FLOAT_EQ(rust.Remap(moss, moss.shareRange.maximum / 4), rust.shareRange.maximum / 4);

    auto fixed = New<WallCoatingData>(), wide = New<WallCoatingData>();
    wide->strengthRange = {1, 3};
    EXPECT_EQ(wide->Remap(*fixed, 0), 1);
}

}
