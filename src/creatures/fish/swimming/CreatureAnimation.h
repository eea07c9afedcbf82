#pragma once
#include "creatures/fish/swimming/FinOscillator.h"
#include "engine/math/Vector.h"

namespace game {

class Creature;
class CreaturePartsView;
struct SwimIntent;

/// Turns a fish's motion into the slow movements of its fins, mouth, gills and eyes.
class CreatureAnimation {
public:
    explicit CreatureAnimation(Creature& creature);

    /// Spreads the fins wide, for a hunt. They sink back within a few seconds.
    void FlashHunt() { huntFlash_ = 1; }
    /// Advances the breathing. The brain calls it once in each fixed step, with its speed.
    void CountDistance(float speed, float seconds);
    /// Once a frame: folds the soft fins, and updates the values below.
    void Update(const SwimIntent& intent);

    /// From 0, shut, to 1.
    float MouthPulse() const { return mouthPulse_; }
    float GillPulse() const { return gillPulse_; }
    /// Within the unit circle.
    const engine::Vector2& LeftGaze() const { return leftGaze_; }
    const engine::Vector2& RightGaze() const { return rightGaze_; }

private:
    void RowPectoralFins(CreaturePartsView& fins, bool backwards, float seconds);
    void FoldFins(CreaturePartsView& fins) const;
    void Breathe(const SwimIntent& intent, float seconds);
    void Gaze(float seconds);

    Creature& creature_;
    float dorsalRestFold_;
    float analRestFold_;
    float pelvicRestFold_;

    FinOscillator leftFin_;
    FinOscillator rightFin_;
    float huntFlash_ = 0;
    float distanceSwum_ = 0;   ///< the sum of the speed's square root over time
    float mouthPulse_ = 0;
    float gillPulse_ = 0;
    float gazeTimer_ = 0;
    engine::Vector2 leftGaze_, rightGaze_;
    engine::Vector2 leftGazeTarget_, rightGazeTarget_;
};

}
