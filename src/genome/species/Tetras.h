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
    {.kind = AppendageKind::Dorsal, .x = 81, .level = 0, .reach = {4.6f, -2.2f, 0}, .bend = {-0.3f, -0.4f, 0},
     .rootWidth = 4.4f, .middleWidth = 4.6f, .tipWidth = 1.6f, .thickness = 0.7f}};
inline constexpr StyleFacts RubyTetraStyles[]{
    {.name = "Ruby",  .tint = {0.93f, 0.2f, 0.13f}, .variety = 0.018f},
    {.name = "Amber", .tint = {1, 0.62f, 0.2f}},
    {.name = "Coral", .tint = {1, 0.4f, 0.3f}},
    {.name = "Olive", .tint = {0.3f, 0.13f, 0.08f}, .pattern = Mask::Speckle, .patternTint = {0.14f, 0.07f, 0.05f}, .tile = {22, 22}},
    {.name = "Pearl", .tint = {0.98f, 0.92f, 0.86f}},
    {.name = "Gold",  .tint = {1, 0.78f, 0.38f}},
    {.name = "Neon",  .tint = {0.25f, 0.9f, 1}},
    {.name = "Ink",   .tint = {0.04f, 0.03f, 0.06f}}};
inline constexpr MarkingFacts RubyTetraMarkings[]{
    {.group = MarkingGroup::Undercoat,    .shape = Patch{{22, 0.62f}, {84, 52}},    .mask = Mask::Glow, .style = "Amber", .opacity = 0.85f},
    {.group = MarkingGroup::Base,         .shape = Patch{{30, 0.93f}, {78, 40}},    .mask = Mask::Glow, .style = "Pearl", .sheen = {{0.7f, 0.8f, 0.12f}}},
    {.group = MarkingGroup::Base,         .shape = Patch{{34, -0.02f}, {150, 36}},  .mask = Mask::Glow, .style = "Olive"},
    {.group = MarkingGroup::Base,         .shape = Patch{{7, 0.05f}, {44, 24}, -12}, .mask = Mask::Glow, .style = "Olive", .opacity = 0.9f},
    {.group = MarkingGroup::Accent,       .shape = Line{{{5, 0.62f}, {11, 0.74f}, {17, 0.62f}, {18.5f, 0.3f}}, 1.8f}, .style = "Ruby", .opacity = 0.3f, .relief = -0.6f},
    {.group = MarkingGroup::Accent,       .shape = Patch{{20, 0.62f}, {17, 22}},    .mask = Mask::Glow, .style = "Pearl", .opacity = 0.7f, .sheen = {{0.9f, 1, 0.35f}}},
    {.group = MarkingGroup::Dominant,     .shape = Line{{{26, 0.42f}, {60, 0.45f}, {100, 0.48f}}, 5}, .style = "Neon", .blur = 0.25f, .sheen = {{1, 0.6f, 0.8f}}},
    {.group = MarkingGroup::FirstDetail,  .shape = Patch{{35, 0.44f}, {7, 15}, 8},  .mask = Mask::Bar,  .style = "Ink", .opacity = 0.9f, .blur = 0.2f, .ragged = 0.6f, .sheen = {{0.3f}},
                                          .drift = {.shift = {1.5f, 0}, .growth = 0.25f}},
    {.group = MarkingGroup::Accent,       .shape = Patch{{98, 0.5f}, {19, 9}},      .style = "Ink", .blur = 0.25f, .sheen = {{0.3f}}, .drift = {.growth = 0.3f}},
    {.group = MarkingGroup::Accent,       .shape = Patch{{92, 0.14f}, {16, 6}},     .mask = Mask::Glow, .style = "Gold", .sheen = {{1, 1}}, .drift = {.style = "Amber"}},
    {.group = MarkingGroup::Mixed,        .shape = Area{{{56, 0.82f}, {70, 0.7f}, {86, 0.8f}, {72, 1}}, 5}, .style = "Ruby", .opacity = 0.6f, .dropChance = 0.3f},

    {.on = On::Eye,                          .shape = Patch{{0.5f, 0.92f}, {58, 20}},   .mask = Mask::Glow, .style = "Ruby"},
    {.on = On::Gills,                        .shape = Patch{{0.5f, 0.5f}, {100, 100}},  .mask = Mask::FinRays, .style = "Ruby"},
    {.on = On::Mouth,                        .shape = Patch{{0.6f, 0}, {160, 50}},      .mask = Mask::Glow, .style = "Pearl"},
    {.on = On::Caudal,                       .shape = Patch{{0.5f, 0.1f}, {62, 56}},    .mask = Mask::Glow, .style = "Ruby", .finOpacity = 1},
    {.on = On::Caudal,                       .shape = Patch{{0.5f, 0.2f}, {22, 11}},    .mask = Mask::Glow, .style = "Ink"},
    {.on = On::Dorsal | On::Anal | On::Pelvic, .shape = Patch{{0.4f, 0}, {38, 18}},     .mask = Mask::Glow, .style = "Ruby"},
    {.on = On::Dorsal,                       .shape = Patch{{0.25f, 0.58f}, {24, 12}, 40}, .style = "Ink", .blur = 0.25f, .drift = {.growth = 0.2f}},
    {.on = On::Anal,                         .shape = Band{.count = 10, .depth = 2},    .style = "Ink", .opacity = 0.9f},
    {.on = On::Dorsal | On::Anal | On::Pelvic, .shape = Patch{{0, 0.95f}, {11, 11}},    .mask = Mask::Glow, .style = "Pearl", .finOpacity = 1}};
inline constexpr ScaleFacts RubyTetraScales[]{{.columns = 22, .rows = 16, .from = 26, .rims = {0.4f, 0.04f, 0.03f, 0.16f}}};
inline constexpr TextureFacts RubyTetraTextures[]{
    {.use = TextureUse::Overlay,      .mask = Mask::Speckle, .colour = {0.2f, 0.04f, 0.02f, 0.1f}, .size = {5, 2.5f}},
    {.use = TextureUse::EyeSpot,      .mask = Mask::Glow,    .colour = {0.45f, 0.07f, 0.03f, 1}, .size = {2.4f, 2.2f}},
    {.use = TextureUse::UpperLip,     .mask = Mask::Fade,    .colour = {0.25f, 0.08f, 0.06f, 0.7f}},
    {.use = TextureUse::LowerLip,     .mask = Mask::Fade,    .colour = {0.45f, 0.14f, 0.1f, 0.6f}}};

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
    .fins = RubyTetraFins, .appendages = RubyTetraAppendages,
    .skin = {.styles = RubyTetraStyles, .sheen = {0.75f, 0.6f, 0.06f}, .markings = RubyTetraMarkings, .scales = RubyTetraScales,
             .textures = RubyTetraTextures, .membrane = {.style = "Coral", .opacity = 0.42f, .rayStyle = "Ruby", .rayOpacity = 0.7f},
             .iris = "Gold", .gillLine = {0.4f, 0.06f, 0.03f, 0.4f}},
    .swimming = {.segmentCount = 5, .swingBudget = 150, .wiggleAmplitude = 5, .stride = 0.38f},
    .temperament = {.paceTrait = 0.6f, .schoolTrait = 0.9f, .huntTrait = 0.05f, .grazeTrait = 0.1f, .activityTrait = 0.7f,
                    .exploreTrait = 0.15f, .surfaceTrait = 0.1f, .comparisonTrait = 0.15f},
    .homelands = Homeland::SouthAmerica, .biotopes = Biotope::River | Biotope::StillWater,
    .habitat = {.phRange = {6.8f, 7.8f}, .temperatureRange = {22, 28}, .generalHardnessRange = {2, 20},
                .carbonateHardnessRange = {1, 12}, .paceCode = PaceCode::Hardy, .toleranceValue = 0.1f}};

inline constexpr FinFacts LanternTetraFins[]{
    {.kind = FinKind::Dorsal,   .from = 50,    .to = 60,    .firstRay = {11, -16},  .lastRay = {6, -3},  .bulge = 2},
    {.kind = FinKind::Caudal,   .from = 96,    .to = 96,    .firstRay = {28, -11},  .lastRay = {28, 11}, .bulge = -12},
    {.kind = FinKind::Anal,     .from = 62,    .to = 84,    .firstRay = {8, 12},    .lastRay = {4, 3},   .bulge = -2},
    {.kind = FinKind::Pelvic,   .from = 45,    .to = 48,    .firstRay = {9, 8},     .lastRay = {7, 2},   .bulge = 1},
    {.kind = FinKind::Pectoral, .from = 0.74f, .to = 0.84f, .firstRay = {58, 8},    .lastRay = {28, 20}, .bulge = 5, .x = 27}};
inline constexpr AppendageFacts LanternTetraAppendages[]{
    {.kind = AppendageKind::Dorsal, .x = 82, .level = 0, .reach = {3.2f, -2, 0}, .bend = {-0.4f, -0.3f, 0},
     .rootWidth = 3, .middleWidth = 3, .tipWidth = 1.4f, .thickness = 0.6f}};
inline constexpr StyleFacts LanternTetraStyles[]{
    {.name = "Silver", .tint = {0.8f, 0.84f, 0.86f}},
    {.name = "Moss",   .tint = {0.24f, 0.22f, 0.13f}, .pattern = Mask::Speckle, .patternTint = {0.1f, 0.1f, 0.08f}, .tile = {20, 20}},
    {.name = "Navy",   .tint = {0.02f, 0.1f, 0.5f}},
    {.name = "Neon",   .tint = {0.05f, 0.8f, 1}},
    {.name = "Mint",   .tint = {0.2f, 1, 0.85f}},
    {.name = "Red",    .tint = {1, 0.06f, 0.1f}},
    {.name = "Glass",  .tint = {0.75f, 0.88f, 0.92f}}};
inline constexpr MarkingFacts LanternTetraMarkings[]{
    {.group = MarkingGroup::Base,    .shape = Area{{{0, 0.4f}, {2, -0.3f}, {50, -0.2f}, {80, -0.9f}, {102, -0.3f}, {102, 0.4f}, {70, 0.36f}, {30, 0.32f}}, 3}, .style = "Moss", .sheen = {{0.5f, 0.2f}}},
    {.group = MarkingGroup::Variant, .shape = Area{{{42, 0.62f}, {60, 0.52f}, {85, 0.42f}, {103, 0.4f}, {103, 1.05f}, {80, 1.15f}, {56, 1.05f}}, 6}, .style = "Red", .sheen = {{0.5f, 0.15f}}},
    {.group = MarkingGroup::Mixed,   .shape = Area{{{14, 0.42f}, {28, 0.31f}, {58, 0.29f}, {86, 0.27f}, {60, 0.5f}, {30, 0.54f}}, 2.5f}, .style = "Navy"},
    {.group = MarkingGroup::Mixed,   .shape = Area{{{13, 0.4f}, {28, 0.33f}, {58, 0.31f}, {84, 0.27f}, {58, 0.43f}, {30, 0.46f}}, 1.6f}, .style = "Neon", .sheen = {{1, 0.5f, 0.25f}}, .drift = {.style = "Mint"}},
    {.group = MarkingGroup::Accent,  .shape = Patch{{20, 0.7f}, {14, 14}}, .mask = Mask::Glow, .style = "White", .opacity = 0.7f, .sheen = {{0.9f, 1, 0.35f}}},

    {.on = On::Eye,    .shape = Patch{{0.5f, 0.92f}, {58, 20}}, .mask = Mask::Glow, .style = "Neon"},
    {.on = On::Caudal, .shape = Patch{{0.55f, 0.1f}, {30, 22}}, .mask = Mask::Glow, .style = "Red"},
    {.on = On::Dorsal | On::Anal, .shape = Patch{{0, 0.9f}, {8, 12}}, .mask = Mask::Glow, .style = "White"}};
inline constexpr ScaleFacts LanternTetraScales[]{{.columns = 24, .rows = 12, .from = 25, .relief = 0.2f, .rims = {0, 0.03f, 0.1f, 0.12f}}};

/// A slim schooling fish with a glowing blue stripe above a red tail.
inline constexpr SpeciesFacts LanternTetra{
    .name = "LanternTetra", .family = FishFamily::Tetra, .suitedWaters = SuitedWaters::Fresh, .bodySize = 3.5f,
    .back      = {.bluntness = 0.45f, .peak = {44, -12.5f}, .waist = {92, -4.4f}, .end = -4.8f},
    .belly     = {.bluntness = 0.55f, .peak = {42, 14},     .waist = {92, 4.6f},  .end = 5},
    .halfWidth = {.bluntness = 0.65f, .peak = {27, 6.6f},   .waist = {88, 2},     .end = 0},
    .sections = RubyTetraSections, .headEnd = 27,
    .mouth = {.corner = {4.4f, 1.4f}, .direction = {-1, -0.36f}, .lips = 13, .opening = 28},
    .eye = {.centre = {11, -0.6f}, .radius = 4.2f, .flatness = 1.6f},
    .gills = {.x = 19.5f, .depth = 4.5f, .from = 0.26f, .to = 0.88f},
    .fins = LanternTetraFins, .appendages = LanternTetraAppendages,
    .skin = {.styles = LanternTetraStyles, .sheen = {0.7f, 0.7f, 0.1f}, .markings = LanternTetraMarkings, .scales = LanternTetraScales,
             .membrane = {.style = "Glass", .opacity = 0.2f, .rayOpacity = 0.42f}, .iris = "Glass", .gillLine = {0.2f, 0.1f, 0.15f, 0.25f}},
    .swimming = {.segmentCount = 5, .swingBudget = 160, .wiggleAmplitude = 6, .stride = 0.43f},
    .temperament = {.paceTrait = 0.65f, .schoolTrait = 1, .huntTrait = 0, .grazeTrait = 0.05f, .activityTrait = 0.7f,
                    .exploreTrait = 0.1f, .surfaceTrait = 0.05f, .comparisonTrait = 0.05f},
    .homelands = Homeland::SouthAmerica, .biotopes = Biotope::Stream | Biotope::River,
    .habitat = {.phRange = {6.8f, 7.6f}, .temperatureRange = {20, 27}, .generalHardnessRange = {1, 14},
                .carbonateHardnessRange = {1, 10}, .paceCode = PaceCode::Average, .toleranceValue = 0.1f}};
// clang-format on

}
