#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts SapphireTangSections[]{
    {.x = 6,  .widestLevel = 0.55f, .backRoundness = 0.5f,  .bellyRoundness = 0.5f},
    {.x = 40, .widestLevel = 0.5f,  .backRoundness = 0.3f,  .bellyRoundness = 0.3f},
    {.x = 90, .widestLevel = 0.5f,  .backRoundness = 0.35f, .bellyRoundness = 0.35f}};
inline constexpr FinFacts SapphireTangFins[]{
    {.kind = FinKind::Dorsal,   .from = 23,    .to = 89,    .firstRay = {2, -2.5f}, .lastRay = {5, -2.5f}, .between = {7, 8, 8.5f, 9.5f, 11, 11.5f}, .stiffness = 0.9f},
    {.kind = FinKind::Caudal,   .from = 95,    .to = 95,    .firstRay = {29, -15},  .lastRay = {29, 15},   .between = {27, 25, 27}, .stiffness = 0.85f},
    {.kind = FinKind::Anal,     .from = 44,    .to = 89,    .firstRay = {2, 2.5f},  .lastRay = {5, 2.5f},  .between = {7.5f, 9, 10, 11}, .stiffness = 0.9f},
    {.kind = FinKind::Pelvic,   .from = 29,    .to = 33,    .firstRay = {10, 11},   .lastRay = {6, 3},     .bulge = 0.5f},
    {.kind = FinKind::Pectoral, .from = 0.56f, .to = 0.65f, .firstRay = {44, -12},  .lastRay = {18, 12},   .bulge = 5, .x = 29}};
inline constexpr StyleFacts SapphireTangStyles[]{
    {.name = "Sapphire", .tint = {0.05f, 0.22f, 1}},
    {.name = "Azure",    .tint = {0.15f, 0.5f, 1}},
    {.name = "Cobalt",   .tint = {0.08f, 0.34f, 1}},
    {.name = "Deep",     .tint = {0.02f, 0.08f, 0.55f}},
    {.name = "Night",    .tint = {0.01f, 0.015f, 0.08f}},
    {.name = "Lemon",    .tint = {1, 0.82f, 0.04f}},
    {.name = "Amber",    .tint = {0.95f, 0.6f, 0.02f}}};
inline constexpr MarkingFacts SapphireTangMarkings[]{
    {.group = MarkingGroup::Base,    .shape = Patch{{45, 0}, {130, 34}},     .mask = Mask::Glow, .style = "Deep", .opacity = 0.9f},
    {.group = MarkingGroup::Base,    .shape = Patch{{36, 0.95f}, {110, 46}}, .mask = Mask::Glow, .style = "Cobalt", .opacity = 0.9f},
    {.group = MarkingGroup::Variant, .shape = Area{{{15, 0.3f}, {30, 0.13f}, {62, 0.08f}, {99, 0}, {97, 0.95f}, {68, 0.62f}, {42, 0.52f}, {33, 0.31f}}, 2.6f, 4}, .style = "Night"},
    {.group = MarkingGroup::Variant, .shape = Area{{{41, 0.33f}, {50, 0.24f}, {70, 0.27f}, {66, 0.4f}, {50, 0.43f}}, 2.4f, 3}, .style = "Sapphire"},
    {.group = MarkingGroup::Accent,  .shape = Area{{{78, 0.5f}, {90, 0.3f}, {103, 0.08f}, {103, 0.92f}, {90, 0.7f}}, 1.6f, 3}, .style = "Lemon"},
    {.group = MarkingGroup::Accent,  .shape = Patch{{101, 0.5f}, {24, 18}},  .mask = Mask::Glow, .style = "Lemon"},
    {.group = MarkingGroup::Mixed,   .shape = Patch{{12, 0.45f}, {34, 34}}, .mask = Mask::Glow, .style = "Azure", .opacity = 0.6f, .drift = {.growth = 0.3f}},

    {.on = On::Dorsal | On::Anal, .shape = Band{.count = 30, .depth = 3}, .style = "Night"},
    {.on = On::Caudal,            .shape = Patch{{0.5f, 0.5f}, {90, 90}}, .style = "Lemon", .finOpacity = 0.97f},
    {.on = On::Caudal,            .shape = Band{.mode = BandMode::Flared, .count = 14, .gap = 2}, .style = "Amber", .opacity = 0.5f},
    {.on = On::Caudal,            .shape = Line{{{0, -0.1f}, {0, 0.5f}, {0, 1.1f}}, 7, false}, .style = "Night"},
    {.on = On::Caudal,            .shape = Line{{{1, -0.1f}, {1, 0.5f}, {1, 1.1f}}, 7, false}, .style = "Night"},
    {.on = On::Pectoral,          .shape = Patch{{0.15f, 1}, {44, 36}}, .mask = Mask::Glow, .style = "Lemon"}};
inline constexpr ScaleFacts SapphireTangScales[]{{.shape = ScaleShape::Pointed, .columns = 48, .rows = 44, .from = 26, .relief = 0.2f, .rims = {0, 0.01f, 0.2f, 0.14f}}};

/// A tireless grazer: a deep blue oval with a black swirl and a yellow tail.
inline constexpr SpeciesFacts SapphireTang{
    .name = "SapphireTang", .family = FishFamily::Tang, .suitedWaters = SuitedWaters::Salt, .bodySize = 16,
    .back      = {.bluntness = 0.42f, .peak = {42, -28},  .waist = {94, -6.5f}, .end = -7, .wedge = 0.32f, .fullness = 0.52f},
    .belly     = {.bluntness = 0.28f, .peak = {44, 22},   .waist = {94, 2.5f},  .end = 3,  .wedge = 0.4f,  .fullness = 0.52f},
    .halfWidth = {.bluntness = 0.5f,  .peak = {28, 7.4f}, .waist = {90, 2},     .end = 0},
    .sections = SapphireTangSections, .headEnd = 28, .pivotX = 44, .ringPointPercent = 60,
    .mouth = {.corner = {3.4f, 0.6f}, .direction = {-1, -0.1f}, .lips = 20, .swelling = 0.6f, .opening = 22},
    .eye = {.centre = {14.5f, -10}, .radius = 3.3f},
    .gills = {.x = 21, .depth = 4.5f, .from = 0.4f, .to = 0.84f},
    .fins = SapphireTangFins,
    .skin = {.styles = SapphireTangStyles, .sheen = {0.5f, 0.1f, 0.18f}, .velvet = 0.35f, .markings = SapphireTangMarkings, .scales = SapphireTangScales,
             .membrane = {.opacity = 0.92f, .rayStyle = "Cobalt", .rayOpacity = 1}, .iris = "Azure", .gillLine = {0, 0.02f, 0.25f, 0.35f}},
    .swimming = {.segmentCount = 4, .swingBudget = 180, .wiggleAmplitude = 3.2f, .stride = 0.14f},
    .temperament = {.paceTrait = 0.7f, .schoolTrait = 0.45f, .huntTrait = 0.05f, .grazeTrait = 1, .activityTrait = 0.9f,
                    .exploreTrait = 0.2f, .surfaceTrait = 0.2f, .comparisonTrait = 0.5f},
    .homelands = Homeland::IndianOcean | Homeland::Pacific, .biotopes = Biotope::Reef,
    .habitat = {.phRange = {7.9f, 8.5f}, .temperatureRange = {23, 28}, .gravityRange = {1.019f, 1.027f},
                .carbonateHardnessRange = {7, 13}, .paceCode = PaceCode::Delicate, .toleranceValue = 0.05f}};
// clang-format on

}
