#include "world/hosts/furnishing/stock/Composites.h"

namespace game::Composites {

namespace {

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
    return Create("RootAmongStones", {
        {.key = "Root",       .variant = 11, .size = 29, .offset = {1, 2, 1}},
        {.key = "RidgedRock", .variant = 0, .size = 17, .offset = {-8, -7, -1},  .angles = {0, 15, -12}},
        {.key = "CraggyRock", .variant = 0, .size = 10, .offset = {5, -9, -6}},
        {.key = "CraggyRock", .variant = 2, .size = 7,  .offset = {-2, -10, -9}, .angles = {0, 70, 0}},
    });
}

Ref<CompositeDefinition> CoralHead() {
    return Create("CoralHead", {
        {.key = "LiveRock",   .variant = 0, .size = 26, .offset = {0, -7, 0}},
        {.key = "LiveRock",   .variant = 1, .size = 18, .offset = {-2, 0, 2},  .angles = {0, 60, 8}},
        {.key = "PlateCoral", .variant = 0, .size = 13, .offset = {4.5f, 0, -3}, .angles = {-10, 0, 0}},
        {.key = "TubeCoral",  .variant = 0, .size = 11, .offset = {-4, 7, 2}},
        {.key = "Anemone",    .variant = 0, .size = 7,  .offset = {-7, -2.5f, -5}},
    });
}
// clang-format on

}
