#pragma once
#include "engine/math/Vector.h"

namespace game {

class CreatureSkin;
class FishDesign;
class Skeleton;
struct HingedMouth;
struct SlidingMouth;

/// Poses the bones of a fish's head, which physics doesn't move.
class BodyFace {
public:
    BodyFace(const FishDesign& design, const Skeleton& skeleton, float modelScale);

    /// From 0, shut, to 1.
    float GetMouthOpen() const { return mouthOpen_; }
    /// Moves the mouth towards an opening for one frame, at two full openings a second.
    void UpdateMouth(float target);

    /// From 0, shut, to 1.
    float GillsOpen() const { return gillsOpen_; }
    /// Moves the gill covers a quarter of the way to an opening, and shows that on a skin that has any.
    void UpdateGills(float target, const CreatureSkin& skin);

    /// A gaze lies within the unit circle. Equal ones turn the two eyes by opposite angles.
    const engine::Vector2& LeftGaze() const { return leftGaze_; }
    const engine::Vector2& RightGaze() const { return rightGaze_; }
    void SetLeftGaze(const engine::Vector2& gaze);
    void SetRightGaze(const engine::Vector2& gaze);

private:
    void PoseJaws(const HingedMouth& mouth) const;
    void PoseJaws(const SlidingMouth& mouth) const;

    const FishDesign& design_;
    const Skeleton& skeleton_;
    float modelScale_;
    float gazeAngle_;   ///< degrees by which a gaze of length 1 turns an eye
    float mouthOpen_ = 0;
    float gillsOpen_ = 0;
    engine::Vector2 leftGaze_, rightGaze_;
};

}
