#include "tank/definition/TankShapeDefinition.h"
#include "tank/shape/TankBuildValues.h"
#include <cmath>
#include <gtest/gtest.h>

using namespace game;
using enum TankShapeKind;

namespace {

/// Shows lengths in whole centimetres.
struct Definition final : TankShapeDefinition {
    TankShapeKind Kind() const override { return kind; }
    BoxDimensions DefaultBox(const RoomData*) const override { return {.length = 60, .width = 20, .height = 30}; }
    CylinderDimensions DefaultCylinder() const override { return {.diameter = 20, .height = 50}; }
    int VolumePrecision(const VesselShape&) const override { return 0; }
    int LengthPrecision(const VesselShape&) const override { return 0; }
    float ShowVolume(float litres, const VesselShape&) const override { return litres; }
    float ShowLength(float centimetres, const VesselShape&) const override { return std::round(centimetres); }

    TankShapeKind kind = Box;
};

TEST(TankShape, ASavedShapeKeepsItsMeasuresAndBadOnesBecomeOne) {
    const struct {
        TankShapeRecord saved, loaded;
        float litres;
    } cases[]{
        {{Box, {30, 40, 50}}, {Box, {30, 40, 50}}, 60.000004f},
        {{Cylinder, {20, 50}}, {Cylinder, {20, 50}}, 15.707965f},
        {{Box, {30, 40}}, {Box, {1, 1, 1}}, 0.001f},
        {{Box, {30, 40, 50, 60}}, {Box, {1, 1, 1}}, 0.001f},
        {{Cylinder, {20, 50, 3}}, {Cylinder, {1, 1}}, 0.00078539824f},
        {{TankShapeKind(5), {30, 40, 50}}, {Box, {1, 1, 1}}, 0.001f},
        {{Box, {0, NAN, -3}}, {Box, {1, 1, 1}}, 0.001f},
        {{Cylinder, {INFINITY, 1}}, {Cylinder, {1, 1}}, 0.00078539824f},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        auto shape = TankShape::FromRecord(row.saved);
        EXPECT_EQ(shape.ToRecord(), row.loaded);
        EXPECT_EQ(shape.Litres(), row.litres);
    }
}

TEST(TankShape, ANewTankHasTheShapeOfItsDefinition) {
    Definition definition;
    auto box = TankShape::FromDefinition(definition, nullptr).value();
    EXPECT_EQ(box.AsBox(), (BoxDimensions{.length = 60, .width = 20, .height = 30}));
    EXPECT_FALSE(box.AsCylinder());

    definition.kind = Cylinder;
    auto cylinder = TankShape::FromDefinition(definition, nullptr).value();
    EXPECT_EQ(cylinder.AsCylinder(), (CylinderDimensions{.diameter = 20, .height = 50}));
    EXPECT_FALSE(cylinder.AsBox());

    definition.kind = TankShapeKind(2);
    EXPECT_FALSE(TankShape::FromDefinition(definition, nullptr));
}

TEST(TankShape, TheEquipmentOfAnAdjustedBoxIsSizedByTheAdjustedMeasures) {
    auto shape = TankShape::AdjustedBox(Definition(), {.length = 99.6f, .width = 50.4f, .height = 39.7f});
    EXPECT_EQ(shape.AsBox(), (BoxDimensions{.length = 100, .width = 50, .height = 40}));
    EXPECT_FLOAT_EQ(shape.GetEquipmentShape().Litres(), 200);
    EXPECT_FLOAT_EQ(shape.GetEquipmentShape().FloorArea(), 0.5f);
}

TEST(TankBuildValues, EqualTheirCopiesEvenWithNaN) {
    const TankColourValues colours{NAN, 2, {1, 2, 3, 4}};
    EXPECT_EQ(colours, TankColourValues(colours));
    EXPECT_NE(colours, (TankColourValues{1, 2, {1, 2, 3, 4}}));
    EXPECT_NE(colours, (TankColourValues{NAN, 2, {1, 2, 3, 5}}));
    EXPECT_EQ((TankValuePair{1, NAN}), (TankValuePair{1, NAN}));
    EXPECT_NE((TankValuePair{1, NAN}), (TankValuePair{1, 2}));
}

}
