#include "world/items/ModelLibrary.h"
#include "core/SceneInstance.h"
#include "rendering/ShaderNames.h"
#include "world/IGroundPart.h"
#include "world/hosts/SceneHost.h"
#include "world/items/BubbleEmitter.h"
#include "world/items/GeneratedModelObject.h"
#include "world/items/RiggedModelObject.h"
#include "world/items/VariantModelObject.h"

namespace game {

using namespace engine;

namespace {

constexpr ModelInfo BubblesInfo{.minSize = BubbleEmitter::MinSize,
                                .maxSize = BubbleEmitter::MaxSize,
                                .suitedWaters = 7,
                                .groups = ModelGroups::Bubbler,
                                .auxiliarySwitch = true};

void ReportDuplicate(const std::string& name) { Debug::LogError("The model library lists " + name + " twice."); }

template <class Entry> Map<std::string, Ref<Entry>> TableOf(const std::vector<Ref<Entry>>& entries) {
    Map<std::string, Ref<Entry>> table;
    for (auto& entry : entries) {
        if (!entry) Debug::LogError("The model library lists an empty entry.");
        else if (table.ContainsKey(entry->name)) ReportDuplicate(entry->name);
        else table.Add(entry->name, entry);
    }
    return table;
}

template <class Entry> Ref<Entry> Find(const Map<std::string, Ref<Entry>>& table, std::string_view key) {
    auto entry = table.TryGetValue(key);
    return entry ? *entry : nullptr;
}

ModelInfo InfoOf(const ModelDefinition& definition, bool fixedModel, bool overlayForced) {
    return {
        .minSize = definition.minSize,
        .maxSize = definition.maxSize,
        .fixedModel = fixedModel,
        .suitedWaters = definition.suitedWaters,
        .groups = definition.groups,
        .auxiliarySwitch = definition.auxiliarySwitch,
        .overlayForced = overlayForced,
    };
}

}

ModelLibrary::ModelLibrary(ModelContent content)
    : content(std::move(content)),
      mainMaterial_(New<Material>(Shader::Find(Shaders::Model))),
      glazedMaterial_(New<Material>(*mainMaterial_)),
      secondLayerMaterial_(New<Material>(Shader::Find(Shaders::ModelLeaves))) {
    glazedMaterial_->SetFloat(ShaderProperties::Glaze, 1);
    for (auto& material : {mainMaterial_, glazedMaterial_, secondLayerMaterial_})
        material->SetShaderPassEnabled(ShaderPasses::Highlight, false);
}

Ref<ModelLibrary> ModelLibrary::GetInstance() { return SceneInstance<ModelLibrary>::Find(); }

void ModelLibrary::BuildTables() {
    generatedByName_ = TableOf(content.generatedDefinitions);
    variantByName_ = TableOf(content.variantDefinitions);
    BuildVariantLists();
    riggedByName_ = TableOf(content.riggedDefinitions);
    appearanceByName_ = TableOf(content.appearances);
}

void ModelLibrary::BuildVariantLists() {
    variantLists_.Clear();
    for (auto& name : variantByName_.KeysToArray()) {
        auto key = name.substr(0, name.find(ModelNames::VariantSeparator));
        auto isPlain = key == name;
        auto list = variantLists_.TryGetValue(key);
        if (!list) variantLists_.Add(key, isPlain ? std::vector<std::string>() : std::vector{name});
        else if (isPlain || list->empty()) ReportDuplicate(key);
        else list->push_back(name);
    }
}

Ref<DressablePart> ModelLibrary::GenerateModel(ModelRequest request) const {
    auto item = CreateItem(request);
    if (!Alive(item)) {
        Debug::LogWarning("The model library can't make " + request.key + ".");
        return {};
    }
    if (request.record) {
        request.record->Bind(item);
        item->SetRecord(request.record);
    }
    item->Register(std::move(request.ready), request.position, request.rotation, request.owner);
    if (item->IsBuilt()) {
        item->OnBuilt();
        item->NotifyReady();
    }
    return item;
}

Ref<DressablePart> ModelLibrary::CreateItem(ModelRequest& request) const {
    if (IsBubblesKey(request.key)) return BubbleEmitter::Create(request.owner, request.size, request.position);
    ModelSpec spec{.variant = request.variant, .size = request.size, .dressing = std::move(request.dressing)};
    if (auto definition = TryGetGeneratorDefinition(request.key))
        return GeneratedModelObject::Create(request.owner, definition, std::move(spec));
    if (auto definition = TryGetRiggedDefinition(request.key))
        return RiggedModelObject::Create(request.owner, definition, request.size, request.variant);
    if (auto definition = PickVariantDefinition(request.key, request.variant); Alive(definition))
        return VariantModelObject::Create(request.owner, definition, std::move(spec));
    return {};
}

std::vector<std::string> ModelLibrary::GetModelKeys() const {
    auto keys = generatedByName_.KeysToArray();
    for (auto& more : {riggedByName_.KeysToArray(), variantLists_.KeysToArray()}) keys.insert(keys.end(), more.begin(), more.end());
    keys.emplace_back(ModelNames::Bubbles);
    return keys;
}

ModelInfo ModelLibrary::GetModelInfo(std::string_view key) const {
    if (auto generated = TryGetGeneratorDefinition(key)) return InfoOf(*generated, true, generated->overlayForced);
    if (auto rigged = TryGetRiggedDefinition(key)) return InfoOf(*rigged, true, true);
    if (auto prepared = PickVariantDefinition(key, 0)) {
        if (Alive(prepared)) return InfoOf(*prepared, false, prepared->overlayForced);
        Debug::LogError("The model library has lost the definition of " + std::string(key));
        return {.minSize = 10, .maxSize = 10};
    }
    return IsBubblesKey(key) ? BubblesInfo : ModelInfo{};
}

Ref<Object> ModelLibrary::GetModelIcon(std::string_view key, int variant) const {
    if (auto generated = TryGetGeneratorDefinition(key)) return generated->icon;
    if (auto rigged = TryGetRiggedDefinition(key)) return rigged->icon;
    if (auto prepared = PickVariantDefinition(key, variant)) return Alive(prepared) ? prepared->icon : nullptr;
    return IsBubblesKey(key) ? content.bubblesIcon : nullptr;
}

Ref<GeneratedModelDefinition> ModelLibrary::TryGetGeneratorDefinition(std::string_view key) const { return Find(generatedByName_, key); }

Ref<RigModelDefinition> ModelLibrary::TryGetRiggedDefinition(std::string_view key) const { return Find(riggedByName_, key); }

Ref<VariantModelDefinition> ModelLibrary::PickVariantDefinition(std::string_view key, int variant) const {
    auto list = variantLists_.TryGetValue(key);
    if (!list) return {};
    return Find(variantByName_, list->empty() ? key : std::string_view((*list)[IndexForVariant(variant, list->size())]));
}

int ModelLibrary::IndexOfVariant(std::string_view key, std::string_view name) const {
    auto names = VariantsOf(key);
    auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : int(found - names.begin());
}

std::span<const std::string> ModelLibrary::VariantsOf(std::string_view key) const {
    if (auto list = variantLists_.TryGetValue(key)) return *list;
    return {};
}

std::vector<std::string> ModelLibrary::GetKeys() const {
    std::vector<std::string> keys;
    for (auto [key, coating] : appearanceByName_)
        if (!coating->hidden) keys.push_back(key);
    return keys;
}

Ref<AppearanceEntry> ModelLibrary::TryGetObject(std::string_view key) const {
    auto coating = Find(appearanceByName_, key);
    if (!coating || !coating->paintTextures) return coating;
    auto paintTextures = std::exchange(coating->paintTextures, {});
    paintTextures(*coating);
    return coating;
}

}
