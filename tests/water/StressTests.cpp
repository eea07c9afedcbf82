#include "water/Bowl.h"
#include "water/StressAccumulator.h"
#include <gtest/gtest.h>

namespace game {

namespace {
/// Says the same whatever the water is like.
struct Says final : IRequirementReader {
    explicit Says(double change) : change(change) {}
    double Evaluate(const RequirementEntry&, double) const override { return change; }
    double change;
};

struct Fish final : IStressedRecord {
    float Stress() const override { return stress; }
    void SetStress(float value, std::span<const ParameterKind> kinds) override {
        stress = value;
        unmet.assign(kinds.begin(), kinds.end());
    }
    bool CanGrow() const override { return true; }
    float Size() const override { return size; }
    void SetSize(float value) override { size = value; }
    float GrownSize(std::uint32_t seconds, const WaterBody&) const override { return size + float(seconds) * growth; }

    float stress = 0.5f, size = 10, growth = 0.001f;
    std::vector<ParameterKind> unmet;
};
constexpr ParameterKind Kinds[]{ParameterKind::Ph, ParameterKind::Oxygen, ParameterKind::Nitrate};
}

TEST(StressAccumulator, RisesWithUnmetNeedsAndElseFalls) {
    Bowl bowl;
    WaterBody water(bowl, WaterType::Fresh);
    struct { std::vector<double> changes; std::uint32_t seconds; float stress; std::vector<ParameterKind> unmet; } rows[]{
        {{0.25, -2, 0.125}, 3600, 0.875f, {Kinds[0], Kinds[2]}},
        {{-0.125, -0.25, 0}, 3600, 0.25f, {}},
        {{-0.5, -2}, 1800, 0, {}},
        {{9, NAN}, 60, 0.65f, {Kinds[0]}},
        {{0, 0}, 3600, 0.5f, {}},
    };
    for (auto& row : rows) {
        Fish fish;
        std::vector<RequirementEntry> needs;
        for (std::size_t i = 0; i < row.changes.size(); ++i) needs.push_back({New<Says>(row.changes[i]), Kinds[i]});
        StressAccumulator stress(fish, WaterFeature::Metabolism, needs);
        stress.Step(water, row.seconds);
        EXPECT_FLOAT_EQ(fish.stress, row.stress) << row.changes[0];
        EXPECT_EQ(fish.unmet, row.unmet) << row.changes[0];
        EXPECT_EQ(fish.size > 10, row.stress <= 0.33f) << "grows only while it is well";
    }
}

TEST(StressAccumulator, RestsWhileSwitchedOff) {
    Bowl bowl;
    WaterBody water(bowl, WaterType::Fresh);
    Fish fish;
    fish.growth = -1;
    StressAccumulator stress(fish, WaterFeature::Metabolism, {{New<Says>(-1), ParameterKind::Ph}});
    water.Features().Set(WaterFeature::Metabolism, false);
    stress.Step(water, 3600);
    EXPECT_EQ(fish.stress, 0.5f);
    water.Features().Set(WaterFeature::Metabolism, true);
    stress.Step(water, 3600);
    EXPECT_EQ(fish.stress, 0);
    EXPECT_EQ(fish.size, 10) << "nothing shrinks";
    EXPECT_TRUE(stress.Find(ParameterKind::Ph));
    EXPECT_FALSE(stress.Find(ParameterKind::Oxygen));
}

TEST(RequirementEntry, TakesOpenRangesFromTheWater) {
    Bowl bowl;
    WaterBody water(bowl, WaterType::Fresh);
    RequirementEntry open{{}, ParameterKind::Temperature, {21, 23}};
    auto resolved = open.ResolveWith(water, WaterPreset::FreshFish);
    EXPECT_EQ(resolved.range, DoubleRange(21, 23));
    EXPECT_EQ(resolved.tolerance, DoubleRange(18, 29));
    EXPECT_EQ(open.Evaluate(25), 0);
}

}
