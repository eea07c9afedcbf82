/*
 * Finds the fin that owns an outline, then snaps one of its points to the section outline that the
 * fin names.
 */
#include "genome/FinEditing.h"
#include "engine/system/Debug.h"

namespace game {

void SnapPointToPartOutline(Outline2D& outline, std::size_t index, const FishDesign& design) {
    // Ownership goes by address, so a copy of a fin's outline matches nothing.
    auto fin = std::ranges::find_if(design.parts, [&](const FishPart& part) { return &part.outline == &outline; });
    if (fin == design.parts.end()) return;
    if (fin->guideIndex < 0 || fin->guideIndex >= std::ssize(design.sectionOutlines)) {
        engine::Debug::LogError("A fin of " + design.name + " names a section outline that does not exist.");
        return;
    }
    outline.SnapPointToOutlineAtY(index, design.sectionOutlines[std::size_t(fin->guideIndex)].outline);
}

}
