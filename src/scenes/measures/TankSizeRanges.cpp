#include "scenes/measures/TankSizeRanges.h"
#include "records/living/SizeRule.h"
#include "scenes/catalogue/entries/FurnishingEntries.h"

namespace game {

BoxLimits TankSizeRanges::LimitsOfBox(const RoomData* room) const {
    constexpr float Smallest = 20;
    engine::Vector3 largest(200, 100, 100);
    if (auto entry = dynamic_cast<const RoomEntry*>(room)) largest = engine::Vector3::Min(largest, entry->standSize);
    return {.length = {Smallest, largest.x}, .width = {Smallest, largest.z}, .height = {Smallest, largest.y}};
}

float TankSizeRanges::ShowVolume(float litres, const VesselShape&) const { return std::nearbyint(litres); }

float TankSizeRanges::ShowLength(float centimetres, const VesselShape&) const { return SizeRule::Snap(centimetres); }

}
