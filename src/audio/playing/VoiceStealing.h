#pragma once
#include "base/FunctionRef.h"
#include "base/Ref.h"
#include <optional>

namespace game {

class AudioManager;
class SoundGroup;
class SoundVoice;
struct SoundBus;

/// Finds the voice that a bus at its limit gives up for a new one; the result is empty if there is none. Among equals, the first in
/// the order of registration is taken. Each search also stops the bus's voices that are fading out to a stop.
class VoiceStealing {
public:
    explicit VoiceStealing(AudioManager& manager) : manager_(manager) {}

    /// Runs the search that the bus's `limitAction` names.
    Ref<SoundVoice> FindBusVoiceToSteal(const SoundBus& bus, const SoundGroup& requester) const;

    Ref<SoundVoice> FindVoiceToStopOldest(const SoundBus& bus) const;
    /// By the distance from the listener to the followed object. A voice that follows nothing counts as nearest.
    Ref<SoundVoice> FindVoiceToStopFarthest(const SoundBus& bus) const;
    /// Never a voice of a protected group, or of one that is more important than the requester.
    Ref<SoundVoice> FindVoiceToStopLeastImportant(const SoundBus& bus, const SoundGroup& requester) const;

private:
    /// A voice without a worth can't be taken.
    using Worth = std::optional<double>;
    Ref<SoundVoice> FindLeastWorth(const SoundBus& bus, FunctionRef<Worth(const SoundGroup&, const SoundVoice&)> worthOf) const;

    AudioManager& manager_;
};

}
