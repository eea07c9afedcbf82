/*
 * Decides from a sliding window of motion samples whether a fish is stuck. Each update adds a
 * sample to running sums, and once enough are recorded, the sums are compared with limits;
 * doubtful cases are settled by rays cast around the body. A positive result lasts for one update
 * and starts a new window. While updates are not allowed, the window is kept empty.
 */
#include "creatures/fish/swimming/StuckDetector.h"
#include "creatures/fish/Creature.h"
#include "engine/physics/Physics.h"

namespace game {

using namespace engine;

namespace {

// Limits for the sums over the window.
constexpr float MinDisplacement = 0.05f;
constexpr float SlowMotion = 3;
constexpr float FastMotion = 40;

constexpr float FeelerLength = 3;   ///< in heights of the body
/// In the body's own axes: its flanks, back, belly and snout.
constexpr Vector3 Feelers[] = {Vector3::forward, Vector3::back, Vector3::up, Vector3::down, Vector3::left};

bool Exceeds(const Vector3& sum, float limit) { return sum.SqrMagnitude() > limit * limit; }

}

void StuckSample::Add(const StuckSample& other, float factor) {
    velocity += other.velocity * factor;
    angularVelocity += other.angularVelocity * factor;
    displacement += other.displacement * factor;
}

StuckDetector::StuckDetector(Creature& creature)
    : creature_(creature), obstacles_(WorldLayers::Of(*creature.GetProfile()).ObstacleMask()) {}

void StuckDetector::Reset() { Clear(WindowSize); }

void StuckDetector::Clear(std::size_t firstTest) {
    recorded_ = 0;
    sums_ = {};
    firstTest_ = firstTest;
}

void StuckDetector::Update(const Vector3& velocity, const Vector3& angularVelocity, const Vector3& position, bool allowed) {
    stuck_ = false;
    if (creature_.Detail().GetMode() != DetailMode::Full) return;
    if (!allowed) return Reset();

    Record({.velocity = velocity, .angularVelocity = angularVelocity, .displacement = position - lastPosition_});
    lastPosition_ = position;
    // The count is tested first, so no rays are cast for a window that is still filling.
    stuck_ = recorded_ >= firstTest_ && IsWindowStuck();
    if (stuck_) Clear(WindowSize + 1);
}

void StuckDetector::Record(const StuckSample& sample) {
    auto& oldest = samples_[recorded_ % WindowSize];
    sums_.Add(sample);
    // Until the window is full, the slot holds a sample from before the last `Clear`, which resets
    // the sums but not the samples. Subtracting it would spoil them.
    if (recorded_ >= WindowSize) sums_.Add(oldest, -1);
    oldest = sample;
    ++recorded_;
}

bool StuckDetector::IsWindowStuck() const {
    // The displacements add up to the way between the window's ends, so swimming to and fro counts
    // as standing still.
    if (sums_.displacement.Magnitude() < MinDisplacement) return true;
    if (Exceeds(sums_.velocity, FastMotion) || Exceeds(sums_.angularVelocity, FastMotion)) return false;
    bool moves = Exceeds(sums_.velocity, SlowMotion);
    bool turns = Exceeds(sums_.angularVelocity, SlowMotion);
    if (!moves && !turns) return true;
    // A fish that both moves and turns needs three feelers blocked, one that does only one of them
    // needs two.
    return IsBoxedIn(moves && turns ? 3 : 2);
}

bool StuckDetector::IsBoxedIn(int neededHits) const {
    auto& chain = creature_.Body().Chain();
    auto centre = chain.GetRootBody()->WorldCenterOfMass();
    auto rotation = chain.Root().Rotation();
    float length = FeelerLength * creature_.Measures().GetBodyHeight();
    int hits = 0;
    for (auto& feeler : Feelers) {
        if (Physics::Raycast(Ray(centre, rotation * feeler), length, {obstacles_, QueryTriggerInteraction::Ignore})) ++hits;
        if (hits == neededHits) return true;
    }
    return false;
}

}
