#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game::species {

// clang-format off
inline constexpr SectionFacts SilkFighterSections[]{
    {.x = 10, .widestLevel = 0.45f, .backRoundness = 0.65f, .bellyRoundness = 0.55f},
    {.x = 45, .widestLevel = 0.42f, .backRoundness = 0.52f, .bellyRoundness = 0.35f},
    {.x = 85, .widestLevel = 0.5f,  .backRoundness = 0.35f, .bellyRoundness = 0.3f}};
inline constexpr FinFacts SilkFighterFins[]{
    {.kind = FinKind::Dorsal,   .from = 54,    .to = 82,    .firstRay = {3, -17},  .lastRay = {28, -17}, .between = {32, 43, 48, 45}, .stiffness = 0.4f},
    {.kind = FinKind::Caudal,   .from = 94,    .to = 94,    .firstRay = {16, -31}, .lastRay = {16, 31},  .between = {53, 61, 63, 64, 63, 62, 54}, .stiffness = 0.3f},
    {.kind = FinKind::Anal,     .from = 41,    .to = 90,    .firstRay = {6, 20},   .lastRay = {22, 30},  .between = {31, 38, 43, 48, 48}, .stiffness = 0.35f},
    {.kind = FinKind::Pelvic,   .from = 29,    .to = 34,    .firstRay = {9, 39},   .lastRay = {6, 11},   .bulge = 2, .stiffness = 0.5f},
    {.kind = FinKind::Pectoral, .from = 0.56f, .to = 0.72f, .firstRay = {44, -14}, .lastRay = {34, 26},  .bulge = 14, .x = 29}};
inline constexpr StyleFacts SilkFighterStyles[]{
    {.name = "Royal",    .tint = {0.08f, 0.16f, 0.85f}, .variety = 0.04f},
    {.name = "Midnight", .tint = {0.04f, 0.03f, 0.16f}},
    {.name = "Teal",     .tint = {0.05f, 0.7f, 0.95f}},
    {.name = "Violet",   .tint = {0.42f, 0.12f, 0.85f}},
    {.name = "Crimson",  .tint = {1, 0.06f, 0.16f}, .variety = 0.03f},
    {.name = "Wine",     .tint = {0.42f, 0.01f, 0.16f}},
    {.name = "Ice",      .tint = {0.75f, 0.88f, 1}}};
inline constexpr MarkingFacts SilkFighterMarkings[]{
    {.group = MarkingGroup::Base,    .shape = Patch{{6, 0.4f}, {70, 70}},   .mask = Mask::Glow, .style = "Midnight", .sheen = {{0.5f}}},
    {.group = MarkingGroup::Base,    .shape = Patch{{50, 1}, {130, 22}},    .mask = Mask::Glow, .style = "Midnight", .opacity = 0.7f},
    {.group = MarkingGroup::Mixed,   .shape = Patch{{58, 0.36f}, {84, 22}}, .mask = Mask::Glow, .style = "Teal", .opacity = 0.8f, .sheen = {{1, 0.7f, 0.3f}}, .drift = {.growth = 0.2f, .style = "Violet"}},
    {.group = MarkingGroup::Variant, .shape = Patch{{21, 0.74f}, {13, 16}}, .mask = Mask::Glow, .style = "Crimson", .opacity = 0.8f},
    {.group = MarkingGroup::Accent,  .shape = Patch{{101, 0.5f}, {50, 64}}, .mask = Mask::Glow, .style = "Royal"},

    {.on = On::Caudal,            .shape = Patch{{0.5f, 0.05f}, {108, 116}}, .mask = Mask::Glow, .style = "Royal", .finOpacity = 1, .drift = {.growth = 0.2f}},
    {.on = On::Dorsal,            .shape = Patch{{0.55f, 0}, {84, 76}},      .mask = Mask::Glow, .style = "Royal", .finOpacity = 1},
    {.on = On::Anal,              .shape = Patch{{0.55f, 0}, {120, 66}},     .mask = Mask::Glow, .style = "Royal", .finOpacity = 1},
    {.on = On::Dorsal | On::Caudal | On::Anal, .shape = Band{.mode = BandMode::Flared, .count = 11, .gap = 1.5f}, .style = "Violet", .opacity = 0.25f, .sheen = {{1, 0.6f, 0.3f}}},
    {.on = On::Dorsal | On::Caudal | On::Anal, .shape = Band{.count = 32, .depth = 1.2f, .from = 0.02f, .to = 0.98f}, .style = "Ice", .opacity = 0.7f, .finOpacity = 0.6f},
    {.on = On::Pelvic,            .shape = Patch{{0, 1}, {16, 22}},          .mask = Mask::Glow, .style = "Ice"}};
inline constexpr ScaleFacts SilkFighterScales[]{{.columns = 20, .rows = 12, .from = 22, .relief = 0.35f, .rims = {0.01f, 0, 0.12f, 0.45f}}};

/// A slow, proud loner in blue, with crimson fins as large as itself.
inline constexpr SpeciesFacts SilkFighter{
    .name = "SilkFighter", .family = FishFamily::Gourami, .suitedWaters = SuitedWaters::Fresh, .bodySize = 6,
    .back      = {.bluntness = 0.25f, .peak = {44, -11.5f}, .waist = {87, -5.8f}, .end = -4.6f},
    .belly     = {.bluntness = 0.5f,  .peak = {38, 16.5f},  .waist = {87, 8.8f}, .end = 6.6f},
    .halfWidth = {.bluntness = 0.65f, .peak = {26, 8},      .waist = {86, 2.4f}, .end = 0},
    .sections = SilkFighterSections, .headEnd = 29,
    .mouth = {.corner = {4.4f, 2.6f}, .direction = {-1, -0.7f}, .lips = 16, .swelling = 0.4f, .opening = 30},
    .eye = {.centre = {11.5f, 0.8f}, .radius = 3.3f},
    .gills = {.x = 20, .depth = 6, .from = 0.22f, .to = 0.92f},
    .fins = SilkFighterFins,
    .skin = {.styles = SilkFighterStyles, .sheen = {0.8f, 0.5f, 0.12f}, .markings = SilkFighterMarkings, .scales = SilkFighterScales,
             .membrane = {.style = "Crimson", .opacity = 0.75f, .rayStyle = "Wine", .rayOpacity = 0.95f, .rayGap = 5.5f}, .iris = "Teal"},
    .swimming = {.segmentCount = 6, .swingBudget = 200, .wiggleAmplitude = 3, .stride = 0.2f},
    .temperament = {.paceTrait = 0.25f, .schoolTrait = 0, .huntTrait = 0.45f, .grazeTrait = 0.05f, .activityTrait = 0.4f,
                    .exploreTrait = 0.15f, .surfaceTrait = 0, .comparisonTrait = 0.7f},
    .homelands = Homeland::SoutheastAsia, .biotopes = Biotope::StillWater,
    .habitat = {.phRange = {6.5f, 8}, .temperatureRange = {21, 30}, .generalHardnessRange = {2, 20},
                .carbonateHardnessRange = {1, 14}, .paceCode = PaceCode::Hardy, .toleranceValue = 0.12f}};
// clang-format on

}
