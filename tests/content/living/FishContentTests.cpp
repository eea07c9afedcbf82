#include "content/ContentFixture.h"
#include "content/living/SpeciesTable.h"
#include "engine/scene/World.h"
#include "modules/fish/BredSpeciesLink.h"
#include "modules/fish/FishSet.h"
#include "modules/fish/FishSorting.h"
#include "modules/fish/SpeciesCrossing.h"
#include "support/TempFolder.h"
#include "water/VesselShape.h"
#include "water/parameters/ParameterRanges.h"
#include <gmock/gmock.h>
#include <set>

using namespace game;
using testing::ElementsAre;

namespace {

TypedValue Species(std::string name) { return {IdentityKind::Species, std::move(name)}; }
TypedValue Bred(std::string name) { return {IdentityKind::BredSpecies, std::move(name)}; }
TypedValue BredAt(int position) { return Bred("Species:1/Species:12/" + std::to_string(position)); }

struct FishContentTest : testing::Test, ContentFixture, IRecordListRule<FishModule>, IRecordSetRule<FishModule> {
    Ref<SpeciesLink> Link(const TypedValue& species) { return FindFishLink(*game, species); }
    const FishData& DataOf(const TypedValue& species) { return *services.Resolve<SpeciesTable>().GetData(species); }
    Ref<Fish> NewFish(const TypedValue& species, const FishValues& values = {}) {
        return New<Fish>(game, FishSeed({Link(species), values}), vessel);
    }

    VesselShape vessel = VesselShape::OfVolume(VesselKind::Container, 100);
};

TEST_F(FishContentTest, ListsTwentyFourSpeciesWithSizesOfTheirOwn) {
    std::set<std::string> names;
    std::set<float> maxima;
    for (auto& link : Links().List<FishModule>()) {
        names.insert(link->GetDisplayName());
        auto& key = link->GetIdentity().GetKey();
        if (key == "1" || key == "2") continue;
        auto range = link->GetOrCreate()->size.RangeFor(100);
        EXPECT_TRUE(FloatRange(2.4f, 4.4f).Contains(range.minimum) && FloatRange(5, 7).Contains(range.maximum)) << key;
        maxima.insert(range.maximum);
    }
    EXPECT_EQ(names.size(), 24);
    EXPECT_GT(maxima.size(), 11);
    EXPECT_EQ(DataOf(Species("2")).size.RangeFor(1000), FloatRange(2.12f, 7.23f));

    std::vector<std::string> fresh;
    for (auto& link : Links().List<FishModule>({}, *New<KindLabel>(ItemKind::FreshWater))) fresh.push_back(link->GetIdentity().GetKey());
    EXPECT_THAT(fresh, ElementsAre("6", "3", "9", "12", "15", "18", "21", "24"));
    EXPECT_TRUE(Links().List<FishModule>({}, *New<KindLabel>(ItemKind::BredFish)).empty());
}

TEST_F(FishContentTest, FishGrowInGoodWaterAndSufferInBad) {
    struct Inhabitant final : IWaterBodySource {
        Inhabitant(Fish& fish, const WaterBody& water) : stress(fish, WaterFeature::Metabolism, water) {}
        void Step(WaterBody& water, std::uint32_t seconds) override { stress.Step(water, seconds); }
        void Refresh(WaterBody&) override {}
        StressAccumulator stress;
    };
    WaterBody water(vessel, WaterType::Fresh);
    auto afterAWeek = [&](double nitrate, std::uint32_t stepSeconds) {
        water.Parameter(ParameterKind::Ph).SetValue(TargetValue(water, ParameterKind::Ph, WaterPreset::SaltFish));
        water.Parameter(ParameterKind::Nitrate).SetValue(nitrate);
        auto fish = NewFish(Species("2"), {.size = 3, .stress = 0.09f});
        Inhabitant inhabitant(*fish, water);
        water.AddSource(inhabitant);
        for (std::uint32_t seconds = 0; seconds < 7 * 86400; seconds += stepSeconds) water.Advance(stepSeconds);
        water.RemoveSource(inhabitant);
        return fish;
    };
    for (std::uint32_t stepSeconds : {3600, 7 * 86400}) {
        auto well = afterAWeek(9, stepSeconds), ill = afterAWeek(11, stepSeconds);
        EXPECT_NEAR(well->Size(), 6.5, 0.005);
        EXPECT_EQ(well->Stress(), 0);
        EXPECT_NEAR(ill->Size(), 3.125, 0.001);   // it grows for the six hours until its stress passes 0.33
        EXPECT_EQ(ill->Stress(), 1);
        EXPECT_THAT(ill->Requirements().ParameterKinds(), ElementsAre(ParameterKind::Nitrate));
    }

    auto fish = afterAWeek(8, 3600);
    StressAccumulator stress(*fish, WaterFeature::Metabolism, water);
    stress.Step(water, 100 * 86400);
    EXPECT_EQ(fish->Size(), 7.23f);
    EXPECT_EQ(fish->GetData().needs[1].Evaluate(9.5), 0.02);
}

TEST_F(FishContentTest, ListsSortByNameSizeAndStress) {
    using enum SortCode;
    auto guppy = NewFish(Species("6"), {.stress = 0.5f}), damsel = NewFish(Species("7"), {.stress = 0.5f}), tetra = NewFish(Species("3"));
    guppy->SetSize(2);
    damsel->SetSize(NAN);
    tetra->SetSize(1);
    const std::pair<SortCode, std::vector<Ref<Fish>>> cases[]{
        {NameAscending, {damsel, guppy, tetra}},  {NameDescending, {tetra, guppy, damsel}},  {SizeAscending, {damsel, tetra, guppy}},
        {SizeDescending, {guppy, tetra, damsel}}, {StressAscending, {tetra, guppy, damsel}}, {StressDescending, {guppy, damsel, tetra}},
        {SortCode(3), {guppy, tetra, damsel}},
    };
    for (auto& [code, sorted] : cases) {
        std::vector fish{guppy, tetra, damsel};
        SortFish(fish, code, services);
        EXPECT_EQ(fish, sorted) << int(code);
    }

    std::vector species{tetra->GetLink(), guppy->GetLink(), damsel->GetLink()};
    SortSpecies(species, StressDescending, nullptr, services);
    EXPECT_THAT(species, ElementsAre(guppy->GetLink(), damsel->GetLink(), tetra->GetLink()));

    // A new clownfish measures 2 in every tank; a new guppy 1 in 20 litres and 5 in 100.
    auto clownfish = Link(Species("1"));
    auto bowl = VesselShape::OfVolume(VesselKind::Container, 20);
    std::vector<FishSeed> seeds{guppy->ToSeed(), FishSeed({clownfish})};
    SortFishSeeds(seeds, SizeAscending, nullptr, services);
    EXPECT_EQ(seeds[0].link, clownfish);
    SortFishSeeds(seeds, SizeAscending, &bowl, services);
    EXPECT_EQ(seeds[1].link, clownfish);
}

TEST_F(FishContentTest, SavedFishComeBackInFreshServices) {
    FishSet set(services, *this, *this);
    for (auto& species : {Species("7"), BredAt(42)}) {
        auto fish = NewFish(species, {.size = DataOf(species).size.RangeFor(100).maximum, .stress = 0.5f, .tag = "shoal"});
        fish->Name().TrySetText(TextFactory::FromPlainString("Pip"));
        ASSERT_EQ(set.Buy(fish), FishModule::AddResult::Done);
    }
    auto saved = set.ToSnapshots();
    DataWriter writer(services);
    writer.Fields(Limited(saved, 2));
    auto bytes = writer.Finish();

    ContentFixture other;
    DataReader reader(other.services, bytes);
    std::vector<FishSnapshot> read;
    for (auto count = reader.ReadInt(); count > 0; --count) read.push_back(reader.ReadObject<FishSnapshot>(SaveVersion));
    FishSet loaded(other.services, *this, *this);
    loaded.LoadSnapshots(other.game, read, vessel);
    EXPECT_EQ(loaded.ToSnapshots(), saved);
}

TEST_F(FishContentTest, OnlyFertileSpeciesBreed) {
    auto mother = NewFish(Species("1"), {.size = 2}), father = NewFish(Species("12"), {.size = 5});
    auto [status, seed] = mother->TryBreed(*father);
    EXPECT_EQ(status, ChangeStatus::Done);
    EXPECT_EQ(seed.link, father->GetLink());
    EXPECT_EQ(seed.values.size, 3.5f);

    for (auto& other : {NewFish(Species("2")), NewFish(BredAt(1))}) {
        EXPECT_EQ(mother->TryBreed(*other).status, ChangeStatus::Refused);
        EXPECT_EQ(other->TryBreed(*mother).status, ChangeStatus::Refused);
    }
}

TEST_F(FishContentTest, CrossingProducesABredSpeciesThatKnowsItsParents) {
    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    SpeciesCrossing crossing(game, Link(Species("1")));
    EXPECT_EQ(crossing.TryCross(*Link(Species("2"))).status, ChangeStatus::Refused);

    auto bred = As<BredSpeciesLink>(crossing.TryCross(*Link(Species("12"))).species);
    EXPECT_THAT(bred->GetIdentity().GetText(), testing::MatchesRegex("BredSpecies:Species:1/Species:12/[1-9][0-9]?[0-9]?"));
    EXPECT_EQ(bred->SecondParent(), Link(Species("12")));
    EXPECT_EQ(bred->GetDisplayName(), "New breed");
    for (auto kind : {ItemKind::BredFish, ItemKind::Crossbreed}) {
        EXPECT_TRUE(NewFish(bred->GetIdentity())->Test(kind));
        EXPECT_FALSE(NewFish(Species("1"))->Test(kind));
    }
    EXPECT_EQ(SpeciesCrossing(game, bred).CanCross(*Link(Species("1"))), ChangeStatus::Refused);
}

TEST_F(FishContentTest, ABredSpeciesNeedsAWellFormedNameAndBothParents) {
    for (auto name : {"", "Species:1/7", "Species:1/Species:12/", "Species:1/Species:12/7x", "Species:1/Species:12/7/8",
                      "Species:1/Species:4/7", "Species:4/Species:1/7", "1/12/7"})
        EXPECT_FALSE(Link(Bred(name))) << name;

    auto& table = services.Resolve<SpeciesTable>();
    EXPECT_EQ(table.GetData(BredAt(7)), table.GetData(BredAt(7)));
    EXPECT_TRUE(table.ForgetSeriesEntry(BredAt(7)));
    EXPECT_FALSE(table.ForgetSeriesEntry(BredAt(7)));
}

TEST_F(FishContentTest, BredSpeciesComeInSeriesOfFive) {
    struct {
        int position;
        std::optional<TypedValue> previous, next;
    } cases[]{{0, {}, BredAt(1)}, {3, BredAt(2), BredAt(4)}, {4, BredAt(3), {}}, {5, {}, BredAt(6)}};
    for (auto& each : cases) {
        EXPECT_EQ(DataOf(BredAt(each.position)).PreviousInSeries(), each.previous) << each.position;
        EXPECT_EQ(DataOf(BredAt(each.position)).NextInSeries(), each.next) << each.position;
    }
}

TEST_F(FishContentTest, RecolouringChangesOnlyTintsAndNothingWhenRefused) {
    auto fish = NewFish(Species("1"));
    auto original = fish->Slots(), random = fish->GetService().RandomSlots(5);
    EXPECT_EQ(random, fish->GetService().RandomSlots(5));
    EXPECT_NE(random, fish->GetService().RandomSlots(6));

    auto entries = random;
    entries[0].baseColour = {};
    entries.push_back({.slot = 6});
    EXPECT_EQ(fish->TryFill(entries), ChangeStatus::Done);
    EXPECT_EQ(fish->Slots(), random);
    EXPECT_EQ(fish->GetService().SlotAt(9), (ColourSlotEntry{9, {255, 0, 0, 255}, random[0].tint, random[0].weight}));

    auto fixed = New<Fish>(game, FishSeed({.link = fish->GetLink(), .identity = {IdentityKind::Fish, "9"}}), vessel);
    EXPECT_EQ(fixed->GetService().SetSlots(random), ChangeStatus::Refused);
    EXPECT_EQ(fixed->Slots(), original);
}

}
