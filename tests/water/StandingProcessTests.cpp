/*
 * Checks the processes that run in a water body all the time: gas and heat exchange, the carbonate
 * balance, tannin, temperature devices, gas feeds and the decay of waste. The fixture holds a
 * vessel of 100 litres and fresh water in it; a test adds just the processes it needs, sets the
 * starting values and inputs, and lets time pass. Values persist between steps within a test, so
 * the order of setting and advancing matters. The expected results are mostly end points, or
 * changes worked out from daily rates.
 */
#include "water/TestVessel.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/standing/Equilibria.h"
#include "water/standing/Supplies.h"
#include "water/standing/TemperatureControl.h"
#include <gtest/gtest.h>

namespace game {

using Kind = ParameterKind;

namespace {
struct StandingProcessTest : testing::Test {
    TestVessel vessel{100};
    WaterBody water{vessel, WaterType::Fresh};

    void Run(const StandingFacts& standing) { water.AddProcess(New<StandingProcess>(standing)); }
    void Set(Kind kind, double value) { water.Parameter(kind).SetValue(value); }
    // Resets just this one parameter before advancing. Everything else, such as temperature or pH,
    // continues from where the previous call left it.
    double After(Kind kind, double value, std::uint32_t seconds) {
        Set(kind, value);
        water.Advance(seconds);
        return water.Value(kind);
    }
};
constexpr std::uint32_t Day = 86400;
}

TEST_F(StandingProcessTest, ValuesConvergeFromBothSides) {
    // Set before the loop because the last two targets depend on it: the temperature settles at
    // 22, and the oxygen saturation is worked out for water of 22 degrees.
    Set(Kind::AmbientTemperature, 22);
    const struct {
        const StandingFacts& standing;
        Kind kind;
        double low, high, target;
    } rows[]{
        {AmmoniaExchange, Kind::Ammonia, 0, 0.1, 0.0001},
        {ChlorineExchange, Kind::Chlorine, 0, 2, 0.0001},
        {OxygenExchange, Kind::Oxygen, 1, 12, WaterChemistry::OxygenSaturation(22, 0) * OxygenShareUnderAir},
        {TemperatureExchange, Kind::Temperature, 18, 30, 22},
    };
    for (auto& row : rows) {
        // The pointer is kept so that exactly this process can be removed after its row; otherwise
        // it would go on acting during the rows that follow.
        auto process = New<StandingProcess>(row.standing);
        water.AddProcess(process);
        for (auto start : {row.low, row.high}) {
            auto soon = After(row.kind, start, 3600), end = After(row.kind, start, 10 * Day);
            // After an hour the value must already be closer to the target than at the start, from
            // below as well as from above, which rules out a wrong direction or an overshoot
            // larger than the first distance.
            EXPECT_LT(std::abs(soon - row.target), std::abs(start - row.target));
            EXPECT_NEAR(end, row.target, 1e-6) << int(row.kind) << " from " << start;
        }
        water.RemoveProcess(*process);
        // Restores the temperature for the next row, since the oxygen target holds at 22 degrees
        // only.
        Set(Kind::Temperature, 22);
    }
}

TEST_F(StandingProcessTest, FlowAndSurfaceSpeedUpGasExchange) {
    Run(ChlorineExchange);
    vessel.floorArea = 4;
    double still = After(Kind::Chlorine, 2, Day);
    Set(Kind::Flow, 1);
    double moved = After(Kind::Chlorine, 2, Day);
    EXPECT_LT(moved, still);
    // Some chlorine must be left after the day, otherwise the comparisons would not tell a faster
    // exchange from a finished one.
    EXPECT_GT(moved, 0);
    // The flow stays on, so the smaller surface alone has to account for the slower loss.
    vessel.floorArea = 1;
    EXPECT_GT(After(Kind::Chlorine, 2, Day), moved);
}

TEST_F(StandingProcessTest, CarbonateSystemBalances) {
    // All three run together because each works on the shared carbonate system, and the balance is
    // judged from the values they reach jointly.
    for (auto* standing : {&PhEquilibrium, &CarbonDioxideEquilibrium, &CarbonDioxideExchange}) Run(*standing);
    for (auto ph : {5.5, 9.0})
        for (auto gas : {0.0, 60.0}) {
            Set(Kind::Ph, ph);
            Set(Kind::CarbonDioxide, gas);
            water.Advance(10 * Day);
            auto balance =
                WaterChemistry::BalanceOf(water.Value(Kind::CarbonDioxide), water.Value(Kind::Ph), water.Value(Kind::CarbonateHardness),
                                          water.Value(Kind::Temperature), water.Value(Kind::Salinity));
            EXPECT_TRUE(balance.isReached) << ph << ", " << gas;
        }
}

TEST_F(StandingProcessTest, TanninRisesToItsLoadAndLowersPh) {
    Run(TanninBalance);
    water.Inputs().tannin.amounts[0] = 5000;   // half of what a hundred litres hold
    Set(Kind::Ph, 7);
    Set(Kind::Tannin, 0.49);
    // A live tick must not move tannin at all, hence the exact comparison; the long advance below
    // then closes the gap from 0.49 to 0.5.
    water.AdvanceBySpan(TimeSpanKind::None);
    EXPECT_EQ(water.Value(Kind::Tannin), 0.49);
    water.Advance(20 * Day);
    EXPECT_NEAR(water.Value(Kind::Tannin), 0.5, 1e-6);
    auto hard = 7 - water.Value(Kind::Ph);
    EXPECT_GT(hard, 0);

    Set(Kind::Ph, 7);
    // Tannin is already near 0.5 here, so the second drop in pH comes from the tannin present and
    // not from a further rise. At a carbonate hardness of 5 it has to exceed the first drop, yet
    // stop at 6 or above.
    Set(Kind::CarbonateHardness, 5);
    water.Advance(20 * Day);
    EXPECT_GT(7 - water.Value(Kind::Ph), hard);
    EXPECT_GE(water.Value(Kind::Ph), 6);
    EXPECT_EQ(After(Kind::Tannin, 0.9, Day), 0.9);   // this process never lowers tannin
}

TEST_F(StandingProcessTest, DevicesHoldTheTemperature) {
    for (auto* standing : {&HeatingProcess, &CoolingProcess, &ThermostatProcess}) Run(*standing);
    // Entries hold a set temperature and a rate in degrees per day; a thermostat has one rate for
    // heating and one for cooling. Rates of active devices add up: at 19 both heaters run, giving
    // 5 / 24 in an hour, but at 22 the one set to 20 rests and 2 / 24 remains. Two thermostats at
    // 24 can oppose each other: 4 up and 1 down make 3 / 24. A negative heater rate has no effect.
    struct Row {
        std::vector<HeatingEntry> heaters;
        std::vector<CoolingEntry> coolers;
        std::vector<ThermostatEntry> thermostats;
        double from, afterHour, atLast;
    } rows[]{
        {{{25, 2}, {20, 3}}, {}, {}, 22, 22 + 2 / 24.0, 25},
        {{{25, 2}, {20, 3}}, {}, {}, 19, 19 + 5 / 24.0, 25},
        {{{25, 2}}, {}, {}, 26, 26, 26},
        {{{25, -2}}, {}, {}, 22, 22, 22},
        {{}, {{24, 12}}, {}, 26, 25.5, 24},
        {{}, {}, {{25, 4, 2}}, 24, 24 + 4 / 24.0, 25},
        {{}, {}, {{25, 4, 2}}, 26, 26 - 2 / 24.0, 25},
        {{}, {}, {{25, 4, 2}, {23, 1, 1}}, 24, 24 + 3 / 24.0, 25},
        {{}, {}, {}, 24, 24, 24},
    };
    for (auto& row : rows) {
        water.Inputs().heaters = row.heaters;
        water.Inputs().coolers = row.coolers;
        water.Inputs().thermostats = row.thermostats;
        EXPECT_NEAR(After(Kind::Temperature, row.from, 3600), row.afterHour, 1e-9);
        EXPECT_NEAR(After(Kind::Temperature, row.from, 10 * Day), row.atLast, 1e-9);
    }
}

TEST_F(StandingProcessTest, GasFeedsRunOnLiveTicks) {
    Run(CarbonDioxideFeedProcess);
    Run(OxygenFeedProcess);
    Run(WasteConversionProcess);
    water.Inputs().carbonDioxideFeedRate = 24;
    water.Inputs().oxygenFeedRate = 48;
    Set(Kind::CarbonDioxide, 1);
    Set(Kind::Oxygen, 1);
    Set(Kind::Waste, 10);
    water.AdvanceBySpan(TimeSpanKind::None);
    // A feed of 24 a day is 1 an hour, so the one-minute tick adds 1 / 60.
    EXPECT_DOUBLE_EQ(water.Value(Kind::CarbonDioxide), 1 + 1 / 60.0);
    EXPECT_DOUBLE_EQ(water.Value(Kind::Oxygen), 1 + 2 / 60.0);
    // Waste conversion is added to show that it sits out live ticks: the value stays exactly 10.
    EXPECT_EQ(water.Value(Kind::Waste), 10);
}

TEST_F(StandingProcessTest, WasteBecomesAmmonia) {
    Run(WasteConversionProcess);
    Set(Kind::Waste, 10);
    Set(Kind::Ammonia, 0);
    water.Advance(60);
    EXPECT_DOUBLE_EQ(water.Value(Kind::Waste), 10 - 1 / 24.0 / 60);
    water.Advance(5 * Day);
    // Dividing the ammonia by the yield turns it back into the waste it came from, so the sum
    // stays at the initial 10 however far the conversion has got.
    EXPECT_NEAR(water.Value(Kind::Ammonia) / water.Coefficients().wasteAmmoniaYield + water.Value(Kind::Waste), 10, 1e-9);
    water.Coefficients().wasteDecayRate = 1e6;   // limited to the waste that is present
    water.Advance(60);
    EXPECT_EQ(water.Value(Kind::Waste), 0);
    // All 10 units of waste are converted by now, and the 5 reflects a yield of one half. The
    // extreme rate must not create ammonia beyond that.
    EXPECT_NEAR(water.Value(Kind::Ammonia), 5, 1e-9);
}

TEST_F(StandingProcessTest, StaysFiniteWithoutWater) {
    for (auto* standing : {&PhEquilibrium, &CarbonDioxideEquilibrium, &OxygenExchange, &CarbonDioxideExchange, &TemperatureExchange,
                           &AmmoniaExchange, &ChlorineExchange, &TanninBalance, &HeatingProcess, &CoolingProcess, &ThermostatProcess,
                           &CarbonDioxideFeedProcess, &OxygenFeedProcess, &WasteConversionProcess})
        Run(*standing);
    water.Inputs().tannin.amounts[0] = 5000;
    // The volume drops to 0 after the tannin load is set, so a load without any water to dissolve
    // in is covered too. One division by the volume would be enough to spread an infinity or NaN
    // to other parameters, which is why the loop looks at all of them.
    vessel.litres = 0;
    water.Advance(Day);
    for (int kind = 0; kind < ParameterKindCount; ++kind) EXPECT_TRUE(std::isfinite(water.Value(Kind(kind)))) << kind;
}

}
