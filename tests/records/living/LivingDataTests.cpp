/*
 * Checks the arithmetic behind living records: daily drift, growth limited by tank volume, size
 * ranges that scale with litres, and the choices that follow from a water type. Most expected
 * values can be worked out by hand from the inputs. The final test covers a cached water effect,
 * which stays as it was until someone invalidates it.
 */
#include "records/living/LivingData.h"
#include "records/living/WaterEffectSource.h"
#include "support/TextContext.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

constexpr std::uint32_t Hour = 3600, Day = 24 * Hour;

TEST(DailyDriftRule, MovesOnlyValuesInsideTheRange) {
    struct Case {
        float rate, current;
        std::uint32_t seconds;
        float expected;
    };
    for (auto [rate, current, seconds, expected] : {
             // A value below the range is lifted to its lower end without also drifting, so 0.999
             // gives 1 and not 1.499. One above it is pulled down to 2 even when no time has
             // passed. Three days from 1 would reach 2.5 and stop at 2. With a zero or negative
             // rate nothing changes, not even a 7 outside the range.
             Case{.rate = 0.5f, .current = 1, .seconds = Day, .expected = 1.5f},
             Case{.rate = 0.5f, .current = 1, .seconds = 3 * Day, .expected = 2},
             Case{.rate = 0.5f, .current = 0.999f, .seconds = Day, .expected = 1},
             Case{.rate = 0.5f, .current = 7, .seconds = 0, .expected = 2},
             Case{.rate = 0, .current = 7, .seconds = Day, .expected = 7},
             Case{.rate = -1, .current = 1.5f, .seconds = Day, .expected = 1.5f},
         })
        EXPECT_EQ(DailyDriftRule(rate).Advance(seconds, current, {1, 2}), expected) << rate << " from " << current;
}

TEST(LivingData, GrowsToTheLimitOfItsTankHoweverTimeIsDivided) {
    auto species = New<LivingData>();
    species->size = {.range = {1, 3}, .initial = 2.5f, .referenceLitres = 50};
    species->growth = DailyDriftRule(0.5f);

    float hourly = 2;
    for (int hour = 0; hour < 7 * 24; ++hour) hourly = species->GrownSize(Hour, hourly, 100);
    // At 100 litres the range {1, 3} doubles to {2, 6}, so 2 + 7 * 0.5 = 5.5 still fits. At 50
    // litres the limit is 3. The hourly sum adds 168 small steps and gathers rounding errors,
    // hence the tolerance.
    EXPECT_EQ(species->GrownSize(7 * Day, 2, 100), 5.5f);
    EXPECT_NEAR(hourly, 5.5f, 1e-4);
    EXPECT_EQ(species->GrownSize(7 * Day, 2, 50), 3);
}

TEST(SizeRule, ScalesWithTheVolumeUnlessItIsFixed) {
    const SizeRule scaled{.range = {1, 2.5f}, .initial = 2, .referenceLitres = 50};
    // Without reference litres the volume has no influence, whereas the scaled rule multiplies by
    // 100 / 50 = 2.
    const SizeRule fixed{.range = {1, 2.5f}, .initial = 2};
    EXPECT_EQ(scaled.RangeFor(100), FloatRange(2, 5));
    EXPECT_EQ(scaled.InitialFor(100), 4);
    EXPECT_EQ(scaled.Precision(100), 2);
    EXPECT_EQ(fixed.RangeFor(100), FloatRange(1, 2.5f));
    EXPECT_EQ(fixed.InitialFor(100), 2);
    EXPECT_EQ(fixed.Precision(100), 1);

    // 15 lies halfway between 10 and 20, and halfway between 2 and 5 is 3.5. A source range of no
    // width gives the lower end, 2, instead of dividing by zero.
    EXPECT_EQ(scaled.Remap({10, 20}, 15, 100), 3.5f);
    EXPECT_EQ(scaled.Remap({10, 10}, 10, 100), 2);
    // Snapping cuts to tenths rather than rounding to the nearest, and -0.05 gives 0, not -0.1.
    EXPECT_EQ(SizeRule::Snap(3.47f), 3.4f);
    EXPECT_EQ(SizeRule::Snap(-0.05f), 0);
}

TEST(WaterTypes, SelectPresetsFiltersAndTexts) {
    struct Case {
        WaterTypes types;
        WaterPreset fish, decoration;
        std::vector<ItemKind> kinds;
        std::string text;
    };
    using enum WaterPreset;
    constexpr auto salt = ItemKind::SaltWater, fresh = ItemKind::FreshWater;
    TextContext context;
    for (auto& [types, fish, decoration, kinds, text] : {
             Case{WaterTypes::None, AnyFish, AnyDecoration, {}, "Unknown"},
             Case{WaterTypes::Salt, SaltFish, SaltDecoration, {salt}, "Salt water"},
             Case{WaterTypes::Fresh, FreshFish, FreshDecoration, {fresh}, "Fresh water"},
             Case{WaterTypes::Both, AnyFish, AnyDecoration, {salt, fresh}, "Fresh or salt water"},
         }) {
        EXPECT_EQ(FishPresetOf(types), fish) << text;
        EXPECT_EQ(DecorationPresetOf(types), decoration) << text;
        EXPECT_EQ(ToItemKinds(types), kinds) << text;
        EXPECT_EQ(WaterTypesText(types, context)->GetString(), text);
        // A value outside the named water types is not included even in Both, and its item kind
        // falls back to Always.
        EXPECT_FALSE(Includes(types, WaterType(2))) << text;
    }
    EXPECT_EQ(ToItemKind(WaterType(2)), ItemKind::Always);
}

TEST(WaterEffectSource, ComputesOnceUntilInvalidatedAndAgainAfterAnError) {
    struct Root final : WaterEffectSource {
        WaterEffect ComputeWaterEffect() const override {
            if (tannin < 0) throw ArgumentError("negative");
            return {.tannin = tannin};
        }
        double tannin = 1;
    } root;
    EXPECT_EQ(root.GetWaterEffect().tannin, 1);
    root.tannin = -1;
    // The new tannin stays unseen because the first result is cached.
    EXPECT_EQ(root.GetWaterEffect().tannin, 1);
    root.InvalidateWaterEffect();
    EXPECT_THROW(root.GetWaterEffect(), ArgumentError);
    // No second invalidation is needed: the failed computation left nothing cached, so the next
    // call computes again.
    root.tannin = 2;
    EXPECT_EQ(root.GetWaterEffect().tannin, 2);
}

}
