#pragma once
#include "creatures/free/CreatureProfile.h"
#include "creatures/swimmers/SpeciesAsset.h"
#include "engine/assets/loading/AssetHandle.h"

namespace game {

class BodySkinMaterial;
class CreatureWorld;
class HingeFlap;
class TrailSwimBody;
class TrailSwimWander;
struct SwimBodyParts;

/// The root of a free swimmer. It faces +z, with its snout at the origin, and is one unit long before it is scaled.
class CreatureRoot : public engine::Component {
public:
    using AssetHandle = engine::AssetHandle<SpeciesAsset>;

    explicit CreatureRoot(Ref<CreatureProfile> profile);
    ~CreatureRoot() override;

    /// Adds the body and the mind to this object; the prefab calls it once. The flap may be empty.
    void Assemble(SwimBodyParts parts, Ref<BodySkinMaterial> skin, Ref<HingeFlap> flap);
    /// Gives it the looks of the asset and the settings of the world, and then takes over one user of the handle.
    void Setup(const SpeciesAsset& asset, CreatureWorld& world, const AssetHandle& handle);

    const CreatureProfile& GetProfile() const { return *profile_; }
    CreatureWorld& GetWorld() const { return *world_.Lock(); }
    TrailSwimBody& Body() const { return *body_; }
    TrailSwimWander& Wander() const { return *wander_; }
    BodySkinMaterial& Skin() const { return *skin_; }
    bool TurnsGently() const { return profile_->turnsGently; }

    /// In metres.
    float GetSize() const { return size_; }
    /// Its length in the scene.
    float GetScaledSize() const;
    /// From 0 to 1; negative until it is set, or the component starts.
    float Growth() const { return growth_; }
    /// Clamps to 0 to 1. A change of 0.01 or less, and NaN, are ignored.
    void SetGrowth(float growth);

    void SetKinematic(bool kinematic);
    /// Has the next stroke turn upward velocities down. Whatever touches the swimmer calls it.
    void RequestUpwardDamping();
    /// Draws the bounds that it keeps to, as `DebugLines`.
    void DrawGizmos() const;

    void Start() override;
    void OnDestroy() override;

private:
    const Ref<CreatureProfile> profile_;
    WeakRef<CreatureWorld> world_;
    Ref<TrailSwimBody> body_;
    Ref<TrailSwimWander> wander_;
    Ref<BodySkinMaterial> skin_;
    AssetHandle assetHandle_;
    float size_ = 0;
    float growth_ = -1;
};

}
