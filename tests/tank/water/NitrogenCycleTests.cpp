/*
 * Runs a new filter for ten weeks on a daily ammonia dose and checks that ammonia peaks before
 * nitrite and that the last harmful day lies between weeks three and eight. Each day passes before
 * it is measured, so the recorded days start at 1.
 */
#include "tank/water/TankWaterFixture.h"
#include "water/treatments/DoseProcess.h"

using namespace game;

namespace {

struct NitrogenCycleTest : testing::Test, TankWaterFixture {};

/// Aquarists wait three to eight weeks until the bacteria of a new filter keep up.
TEST_F(NitrogenCycleTest, AmmoniaPeaksThenNitriteThenNeitherIsLeft) {
    constexpr int Weeks = 7;
    struct Peak {
        double value = 0;
        int day = 0;
    } ammonia, nitrite;
    int lastHarmfulDay = 0;

    auto filter = BuyFilter();
    StartDose(water, {TreatmentKind::Ammonia, 3, 24}, Repetition::Repeated, nullptr);   // every day, in place of fish
    for (int day = 1; day <= 10 * Weeks; ++day) {
        Pass(Day);
        // Falls on days 28 and 56, so the cycle must also hold up when the filter's entry is
        // refreshed.
        if (day % (4 * Weeks) == 0) filter->RefreshEntry(filter->Entries()[0]);
        const Peak ammoniaNow{water.Value(ParameterKind::Ammonia), day}, nitriteNow{water.Value(ParameterKind::Nitrite), day};
        if (ammoniaNow.value > ammonia.value) ammonia = ammoniaNow;
        if (nitriteNow.value > nitrite.value) nitrite = nitriteNow;
        // Keeps the last day above either limit, so a relapse on day 60 would break the upper
        // bound of 56.
        if (ammoniaNow.value > 0.02 || nitriteNow.value > 0.2) lastHarmfulDay = day;
    }
    EXPECT_GT(ammonia.value, 2);
    EXPECT_GT(nitrite.value, 2);
    EXPECT_LT(ammonia.day, nitrite.day);
    EXPECT_GE(lastHarmfulDay, 3 * Weeks);
    EXPECT_LE(lastHarmfulDay, 8 * Weeks);
}

}
