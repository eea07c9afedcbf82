#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts RubyTetraSections[]{
    {.x = 8,  .widestLevel = 0.5f,  .backRoundness = 0.6f,  .bellyRoundness = 0.55f},
    {.x = 42, .widestLevel = 0.52f, .backRoundness = 0.38f, .bellyRoundness = 0.45f},
    {.x = 85, .widestLevel = 0.5f,  .backRoundness = 0.35f, .bellyRoundness = 0.3f}};
inline constexpr FinFacts RubyTetraFins[]{
    {.kind = FinKind::Dorsal,   .from = 47,    .to = 61,    .firstRay = {14, -21}, .lastRay = {6, -4},  .bulge = 2.5f},
    {.kind = FinKind::Caudal,   .from = 96,    .to = 96,    .firstRay = {32, -14}, .lastRay = {32, 14}, .bulge = -14},
    {.kind = FinKind::Anal,     .from = 60,    .to = 87,    .firstRay = {9, 15},   .lastRay = {4, 3.5f}, .bulge = -2.5f},
    {.kind = FinKind::Pelvic,   .from = 43,    .to = 47,    .firstRay = {11, 11},  .lastRay = {7, 3},   .bulge = 1},
    {.kind = FinKind::Pectoral, .from = 0.72f, .to = 0.82f, .firstRay = {52, 8},   .lastRay = {24, 18}, .bulge = 4, .x = 28}};
/// The small fat fin between the dorsal fin and the tail.
inline constexpr AppendageFacts RubyTetraAppendages[]{
    {.kind = AppendageKind::Dorsal, .x = 81, .level = 0, .reach = {5.5f, -3.2f, 0}, .bend = {-0.6f, -0.6f, 0},
     .rootWidth = 3.2f, .middleWidth = 3.2f, .tipWidth = 1, .thickness = 0.7f}};
inline constexpr StyleFacts RubyTetraStyles[]{
    {.name = "Ruby",  .tint = {0.86f, 0.27f, 0.18f}},
    {.name = "Pearl", .tint = {0.93f, 0.88f, 0.82f}},
    {.name = "Ink",   .tint = {0.06f, 0.05f, 0.08f}}};

/// A small, deep-bodied schooling fish with a forked tail and a large eye.
inline constexpr SpeciesFacts RubyTetra{
    .name = "RubyTetra", .family = FishFamily::Tetra, .suitedWaters = SuitedWaters::Fresh, .bodySize = 4.5f,
    .back      = {.bluntness = 0.3f,  .peak = {46, -18},  .waist = {93, -5},   .end = -5.4f},
    .belly     = {.bluntness = 0.42f, .peak = {43, 19.5f}, .waist = {93, 5.6f}, .end = 6},
    .halfWidth = {.bluntness = 0.65f, .peak = {27, 7.2f}, .waist = {88, 2},    .end = 0},
    .sections = RubyTetraSections, .headEnd = 28,
    .mouth = {.corner = {5.2f, 1.6f}, .direction = {-1, -0.36f}, .lips = 13, .swelling = 0.3f, .opening = 28},
    .eye = {.centre = {12, -1.4f}, .radius = 4.4f, .flatness = 1.6f},
    .gills = {.x = 20.5f, .depth = 5, .from = 0.24f, .to = 0.88f},
    .fins = RubyTetraFins, .appendages = RubyTetraAppendages, .styles = RubyTetraStyles,
    .swimming = {.segmentCount = 5, .swingBudget = 150, .wiggleAmplitude = 14, .stride = 0.55f},
    .temperament = {.paceTrait = 0.6f, .schoolTrait = 0.9f, .huntTrait = 0.1f, .grazeTrait = 0.1f, .activityTrait = 0.7f,
                    .exploreTrait = 0.4f, .surfaceTrait = 0.2f, .comparisonTrait = 0.15f},
    .habitat = {.phRange = {5.5f, 7.8f}, .temperatureRange = {22, 28}, .generalHardnessRange = {2, 20},
                .carbonateHardnessRange = {1, 12}, .paceCode = PaceCode::Hardy, .toleranceValue = 0.1f}};
// clang-format on

}
