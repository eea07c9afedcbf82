/*
 * Turns collisions into sound. One clip can serve many knockers, because pitch and volume are set
 * on each one's own audio source.
 */
#include "player/demos/seabed/Knocker.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

Ref<AudioClip> Knocker::MakeClip() {
    return New<AudioClip>("Knock", AudioClipFormat{.samples = 12000}, [](std::span<float> values) {
        for (std::size_t i = 0; i < values.size(); ++i) {
            auto time = float(i) / AudioSettings::SampleRate;
            auto tone = [time](float hertz, float decay) { return std::sin(2 * Mathf::PI * hertz * time) * std::exp(-decay * time); };
            // The weights add up to 1, so no sample leaves the range from -1 to 1. The higher
            // tones fade sooner, which leaves the low one to ring last.
            values[i] = 0.55f * tone(190, 32) + 0.3f * tone(437, 55) + 0.15f * tone(1010, 110);
        }
    });
}

void Knocker::Awake() {
    source_ = GetGameObject().AddComponent<AudioSource>();
    source_->SetPitch(pitch_);
    source_->SetSpatialBlend(1);
    source_->SetMinDistance(10);
}

void Knocker::OnCollisionEnter(const Collision& collision) {
    constexpr float SilentSpeed = 0.7f;
    constexpr float LoudestSpeed = 6;
    // Only the speed along the contact normal counts, so a body that slides along a surface stays
    // quiet.
    auto speed = Vector3::Dot(collision.relativeVelocity, collision.contacts.front().normal);
    if (speed <= SilentSpeed || source_->IsPlaying()) return;
    // Measured from 0 and not from SilentSpeed, so the softest knock already has about 0.12 of the
    // full volume. A speed of 3 gives half.
    source_->SetVolume(maxVolume_ * Mathf::InverseLerp(0, LoudestSpeed, speed));
    source_->PlayOneShot(clip_);
    knockTimes.push_back(Time::Now());
}

}
