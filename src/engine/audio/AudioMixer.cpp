/*
 * Blends the gains of a tree of audio groups over time. The mixer has a start and a target for
 * each group, at the index the group took when it was made, and one progress from 0 to 1 for them
 * all. A transition sets these, `AdvanceTransition` moves the progress, and `GainOf` interpolates
 * on request.
 */
#include "engine/audio/AudioMixer.h"
#include "base/Numbers.h"
#include "engine/audio/AudioSystem.h"
#include <numeric>

namespace engine {

void AudioMixer::TransitionToSnapshots(std::span<const Ref<AudioMixerSnapshot>> snapshots, std::span<const float> weights, float seconds) {
    if (snapshots.size() != weights.size()) throw game::ArgumentError("Each snapshot needs one weight.");
    for (auto& snapshot : snapshots)
        if (snapshot->mixer_.Get() != this) throw game::ArgumentError("The snapshot " + snapshot->name + " belongs to another mixer.");
    auto total = std::accumulate(weights.begin(), weights.end(), 0.0f);
    // A NaN weight makes the total NaN. Without snapshots the total is 0, which returns before
    // `min` could meet an empty range.
    if (!std::isfinite(total) || total <= 0 || std::ranges::min(weights) < 0)
        return Debug::LogError("The weights of snapshots must be finite, not negative, and not all 0.");

    for (std::size_t group = 0; group < gains_.size(); ++group) {
        float sum = 0;
        for (std::size_t i = 0; i < snapshots.size(); ++i) sum += snapshots[i]->GainOf(group) * weights[i];
        // `GainOf` must run before `progress_` is reset, so that an interrupted transition goes on
        // from its present gain. Gains 1 and 0.2 with weights 1 and 3 give 1.6 / 4 = 0.4.
        gains_[group] = {.start = GainOf(group), .target = sum / total};
    }
    duration_ = seconds;
    // With progress 1 `AdvanceTransition` returns early, so it doesn't divide by a duration of 0.
    progress_ = seconds > 0 ? 0 : 1;

    auto& mixers = AudioSystem::Current().mixersInTransition_;
    if (std::ranges::find(mixers, this, &Ref<AudioMixer>::Get) == mixers.end()) mixers.emplace_back(this);
}

float AudioMixer::GainOf(std::size_t group) const { return std::lerp(gains_[group].start, gains_[group].target, progress_); }

void AudioMixer::AdvanceTransition(const Clock& clock) {
    if (!IsInTransition()) return;
    auto seconds = updateMode == AudioMixerUpdateMode::UnscaledTime ? clock.unscaledDeltaTime : clock.deltaTime;
    progress_ = std::min(progress_ + seconds / duration_, 1.0f);
}

// `index_` is the count of slots before the body adds one: the third group gets 2.
AudioMixerGroup::AudioMixerGroup(std::string name, Ref<AudioMixer> mixer, Ref<AudioMixerGroup> parent)
    : name(std::move(name)), mixer_(std::move(mixer)), parent_(std::move(parent)), index_(mixer_->gains_.size()) {
    mixer_->gains_.emplace_back();
}

// A destroyed parent counts as 1, and its own ancestors drop out with it.
float AudioMixerGroup::EffectiveGain() const { return mixer_->GainOf(index_) * (Alive(parent_) ? parent_->EffectiveGain() : 1); }

AudioMixerSnapshot::AudioMixerSnapshot(std::string name, Ref<AudioMixer> mixer, const std::vector<Entry>& entries)
    : name(std::move(name)), mixer_(std::move(mixer)) {
    for (auto& [group, gain] : entries) {
        if (group->mixer_ != mixer_) throw game::ArgumentError("The group " + group->name + " belongs to another mixer.");
        // Gaps are filled with 1: if only the group with index 2 is listed, the gains become 1, 1
        // and its own.
        if (group->index_ >= gains_.size()) gains_.resize(group->index_ + 1, 1);
        gains_[group->index_] = game::Clamp01(gain);
    }
}

}
