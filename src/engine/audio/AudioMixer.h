#pragma once
#include "engine/scene/Object.h"
#include <span>
#include <string>
#include <vector>

namespace engine {

class AudioMixerGroup;
class AudioMixerSnapshot;
struct Clock;

/// The time by which a mixer's transitions advance.
enum class AudioMixerUpdateMode : std::uint8_t { Normal, UnscaledTime };

/// A tree of gains that multiply into the volume of sources. Its groups and snapshots keep it alive.
class AudioMixer : public Object {
public:
    AudioMixerUpdateMode updateMode = AudioMixerUpdateMode::Normal;

    /// Moves all gains linearly from their present values to the weighted mean of the snapshots; at once if `seconds` isn't above 0.
    /// Throws `ArgumentError` unless there is one weight for each snapshot and all snapshots belong to this mixer.
    /// Weights that are negative, NaN or all 0 are logged and change nothing.
    void TransitionToSnapshots(std::span<const Ref<AudioMixerSnapshot>> snapshots, std::span<const float> weights, float seconds);

private:
    friend class AudioMixerGroup;
    friend class AudioSystem;
    struct GroupGain {
        float start = 1;
        float target = 1;
    };
    float GainOf(std::size_t group) const;
    bool IsInTransition() const { return progress_ < 1; }
    void AdvanceTransition(const Clock& clock);

    std::vector<GroupGain> gains_;
    float progress_ = 1;
    float duration_ = 0;
};

/// An output for sources. Its gain is 1 until a snapshot changes it.
class AudioMixerGroup : public Object {
public:
    const std::string name;

    /// Adds a group to the mixer. Its sound passes through the parent, if it has one.
    AudioMixerGroup(std::string name, Ref<AudioMixer> mixer, Ref<AudioMixerGroup> parent = {});

    /// The product of the present gains of the group and its ancestors.
    float EffectiveGain() const;

private:
    friend class AudioMixerSnapshot;
    const Ref<AudioMixer> mixer_;
    const Ref<AudioMixerGroup> parent_;
    const std::size_t index_;
};

/// A stored set of gains for the groups of one mixer. Groups that it doesn't list have gain 1.
class AudioMixerSnapshot : public Object {
public:
    struct Entry {
        Ref<AudioMixerGroup> group;
        float gain = 1;   ///< clamped to 0 to 1
    };
    const std::string name;

    /// Throws `ArgumentError` for a group of another mixer.
    AudioMixerSnapshot(std::string name, Ref<AudioMixer> mixer, const std::vector<Entry>& entries);

    const Ref<AudioMixer>& GetAudioMixer() const { return mixer_; }

private:
    friend class AudioMixer;
    float GainOf(std::size_t group) const { return group < gains_.size() ? gains_[group] : 1; }

    const Ref<AudioMixer> mixer_;
    std::vector<float> gains_;
};

}
