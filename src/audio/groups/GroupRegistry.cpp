/*
 * Keeps each registered group in a map for lookup by name and in a list for walks in order, beside
 * one flat list of audio sources. `RegisterGroup` and `UnregisterGroup` change all three, and the
 * entry's `isRegistered` flag with them. Name lookups start at `GetGroupEntry`; `FindLivingEntry`
 * builds on it and repairs an entry whose scene object was destroyed. Walks over groups and voices
 * all rest on `ForEachGroup`, which checks the flag.
 */
#include "audio/groups/GroupRegistry.h"
#include "audio/AudioManager.h"
#include "audio/support/AudioObjects.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"

namespace game {

static std::vector<Ref<engine::AudioSource>> SourcesOf(const SoundGroupEntry& entry) {
    std::vector<Ref<engine::AudioSource>> sources;
    for (auto& voice : entry.voices) sources.push_back(voice.source);
    return sources;
}

void GroupRegistry::RegisterGroup(const Ref<SoundGroupEntry>& entry) {
    // This comes first because it throws on a taken name. The list, the flag and the sources are
    // then still untouched.
    groupsByName_.Add(entry->name, entry);
    entries_.Add(entry);
    entry->isRegistered = true;
    CacheGroupVoices(*entry->group);
    AddAudioSources(SourcesOf(*entry));
}

void GroupRegistry::UnregisterGroup(std::string_view name) {
    auto entry = GetGroupEntry(name, IfMissing::GroupError);
    if (!entry) return;
    // A walk that is under way holds a snapshot that still contains this entry. The cleared flag
    // makes `ForEachGroup` pass over it.
    entry->isRegistered = false;
    entries_.Remove(entry);
    groupsByName_.Remove(entry->name);
    RemoveAudioSources(SourcesOf(*entry));
}

Ref<SoundGroupEntry> GroupRegistry::GetGroupEntry(std::string_view name, const MissingName& ifMissing) const {
    auto entry = ifMissing.Check(groupsByName_.TryGetValue(name), name);
    return entry ? *entry : nullptr;
}

Ref<SoundGroupEntry> GroupRegistry::FindLivingEntry(std::string_view name, const MissingName& ifMissing) {
    auto entry = GetGroupEntry(name, ifMissing);
    if (!entry) return {};
    if (!engine::Alive(entry->group)) {
        auto child = AudioObjects::FindDirectChild(manager_.GetTransform(), entry->name);
        auto replacement = child ? child->GetGameObject().GetComponent<SoundGroup>() : nullptr;
        if (!replacement) return {};
        // Just the group reference is exchanged. The entry keeps its own voices and its cycle.
        entry->group = replacement;
    }
    if (entry->group->voices.empty()) CacheGroupVoices(*entry->group);
    return entry;
}

Ref<SoundGroup> GroupRegistry::FindSoundGroup(std::string_view name, const MissingName& ifMissing) {
    auto entry = FindLivingEntry(name, ifMissing);
    return entry ? entry->group : nullptr;
}

int GroupRegistry::GetVariationBagCount(std::string_view name) const {
    auto entry = GetGroupEntry(name);
    return entry ? int(entry->cycle.bag.size()) : 0;
}

void GroupRegistry::ForEachGroup(FunctionRef<void(SoundGroupEntry&)> visit) const {
    // `Entries` hands out a snapshot, so the visitor can change the list. The flag is read right
    // before each visit, so a group deleted earlier in the same walk is left out.
    for (auto& entry : Entries())
        if (entry->isRegistered) visit(*entry);
}

void GroupRegistry::ForEachGroupOnBus(int busIndex, FunctionRef<void(SoundGroupEntry&)> visit) const {
    ForEachGroup([&](SoundGroupEntry& entry) {
        if (entry.group->busIndex == busIndex) visit(entry);
    });
}

void GroupRegistry::ForEachVoice(FunctionRef<void(VoiceEntry&)> visit) const {
    ForEachGroup([&](SoundGroupEntry& entry) { entry.ForEachVoice(visit); });
}

void GroupRegistry::AddAudioSources(std::span<const Ref<engine::AudioSource>> sources) {
    // Comparing sizes raises the event once per call at most. With 3 sources listed, passing one
    // known and one new source gives 4 and one event; passing two known ones gives 3 and no event.
    auto countBefore = allSources_.size();
    for (auto& source : sources)
        if (std::find(allSources_.begin(), allSources_.end(), source) == allSources_.end()) allSources_.push_back(source);
    if (allSources_.size() != countBefore) sourcesChanged.Raise();
}

void GroupRegistry::RemoveAudioSources(std::span<const Ref<engine::AudioSource>> sources) {
    if (AudioManager::IsQuitting()) return;
    auto isRemoved = [&](auto& source) { return std::find(sources.begin(), sources.end(), source) != sources.end(); };
    if (std::erase_if(allSources_, isRemoved) > 0) sourcesChanged.Raise();
}

void GroupRegistry::UnregisterSourcesUnder(const engine::Component& component) {
    RemoveAudioSources(component.GetGameObject().GetComponentsInChildren<engine::AudioSource>());
}

void GroupRegistry::AddVariationSource(Ref<engine::AudioSource> source) { allSources_.push_back(std::move(source)); }
void GroupRegistry::RemoveVariationSource(const Ref<engine::AudioSource>& source) { std::erase(allSources_, source); }

void GroupRegistry::CacheGroupVoices(SoundGroup& group) {
    group.voices.clear();
    for (auto& child : AudioObjects::ChildrenOf(group.GetTransform())) {
        auto voice = child->GetComponent<SoundVoice>();
        // The first child of a name wins, and later ones are left out: children named a, b and a,
        // each with a voice, give two voices.
        auto hasItsName = [&](auto& other) { return other->GetGameObject().name == child->name; };
        if (voice && std::ranges::none_of(group.voices, hasItsName)) group.voices.push_back(voice);
    }
}

}
