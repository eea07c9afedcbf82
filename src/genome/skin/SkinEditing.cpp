/*
 * Carries a skin from one design to another, and finds the body markings that contain a set of
 * points. Copying also moves the markings from the one body shape to the other, for which both
 * designs are built first.
 */
#include "genome/skin/SkinEditing.h"
#include "core/values/VectorMath.h"
#include "genome/skin/DesignMapping.h"

namespace game {

using engine::Vector2;

namespace {

// With no points, every marking without a band shape passes.
bool ContainsAll(const Marking& marking, std::span<const Vector2> points) {
    auto contains = [&](const Vector2& point) {
        return marking.outline ? PointInRect(marking.outline->Min(), marking.outline->Max(), point) : marking.ContainsPoint(point);
    };
    return !marking.HasBandShape() && std::ranges::all_of(points, contains);
}

}

void CopySkinFrom(FishDesign& design, FishDesign& other) {
    design.Rebuild();
    other.Rebuild();
    design.skinStyles = other.skinStyles;
    // Cloning clears the effective tints, which were varied for the other fish.
    for (auto& style : design.skinStyles) style = style.Clone();
    for (auto set : {&FishDesign::underlayTextures, &FishDesign::overlayTextures, &FishDesign::eyeSpotTextures,
                     &FishDesign::lowerLipTextures, &FishDesign::upperLipTextures})
        design.*set = other.*set;
    design.bodyPattern = other.bodyPattern.Clone();
    // Moves the markings just copied, so it can't come before that assignment.
    MapBodyPatternFrom(design, other);
    design.mouthPattern = other.mouthPattern.Clone();
    design.eye.materialSlot = other.eye.materialSlot.Clone();
    design.gillPattern = MarkingPattern(SurfaceCode::Gill);
}

void MapBodyPatternFrom(FishDesign& design, const FishDesign& other) {
    if (design.bodyPattern.markings.empty()) return;
    DesignMapping mapping(other, design);
    for (auto& marking : design.bodyPattern.markings) mapping.Carry(marking);
}

std::vector<const Marking*> MarkingsContainingAll(const FishDesign& design, std::span<const Vector2> points, MarkingChannel channel) {
    auto markings = design.bodyPattern.GetMarkingsByLayer(channel);
    // The null test comes first because the list has a null for a draw index that no marking has.
    std::erase_if(markings, [&](const Marking* marking) { return !marking || !ContainsAll(*marking, points); });
    return markings;
}

}
