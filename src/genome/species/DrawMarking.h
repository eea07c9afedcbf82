#pragma once
#include "genome/FishDesign.h"
#include "genome/species/SkinFacts.h"
#include <functional>

namespace game {

/// Turns a place on one surface into the coordinates of its markings.
using PlaceMapping = std::function<engine::Vector2(const engine::Vector2& place)>;

/// Returns the id of the design's own or shared style of that name. Throws `ArgumentError` when there is none.
StyleId FindStyle(const FishDesign& design, std::string_view name);
/// Returns the id of a style that paints alike and is never varied, adding it to the design if need be.
StyleId FixedStyle(FishDesign& design, const SkinStyle& style);
/// The colour that means a sheen in the secondary channel.
constexpr engine::Color SheenColour(const SheenFacts& sheen) { return {sheen.gloss, sheen.metal, sheen.iridescence}; }

/// Collects the markings of one surface, each above the one before.
class PatternPainter {
public:
    PatternPainter(FishDesign& design, MarkingPattern& pattern, On surface, PlaceMapping mapping)
        : design_(design), pattern_(pattern), surface_(surface), mapping_(std::move(mapping)) {}

    void SetGround(MarkingChannel channel, StyleId style) { pattern_.defaultStyleIds[ChannelIndex(channel)] = style; }
    /// The reference lasts until the next marking is added.
    Marking& Add(const MarkingFacts& facts);
    /// Adds those that lie on this surface.
    void AddAll(std::span<const MarkingFacts> markings);
    /// Makes the marking paint in that channel, above all others.
    MarkingLayer& AddLayer(Marking& marking, MarkingChannel channel, Mask mask, StyleId style);
    /// Adds the two variant frames if any marking drifts. No marking may be added afterwards.
    void Finish();

private:
    void AddLayers(Marking& marking, const MarkingFacts& facts, Mask mask);

    FishDesign& design_;
    MarkingPattern& pattern_;
    On surface_;
    PlaceMapping mapping_;
    std::vector<DriftFacts> drifts_;   ///< one for each marking
};

}
