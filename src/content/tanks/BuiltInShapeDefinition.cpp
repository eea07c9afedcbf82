#include "content/tanks/BuiltInShapeDefinition.h"
#include "modules/room/Room.h"
#include "records/DefinitionRules.h"
#include <cmath>

namespace game {

namespace {

struct Sizes {
    BoxDimensions box;
    BoxLimits limits;
};
// clang-format off
constexpr Sizes Standard{.box    = {.length = 60,        .width = 20,       .height = 30},
                         .limits = {.length = {30, 120}, .width = {10, 70}, .height = {20, 60}}};
constexpr Sizes Small   {.box    = {.length = 50,        .width = 10,       .height = 20},
                         .limits = {.length = {20, 80},  .width = {10, 40}, .height = {20, 50}}};
// clang-format on

const Sizes& SizesIn(const RoomData* room) { return room && NameAsNumber(room->identity) == 1 ? Small : Standard; }

float NearestTenths(float value) { return std::nearbyint(value * 10) / 10; }

}

BoxDimensions BuiltInShapeDefinition::DefaultBox(const RoomData* room) const { return SizesIn(room).box; }

BoxLimits BuiltInShapeDefinition::LimitsOfBox(const RoomData* room) const { return SizesIn(room).limits; }

CylinderDimensions BuiltInShapeDefinition::DefaultCylinder() const {
    return {.diameter = Standard.box.width, .height = Standard.box.height};
}

float BuiltInShapeDefinition::ShowVolume(float litres, const VesselShape&) const { return NearestTenths(litres); }

float BuiltInShapeDefinition::ShowLength(float centimetres, const VesselShape&) const { return NearestTenths(centimetres); }

}
