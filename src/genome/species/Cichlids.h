#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts CichlidSections[]{
    {.x = 6,  .widestLevel = 0.5f, .backRoundness = 0.5f,  .bellyRoundness = 0.5f},
    {.x = 40, .widestLevel = 0.5f, .backRoundness = 0.25f, .bellyRoundness = 0.25f, .flankRoundness = 0.45f},
    {.x = 92, .widestLevel = 0.5f, .backRoundness = 0.3f,  .bellyRoundness = 0.3f}};

inline constexpr FinFacts MoonAngelFins[]{
    {.kind = FinKind::Dorsal,   .from = 46,    .to = 91,   .firstRay = {50, -60}, .lastRay = {9, -6}, .between = {56, 38, 27, 19}, .stiffness = 0.8f},
    {.kind = FinKind::Caudal,   .from = 96,    .to = 96,   .firstRay = {42, -22}, .lastRay = {42, 22}, .between = {34, 31, 31, 31, 34}, .stiffness = 0.6f},
    {.kind = FinKind::Anal,     .from = 52,    .to = 91,   .firstRay = {48, 56},  .lastRay = {9, 6},  .between = {52, 36, 26, 18}, .stiffness = 0.8f},
    {.kind = FinKind::Pectoral, .from = 0.57f, .to = 0.64f, .firstRay = {32, -6}, .lastRay = {20, 12}, .bulge = 5, .x = 34}};
inline constexpr AppendageFacts MoonAngelAppendages[]{
    {.kind = AppendageKind::FinChain, .x = 35, .level = 0.94f, .reach = {34, 68, -4}, .bend = {-7, 3, 0},
     .rootWidth = 4.4f, .middleWidth = 2, .tipWidth = 0.6f, .thickness = 1}};
inline constexpr StyleFacts MoonAngelStyles[]{
    {.name = "Silver", .tint = {0.9f, 0.9f, 0.86f}},
    {.name = "Gold",   .tint = {0.95f, 0.66f, 0.2f}},
    {.name = "Ink",    .tint = {0.04f, 0.04f, 0.06f}},
    {.name = "Smoke",  .tint = {0.3f, 0.3f, 0.32f}},
    {.name = "Red",    .tint = {0.9f, 0.2f, 0.08f}},
    {.name = "Mist",   .tint = {0.7f, 0.82f, 0.9f}}};
inline constexpr MarkingFacts MoonAngelMarkings[]{
    {.group = MarkingGroup::Base,        .shape = Patch{{32, 0.02f}, {84, 50}, -30}, .mask = Mask::Glow, .style = "Gold", .drift = {.growth = 0.25f}},
    {.group = MarkingGroup::Accent,      .shape = Patch{{22, 0.66f}, {20, 24}}, .mask = Mask::Glow, .style = "Mist", .sheen = {{1, 1, 0.5f}}},
    {.group = MarkingGroup::Variant,     .shape = Area{{{26, -0.05f}, {18, 0.25f}, {14.5f, 0.55f}, {19, 1}, {18, 0.6f}, {21, 0.3f}, {29, -0.05f}}, 1.8f}, .style = "Ink", .sheen = {{0.3f}}},
    {.group = MarkingGroup::Mixed,       .shape = Area{{{44, -0.05f}, {40, 0.4f}, {43, 0.95f}, {44.5f, 0.45f}, {50, -0.05f}}, 2.2f}, .style = "Ink", .sheen = {{0.3f}}},
    {.group = MarkingGroup::Mixed,       .shape = Area{{{66, -0.1f}, {66, 0.5f}, {67, 1.1f}, {76, 1.1f}, {73, 0.5f}, {76, -0.1f}}, 2.4f}, .style = "Ink", .sheen = {{0.3f}}},
    {.group = MarkingGroup::FirstDetail, .shape = Patch{{57, 0.26f}, {5, 40}}, .mask = Mask::Bar, .style = "Smoke", .opacity = 0.4f, .dropChance = 0.3f},
    {.group = MarkingGroup::Accent,      .shape = Patch{{95, 0.5f}, {6, 28}},  .mask = Mask::Bar, .style = "Ink", .sheen = {{0.3f}}},

    {.on = On::Dorsal | On::Anal, .shape = Area{{{0.42f, 0}, {0.12f, 0.5f}, {0.04f, 0.95f}, {0.22f, 0.8f}, {0.5f, 0.5f}, {0.64f, 0}}, 3}, .style = "Ink"},
    {.on = On::Dorsal,            .shape = Patch{{0, 0.1f}, {26, 40}, 40}, .mask = Mask::Glow, .style = "Gold"},
    {.on = On::Caudal,            .shape = Line{{{0, 0.35f}, {0.5f, 0.45f}, {1, 0.35f}}, 3}, .style = "Smoke"},
    {.on = On::Caudal,            .shape = Line{{{0, 0.55f}, {0.5f, 0.72f}, {1, 0.55f}}, 3}, .style = "Smoke"}};
inline constexpr ScaleFacts MoonAngelScales[]{{.columns = 32, .rows = 38, .from = 30, .relief = 0.18f, .rims = {0.1f, 0.1f, 0.1f, 0.1f}}};

/// A silver diamond with black bars, taller than it is long, that trails two feelers.
inline constexpr SpeciesFacts MoonAngel{
    .name = "MoonAngel", .family = FishFamily::Cichlid, .suitedWaters = SuitedWaters::Fresh, .bodySize = 8,
    .back      = {.bluntness = 0.06f, .peak = {56, -38}, .waist = {95, -6.5f}, .end = -6.8f, .wedge = 0.62f, .fullness = 0.48f},
    .belly     = {.bluntness = 0.12f, .peak = {54, 38},  .waist = {95, 6.5f},  .end = 6.8f,  .wedge = 0.55f, .fullness = 0.48f},
    .halfWidth = {.bluntness = 0.5f,  .peak = {30, 7.4f}, .waist = {90, 2},    .end = 0},
    .sections = CichlidSections, .headEnd = 34, .pivotX = 48, .ringPointPercent = 65,
    .mouth = {.corner = {5, 1}, .direction = {-1, -0.25f}, .lips = 14, .swelling = 0.4f},
    .eye = {.centre = {17, -3}, .radius = 4.4f, .flatness = 1.6f},
    .gills = {.x = 25, .depth = 6, .from = 0.34f, .to = 0.86f},
    .fins = MoonAngelFins, .appendages = MoonAngelAppendages,
    .skin = {.styles = MoonAngelStyles, .sheen = {0.7f, 0.7f, 0.1f}, .markings = MoonAngelMarkings, .scales = MoonAngelScales,
             .membrane = {.style = "Mist", .opacity = 0.45f, .rayStyle = "Silver", .rayOpacity = 0.65f, .rayGap = 2.6f}, .iris = "Red", .gillLine = {0.2f, 0.2f, 0.2f, 0.2f}},
    .swimming = {.segmentCount = 4, .swingBudget = 160, .wiggleAmplitude = 3, .stride = 0.15f},
    .temperament = {.paceTrait = 0.25f, .schoolTrait = 0.4f, .huntTrait = 0.3f, .grazeTrait = 0.15f, .activityTrait = 0.35f,
                    .exploreTrait = 0.3f, .surfaceTrait = 0.15f, .comparisonTrait = 0.55f},
    .homelands = Homeland::SouthAmerica, .biotopes = Biotope::River | Biotope::StillWater,
    .habitat = {.phRange = {6.8f, 7.8f}, .temperatureRange = {21, 30}, .generalHardnessRange = {2, 16},
                .carbonateHardnessRange = {1, 10}, .paceCode = PaceCode::Average, .toleranceValue = 0.1f}};

inline constexpr FinFacts SunDiscusFins[]{
    {.kind = FinKind::Dorsal,   .from = 34,    .to = 94,    .firstRay = {2, -2.5f}, .lastRay = {8, -3},  .between = {9, 12, 15, 19, 22, 20}, .stiffness = 0.9f},
    {.kind = FinKind::Caudal,   .from = 96,    .to = 96,    .firstRay = {20, -9},   .lastRay = {20, 9},  .between = {25, 26, 25}},
    {.kind = FinKind::Anal,     .from = 46,    .to = 94,    .firstRay = {2, 3},     .lastRay = {8, 3},   .between = {10, 14, 18, 21, 19}, .stiffness = 0.9f},
    {.kind = FinKind::Pelvic,   .from = 30,    .to = 35,    .firstRay = {14, 28},   .lastRay = {6, 7},   .bulge = 1},
    {.kind = FinKind::Pectoral, .from = 0.56f, .to = 0.62f, .firstRay = {24, -5},   .lastRay = {16, 10}, .bulge = 5, .x = 31}};
inline constexpr StyleFacts SunDiscusStyles[]{
    {.name = "Rust",      .tint = {0.85f, 0.17f, 0.04f}, .variety = 0.025f},
    {.name = "Saffron",   .tint = {1, 0.68f, 0.1f}},
    {.name = "Turquoise", .tint = {0.12f, 0.85f, 0.88f}},
    {.name = "Ripples",   .tint = {0.12f, 0.85f, 0.88f, 0}, .variety = 0.03f, .pattern = Mask::Stripes, .patternTint = {0.12f, 0.85f, 0.88f},
                          .tile = {22, 22}, .orientation = TextureOrientation::QuarterTurn},
    {.name = "Umber",     .tint = {0.25f, 0.06f, 0.04f}},
    {.name = "Red",       .tint = {0.95f, 0.08f, 0.05f}}};
inline constexpr MarkingFacts SunDiscusMarkings[]{
    {.group = MarkingGroup::Undercoat,    .shape = Patch{{14, 0.56f}, {96, 90}}, .mask = Mask::Glow, .style = "Saffron", .drift = {.growth = 0.25f}},
    {.group = MarkingGroup::Mixed,        .shape = Area{{{40, 0.5f}, {22, 0}, {55, -0.1f}, {88, 0}, {90, 0.5f}, {88, 1}, {55, 1.1f}, {30, 1}}, 20}, .style = "Ripples"},
    {.group = MarkingGroup::Variant,      .shape = Line{{{6, 0.6f}, {14, 0.66f}, {26, 0.6f}}, 2.4f}, .style = "Turquoise", .sheen = {{1, 0.6f, 0.3f}}},
    {.group = MarkingGroup::Variant,      .shape = Line{{{7, 0.76f}, {15, 0.79f}, {26, 0.72f}}, 2.4f}, .style = "Turquoise", .sheen = {{1, 0.6f, 0.3f}}},
    {.group = MarkingGroup::Accent,       .shape = Patch{{96, 0.5f}, {6, 24}}, .mask = Mask::Bar, .style = "Umber", .opacity = 0.6f, .dropChance = 0.4f},
    {.group = MarkingGroup::Accent,       .shape = Patch{{102, 0.5f}, {20, 50}}, .mask = Mask::Glow, .style = "Rust"},

    {.on = On::Dorsal | On::Anal, .shape = Patch{{0.6f, 0.4f}, {130, 110}}, .style = "Ripples", .opacity = 0.8f},
    {.on = On::Dorsal | On::Anal, .shape = Band{.count = 24, .depth = 3}, .style = "Red"},
    {.on = On::Pelvic,            .shape = Band{.mode = BandMode::Flared, .count = 2, .gap = 2}, .style = "Turquoise"},
    {.on = On::Caudal | On::Pectoral, .shape = Patch{{0.5f, 1}, {44, 70}}, .mask = Mask::Glow, .style = "Saffron", .finOpacity = 0.3f}};
inline constexpr ScaleFacts SunDiscusScales[]{{.columns = 36, .rows = 46, .from = 28, .relief = 0.15f, .rims = {0.2f, 0.03f, 0, 0.1f}}};

/// A calm, round plate of rust and gold under turquoise ripples.
inline constexpr SpeciesFacts SunDiscus{
    .name = "SunDiscus", .family = FishFamily::Cichlid, .suitedWaters = SuitedWaters::Fresh, .bodySize = 14,
    .back      = {.bluntness = 0.38f, .peak = {50, -43}, .waist = {95, -7}, .end = -7.2f, .wedge = 0.42f, .fullness = 0.6f},
    .belly     = {.bluntness = 0.3f,  .peak = {51, 40},  .waist = {95, 7},  .end = 7.2f,  .wedge = 0.42f, .fullness = 0.6f},
    .halfWidth = {.bluntness = 0.55f, .peak = {32, 8},   .waist = {92, 2},  .end = 0},
    .sections = CichlidSections, .headEnd = 32, .pivotX = 48, .ringPointPercent = 65,
    .mouth = {.corner = {3.6f, 0.8f}, .direction = {-1, -0.25f}, .lips = 20, .swelling = 0.6f},
    .eye = {.centre = {14.5f, -6}, .radius = 3.8f, .flatness = 1.5f},
    .gills = {.x = 22, .depth = 6, .from = 0.36f, .to = 0.82f},
    .fins = SunDiscusFins,
    .skin = {.styles = SunDiscusStyles, .sheen = {0.6f, 0.45f, 0.06f}, .markings = SunDiscusMarkings, .scales = SunDiscusScales,
             .membrane = {.opacity = 0.7f, .rayOpacity = 0.9f}, .iris = "Red", .gillLine = {0.35f, 0.08f, 0.02f, 0.3f}},
    .swimming = {.segmentCount = 4, .swingBudget = 150, .wiggleAmplitude = 2, .stride = 0.13f},
    .temperament = {.paceTrait = 0.2f, .schoolTrait = 0.6f, .huntTrait = 0.1f, .grazeTrait = 0.4f, .activityTrait = 0.3f,
                    .exploreTrait = 0.2f, .surfaceTrait = 0.25f, .comparisonTrait = 0.45f},
    .homelands = Homeland::SouthAmerica, .biotopes = Biotope::River | Biotope::StillWater,
    .habitat = {.phRange = {6.5f, 7.5f}, .temperatureRange = {21, 31}, .generalHardnessRange = {1, 12},
                .carbonateHardnessRange = {0.5f, 9}, .paceCode = PaceCode::Delicate, .toleranceValue = 0.05f}};
// clang-format on

}
