#pragma once
#include "genome/FishDesign.h"

// Work on a design's skin outside breeding.

namespace game {

/// Builds both designs, and gives `design` the other's styles, textures, and body, mouth and eye patterns without their variants.
/// Its pectoral bands and the patterns of its fins stay; its gill pattern becomes empty.
void CopySkinFrom(FishDesign& design, FishDesign& other);
/// Moves the design's body markings, which were drawn for the other's shape, onto its own.
void MapBodyPatternFrom(FishDesign& design, const FishDesign& other);
/// Returns the body's markings that contain every point, in the channel's drawing order. An outline counts by its bounds alone,
/// and a band never.
std::vector<const Marking*> MarkingsContainingAll(const FishDesign& design, std::span<const engine::Vector2> points,
                                                  MarkingChannel channel);

}
