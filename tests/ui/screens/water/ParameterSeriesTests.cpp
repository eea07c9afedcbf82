#include "ui/screens/water/ParameterSeries.h"
#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using Points = std::vector<ParameterSeries::Point>;

constexpr std::int64_t Hour = 3600, Day = 24 * Hour;

TEST(ParameterSeriesTest, TheLineReachesFromTheStartOfThePeriodToNow) {
    const double ten = double(10 * Day), missing = std::numeric_limits<double>::quiet_NaN();
    struct Case {
        const char* name;
        std::vector<ParameterSeries::Sample> samples;
        Points points;
    };
    const Case cases[]{
        {"no sample", {}, {{0, 7}, {ten, 7}}},
        {"only one before the period", {{11 * Day, 6}}, {{0, 7}, {ten, 7}}},
        {"one within it", {{4 * Day, 6}}, {{0, 6}, {double(6 * Day), 6}, {ten, 7}}},
        {"one just now", {{0, 6}}, {{0, 6}, {ten, 6}}},
        {"from before it until now", {{12 * Day, 1}, {10 * Day, 5}, {Day, 6}, {0, 8}}, {{0, 5}, {double(9 * Day), 6}, {ten, 8}}},
        {"no number among them", {{10 * Day, 5}, {Day, missing}, {0, 8}}, {{0, 5}, {ten, 8}}},
    };
    for (auto& test : cases) {
        const ParameterSeries series{.samples = test.samples, .current = 7};
        EXPECT_EQ(series.PointsOf(PeriodKind::TenDays), test.points) << test.name;
    }
    EXPECT_TRUE(ParameterSeries{.current = missing}.PointsOf(PeriodKind::OneDay).empty());
}

TEST(ParameterSeriesTest, TheScaleHoldsLineAndZoneAndIsNeverTooShort) {
    const Points points{{0, 7}, {1, 7.5}};
    const DoubleRange zone(6, 7.2);
    struct Case {
        const char* name;
        ParameterSeries series;
        DoubleRange axis;
    };
    const Case cases[]{
        {"the line alone", {}, {7, 7.5}},
        {"at least two long", {.minimumSpan = 2}, {6.25, 8.25}},
        {"not below the lowest value", {.minimumSpan = 2, .lowest = 6.75}, {6.75, 8.75}},
        {"with the zone", {.zone = zone}, {6, 7.5}},
    };
    for (auto& test : cases) EXPECT_EQ(test.series.AxisOf(points), test.axis) << test.name;
    EXPECT_EQ(ParameterSeries().AxisOf({}), ranges::ZeroToOne);
}

}
}
