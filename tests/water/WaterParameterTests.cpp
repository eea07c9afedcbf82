#include "water/parameters/ParameterFacts.h"
#include "water/parameters/WaterParameter.h"
#include <gtest/gtest.h>

namespace game {

TEST(ParameterTable, IsIndexedByKind) {
    for (int kind = 0; kind < ParameterKindCount; ++kind) {
        auto& facts = ParameterTable[std::size_t(kind)];
        EXPECT_EQ(int(facts.kind), kind);
        for (auto water : {WaterType::Fresh, WaterType::Salt}) {
            auto value = WaterParameter(ParameterKind(kind), water).Value();
            bool isDerived = facts.kind == ParameterKind::GeneralHardness;   // computed by the water body from the minerals
            EXPECT_TRUE(isDerived || facts.limits.Contains(value)) << kind;
        }
    }
}

TEST(ParameterTable, GivesInitialValues) {
    // clang-format off
    struct { ParameterKind kind; double fresh, salt; } rows[]{
        {ParameterKind::Ph,                7,    8.2},
        {ParameterKind::CarbonateHardness, 125,  178.5},
        {ParameterKind::Oxygen,            6.56, 5.12},
        {ParameterKind::Salinity,          0,    30.5},
        {ParameterKind::Calcium,           32,   415},
        {ParameterKind::Temperature,       22,   26},
        {ParameterKind::GlassAlgae,        1,    1},
        {ParameterKind::AmmoniaBacteria,   1,    1},
        {ParameterKind::Waste,             0,    0},
    };
    // clang-format on
    for (auto& row : rows) {
        EXPECT_DOUBLE_EQ(WaterParameter(row.kind, WaterType::Fresh).Value(), row.fresh) << int(row.kind);
        EXPECT_DOUBLE_EQ(WaterParameter(row.kind, WaterType::Salt).Value(), row.salt) << int(row.kind);
    }
}

TEST(WaterParameter, StaysInsideItsLimits) {
    WaterParameter ph(ParameterKind::Ph);
    EXPECT_EQ(ph.Apply(0.5, ChangeMode::Add), 0.5);
    EXPECT_EQ(ph.Apply(99, ChangeMode::Set), 6.5);
    EXPECT_EQ(ph.Value(), 14);
    for (auto amount : {double(NAN), double(INFINITY)}) EXPECT_EQ(ph.Apply(amount, ChangeMode::Add), 0);
    ph.SetValue(NAN);
    EXPECT_EQ(ph.Value(), 14);

    WaterParameter algae(ParameterKind::GlassAlgae);
    algae.SetValue(0.5);
    EXPECT_EQ(algae.Value(), 1);
}

TEST(WaterParameter, KeepsThirtyDaysOfHistory) {
    WaterParameter waste(ParameterKind::Waste);
    for (int hour = 0; hour <= WaterParameter::HistoryCapacity; ++hour) {
        waste.SetValue(hour);
        waste.RecordHistory();
    }
    auto samples = waste.History().ToArray();
    EXPECT_EQ(samples.size(), 720u);
    EXPECT_EQ(samples.front(), 1);
    EXPECT_EQ(samples.back(), 720);

    WaterParameter restored(ParameterKind::Waste);
    restored.Restore(3, std::vector<double>{1, NAN, 2});
    EXPECT_EQ(restored.Value(), 3);
    EXPECT_EQ(restored.History().ToArray(), (std::vector<double>{1, 2}));
}

}
