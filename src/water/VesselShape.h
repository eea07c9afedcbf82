#pragma once
#include "api/ITankShapeDefinition.h"
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include "water/VesselSize.h"
#include <cstdint>

namespace game {

/// The numbers are stored. Reservoirs and containers have a volume but no dimensions.
enum class VesselKind : std::uint8_t { Cylinder, Box, Reservoir, Container };

/// The shape of a vessel and the sizes derived from it. Lengths are in centimetres, areas in square metres.
/// An invalid dimension (not positive, too large or NaN) is replaced by 1.
class VesselShape final : public VesselSize {
public:
    static VesselShape Box(float width, float depth, float height);
    static VesselShape Cylinder(float diameter, float height);
    static VesselShape OfVolume(VesselKind kind, float litres);

    VesselKind Kind() const { return kind_; }
    float GlassArea() const { return glassArea_; }   ///< floor and walls, no lid
    /// The square root of the floor area, divided by the height.
    float WidthToHeight() const;

    // Divisors for the effect of one device in this volume; at least 1
    double FlowScale() const { return flowScale_; }       ///< for pumps and other sources of flow
    double FilterScale() const { return filterScale_; }   ///< for filter media, and for skimming waste
    double GasScale() const { return gasScale_; }         ///< for the gases that skimmers exchange

    // Texts in the player's units, rounded as the tank's definition specifies
    Text VolumeText(const ITankShapeDefinition& definition, ServiceContainer& context) const;
    /// Returns the dimensions, or the volume if the vessel has none.
    Text SizeText(const ITankShapeDefinition& definition, ServiceContainer& context) const;

private:
    VesselShape(VesselKind kind, float litres) : VesselSize(litres), kind_(kind) {}
    double Scale(float exponent, float divisor) const;

    VesselKind kind_;
    float glassArea_ = 1;
    double flowScale_ = Scale(0.3f, 3), filterScale_ = Scale(0.4f, 6), gasScale_ = Scale(0.6f, 1);
};

}
