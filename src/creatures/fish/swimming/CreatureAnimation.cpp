/*
 * Derives the slow movements of a fish from its speed, its turning and its intent. `CountDistance`
 * advances a wrapped measure of the way swum in the fixed steps, and `Update` reads it once a
 * frame to time mouth and gills. Fin folds go straight to the parts view, if there is one, while
 * breathing and gaze are kept as values for others to read. A spent fish rows slowly, folds its
 * soft fins and gasps, whatever pulses the intent asks for.
 */
#include "creatures/fish/swimming/CreatureAnimation.h"
#include "core/values/VectorMath.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/look/CreaturePartsView.h"
#include "creatures/fish/swimming/SwimIntent.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

namespace {

constexpr float DampRate = 0.6f;
constexpr float HuntFlashDecay = 0.995f;   ///< per frame
constexpr float SpentRowingPace = 0.1f;
constexpr float SecondsPerGlance = 1;

// The distance swum from one pulse to the next.
constexpr float MouthPeriod = 3;
constexpr float GillPeriod = 2;
// The product of the mouth's and the gills' period, 6, also has to be a multiple of this one, or
// the gasp would jump when the distance wraps.
constexpr float GaspPeriod = 0.25f;

/// Returns the average fold at rest of the fins of one kind; 0 when there are none.
float RestFold(const FishDesign& design, FinKind kind) {
    auto fins = design.GetPartsWithFlags(kind);
    float sum = 0;
    for (auto* fin : fins) sum += fin->blendFactor;
    return fins.empty() ? 0 : sum / float(fins.size());
}

/// Returns the body's angular velocity about its own vertical axis.
float YawRate(const BodyChain& chain) {
    auto spin = chain.GetRootBody()->AngularVelocity();
    // A spin too small to matter counts as no turn.
    return spin.Magnitude() > 0.001f ? chain.Root().InverseTransformDirection(spin).y : 0;
}

}

CreatureAnimation::CreatureAnimation(Creature& creature)
    : creature_(creature),
      dorsalRestFold_(RestFold(*creature.GetDesign(), FinKind::Dorsal)),
      analRestFold_(RestFold(*creature.GetDesign(), FinKind::Anal)),
      pelvicRestFold_(RestFold(*creature.GetDesign(), FinKind::Pelvic)) {}

void CreatureAnimation::CountDistance(float speed, float seconds) {
    // Wrapping at a multiple of all periods keeps the steps above the float's precision, however long the fish lives.
    distanceSwum_ = Mathf::Repeat(distanceSwum_ + std::sqrt(speed) * seconds, MouthPeriod * GillPeriod);
}

void CreatureAnimation::Update(const SwimIntent& intent) {
    float seconds = Time::DeltaTime();
    if (auto* fins = creature_.Look().PartsView()) {
        RowPectoralFins(*fins, intent.directMotion, creature_.IsSpent() ? seconds * SpentRowingPace : seconds);
        FoldFins(*fins);
    }
    // Decays after the fins are folded, so a new flash shows at full strength for one frame. It
    // halves in about 138 frames.
    huntFlash_ *= HuntFlashDecay;
    Breathe(intent, seconds);
    Gaze(seconds);
}

void CreatureAnimation::RowPectoralFins(CreaturePartsView& fins, bool backwards, float seconds) {
    auto& chain = creature_.Body().Chain();
    float speed = chain.GetRootBody()->Velocity().Magnitude();
    float turn = YawRate(chain);
    fins.SetLeftPectoralFold(leftFin_.Update(seconds, speed, turn, backwards));
    // The opposite sign makes one fin drive the turn while the other holds back.
    fins.SetRightPectoralFold(rightFin_.Update(seconds, speed, -turn, backwards));
}

void CreatureAnimation::FoldFins(CreaturePartsView& fins) const {
    float speed = creature_.Body().Chain().GetRootBody()->Velocity().Magnitude();
    float closing = creature_.IsSpent() ? 1 : speed * 0.05f;
    // The flash opens the fin from its rest fold, then speed closes it, completely at 20. With a
    // rest fold of 0.4, a flash of 0.5 and speed 5, the fold is 0.2 and then a quarter of the way
    // to 1, which is 0.4.
    auto fold = [&](float restFold) { return Mathf::Lerp(Mathf::Clamp01((1 - huntFlash_) * restFold), 1, closing); };
    fins.SetLeftPelvicFold(fold(pelvicRestFold_));
    fins.SetRightPelvicFold(fold(pelvicRestFold_));
    fins.SetDorsalFold(fold(dorsalRestFold_));
    fins.SetAnalFold(fold(analRestFold_));
}

void CreatureAnimation::Breathe(const SwimIntent& intent, float seconds) {
    auto follow = [&](float pulse, float period) {
        // At a steady speed of 1 the mouth is open for the first third of its period of 3. From
        // speed 9 the root is never below the period, so the mouth stays open; the gills do so
        // from speed 4.
        bool open = std::sqrt(intent.speed) > Mathf::Repeat(distanceSwum_, period);
        return Damp(pulse, open ? 1.0f : 0.0f, DampRate, seconds);
    };
    if (creature_.IsSpent()) {
        mouthPulse_ = follow(mouthPulse_, GaspPeriod);
        gillPulse_ = 1;
        return;
    }
    // A pulse given by the intent is stored as it is, so the damping goes on from there once the
    // intent stops giving one.
    mouthPulse_ = intent.mouthPulse.value_or(follow(mouthPulse_, MouthPeriod));
    gillPulse_ = intent.gillPulse.value_or(follow(gillPulse_, GillPeriod));
}

void CreatureAnimation::Gaze(float seconds) {
    gazeTimer_ -= seconds;
    if (gazeTimer_ <= 0) {
        gazeTimer_ = SecondsPerGlance;
        // Both eyes share the reach but look at points of their own.
        float reach = Random::Value() < 0.5f ? 0.5f : 1;
        leftGazeTarget_ = Random::InsideUnitCircle() * reach;
        rightGazeTarget_ = Random::InsideUnitCircle() * reach;
    }
    leftGaze_ = Damp(leftGaze_, leftGazeTarget_, DampRate, seconds);
    rightGaze_ = Damp(rightGaze_, rightGazeTarget_, DampRate, seconds);
}

}
