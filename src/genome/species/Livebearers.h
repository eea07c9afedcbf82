#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts VeilGuppySections[]{
    {.x = 8,  .widestLevel = 0.4f,  .backRoundness = 0.75f, .bellyRoundness = 0.5f},
    {.x = 38, .widestLevel = 0.52f, .backRoundness = 0.5f,  .bellyRoundness = 0.55f},
    {.x = 80, .widestLevel = 0.5f,  .backRoundness = 0.4f,  .bellyRoundness = 0.35f}};
inline constexpr FinFacts VeilGuppyFins[]{
    {.kind = FinKind::Dorsal,   .from = 52,    .to = 66,    .firstRay = {6, -10},  .lastRay = {28, -5}, .between = {21, 34, 42}, .stiffness = 0.45f},
    {.kind = FinKind::Caudal,   .from = 95,    .to = 95,    .firstRay = {42, -33}, .lastRay = {42, 35}, .between = {64, 66, 67, 66, 67, 65}, .stiffness = 0.35f},
    {.kind = FinKind::Anal,     .from = 49,    .to = 54,    .firstRay = {19, 6},   .lastRay = {9, 0.5f}, .bulge = 1},
    {.kind = FinKind::Pelvic,   .from = 39,    .to = 42,    .firstRay = {9, 7},    .lastRay = {6, 1.5f}, .bulge = 1},
    {.kind = FinKind::Pectoral, .from = 0.52f, .to = 0.68f, .firstRay = {56, -14}, .lastRay = {36, 24}, .bulge = 12, .x = 27}};
inline constexpr StyleFacts VeilGuppyStyles[]{
    {.name = "Champagne", .tint = {0.82f, 0.8f, 0.66f}, .variety = 0.03f},
    {.name = "Olive",     .tint = {0.3f, 0.32f, 0.18f}},
    {.name = "Jade",      .tint = {0.1f, 0.85f, 0.62f}},
    {.name = "Cobalt",    .tint = {0.08f, 0.25f, 0.95f}},
    {.name = "Flame",     .tint = {1, 0.3f, 0.04f}, .variety = 0.04f},
    {.name = "Lemon",     .tint = {1, 0.85f, 0.15f}},
    {.name = "Ink",       .tint = {0.03f, 0.03f, 0.1f}},
    {.name = "Leopard",   .tint = {0.03f, 0.03f, 0.1f, 0}, .pattern = Mask::Dots, .patternTint = {0.03f, 0.03f, 0.1f}, .tile = {30, 26}},
    {.name = "Glass",     .tint = {0.85f, 0.88f, 0.85f}}};
inline constexpr MarkingFacts VeilGuppyMarkings[]{
    {.group = MarkingGroup::Base,         .shape = Patch{{26, 0}, {110, 26}},     .mask = Mask::Glow, .style = "Olive"},
    {.group = MarkingGroup::Undercoat,    .shape = Patch{{54, 0.45f}, {56, 34}},  .mask = Mask::Glow, .style = "Jade", .sheen = {{1, 0.7f, 0.4f}}},
    {.group = MarkingGroup::Accent,       .shape = Area{{{72, 0.5f}, {80, -0.1f}, {104, -0.1f}, {104, 1.1f}, {78, 1.1f}}, 14}, .style = "Cobalt", .sheen = {{0.9f, 0.6f, 0.3f}}},
    {.group = MarkingGroup::Mixed,        .shape = Patch{{62, 0.66f}, {20, 10}},  .mask = Mask::Blotch, .style = "Flame", .drift = {.shift = {4, 0}, .growth = 0.25f, .style = "Lemon"}},
    {.group = MarkingGroup::Mixed,        .shape = Patch{{38, 0.42f}, {13, 8}},   .mask = Mask::Blotch, .style = "Flame", .drift = {.shift = {-2, 1}, .growth = 0.25f}},
    {.group = MarkingGroup::FirstDetail,  .shape = Patch{{49, 0.42f}, {6.5f, 6}}, .style = "Ink", .dropChance = 0.2f, .drift = {.shift = {2, 1}}},

    {.on = On::Caudal,              .shape = Area{{{0, 0}, {-0.1f, 1.2f}, {0.3f, 1.2f}, {0.7f, 1.2f}, {1.1f, 1.2f}, {1, 0}}, 12}, .style = "Flame"},
    {.on = On::Dorsal,              .shape = Patch{{0.6f, 0.7f}, {70, 44}},  .mask = Mask::Glow, .style = "Flame"},
    {.on = On::Caudal,              .shape = Patch{{0.5f, 0.36f}, {74, 96}}, .mask = Mask::Glow, .style = "Lemon"},
    {.on = On::Dorsal,              .shape = Patch{{0.5f, 0.3f}, {34, 20}},  .mask = Mask::Glow, .style = "Lemon"},
    {.on = On::Caudal,              .shape = Patch{{0.5f, 0.4f}, {86, 110}}, .mask = Mask::Glow, .style = "Leopard", .finOpacity = 0.95f},
    {.on = On::Caudal,              .shape = Patch{{0.5f, 0.04f}, {44, 46}}, .mask = Mask::Glow, .style = "Cobalt", .finOpacity = 1},
    {.on = On::Caudal | On::Dorsal, .shape = Band{.mode = BandMode::Flared, .count = 16, .gap = 2}, .style = "Flame", .opacity = 0.3f},
    {.on = On::Caudal | On::Dorsal, .shape = Band{.count = 24, .depth = 2, .from = 0.03f, .to = 0.97f}, .style = "Cobalt", .opacity = 0.85f}};
inline constexpr ScaleFacts VeilGuppyScales[]{{.columns = 18, .rows = 10, .from = 24, .rims = {0.05f, 0.08f, 0.05f, 0.24f}}};

/// A tiny, restless fish of the surface behind which a spotted veil billows.
inline constexpr SpeciesFacts VeilGuppy{
    .name = "VeilGuppy", .family = FishFamily::Livebearer, .suitedWaters = SuitedWaters::Fresh | SuitedWaters::Salt, .bodySize = 3,
    .back      = {.bluntness = 0.25f, .peak = {48, -10}, .waist = {86, -5.6f}, .end = -6.4f},
    .belly     = {.bluntness = 0.45f, .peak = {35, 16},  .waist = {84, 8.4f},  .end = 9, .fullness = 0.3f},
    .halfWidth = {.bluntness = 0.7f,  .peak = {29, 7.6f}, .waist = {86, 2.4f}, .end = 0},
    .sections = VeilGuppySections, .headEnd = 27,
    .mouth = {.corner = {4, 2}, .direction = {-1, -0.6f}, .lips = 14, .opening = 28},
    .eye = {.centre = {11.5f, 1.2f}, .radius = 3.9f, .flatness = 1.5f},
    .gills = {.x = 19.5f, .depth = 4.5f, .from = 0.24f, .to = 0.86f},
    .fins = VeilGuppyFins,
    .skin = {.styles = VeilGuppyStyles, .sheen = {0.7f, 0.6f, 0.15f}, .markings = VeilGuppyMarkings, .scales = VeilGuppyScales,
             .membrane = {.style = "Glass", .opacity = 0.25f, .rayOpacity = 0.5f, .rayGap = 3}, .iris = "Glass"},
    .swimming = {.segmentCount = 5, .swingBudget = 190, .wiggleAmplitude = 6, .stride = 0.4f},
    .temperament = {.paceTrait = 0.5f, .schoolTrait = 0, .huntTrait = 0.05f, .grazeTrait = 0.35f, .activityTrait = 0.9f,
                    .exploreTrait = 0.2f, .surfaceTrait = 0, .comparisonTrait = 0.1f},
    .homelands = Homeland::SouthAmerica | Homeland::Caribbean, .biotopes = Biotope::Stream | Biotope::StillWater,
    .habitat = {.phRange = {6.5f, 8.5f}, .temperatureRange = {18, 29},
                .carbonateHardnessRange = {3, 20}, .paceCode = PaceCode::VeryHardy, .toleranceValue = 0.15f}};
// clang-format on

}
