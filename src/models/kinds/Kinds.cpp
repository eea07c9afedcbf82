// The table of the kinds of generated model. A new kind gets its row here.
#include "models/ProceduralGenerator.h"
#include "models/kinds/CaneGenerator.h"
#include "models/kinds/PebbleGenerator.h"
#include "models/kinds/TreeGenerator.h"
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

    // Wood

    // Corals and anemones

    // Canes and trees
    {GeneratorKind::Cane,          Make<CaneGenerator, TextureHalf::Left>},
    {GeneratorKind::SecondCane,    Make<CaneGenerator, TextureHalf::Right>},
    {GeneratorKind::Tree,          Make<TreeGenerator, BranchPresets::Wood>},
    {GeneratorKind::SecondTree,    Make<TreeGenerator, BranchPresets::SeaFan>},

    // Rock faces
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
