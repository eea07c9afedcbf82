#pragma once
#include "creatures/fins/FinCloth.h"

namespace game {

class Creature;
class CreatureBuildData;
class CreatureSkin;

/// The soft fins of a fish: a `FinCloth` on a root object of its own, and how far the fins are folded.
class CreaturePartsView {
public:
    /// The design must have soft fins.
    CreaturePartsView(Creature& creature, const CreatureBuildData& build, const BoneWeightSource& weights, const CreatureSkin& skin);
    CreaturePartsView(const CreaturePartsView&) = delete;
    /// Calling it again does nothing.
    void Destroy();

    engine::Material& GetMaterial() const { return *material_; }
    const Ref<FinCloth>& GetModel() const { return model_; }
    const Ref<engine::Mesh>& GetMesh() const { return model_->GetMesh(); }

    /// The faster the fish swims, the stiffer the water holds its fins.
    void FixedStep(float speed);
    /// Has the fins follow the body.
    void LateStep();
    /// Folds each kind that touches something and spreads the others, by one full way a second. Contacts are found ten times a second.
    void UpdateChannels(float seconds);
    /// Takes over the creature's growth.
    void ApplyScale();
    /// Brings the fins to rest on the body, after it has jumped.
    void SyncWithBones() { model_->SyncParticles(); }

    /// While not animated, the fins are stiff.
    bool IsAnimated() const { return animated_; }
    void SetAnimated(bool animated);
    void SetHidden(bool hidden);
    void SetLayer(int layer);
    /// Spreads the fins for a portrait, until the next late step.
    void ApplyFixedPose();

    /// The least that the fins of a kind are folded, from 0 to 1.
    float GetFold(FinKind kind) const { return folds_[IndexOf(kind)]; }
    void SetDorsalFold(float fold) { SetFold(FinKind::Dorsal, fold); }
    void SetAnalFold(float fold) { SetFold(FinKind::Anal, fold); }
    void SetLeftPelvicFold(float fold) { SetFold(FinKind::Pelvic, fold); }
    void SetRightPelvicFold(float fold) { SetFold(FinKind::MirroredPelvic, fold); }
    void SetLeftPectoralFold(float fold) { SetFold(FinKind::Pectoral, fold); }
    /// Counts the other way, so that equal values make the pectoral fins row in turn.
    void SetRightPectoralFold(float fold) { SetFold(FinKind::MirroredPectoral, 1 - fold); }

private:
    static constexpr std::size_t KindCount = 7;
    static std::size_t IndexOf(FinKind kind);
    void SetFold(FinKind kind, float fold) { folds_[IndexOf(kind)] = engine::Mathf::Clamp01(fold); }
    void StayInWater() const;

    Creature& creature_;
    const CreatureSkin& skin_;
    Ref<engine::Material> material_;
    Ref<engine::GameObject> viewObject_;
    Ref<FinCloth> model_;
    std::array<float, KindCount> folds_{};
    float untilContacts_ = 0;   ///< seconds
    bool animated_ = true;
};

}
