#pragma once
#include "models/FixedNames.h"
#include "models/definitions/GeneratedModelDefinition.h"
#include "models/definitions/RigModelDefinition.h"
#include "models/definitions/VariantModelDefinition.h"
#include "world/AppearanceEntry.h"
#include "world/items/DressablePart.h"
#include "world/items/GrownModel.h"

namespace game {

/// What a `ModelLibrary` knows. Each entry's name is its key.
struct ModelContent {
    std::vector<Ref<GeneratedModelDefinition>> generatedDefinitions = {};
    std::vector<Ref<VariantModelDefinition>> variantDefinitions = {};
    std::vector<Ref<RigModelDefinition>> riggedDefinitions = {};
    std::vector<Ref<AppearanceEntry>> appearances = {};
    Ref<engine::Object> bubblesIcon = {};
};

/// The item that `ModelLibrary::GenerateModel` is to make, and who receives it.
struct ModelRequest {
    int variant = 0;   ///< also the seed
    float size = 0;
    std::string key;
    engine::Vector3 position = {};
    engine::Quaternion rotation = engine::Quaternion::identity;
    Ref<SceneHost> owner = {};
    DressingSource dressing = {};
    ScenePartReadyHandler ready = {};
    Ref<IGroundPart> record = {};
};

/// What lists show of a model. The defaults are those of an unknown key.
struct ModelInfo {
    float minSize = 1;
    float maxSize = 1;
    bool fixedModel = false;   ///< the key names one definition, whose model is grown from the variant number
    std::int32_t suitedWaters = 0;
    std::int32_t groups = 0;   ///< `ModelGroups`
    bool auxiliarySwitch = false;
    bool overlayForced = false;
    bool operator==(const ModelInfo&) const = default;
};

/// Knows every model and coating by its key, and makes scene objects of the models. Keys are compared exactly.
/// A key in several tables means the first of: the bubbles, a generated model, a rigged one, a prepared one.
class ModelLibrary : public engine::Component {
public:
    explicit ModelLibrary(ModelContent content);
    /// Empty when the scene has none.
    static Ref<ModelLibrary> GetInstance();

    /// After a change, call `BuildTables`.
    ModelContent content;
    /// Of two entries with one name the first is kept; the other, and an empty entry, is logged as an error.
    void BuildTables();

    /// Returns the item, usually unbuilt. `request.ready` is called once, also if the item can't be built, unless the item or its
    /// owner is destroyed first.
    /// For an unknown key it logs a warning, returns an empty reference and calls nothing.
    Ref<DressablePart> GenerateModel(ModelRequest request) const;

    // Models. A look-up returns an empty reference for an unknown key.
    /// The generated, rigged and prepared models, then the bubbles.
    std::vector<std::string> GetModelKeys() const;
    ModelInfo GetModelInfo(std::string_view key) const;
    Ref<engine::Object> GetModelIcon(std::string_view key, int variant) const;
    static bool IsBubblesKey(std::string_view key) { return key == ModelNames::Bubbles; }
    Ref<GeneratedModelDefinition> TryGetGeneratorDefinition(std::string_view key) const;
    Ref<RigModelDefinition> TryGetRiggedDefinition(std::string_view key) const;
    bool HasRiggedDefinition(std::string_view key) const { return riggedByName_.ContainsKey(key); }

    // Prepared models. `Pot&1` and `Pot&2` are the variants of the key `Pot`, and no keys themselves.
    Ref<VariantModelDefinition> PickVariantDefinition(std::string_view key, int variant) const;
    bool HasVariants(std::string_view key) const { return !VariantsOf(key).empty(); }
    /// At least 1.
    int GetVariantCount(std::string_view key) const { return std::max(int(VariantsOf(key).size()), 1); }
    /// Returns -1 when the key has no variant of that name.
    int IndexOfVariant(std::string_view key, std::string_view name) const;

    GrownModels& GetGrownModels() { return grownModels_; }

    // Coatings.
    /// Those that aren't hidden.
    std::vector<std::string> GetKeys() const;
    /// Returns a coating, also a hidden one, or an empty reference for an unknown key. The coating has its textures from then on.
    Ref<AppearanceEntry> TryGetObject(std::string_view key) const;

    // Each model object makes its own copies.
    const engine::Material& MainMaterial() const { return *mainMaterial_; }
    const engine::Material& GlazedMaterial() const { return *glazedMaterial_; }
    /// For leaves: two-sided, and cut out by the texture's alpha.
    const engine::Material& SecondLayerMaterial() const { return *secondLayerMaterial_; }

    void Awake() override { BuildTables(); }

private:
    void BuildVariantLists();
    Ref<DressablePart> CreateItem(ModelRequest& request) const;
    std::span<const std::string> VariantsOf(std::string_view key) const;

    GrownModels grownModels_;
    const Ref<engine::Material> mainMaterial_;
    const Ref<engine::Material> glazedMaterial_;
    const Ref<engine::Material> secondLayerMaterial_;
    Map<std::string, Ref<GeneratedModelDefinition>> generatedByName_;
    Map<std::string, Ref<VariantModelDefinition>> variantByName_;
    Map<std::string, std::vector<std::string>> variantLists_;   ///< the list is empty for a model without variants
    Map<std::string, Ref<RigModelDefinition>> riggedByName_;
    Map<std::string, Ref<AppearanceEntry>> appearanceByName_;
};

}
