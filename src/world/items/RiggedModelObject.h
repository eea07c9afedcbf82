#pragma once
#include "engine/assets/loading/Addressables.h"
#include "models/definitions/RigModelDefinition.h"
#include "plants/clumps/PlantTextureSet.h"
#include "world/items/SkinnedScenePart.h"

namespace game {

class PlantClump;

/// A clump of plants as an item: it stands upright on what lies below it, keeps its distance from other clumps and sways with the flow.
/// It is unbuilt until its textures have arrived. If they can't be loaded, it is reported ready all the same, and stays unbuilt.
/// If its host is gone by then, it destroys itself.
class RiggedModelObject final : public SkinnedScenePart {
public:
    /// `variant` is the seed. Without an owner the object belongs to the world's default host.
    static Ref<RiggedModelObject> Create(const Ref<SceneHost>& owner, const Ref<RigModelDefinition>& definition, float size, int variant);
    /// For `Create`.
    RiggedModelObject(const Ref<SceneHost>& owner, const Ref<RigModelDefinition>& definition, float size, int variant);

    /// So many may sway in a host, and no more than one for each unit of its floor: four times as many as in a planted tank.
    /// Further clumps stand still, so that the game goes on answering.
    static inline std::size_t maxSwayingSegments = 12'000;

    /// Whether the option "continuous reflections" is on.
    static bool IsLightingOptionOn();

    /// Returns its `ModelGroups`.
    std::int32_t GetGroups() const;
    int GetVariant() const { return variant_; }
    void SetVariant(int variant) { variant_ = variant; }
    /// Empty while unbuilt; the operations that need it then do nothing.
    const Ref<PlantClump>& Rig() const { return rig_; }
    /// Two clumps stay the sum of their radii apart.
    float SeparationRadius() const { return separationRadius_; }
    /// Clamps to the definition's range, and grows the clump again. It is then pinned, as by `SetKinematic(true)`.
    void SetSize(float size) override;

    // The pose.
    /// Gives way to other clumps, and doesn't look for the ground.
    void SetPose(const engine::Vector3& position, const engine::Quaternion& rotation) override;
    /// Takes exactly this pose.
    void SetPoseAndSync(const engine::Vector3& position, const engine::Quaternion& rotation);
    /// The height given to `SetPoseAndSync`.
    float BaseHeight() const { return baseHeight_; }
    /// Gives way to other clumps, stays inside the host, and settles.
    void MoveConstrained(const engine::Vector3& target) override;
    /// Turns only about the vertical.
    void RotateBy(const engine::Vector3& eulerAngles) override;
    /// For a rotation about the vertical. Also notifies the record.
    void SetRotation(const engine::Quaternion& rotation) override;
    /// Moves the position sideways, out of the other clumps of the host. Returns whether any was in the way.
    bool PushApart(engine::Vector3& position) const;
    /// Tries 100 random places for a free one on the ground; with `request.belowTopOnly` it may also stand on an item.
    /// Without one it returns false, and is left at the last place, no longer solid.
    bool TryDropPlace(const engine::PhysicsScene& scene, const DropRequest& request, SeededRandom& random) override;
    /// Stands the plants on what lies below them.
    void EvaluateRig();
    void FollowGround() override { EvaluateRig(); }
    /// Stands the plants at the object's own height.
    void RefreshRigPose();
    /// Gives the plants the shape that they were built with.
    void RefreshRigBones();

    // Physics.
    void SetCollidersSolid(bool solid);
    /// A pinned clump neither sways nor grows.
    void SetKinematic(bool on);
    /// Frees the plants, also pinned ones, for a moment in which they bend where they would grow through glass or stone.
    void BendIn();
    /// Stops or frees the plants for a while, unless they are pinned.
    void SetKinematicUnlessHeld(bool on);
    void SetHostPaused(bool paused) override { SetKinematicUnlessHeld(paused || editing_ || isInCrowd_); }
    void SetEditing(bool editing) override;

    // The look.
    void SetHeld(bool held) override;
    /// How far the plants have wilted.
    void SetOverlayLevel(float level) override;
    /// A coating that the library doesn't know counts as none.
    void ApplyAppearance() override;
    /// Shows the larger of the two coatings, with the sum of both amounts.
    void SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                          float secondAmount) override;

    /// Lets the plants swing in the host's water.
    void FixedUpdate() override;
    /// Reads the host's currents once in 60 frames, and the record's size too while the host's time runs.
    void Update() override;
    /// The object is unbuilt from then on.
    void Release() override;

private:
    void OnAssetLoaded(const engine::AssetHandle<PlantTextureSet>& load);
    void BuildRig();
    void DestroyRig();
    /// Whether the host is paused, being edited or too full of swaying plants.
    bool StandsStill() const;
    /// Whether the host's other clumps already sway with as many segments as physics can move.
    bool FindsCrowd() const;
    /// Whether nothing solid stands where the clump does.
    bool HasRoom(const engine::PhysicsScene& scene) const;
    void ShowCoating(const Ref<AppearanceEntry>& coating, float amount);

    const Ref<RigModelDefinition> definition_;
    int variant_;
    engine::AssetHandle<PlantTextureSet> load_;
    Ref<PlantTextureSet> asset_;
    Ref<PlantClump> rig_;
    Ref<AppearanceEntry> coating_;
    float coatingAmount_ = 0;
    float baseHeight_ = 0;
    float separationRadius_ = 0;
    float capsuleHeight_ = 0;    ///< of the room that it needs where it is dropped
    float bendingSeconds_ = 0;   ///< left
    bool kinematic_ = false;
    bool editing_ = false;
    bool isInCrowd_ = false;
};

}
