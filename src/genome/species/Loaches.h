#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts RibbonLoachSections[]{
    {.x = 10, .widestLevel = 0.55f, .backRoundness = 0.55f, .bellyRoundness = 0.65f},
    {.x = 85, .widestLevel = 0.5f,  .backRoundness = 0.45f, .bellyRoundness = 0.45f}};
inline constexpr FinFacts RibbonLoachFins[]{
    {.kind = FinKind::Dorsal,   .from = 66,    .to = 72,    .firstRay = {3, -4.5f}, .lastRay = {3, -1.2f}, .bulge = 1.2f},
    {.kind = FinKind::Caudal,   .from = 96,    .to = 96,    .firstRay = {10, -2.2f}, .lastRay = {10, 2.2f}, .between = {13, 13.3f, 13}},
    {.kind = FinKind::Anal,     .from = 77,    .to = 82,    .firstRay = {3, 4},     .lastRay = {3, 1},     .bulge = 1},
    {.kind = FinKind::Pelvic,   .from = 52,    .to = 54,    .firstRay = {3.5f, 3},  .lastRay = {3, 0.8f},  .bulge = 0.6f},
    {.kind = FinKind::Pectoral, .from = 0.66f, .to = 0.84f, .firstRay = {62, 6},    .lastRay = {40, 30},   .bulge = 12, .x = 14}};
/// Two pairs of barbels.
inline constexpr AppendageFacts RibbonLoachAppendages[]{
    {.kind = AppendageKind::HeadPiece, .x = 1.4f, .level = 0.5f, .reach = {-2.6f, 1, -1.4f},    .bend = {-0.2f, -0.5f, 0}, .rootWidth = 0.5f, .middleWidth = 0.4f, .tipWidth = 0.15f, .thickness = 0.5f},
    {.kind = AppendageKind::HeadPiece, .x = 2.8f, .level = 0.7f, .reach = {-1.2f, 2.8f, -1.4f}, .bend = {0.3f, 0, -0.3f},  .rootWidth = 0.5f, .middleWidth = 0.4f, .tipWidth = 0.15f, .thickness = 0.5f}};
inline constexpr StyleFacts RibbonLoachStyles[]{
    {.name = "Apricot", .tint = {1, 0.5f, 0.12f}, .variety = 0.02f},
    {.name = "Salmon",  .tint = {1, 0.76f, 0.62f}},
    {.name = "Cocoa",   .tint = {0.12f, 0.06f, 0.04f}},
    {.name = "Saddles", .tint = {0.12f, 0.06f, 0.04f, 0}, .pattern = Mask::Stripes, .patternTint = {0.12f, 0.06f, 0.04f}, .tile = {38, 60}}};
inline constexpr MarkingFacts RibbonLoachMarkings[]{
    {.group = MarkingGroup::Base,    .shape = Patch{{45, 1}, {140, 10}}, .mask = Mask::Glow, .style = "Salmon"},
    {.group = MarkingGroup::Mixed,   .shape = Area{{{13, 0.3f}, {14, -0.2f}, {55, -0.2f}, {94, -0.3f}, {95, 0.4f}, {92, 0.85f}, {55, 0.72f}, {15, 0.68f}}, 1.2f}, .style = "Saddles"},
    {.group = MarkingGroup::Variant, .shape = Patch{{5.6f, 0.2f}, {3.6f, 8}}, .mask = Mask::Bar, .style = "Cocoa", .drift = {.growth = 0.2f}},
    {.group = MarkingGroup::Accent,  .shape = Patch{{99, 0.5f}, {5, 10}},    .style = "Cocoa"},

    {.on = On::Caudal, .shape = Patch{{0.5f, 0.1f}, {9, 12}}, .mask = Mask::Glow, .style = "Cocoa"}};
inline constexpr ScaleFacts RibbonLoachScales[]{{.columns = 70, .rows = 12, .from = 13, .relief = 0.06f, .rims = {0.2f, 0.1f, 0, 0.05f}}};

/// A shy, banded eel that winds through the roots.
inline constexpr SpeciesFacts RibbonLoach{
    .name = "RibbonLoach", .family = FishFamily::Loach, .suitedWaters = SuitedWaters::Fresh, .bodySize = 10,
    .back      = {.bluntness = 0.75f, .peak = {24, -5.4f}, .waist = {92, -3.6f}, .end = -3.3f, .wedge = 0.3f, .fullness = 0.6f},
    .belly     = {.bluntness = 0.7f,  .peak = {30, 3.8f},  .waist = {92, 2.4f},  .end = 2.1f,  .wedge = 0.3f, .fullness = 0.6f},
    .halfWidth = {.bluntness = 0.75f, .peak = {20, 3.4f},  .waist = {90, 1.4f},  .end = 0,     .wedge = 0.3f},
    .sections = RibbonLoachSections, .headEnd = 14, .pivotX = 30, .ringPointPercent = 40,
    .mouth = {.corner = {2.2f, 0.9f}, .direction = {-1, -0.1f}, .lips = 14, .swelling = 0.4f},
    .eye = {.centre = {5.6f, -1.5f}, .radius = 1.1f, .flatness = 1.3f},
    .gills = {.x = 10, .depth = 1.8f, .from = 0.36f, .to = 0.84f},
    .fins = RibbonLoachFins, .appendages = RibbonLoachAppendages,
    .skin = {.styles = RibbonLoachStyles, .sheen = {0.55f}, .markings = RibbonLoachMarkings, .scales = RibbonLoachScales,
             .membrane = {.style = "Salmon", .opacity = 0.35f, .rayStyle = "Apricot", .rayGap = 1.2f}, .iris = "Salmon", .gillLine = {0.3f, 0.1f, 0, 0.15f}},
    .swimming = {.segmentCount = 10, .swingBudget = 480, .wiggleAmplitude = 6, .stride = 0.17f},
    .temperament = {.paceTrait = 0.45f, .schoolTrait = 0.1f, .huntTrait = 0, .grazeTrait = 0.9f, .activityTrait = 0.35f,
                    .exploreTrait = 0.6f, .surfaceTrait = 0.95f, .comparisonTrait = 0.05f},
    .homelands = Homeland::SoutheastAsia, .biotopes = Biotope::Stream,
    .habitat = {.phRange = {6.5f, 7.5f}, .temperatureRange = {21, 29}, .generalHardnessRange = {1, 14},
                .carbonateHardnessRange = {1, 10}, .paceCode = PaceCode::Average, .toleranceValue = 0.1f}};
// clang-format on

}
