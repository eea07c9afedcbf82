#include "support/TankFixture.h"
#include "tank/readings/ConditionQuantitySource.h"
#include "tank/readings/LivingQuantitySource.h"
#include "tank/readings/TankQuantitySource.h"
#include "text/measures/ValueText.h"
#include "text/messages/WaterMessages.h"
#include "water/StandingProcesses.h"
#include <gtest/gtest.h>

using namespace game;
using Kind = QuantityKind;

namespace {

struct QuantitySourceTest : testing::Test, TankFixture {
    TankWaterModel& Water() const { return tank->GetEquipment().GetWaterBody(); }
    static std::vector<std::string> TooltipLines(const IQuantitySource& source, Kind kind) {
        auto tooltip = source.GetTooltip(kind)->GetString();
        std::erase(tooltip, '\r');
        std::istringstream text(tooltip);
        std::vector<std::string> lines;
        for (std::string line; std::getline(text, line);) lines.push_back(line);
        return lines;
    }
    Ref<ITank> tank = EmptyTank();
};

TEST_F(QuantitySourceTest, TheDisplayRangeAddsTheMarginsWithinTheLimits) {
    struct Fixed final : QuantitySource {
        explicit Fixed(const Ref<ITank>& tank) : QuantitySource(tank) {}
        float GetValue(Kind) const override { return 0; }
        FloatRange GetLimits(Kind) const override { return limits; }
        FloatRange GetInnerRange(Kind) const override { return inner; }
        FloatRange GetOuterRange(Kind) const override { return outer; }
        FloatRange limits, outer, inner;
    };
    const auto none = FloatRange::None;
    struct Case {
        FloatRange limits, outer, inner, shown;
    };
    // clang-format off
    const Case cases[]{
        {{0, 200}, {20, 90}, {30, 70}, {10, 110}},
        {{15, 95}, {20, 90}, {30, 70}, {15, 95}},
        {{0, 100}, {10, 20}, none,     {0, 30}},
        {{0, 200}, {20, 90}, {10, 80}, {20, 100}},
        {{0, 100}, none,     none,     {0, 100}},
        {{0, 100}, none,     {10, 20}, {0, 100}},
    };
    // clang-format on
    auto source = New<Fixed>(tank);
    for (auto& row : cases) {
        std::tie(source->limits, source->outer, source->inner) = std::tie(row.limits, row.outer, row.inner);
        EXPECT_EQ(source->GetDisplayRange(Kind::Ph, 1), row.shown) << &row - cases;
    }
}

TEST_F(QuantitySourceTest, TheTanksSourceFollowsItsWater) {
    auto source = New<TankQuantitySource>(tank, WaterPreset::SaltFish);
    Water().Parameter(ParameterKind::Ph).SetValue(7.25);
    const auto salt = RangesOf(Water(), ParameterKind::Ph, WaterPreset::SaltFish);
    EXPECT_EQ(source->GetValue(Kind::Ph), 7.25f);
    EXPECT_EQ(source->GetInnerRange(Kind::Ph), salt.preferred.To<float>());
    EXPECT_EQ(source->GetOuterRange(Kind::Ph), salt.tolerated.To<float>());
    EXPECT_EQ(source->Format(Kind::Flow, 0.25f, false, 0)->GetString(), "25");
    EXPECT_EQ(source->Format(Kind::Flow, 25, true, 0)->GetString(), "25");
    EXPECT_EQ(source->GetUnitText(Kind::Flow)->GetString(), "%");

    EXPECT_EQ(source->GetValue(Kind::Stress), 0);
    for (auto range : {source->GetLimits(Kind::Stress), source->GetInnerRange(Kind::Stress)}) EXPECT_EQ(range, ranges::Zero);
}

TEST_F(QuantitySourceTest, TheTanksTooltipAddsProcessesAndWarnings) {
    auto source = New<TankQuantitySource>(tank);
    Water().Parameter(ParameterKind::Ammonia).SetValue(0);
    EXPECT_EQ(TooltipLines(*source, Kind::Ammonia).size(), 3u);
    Water().Parameter(ParameterKind::Ammonia).SetValue(5);
    auto warned = TooltipLines(*source, Kind::Ammonia);
    ASSERT_EQ(warned.size(), 5u);
    EXPECT_EQ(warned[3], "");

    // Only the first colony has food yet.
    Water().Parameter(ParameterKind::Nitrite).SetValue(0);
    tank->GetDecorations().Add(NewRecord<DecorationModule>(*tank));
    tank->GetEquipment().AdvanceStep(TimeSpanKind::Second);
    auto& colonies = Water().Standing();
    ASSERT_NE(colonies.AmmoniaBacteria().Status(), colonies.NitriteBacteria().Status());
    EXPECT_EQ(TooltipLines(*source, Kind::AmmoniaBacteria).at(3), ColonyText(colonies.AmmoniaBacteria().Status(), services)->GetString());
    EXPECT_EQ(TooltipLines(*source, Kind::NitriteBacteria).at(3), ColonyText(colonies.NitriteBacteria().Status(), services)->GetString());

    const auto light = RangesOf(Water(), ParameterKind::Light, WaterPreset::AnyDecoration);
    ASSERT_GT(light.preferred.maximum, light.tolerated.maximum);
    const auto all = ValueText(Kind::Light, services).FormatToleratedRange({light.tolerated.minimum, light.preferred.maximum}, 2);
    EXPECT_EQ(TooltipLines(TankQuantitySource(tank, WaterPreset::AnyDecoration), Kind::Light).at(2), "  " + all->GetString());

    auto algae = AlgaeText(colonies.StateOf(AlgaeKind::GlassCoralline), Kind::GlassCorallineCoverage, services)->GetString();
    EXPECT_NE(source->GetTooltip(Kind::GlassCorallineCoverage)->GetString().find(algae), std::string::npos);
}

TEST_F(QuantitySourceTest, AFishShowsItsSizeItsStressAndItsOwnNeeds) {
    auto fish = NewRecord<FishModule>(*tank);
    fish->Requirements().SetLevel(0.5f);
    auto source = New<FishQuantitySource>(fish, tank);
    EXPECT_EQ(source->GetValue(Kind::Size), fish->Size());
    EXPECT_EQ(source->GetInnerRange(Kind::Size), fish->SizeRange(tank->Shape()));
    EXPECT_EQ(source->GetBandStyle(Kind::Size), BandStyle::Size);
    EXPECT_EQ(source->GetValue(Kind::Stress), 0.5f);
    EXPECT_FLOAT_EQ(source->GetDisplayRange(Kind::Stress, 1).maximum, 0.99f);
    EXPECT_EQ(source->GetInnerRange(Kind::Nitrate), FloatRange(7, 9));
    EXPECT_EQ(source->GetOuterRange(Kind::Salinity),
              RangesOf(Water(), ParameterKind::Salinity, FishPresetOf(fish->GetData().waterTypes)).tolerated.To<float>());
    EXPECT_EQ(TooltipLines(*source, Kind::Nitrate).size(), 3u);

    auto nobody = New<DecorationQuantitySource>(nullptr, tank);
    EXPECT_EQ(nobody->GetValue(Kind::Size), 0);
    EXPECT_EQ(nobody->GetLimits(Kind::Size), ranges::Unit);
    EXPECT_EQ(nobody->GetInnerRange(Kind::Nitrate), ranges::Unit);
    EXPECT_EQ(nobody->GetInnerRange(Kind::MediaCondition), ranges::Zero);
}

TEST_F(QuantitySourceTest, AFilterShowsOnlyItsOwnConditionAtTheTanksTime) {
    auto filter = NewRecord<WaterFilterModule>(*tank);
    tank->GetWaterFilters().Add(filter);
    tank->GetEquipment().AdvanceStep(TimeSpanKind::Second);
    auto source = New<WaterFilterQuantitySource>(filter, tank);
    EXPECT_EQ(source->GetValue(Kind::ServiceCondition), 1);
    tank->GetEquipment().ConsumeSeconds(1000 * WaterBody::SecondsPerDay);
    EXPECT_EQ(source->GetValue(Kind::ServiceCondition), 0);
    EXPECT_EQ(source->GetInnerRange(Kind::ServiceCondition), FloatRange(0.7f, 1));
    EXPECT_EQ(source->GetOuterRange(Kind::ServiceCondition), FloatRange(0.5f, 1));
    EXPECT_EQ(source->GetInnerRange(Kind::MediaCondition), ranges::Unit);

    auto nothing = New<FilterMediumQuantitySource>(nullptr, tank);
    EXPECT_EQ(nothing->GetValue(Kind::ServiceCondition), 0);
    EXPECT_EQ(nothing->GetInnerRange(Kind::MediaCondition), ranges::Unit);
    EXPECT_THROW(nothing->GetValue(Kind::MediaCondition), NullReferenceError);
}

}
