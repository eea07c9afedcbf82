#include "water/TestVessel.h"
#include "water/processes/TimedProcess.h"
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace game {

using testing::ElementsAre;
using Kind = ParameterKind;

namespace {
constexpr ProcessFacts CalciumFacts{.source = SourceKind::CalciumDose};

/// Adds one milligram of calcium per litre in each step and records the step lengths.
struct CalciumProcess : WaterProcess {
    explicit CalciumProcess(std::int32_t priority = 0) : WaterProcess(CalciumFacts), priority(priority) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override {
        seconds.push_back(step.seconds);
        seen = water.Value(Kind::Calcium);
        changes.Add(CalciumFacts.source, Kind::Calcium, 1);
    }
    std::int32_t Priority() const override { return priority; }
    std::int32_t priority;
    std::vector<std::uint32_t> seconds;
    double seen = 0;
};

struct DayCountingWater : WaterBody {
    using WaterBody::WaterBody;
    void OnDayChanged() override { ++days; }
    int days = 0;
};

struct WaterBodyTest : testing::Test {
    TestVessel vessel{100};
    DayCountingWater water{vessel, WaterType::Fresh};
    Ref<CalciumProcess> process = New<CalciumProcess>();
    WaterBodyTest() { water.AddProcess(process); }
    double CalciumPerDay() const { return water.LastDay().PerDay(Kind::Calcium, SourceKind::CalciumDose); }
};
}

TEST_F(WaterBodyTest, SplitsTimeIntoMinutes) {
    water.Advance(130);
    EXPECT_THAT(process->seconds, ElementsAre(60, 60, 10));
    EXPECT_EQ(water.Clock(), 130);
    water.Advance(0);   // runs one step of length 0
    EXPECT_EQ(process->seconds.back(), 0u);
    EXPECT_EQ(water.Clock(), 130);
    water.Advance(2 * 86400 - 130);
    EXPECT_EQ(water.days, 2);
}

TEST_F(WaterBodyTest, AppliesEachProcessBeforeTheNext) {
    auto first = New<CalciumProcess>(-10), samePriority = New<CalciumProcess>();
    water.AddProcess(samePriority);
    water.AddProcess(first);
    water.AddProcess(first);
    EXPECT_EQ(water.Processes().size(), 3u);
    water.Advance(60);
    EXPECT_EQ(first->seen, 32);
    EXPECT_EQ(process->seen, 33);
    EXPECT_EQ(samePriority->seen, 34);
    water.RemoveProcess(*first);
    water.Advance(60);
    EXPECT_EQ(first->seconds.size(), 1u);
}

TEST_F(WaterBodyTest, RecordsTheChangesOfTheLastDay) {
    water.Advance(1);
    EXPECT_FALSE(water.LastDay().HasData());
    water.Advance(30);   // one milligram in half a minute
    EXPECT_DOUBLE_EQ(CalciumPerDay(), 2880);
    water.Advance(2 * 86400);   // calcium reaches its limit of 1000 on the first day, so the second adds nothing
    EXPECT_EQ(CalciumPerDay(), 0);
    water.Parameter(Kind::Calcium).SetValue(0);
    water.AdvanceBySpan(TimeSpanKind::HourStep);
    water.AdvanceBySpan(TimeSpanKind::Second);   // discards the hour step before it
    water.Parameter(Kind::Calcium).SetValue(0);
    water.AdvanceBySpan(TimeSpanKind::None);
    EXPECT_EQ(CalciumPerDay(), 0);
    for (int hour = 0; hour < 24; ++hour) {
        EXPECT_EQ(CalciumPerDay(), 0) << hour;
        water.AdvanceBySpan(TimeSpanKind::HourStep);
    }
    EXPECT_EQ(CalciumPerDay(), 999);
    // the change in hardness is recorded under its own source
    EXPECT_DOUBLE_EQ(water.LastDay().PerDay(Kind::GeneralHardness, SourceKind::GeneralHardness), 999 * 2.5);
}

TEST_F(WaterBodyTest, SamplesEveryHour) {
    water.Advance(3 * 3600);
    EXPECT_THAT(water.SampleLog().ToArray(), ElementsAre(60, 60, 3600, 3600));
    EXPECT_THAT(water.Parameter(Kind::Calcium).History().ToArray(), ElementsAre(33, 34, 94, 154));
    EXPECT_EQ(water.SecondsSinceSample(), 3480u);
}

TEST_F(WaterBodyTest, ResetsOnlyTheRequestedParts) {
    water.RefreshOrPrime();
    water.RefreshOrPrime();
    EXPECT_EQ(water.Clock(), 60);
    water.Advance(3600);
    water.Inputs().tannin.amounts[0] = 5;

    water.SetUpParameters(WaterReset::History, WaterType::Fresh);
    EXPECT_EQ(water.SampleLog().Count(), 0);
    EXPECT_FALSE(water.LastDay().HasData());
    EXPECT_EQ(water.Value(Kind::Calcium), 32 + 61);

    water.SetUpParameters(WaterReset::Parameters, WaterType::Salt);
    EXPECT_EQ(water.Value(Kind::Calcium), 415);
    EXPECT_EQ(water.Value(Kind::GeneralHardness), 415 * 2.5 + 1300 * 4.12);
    EXPECT_EQ(water.Inputs().tannin.Total(), 0);
    water.RefreshOrPrime();
    EXPECT_EQ(water.Clock(), 3720);
}

TEST_F(WaterBodyTest, AppliesTheTanksInputs) {
    water.SetFlow({.waterFilters = {0.2, 0, 0, 0}, .regulators = {0.1, 0, 0, 0, 0}, .decorations = 0.06});
    EXPECT_DOUBLE_EQ(water.Value(Kind::Flow), 0.3);
    EXPECT_DOUBLE_EQ(water.Inputs().flow.DecorationShare(), 0.1);

    water.SetLightPerLitre(40);
    EXPECT_EQ(water.Value(Kind::TotalLight), 4000);
    EXPECT_EQ(water.Value(Kind::Light), 40);
    water.Parameter(Kind::Tannin).SetValue(0.5);
    water.SetLightPerLitre(40);
    water.SetLightPerLitre(NAN);
    EXPECT_EQ(water.Value(Kind::Light), 30);

    water.SettleNitrifyingBacteria(SourceGroup::Decoration, 3);
    water.SettleDenitrifyingBacteria(SourceGroup::WallBackground, 5);
    EXPECT_DOUBLE_EQ(water.Value(Kind::AmmoniaBacteria), 1.3);
    EXPECT_DOUBLE_EQ(water.Value(Kind::NitriteBacteria), 1.3);
    EXPECT_DOUBLE_EQ(water.Value(Kind::NitrateBacteria), 1.5);
    EXPECT_DOUBLE_EQ(water.PerLitrePerDay(1), 0.24);

    for (auto [given, clamped] : {std::pair(1.5, 1.0), {-0.2, 0.0}, {double(NAN), 0.0}, {0.4, 0.4}}) {
        water.Inputs().fishStress = given;
        EXPECT_EQ(water.Inputs().fishStress, clamped);
    }
}

TEST_F(WaterBodyTest, CleaningResetsAlgaeBySite) {
    for (auto& algae : AlgaeKinds) water.Parameter(algae.amount).SetValue(5);
    auto amounts = [&] {
        std::vector<double> amounts;
        for (auto& algae : AlgaeKinds) amounts.push_back(water.Value(algae.amount));
        return amounts;
    };
    water.CleanGlass();
    EXPECT_THAT(amounts(), ElementsAre(1, 5, 5, 5, 1, 5));
    water.CleanHardscapeAndPlants();
    EXPECT_THAT(amounts(), ElementsAre(1, 5, 1, 1, 1, 1));
}

TEST(BacteriaRoom, DerivesCapacityAndShares) {
    BacteriaRoom room;
    EXPECT_EQ(room.Capacity(), std::numeric_limits<double>::max());
    room.SetFilterMedia(1, 2);
    EXPECT_EQ(room.Capacity(), 2);
    EXPECT_EQ(room.ShareOf(SourceGroup::WaterFilter), 0.5);
    EXPECT_EQ(room.ActiveShare(), 1);
    room.Set(SourceGroup::Decoration, 20);
    room.Set(SourceGroup::Decoration, NAN);
    EXPECT_EQ(room.Capacity(), 4);
    EXPECT_EQ(room.ActiveShare(), 1);
    EXPECT_EQ(room.Get(SourceGroup::Decoration), 20);
    room.Clear();
    room.Set(SourceGroup::Light, 5);
    EXPECT_EQ(room.Capacity(), 4);   // until a surface is set again
}

TEST(TanninSources, LoadIsLimitedByVolume) {
    TanninSources tannin;
    EXPECT_EQ(tannin.ShareOf(SourceGroup::Ground), 0);
    tannin.amounts = {10, 1, 5, 5};   // a wall background counts twenty times
    EXPECT_EQ(tannin.Load(100), 40);
    EXPECT_EQ(tannin.Load(0.25f), 25);
    EXPECT_EQ(tannin.ShareOf(SourceGroup::WallBackground), 0.5);
}

/// An empty vessel, without processes.
TEST(WaterBody, StaysFiniteWithoutWater) {
    TestVessel empty(0);
    WaterBody water(empty, WaterType::Salt);
    water.SetLightPerLitre(10);
    water.Advance(7200);
    water.Refresh();
    EXPECT_EQ(water.PerLitrePerDay(1), 0);
    for (int kind = 0; kind < ParameterKindCount; ++kind) EXPECT_TRUE(std::isfinite(water.Value(Kind(kind)))) << kind;
}

}
