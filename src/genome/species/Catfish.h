#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts MaskedCatfishSections[]{
    {.x = 6,  .widestLevel = 0.65f, .backRoundness = 0.5f,  .bellyRoundness = 0.75f},
    {.x = 38, .widestLevel = 0.7f,  .backRoundness = 0.35f, .bellyRoundness = 0.85f},
    {.x = 85, .widestLevel = 0.5f,  .backRoundness = 0.4f,  .bellyRoundness = 0.45f}};
inline constexpr FinFacts MaskedCatfishFins[]{
    {.kind = FinKind::Dorsal,   .from = 38,    .to = 57,    .firstRay = {12, -25}, .lastRay = {8, -5},   .bulge = 3, .stiffness = 0.95f},
    {.kind = FinKind::Caudal,   .from = 96,    .to = 96,    .firstRay = {31, -14}, .lastRay = {30, 12},  .bulge = -13},
    {.kind = FinKind::Anal,     .from = 74,    .to = 82,    .firstRay = {9, 11},   .lastRay = {7, 3},    .bulge = 2},
    {.kind = FinKind::Pelvic,   .from = 47,    .to = 53,    .firstRay = {9, 10},   .lastRay = {9, 3},    .bulge = 2},
    {.kind = FinKind::Pectoral, .from = 0.8f,  .to = 0.92f, .firstRay = {64, 22},  .lastRay = {24, 20},  .bulge = 4, .stiffness = 0.95f, .x = 30}};
/// The fat fin, and two pairs of barbels.
inline constexpr AppendageFacts MaskedCatfishAppendages[]{
    {.kind = AppendageKind::Dorsal,    .x = 81, .level = 0,     .reach = {5, -4.5f, 0}, .rootWidth = 7, .middleWidth = 6, .tipWidth = 1.5f, .thickness = 0.9f},
    {.kind = AppendageKind::HeadPiece, .x = 4,  .level = 0.72f, .reach = {-4, 8, -5},   .bend = {-1.5f, -1, -1}, .rootWidth = 1.3f, .middleWidth = 1, .tipWidth = 0.3f, .thickness = 1.3f},
    {.kind = AppendageKind::HeadPiece, .x = 6,  .level = 0.78f, .reach = {4, 7, -6},    .bend = {-1.5f, 0.5f, -1}, .rootWidth = 1.3f, .middleWidth = 1, .tipWidth = 0.3f, .thickness = 1.3f}};
inline constexpr StyleFacts MaskedCatfishStyles[]{
    {.name = "Cream", .tint = {0.98f, 0.74f, 0.56f}},
    {.name = "Milk",  .tint = {1, 0.95f, 0.9f}},
    {.name = "Tan",   .tint = {0.7f, 0.52f, 0.34f}, .pattern = Mask::Speckle, .patternTint = {0.4f, 0.28f, 0.2f}, .tile = {30, 30}},
    {.name = "Brass", .tint = {0.85f, 0.8f, 0.4f}},
    {.name = "Soot",  .tint = {0.05f, 0.045f, 0.05f}}};
inline constexpr MarkingFacts MaskedCatfishMarkings[]{
    {.group = MarkingGroup::Base,    .shape = Patch{{50, 0.02f}, {130, 36}}, .mask = Mask::Glow, .style = "Tan", .opacity = 0.8f},
    {.group = MarkingGroup::Base,    .shape = Patch{{36, 0.95f}, {100, 36}}, .mask = Mask::Glow, .style = "Milk"},
    {.group = MarkingGroup::Accent,  .shape = Patch{{26, 0.52f}, {18, 22}},  .mask = Mask::Glow, .style = "Brass", .opacity = 0.7f, .sheen = {{1, 1, 0.4f}}},
    {.group = MarkingGroup::Mixed,   .shape = Area{{{17, -0.08f}, {12.5f, 0.3f}, {14, 0.6f}, {19, 0.42f}, {24, -0.08f}}, 2.4f}, .style = "Soot", .sheen = {{0.3f}}},
    {.group = MarkingGroup::Variant, .shape = Patch{{46, 0}, {24, 16}},      .style = "Soot", .blur = 0.2f, .ragged = 0.5f},
    {.group = MarkingGroup::Accent,  .shape = Patch{{89, 0.45f}, {17, 18}},  .style = "Soot", .ragged = 0.5f, .sheen = {{0.3f}}, .drift = {.growth = 0.2f}},
    {.group = MarkingGroup::Dominant, .shape = Line{{{30, 0.46f}, {60, 0.47f}, {98, 0.5f}}, 1.2f}, .style = "Tan", .opacity = 0.5f, .relief = -0.5f},

    {.on = On::Dorsal, .shape = Patch{{0.3f, 0.2f}, {24, 34}, 25}, .style = "Soot", .blur = 0.2f, .finOpacity = 1},
    {.on = On::Caudal, .shape = Patch{{0.5f, 0.1f}, {34, 34}},  .mask = Mask::Glow, .style = "Cream"}};
/// Two rows of bony plates.
inline constexpr ScaleFacts MaskedCatfishScales[]{{.shape = ScaleShape::Plate, .columns = 14, .rows = 3, .from = 32, .toLevel = 0.82f,
                                                   .relief = 0.45f, .rims = {0.35f, 0.2f, 0.1f, 0.22f}}};

/// A stout, armoured rummager of the bottom, with whiskers and a black mask.
inline constexpr SpeciesFacts MaskedCatfish{
    .name = "MaskedCatfish", .family = FishFamily::Catfish, .suitedWaters = SuitedWaters::Fresh, .bodySize = 5,
    .back      = {.bluntness = 0.3f,  .peak = {39, -28},  .waist = {92, -12.5f}, .end = -13, .wedge = 0.42f, .fullness = 0.3f},
    .belly     = {.bluntness = 0.7f,  .peak = {38, 8},    .waist = {92, 0.5f},   .end = 1},
    .halfWidth = {.bluntness = 0.55f, .peak = {30, 12},   .waist = {88, 2.6f},   .end = 0, .fullness = 0.3f},
    .sections = MaskedCatfishSections, .headEnd = 32, .ringPointPercent = 60,
    .mouth = {.kind = MouthKind::Sliding, .corner = {5.5f, 2.6f}, .direction = {-0.3f, -1}, .lips = 1.2f, .swelling = 0.5f, .opening = 1.4f},
    .eye = {.centre = {16.5f, -11}, .radius = 3.4f, .flatness = 1.3f},
    .gills = {.x = 24, .depth = 4, .from = 0.36f, .to = 0.78f},
    .fins = MaskedCatfishFins, .appendages = MaskedCatfishAppendages,
    .skin = {.styles = MaskedCatfishStyles, .sheen = {0.5f, 0.25f, 0.05f}, .markings = MaskedCatfishMarkings, .scales = MaskedCatfishScales,
             .membrane = {.opacity = 0.4f, .rayOpacity = 0.65f}, .iris = "Brass", .gillLine = {0.35f, 0.2f, 0.1f, 0.3f}},
    .swimming = {.segmentCount = 5, .swingBudget = 130, .wiggleAmplitude = 6, .stride = 0.27f},
    .temperament = {.paceTrait = 0.4f, .schoolTrait = 0.1f, .huntTrait = 0, .grazeTrait = 0.95f, .activityTrait = 0.6f,
                    .exploreTrait = 0.3f, .surfaceTrait = 0.95f, .comparisonTrait = 0.1f},
    .homelands = Homeland::SouthAmerica, .biotopes = Biotope::Stream | Biotope::River,
    .habitat = {.phRange = {6.8f, 7.8f}, .temperatureRange = {19, 26}, .generalHardnessRange = {2, 18},
                .carbonateHardnessRange = {1, 12}, .habit = Habit::Clinging, .paceCode = PaceCode::Hardy, .toleranceValue = 0.1f}};
// clang-format on

}
