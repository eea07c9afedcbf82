/*
 * Derives volume, floor area and glass area from lengths in centimetres once, when a box or
 * cylinder is made. Vessels known only by their volume keep the defaults of `VesselSize`. The text
 * methods pass the stored sizes through the tank's definition first and then through the player's
 * units.
 */
#include "water/VesselShape.h"
#include "api/IUnitChoices.h"
#include "core/texts/LocalizedText.h"
#include "text/measures/MeasureMessages.h"
#include <algorithm>
#include <cmath>

namespace game {

namespace {
constexpr float Pi = 3.1415927f;
constexpr float LitresPerCubicCentimetre = 0.001f, SquareMetresPerSquareCentimetre = 0.0001f;
constexpr float MaxDimension = 100'000;

// NaN fails the comparisons and so becomes 1 too.
float ValidOrOne(float measure) { return measure > 0 && measure <= MaxDimension ? measure : 1; }
}

// Keep the order of the factors: the results must match stored volumes bit for bit.

VesselShape VesselShape::Box(float width, float depth, float height) {
    width = ValidOrOne(width);
    depth = ValidOrOne(depth);
    height = ValidOrOne(height);
    VesselShape shape(VesselKind::Box, width * height * depth * LitresPerCubicCentimetre);
    shape.width_ = width;
    shape.depth_ = depth;
    shape.height_ = height;
    shape.floorArea_ = width * depth * SquareMetresPerSquareCentimetre;
    // The floor counts once and each wall size twice: 60 x 30 x 35 cm gives 0.18 + 0.21 + 0.42 =
    // 0.81 square metres.
    shape.glassArea_ =
        shape.floorArea_ + 2 * height * depth * SquareMetresPerSquareCentimetre + 2 * height * width * SquareMetresPerSquareCentimetre;
    return shape;
}

VesselShape VesselShape::Cylinder(float diameter, float height) {
    diameter = ValidOrOne(diameter);
    height = ValidOrOne(height);
    auto radius = diameter * 0.5f;
    VesselShape shape(VesselKind::Cylinder, height * Pi * radius * radius * LitresPerCubicCentimetre);
    shape.width_ = shape.depth_ = diameter;
    shape.height_ = height;
    shape.floorArea_ = radius * Pi * radius * SquareMetresPerSquareCentimetre;
    shape.glassArea_ = shape.floorArea_ + diameter * Pi * height * SquareMetresPerSquareCentimetre;
    return shape;
}

// Infinity passes the first test, so it needs the second.
VesselShape VesselShape::OfVolume(VesselKind kind, float litres) { return {kind, litres > 0 && std::isfinite(litres) ? litres : 1}; }

// The root is in metres, hence the factor 100. Without a height the result is 1 * 100 / 1 = 100.
float VesselShape::WidthToHeight() const { return std::sqrt(floorArea_) * 100 / (height_ > 0 ? height_ : 1); }

// Runs in the default member initializers, after the base has set `litres_`. For 100 litres,
// exponent 0.3 and divisor 3 give 3.98 / 3 = 1.33.
double VesselShape::Scale(float exponent, float divisor) const { return std::max(1.0f, std::pow(litres_, exponent) / divisor); }

Text VesselShape::VolumeText(const ITankShapeDefinition& definition, ServiceContainer& context) const {
    Unit unit = context.Resolve<IUnitChoices>().Units().volume;
    return NumberWithUnit(unit.ToDisplay(definition.ShowVolume(litres_, *this)), definition.VolumePrecision(*this), unit, context);
}

Text VesselShape::SizeText(const ITankShapeDefinition& definition, ServiceContainer& context) const {
    if (kind_ != VesselKind::Box && kind_ != VesselKind::Cylinder) return VolumeText(definition, context);
    auto length = context.Resolve<IUnitChoices>().Units().length;
    auto shown = [&](float measure) { return float(Unit(length).ToDisplay(definition.ShowLength(measure, *this))); };
    auto precision = definition.LengthPrecision(*this);
    if (kind_ == VesselKind::Box) return DimensionsText(shown(depth_), shown(width_), shown(height_), precision, length, context);
    return DimensionsText(shown(width_), shown(height_), precision, length, context);
}

}
