// The table of the kinds of generated model. A new kind gets its row here.
#include "models/ProceduralGenerator.h"
#include "models/kinds/CaneGenerator.h"
#include "models/kinds/TreeGenerator.h"
#include "models/kinds/corals/AnemoneGenerator.h"
#include "models/kinds/corals/DiscCoralGenerator.h"
#include "models/kinds/corals/DomeCoralGenerator.h"
#include "models/kinds/corals/PlateCoralGenerator.h"
#include "models/kinds/corals/TubeCoralGenerator.h"
#include "models/kinds/stones/CraggyRockGenerator.h"
#include "models/kinds/stones/LargePanelGenerator.h"
#include "models/kinds/stones/LongStoneGenerator.h"
#include "models/kinds/stones/MossBallGenerator.h"
#include "models/kinds/stones/MottledStoneGenerator.h"
#include "models/kinds/stones/PebbleGenerator.h"
#include "models/kinds/stones/PittedStoneGenerator.h"
#include "models/kinds/stones/RidgedRockGenerator.h"
#include "models/kinds/stones/RiverStoneGenerator.h"
#include "models/kinds/stones/RoughStoneGenerator.h"
#include "models/kinds/stones/SlabGenerator.h"
#include "models/kinds/wood/DriftwoodGenerator.h"
#include "models/kinds/wood/RootGenerator.h"
#include "models/stock/BranchPresets.h"

namespace game {

namespace {

struct KindRow {
    GeneratorKind kind;
    std::unique_ptr<ProceduralGenerator> (*make)(const GeneratorInput& input);
};

/// Further arguments go to the constructor, after the input.
template <class Generator, auto... arguments> std::unique_ptr<ProceduralGenerator> Make(const GeneratorInput& input) {
    return std::make_unique<Generator>(input, arguments...);
}

// clang-format off
constexpr KindRow Kinds[] = {
    // Stones
    {GeneratorKind::Pebble,        Make<PebbleGenerator>},
    {GeneratorKind::RiverStone,    Make<RiverStoneGenerator>},
    {GeneratorKind::LongStone,     Make<LongStoneGenerator>},
    {GeneratorKind::PittedStone,   Make<PittedStoneGenerator>},
    {GeneratorKind::RoughStone,    Make<RoughStoneGenerator>},
    {GeneratorKind::Slab,          Make<SlabGenerator>},
    {GeneratorKind::RidgedRock,    Make<RidgedRockGenerator>},
    {GeneratorKind::MossBall,      Make<MossBallGenerator>},
    {GeneratorKind::MottledStone,  Make<MottledStoneGenerator>},
    {GeneratorKind::CraggyRock,    Make<CraggyRockGenerator>},
    {GeneratorKind::LiveRock,      Make<SlabGenerator>},

    // Wood
    {GeneratorKind::Driftwood,     Make<DriftwoodGenerator>},
    {GeneratorKind::Root,          Make<RootGenerator>},

    // Corals and anemones
    {GeneratorKind::DomeCoral,     Make<DomeCoralGenerator>},
    {GeneratorKind::TubeCoral,     Make<TubeCoralGenerator>},
    {GeneratorKind::DiscCoral,     Make<DiscCoralGenerator>},
    {GeneratorKind::PlateCoral,    Make<PlateCoralGenerator>},
    {GeneratorKind::LowAnemone,    Make<AnemoneGenerator, &LowAnemoneFacts>},
    {GeneratorKind::CarpetAnemone, Make<AnemoneGenerator, &CarpetAnemoneFacts>},
    {GeneratorKind::Anemone,       Make<AnemoneGenerator, &TallAnemoneFacts>},

    // Canes and trees
    {GeneratorKind::Cane,          Make<CaneGenerator, TextureHalf::Left>},
    {GeneratorKind::DriedCane,     Make<CaneGenerator, TextureHalf::Right>},
    {GeneratorKind::Tree,          Make<TreeGenerator, BranchPresets::Wood>},
    {GeneratorKind::SeaFan,        Make<TreeGenerator, BranchPresets::SeaFan>},

    // Rock faces
    {GeneratorKind::LargePanel,    Make<LargePanelGenerator>},
};
// clang-format on

}

std::unique_ptr<ProceduralGenerator> ProceduralGenerator::Create(const GeneratedModelDefinition& definition,
                                                                 const Ref<GeneratedModelAsset>& asset, float scale, std::int32_t variant) {
    auto row = std::ranges::find(Kinds, definition.kind, &KindRow::kind);
    if (row == std::end(Kinds) || !std::isfinite(scale) || scale <= 0) return nullptr;
    return row->make({.variant = variant,
                      .asset = asset,
                      .scale = scale,
                      .overlayForced = definition.overlayForced,
                      .paintAllowed = definition.paintAllowed});
}

}
