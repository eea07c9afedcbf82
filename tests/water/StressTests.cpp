#include "water/TestVessel.h"
#include "water/life/StressAccumulator.h"
#include <gtest/gtest.h>

namespace game {

namespace {
/// Returns the same change for every value.
struct FixedReader final : IRequirementReader {
    explicit FixedReader(double change) : change(change) {}
    double Evaluate(const RequirementEntry&, double) const override { return change; }
    double change;
};

struct Fish final : IStressedRecord {
    explicit Fish(std::vector<RequirementEntry> needs) : requirements([needs] { return needs; }, int(WaterPreset::FreshFish), 0.5f) {}
    RequirementTracker& Requirements() override { return requirements; }
    bool CanGrow() const override { return true; }
    float Size() const override { return size; }
    void SetSize(float value) override { size = value; }
    float GrownSize(std::uint32_t seconds, const WaterBody&) const override { return size + float(seconds) * growth; }

    RequirementTracker requirements;
    float size = 10, growth = 0.001f;
};
constexpr ParameterKind Kinds[]{ParameterKind::Ph, ParameterKind::Oxygen, ParameterKind::Nitrate};
}

TEST(StressAccumulator, RisesWithUnmetNeedsAndOtherwiseFalls) {
    TestVessel vessel;
    WaterBody water(vessel, WaterType::Fresh);
    struct {
        std::vector<double> changes;
        std::uint32_t seconds;
        float stress;
        std::vector<ParameterKind> unmet;
    } rows[]{
        {{0.25, -2, 0.125}, 3600, 0.875f, {Kinds[0], Kinds[2]}},
        {{-0.125, -0.25, 0}, 3600, 0.25f, {}},
        {{-0.5, -2}, 1800, 0, {}},
        {{9, NAN}, 60, 0.65f, {Kinds[0]}},
        {{0, 0}, 3600, 0.5f, {}},
    };
    for (auto& row : rows) {
        std::vector<RequirementEntry> needs;
        for (std::size_t i = 0; i < row.changes.size(); ++i) needs.push_back({New<FixedReader>(row.changes[i]), Kinds[i]});
        Fish fish(needs);
        StressAccumulator stress(fish, WaterFeature::Metabolism, water);
        stress.Step(water, row.seconds);
        EXPECT_FLOAT_EQ(fish.requirements.Level(), row.stress) << row.changes[0];
        EXPECT_EQ(fish.requirements.ParameterKinds(), row.unmet) << row.changes[0];
        EXPECT_EQ(fish.size > 10, row.stress <= 0.33f) << "grows only at low stress";
    }
}

TEST(StressAccumulator, DoesNothingWhileDisabled) {
    TestVessel vessel;
    WaterBody water(vessel, WaterType::Fresh);
    Fish fish({{New<FixedReader>(-1), ParameterKind::Ph}});
    fish.growth = -1;
    StressAccumulator stress(fish, WaterFeature::Metabolism, water);
    water.Features().Set(WaterFeature::Metabolism, false);
    stress.Step(water, 3600);
    EXPECT_EQ(fish.requirements.Level(), 0.5f);
    water.Features().Set(WaterFeature::Metabolism, true);
    stress.Step(water, 3600);
    EXPECT_EQ(fish.requirements.Level(), 0);
    EXPECT_EQ(fish.size, 10) << "the size never falls";
    EXPECT_TRUE(stress.Find(ParameterKind::Ph));
    EXPECT_FALSE(stress.Find(ParameterKind::Oxygen));
}

TEST(StressAccumulator, FillsMissingRangesFromThePreset) {
    TestVessel vessel;
    WaterBody water(vessel, WaterType::Fresh);
    Fish fish({{{}, ParameterKind::Temperature, {21, 23}}});
    StressAccumulator stress(fish, WaterFeature::Metabolism, water);
    auto& temperature = *stress.Find(ParameterKind::Temperature);
    EXPECT_EQ(temperature.preferred, DoubleRange(21, 23));
    EXPECT_EQ(temperature.tolerated, DoubleRange(18, 29));
    EXPECT_EQ(temperature.Evaluate(25), 0);
}

}
