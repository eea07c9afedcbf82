/*
 * Writes two complete tank layouts, a planted one and a reef, as tables of rows. Each call fills a
 * new `SceneSettings`, looking up grounds, backgrounds and coatings by key, so the registries must
 * be ready by then. The rows of `rules` are carried out from top to bottom with one sequence of
 * random numbers: inserting, removing or reordering them changes what an existing seed gives.
 */
#include "world/hosts/furnishing/stock/TankLayouts.h"
#include "models/FixedNames.h"
#include "plants/stock/PlantNames.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/hosts/furnishing/stock/Composites.h"
#include "world/hosts/furnishing/stock/LayoutRows.h"

namespace game::TankLayouts {

using namespace engine;
using namespace LayoutRows;
using enum RotationMode;

namespace {

/// A plant finds the height of the ground by itself, so its listed place suits every tank.
PlacementRule Listed(const char* plant, float size, float x, float z) {
    // The size is in world units here, not a share of the tank. `count` stays 0, which is of no
    // matter, as a listed placement rules out the random ones. The fixed seed picks the same
    // variant in each scene, unless the name itself holds one.
    return {.candidates = {plant}, .explicitPlacements = {{.seed = 3, .position = {x, 0, z}, .scale = size}}};
}

Ref<WallBackgroundDefinition> Flat(std::string_view key) { return WallBackgroundRegistry::Instance()->TryGet(key); }

}

// clang-format off
Ref<SceneSettings> Planted() {
    using namespace PlantNames;
    // Both the root group and the large rock get a copy of this brush, so an edit here changes the
    // growth on both.
    auto moss = Brush({"Moss", "MossTufts"}, 0.5f, 0.4f);
    auto layout = New<SceneSettings>();
    layout->mayMirror = true;
    // With a single entry the outcome is fixed, but the draw for it is still taken. A second entry
    // would thus change the ground of some seeds, and leave the later numbers in step.
    layout->groundEntries = {Ground("RiverSand", "FineSand", 2, 4, 3)};
    // The two colours count only for the painted entry; the other background brings its own
    // definition.
    layout->wallBackgrounds = {
        {.definition = Flat("Riverbank")},
        {.definition = Flat(WallBackgroundRegistry::PaintedKey), .topColour = {0.5f, 0.78f, 0.8f}, .bottomColour = {0.9f, 0.96f, 0.9f}},
    };
    // The big pieces come first, while there is room, and the small stones and low plants fill
    // what is left. On a floor whose shorter side is 30, the root group measures from 22.8 to
    // 25.2. Of the four pebbles, each is left out with a chance of 0.2, so about three are tried.
    // The listed grass isn't mirrored, but at x 0 it would stay in place anyway.
    layout->rules = {
        Standing({.what = {Composites::RootAmongStones()}, .scale = {0.76f, 0.84f}, .region = {0.3f, 0.5f, 0.02f}, .rotation = None, .depth = 0.12f, .growth = moss}),
        Standing({.what = {"RidgedRock"}, .scale = {0.46f, 0.5f}, .region = {0.83f, 0.5f, 0.02f}, .depth = 0.05f, .growth = moss}),
        Growing(TapeGrass,   4, {0.6f, 0.72f},  {0.14f, 0.86f, 0.1f}),
        Growing(Waterweed,   3, {0.55f, 0.7f},  {0.3f, 0.9f, 0.1f}),
        Growing(RedLudwigia, 2, {0.38f, 0.5f},  {0.48f, 0.88f, 0.07f}),
        Growing(RedLudwigia, 1, {0.36f, 0.44f}, {0.77f, 0.86f, 0.05f}),
        Growing(Waterweed,   2, {0.5f, 0.62f},  {0.9f, 0.88f, 0.08f}),
        Growing(SwordPlant,  1, {0.32f, 0.38f}, {0.14f, 0.2f, 0.05f}),
        Growing(RedLotus,    1, {0.26f, 0.3f},  {0.6f, 0.55f, 0.05f}),
        Standing({.what = {"CraggyRock"}, .count = 2, .scale = {0.15f, 0.21f}, .region = {0.78f, 0.24f, 0.09f}, .depth = 0.25f}),
        Tumbling({.what = {"RiverStone"}, .count = 2, .scale = {0.1f, 0.13f}, .region = {0.42f, 0.18f, 0.12f}, .rotation = QuarterTurns, .depth = 0.2f}),
        Tumbling({.what = {"Pebble"}, .count = 4, .scale = {0.05f, 0.08f}, .region = {0.6f, 0.25f, 0.17f}, .rotation = Free, .depth = 0.2f, .skipBelow = 0.2f}),
        Growing(DwarfGrass,  2, {0.12f, 0.17f}, {0.2f, 0.14f, 0.1f}),
        Growing(DwarfGrass,  2, {0.12f, 0.17f}, {0.9f, 0.2f, 0.08f}),
        Listed(DwarfGrass, 4, 0, -16),
    };
    // These patches belong to no item, unlike the moss, which comes with the pieces that it grows
    // on.
    layout->groundPlacements = {
        Brush({"Hairgrass"}, 0.1f, 0.7f, {.x = 0.1f, .y = 0.35f, .radiusX = 0.02f, .radiusY = 0.02f}),
        Brush({"Hairgrass"}, 0.2f, 0.7f, {.x = 0.3f, .y = 0.65f, .radiusX = 0.02f, .radiusY = 0.02f}),
        Brush({"Clover"},    0.3f, 1,    {.x = 0.97f, .y = 0.4f, .radiusX = 0.02f, .radiusY = 0.02f}),
    };
    // The second coating is left without a pattern. The first needs one, or the coatings and the
    // water would stay as they were.
    layout->firstCoating = {.pattern = Coating(CoatingNames::SoftAlgae), .minLevel = 0.05f, .maxLevel = 0.1f};
    return layout;
}

// The arch and the large rock go in first, and the other pieces have to find room around them. The
// 2 given to `CoralArch` is the variant of its three brain corals. Each of the two anemones draws
// its own name from the `ModelSource`, so they may be of different kinds, and its seed picks the
// variant, as `usesVariants` is off.
Ref<SceneSettings> Reef() {
    using namespace PlantNames;
    // Shared by the arch and the large rock; the corals and anemones placed singly stay bare.
    auto polyps = Brush({"ButtonPolyps", "MushroomCorals"}, 0.5f, 0.4f);
    auto layout = New<SceneSettings>();
    layout->mayMirror = true;
    layout->groundEntries = {Ground("FineSand", "CrushedCoral", 1.5f, 3.5f, 1.8f)};
    layout->wallBackgrounds = {{.definition = Flat(WallBackgroundRegistry::DefaultKey)}, {.definition = Flat("Lagoon")}};
    layout->rules = {
        Standing({.what = {Composites::CoralArch(2)}, .scale = {0.78f, 0.86f}, .region = {0.3f, 0.55f, 0.02f}, .rotation = None, .depth = 0.06f, .growth = polyps}),
        Standing({.what = {"LiveRock"}, .scale = {0.42f, 0.48f}, .region = {0.8f, 0.5f, 0.02f}, .depth = 0.1f, .growth = polyps}),
        Standing({.what = {"SeaFan"}, .scale = {0.5f, 0.6f}, .region = {0.8f, 0.86f, 0.04f}, .rotation = None, .depth = 0.04f}),
        Standing({.what = {"DomeCoral"}, .scale = {0.22f, 0.27f}, .region = {0.88f, 0.18f, 0.05f}, .depth = 0.15f}),
        Standing({.what = {ModelSource{{"LowAnemone", "CarpetAnemone"}}}, .count = 2, .scale = {0.14f, 0.2f}, .region = {0.2f, 0.13f, 0.12f}, .depth = 0.1f}),
        Standing({.what = {"DiscCoral"}, .count = 2, .scale = {0.1f, 0.15f}, .region = {0.6f, 0.2f, 0.12f}, .depth = 0.1f}),
        Growing(Sargassum, 1, {0.55f, 0.7f}, {0.07f, 0.88f, 0.07f}),
        Growing(Seagrass,  2, {0.3f, 0.42f}, {0.58f, 0.88f, 0.1f}),
        Tumbling({.what = {"LavaStone"}, .count = 2, .scale = {0.1f, 0.14f}, .region = {0.55f, 0.45f, 0.15f}, .rotation = Free, .depth = 0.2f, .skipBelow = 0.2f}),
    };
    // The coverage is 0.05, against 0.7 and more in the planted layout, so rubble and shells lie
    // thinly scattered.
    layout->groundPlacements = {
        Brush({"CoralRubble"}, 0.2f, 0.05f, {.x = 0.25f, .y = 0.5f, .radiusX = 0.02f, .radiusY = 0.02f}),
        Brush({"Seashells"},   0.3f, 0.05f, {.x = 0.75f, .y = 0.2f, .radiusX = 0.02f, .radiusY = 0.02f}),
    };
    layout->firstCoating = {.pattern = Coating(CoatingNames::Coralline), .minLevel = 0.05f, .maxLevel = 0.1f};
    return layout;
}
// clang-format on

}
