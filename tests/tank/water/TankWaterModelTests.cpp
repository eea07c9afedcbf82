/*
 * Checks how the tank's water gathers its inputs from records and how it acts back on them as time
 * passes. A typical test buys records through the fixture, changes them, and then reads the shared
 * `inputs` or a parameter value. Purchases and device settings reach the inputs at once, whereas
 * effects or catalogue data edited in place need Refresh or ReloadRecords first. Most tests narrow
 * down what runs by choosing features, so that a figure has a single cause.
 */
#include "content/BuiltInContent.h"
#include "modules/decorations/DecorationFixture.h"
#include "tank/water/TankWaterFixture.h"
#include <gmock/gmock.h>

using namespace game;
using Kind = ParameterKind;

namespace {

constexpr double NaN = std::numeric_limits<double>::quiet_NaN();

/// The service of a decoration whose effect the test sets.
struct SettableDecoration final : FakeDecorationService {
    // The identity comes from the setup, so the service passes for the one that the module would
    // have made itself.
    explicit SettableDecoration(const TypedValue& ownIdentity) { identity = ownIdentity; }
    WaterEffect ComputeWaterEffect() const override { return effect; }

    WaterEffect effect;
};

struct TankWaterModelTest : testing::Test, TankWaterFixture {
    // Runs after each test of this fixture, so an error that was only logged fails the test as
    // well.
    void TearDown() override { EXPECT_EQ(Errors(), 0); }

    /// Buys a decoration and returns its effect, to be changed.
    WaterEffect& BuySettable(const WaterEffect& effect, float stress = 0) {
        // The content has to be registered before the record is made, because the cast at the end
        // relies on the record's service being a SettableDecoration.
        auto create = [](const ServiceSetup<DecorationModule>& setup) -> Ref<IDecorationService> {
            return New<SettableDecoration>(setup.identity);
        };
        auto& table = services.Resolve<DefinitionTable<DecorationData>>();
        services.Register<IModuleContent<DecorationModule>>(New<BuiltInContent<DecorationModule>>(&table, create));
        auto decoration = NewRecord<DecorationModule>(*tank);
        // The stress is set before the purchase, while the effect is assigned after it. Callers
        // therefore refresh the water before they look at the inputs.
        decoration->Requirements().SetLevel(stress);
        tank->GetDecorations().Buy(decoration);
        return static_cast<SettableDecoration&>(decoration->GetService()).effect = effect;
    }
    /// Leaves only these features on.
    void RunOnly(std::initializer_list<WaterFeature> features) {
        // Everything is cleared first, so an empty list leaves no feature on.
        water.Features() = WaterFeatures(false);
        for (auto feature : features) water.Features().Set(feature, true);
    }
};

// Each row pairs a service with the source group and the algae source that it must feed. A
// collection wired to the wrong group would leave its own entry different from its effect.
TEST_F(TankWaterModelTest, EachCollectionFeedsItsOwnInputs) {
    BuyFish();
    BuyFish();
    auto plant = BuyPlant();
    auto wall = FirstLink<WallBackgroundModule>([](auto& data) { return data.kind == WallBackgroundKind::Modelled; });
    tank->GetWallBackgrounds().Buy(New<WallBackground>(game, WallBackgroundSeed::Of(wall, 0, MountClass{})));
    tank->GetGroundSlot().Buy(NewRecord<GroundModule>(*tank));
    tank->GetDressingSlot().Buy(NewRecord<DressingModule>(*tank));
    water.Refresh();

    const struct {
        WaterEffectSource& service;
        SourceGroup group;
        AlgaeRoomSource algae;
    } rows[]{
        {plant->GetService(), SourceGroup::Decoration, AlgaeRoomSource::Decorations},
        {tank->GetWallBackgrounds().Items()[0]->GetService(), SourceGroup::WallBackground, AlgaeRoomSource::WallBackgrounds},
        {tank->GetGroundSlot().CurrentRecord()->GetService(), SourceGroup::Ground, AlgaeRoomSource::Ground},
        {tank->GetDressingSlot().CurrentRecord()->GetService(), SourceGroup::Dressing, AlgaeRoomSource::Dressing},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(&row - rows);
        auto& effect = row.service.GetWaterEffect();
        // Without a positive room, the comparisons of rooms below could pass as 0 against 0.
        EXPECT_GT(effect.nitrifyingRoom, 0);
        EXPECT_EQ(inputs.nitrifyingRoom.Get(row.group), effect.nitrifyingRoom);
        EXPECT_EQ(inputs.denitrifyingRoom.Get(row.group), effect.denitrifyingRoom);
        EXPECT_EQ(inputs.tannin.amounts.at(std::size_t(row.group)), effect.tannin);
        EXPECT_EQ(inputs.algaeRoom.Of(row.algae), AlgaeRoom(effect.algaeRoom));
    }
    EXPECT_EQ(inputs.fish.size, 2);
    EXPECT_EQ(inputs.plants.Decorations().size, 1);
    EXPECT_EQ(inputs.plants.Dressing().size, 100);
    EXPECT_NEAR(inputs.flow.decorations, 0.1 / 1.327, 1e-4);
    EXPECT_EQ(inputs.algaeRoom.Of(AlgaeRoomSource::Glass), AlgaeRoom({.glass = 1.4}));
    EXPECT_EQ(inputs.algaeRoom.Of(AlgaeRoomSource::Water), AlgaeRoom({.water = 1.1}));
    EXPECT_DOUBLE_EQ(water.Value(Kind::TotalLight), water.Litres() * tank->GetService().GetWaterEffect().lightPerLitre);
}

// The first decoration offers room for 100 but brings no bacteria, so that the second one's
// bacteria are not cut off by a lack of room.
TEST_F(TankWaterModelTest, ANewDecorationBringsItsBacteriaOnce) {
    // A colony is limited to its room
    BuySettable({.nitrifyingRoom = 100, .denitrifyingRoom = 100, .nitrifyingBacteriaShare = 0, .denitrifyingBacteriaShare = 0});
    auto& effect = BuySettable({.nitrifyingBacteriaShare = 5, .denitrifyingBacteriaShare = 10});
    // The room appears, vanishes and appears again. Only its first appearance may bring bacteria:
    // nitrite bacteria go from 1 to 2, and counting the return as well would make them 3.
    for (double room : {0, 2, 0, 2}) {
        effect.nitrifyingRoom = effect.denitrifyingRoom = room;
        water.Refresh();
    }
    // Reading the records anew must not count the decoration as new either.
    water.ReloadRecords();
    EXPECT_DOUBLE_EQ(water.Value(Kind::NitriteBacteria), 2);
    EXPECT_DOUBLE_EQ(water.Value(Kind::NitrateBacteria), 3);
    // A model made for a tank that already has its decorations starts at 1, so decorations that
    // are merely found there bring nothing.
    EXPECT_EQ(New<TankWaterModel>(*tank, WaterType::Fresh)->Value(Kind::NitriteBacteria), 1) << "as after loading";
}

// The first decoration has stress 1 and the second has none. Plants give (3 * 1 + 1 * 0) / 4 =
// 0.75 and corals (1 * 1 + 3 * 0) / 4 = 0.25.
TEST_F(TankWaterModelTest, StressIsWeightedBySizeAndValuesThatAreNoNumberAreLeftOut) {
    BuySettable({.tannin = 2, .plantSize = 3, .coralSize = 1, .coralMagnesiumShare = 0.1}, 1);
    BuySettable({.plantSize = 1, .coralSize = 3, .coralMagnesiumShare = 0.5}, 0);
    auto& broken = BuySettable(
        {.nitrifyingRoom = NaN, .tannin = NaN, .algaeRoom = {.plant = NaN}, .plantSize = NaN, .coralSize = NaN, .flow = NaN}, 1);
    water.Refresh();
    EXPECT_DOUBLE_EQ(inputs.plantStress, 0.75);
    EXPECT_DOUBLE_EQ(inputs.coralStress, 0.25);
    // The magnesium share is weighted by size too: (1 * 0.1 + 3 * 0.5) / 4 = 0.4.
    EXPECT_EQ(inputs.corals.Total(), WeightedAmount(4, 0.4));
    // A single NaN in a sum would make the whole sum NaN, so the broken decoration must count as
    // nothing and leave the 2 of the first one.
    EXPECT_EQ(inputs.tannin.Total(), 2);
    EXPECT_EQ(inputs.algaeRoom.Get(AlgaeSite::Plant), 1);
    EXPECT_EQ(water.Value(Kind::Flow), 0);
    EXPECT_EQ(water.Value(Kind::NitriteBacteria), 1);

    // The same record counts again as soon as its values are numbers: tannin is 2 + 1 = 3 and
    // plant size 3 + 1 + 4 = 8.
    broken = {.tannin = 1, .plantSize = 4};
    water.Refresh();
    EXPECT_EQ(inputs.tannin.Total(), 3);
    EXPECT_EQ(inputs.plants.Total().size, 8);
}

TEST_F(TankWaterModelTest, InhabitantsGainStressOrGrowWhileTheirFeatureIsOn) {
    auto fish = BuyFish();
    auto plant = BuyPlant();
    // Both start at their smallest size, so that the upper end of the range does not stop their
    // growth.
    fish->SetSize(fish->SizeRange(tank->Shape()).minimum);
    plant->SetSize(plant->GetData().size.RangeFor(100).minimum);
    const float fishSize = fish->Size(), plantSize = plant->Size();

    RunOnly({WaterFeature::Metabolism});
    Pass(5 * Hour);   // without nitrate
    EXPECT_NEAR(fish->Stress(), 0.2, 1e-6);
    EXPECT_NEAR(inputs.fishStress, 0.2, 1e-6);
    EXPECT_THAT(fish->Requirements().ParameterKinds(), testing::ElementsAre(Kind::Nitrate));
    // The fish grows by half a unit of size a day, which makes about 0.104 in five hours.
    EXPECT_NEAR(fish->Size(), fishSize + 0.5 * 5 / 24, 1e-3);
    EXPECT_EQ(plant->Size(), plantSize);

    // Metabolism is now off, so the fish must keep its 0.2 although another hour passes without
    // nitrate.
    RunOnly({WaterFeature::PlantGrowth});
    Pass(Hour);
    EXPECT_NEAR(fish->Stress(), 0.2, 1e-6);
    EXPECT_GT(plant->Size(), plantSize);
    EXPECT_DOUBLE_EQ(inputs.algaeRoom.Get(AlgaeSite::Hardscape), 1 + 1.4 * plant->Size());
}

// Each row gives the needs of the fish, those of the plant and the expected overlap. In the first,
// 6.5 to 8 and 7 to 9 share 7 to 8. In the second, a lower end of -1 is raised to 0. In the third,
// the preferred ranges do not meet, but the tolerated ones share 7 to 8. In the fourth, the
// tolerated ranges do not meet, yet the result still covers the preferred overlap of 6 to 7.
TEST_F(TankWaterModelTest, RangesAreTheOverlapOfAllRequirements) {
    struct Ranges {
        DoubleRange preferred, tolerated;
    };
    const auto none = DoubleRange::None;
    const struct {
        Ranges fish, plant, expected;
    } rows[]{
        {{{6.5, 8}, {6, 9}}, {{7, 9}, {5, 8.5}}, {{7, 8}, {6, 8.5}}}, {{{-2, 8}, {-3, 9}}, {{-1, 9}, {-3, 9}}, {{0, 8}, {0, 9}}},
        {{{6, 7}, {5, 8}}, {{8, 9}, {7, 10}}, {none, {7, 8}}},        {{{6, 7}, {5, 6}}, {{6, 9}, {9, 10}}, {{6, 7}, {6, 7}}},
        {{{1, 2}, {0, 3}}, {{8, 9}, {7, 10}}, {none, none}},
    };
    DoubleRange preferred, tolerated;
    BuyFish();
    BuyPlant();
    for (auto& row : rows) {
        SCOPED_TRACE(&row - rows);
        auto setNeed = [](LivingData& data, Ranges need) { data.needs = {{{}, Kind::Ph, need.preferred, need.tolerated}}; };
        // The same filter picked the entries for BuyFish and BuyPlant, so this edits the very data
        // that the bought records use.
        setNeed(*FirstLink<FishModule>(IsFreshOnly)->GetOrCreate(), row.fish);
        setNeed(*FirstLink<DecorationModule>(IsFreshOnly)->GetOrCreate(), row.plant);
        // The needs were changed behind the water's back, so it has to read the records again.
        water.ReloadRecords();
        EXPECT_TRUE(water.TryGetParameterRanges(Kind::Ph, preferred, tolerated));
        EXPECT_EQ(preferred, row.expected.preferred);
        EXPECT_EQ(tolerated, row.expected.tolerated);
    }
    // Nobody needs oxygen here. The call reports that, and it also overwrites the empty ranges
    // left by the last row with the widest ones.
    EXPECT_FALSE(water.TryGetParameterRanges(Kind::Oxygen, preferred, tolerated));
    EXPECT_EQ(preferred, ranges::Wide);
    EXPECT_EQ(tolerated, ranges::Wide);
}

// No time passes and nothing is refreshed in this test, so each change has to reach the inputs
// through notifications alone.
TEST_F(TankWaterModelTest, RegulatorsActAtOnceAndOnlyWhileSwitchedOn) {
    using enum RegulatorKind;
    std::vector<Ref<Regulator>> all;
    // The order matters below: index 0 is the heater, 3 the air pump and 4 the carbon dioxide
    // feeder.
    for (auto kind : {Heater, Chiller, Thermostat, AirPump, CarbonDioxideFeeder}) all.push_back(BuyRegulator(kind));
    all[0]->setpoints.Set(27, 0);
    EXPECT_THAT(inputs.heaters, testing::ElementsAre(HeatingEntry{27, all[0]->HeaterEffect(tank->Shape()).amount}));
    EXPECT_EQ(inputs.coolers.size(), 1u);
    EXPECT_EQ(inputs.thermostats.size(), 1u);
    EXPECT_EQ(inputs.oxygenFeedRate, all[3]->level.Get());
    EXPECT_EQ(inputs.carbonDioxideFeedRate, all[4]->level.Get());
    EXPECT_GT(water.Value(Kind::Flow), 0);

    for (auto& regulator : all) regulator->enabled.Set(false);
    // Sizes cannot be negative, so a sum of 0 means that all three lists are empty.
    EXPECT_EQ(inputs.heaters.size() + inputs.coolers.size() + inputs.thermostats.size(), 0u);
    EXPECT_EQ(inputs.oxygenFeedRate + inputs.carbonDioxideFeedRate + water.Value(Kind::Flow), 0);
}

TEST_F(TankWaterModelTest, EachDeviceAddsToTheFlowOfItsKindAndAnUnknownRegulatorToNone) {
    auto filter = BuyFilter();
    auto pump = BuyRegulator(RegulatorKind::AirPump);
    auto unknown = BuyRegulator(RegulatorKind::Heater);
    // Turns the heater's catalogue entry into a kind far beyond the five flow slots. Reloading
    // must neither fail nor add its flow to any slot.
    FirstLink<RegulatorModule>([&](auto& model) { return &model == &unknown->GetData(); })->GetOrCreate()->kind = RegulatorKind(200);
    water.ReloadRecords();
    EXPECT_THAT(inputs.flow.regulators, testing::ElementsAre(0, 0, pump->Share(tank->Shape()), 0, 0));
    EXPECT_THAT(inputs.flow.waterFilters, testing::ElementsAre(0, 0, filter->Output(tank->Shape()), 0));
}

TEST_F(TankWaterModelTest, FiltersAgeByTheDayUnlessSwitchedOff) {
    // With no feature running, a change in activity can only come from the filter itself.
    RunOnly({});
    auto filter = BuyFilter();
    auto activity = [&] { return inputs.nitrifyingRoom.FilterActivity(); };
    const double fresh = activity();
    ASSERT_GT(fresh, 0);

    filter->enabled.Set(false);
    EXPECT_EQ(activity() + inputs.nitrifyingRoom.Get(SourceGroup::WaterFilter) + water.Value(Kind::Flow), 0);
    water.AdvanceBySpan(TimeSpanKind::None);
    Pass(2 * Day);
    filter->enabled.Set(true);
    // The two days spent switched off do not count as use: the service time has moved up to now,
    // and the activity is that of a fresh filter.
    EXPECT_EQ(filter->ServicedAt(), tank->Now());
    EXPECT_EQ(activity(), fresh);

    Pass(2 * Day);
    const double aged = activity();
    EXPECT_LT(aged, fresh);
    filter->MarkServiced();
    // Lets a minute pass after the service before the activity is read again.
    Pass(60);
    EXPECT_GT(activity(), aged);
}

TEST_F(TankWaterModelTest, ADoseFollowsItsChannelAndLeavesWhenItIsDone) {
    RunOnly({WaterFeature::Dose});
    water.Parameter(Kind::Nitrate).SetValue(0);
    auto unit = BuyDosingUnit();
    EXPECT_EQ(CountTimedProcesses(), 0);
    auto daily = NewChannel(*unit), once = NewChannel(*unit);
    unit->AddChannel(daily);
    // An amount of 24 a day gives 1 in the first hour.
    daily->SetAmount(24);
    Pass(Hour);
    EXPECT_NEAR(water.Value(Kind::Nitrate), 1, 1e-9);

    unit->enabled.Set(false);
    Pass(Hour);
    unit->enabled.Set(true);
    once->SetDaily(false);
    // This channel gives its whole amount of 1 within half an hour, so it finishes during the next
    // Pass.
    once->SetDuration(0.5);
    unit->AddChannel(once);
    EXPECT_EQ(CountTimedProcesses(), 2);
    once = {};   // from here on only the unit and the water keep it alive
    Pass(Hour);
    // The hour switched off adds nothing. The total is 1 from the first hour, 1 from the daily
    // channel in the last hour and 1 from the single dose.
    EXPECT_NEAR(water.Value(Kind::Nitrate), 3, 1e-9);
    // Elapsed time counts only the two hours in which the unit was on.
    EXPECT_NEAR(daily->GetElapsed(), 2, 1e-9);
    EXPECT_EQ(CountTimedProcesses(), 1);

    // Announcing a unit that is already known must not start a second process for its channel.
    water.OnAdded(*unit, {});
    EXPECT_EQ(CountTimedProcesses(), 1);
}

TEST_F(TankWaterModelTest, MatchedWaterKeepsTheTypeOfWaterWhereNobodyHasARequirement) {
    for (auto type : {WaterType::Fresh, WaterType::Salt}) {
        water.SetUpParameters(WaterReset::Parameters, type);
        auto changer = BuyChanger();
        auto plan = NewPlan(*changer, WaterRecipeKind::MatchedWater);
        plan->SetPortion(100);
        // A change without duration is over after the first step, and the plan then leaves the
        // changer. The next round thus starts with no plan left over.
        plan->SetDuration(0);
        changer->AddItem(plan);
        Pass(60);
        EXPECT_TRUE(changer->Items().IsEmpty());
        EXPECT_NEAR(water.Value(Kind::Salinity), type == WaterType::Fresh ? 1.5 : 30.5, 1e-3);
        EXPECT_EQ(water.Value(Kind::GeneralHardness) < 215, type == WaterType::Fresh);
    }
}

// The first reset names parameters and fish stress, the second decoration stress and devices.
// After each one, the test also looks at things that were not named.
TEST_F(TankWaterModelTest, AResetAffectsOnlyWhatItNames) {
    auto fish = BuyFish();
    auto plant = BuyPlant();
    auto filter = BuyFilter();
    auto unit = BuyDosingUnit();
    unit->AddChannel(NewChannel(*unit));
    Pass(Day);
    // Set by hand, so that there is stress to lose whatever the day did to the plant.
    plant->Requirements().SetLevel(0.5);
    ASSERT_GT(fish->Stress(), 0);
    const double room = inputs.nitrifyingRoom.Capacity(), flow = water.Value(Kind::Flow);

    water.SetUpParameters(WaterReset::Parameters | WaterReset::FishStress, WaterType::Fresh);
    EXPECT_EQ(fish->Stress() + inputs.fishStress, 0);
    EXPECT_GT(plant->Stress(), 0);
    // Still the time of purchase, since devices were not named.
    EXPECT_EQ(filter->ServicedAt(), 0);
    EXPECT_EQ(inputs.nitrifyingRoom.Capacity(), room);
    EXPECT_EQ(water.Value(Kind::Flow), flow);

    water.SetUpParameters(WaterReset::DecorationStress | WaterReset::Devices, WaterType::Fresh);
    EXPECT_EQ(plant->Stress(), 0);
    EXPECT_EQ(filter->ServicedAt(), tank->Now());
    // The dosing channel survives both resets, even the one that names devices.
    EXPECT_EQ(CountTimedProcesses(), 1);
}

TEST_F(TankWaterModelTest, DroppingDetachesAllRecords) {
    auto filter = BuyFilter();
    auto heater = BuyRegulator(RegulatorKind::Heater);
    auto unit = BuyDosingUnit();
    auto channel = NewChannel(*unit);
    unit->AddChannel(channel);
    auto fish = BuyFish();
    // Keeping leaves the running dose in place, which shows that the empty count further down is
    // due to dropping.
    water.Release(ReleaseMode::Keep);
    EXPECT_EQ(CountTimedProcesses(), 1);

    water.Release(ReleaseMode::Drop);
    Pass(Hour);
    EXPECT_EQ(CountTimedProcesses(), 0);
    EXPECT_EQ(fish->Stress(), 0);
    // The test still holds these records, so they outlive their link to the water. A handler left
    // behind would let a later change reach a model that has let go of them.
    for (auto* event :
         {&filter->Entries().Changes(), &heater->setpoints.Values().Changes(), &unit->Items().Changes(), &channel->SettingsChanged()})
        EXPECT_FALSE(event->HasHandlers());
}

}
