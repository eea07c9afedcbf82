#pragma once
#include "audio/playing/SoundPlacement.h"
#include "audio/support/AudioNames.h"
#include "audio/triggers/CollisionFilter.h"
#include "audio/triggers/RepeatLimit.h"

namespace game {

struct ParticleHitEntry {
    std::string groupName{AudioNames::None};
    std::string variationName;   ///< empty: any
    float volume = 1;
    std::optional<float> pitch;   ///< replaces the voice's own pitch
    float delaySeconds = 0;
    CollisionFilter filter;
};

/// Plays sounds when particles of a system on its object hit another object. The system must have `sendCollisionMessages` set.
/// It does less than an `AudioEventTrigger`, but each of its sounds has a filter of its own.
class ParticleHitSound : public engine::Component {
public:
    SoundPlacement placement = SoundPlacement::FollowTransform;
    RepeatLimit limit;   ///< for all entries together
    std::vector<ParticleHitEntry> entries;

    void OnParticleCollision(engine::GameObject& other) override;
};

}
