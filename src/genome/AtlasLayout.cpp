/*
 * Divides one square atlas among the pieces of a design. First the wanted sizes are gathered along
 * with pointers to the slots in the design itself, then the packer places the sizes, and the
 * placements are written back through those pointers as fractions of the atlas side.
 */
#include "genome/AtlasLayout.h"
#include "genome/FishDesign.h"
#include "rendering/atlas/AtlasPacker.h"

namespace game {

using engine::Vector2;

namespace {

/// Resets the slots of the textured pieces to their sizes, and returns them in packing order.
std::vector<AtlasRect*> RequestSlots(FishDesign& design) {
    // These point into the design, so its parts and appendages must not be added or removed until
    // the regions are set.
    std::vector<AtlasRect*> slots;
    auto request = [&slots](AtlasRect& slot, const Vector2& size) {
        slot = {.size = size};
        slots.push_back(&slot);
    };
    auto side = design.sideOutline.GetSize();
    auto halfWidth = design.topOutline.GetSize().y;
    // With a side height of 3 and a half width of 4, the body asks for a height of 2 * 5 = 10.
    request(design.bodySlot.emplace(), {side.x, 2 * std::sqrt(side.y * side.y + halfWidth * halfWidth)});
    request(design.eye.region, Vector2::one * (4 * design.eye.radius));
    request(design.GetMouthShape().region, {20, 20});
    if (design.HasGillCovers()) request(design.GetGillSettings().region, {15, 15});
    // A cross part's outline counts in hundredths of the side height: at a height of 50 it is
    // halved.
    for (auto part : design.GetAllParts()) request(part->region, part->outline.GetSize() * (part->IsCrossPart() ? 0.01f * side.y : 1));
    for (auto& appendage : design.appendages) {
        if (appendage.IsFlatKind() || !appendage.materialSlots.empty()) request(appendage.firstSideRegion, appendage.GetExtent());
        // Only an appendage that isn't flat and has two or more materials gets a second region.
        if (!appendage.IsFlatKind() && appendage.materialSlots.size() > 1) request(appendage.secondSideRegion, appendage.GetExtent());
    }
    return slots;
}

}

void LayoutAtlas(FishDesign& design) {
    auto slots = RequestSlots(design);
    design.slotCount = std::int32_t(slots.size());

    std::vector<Vector2> sizes;
    sizes.reserve(slots.size());
    for (auto slot : slots) sizes.emplace_back(std::ceil(slot->size.x), std::ceil(slot->size.y));
    auto packed = AtlasPacker::FindSmallestSize(sizes);
    auto inverse = 1 / float(packed.side);
    // Placement i belongs to slot i, so the sizes must stay in slot order.
    for (std::size_t i = 0; i < packed.placements.size(); ++i) {
        const auto& place = packed.placements[i];
        slots[i]->SetRegion({place.x * inverse, place.y * inverse, place.width * inverse, place.height * inverse});
    }
}

}
