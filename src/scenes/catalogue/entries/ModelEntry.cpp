#include "scenes/catalogue/entries/ModelEntry.h"
#include "engine/assets/Sprite.h"
#include "scenes/catalogue/KindCodes.h"
#include "scenes/catalogue/entries/EffectGrades.h"
#include "scenes/measures/Habitats.h"
#include "world/items/ModelLibrary.h"

namespace game {

namespace {

/// Centimetres a day.
constexpr float PlantGrowth = 0.1f, CoralGrowth = 0.02f;

/// Returns null for the bubbles.
Ref<ModelDefinition> FindDefinition(const ModelLibrary& library, std::string_view key) {
    if (auto generated = library.TryGetGeneratorDefinition(key)) return generated;
    if (auto rigged = library.TryGetRiggedDefinition(key)) return rigged;
    return library.PickVariantDefinition(key, 0);
}

DecorationClass DecorationClassOf(std::int32_t groups) {
    if ((groups & ModelGroups::Coral) != 0) return DecorationClass::Coral;
    return (groups & ModelGroups::Plant) != 0 ? DecorationClass::Plant : DecorationClass::Inert;
}

/// Only generated models may tumble.
RestingPose PoseOf(const ModelDefinition* definition) {
    auto generated = dynamic_cast<const GeneratedModelDefinition*>(definition);
    return generated ? FactsOf(generated->kind).pose : RestingPose::Upright;
}

}

ModelEntry::ModelEntry(const ModelLibrary& library, const std::string& key) {
    const auto info = library.GetModelInfo(key);
    const auto definition = FindDefinition(library, key);
    identity = {IdentityKind::DecorationModel, key};
    nameKey = definition ? definition->nameKey : "DecorationModel." + key;
    choiceCount = info.fixedModel ? SeededChoiceCount : library.GetVariantCount(key);

    groups = info.groups;
    isBubbles = ModelLibrary::IsBubblesKey(key);
    isYawOnly = PoseOf(definition.Get()) == RestingPose::Upright;
    canCarryCoating = info.overlayForced;
    size = {.range = {info.minSize, info.maxSize}, .initial = SizeRule::Snap(std::lerp(info.minSize, info.maxSize, 0.35f))};

    waterTypes = WaterTypesOf(info.suitedWaters);
    decorationClass = DecorationClassOf(groups);
    needs = Habitats::NeedsOf(decorationClass);
    if (HasNeeds()) growth = DailyDriftRule(decorationClass == DecorationClass::Plant ? PlantGrowth : CoralGrowth);
    if (auto rigid = As<RigidModelDefinition>(definition))
        effectGrades = GradesOf(rigid->nitrifyingRate, rigid->denitrifyingRate, rigid->tanninRate);
}

bool ModelEntry::Test(ItemKind kind) const {
    return SelectsWater(kind, waterTypes) || GroupsInclude(groups, kind) || (groups == 0 && kind == ItemKind::OtherDecoration);
}

Ref<engine::Texture> ModelEntry::GetPicture(int choice) const {
    auto icon = ModelLibrary::GetInstance()->GetModelIcon(Key(), choice);
    if (auto sprite = As<engine::Sprite>(icon)) return sprite->texture;
    return As<engine::Texture>(icon);
}

}
