/*
 * Keeps the buses in a list and resolves the names and indices by which groups refer to them. An
 * index is a position in that list counted from `FirstIndex`, so deleting a bus also renumbers the
 * groups on later buses. `AssignGroupToBus` and `DeleteBusAt` move groups through `Route`, which
 * updates the outputs of the voices and the buses' lists of playing voices. Volume changes reach
 * the playing voices through `AudioLevels`.
 */
#include "audio/mixing/AudioBuses.h"
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/groups/GroupVariations.h"
#include "audio/mixing/AudioLevels.h"
#include "audio/mixing/AudioPrefs.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/support/AudioLog.h"
#include "engine/audio/AudioSource.h"

namespace game {

using AudioLog::Quoted;

/// What a group holds after it was taken off its bus.
static constexpr int UnroutedIndex = 0;

Ref<SoundBus> AudioBuses::FindBus(std::string_view name, const MissingName& ifMissing) const { return FindByName(buses, name, ifMissing); }

int AudioBuses::GetBusIndex(std::string_view name, const MissingName& ifMissing) const {
    auto bus = FindBus(name, ifMissing);
    // The first bus gets 2 and the third gets 4.
    return bus ? FirstIndex + int(std::find(buses.begin(), buses.end(), bus) - buses.begin()) : NoIndex;
}

Ref<SoundBus> AudioBuses::GetBusByIndex(int index) const {
    // With three buses, 2 to 4 are valid. Both `NoIndex` and `UnroutedIndex` lie below the range
    // and give no bus.
    return index >= FirstIndex && index - FirstIndex < std::ssize(buses) ? buses[index - FirstIndex] : nullptr;
}

std::vector<std::string> AudioBuses::GetBusNames() const {
    std::vector<std::string> names;
    for (auto& bus : buses) names.push_back(bus->name);
    return names;
}

bool AudioBuses::ForEachGroupOnBus(std::string_view name, FunctionRef<void(SoundGroupEntry&)> visit) const {
    auto bus = FindBus(name, IfMissing::BusWarning);
    if (!bus) return false;
    // not by index, since the visitor may delete a bus and so renumber the others
    manager_.Groups().ForEachGroup([&](SoundGroupEntry& entry) {
        if (GetBusByIndex(entry.group->busIndex) == bus) visit(entry);
    });
    return true;
}

std::vector<Ref<SoundVoice>> AudioBuses::GetPlayingVoicesOfBus(std::string_view name) const {
    std::vector<Ref<SoundVoice>> playing;
    // Asks silently first, because `ForEachGroupOnBus` would warn about an unknown name.
    if (!FindBus(name)) return playing;
    ForEachGroupOnBus(name, [&](SoundGroupEntry& group) {
        group.ForEachVoice([&](VoiceEntry& entry) {
            if (entry.voice->IsActive()) playing.push_back(entry.voice);
        });
    });
    return playing;
}

bool AudioBuses::CreateBus(std::string_view name, const BusCreation& creation) {
    if (FindBus(name)) {
        if (creation.logIfExists) AudioLog::LogError("There is a bus named " + Quoted(name) + " already.");
        return false;
    }
    // A new bus goes to the end of the list, so the indices that groups already hold stay valid.
    auto bus = buses.emplace_back(New<SoundBus>(std::string(name)));
    bus->isTemporary = creation.isTemporary;
    if (auto saved = AudioPrefs::GetSavedBusVolume(name)) SetBusVolume(*bus, *saved);
    if (creation.creatorId) bus->creatorIds.Add(*creation.creatorId);
    return true;
}

void AudioBuses::DeleteBus(std::string_view name) { DeleteBusAt(GetBusIndex(name, IfMissing::Silent)); }

void AudioBuses::DeleteBusAt(int index) {
    auto bus = GetBusByIndex(index);
    if (!bus) return;
    if (bus->isSoloed) manager_.Muting().UnsoloBus(bus->name, SoloRule::Defer);
    else if (bus->isMuted) manager_.Muting().UnmuteBus(bus->name, SoloRule::Defer);

    // The groups must leave before the bus is erased: `Route` finds the old bus by index, which
    // would otherwise name the next bus. Their playing voices then lose the bus's volume factor.
    manager_.Groups().ForEachGroupOnBus(index, [this](SoundGroupEntry& entry) {
        Route(entry, NoIndex);
        manager_.Levels().RefreshPlayingVolumes(entry);
    });
    buses.erase(buses.begin() + (index - FirstIndex));
    manager_.Groups().ForEachGroup([index](SoundGroupEntry& entry) {
        // If 3 is deleted, groups on 4 move to 3 and those on 5 to 4. Groups without a bus hold
        // smaller numbers and stay as they are.
        if (entry.group->busIndex > index) --entry.group->busIndex;
    });
}

void AudioBuses::AssignGroupToBus(std::string_view groupName, std::optional<std::string_view> busName) {
    auto entry = manager_.Groups().FindLivingEntry(groupName);
    if (!entry) return AudioLog::LogError("The missing sound group " + Quoted(groupName) + " can't be routed.");
    // `UnroutedIndex` differs from `NoIndex`, so a wish for no bus isn't taken for a failed lookup
    // below.
    auto index = busName ? GetBusIndex(*busName, IfMissing::Silent) : UnroutedIndex;
    if (index == NoIndex)
        return AudioLog::LogError("There is no bus named " + Quoted(*busName) + ", so the sound group " + Quoted(groupName) +
                                  " can't be routed.");

    Route(*entry, index);
    if (entry->group->GetActiveVoiceCount() > 0) RefreshPlayingVolumes();
    auto bus = GetBusByIndex(index);
    if (!bus || !(bus->isMuted || bus->isSoloed)) return;
    // On a bus that is both muted and soloed, the mute wins.
    if (bus->isMuted) manager_.Muting().MuteGroup(groupName, SoloRule::Defer);
    else manager_.Muting().SoloGroup(groupName, SoloRule::Defer);
    manager_.Muting().RefreshMuteSolo();
}

void AudioBuses::Route(SoundGroupEntry& entry, int busIndex) {
    // Stores the new index before the voices are updated, and keeps the old bus for the lists
    // below.
    auto oldBus = GetBusByIndex(std::exchange(entry.group->busIndex, busIndex));
    auto newBus = GetBusByIndex(busIndex);
    entry.ForEachVoice([&](VoiceEntry& routed) {
        auto& voice = *routed.voice;
        voice.ApplyBusOutput();
        voice.ApplySpatialBlend();
        if (!voice.IsActive()) return;
        // Just the active voices are listed with a bus. If both buses are the same, the voice is
        // removed and added again, and so stays listed.
        if (oldBus) oldBus->playingVoiceIds.Remove(voice.GetInstanceId());
        if (newBus) newBus->playingVoiceIds.Add(voice.GetInstanceId());
    });
}

float AudioBuses::GetBusVolumeOfGroup(const SoundGroup& group) const {
    auto bus = GetBusByIndex(group.busIndex);
    return bus ? bus->volume : 1;
}

void AudioBuses::SetBusVolume(SoundBus& bus, float volume) {
    bus.volume = volume;
    // Goes through every group rather than those on the bus, since a bus doesn't know its groups.
    RefreshPlayingVolumes();
}

void AudioBuses::SetBusVolumeByName(std::string_view name, float volume) {
    if (auto bus = FindBus(name, IfMissing::BusError)) SetBusVolume(*bus, volume);
}

void AudioBuses::RefreshPlayingVolumes() {
    manager_.Groups().ForEachGroup([this](SoundGroupEntry& entry) { manager_.Levels().RefreshPlayingVolumes(entry); });
}

void AudioBuses::SetBusPitch(std::string_view name, float pitch) {
    // Passing no variation name applies the pitch to the whole group.
    ForEachGroupOnBus(name, [&](SoundGroupEntry& entry) { manager_.Variations().SetVariationPitch(entry.name, std::nullopt, pitch); });
}

void AudioBuses::SetBusOutput(std::string_view name, const Ref<engine::AudioMixerGroup>& output) {
    ForEachGroupOnBus(name, [&](SoundGroupEntry& entry) { SetGroupOutput(entry.name, output); });
}

void AudioBuses::SetGroupOutput(std::string_view groupName, const Ref<engine::AudioMixerGroup>& output) {
    // Idle voices are routed as well, not just the playing ones.
    if (auto group = manager_.Groups().FindLivingEntry(groupName, IfMissing::Silent))
        group->ForEachVoice([&](VoiceEntry& entry) { entry.source->outputAudioMixerGroup = output; });
}

}
