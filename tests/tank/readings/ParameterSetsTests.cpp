#include "support/TextContext.h"
#include "tank/readings/ParameterSets.h"
#include "tank/readings/PeriodKinds.h"
#include "water/VesselShape.h"
#include "water/parameters/ParameterKinds.h"
#include "water/parameters/ParameterRanges.h"
#include <gtest/gtest.h>
#include <map>
#include <set>

using namespace game;
using enum ParameterKind;

namespace {

/// Every parameter stands in the middle of its range until it is set.
struct Water final : WaterBody {
    explicit Water(const VesselShape& vessel) : WaterBody(vessel, WaterType::Fresh) {
        for (auto kind : ParameterKinds::ListedWithoutNone()) Set(kind, 15);
    }
    void Set(ParameterKind kind, double value, ParameterRanges bands = {{10, 20}, {0, 30}}) {
        Parameter(kind).SetValue(value);
        ranges[kind] = bands;
    }
    bool TryGetParameterRanges(ParameterKind kind, DoubleRange& preferred, DoubleRange& tolerated) const override {
        preferred = ranges.at(kind).preferred;
        tolerated = ranges.at(kind).tolerated;
        return true;
    }
    std::map<ParameterKind, ParameterRanges> ranges;
};

struct ParameterSetsTest : testing::Test {
    VesselShape vessel = VesselShape::Box(60, 40, 30);
    Water water{vessel};
};

TEST_F(ParameterSetsTest, UrgencyFollowsTheDistanceFromThePreferredRange) {
    water.Set(Tannin, 15, {DoubleRange::None, DoubleRange::None});
    water.Set(Nitrate, 40);
    water.Set(Oxygen, 9);
    water.Set(Ph, 20);
    water.Set(Calcium, 13);
    water.Set(Waste, 16);
    water.Set(Ammonia, 10, {{10, 20}, {10, 30}});
    water.Set(Flow, 99, {{5, 5}, {0, 30}});
    EXPECT_EQ(ParameterSets::GetSet(ParameterSetKind::Urgent, water), (ParameterSet{Tannin, Nitrate, Oxygen, Ph, Calcium, Waste}));
    EXPECT_EQ(ParameterSets::OrderByUrgency(water).back(), Flow);
}

TEST_F(ParameterSetsTest, EqualsAreAllKept) {
    auto listed = ParameterKinds::ListedWithoutNone();
    EXPECT_EQ(ParameterSets::OrderByUrgency(water), std::vector(listed.rbegin(), listed.rend()));
    for (auto kind : listed) water.Set(kind, 15, {DoubleRange::None, DoubleRange::None});
    EXPECT_EQ(ParameterSets::OrderByUrgency(water), std::vector(listed.begin(), listed.end()));
}

TEST_F(ParameterSetsTest, EveryGaugeIsOnAPageAndUnknownKindsFallBack) {
    std::set<ParameterKind> shown;
    for (auto kind : ParameterSets::AllKinds())
        if (kind != ParameterSetKind::Urgent)
            for (auto parameter : ParameterSets::GetSet(kind, water)) shown.insert(parameter);
    EXPECT_EQ(shown, std::set(ParameterKinds::Listed().begin(), ParameterKinds::Listed().end()));

    TextContext services;
    EXPECT_EQ(ParameterSets::GetSet(ParameterSetKind(200), water), ParameterSets::GetSet(ParameterSetKind::Overview, water));
    EXPECT_EQ(ParameterSets::NameText(ParameterSetKind(200), services)->GetString(), "Unknown");
    EXPECT_EQ(ParameterSets::NameText(ParameterSetKind(4), services)->GetString(), "Soft algae");
    EXPECT_EQ(PeriodKinds::Seconds(PeriodKind(0)), 2'592'000u);
    EXPECT_EQ(PeriodKinds::Seconds(PeriodKind(7)), 86'400u);
}

}
