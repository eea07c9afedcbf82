#pragma once
#include "engine/audio/AudioSource.h"

namespace game {

/// Knocks when the body on the same object hits something: the harder, the louder.
class Knocker final : public engine::Component {
public:
    /// The game times of its knocks.
    std::vector<float> knockTimes;

    /// A dull knock, at pitch 1.
    static Ref<engine::AudioClip> MakeClip();
    Knocker(Ref<engine::AudioClip> clip, float pitch, float maxVolume) : clip_(std::move(clip)), pitch_(pitch), maxVolume_(maxVolume) {}

    void Awake() override;
    void OnCollisionEnter(const engine::Collision& collision) override;

private:
    const Ref<engine::AudioClip> clip_;
    const float pitch_;
    const float maxVolume_;
    Ref<engine::AudioSource> source_;
};

}
