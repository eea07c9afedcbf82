#pragma once
#include "creatures/fins/VectorRig.h"
#include "creatures/fins/VerletParticle.h"

namespace game {

/// A free particle on the ray of a `VectorRig`. It follows its place on the ray with inertia.
class TrailingPoint : public VerletParticle {
public:
    /// The fraction of its velocity that a point keeps in each step.
    static constexpr float Damping = 0.975f;
    /// How far it may get from the ray's root, as a multiple of its place on the ray.
    static constexpr float MaxStretch = 1.1f;

    /// The parent must outlive it. `firmness`, from 0 to 1, sets the least pull towards the ray.
    TrailingPoint(const Vector3& start, const VectorRig& parent, float firmness, bool stiffens)
        : VerletParticle(start, Damping),
          parent_(&parent),
          restLength_(Vector3::Distance(start, parent.position)),
          maxSquaredLength_(restLength_ * restLength_ * MaxStretch * MaxStretch),
          minStiffness_(std::max(firmness * firmness * 0.25f, 0.001f)),
          stiffens_(stiffens) {}

    const VectorRig& Parent() const { return *parent_; }
    /// Whether the cloth's value sets its stiffness.
    bool Stiffens() const { return stiffens_; }
    /// The fraction of the gap to the target that one pull closes, unless the firmness asks for more.
    void SetStiffness(float stiffness) { stiffness_ = stiffness; }

    /// Its place on the parent's ray.
    Vector3 GetTarget() const { return parent_->position + parent_->WorldDirection() * restLength_; }
    /// Aims the pull, and moves on by its momentum.
    void Step() {
        target_ = GetTarget();
        strength_ = std::max(minStiffness_, stiffness_);
        Update();
    }
    /// Moves it without changing its momentum.
    void MoveBy(const Vector3& way) {
        position += way;
        previousPosition += way;
    }
    /// Comes to rest on its target.
    void SnapToTarget() { position = previousPosition = GetTarget(); }
    /// Few links settle a fin within one step when the fish darts off. This keeps its length all the same.
    void LimitStretch() {
        auto gap = position - parent_->position;
        auto limit = parent_->WorldDirection().SqrMagnitude() * maxSquaredLength_;
        if (auto length = gap.SqrMagnitude(); length > limit) position = parent_->position + gap * std::sqrt(limit / length);
    }

private:
    friend class TrailingConstraint;

    Vector3 target_;
    const VectorRig* parent_;
    float restLength_;
    float maxSquaredLength_;
    float minStiffness_;
    float stiffness_ = 0;
    float strength_ = 0;
    bool stiffens_;
};

/// The pull of a trailing point towards the target of its last step.
class TrailingConstraint {
public:
    explicit TrailingConstraint(TrailingPoint& owner) : owner_(&owner) {}

    void Solve() const { owner_->position += (owner_->target_ - owner_->position) * owner_->strength_; }

private:
    TrailingPoint* owner_;
};

}
