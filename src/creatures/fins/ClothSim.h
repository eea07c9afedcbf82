#pragma once
#include "creatures/fins/RigLink.h"
#include <deque>
#include <variant>

namespace game {

/// A position-based cloth in world space: anchors on a skeleton, points that trail them, and links between them.
/// Particles keep their addresses for as long as it lives. Only adding to it allocates.
class ClothSim {
public:
    static constexpr float SubStepSeconds = 0.016f;
    /// Enough for the longest frame. Of a longer time, only these last sub-steps are run.
    static constexpr int MaxSubSteps = 21;

    explicit ClothSim(RigSkeleton skeleton) : skeleton_(std::move(skeleton)) {}
    ClothSim(const ClothSim&) = delete;

    VectorRig& AddAnchor(const VectorRig::Setup& setup);
    /// Adds its pull towards the parent's ray too. Pulls and links are solved in the order in which they were added.
    TrailingPoint& AddPoint(const engine::Vector3& position, const VectorRig& parent, float firmness, bool stiffens);
    void AddLink(const RigLink& link) { springs_.emplace_back(link); }
    /// In the order in which they were added.
    std::span<RigPoint* const> Particles() const { return particles_; }
    std::size_t SpringCount() const { return springs_.size(); }

    /// Runs the sub-steps that are due, while the anchors move evenly to where the bones are now. Returns their number.
    int Step(float seconds);
    /// Moves the anchors with the bones, and nothing else.
    void UpdateAnchors();
    /// Moves the anchors with the bones, and each point as far as the anchor of its ray. No time passes.
    void CarryPoints();
    /// Moves the anchors with the bones, and brings every point to rest on its ray.
    void SyncAll();
    /// Converts the positions from the world into that space. `SyncAll` must come before the next step.
    void ToLocal(const engine::Transform& space);

    /// The stiffness of the points that stiffen. Clamped to 0 to 1, above which they would swing ever wider.
    void SetValue(float value);
    float GetValue() const { return value_; }
    /// The points and their anchors stay inside. At first there are no bounds.
    void SetBounds(const engine::Vector3& min, const engine::Vector3& max);
    bool IsInBounds(const engine::Vector3& place) const;
    /// The body's growth since the links were made.
    void SetScale(float scale);

private:
    void RunSubStep();
    void KeepInBounds(RigPoint& point) const;
    /// Puts the anchors between the last two poses of the bones; see `RigSkeleton::PoseBetweenUpdates`.
    void MoveAnchors(float progress);
    void FollowBones();
    void RestPoints();

    RigSkeleton skeleton_;
    std::deque<VectorRig> anchors_;
    std::deque<TrailingPoint> points_;
    std::vector<RigPoint*> particles_;
    std::vector<std::variant<TrailingConstraint, RigLink>> springs_;
    float accumulator_ = 0;   ///< seconds that no sub-step has taken yet
    float value_ = 0;
    engine::Vector3 min_ = engine::Vector3::one * -engine::Mathf::Infinity;
    engine::Vector3 max_ = engine::Vector3::one * engine::Mathf::Infinity;
};

}
