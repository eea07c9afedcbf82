#include "models/stock/GeneratedModels.h"
#include "engine/assets/loading/Addressables.h"
#include "models/stock/GeneratedModelFacts.h"
#include "rendering/painting/TexturePainter.h"
#include <set>

namespace game {

using namespace engine;

namespace {

constexpr std::array Families{StoneModels, CoralModels, BranchModels};

std::string AddressOf(const ModelLook& look) { return std::string("models/looks/") + look.name; }

Ref<Texture> PaintIcon(const GeneratedModelFacts& facts, int size) {
    return TexturePainter::Paint(size, [&](Vector2 uv) {
        auto colour = TexturePainter::Shaded(facts.iconColour, 0.7f + 0.5f * uv.y);
        colour.a = facts.iconShape(uv);
        return colour;
    });
}

Ref<GeneratedModelDefinition> CreateDefinition(const GeneratedModelFacts& facts, int iconSize) {
    auto definition = New<GeneratedModelDefinition>();
    definition->name = facts.key;
    definition->nameKey = facts.nameKey;
    definition->kind = facts.kind;
    definition->groups = facts.groups;
    definition->suitedWaters = facts.suitedWaters;
    definition->minSize = facts.minSize;
    definition->maxSize = facts.maxSize;
    definition->overlayForced = facts.overlayForced;
    definition->paintAllowed = facts.paintAllowed;
    definition->isSoftCoral = facts.isSoftCoral;
    definition->nitrifyingRate = facts.nitrifyingRate;
    definition->denitrifyingRate = facts.denitrifyingRate;
    definition->tanninRate = facts.tanninRate;
    definition->bacteriaTuning = facts.bacteriaTuning;
    definition->icon = PaintIcon(facts, iconSize);
    for (auto& look : facts.looks) definition->assets.push_back(AddressOf(look));
    return definition;
}

void RegisterLook(const ModelLook& look, int textureSize) {
    Addressables::Register(AddressOf(look), [=] {
        auto asset = New<GeneratedModelAsset>();
        look.paint(*asset, textureSize);
        return asset;
    });
}

}

std::vector<Ref<GeneratedModelDefinition>> RegisterGeneratedModels(int textureSize, int iconSize) {
    std::vector<Ref<GeneratedModelDefinition>> definitions;
    std::set<std::string_view> registeredLooks;
    for (auto family : Families) {
        for (auto& facts : family()) {
            definitions.push_back(CreateDefinition(facts, iconSize));
            for (auto& look : facts.looks) {
                if (registeredLooks.insert(look.name).second) RegisterLook(look, textureSize);
            }
        }
    }
    return definitions;
}

}
