/*
 * Compares what the media in a water filter do to the tank's water with worked-out rates, and
 * checks that odd input still gives finite results. A test installs a filter through the fixture,
 * sets its level and reads the effect through FilterEffects. The media age by the clock of the
 * shared tank, so the order of advancing days, servicing and measuring decides the result. One
 * sweep runs both helpers of the test class over combinations of kind, medium, level and tank
 * size.
 */
#include "FilterFixture.h"
#include "base/EnumName.h"
#include "modules/filters/FilterEffects.h"

using namespace game;
using enum FilterMediumKind;
using enum ItemFunction;
using enum WaterFilterKindCode;

namespace {

struct FilterEffectsTest : FilterFixture {
    // Extras are added because a skimmer's foam is one of them: with an Empty entry the filter
    // still reaches an Oxygenation of 2.61106.
    double Sum(const WaterFilter& filter, ItemFunction function) {
        return FilterEffects::SumRates(filter.Entries().ToArray(), function, tank->Shape(), tank->now) +
               FilterEffects::SumRates(filter.Extras().ToArray(), function, tank->Shape(), tank->now);
    }

    void ExpectSoundEffects(WaterFilter& filter) {
        auto isSound = [](double number) { return std::isfinite(number) && number >= 0; };
        EXPECT_TRUE(isSound(filter.Output(tank->Shape())));
        for (int number = 0; number < ItemFunctionCount; ++number) {
            auto share = FilterEffects::WeightedShare(filter.Entries().ToArray(), ItemFunction(number), tank->now);
            EXPECT_TRUE(isSound(Sum(filter, ItemFunction(number)))) << number;
            EXPECT_TRUE(isSound(share.surface) && isSound(share.activity) && share.activity <= 1) << number;
        }
    }

    void ExpectWearUntilCaredFor(WaterFilter& filter) {
        auto medium = filter.Entries()[0];
        double health = 1;
        for (int week = 0; week < 10; ++week) {
            tank->AdvanceDays(7);
            // The exchange stores today's health and returns last week's, so health may stay level
            // but not rise.
            const double before = std::exchange(health, medium->Health(tank->now));
            EXPECT_TRUE(0 <= health && health <= before) << week;
        }
        // Health includes a factor for the time since the last service, 1 - (days / 49)^2 * 0.5 in
        // StatusFollowsAgeAndCare. That is 0.5 at day 49, so 70 days must bring even a lasting
        // medium down to 0.5.
        EXPECT_LE(health, 0.5);
        // Servicing the filter leaves the medium's own wear, and cleaning doesn't renew a medium
        // that has to be replaced, so both steps are needed to return to exactly 1.
        filter.MarkServiced();
        if (medium->Facts().care == MediumCare::Cleaning) filter.RefreshEntry(medium);
        else filter.RenewEntry(medium);
        EXPECT_EQ(medium->Health(tank->now), 1);
    }
};

TEST_F(FilterEffectsTest, RatesInATankOf300Litres) {
    struct Case {
        WaterFilterKindCode kind;
        FilterMediumKind medium;
        float level, air;
        ItemFunction function;
        double rate;
    };
    // The tank divides the effect of media by 1.63192, and that of a skimmer's gases by 30.6389.
    const Case cases[]{
        {CanisterFilter, FinePad, 0.25f, 0, WasteFiltration, 1.42981},
        {CanisterFilter, FinePad, 0.25f, 0, AmmoniaRemoval, 0},
        {PowerFilter, Zeolite, 1, 0, AmmoniaRemoval, 1.53194},
        {PowerFilter, NitrateResin, 1, 0, NitrateRemoval, 1.53194},
        {PowerFilter, MixedResin, 1, 0, ChlorineRemoval, 0.0306389},
        {PowerFilter, MixedResin, 1, 0, ChloramineRemoval, 0.0306389},
        {PowerFilter, ActivatedCarbon, 1, 0, TanninRemoval, 0.0551499},
        {PowerFilter, ActivatedCarbon, 1, 0, WasteRemoval, 1.50130},
        {ProteinSkimmer, LimeGranules, 1, 0.25f, CarbonDioxideRemoval, 6.85404},
        {ProteinSkimmer, Empty, 1, 0.25f, Oxygenation, 2.61106},
        {ProteinSkimmer, Empty, 1, 0.25f, WasteSkimming, 1.73319},
        {ProteinSkimmer, Empty, 0.075f, 1, Oxygenation, 1.01126},     // half the least good flow of water
        {ProteinSkimmer, Empty, 1, 0.0675f, Oxygenation, 0.959366},   // and of air
        {CanisterFilter, LimeGranules, 1, 0, CarbonDioxideRemoval, 0},
    };
    for (auto& each : cases) {
        auto filter = Install(each.kind, {each.medium});
        filter->level.Restore(each.level);
        costs->cost = Amount::Zero;
        if (each.kind == ProteinSkimmer) filter->subLevels.Set(each.air, 0);
        // The tolerance is relative, about 0.00015 for a rate of 1.53194. For a rate of 0 it is 0
        // as well, so those cases must match exactly.
        EXPECT_NEAR(Sum(*filter, each.function), each.rate, each.rate * 1e-4) << &each - cases;
    }
    EXPECT_NEAR(Install(PowerFilter)->Output(tank->Shape()), 0.498203, 1e-4);
}

TEST_F(FilterEffectsTest, TanninRemovalIsLimitedAndRatesFallWithHealth) {
    auto filter = Install(CanisterFilter);
    // This amount is close to the largest double, about 1.8e308, so a product could overflow; the
    // limit of 0.2 must hold all the same.
    filter->SetEntries({New<FilterMedium>(LinkOf(ActivatedCarbon), 1e308)});
    EXPECT_EQ(Sum(*filter, TanninRemoval), 0.2);
    ExpectSoundEffects(*filter);
    tank->AdvanceDays(28);
    filter->MarkServiced();
    // Health is applied after the limit: 0.2 * 0.75 = 0.15. The other way round, so large an
    // amount would still reach 0.2.
    EXPECT_DOUBLE_EQ(Sum(*filter, TanninRemoval), 0.15);
}

TEST_F(FilterEffectsTest, ActivityIsWeightedBySurface) {
    auto running = Install(PowerFilter, {PorousStone, Zeolite}), still = Install(PowerFilter, {SinteredGlass});
    running->level.Restore(0.5f);
    still->level.Restore(0);
    const std::vector<Ref<FilterMedium>> all{running->Entries()[0], running->Entries()[1], nullptr, still->Entries()[0]};
    // The null is passed over and Zeolite dropped, while the glass stays in although its filter
    // stands still.
    const auto housing = FilterEffects::WhereHasKind(all, Nitrification);
    EXPECT_EQ(housing, (std::vector{all[0], all[3]}));

    auto share = FilterEffects::WeightedShare(housing, Nitrification, tank->now);
    EXPECT_NEAR(share.surface, 500 + 900, 1e-9);
    // Surface without flow still counts in the divisor: (0.63728 * 500 + 0 * 900) / 1400 is about
    // 0.2276.
    EXPECT_NEAR(share.activity, 0.63728 * 500 / 1400, 1e-5);
    EXPECT_NEAR(FilterEffects::WeightedShare(housing, Denitrification, tank->now).surface, 400, 1e-9);

    running->SetEntries({New<FilterMedium>(LinkOf(BioBalls), -3)});
    ExpectSoundEffects(*running);
}

TEST_F(FilterEffectsTest, EveryFilterWithEveryMediumIsSound) {
    for (auto kind : AllFilterKinds) {
        for (float litres : {0.0f, 300.0f, 100'000.0f}) {
            // SeedOf reads the tank's shape, so the tank has to be replaced before the seed is
            // made.
            tank = New<FakeTank>(litres);
            for (auto& medium : media->entries) {
                SCOPED_TRACE(testing::Message() << EnumName(kind) << ", " << litres << " litres, " << EnumName(medium->kind));
                for (float level : {-5.0f, 0.0f, 0.01f, 0.5f, 1.0f, 50.0f}) {
                    auto seed = SeedOf(kind);
                    // Set refuses a level outside its range, so values such as -5 and 50 are
                    // brought in through the seed.
                    seed.values.level = level;
                    seed.values.subLevels = {level};
                    seed.values.entries = {New<FilterMedium>(LinkTo(medium), 2)->ToSnapshot()};
                    auto filter = New<WaterFilter>(game, seed);
                    filter->AttachToTank(*tank);
                    ExpectSoundEffects(*filter);
                    ExpectWearUntilCaredFor(*filter);
                }
            }
        }
    }
}

TEST(FilterPump, AFlowFarOutsideTheGoodRangeHasNoEffect) {
    const FilterPump pump{.fullFlow = 1000, .goodFlow = {0, 100}};
    // A strength of 0.16 makes a flow of 160, which is 60 past the good range and leaves an
    // efficiency of about 0.253.
    EXPECT_FLOAT_EQ(pump.Efficiency(0.16f), 0.4f * std::sqrt(0.4f));
    for (float strength : {1.0f, -1.0f, NAN}) EXPECT_EQ(pump.Efficiency(strength), 0);
}

}
