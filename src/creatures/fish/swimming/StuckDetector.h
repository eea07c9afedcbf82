#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/LayerMask.h"
#include <array>

namespace game {

class Creature;

/// The head's motion in one fixed step, or the sum over several.
struct StuckSample {
    engine::Vector3 velocity;
    engine::Vector3 angularVelocity;
    engine::Vector3 displacement;

    bool operator==(const StuckSample&) const = default;
    void Add(const StuckSample& other, float factor = 1);
};

/// Notices a fish that has hardly moved in the last 30 steps, or that moves little between obstacles. The steering feeds it.
class StuckDetector {
public:
    explicit StuckDetector(Creature& creature);

    /// True from the step that detects it until the next one.
    bool IsStuck() const { return stuck_; }
    /// Empties the window. The next test comes in the 30th step from now.
    void Reset();
    /// Records one step of the head. Records nothing in reduced detail, and resets while the check is not allowed.
    void Update(const engine::Vector3& velocity, const engine::Vector3& angularVelocity, const engine::Vector3& position, bool allowed);
    const StuckSample& Sums() const { return sums_; }

private:
    static constexpr std::size_t WindowSize = 30;

    void Clear(std::size_t firstTest);
    void Record(const StuckSample& sample);
    bool IsWindowStuck() const;
    bool IsBoxedIn(int neededHits) const;

    Creature& creature_;
    engine::LayerMask obstacles_;
    std::array<StuckSample, WindowSize> samples_;   ///< a ring
    std::size_t recorded_ = 0;
    std::size_t firstTest_ = WindowSize + 1;   ///< the number of recorded samples from which on the window is tested
    StuckSample sums_;
    engine::Vector3 lastPosition_;
    bool stuck_ = false;
};

}
