/*
 * Describes one species as compile-time data, from which DrawDesign draws the fish. The small
 * tables come first because EmberClown, the row at the end, refers to them. Body x runs from the
 * snout at 0 to the tail at 100, y is negative towards the back, and a level runs from 0 at the
 * back to 1 at the belly. Styles are tied to their uses by name alone, so a changed name has to
 * change in the markings and the skin facts too.
 */
#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts EmberClownSections[]{
    {.x = 8,  .widestLevel = 0.55f, .backRoundness = 0.55f, .bellyRoundness = 0.6f},
    {.x = 42, .widestLevel = 0.52f, .backRoundness = 0.42f, .bellyRoundness = 0.48f},
    {.x = 88, .widestLevel = 0.5f,  .backRoundness = 0.4f,  .bellyRoundness = 0.4f}};
// For most fins `from` and `to` are the x of the first and last foot. The tail fin has 95 for
// both, so its feet spread down one upright line from back to belly. The pectoral fin counts
// levels instead and gives its x apart, as 33. The lengths in `between` belong to rays spread
// evenly between the outer two: the first dorsal fin's 9, 10 and 8 stand at a quarter, a half and
// three quarters of the way from 31 to 58.
inline constexpr FinFacts EmberClownFins[]{
    {.kind = FinKind::Dorsal,   .from = 31,    .to = 58,    .firstRay = {2, -3},   .lastRay = {2.5f, -4}, .between = {9, 10, 8}, .stiffness = 0.9f},
    {.kind = FinKind::Dorsal,   .from = 59,    .to = 85,    .firstRay = {2, -4},   .lastRay = {6, -3},    .between = {13, 17, 15}},
    {.kind = FinKind::Caudal,   .from = 95,    .to = 95,    .firstRay = {14, -8},  .lastRay = {14, 8},    .between = {25, 28, 29, 28, 25}},
    {.kind = FinKind::Anal,     .from = 64,    .to = 85,    .firstRay = {2, 5},    .lastRay = {6, 3},     .between = {14, 17, 14}},
    {.kind = FinKind::Pelvic,   .from = 35,    .to = 43,    .firstRay = {3, 10},   .lastRay = {9, 4},     .between = {18, 19, 15}},
    {.kind = FinKind::Pectoral, .from = 0.56f, .to = 0.7f,  .firstRay = {26, -13}, .lastRay = {22, 17},   .between = {42, 46, 40}, .x = 33}};
// FindStyle looks through a design's own styles before the shared ones, so a name here hides a
// shared style of the same name.
inline constexpr StyleFacts EmberClownStyles[]{
    {.name = "Ember", .tint = {1, 0.34f, 0.02f}},
    {.name = "Honey", .tint = {1, 0.6f, 0.08f}},
    {.name = "Flame", .tint = {0.9f, 0.24f, 0.01f}},
    {.name = "Brick", .tint = {0.75f, 0.18f, 0.02f}},
    {.name = "Snow",  .tint = {1, 1, 1}},
    {.name = "Jet",   .tint = {0.02f, 0.02f, 0.03f}}};
/// Each white bar has a black line along its edge, which is soft and nowhere equally wide.
inline constexpr Places EmberClownHeadBar{{23, -0.1f}, {21, 0.3f}, {20.5f, 0.7f}, {20, 1.1f}, {24, 1.1f}, {28.5f, 0.6f}, {29, 0.25f}, {28, -0.1f}};
// The places go down the front edge and up the rear one, and the curve closes itself. The front
// reaches forward to x = 44 near the middle level, which makes the bar about 17 wide there but
// only 7 at the top.
inline constexpr Places EmberClownMiddleBar{{54, -0.1f}, {52, 0.25f}, {44, 0.52f}, {52, 0.78f}, {53, 1.1f}, {60, 1.1f}, {61, 0.5f}, {61, -0.1f}};
// Its rear edge stays at 94.5 or less, just ahead of the tail fin's feet at x = 95.
inline constexpr Places EmberClownTailBar{{90, -0.2f}, {88, 0.5f}, {90, 1.2f}, {94.5f, 1.2f}, {94, 0.5f}, {94.5f, -0.2f}};
// Each bar appears twice, first filled in white and then as a black stroke around the same places,
// so the line has the later draw index. With a rim of 2.3 and waves of 3 the stroke varies between
// 1.38 and 2.3. The growth of 0.35 on the first patch makes its width of 120 become 162 in one
// variant and 78 in the other. Bands may lie only on fins.
inline constexpr MarkingFacts EmberClownMarkings[]{
    {.group = MarkingGroup::Base,      .shape = Patch{{50, 0}, {120, 40}},    .mask = Mask::Glow, .style = "Brick", .opacity = 0.8f, .drift = {.growth = 0.35f}},
    {.group = MarkingGroup::Undercoat, .shape = Patch{{20, 0.9f}, {90, 44}},  .mask = Mask::Glow, .style = "Honey", .opacity = 0.8f},
    {.group = MarkingGroup::Variant,   .shape = Area{EmberClownHeadBar, 0.8f},              .style = "Snow"},
    {.group = MarkingGroup::Variant,   .shape = Area{EmberClownHeadBar, 2.3f, 3},           .mask = Mask::Stroke, .style = "Jet"},
    {.group = MarkingGroup::Mixed,     .shape = Area{EmberClownMiddleBar, 0.8f},            .style = "Snow"},
    {.group = MarkingGroup::Mixed,     .shape = Area{EmberClownMiddleBar, 2.3f, 3},         .mask = Mask::Stroke, .style = "Jet"},
    {.group = MarkingGroup::Accent,    .shape = Area{EmberClownTailBar, 0.8f},              .style = "Snow"},
    {.group = MarkingGroup::Accent,    .shape = Area{EmberClownTailBar, 2.3f, 3},           .mask = Mask::Stroke, .style = "Jet"},
    {.group = MarkingGroup::Accent,    .shape = Patch{{102, 0.5f}, {16, 40}}, .mask = Mask::Glow, .style = "Ember"},

    {.on = On::Dorsal | On::Anal | On::Pelvic, .shape = Band{.count = 16, .gap = 9, .depth = 4}, .style = "Jet"},
    {.on = On::Caudal | On::Pectoral,          .shape = Band{.count = 16, .gap = 9, .depth = 3}, .style = "Jet"}};
inline constexpr ScaleFacts EmberClownScales[]{{.columns = 30, .rows = 26, .from = 30, .relief = 0.14f, .rims = {0.4f, 0.1f, 0, 0.07f}}};

/// A plump orange waddler with three white bars and round, black-edged fins.
inline constexpr SpeciesFacts EmberClown{
    .name = "EmberClown", .family = FishFamily::Damselfish, .suitedWaters = SuitedWaters::Salt, .bodySize = 8,
    .back      = {.bluntness = 0.5f,  .peak = {40, -23}, .waist = {91, -7.5f}, .end = -8, .wedge = 0.42f, .fullness = 0.48f},
    .belly     = {.bluntness = 0.5f,  .peak = {42, 21},  .waist = {91, 7},     .end = 7.5f, .wedge = 0.42f, .fullness = 0.48f},
    .halfWidth = {.bluntness = 0.7f,  .peak = {28, 10},  .waist = {88, 2.6f},  .end = 0},
    .sections = EmberClownSections, .headEnd = 31,
    .mouth = {.corner = {4.8f, 2}, .direction = {-1, -0.12f}, .lips = 18, .swelling = 0.5f, .opening = 28},
    .eye = {.centre = {12, -4}, .radius = 3.9f},
    .gills = {.x = 23, .depth = 5.5f, .from = 0.3f, .to = 0.86f},
    .fins = EmberClownFins,
    .skin = {.styles = EmberClownStyles, .sheen = {0.4f}, .velvet = 0.25f, .markings = EmberClownMarkings, .scales = EmberClownScales,
             .membrane = {.opacity = 0.92f, .rayStyle = "Flame", .rayOpacity = 1, .rayGap = 2.6f}, .iris = "Brick", .gillLine = {0.25f, 0.2f, 0.2f, 0.06f}},
    .swimming = {.segmentCount = 5, .swingBudget = 240, .wiggleAmplitude = 3.2f, .stride = 0.17f},
    .temperament = {.paceTrait = 0.35f, .schoolTrait = 0.35f, .huntTrait = 0.15f, .grazeTrait = 0.25f, .activityTrait = 0.65f,
                    .exploreTrait = 0.6f, .surfaceTrait = 0.45f, .comparisonTrait = 0.4f},
    .homelands = Homeland::IndianOcean | Homeland::Pacific, .biotopes = Biotope::Reef | Biotope::Lagoon,
    .habitat = {.phRange = {7.8f, 8.5f}, .temperatureRange = {23, 29}, .gravityRange = {1.018f, 1.027f},
                .carbonateHardnessRange = {7, 13}, .paceCode = PaceCode::Hardy, .toleranceValue = 0.1f}};
// clang-format on

}
