// The solid corals and the anemones that come with the game. Their generators turn the hues of these colours.
#include "models/stock/GeneratedModelFacts.h"
#include "models/stock/IconShapes.h"
#include "models/stock/Surfaces.h"

namespace game {

using namespace Surfaces;
using namespace IconShapes;

namespace {

// clang-format off
constexpr SurfaceFacts ReefRock     {.pattern = Encrusted, .palette = {{{0.17f, 0.13f, 0.10f}, {0.46f, 0.39f, 0.31f}, {0.74f, 0.67f, 0.54f}}}, .accent = {0.53f, 0.34f, 0.38f}, .depth = 0.05f,  .tiling = 60};
// Browns, olives and dusty pinks. The generators turn the hues by up to half a circle; muted colours stay natural in every variant.
// The grey violet of the tubes turns into rose and tan.
constexpr SurfaceFacts TanMaze      {.pattern = Maze,      .palette = {{{0.17f, 0.13f, 0.10f}, {0.39f, 0.32f, 0.25f}, {0.61f, 0.53f, 0.42f}}}, .accent = {0.24f, 0.25f, 0.17f}, .depth = 0.035f, .tiling = 95};
constexpr SurfaceFacts RoseMaze     {.pattern = Maze,      .palette = {{{0.17f, 0.10f, 0.10f}, {0.41f, 0.27f, 0.25f}, {0.66f, 0.50f, 0.44f}}}, .accent = {0.25f, 0.30f, 0.22f}, .depth = 0.035f, .tiling = 95};
constexpr SurfaceFacts BrownCups    {.pattern = Honeycomb, .palette = {{{0.13f, 0.10f, 0.10f}, {0.36f, 0.28f, 0.25f}, {0.63f, 0.53f, 0.46f}}}, .accent = {0.38f, 0.46f, 0.26f}, .depth = 0.035f, .tiling = 95};
constexpr SurfaceFacts BrownSkin    {.pattern = Pimpled,   .palette = {{{0.25f, 0.20f, 0.16f}, {0.42f, 0.35f, 0.29f}, {0.59f, 0.52f, 0.44f}}}, .accent = {0.68f, 0.62f, 0.52f}, .depth = 0.05f,  .tiling = 70};
constexpr SurfaceFacts RoseSkin     {.pattern = Pimpled,   .palette = {{{0.26f, 0.20f, 0.21f}, {0.44f, 0.37f, 0.38f}, {0.62f, 0.55f, 0.54f}}}, .accent = {0.72f, 0.67f, 0.60f}, .depth = 0.05f,  .tiling = 70};
constexpr SurfaceFacts DustySkin    {.pattern = Pimpled,   .palette = {{{0.22f, 0.21f, 0.27f}, {0.38f, 0.36f, 0.45f}, {0.57f, 0.55f, 0.63f}}}, .accent = {0.15f, 0.14f, 0.18f}, .depth = 0.035f, .tiling = 50};
constexpr SurfaceFacts BrownDisc    {.pattern = Radiant,   .palette = {{{0.22f, 0.14f, 0.10f}, {0.46f, 0.33f, 0.23f}, {0.70f, 0.56f, 0.41f}}}, .accent = {0.42f, 0.34f, 0.36f}, .depth = 0.02f};
constexpr SurfaceFacts GreyDisc     {.pattern = Radiant,   .palette = {{{0.13f, 0.15f, 0.16f}, {0.30f, 0.34f, 0.33f}, {0.53f, 0.57f, 0.52f}}}, .accent = {0.42f, 0.48f, 0.34f}, .depth = 0.02f};
// An anemone grips a piece of rock. Its tint takes away four fifths of the saturation, and a carpet's turns the hue by 72 degrees, so
// these are vivid: baked, they match `ReefRock` and the tentacles.
constexpr SurfaceFacts OralDisc     {.pattern = Radiant,   .palette = {{{0.19f, 0.10f, 0.00f}, {0.32f, 0.17f, 0.00f}, {0.47f, 0.25f, 0.00f}}}, .accent = {0.39f, 0.09f, 0.00f}, .depth = 0.012f};
constexpr SurfaceFacts AnemoneRock  {.pattern = Encrusted, .palette = {{{0.28f, 0.10f, 0.00f}, {0.66f, 0.35f, 0.00f}, {0.80f, 0.50f, 0.04f}}}, .accent = {0.86f, 0.03f, 0.20f}, .depth = 0.05f,  .tiling = 60};
constexpr SurfaceFacts CarpetDisc   {.pattern = Radiant,   .palette = {{{0.16f, 0.04f, 0.16f}, {0.28f, 0.08f, 0.28f}, {0.43f, 0.14f, 0.41f}}}, .accent = {0.32f, 0.14f, 0.32f}, .depth = 0.012f};
constexpr SurfaceFacts CarpetRock   {.pattern = Encrusted, .palette = {{{0.25f, 0.10f, 0.21f}, {0.69f, 0.37f, 0.58f}, {0.86f, 0.55f, 0.76f}}}, .accent = {0.62f, 0.35f, 0.79f}, .depth = 0.05f,  .tiling = 60};

constexpr ModelLook DomeLooks[]    = {{"TanBrain", PaintSurfaces<TanMaze, ReefRock>}, {"BrownCups", PaintSurfaces<BrownCups, ReefRock>}, {"RoseBrain", PaintSurfaces<RoseMaze, ReefRock>}};
constexpr ModelLook TubeLooks[]    = {{"DustyTubes", PaintSurfaces<DustySkin, ReefRock>}};
constexpr ModelLook DiscLooks[]    = {{"BrownDisc", PaintSurfaces<BrownDisc, ReefRock>}, {"GreyDisc", PaintSurfaces<GreyDisc, ReefRock>}};
constexpr ModelLook PlateLooks[]   = {{"BrownPlate", PaintSurfaces<BrownSkin, ReefRock>}, {"RosePlate", PaintSurfaces<RoseSkin, ReefRock>}};
constexpr ModelLook AnemoneLooks[] = {{"Anemone", PaintSurfaces<OralDisc, AnemoneRock>}};
constexpr ModelLook CarpetLooks[]  = {{"CarpetAnemone", PaintSurfaces<CarpetDisc, CarpetRock>}};

constexpr GeneratedModelFacts CoralRows[] = {
    {.key = "DomeCoral",     .nameKey = "DecorationModel.DomeCoral",     .kind = GeneratorKind::DomeCoral,     .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 8, .maxSize = 26, .nitrifyingRate = 0.1f,
     .looks = DomeLooks,    .iconColour = {0.66f, 0.55f, 0.36f}, .iconShape = Lump<82, 62, 6>},
    {.key = "TubeCoral",     .nameKey = "DecorationModel.TubeCoral",     .kind = GeneratorKind::TubeCoral,     .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 8, .maxSize = 30, .isSoftCoral = true, .nitrifyingRate = 0.2f,
     .looks = TubeLooks,    .iconColour = {0.60f, 0.47f, 0.54f}, .iconShape = Spray<4, 85>},
    {.key = "DiscCoral",     .nameKey = "DecorationModel.DiscCoral",     .kind = GeneratorKind::DiscCoral,     .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 4, .maxSize = 14,
     .looks = DiscLooks,    .iconColour = {0.54f, 0.58f, 0.32f}, .iconShape = Lump<86, 44, 0>},
    {.key = "PlateCoral",    .nameKey = "DecorationModel.PlateCoral",    .kind = GeneratorKind::PlateCoral,    .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 8, .maxSize = 30, .nitrifyingRate = 0.1f,
     .looks = PlateLooks,   .iconColour = {0.64f, 0.54f, 0.50f}, .iconShape = Lump<88, 28, 20>},
    {.key = "LowAnemone",    .nameKey = "DecorationModel.LowAnemone",    .kind = GeneratorKind::LowAnemone,    .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 4, .maxSize = 14, .isSoftCoral = true,
     .looks = AnemoneLooks, .iconColour = {0.70f, 0.62f, 0.45f}, .iconShape = Spray<11, 30>},
    {.key = "CarpetAnemone", .nameKey = "DecorationModel.CarpetAnemone", .kind = GeneratorKind::CarpetAnemone, .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 5, .maxSize = 18, .isSoftCoral = true,
     .looks = CarpetLooks,  .iconColour = {0.82f, 0.55f, 0.47f}, .iconShape = Spray<9, 45>},
    {.key = "Anemone",       .nameKey = "DecorationModel.Anemone",       .kind = GeneratorKind::Anemone,       .groups = ModelGroups::Coral, .suitedWaters = SuitedWaters::Salt,
     .minSize = 5, .maxSize = 16, .isSoftCoral = true,
     .looks = AnemoneLooks, .iconColour = {0.70f, 0.52f, 0.60f}, .iconShape = Spray<7, 35>},
};
// clang-format on

}

std::span<const GeneratedModelFacts> CoralModels() { return CoralRows; }

}
