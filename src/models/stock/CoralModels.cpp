// The solid corals and the anemones that come with the game. Their generators turn the hues of these colours.
#include "models/stock/GeneratedModelFacts.h"
#include "models/stock/IconShapes.h"
#include "models/stock/Surfaces.h"

namespace game {

using namespace Surfaces;
using namespace IconShapes;

namespace {

// clang-format off
constexpr SurfaceFacts ReefRock     {.pattern = Porous,    .palette = {{{0.22f, 0.17f, 0.14f}, {0.58f, 0.51f, 0.42f}, {0.84f, 0.79f, 0.69f}}}, .accent = {0.62f, 0.33f, 0.52f}, .depth = 0.05f,  .tiling = 60};
constexpr SurfaceFacts GoldenMaze   {.pattern = Maze,      .palette = {{{0.25f, 0.15f, 0.07f}, {0.62f, 0.42f, 0.18f}, {0.90f, 0.74f, 0.42f}}}, .accent = {0.10f, 0.52f, 0.36f}, .depth = 0.035f, .tiling = 95};
constexpr SurfaceFacts RedMaze      {.pattern = Maze,      .palette = {{{0.22f, 0.05f, 0.16f}, {0.64f, 0.14f, 0.32f}, {0.94f, 0.44f, 0.50f}}}, .accent = {0.16f, 0.62f, 0.52f}, .depth = 0.035f, .tiling = 95};
constexpr SurfaceFacts VioletCups   {.pattern = Honeycomb, .palette = {{{0.11f, 0.08f, 0.25f}, {0.35f, 0.25f, 0.62f}, {0.66f, 0.56f, 0.88f}}}, .accent = {0.55f, 0.92f, 0.22f}, .depth = 0.035f, .tiling = 95};
constexpr SurfaceFacts OrangeSkin   {.pattern = Pimpled,   .palette = {{{0.33f, 0.19f, 0.13f}, {0.58f, 0.37f, 0.25f}, {0.76f, 0.58f, 0.42f}}}, .accent = {0.86f, 0.80f, 0.62f}, .depth = 0.05f,  .tiling = 70};
constexpr SurfaceFacts TealSkin     {.pattern = Pimpled,   .palette = {{{0.14f, 0.24f, 0.28f}, {0.28f, 0.44f, 0.47f}, {0.48f, 0.65f, 0.64f}}}, .accent = {0.84f, 0.78f, 0.46f}, .depth = 0.05f,  .tiling = 70};
constexpr SurfaceFacts VioletSkin   {.pattern = Pimpled,   .palette = {{{0.26f, 0.15f, 0.42f}, {0.42f, 0.28f, 0.62f}, {0.58f, 0.45f, 0.76f}}}, .accent = {0.18f, 0.09f, 0.30f}, .depth = 0.035f, .tiling = 50};
constexpr SurfaceFacts OrangeDisc   {.pattern = Radiant,   .palette = {{{0.32f, 0.11f, 0.07f}, {0.72f, 0.34f, 0.15f}, {0.92f, 0.64f, 0.34f}}}, .accent = {0.45f, 0.27f, 0.48f}, .depth = 0.02f};
constexpr SurfaceFacts BlueDisc     {.pattern = Radiant,   .palette = {{{0.08f, 0.11f, 0.28f}, {0.18f, 0.33f, 0.58f}, {0.40f, 0.63f, 0.78f}}}, .accent = {0.42f, 0.68f, 0.46f}, .depth = 0.02f};
// An anemone's tint takes away much of the saturation, so these three are vivid.
constexpr SurfaceFacts OralDisc     {.pattern = Radiant,   .palette = {{{0.70f, 0.10f, 0.00f}, {1.00f, 0.45f, 0.00f}, {1.00f, 0.85f, 0.20f}}}, .accent = {1.00f, 0.00f, 0.45f}, .depth = 0.012f};
constexpr SurfaceFacts Column       {.pattern = Grain,     .palette = {{{0.65f, 0.00f, 0.10f}, {1.00f, 0.00f, 0.25f}, {1.00f, 0.30f, 0.35f}}}, .accent = {1.00f, 0.55f, 0.40f}, .depth = 0.012f, .angle = 90};
constexpr SurfaceFacts CarpetColumn {.pattern = Pimpled,   .palette = {{{0.25f, 0.10f, 0.75f}, {0.45f, 0.25f, 1.00f}, {0.65f, 0.50f, 1.00f}}}, .accent = {0.90f, 0.85f, 1.00f}, .depth = 0.02f,  .tiling = 70};

constexpr ModelLook DomeLooks[]    = {{"GoldenBrain", PaintSurfaces<GoldenMaze, ReefRock>}, {"VioletCups", PaintSurfaces<VioletCups, ReefRock>}, {"RedBrain", PaintSurfaces<RedMaze, ReefRock>}};
constexpr ModelLook TubeLooks[]    = {{"VioletTubes", PaintSurfaces<VioletSkin, ReefRock>}};
constexpr ModelLook DiscLooks[]    = {{"OrangeDisc", PaintSurfaces<OrangeDisc, ReefRock>}, {"BlueDisc", PaintSurfaces<BlueDisc, ReefRock>}};
constexpr ModelLook PlateLooks[]   = {{"OrangePlate", PaintSurfaces<OrangeSkin, ReefRock>}, {"TealPlate", PaintSurfaces<TealSkin, ReefRock>}};
constexpr ModelLook AnemoneLooks[] = {{"Anemone", PaintSurfaces<OralDisc, Column>}};
constexpr ModelLook CarpetLooks[]  = {{"CarpetAnemone", PaintSurfaces<OralDisc, CarpetColumn>}};

constexpr GeneratedModelFacts Models[] = {
    {.key = "DomeCoral",     .nameKey = "DecorationModel.DomeCoral",     .kind = GeneratorKind::DomeCoral,     .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 8, .maxSize = 26, .nitrifyingRate = 0.1f,
     .looks = DomeLooks,    .iconColour = {0.80f, 0.66f, 0.30f}, .iconShape = Lump<82, 62, 6>},
    {.key = "TubeCoral",     .nameKey = "DecorationModel.TubeCoral",     .kind = GeneratorKind::TubeCoral,     .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 8, .maxSize = 30, .isSoftCoral = true, .nitrifyingRate = 0.2f,
     .looks = TubeLooks,    .iconColour = {0.62f, 0.36f, 0.80f}, .iconShape = Spray<4, 85>},
    {.key = "DiscCoral",     .nameKey = "DecorationModel.DiscCoral",     .kind = GeneratorKind::DiscCoral,     .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 4, .maxSize = 14,
     .looks = DiscLooks,    .iconColour = {0.94f, 0.46f, 0.14f}, .iconShape = Lump<86, 44, 0>},
    {.key = "PlateCoral",    .nameKey = "DecorationModel.PlateCoral",    .kind = GeneratorKind::PlateCoral,    .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 8, .maxSize = 30, .nitrifyingRate = 0.1f,
     .looks = PlateLooks,   .iconColour = {0.30f, 0.70f, 0.58f}, .iconShape = Lump<88, 28, 20>},
    {.key = "LowAnemone",    .nameKey = "DecorationModel.LowAnemone",    .kind = GeneratorKind::LowAnemone,    .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 4, .maxSize = 14, .isSoftCoral = true,
     .looks = AnemoneLooks, .iconColour = {0.95f, 0.72f, 0.62f}, .iconShape = Spray<11, 30>},
    {.key = "CarpetAnemone", .nameKey = "DecorationModel.CarpetAnemone", .kind = GeneratorKind::CarpetAnemone, .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 5, .maxSize = 18, .isSoftCoral = true,
     .looks = CarpetLooks,  .iconColour = {0.50f, 0.80f, 0.42f}, .iconShape = Spray<9, 45>},
    {.key = "Anemone",       .nameKey = "DecorationModel.Anemone",       .kind = GeneratorKind::Anemone,       .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 5, .maxSize = 16, .isSoftCoral = true,
     .looks = AnemoneLooks, .iconColour = {0.92f, 0.52f, 0.68f}, .iconShape = Spray<7, 35>},
};
// clang-format on

}

std::span<const GeneratedModelFacts> CoralModels() { return Models; }

}
