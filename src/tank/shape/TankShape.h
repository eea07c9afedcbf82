#pragma once
#include "water/VesselShape.h"
#include <optional>
#include <vector>

namespace game {

class TankShapeDefinition;
struct RoomData;

/// The numbers are stored.
enum class TankShapeKind : std::uint8_t { Cylinder, Box };

/// In centimetres. Length and width span the floor.
struct BoxDimensions {
    float length = 1, width = 1, height = 1;
    bool operator==(const BoxDimensions&) const = default;
};

/// In centimetres.
struct CylinderDimensions {
    float diameter = 1, height = 1;
    bool operator==(const CylinderDimensions&) const = default;
};

/// The saved form of a shape.
struct TankShapeRecord {
    TankShapeKind kind = TankShapeKind::Cylinder;
    std::vector<float> measures{};   ///< a box's length, width and height, or a cylinder's diameter and height
    bool operator==(const TankShapeRecord&) const = default;
};

/// The shape of a tank: an upright box or an upright cylinder. A measure that is not positive, too large or NaN is replaced by 1.
class TankShape {
public:
    /// A box of one cubic centimetre.
    TankShape() : TankShape(BoxDimensions{}) {}
    explicit TankShape(const BoxDimensions& box) : vessel_(VesselShape::Box(box.length, box.width, box.height)) {}
    explicit TankShape(const CylinderDimensions& cylinder) : vessel_(VesselShape::Cylinder(cylinder.diameter, cylinder.height)) {}

    /// All measures are 1 if their number is wrong. An unknown kind gives the default box.
    static TankShape FromRecord(const TankShapeRecord& record);
    /// Returns the shape of a new tank in this room, which may be null. Returns nothing if the definition's kind is unknown.
    static std::optional<TankShape> FromDefinition(const TankShapeDefinition& definition, const RoomData* room);
    /// Returns the box with each measure rounded as the definition shows it.
    static TankShape AdjustedBox(const TankShapeDefinition& definition, const BoxDimensions& box);

    TankShapeKind Kind() const { return vessel_.Kind() == VesselKind::Box ? TankShapeKind::Box : TankShapeKind::Cylinder; }
    float Litres() const { return vessel_.Litres(); }
    std::optional<BoxDimensions> AsBox() const;
    std::optional<CylinderDimensions> AsCylinder() const;
    /// The volume and the areas by which records and the water are sized.
    const VesselShape& GetEquipmentShape() const { return vessel_; }

    TankShapeRecord ToRecord() const;
    bool operator==(const TankShape& other) const { return ToRecord() == other.ToRecord(); }

private:
    VesselShape vessel_;
};

}
