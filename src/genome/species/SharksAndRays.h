#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts LagoonRaySections[]{
    {.x = 4,  .widestLevel = 0.6f, .backRoundness = 0.3f, .bellyRoundness = 0.7f, .flankRoundness = 0.25f},
    {.x = 28, .widestLevel = 0.7f, .backRoundness = 0.2f, .bellyRoundness = 0.6f, .flankRoundness = 0.1f},
    {.x = 56, .widestLevel = 0.65f, .backRoundness = 0.25f, .bellyRoundness = 0.5f, .flankRoundness = 0.1f},
    {.x = 68, .widestLevel = 0.5f, .backRoundness = 0.55f, .bellyRoundness = 0.55f}};
inline constexpr AppendageFacts LagoonRayAppendages[]{
    {.kind = AppendageKind::EyeStalk, .x = 16, .level = 0.1f,   .reach = {-0.3f, -1.3f, -0.9f}, .bend = {0, -0.1f, 0.1f},
     .rootWidth = 6.5f, .middleWidth = 5.4f, .tipWidth = 4.8f, .thickness = 4},
    {.kind = AppendageKind::Flap,     .x = 60, .level = 0.96f,  .reach = {9, 0.5f, -3}, .rootWidth = 5, .middleWidth = 8, .tipWidth = 1.5f, .thickness = 1},
    {.kind = AppendageKind::Fluke,    .x = 91, .level = 0.5f,   .reach = {0.4f, 0, -2.6f}, .rootWidth = 17, .middleWidth = 13, .tipWidth = 4, .thickness = 0.7f}};
inline constexpr StyleFacts LagoonRayStyles[]{
    {.name = "Sand",     .tint = {0.82f, 0.52f, 0.16f}, .variety = 0.02f},
    {.name = "Ochre",    .tint = {0.52f, 0.38f, 0.12f}},
    {.name = "Chalk",    .tint = {0.96f, 0.95f, 0.9f}},
    {.name = "Electric", .tint = {0.08f, 0.5f, 1}},
    {.name = "Spots",    .tint = {0.08f, 0.5f, 1, 0}, .pattern = Mask::Dots, .patternTint = {0.08f, 0.5f, 1}, .tile = {32, 32}},
    {.name = "Gold",     .tint = {1, 0.8f, 0.2f}}};
/// The back lies between the levels 0 and 0.5, and the underside beyond.
inline constexpr MarkingFacts LagoonRayMarkings[]{
    {.group = MarkingGroup::Base,    .shape = Patch{{34, 0}, {76, 36}}, .mask = Mask::Glow, .style = "Ochre", .drift = {.growth = 0.25f}},
    {.group = MarkingGroup::Mixed,   .shape = Area{{{4, 0.2f}, {6, -0.05f}, {58, -0.05f}, {62, 0.2f}, {52, 0.45f}, {14, 0.45f}}, 2}, .style = "Spots"},
    {.group = MarkingGroup::Base,    .shape = Area{{{-4, 0.6f}, {30, 0.53f}, {70, 0.55f}, {104, 0.6f}, {104, 1.1f}, {50, 1.1f}, {-4, 1.1f}}, 2}, .style = "Chalk"},
    {.group = MarkingGroup::None,    .shape = Line{{{62, 0.03f}, {80, 0.022f}, {100, 0.012f}}, 1.6f}, .style = "Electric"}};
inline constexpr ScaleFacts LagoonRayScales[]{{.shape = ScaleShape::Pointed, .columns = 50, .rows = 60, .from = 20, .toLevel = 0.1f, .relief = 0.12f, .rims = {0.2f, 0.1f, 0, 0.08f}}};

/// A golden disc with blue spots that glides over the sand on its wings, and looks up from raised eyes.
inline constexpr SpeciesFacts LagoonRay{
    .name = "LagoonRay", .family = FishFamily::Other, .suitedWaters = SuitedWaters::Salt, .bodySize = 26,
    .back      = {.bluntness = 0.15f, .peak = {24, -8},  .waist = {68, -2.2f}, .end = -0.6f},
    .belly     = {.bluntness = 0.4f,  .peak = {30, 3},   .waist = {68, 1.4f},  .end = 0.6f},
    .halfWidth = {.bluntness = 0.35f, .peak = {33, 29},  .waist = {66, 2.6f},  .end = 0, .wedge = 0.45f, .fullness = 0.66f},
    .sections = LagoonRaySections, .tailRounding = 0, .headEnd = 30, .pivotX = 32, .ringPointPercent = 70,
    .wings = WingSettings{.waveRate = 0.8f, .end = 62, .start = 6},
    .mouth = {.kind = MouthKind::Sliding, .corner = {13, 4}, .direction = {-0.25f, -1}, .lips = 1.2f, .opening = 1.5f},
    .eye = {.centre = {15, -2}, .radius = 1.9f, .flatness = 1},
    .gills = {.kind = GillKind::Belly, .count = 5, .x = 20, .depth = 1.4f, .from = 0.2f, .to = 0.34f},
    .appendages = LagoonRayAppendages,
    .skin = {.styles = LagoonRayStyles, .sheen = {0.3f}, .velvet = 0.4f, .markings = LagoonRayMarkings, .scales = LagoonRayScales, .iris = "Gold"},
    .swimming = {.segmentCount = 6, .swingBudget = 150, .wiggleAmplitude = 1.6f, .stride = 0.08f},
    .temperament = {.paceTrait = 0.3f, .schoolTrait = 0, .huntTrait = 0.25f, .grazeTrait = 0.5f, .activityTrait = 0.35f,
                    .exploreTrait = 0.2f, .surfaceTrait = 0.95f, .comparisonTrait = 0.65f},
    .homelands = Homeland::IndianOcean | Homeland::Pacific, .biotopes = Biotope::Reef | Biotope::Lagoon,
    .habitat = {.phRange = {7.9f, 8.5f}, .temperatureRange = {23, 28}, .gravityRange = {1.019f, 1.026f},
                .carbonateHardnessRange = {7, 13}, .paceCode = PaceCode::VeryDelicate, .toleranceValue = 0.05f}};

inline constexpr SectionFacts DuskSharkSections[]{
    {.x = 6,  .widestLevel = 0.5f,  .backRoundness = 0.65f, .bellyRoundness = 0.7f},
    {.x = 38, .widestLevel = 0.58f, .backRoundness = 0.48f, .bellyRoundness = 0.65f},
    {.x = 88, .widestLevel = 0.5f,  .backRoundness = 0.55f, .bellyRoundness = 0.55f}};
inline constexpr AppendageFacts DuskSharkAppendages[]{
    {.kind = AppendageKind::Dorsal,   .x = 46, .level = 0,     .reach = {10, -15, 0},  .bend = {-1.4f, -0.8f, 0}, .rootWidth = 15, .middleWidth = 8.5f, .tipWidth = 1, .thickness = 2},
    {.kind = AppendageKind::Dorsal,   .x = 79, .level = 0,     .reach = {4, -4.5f, 0}, .rootWidth = 7, .middleWidth = 4, .tipWidth = 0.6f, .thickness = 1},
    {.kind = AppendageKind::Caudal,   .x = 94, .level = 0.5f,  .reach = {27, -20, 0},  .bend = {-10, -6, 0}, .rootWidth = 12, .tipWidth = 1, .thickness = 2.6f},
    {.kind = AppendageKind::Anal,     .x = 80, .level = 1,     .reach = {4.5f, 4.5f, 0}, .rootWidth = 7, .middleWidth = 4, .tipWidth = 0.6f, .thickness = 1},
    {.kind = AppendageKind::Pectoral, .x = 34, .level = 0.76f, .reach = {10, 12, -13}, .bend = {-1.2f, 0, 0}, .rootWidth = 13, .middleWidth = 10, .tipWidth = 1, .thickness = 1.5f},
    {.kind = AppendageKind::Pelvic,   .x = 63, .level = 0.86f, .reach = {5.5f, 5, -4}, .rootWidth = 6, .middleWidth = 4, .tipWidth = 0.8f, .thickness = 0.9f}};
inline constexpr StyleFacts DuskSharkStyles[]{
    {.name = "Slate", .tint = {0.46f, 0.5f, 0.54f}},
    {.name = "Dusk",  .tint = {0.27f, 0.3f, 0.36f}},
    {.name = "Chalk", .tint = {0.97f, 0.96f, 0.93f}},
    {.name = "Coal",  .tint = {0.03f, 0.03f, 0.04f}},
    {.name = "Straw", .tint = {0.8f, 0.8f, 0.55f}}};
inline constexpr MarkingFacts DuskSharkMarkings[]{
    {.group = MarkingGroup::Base,     .shape = Patch{{44, 0.05f}, {130, 20}}, .mask = Mask::Glow, .style = "Dusk", .drift = {.growth = 0.2f}},
    {.group = MarkingGroup::Mixed,    .shape = Area{{{0, 0.7f}, {22, 0.66f}, {50, 0.68f}, {90, 0.72f}, {90, 1.1f}, {45, 1.08f}, {0, 1.3f}}, 1.8f}, .style = "Chalk"},
    {.group = MarkingGroup::Variant,  .shape = Line{{{36, 0.5f}, {55, 0.54f}, {74, 0.66f}}, 2.6f}, .style = "Chalk", .opacity = 0.7f},
    {.group = MarkingGroup::Dominant, .shape = Patch{{56, -0.62f}, {16, 11}}, .style = "Coal"},
    {.group = MarkingGroup::Dominant, .shape = Patch{{125, -2.6f}, {16, 20}}, .style = "Coal"},

    {.on = On::Appendages, .shape = Patch{{1, 0}, {11, 11}}, .style = "Coal", .blur = 0.2f}};
inline constexpr ScaleFacts DuskSharkScales[]{{.shape = ScaleShape::Pointed, .columns = 70, .rows = 36, .from = 12, .relief = 0.05f, .rims = {0, 0, 0, 0.04f}}};

/// A small grey hunter with stiff, black-tipped fins, five gill slits and rows of teeth.
inline constexpr SpeciesFacts DuskShark{
    .name = "DuskShark", .family = FishFamily::Other, .suitedWaters = SuitedWaters::Salt, .bodySize = 30,
    .back      = {.bluntness = 0.16f, .peak = {40, -10}, .waist = {92, -2.8f}, .end = -2.8f, .fullness = 0.36f},
    .belly     = {.bluntness = 0.3f,  .peak = {38, 9.5f}, .waist = {92, 2.8f}, .end = 2.8f},
    .halfWidth = {.bluntness = 0.6f,  .peak = {30, 8},   .waist = {90, 1.8f},  .end = 0},
    .sections = DuskSharkSections, .tailRounding = 0, .headEnd = 30,
    .mouth = {.corner = {13.5f, 2.8f}, .direction = {-1, 0.14f}, .lips = 5, .swelling = 0.15f, .opening = 22,
              .upperTeeth = ToothRow{.startFraction = 0.25f, .endFraction = 0.95f, .rimPull = 0.1f, .backOffset = 0.2f, .lengthMin = 0.7f, .lengthMax = 0.95f,
                                     .widthMin = 0.25f, .widthMax = 0.3f, .count = 8},
              .lowerTeeth = ToothRow{.startFraction = 0.25f, .endFraction = 0.95f, .rimPull = 0.15f, .backOffset = 0.2f, .lengthMin = 0.6f, .lengthMax = 0.8f,
                                     .directionMin = {0, -1, 0}, .directionMax = {0, -1, 0}, .count = 8}},
    .eye = {.centre = {10, -1.2f}, .radius = 1.3f},
    .gills = {.count = 5, .x = 20, .depth = 1.2f, .from = 0.34f, .to = 0.7f},
    .appendages = DuskSharkAppendages,
    .skin = {.styles = DuskSharkStyles, .sheen = {0.35f, 0.1f}, .velvet = 0.4f, .markings = DuskSharkMarkings, .scales = DuskSharkScales,
             .iris = "Straw", .gillLine = {0.05f, 0.05f, 0.08f, 0.45f}},
    .swimming = {.segmentCount = 7, .swingBudget = 300, .wiggleAmplitude = 3, .stride = 0.08f},
    .temperament = {.paceTrait = 0.6f, .schoolTrait = 0.1f, .huntTrait = 0.9f, .grazeTrait = 0, .activityTrait = 1,
                    .exploreTrait = 0, .surfaceTrait = 0.2f, .comparisonTrait = 0.95f},
    .homelands = Homeland::Caribbean | Homeland::IndianOcean | Homeland::Pacific,
    .biotopes = Biotope::Reef | Biotope::Lagoon | Biotope::OpenSea,
    .habitat = {.phRange = {7.8f, 8.5f}, .temperatureRange = {22, 29}, .gravityRange = {1.019f, 1.027f},
                .carbonateHardnessRange = {7, 13}, .paceCode = PaceCode::Average, .toleranceValue = 0.1f, .isPredator = true}};
// clang-format on

}
