/*
 * Chooses which voice a full bus gives up. The bus's limit action selects a search, each search
 * expresses its rule as a number, and FindLeastWorth walks the voices of the bus and keeps the one
 * with the lowest number.
 */
#include "audio/playing/VoiceStealing.h"
#include "audio/AudioManager.h"
#include "audio/groups/SoundGroupEntry.h"
#include "audio/mixing/AudioBuses.h"
#include "engine/scene/Transform.h"

namespace game {

Ref<SoundVoice> VoiceStealing::FindBusVoiceToSteal(const SoundBus& bus, const SoundGroup& requester) const {
    switch (bus.limitAction) {
        case VoiceLimitAction::StopOldest: return FindVoiceToStopOldest(bus);
        case VoiceLimitAction::StopFarthest: return FindVoiceToStopFarthest(bus);
        case VoiceLimitAction::StopLeastImportant: return FindVoiceToStopLeastImportant(bus, requester);
        // For any other action no voice is offered.
        default: return {};
    }
}

Ref<SoundVoice> VoiceStealing::FindVoiceToStopOldest(const SoundBus& bus) const {
    // The start time is the worth: of voices started at 12.0 and 15.5, the one from 12.0 is taken.
    return FindLeastWorth(bus, [](const SoundGroup&, const SoundVoice& voice) -> Worth { return voice.GetPlayStartRealtime(); });
}

Ref<SoundVoice> VoiceStealing::FindVoiceToStopFarthest(const SoundBus& bus) const {
    auto listener = AudioManager::GetListenerTransform();
    return FindLeastWorth(bus, [&](const SoundGroup&, const SoundVoice& voice) -> Worth {
        auto target = voice.FollowTarget().Peek();
        // The distance is negated so that the farthest voice has the least worth: distances of 3
        // and 10 give -9 and -100, and -100 wins. Without a living listener all voices get 0, and
        // the first one is taken.
        return engine::Alive(listener) && engine::Alive(target) ? -(target->Position() - listener->Position()).SqrMagnitude() : 0;
    });
}

Ref<SoundVoice> VoiceStealing::FindVoiceToStopLeastImportant(const SoundBus& bus, const SoundGroup& requester) const {
    return FindLeastWorth(bus, [&](const SoundGroup& group, const SoundVoice&) -> Worth {
        // Equal importance may be taken. For a requester of 5, groups of 3 and 5 are candidates
        // and one of 7 is not; the 3 is chosen.
        if (group.protectedFromStealing || group.importance > requester.importance) return std::nullopt;
        return group.importance;
    });
}

Ref<SoundVoice> VoiceStealing::FindLeastWorth(const SoundBus& bus, FunctionRef<Worth(const SoundGroup&, const SoundVoice&)> worthOf) const {
    Ref<SoundVoice> found;
    double leastWorth = 0;
    manager_.Buses().ForEachGroupOnBus(bus.name, [&](SoundGroupEntry& group) {
        group.ForEachVoice([&](VoiceEntry& entry) {
            auto voice = entry.voice;
            if (!voice->IsActive()) return;
            // A voice stopped here is not a candidate, so a search can free voices and still
            // return nothing.
            if (voice->GetFadeState() == VoiceFadeState::FadingOutToStop) return voice->Stop();
            auto worth = worthOf(*group.group, *voice);
            // The strict comparison keeps the earlier voice when two are equal. leastWorth means
            // nothing until a voice is found.
            if (!worth || (found && *worth >= leastWorth)) return;
            found = voice;
            leastWorth = *worth;
        });
    });
    // a stopped voice's callback may have deleted it
    return engine::Alive(found) ? found : nullptr;
}

}
