#include "support/LanguageUnits.h"
#include "support/TextContext.h"
#include "water/VesselShape.h"
#include <gtest/gtest.h>

namespace game {

namespace {
/// Shows whole litres and exact lengths.
struct Definition final : ITankShapeDefinition {
    int VolumePrecision(const VesselShape&) const override { return 0; }
    int LengthPrecision(const VesselShape&) const override { return 0; }
    float ShowVolume(float litres, const VesselShape&) const override { return std::round(litres); }
    float ShowLength(float centimetres, const VesselShape&) const override { return centimetres; }
};
}

TEST(VesselShape, DerivesSizesFromDimensions) {
    auto none = std::nanf("");
    struct {
        VesselShape shape;
        double litres, floor, glass, widthToHeight;
    } rows[]{
        {VesselShape::Box(100, 40, 50), 200, 0.4, 1.8, std::sqrt(0.4) * 2},
        {VesselShape::Box(100, 100, 50), 500, 1, 3, 2},
        {VesselShape::Cylinder(60, 40), 113.097, 0.282743, 1.036726, 1.329340},
        {VesselShape::OfVolume(VesselKind::Reservoir, 0.5), 0.5, 1, 1, 100},
        {VesselShape::Box(none, -3, 0), 0.001, 0.0001, 0.0005, 1},
    };
    for (auto& row : rows) {
        EXPECT_NEAR(row.shape.Litres(), row.litres, 1e-3) << row.litres;
        EXPECT_NEAR(row.shape.FloorArea(), row.floor, 1e-6) << row.litres;
        EXPECT_NEAR(row.shape.GlassArea(), row.glass, 1e-6) << row.litres;
        EXPECT_NEAR(row.shape.WidthToHeight(), row.widthToHeight, 1e-5) << row.litres;
    }
    auto tank = VesselShape::Box(100, 40, 50), cup = VesselShape::OfVolume(VesselKind::Container, 0.5);
    EXPECT_NEAR(tank.FlowScale(), std::pow(200, 0.3) / 3, 1e-5);
    EXPECT_NEAR(tank.FilterScale(), std::pow(200, 0.4) / 6, 1e-5);
    EXPECT_NEAR(tank.GasScale(), std::pow(200, 0.6), 1e-5);
    EXPECT_EQ(cup.FlowScale() + cup.FilterScale() + cup.GasScale(), 3);
}

TEST(VesselShape, FormatsSizeInThePlayersUnits) {
    TextContext context;
    context.Register<IUnitChoices>(New<LanguageUnits>(context));
    context.Resolve<ILanguageSettings>().SetLanguage(1);
    Definition definition;
    EXPECT_EQ(VesselShape::Box(100, 40, 50).SizeText(definition, context)->GetString(), "100 × 40 × 50\u00A0cm");
    EXPECT_EQ(VesselShape::Cylinder(60, 40).SizeText(definition, context)->GetString(), "Ø 60 × 40\u00A0cm");
    EXPECT_EQ(VesselShape::Cylinder(60, 40).VolumeText(definition, context)->GetString(), "113\u00A0L");
    EXPECT_EQ(VesselShape::OfVolume(VesselKind::Container, 20).SizeText(definition, context)->GetString(), "20\u00A0L");
}

}
