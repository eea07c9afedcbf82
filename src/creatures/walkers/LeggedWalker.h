#pragma once
#include "creatures/prefabs/MainTextureSwap.h"
#include "creatures/walkers/WalkerAsset.h"
#include "creatures/walkers/WalkerBody.h"
#include "creatures/walkers/WalkerEntry.h"
#include "engine/assets/loading/AssetHandle.h"

namespace engine {
class Mesh;
class SkinnedMeshRenderer;
}

namespace game {

class WalkerBrain;
class WalkerGait;
class WalkerLocomotion;
class WalkerRegistry;

/// A creature with eight legs and two claws that walks sideways: one rigid body without gravity, and the bones of one skinned mesh.
/// Its prefab calls `Configure`, the `WalkerRegistry` then `Init`. It may stand anywhere for both.
class LeggedWalker : public engine::Component {
public:
    LeggedWalker();
    ~LeggedWalker() override;

    /// Adds the rigid body and its hull.
    void Configure(Ref<WalkerEntry> definition, const WalkerSettings& settings, Ref<engine::SkinnedMeshRenderer> skin,
                   const Ref<engine::Mesh>& hullMesh);
    /// Builds the limbs from the skin's bones, which are in the order of `WalkerBones`, and makes the walker fully grown.
    /// Too many bones are logged; too few throw `IndexError`. Once it has returned, the walker releases the handle when it is destroyed.
    void Init(const WalkerRegistry& registry, const WalkerAsset& asset, engine::AssetHandle<WalkerAsset> spawnHandle);

    const Ref<WalkerEntry>& GetDefinition() const { return definition_; }
    engine::SkinnedMeshRenderer& Skin() const;
    const WalkerBody& Body() const { return body_; }
    // These throw `NullReferenceError` before `Init`.
    WalkerGait& Gait() const;
    WalkerBrain& Brain() const;
    WalkerLocomotion& Locomotion() const;

    float Growth() const { return growth_; }
    float GetScale() const { return body_.scale; }
    /// The growth is the fraction of the kind's full size, clamped to 0.1 to 1. A change of at most 0.01 is ignored, and so is NaN.
    void Resize(float growth);
    void TeleportPosition(const engine::Vector3& position);
    void TeleportRotation(const engine::Quaternion& rotation);
    /// A kinematic walker stays in its place and touches nothing.
    void SetKinematic(bool kinematic);
    /// A paused walker doesn't move at all.
    void SetPaused(bool paused);
    void SetFootstepHandler(FootstepHandler handler) { body_.footstepHandler = std::move(handler); }

    /// Shows the texture in place of the skin's colours, and owns it from now on. Destroys an earlier one. It may be empty.
    void SetTemporaryTexture(const Ref<engine::RenderTexture>& texture);
    void ReleaseTemporaryTexture();
    bool HasTemporaryTexture() const { return textureSwap_.IsSwapped(); }

    void FixedUpdate() override;
    void Update() override;
    void OnTriggerStay(engine::Collider& other) override;
    void OnDestroy() override;

private:
    struct Topics;
    Topics& GetTopics() const;
    bool IsRunning() const { return topics_ && !paused_; }
    void CheckBoneCount() const;
    void AdoptSettingsOf(const WalkerRegistry& registry, const WalkerAsset& asset);
    void AddContactTrigger();

    Ref<WalkerEntry> definition_;
    Ref<engine::SkinnedMeshRenderer> skin_;
    WalkerBody body_;
    std::unique_ptr<Topics> topics_;
    engine::AssetHandle<WalkerAsset> spawnHandle_;
    MainTextureSwap textureSwap_;
    float growth_ = -1;
    bool paused_ = false;
};

}
