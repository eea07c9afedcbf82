#pragma once
#include "api/ITankShapeDefinition.h"
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include "water/VesselSize.h"
#include <cstdint>

namespace game {

/// The numbers are stored. Of the last two only the volume is known.
enum class VesselKind : std::uint8_t { Cylinder, Box, Reservoir, Container };

/// The shape of whatever holds water, and the sizes that follow from it. Lengths are in centimetres, areas in square metres.
/// A measure that no vessel can have counts as 1.
class VesselShape final : public VesselSize {
public:
    static VesselShape Box(float width, float depth, float height);
    static VesselShape Cylinder(float diameter, float height);
    static VesselShape OfVolume(VesselKind kind, float litres);

    VesselKind Kind() const { return kind_; }
    float Width() const { return width_; }   ///< of a cylinder: its diameter
    float Depth() const { return depth_; }
    float Height() const { return height_; }
    float GlassArea() const { return glassArea_; }   ///< floor and walls, no lid
    /// The side of a square as large as the floor, for each centimetre of height.
    float WidthToHeight() const;

    // By what the effect of one device is divided in so much water: never less than 1
    double FlowScale() const { return Scale(0.3f, 3); }     ///< of pumps and whatever else moves the water
    double FilterScale() const { return Scale(0.4f, 6); }   ///< of filters
    double GasScale() const { return Scale(0.6f, 1); }      ///< of skimmers

    // As the tank's definition wants them shown, in the player's units
    Text VolumeText(const ITankShapeDefinition& definition, ServiceContainer& context) const;
    /// The measures, or the volume where there are none.
    Text SizeText(const ITankShapeDefinition& definition, ServiceContainer& context) const;

private:
    VesselShape(VesselKind kind, float litres) : VesselSize(litres), kind_(kind) {}
    double Scale(float exponent, float divisor) const;

    VesselKind kind_;
    float width_ = 1, depth_ = 1, height_ = 1;
    float glassArea_ = 1;
};

}
