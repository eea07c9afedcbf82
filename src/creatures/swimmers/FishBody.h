#pragma once
#include "creatures/prefabs/MainTextureSwap.h"
#include "creatures/swimmers/FinMotion.h"
#include "creatures/swimmers/SpeciesAsset.h"
#include "creatures/swimmers/SwimmerEntry.h"
#include "engine/assets/loading/AssetHandle.h"

namespace engine {
class SkinnedMeshRenderer;
}

namespace game {

class BodySkinMaterial;
class SwimBody;
class SwimWander;
struct PrefabSettings;
struct SwimBodyParts;

/// The root of a prepared swimmer. It faces +z, with its snout at the origin, and is one unit long before it is scaled.
class FishBody : public engine::Component {
public:
    static constexpr float SmallestSize = 0.1f;

    FishBody(Ref<SwimmerEntry> definition, const std::array<FinPoses, 4>& finPoses);
    ~FishBody() override;

    /// Adds the body and the mind to this object; the prefab calls it once. The servo may be empty.
    void Assemble(SwimBodyParts parts, Ref<BodySkinMaterial> skin, Ref<AngleServo> servo);
    /// Gives colliders and skin their meshes, materials and layers. Logs an error for a collider whose mesh is missing.
    void Configure(const SpeciesAsset& asset, const PrefabSettings& settings);
    /// Configures the body, which then owns one reference to the asset.
    void Setup(const SpeciesAsset& asset, const PrefabSettings& settings, const engine::AssetHandle<SpeciesAsset>& handle);

    const SwimmerEntry& GetDefinition() const { return *definition_; }
    SwimBody& Body() const;
    SwimWander& Wander() const;
    std::span<FinMotion> Fins() { return fins_; }
    engine::SkinnedMeshRenderer& Skin() const;
    engine::Vector3 GetCenterPosition() const;

    /// Clamps to 0 to 1. A change of 0.01 or less, and NaN, are ignored.
    void SetGrowth(float growth);
    /// -1 until it is set, or the component starts.
    float Growth() const { return growth_; }
    /// Scales its speed and its weight.
    float GrowthCurve() const { return growthCurve_; }
    /// Its length in centimetres.
    float GetSize() const { return size_; }
    void SetFrozen(bool frozen);

    /// The skin's own texture, also while a temporary one is shown.
    Ref<engine::Texture> GetTexture() const;
    bool HasTemporaryTexture() const { return textureSwap_.IsSwapped(); }
    /// Shows the texture, and owns it from now on. An empty one only restores.
    void SetTemporaryTexture(const Ref<engine::RenderTexture>& texture);
    void RestoreTexture();

    void Start() override;
    void Update() override;
    void OnDestroy() override;

private:
    const Ref<SwimmerEntry> definition_;
    const std::array<FinPoses, 4> finPoses_;
    Ref<SwimBody> body_;
    Ref<SwimWander> wander_;
    Ref<BodySkinMaterial> skin_;
    std::vector<FinMotion> fins_;
    engine::AssetHandle<SpeciesAsset> assetHandle_;
    MainTextureSwap textureSwap_;
    float size_ = SmallestSize;
    float growth_ = -1;
    float growthCurve_ = 0;
};

}
