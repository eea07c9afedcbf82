#pragma once
#include "creatures/fish/CreatureDetail.h"
#include "creatures/fish/CreatureMeasures.h"
#include "creatures/fish/CreatureSenses.h"
#include "creatures/fish/body/CreatureBody.h"
#include "creatures/fish/look/CreatureLook.h"
#include "creatures/fish/swimming/CreatureAnimation.h"
#include "creatures/fish/swimming/StuckDetector.h"
#include "creatures/fish/swimming/SwimIntent.h"
#include "genome/FishDesign.h"
#include "geometry/SubtractiveRandom.h"
#include "rendering/RenderProfile.h"
#include "world/IObservableCreature.h"

namespace game {

class CreatureBrain;

/// A fish in the scene, built from a design. It keeps its identity and its state, and holds a class for each other topic.
/// Its length runs along its own x axis from the snout at 0, so it swims towards -x.
class Creature : public engine::Component, public IObservableCreature {
public:
    /// Above this weakness a fish is spent.
    static constexpr float SpentWeakness = 0.95f;

    /// Builds a fish at the origin. Requires the render manager and `CreatureStock`, but no world manager.
    /// The size is rounded with `RenderManager::RoundSize`, and the seed counts only if the profile has variation.
    /// Throws `ArgumentRangeError` for a size that rounds to nothing. A build that throws leaves nothing behind.
    static Ref<Creature> Create(const Ref<FishDesign>& design, const Ref<RenderProfile>& profile, float size, int seed);
    /// For `Create` only.
    Creature(Ref<FishDesign> design, Ref<RenderProfile> profile, float size, int seed);
    ~Creature() override;

    // What it is.
    const Ref<FishDesign>& GetDesign() const { return design_; }
    const Ref<RenderProfile>& GetProfile() const { return profile_; }
    int GetSeed() const override { return seed_; }
    float GetSize() const override { return measures_.BaseSize(); }
    const std::string& GetIdentity() const override { return textureKey_; }
    const std::string& MeshKey() const { return meshKey_; }
    /// Made from the seed. The textures draw from it first.
    SubtractiveRandom& GetRandom() { return random_; }
    bool IsPlaceholder() const override { return false; }
    bool HasSameDesign(const Creature& other) const { return design_ == other.design_; }
    /// Whether the other is of a more dominant kind, and at least as long.
    bool IsOutclassedBy(const Creature& other) const;

    // The topics. Body, look and brain throw `NullReferenceError` once the fish is torn down.
    const CreatureMeasures& Measures() const { return measures_; }
    CreatureBody& Body() const;
    CreatureLook& Look() const;
    CreatureBrain& Brain() const;
    CreatureDetail& Detail() { return detail_; }
    CreatureSenses& Senses() { return senses_; }
    StuckDetector& Stuck() { return stuck_; }
    CreatureAnimation& Animation() { return animation_; }

    // Where it is.
    engine::GameObject& GetGameObject() const override { return Component::GetGameObject(); }
    engine::Transform& GetTransform() const override { return Component::GetTransform(); }
    engine::Transform& MidTransform() const override;
    engine::Vector3 GetForward() const override { return -GetTransform().Right(); }
    void SetPosition(const engine::Vector3& position) override;
    void SetRotation(const engine::Quaternion& rotation) override;
    /// Takes a place in its roaming zone if it has one, or else a free place in its host; the origin when there is none.
    void PlaceInHost();
    void PlaceNear(const engine::Vector3& point) override;
    void EnterZone(const Ref<InterestPoint>& zone) override;
    /// Empty without a live host.
    Ref<SceneHost> GetHost() const;
    void SetHost(const Ref<SceneHost>& host) override;
    Ref<ICreatureHolder> GetHolder() const override;
    void SetHolder(const Ref<ICreatureHolder>& holder) override;

    // Its state.
    /// Grows or shrinks it, relative to the size that it was built with. Ignores a change of up to 0.01.
    /// Throws `ArgumentRangeError` unless the scale is positive and finite.
    void SetScale(float scale);
    /// A frozen fish is not simulated. The holder is notified.
    bool IsFrozen() const { return frozen_; }
    void SetFrozen(bool frozen);
    /// A held fish neither moves nor collides, and its fins hang still.
    bool IsHeld() const { return held_; }
    void SetHeld(bool held);
    /// Whether it is in another creature's jaws. Being grabbed drops its tasks.
    bool IsGrabbed() const { return grabbed_; }
    void SetGrabbed(bool grabbed);
    /// A hidden fish is not drawn, and neither moves nor collides.
    void SetHidden(bool hidden);
    /// From 0, healthy, to 1. Read from the holder once in 60 frames.
    float GetWeakness() const { return weakness_; }
    void SetWeakness(float weakness);
    /// Neither clamps the value nor shows it.
    void SetWeaknessRaw(float weakness) { weakness_ = weakness; }
    bool IsSpent() const { return weakness_ > SpentWeakness; }
    bool WantsFood() const override { return !IsSpent() && !held_ && !grabbed_; }
    /// Drops its tasks, and forgets its neighbours.
    void ResetState();
    /// Whether the player may tend it. Never without a holder.
    bool CanInteract() const;
    /// Spreads the fins, parts the lips and adds a front light, for a portrait. This can't be undone.
    void ApplyFixedPose();

    // What hosts and cameras ask of it.
    std::optional<ColorRemapPalette> GetState() const override { return Look().GetRecolour(); }
    void ApplyPalette(const ColorRemapPalette& palette) override { Look().ApplyRecolour(palette); }
    int VertexCount() const override { return Look().VertexCount(); }
    void SetHighlighted(bool highlighted) override { Look().SetHighlighted(highlighted); }
    void SetHighlightColour(const engine::Color& colour) override { Look().SetHighlightColour(colour); }
    void SetLayer(int layer) override { Look().SetLayer(layer); }
    void SetCamera(engine::Camera& camera) override;
    void UpdateDetail(const engine::Camera& camera) override { detail_.Update(camera); }
    void SetSuspended(bool suspended) override { SetHeld(suspended); }
    void SetPaused(bool paused) override { SetFrozen(paused); }
    void PrepareForPortrait() override { ApplyFixedPose(); }
    void OnSceneSettled() override { PlaceInHost(); }
    /// A screenshot shows a fish as it is.
    void PrepareForCapture() override {}
    void OnSceneChanged() override { ResetState(); }
    void Signal() override;
    void TurnAwayFrom(const engine::Vector3& point) override;
    void Startle() override;

    void FixedUpdate() override;
    void Update() override;
    void LateUpdate() override;
    void OnDestroy() override;
    void OnApplicationQuit() override { quitting_ = true; }

private:
    void Assemble();
    void RefreshWeakness();
    void SyncFins();

    Ref<FishDesign> design_;
    Ref<RenderProfile> profile_;
    int seed_;
    SubtractiveRandom random_;
    CreatureMeasures measures_;
    std::string textureKey_;
    std::string meshKey_;

    std::unique_ptr<CreatureBody> body_;
    std::unique_ptr<CreatureLook> look_;
    std::unique_ptr<CreatureBrain> brain_;
    CreatureDetail detail_{*this};
    CreatureSenses senses_{*this};
    StuckDetector stuck_{*this};
    CreatureAnimation animation_{*this};

    WeakRef<SceneHost> host_;
    WeakRef<ICreatureHolder> holder_;
    float weakness_ = 0;
    bool frozen_ = false;
    bool held_ = false;
    bool grabbed_ = false;
    bool quitting_ = false;
};

}
