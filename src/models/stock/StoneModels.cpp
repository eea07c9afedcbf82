// The stones and the solid wood that come with the game.
#include "models/stock/GeneratedModelFacts.h"
#include "models/stock/IconShapes.h"
#include "models/stock/Surfaces.h"

namespace game {

using namespace engine;
using namespace Surfaces;
using namespace IconShapes;

namespace {

/// Silt and algae.
constexpr Color Sediment{0.20f, 0.18f, 0.10f, 0.8f};

// clang-format off
constexpr SurfaceFacts GreyGranite  {.pattern = Granite,   .palette = {{{0.34f, 0.32f, 0.30f}, {0.55f, 0.52f, 0.48f}, {0.78f, 0.74f, 0.68f}}}, .accent = {0.16f, 0.15f, 0.15f}, .depth = 0.03f,  .tiling = 80, .dirt = Sediment};
constexpr SurfaceFacts PinkGranite  {.pattern = Granite,   .palette = {{{0.40f, 0.28f, 0.23f}, {0.61f, 0.47f, 0.40f}, {0.80f, 0.70f, 0.61f}}}, .accent = {0.20f, 0.17f, 0.16f}, .depth = 0.03f,  .tiling = 80, .dirt = Sediment};
constexpr SurfaceFacts Basalt       {.pattern = Veined,    .palette = {{{0.15f, 0.15f, 0.15f}, {0.27f, 0.27f, 0.27f}, {0.42f, 0.41f, 0.39f}}}, .accent = {0.78f, 0.75f, 0.68f}, .depth = 0.014f, .tiling = 120};
constexpr SurfaceFacts Quartzite    {.pattern = Veined,    .palette = {{{0.68f, 0.56f, 0.40f}, {0.84f, 0.77f, 0.64f}, {0.94f, 0.91f, 0.84f}}}, .accent = {0.62f, 0.38f, 0.18f}, .depth = 0.014f, .tiling = 120};
constexpr SurfaceFacts Serpentine   {.pattern = Veined,    .palette = {{{0.17f, 0.21f, 0.18f}, {0.32f, 0.37f, 0.31f}, {0.50f, 0.54f, 0.46f}}}, .accent = {0.72f, 0.74f, 0.65f}, .depth = 0.02f};
constexpr SurfaceFacts Jasper       {.pattern = Fractured, .palette = {{{0.22f, 0.13f, 0.11f}, {0.45f, 0.28f, 0.22f}, {0.64f, 0.47f, 0.37f}}}, .accent = {0.24f, 0.13f, 0.09f}, .depth = 0.04f};
constexpr SurfaceFacts Sandstone    {.pattern = Banded,    .palette = {{{0.56f, 0.40f, 0.27f}, {0.73f, 0.58f, 0.40f}, {0.85f, 0.75f, 0.58f}}}, .accent = {0.47f, 0.34f, 0.26f}, .depth = 0.03f,  .tiling = 70};
constexpr SurfaceFacts Gneiss       {.pattern = Banded,    .palette = {{{0.25f, 0.245f, 0.24f}, {0.45f, 0.44f, 0.42f}, {0.67f, 0.65f, 0.60f}}}, .accent = {0.78f, 0.74f, 0.66f}, .depth = 0.014f, .tiling = 80, .angle = 15};
constexpr SurfaceFacts Slate        {.pattern = Cleft,     .palette = {{{0.14f, 0.14f, 0.14f}, {0.34f, 0.34f, 0.34f}, {0.60f, 0.59f, 0.57f}}}, .accent = {0.50f, 0.39f, 0.27f}, .depth = 0.08f,  .tiling = 70, .dirt = Sediment};
constexpr SurfaceFacts LiveRock     {.pattern = Encrusted, .palette = {{{0.17f, 0.13f, 0.10f}, {0.46f, 0.39f, 0.31f}, {0.74f, 0.67f, 0.54f}}}, .accent = {0.53f, 0.34f, 0.38f}, .depth = 0.06f,  .tiling = 55};
constexpr SurfaceFacts Cliff        {.pattern = Cleft,     .palette = {{{0.20f, 0.18f, 0.16f}, {0.47f, 0.43f, 0.38f}, {0.74f, 0.69f, 0.60f}}}, .accent = {0.33f, 0.38f, 0.20f}, .depth = 0.07f,  .tiling = 45};
constexpr SurfaceFacts BlueLimestone{.pattern = Fractured, .palette = {{{0.16f, 0.15f, 0.135f}, {0.46f, 0.44f, 0.41f}, {0.76f, 0.74f, 0.69f}}}, .accent = {0.35f, 0.27f, 0.18f}, .depth = 0.10f, .tiling = 80, .dirt = Sediment};
constexpr SurfaceFacts Ironstone    {.pattern = Fractured, .palette = {{{0.17f, 0.12f, 0.09f}, {0.45f, 0.35f, 0.25f}, {0.74f, 0.65f, 0.50f}}}, .accent = {0.31f, 0.18f, 0.10f}, .depth = 0.10f, .tiling = 80, .dirt = Sediment};
constexpr SurfaceFacts RedLava      {.pattern = Cindery,   .palette = {{{0.09f, 0.05f, 0.04f}, {0.33f, 0.18f, 0.13f}, {0.55f, 0.34f, 0.25f}}}, .accent = {0.30f, 0.24f, 0.21f}, .depth = 0.09f, .dirt = Sediment};
constexpr SurfaceFacts BlackLava    {.pattern = Cindery,   .palette = {{{0.05f, 0.05f, 0.05f}, {0.19f, 0.18f, 0.18f}, {0.38f, 0.36f, 0.34f}}}, .accent = {0.30f, 0.24f, 0.20f}, .depth = 0.09f, .dirt = Sediment};
constexpr SurfaceFacts HoleyChalk   {.pattern = Cindery,   .palette = {{{0.28f, 0.22f, 0.15f}, {0.66f, 0.59f, 0.47f}, {0.88f, 0.83f, 0.73f}}}, .accent = {0.72f, 0.61f, 0.43f}, .depth = 0.09f, .dirt = Sediment};
constexpr SurfaceFacts GreyFlecks   {.pattern = Granite,   .palette = {{{0.30f, 0.30f, 0.28f}, {0.42f, 0.42f, 0.39f}, {0.55f, 0.54f, 0.50f}}}, .accent = {0.20f, 0.19f, 0.18f}, .depth = 0.03f,  .tiling = 60, .dirt = Sediment};
constexpr SurfaceFacts Moss         {.pattern = Felt,      .palette = {{{0.06f, 0.14f, 0.05f}, {0.18f, 0.33f, 0.12f}, {0.36f, 0.50f, 0.21f}}}, .accent = {0.00f, 0.00f, 0.00f}, .depth = 0.04f};
constexpr SurfaceFacts Bogwood      {.pattern = Grain,     .palette = {{{0.08f, 0.05f, 0.03f}, {0.27f, 0.175f, 0.11f}, {0.48f, 0.35f, 0.23f}}}, .accent = {0.52f, 0.43f, 0.32f}, .depth = 0.045f, .tiling = 80, .dirt = Sediment};
constexpr SurfaceFacts BleachedWood {.pattern = Grain,     .palette = {{{0.15f, 0.12f, 0.09f}, {0.44f, 0.37f, 0.29f}, {0.70f, 0.63f, 0.53f}}}, .accent = {0.78f, 0.74f, 0.66f}, .depth = 0.045f, .tiling = 80, .dirt = Sediment};
constexpr SurfaceFacts RedRoot      {.pattern = Grain,     .palette = {{{0.11f, 0.06f, 0.04f}, {0.34f, 0.205f, 0.125f}, {0.56f, 0.39f, 0.25f}}}, .accent = {0.62f, 0.50f, 0.36f}, .depth = 0.05f,  .tiling = 42, .angle = 90, .dirt = Sediment};
constexpr SurfaceFacts DarkRoot     {.pattern = Grain,     .palette = {{{0.10f, 0.07f, 0.05f}, {0.30f, 0.22f, 0.155f}, {0.52f, 0.42f, 0.31f}}}, .accent = {0.60f, 0.52f, 0.41f}, .depth = 0.05f,  .tiling = 42, .angle = 90, .dirt = Sediment};

constexpr ModelLook GreyGraniteLook   {"GreyGranite",   PaintSurfaces<GreyGranite>};
constexpr ModelLook PinkGraniteLook   {"PinkGranite",   PaintSurfaces<PinkGranite>};
constexpr ModelLook BasaltLook        {"Basalt",        PaintSurfaces<Basalt>};
constexpr ModelLook QuartziteLook     {"Quartzite",     PaintSurfaces<Quartzite>};
constexpr ModelLook GneissLook        {"Gneiss",        PaintSurfaces<Gneiss>};
constexpr ModelLook SandstoneLook     {"Sandstone",     PaintSurfaces<Sandstone>};
constexpr ModelLook BlueLimestoneLook {"BlueLimestone", PaintSurfaces<BlueLimestone>};
constexpr ModelLook IronstoneLook     {"Ironstone",     PaintSurfaces<Ironstone>};

constexpr ModelLook PebbleLooks[]    = {BasaltLook, QuartziteLook, GreyGraniteLook, PinkGraniteLook};
constexpr ModelLook RiverLooks[]     = {GneissLook, BasaltLook, {"Serpentine", PaintSurfaces<Serpentine>}};
constexpr ModelLook LongLooks[]      = {SandstoneLook, GneissLook};
constexpr ModelLook PittedLooks[]    = {{"RedLava", PaintSurfaces<RedLava>}, {"BlackLava", PaintSurfaces<BlackLava>}, {"HoleyChalk", PaintSurfaces<HoleyChalk>}};
constexpr ModelLook RoughLooks[]     = {GreyGraniteLook, PinkGraniteLook};
constexpr ModelLook ShelfLooks[]     = {{"Slate", PaintSurfaces<Slate>}, IronstoneLook};
constexpr ModelLook LiveRockLooks[]  = {{"LiveRock", PaintSurfaces<LiveRock>}};
constexpr ModelLook RockLooks[]      = {BlueLimestoneLook, IronstoneLook};
constexpr ModelLook MossLooks[]      = {{"MossBall", PaintSurfaces<Moss>}};
constexpr ModelLook MottledLooks[]   = {{"FleckedJasper", PaintSurfaces<GreyFlecks, Jasper>}, {"FleckedSerpentine", PaintSurfaces<GreyFlecks, Serpentine>}};
constexpr ModelLook CliffLooks[]     = {{"Cliff", PaintSurfaces<Cliff>}};
constexpr ModelLook DriftwoodLooks[] = {{"Bogwood", PaintSurfaces<Bogwood>}, {"BleachedWood", PaintSurfaces<BleachedWood>}};
constexpr ModelLook RootLooks[]      = {{"RedRoot", PaintSurfaces<RedRoot>}, {"DarkRoot", PaintSurfaces<DarkRoot>}};

constexpr GeneratedModelFacts StoneRows[] = {
    {.key = "Pebble",       .nameKey = "DecorationModel.Pebble",       .kind = GeneratorKind::Pebble,       .groups = ModelGroups::Stone,
     .minSize = 2,   .maxSize = 12,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.05f,
     .looks = PebbleLooks,    .iconColour = {0.42f, 0.43f, 0.45f}, .iconShape = Lump<70, 42, 4>},
    {.key = "RiverStone",   .nameKey = "DecorationModel.RiverStone",   .kind = GeneratorKind::RiverStone,   .groups = ModelGroups::Stone,
     .minSize = 4,   .maxSize = 24,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.05f,
     .looks = RiverLooks,     .iconColour = {0.45f, 0.50f, 0.50f}, .iconShape = Lump<84, 54, 8>},
    {.key = "LongStone",    .nameKey = "DecorationModel.LongStone",    .kind = GeneratorKind::LongStone,    .groups = ModelGroups::Stone,
     .minSize = 6,   .maxSize = 30,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.1f,
     .looks = LongLooks,      .iconColour = {0.72f, 0.54f, 0.38f}, .iconShape = Lump<88, 40, 18>},
    {.key = "LavaStone",    .nameKey = "DecorationModel.LavaStone",    .kind = GeneratorKind::PittedStone,  .groups = ModelGroups::Stone,
     .minSize = 5,   .maxSize = 26,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 1, .denitrifyingRate = 0.1f,
     .looks = PittedLooks,    .iconColour = {0.56f, 0.27f, 0.19f}, .iconShape = Lump<78, 60, 26>},
    {.key = "Boulder",      .nameKey = "DecorationModel.Boulder",      .kind = GeneratorKind::RoughStone,   .groups = ModelGroups::Stone,
     .minSize = 6,   .maxSize = 32,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.1f,
     .looks = RoughLooks,     .iconColour = {0.62f, 0.60f, 0.58f}, .iconShape = Lump<84, 66, 16>},
    // Slabs end at 40: above it they get another subdivision, and some of their hulls have too many triangles for a collider.
    {.key = "ShelfRock",    .nameKey = "DecorationModel.ShelfRock",    .kind = GeneratorKind::Slab,         .groups = ModelGroups::Stone,
     .minSize = 8,   .maxSize = 40,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.1f,
     .looks = ShelfLooks,     .iconColour = {0.38f, 0.42f, 0.47f}, .iconShape = Lump<88, 26, 22>},
    {.key = "LiveRock",     .nameKey = "DecorationModel.LiveRock",     .kind = GeneratorKind::LiveRock,     .groups = ModelGroups::Stone, .suitedWaters = SuitedWaters::Salt,
     .minSize = 8,   .maxSize = 40,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 1, .denitrifyingRate = 1, .bacteriaTuning = 0.5f,
     .looks = LiveRockLooks,  .iconColour = {0.72f, 0.50f, 0.62f}, .iconShape = Lump<88, 30, 22>},
    {.key = "RidgedRock",   .nameKey = "DecorationModel.RidgedRock",   .kind = GeneratorKind::RidgedRock,   .groups = ModelGroups::Stone,
     .minSize = 16,  .maxSize = 50,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.3f,
     .looks = RockLooks,      .iconColour = {0.46f, 0.51f, 0.56f}, .iconShape = Lump<58, 80, 36>},
    {.key = "MottledStone", .nameKey = "DecorationModel.MottledStone", .kind = GeneratorKind::MottledStone, .groups = ModelGroups::Stone,
     .minSize = 4,   .maxSize = 20,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.1f,
     .looks = MottledLooks,   .iconColour = {0.62f, 0.38f, 0.30f}, .iconShape = Lump<76, 68, 14>},
    {.key = "CraggyRock",   .nameKey = "DecorationModel.CraggyRock",   .kind = GeneratorKind::CraggyRock,   .groups = ModelGroups::Stone,
     .minSize = 6,   .maxSize = 36,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.3f,
     .looks = RockLooks,      .iconColour = {0.60f, 0.60f, 0.58f}, .iconShape = Lump<78, 64, 36>},
    {.key = "RockFace",     .nameKey = "DecorationModel.RockFace",     .kind = GeneratorKind::LargePanel,   .groups = ModelGroups::Stone,
     .minSize = 200, .maxSize = 200, .overlayForced = true, .paintAllowed = true,
     .looks = CliffLooks,     .iconColour = {0.52f, 0.48f, 0.42f}, .iconShape = Panel},
    {.key = "MossBall",     .nameKey = "DecorationModel.MossBall",     .kind = GeneratorKind::MossBall,     .groups = ModelGroups::Plant, .suitedWaters = SuitedWaters::Fresh,
     .minSize = 3,   .maxSize = 8,   .nitrifyingRate = 0.8f,
     .looks = MossLooks,      .iconColour = {0.24f, 0.50f, 0.14f}, .iconShape = Lump<76, 76, 6>},
    {.key = "Driftwood",    .nameKey = "DecorationModel.Driftwood",    .kind = GeneratorKind::Driftwood,    .groups = ModelGroups::Wood,  .suitedWaters = SuitedWaters::Fresh,
     .minSize = 14,  .maxSize = 45,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.5f, .tanninRate = 0.3f,
     .looks = DriftwoodLooks, .iconColour = {0.47f, 0.29f, 0.16f}, .iconShape = Limb},
    {.key = "Root",         .nameKey = "DecorationModel.Root",         .kind = GeneratorKind::Root,         .groups = ModelGroups::Wood,  .suitedWaters = SuitedWaters::Fresh,
     .minSize = 12,  .maxSize = 50,  .overlayForced = true, .paintAllowed = true, .nitrifyingRate = 0.5f, .tanninRate = 0.3f,
     .looks = RootLooks,      .iconColour = {0.58f, 0.33f, 0.18f}, .iconShape = Spray<3, 70>},
};
// clang-format on

}

std::span<const GeneratedModelFacts> StoneModels() { return StoneRows; }

}
