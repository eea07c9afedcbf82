/*
 * Builds groups of models as composite definitions, from tables of parts with a key, variant,
 * size, offset and angles. Each function passes its table to `Create`, which adds the name and the
 * common reference size. The result is a fresh object each time, so a caller may change its own
 * without touching another's.
 */
#include "world/hosts/furnishing/stock/Composites.h"

namespace game::Composites {

namespace {

// The parts' sizes and offsets are written for the reference size set here, so the tables and this
// number must change together. The name doesn't tell variants apart: `CoralArch(1)` and
// `CoralArch(2)` are both called "CoralArch".
Ref<CompositeDefinition> Create(const char* name, std::vector<CompositeDefinition::Part> parts) {
    auto definition = New<CompositeDefinition>();
    definition->name = name;
    definition->referenceSize = 30;
    definition->parts = std::move(parts);
    return definition;
}

}

// clang-format off
Ref<CompositeDefinition> RootAmongStones() {
    // The stones lie at heights of -7, -9 and -10, well below the root at 2, so that they gather
    // around its foot. Parts without angles keep the default ones.
    return Create("RootAmongStones", {
        {.key = "Root",       .variant = 11, .size = 29, .offset = {1, 2, 1}},
        {.key = "RidgedRock", .variant = 0, .size = 17, .offset = {-8, -7, -1},  .angles = {0, 15, -12}},
        {.key = "CraggyRock", .variant = 0, .size = 10, .offset = {5, -9, -6}},
        {.key = "CraggyRock", .variant = 2, .size = 7,  .offset = {-2, -10, -9}, .angles = {0, 70, 0}},
    });
}

// Corals of one variant and size share their meshes and textures.
Ref<CompositeDefinition> CoralArch(int brainCoral) {
    // The first two rocks lean towards each other, by 68 and -60 degrees about z, and the third
    // lies across them at height 6. Two of the brain corals sit low, at -7 and -9, and the last
    // one on top at 8.5.
    return Create("CoralArch", {
        {.key = "LiveRock",     .variant = 0, .size = 22, .offset = {-7, -1, 1},          .angles = {0, 20, 68}},
        {.key = "LiveRock",     .variant = 1, .size = 19, .offset = {8.5f, -4.5f, 0},     .angles = {0, -30, -60}},
        {.key = "LiveRock",     .variant = 2, .size = 22, .offset = {0, 6, 1},            .angles = {6, 10, -6}},
        {.key = "SeaFan",       .variant = 0, .size = 14, .offset = {6, 12, 3}},
        {.key = "LeatherCoral", .variant = 0, .size = 7,  .offset = {-3, 12.5f, 0},       .angles = {8, 130, 0}},
        {.key = "LeatherCoral", .variant = 0, .size = 7,  .offset = {-8, 12.5f, 2}},
        {.key = "DomeCoral",    .variant = brainCoral, .size = 7, .offset = {-8.5f, -7, -8},     .angles = {-8, 10, 6}},
        {.key = "DomeCoral",    .variant = brainCoral, .size = 7, .offset = {-4, -9, -11.5f},    .angles = {-3, 70, -8}},
        {.key = "DomeCoral",    .variant = brainCoral, .size = 7, .offset = {4.5f, 8.5f, -2.5f}, .angles = {-13, 30, -4}},
    });
}

Ref<CompositeDefinition> CoralLedge(int brainCoral) {
    // The upper rock is the larger, 22 against 19, and is turned by 160 degrees. The brain corals
    // stay below it, at heights of -6.5 and -5.
    return Create("CoralLedge", {
        {.key = "LiveRock",      .variant = 1, .size = 19, .offset = {-1, -3, 1},      .angles = {0, 10, 32}},
        {.key = "LiveRock",      .variant = 2, .size = 22, .offset = {-1, 4, 1},       .angles = {-8, 160, -7}},
        {.key = "SeaFan",        .variant = 7, .size = 14, .offset = {0, 11.5f, 5}},
        {.key = "CarpetAnemone", .variant = 0, .size = 8,  .offset = {-5.5f, 5, -2},   .angles = {-9, 0, -2}},
        {.key = "PlateCoral",    .variant = 5, .size = 8,  .offset = {1, 7, -4.5f},    .angles = {-10, 18, 19}},
        {.key = "PlateCoral",    .variant = 5, .size = 8,  .offset = {6, 7, -3},       .angles = {0, 160, 3}},
        {.key = "DomeCoral",     .variant = brainCoral, .size = 7, .offset = {5.5f, -6.5f, -6}, .angles = {-11, 0, 0}},
        {.key = "DomeCoral",     .variant = brainCoral, .size = 7, .offset = {1, -5, -7.5f},    .angles = {-49, 93, 14}},
    });
}

Ref<CompositeDefinition> CoralGroup(const char* coral, int variant) {
    // All three have the same variant and size, so only the turns of 0, 110 and 230 degrees and
    // the slight tilts keep them from looking like copies.
    return Create("CoralGroup", {
        {.key = coral, .variant = variant, .size = 15, .offset = {-6, 0, 2}},
        {.key = coral, .variant = variant, .size = 15, .offset = {7, -1, 5},      .angles = {4, 110, 6}},
        {.key = coral, .variant = variant, .size = 15, .offset = {1, -2.5f, -7},  .angles = {-5, 230, 4}},
    });
}
// clang-format on

}
