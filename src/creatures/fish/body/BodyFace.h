#pragma once

namespace game {

class FishDesign;
class Skeleton;
struct HingedMouth;
struct SlidingMouth;

/// Poses the bones of a fish's head, which physics doesn't move.
class BodyFace {
public:
    BodyFace(const FishDesign& design, const Skeleton& skeleton, float modelScale)
        : design_(design), skeleton_(skeleton), modelScale_(modelScale) {}

    /// From 0, shut, to 1.
    float GetMouthOpen() const { return mouthOpen_; }
    /// Moves the mouth towards an opening for one frame, at two full openings a second.
    void UpdateMouth(float target);

private:
    void PoseJaws(const HingedMouth& mouth) const;
    void PoseJaws(const SlidingMouth& mouth) const;

    const FishDesign& design_;
    const Skeleton& skeleton_;
    float modelScale_;
    float mouthOpen_ = 0;
};

}
