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

// Ties a kind to its facts, which can be read without making a model, and to the function that
// makes its generator. Kinds may share a generator: Slab and LiveRock both make a SlabGenerator,
// while the three anemones share a class and differ in the facts handed to it.
struct KindRow {
    GeneratorKind kind;
    GeneratorFacts facts;
    // A plain function pointer, which lets the whole table be a compile-time constant.
    std::unique_ptr<ProceduralGenerator> (*make)(const GeneratorInput& input);
};

/// Further arguments go to the constructor, after the input.
template <class Generator, auto... arguments> std::unique_ptr<ProceduralGenerator> Make(const GeneratorInput& input) {
    // The arguments are template parameters, so they must be constants: an enumerator, a function,
    // or the address of an object with static storage such as LowAnemoneFacts. Make<CaneGenerator,
    // TextureHalf::Left> therefore calls CaneGenerator(input, TextureHalf::Left).
    return std::make_unique<Generator>(input, arguments...);
}

// Short names for the rows below, where {0.5f, Tumbled} sets the fill and the pose and leaves
// isTree false.
constexpr auto Upright = RestingPose::Upright, Tumbled = RestingPose::Tumbled;
// clang-format off
constexpr KindRow Kinds[] = {
    // Stones
    {GeneratorKind::Pebble,        {0.5f, Tumbled},  Make<PebbleGenerator>},
    {GeneratorKind::RiverStone,    {0.5f, Upright},  Make<RiverStoneGenerator>},
    {GeneratorKind::LongStone,     {0.5f, Upright},  Make<LongStoneGenerator>},
    {GeneratorKind::PittedStone,   {0.5f, Tumbled},  Make<PittedStoneGenerator>},
    {GeneratorKind::RoughStone,    {0.5f, Tumbled},  Make<RoughStoneGenerator>},
    {GeneratorKind::Slab,          {0.25f, Upright}, Make<SlabGenerator>},
    {GeneratorKind::RidgedRock,    {0.25f, Upright}, Make<RidgedRockGenerator>},
    {GeneratorKind::MossBall,      {0.5f, Tumbled},  Make<MossBallGenerator>},
    {GeneratorKind::MottledStone,  {0.5f, Tumbled},  Make<MottledStoneGenerator>},
    {GeneratorKind::CraggyRock,    {0.5f, Tumbled},  Make<CraggyRockGenerator>},
    {GeneratorKind::LiveRock,      {0.25f, Upright}, Make<SlabGenerator>},

    // Wood
    {GeneratorKind::Driftwood,     {0.25f, Upright}, Make<DriftwoodGenerator>},
    {GeneratorKind::Root,          {0.1f, Upright},  Make<RootGenerator>},

    // Corals and anemones
    {GeneratorKind::DomeCoral,     {0.5f, Upright},  Make<DomeCoralGenerator>},
    {GeneratorKind::TubeCoral,     {0.25f, Upright}, Make<TubeCoralGenerator>},
    {GeneratorKind::DiscCoral,     {0.25f, Upright}, Make<DiscCoralGenerator>},
    {GeneratorKind::PlateCoral,    {0.25f, Upright}, Make<PlateCoralGenerator>},
    {GeneratorKind::LowAnemone,    {0.25f, Upright}, Make<AnemoneGenerator, &LowAnemoneFacts>},
    {GeneratorKind::CarpetAnemone, {0.25f, Upright}, Make<AnemoneGenerator, &CarpetAnemoneFacts>},
    {GeneratorKind::Anemone,       {0.25f, Upright}, Make<AnemoneGenerator, &TallAnemoneFacts>},

    // Canes and trees
    {GeneratorKind::Cane,          {0.02f, Upright}, Make<CaneGenerator, TextureHalf::Left>},
    {GeneratorKind::DriedCane,     {0.02f, Upright}, Make<CaneGenerator, TextureHalf::Right>},
    {GeneratorKind::Tree,          {0.02f, Upright, /*isTree=*/true}, Make<TreeGenerator, BranchPresets::Wood>},
    {GeneratorKind::SeaFan,        {0.02f, Upright, /*isTree=*/true}, Make<TreeGenerator, BranchPresets::SeaFan>},

    // Rock faces
    {GeneratorKind::LargePanel,    {1, Upright},     Make<LargePanelGenerator>},
};
// clang-format on

const KindRow* FindKind(GeneratorKind kind) {
    // Searches row by row, because the kinds' numbers have wide gaps (LiveRock is 10, Driftwood
    // 1000) and cannot serve as indices. Were a kind listed twice, the first row would win.
    auto row = std::ranges::find(Kinds, kind, &KindRow::kind);
    return row == std::end(Kinds) ? nullptr : row;
}

}

const GeneratorFacts& FactsOf(GeneratorKind kind) {
    // Static, because the function returns a reference that has to outlive the call. The rows'
    // facts live as long as the program too, so callers may keep the reference.
    static constexpr GeneratorFacts unknown;
    auto row = FindKind(kind);
    return row ? row->facts : unknown;
}

// Returns null for a kind without a row or an unusable scale, so callers have to check the result.
// The cane's and the tree's constructors read the asset's layers at once, so the asset must be
// there before this call.
std::unique_ptr<ProceduralGenerator> ProceduralGenerator::Create(const GeneratedModelDefinition& definition,
                                                                 const Ref<GeneratedModelAsset>& asset, float scale, std::int32_t variant) {
    auto row = FindKind(definition.kind);
    // A NaN would pass the comparison with 0, so finiteness is tested as well. An infinite scale
    // must not get through either: CaneGenerator adds segments until their total reaches the
    // scale.
    if (!row || !std::isfinite(scale) || scale <= 0) return nullptr;
    return row->make({.variant = variant,
                      .asset = asset,
                      .scale = scale,
                      .overlayForced = definition.overlayForced,
                      .paintAllowed = definition.paintAllowed});
}

}
