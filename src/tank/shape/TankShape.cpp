#include "tank/shape/TankShape.h"
#include "tank/definition/TankShapeDefinition.h"

namespace game {

TankShape TankShape::FromRecord(const TankShapeRecord& record) {
    auto& measures = record.measures;
    if (record.kind == TankShapeKind::Cylinder)
        return TankShape(measures.size() == 2 ? CylinderDimensions{measures[0], measures[1]} : CylinderDimensions{});
    if (record.kind == TankShapeKind::Box && measures.size() == 3) return TankShape(BoxDimensions{measures[0], measures[1], measures[2]});
    return {};
}

std::optional<TankShape> TankShape::FromDefinition(const TankShapeDefinition& definition, const RoomData* room) {
    switch (definition.Kind()) {
        case TankShapeKind::Box: return TankShape(definition.DefaultBox(room));
        case TankShapeKind::Cylinder: return TankShape(definition.DefaultCylinder());
    }
    return std::nullopt;
}

TankShape TankShape::AdjustedBox(const TankShapeDefinition& definition, const BoxDimensions& box) {
    const TankShape exact(box);
    auto adjusted = [&](float measure) { return definition.ShowLength(measure, exact.vessel_); };
    return TankShape(BoxDimensions{adjusted(box.length), adjusted(box.width), adjusted(box.height)});
}

std::optional<BoxDimensions> TankShape::AsBox() const {
    if (Kind() != TankShapeKind::Box) return std::nullopt;
    return BoxDimensions{.length = vessel_.Width(), .width = vessel_.Depth(), .height = vessel_.Height()};
}

std::optional<CylinderDimensions> TankShape::AsCylinder() const {
    if (Kind() != TankShapeKind::Cylinder) return std::nullopt;
    return CylinderDimensions{.diameter = vessel_.Width(), .height = vessel_.Height()};
}

TankShapeRecord TankShape::ToRecord() const {
    if (auto box = AsBox()) return {TankShapeKind::Box, {box->length, box->width, box->height}};
    return {TankShapeKind::Cylinder, {vessel_.Width(), vessel_.Height()}};
}

}
