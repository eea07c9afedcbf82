#include "api/IUnitChoices.h"
#include "support/TextContext.h"
#include "water/TestVessel.h"
#include "water/treatments/DoseProcess.h"
#include "water/treatments/DoseText.h"
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace game {

using Kind = ParameterKind;

namespace {
struct Monitor final : IProcessMonitor {
    void OnProgress(TimedProcess&, double more) override { hours += more; }
    void OnFinished(TimedProcess&, bool repeats) override { ++(repeats ? periods : ends); }
    bool IsHeld(TimedProcess&) override { return isHeld; }
    double hours = 0;
    int periods = 0, ends = 0;
    bool isHeld = false;
};

struct DoseTest : testing::Test {
    TestVessel vessel{100};
    WaterBody water{vessel, WaterType::Fresh};
    Monitor monitor;

    Ref<DoseProcess> Start(TreatmentKind kind, double amount, double hours, Repetition repetition = Repetition::Once) {
        return StartDose(water, {kind, amount, hours}, repetition, &monitor);
    }
    /// Runs a dose to its end and returns the total change of each parameter.
    std::vector<double> Changes(TreatmentKind kind, double amount, const std::vector<Kind>& kinds) {
        std::vector<double> before, changes;
        for (auto changed : kinds) before.push_back(water.Value(changed));
        Start(kind, amount, 10);
        water.Advance(86400);
        for (std::size_t i = 0; i < kinds.size(); ++i) changes.push_back(water.Value(kinds[i]) - before[i]);
        return changes;
    }
};

auto Near(std::vector<double> values) { return testing::Pointwise(testing::DoubleNear(1e-9), values); }
}

TEST_F(DoseTest, AppliesItsEffects) {
    using enum TreatmentKind;
    const struct {
        TreatmentKind kind;
        double amount;
        std::vector<Kind> changed;
        std::vector<double> changes;
    } rows[]{
        {Ammonia, 2, {Kind::Ammonia}, {2}},
        {Calcium, 10, {Kind::Calcium, Kind::Salinity, Kind::GeneralHardness}, {10, 0.028, 25}},
        {SecondCalcium, 10, {Kind::Calcium, Kind::Salinity}, {10, 0.028}},
        {Magnesium, 10, {Kind::Magnesium, Kind::Salinity, Kind::GeneralHardness}, {10, 0.0291, 41.2}},
        {SecondMagnesium, 10, {Kind::Magnesium, Kind::Salinity}, {10, 0.0291}},
        {CalciumMagnesium, 33, {Kind::Calcium, Kind::Magnesium, Kind::Salinity}, {33, 10, 0.1215}},
        {LowBuffer, 37.7, {Kind::CarbonateHardness, Kind::Calcium, Kind::Salinity}, {37.7, 14, 0.0392}},
        {HighBuffer, 10, {Kind::CarbonateHardness, Kind::Calcium, Kind::Salinity}, {10, 3.97, 0.011116}},
        {Alkalinity, 100, {Kind::CarbonateHardness, Kind::Salinity}, {100, 0.037671181620893513}},
        {Acid, 100, {Kind::CarbonateHardness, Kind::Salinity}, {-100, 0.03770491803278688}},
        {Salt, 5, {Kind::Salinity}, {5}},
        {Nitrate, 10, {Kind::Nitrate, Kind::Salinity}, {10, 0.003708}},
        {PhTarget, 0.5, {Kind::Ph}, {0.5}},
    };
    for (auto& row : rows) EXPECT_THAT(Changes(row.kind, row.amount, row.changed), Near(row.changes)) << int(row.kind);
    EXPECT_THAT(water.Processes(), testing::IsEmpty());
    EXPECT_EQ(monitor.ends, int(std::size(rows)));
}

TEST_F(DoseTest, PhStopsAtTheLimitOfTheDose) {
    using enum TreatmentKind;
    // clang-format off
    const struct { TreatmentKind kind; double from, to; } rows[]{
        {LowBuffer,  11.1999, 11.2},
        {LowBuffer,  12,      12},
        {HighBuffer, 12.1999, 12.2},
        {Alkalinity, 8.1999,  8.2},
        {Alkalinity, 9,       9},
        {Acid,       2.0001,  2},
        {Acid,       1.5,     1.5},
        {Acid,       1,       1},
        {PhTarget,   11,      11.5},
        {PhTarget,   13,      11.5},
    };
    // clang-format on
    for (auto& row : rows) {
        water.Parameter(Kind::Ph).SetValue(row.from);
        Start(row.kind, 1e6, 1);
        water.Advance(3600);
        EXPECT_NEAR(water.Value(Kind::Ph), row.to, 1e-4) << int(row.kind) << " from " << row.from;
    }
    EXPECT_NEAR(FindDose(LowBuffer)->PhResponse(7), 0.1687, 1e-3);
    EXPECT_EQ(FindDose(Acid)->PhResponse(14), 1);
}

TEST_F(DoseTest, DechlorinatorIsLimitedByWhatIsPresent) {
    // a shortage of one substance is made up from the other, and removed chloramine becomes ammonia
    // clang-format off
    const struct { double chlorine, chloramine, chlorineLeft, chloramineLeft, ammonia; } rows[]{
        {2,   2,   1, 1,   1},
        {2,   0,   0, 0,   0},
        {0,   2,   0, 0,   2},
        {0.5, 1.7, 0, 0.2, 1.5},
        {0.1, 0.2, 0, 0,   0.2},
        {0,   0,   0, 0,   0},
    };
    // clang-format on
    for (auto& row : rows) {
        water.Parameter(Kind::Chlorine).SetValue(row.chlorine);
        water.Parameter(Kind::Chloramine).SetValue(row.chloramine);
        water.Parameter(Kind::Ammonia).SetValue(0);
        Start(TreatmentKind::Dechlorinator, 2, 1 / 60.0);
        water.Advance(60);
        EXPECT_NEAR(water.Value(Kind::Chlorine), row.chlorineLeft, 1e-12);
        EXPECT_NEAR(water.Value(Kind::Chloramine), row.chloramineLeft, 1e-12);
        EXPECT_NEAR(water.Value(Kind::Ammonia), row.ammonia, 1e-12);
    }
}

TEST_F(DoseTest, TotalIsIndependentOfStepLength) {
    auto before = water.Value(Kind::Calcium);
    for (auto stride : {7u, 60u, 100u, 3600u, 86400u}) {
        Start(TreatmentKind::Calcium, 10, 0.51);
        while (!water.Processes().empty()) water.Advance(stride);
        EXPECT_NEAR(water.Value(Kind::Calcium), before += 10, 1e-9) << stride;
    }
}

TEST_F(DoseTest, RepeatsWithTheLitresOfEachPeriod) {
    auto start = water.Value(Kind::Calcium);
    Start(TreatmentKind::Calcium, 24, 24, Repetition::Repeated);
    water.Advance(43200);
    vessel.litres = 200;   // the same milligrams in twice the water
    water.Advance(43200);
    EXPECT_NEAR(water.Value(Kind::Calcium), start + 12 + 6, 1e-9);
    water.AdvanceBySpan(TimeSpanKind::None);
    water.Advance(86400);
    EXPECT_NEAR(water.Value(Kind::Calcium), start + 18 + 24, 1e-9);
    EXPECT_EQ(monitor.periods, 2);
    EXPECT_NEAR(monitor.hours, 48, 1e-9);
    EXPECT_EQ(water.Processes().size(), 1u);
}

TEST_F(DoseTest, PausesOnLiveTicksAndWhileHeldOrDisabled) {
    Start(TreatmentKind::Calcium, 10, 1.0 / 60);
    auto before = water.Value(Kind::Calcium);
    water.AdvanceBySpan(TimeSpanKind::None);
    monitor.isHeld = true;
    water.Advance(3600);
    monitor.isHeld = false;
    water.Features().Set(WaterFeature::Dose, false);
    water.Advance(3600);
    EXPECT_EQ(water.Value(Kind::Calcium), before);
    EXPECT_EQ(monitor.hours, 0);
    water.Features().Set(WaterFeature::Dose, true);
    water.Advance(60);
    EXPECT_EQ(water.Value(Kind::Calcium), before + 10);
    EXPECT_EQ(monitor.ends, 1);
}

TEST_F(DoseTest, RejectsInvalidDoses) {
    constexpr auto NaN = std::numeric_limits<double>::quiet_NaN(), Infinite = std::numeric_limits<double>::infinity();
    EXPECT_FALSE(Start(TreatmentKind::Calcium, 10, 0));
    EXPECT_FALSE(Start(TreatmentKind::Calcium, 10, -1));
    EXPECT_FALSE(Start(TreatmentKind::Calcium, 10, 1 / 7200.0));
    EXPECT_FALSE(Start(TreatmentKind::Calcium, 10, NaN));
    EXPECT_FALSE(Start(TreatmentKind::Calcium, Infinite, 1));
    EXPECT_FALSE(Start(TreatmentKind::Empty, 10, 1));
    EXPECT_TRUE(water.Processes().empty());

    vessel.litres = 0;
    auto before = water.Value(Kind::Calcium);
    Start(TreatmentKind::Calcium, 10, 1);
    water.Advance(7200);
    EXPECT_EQ(water.Value(Kind::Calcium), before);
}

namespace {
struct StoredUnits final : IUnitChoices {
    UnitChoices Units() const override { return {.salinity = SalinityUnit::PartsPerThousand}; }
};
}

TEST_F(DoseTest, DescribesItsEffects) {
    TextContext context;
    context.Register<IUnitChoices>(New<StoredUnits>());
    auto describe = [&](const Dose& dose, DoseBasis basis) {
        return DescribeDose(dose, basis, water, JoinSeparator::Comma, context)->GetString();
    };
    using enum DoseBasis;
    water.Parameter(Kind::Ph).SetValue(7);
    EXPECT_EQ(describe({TreatmentKind::Calcium, 10, 48}, Total), "Ca: +10.0\u00A0ppm, GH: +25.0\u00A0ppm");
    EXPECT_EQ(describe({TreatmentKind::LowBuffer, 37.7, 48}, PerDay),
              "KH: +18.8\u00A0ppm, Ca: +7.0\u00A0ppm, GH: +17.5\u00A0ppm, pH: +0.06");
    EXPECT_EQ(describe({TreatmentKind::Dechlorinator, 2, 24}, Total),
              "Chlorine: -1.00\u00A0ppm, Chloramine: -1.00\u00A0ppm, NH₃: +1.00\u00A0ppm");
    EXPECT_EQ(describe({TreatmentKind::CalciumMagnesium, 33, 0}, PerDay),
              "Ca: +33.0\u00A0ppm, Mg: +10.0\u00A0ppm, GH: +123.7\u00A0ppm, Salinity: +0.1\u00A0ppt");
    EXPECT_EQ(describe({TreatmentKind::Empty, 10, 24}, Total), "");
}

}
