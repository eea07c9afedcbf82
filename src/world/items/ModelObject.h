#pragma once
#include "engine/assets/loading/Addressables.h"
#include "models/definitions/ModelDefinition.h"
#include "world/items/DressablePart.h"

namespace game {

/// What a model of the library is made from.
struct ModelSpec {
    int variant = 0;   ///< also the seed
    float size = 0;
    DressingSource dressing = {};
};

/// Returns which of `count` alternatives a variant number picks. `count` must be above 0.
std::size_t IndexForVariant(int variant, std::size_t count);
/// Returns the size at which to build a model. A dive site, and an item that is part of another, may have models beyond their range;
/// a tank may not.
float SoundFirstSize(float size, const ModelDefinition& definition, const Ref<SceneHost>& holder);

/// Base of the items that are one rigid mesh with convex colliders. It is unbuilt until its asset has arrived, and then grows with
/// its record. If the asset can't be loaded or used, it is reported ready all the same, and stays unbuilt.
/// If its host is gone by then, it destroys itself.
class ModelObject : public DressablePart {
public:
    int GetVariant() const { return variant_; }
    void SetVariant(int variant) { variant_ = variant; }
    /// Returns its `ModelGroups`.
    std::int32_t GetGroups() const { return definition_->groups; }
    bool IsCoral() const { return definition_->IsCoral(); }
    /// The mass that the model was built with. The body's own follows the size.
    float GetMass() const { return mass_; }
    void SetMass(float mass) { mass_ = mass; }

    /// Clamps to the definition's range. Does nothing while unbuilt, or for a size that is no number.
    void SetSize(float size) final;
    /// Stands the model on a point of the ground or of another item, within the glass and clear of what is there. From a steep face it slides
    /// on until something carries it.
    void PutDownAt(const engine::Vector3& point);
    /// Returns the height of its host's ground at a place; minus infinity without any.
    float GroundHeight(const engine::Vector3& place) const;
    /// Above 0.25 the model's own pieces are hidden. An unbuilt model shows the level once it is built.
    void SetOverlayLevel(float level) override;

    /// Removes the dressing until `OnHostRebuilt`.
    void OnHostCleared() override;
    /// Builds the dressing, unless it is built.
    void OnHostRebuilt() override;
    /// Keeps the dressing on the model, and takes the record's size once in 60 frames while the host's time runs.
    void Update() override;
    /// The model is unbuilt from then on.
    void Release() override;

protected:
    /// Without an owner, and without a `SetHost` before the asset arrives, the model belongs to the world's default host.
    ModelObject(const Ref<SceneHost>& owner, Ref<RigidModelDefinition> definition, ModelSpec spec);

    /// Starts the load that ends in `Build`.
    template <class Asset> void LoadAsset(const std::string& address) {
        Await(engine::AssetHandle<engine::Object>(engine::Addressables::LoadAssetAsync<Asset>(address).Load()));
    }
    /// Makes the model from the loaded asset and calls `ApplyModel`, or leaves the object unbuilt.
    virtual void Build(SceneHost& owner, const Ref<engine::Object>& asset) = 0;
    /// Gives the object its body, mesh, colliders, materials and stored anchors, and marks it built.
    void ApplyModel(SceneHost& owner, Ref<engine::Mesh> mesh, std::span<const Ref<engine::Mesh>> colliderMeshes, float mass);
    /// Creates the model again, for `size_`.
    virtual void Resize() = 0;

    void ShowMesh(Ref<engine::Mesh> mesh);
    /// Returns a copy of one of the library's materials, with these textures.
    Ref<engine::Material> CopyMaterial(const engine::Material& original, const Ref<engine::Texture>& colours,
                                       const Ref<engine::Texture>& normals) const;
    void SetScatterSet(std::optional<ScatterSet> set);
    /// Hides or shows what grows from the model itself.
    virtual void SetScatterHidden(bool hidden);
    float ClampSize(float size) const { return engine::Mathf::Clamp(size, definition_->minSize, definition_->maxSize); }

private:
    void Await(engine::AssetHandle<engine::Object> load);
    void OnAssetLoaded(const engine::AssetHandle<engine::Object>& load);
    void CheckFirstSize();
    bool IsScatterHidden() const { return overlayLevel_ > 0.25f; }
    void ShowOverlayLevel();
    void BuildDressing();
    void FollowWithDressing();
    void ReportBadSize(float size);
    /// Returns the height of its lowest point.
    float FootHeight() const;

    const Ref<RigidModelDefinition> definition_;
    const bool hadOwner_;
    int variant_;
    DressingSource dressingSource_;   ///< until the model is applied
    engine::AssetHandle<engine::Object> load_;
    engine::Matrix4x4 lastPose_;   ///< in the frame before
    float mass_ = 0;
    bool dressingSuspended_ = false;   ///< the host has cleared its dressing, and not rebuilt it yet
    bool badSizeReported_ = false;
};

}
