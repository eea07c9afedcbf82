/*
 * Turns a group definition into a live sound group below the manager, and takes groups away again.
 * Creation builds an inactive object, fills in its settings and voices and wakes it, and only then
 * registers an entry and lets the group join the mutes and solos in force. Deletion stops and
 * unregisters the group before it retires the voices and destroys the object. Stopping can run
 * callbacks, so deletion checks afterwards whether the entry is still registered.
 */
#include "audio/groups/RuntimeGroups.h"
#include "audio/AudioManager.h"
#include "audio/clips/ResourceClips.h"
#include "audio/control/PlaybackControl.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/groups/RuntimeGroupCreator.h"
#include "audio/groups/RuntimeGroupDefinition.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/AudioPrefs.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioObjects.h"
#include "audio/voices/SoundObjects.h"
#include "base/Trim.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Prefab.h"
#include "engine/scene/World.h"

namespace game {

namespace {
// The weight is the number of equal voices: 3 makes three, which gives the variation three turns
// in a cycle, and 0 makes none.
void AddVoices(SoundGroup& group, const RuntimeVariationDefinition& variation) {
    auto& model = variation.GetGameObject();
    for (int copies = 0; copies < variation.weight; ++copies) {
        auto voice = SoundObjects::CreateVoiceLike(group, model.name, model, variation);
        // The source made after the model may hold a clip, but this voice gets its clip by
        // resource path.
        if (variation.clipSource == VoiceClipSource::Resource) voice->GetAudioSource().SetClip({});
    }
}

// The order of the children becomes the voice indices that `VariationCycle` works with. Children
// without a voice are skipped and take no index.
std::vector<VoiceEntry> EntriesOf(const SoundGroup& group) {
    std::vector<VoiceEntry> entries;
    for (auto& child : AudioObjects::ChildrenOf(group.GetTransform()))
        if (auto voice = child->GetComponent<SoundVoice>()) entries.push_back(VoiceEntry::Enrol(*voice));
    return entries;
}

// Holds its own reference, so the voice can still be used here if a callback removes its entry.
void Retire(Ref<SoundVoice> voice) {
    // A voice is still in play here if it waits for its clip, or if a callback of the group's stop has started it again.
    voice->Stop({.endPlayPhaseFirst = true, .skipLinkedEndGroups = true});
    if (voice->GetVoiceState() != VoiceState::Idle) voice->StopNow();
    // Undoes the listing made by `VoiceEntry::Enrol`, once the voice has been stopped.
    if (voice->clipSource == VoiceClipSource::Resource)
        ResourceClips::RemoveSourceForPath(voice->GetResourcePath(), voice->GetAudioSource());
}
}

Ref<engine::Transform> RuntimeGroups::CreateGroup(const RuntimeGroupDefinition& definition, const GroupCreation& creation) {
    if (manager_.IsDestroyed()) return {};
    if (!AudioManager::IsReady()) {
        engine::Debug::LogError("The audio manager isn't ready to create a sound group.");
        return {};
    }
    std::string name(Trim(definition.GetGameObject().name));
    auto& groups = manager_.Groups();
    if (groups.GetGroupEntry(name)) {
        if (creation.logIfExists) engine::Debug::LogError("There is a sound group named " + AudioLog::Quoted(name) + " already.");
        return {};
    }

    auto group = BuildGroup(name, definition);
    Ref<engine::Transform> transform = &group->GetTransform();
    if (creation.creatorId) group->userIds.Add(*creation.creatorId);
    auto entry = New<SoundGroupEntry>(name, group, EntriesOf(*group));
    groups.RegisterGroup(entry);
    groups.groupsChanged = true;
    // Muting and soloing go by the group's name, so they need an entry that is registered.
    if (entry->isRegistered) JoinMuteAndSolo(*group);
    return transform;
}

Ref<SoundGroup> RuntimeGroups::BuildGroup(const std::string& name, const RuntimeGroupDefinition& definition) const {
    auto& prefab = manager_.settings.groupTemplate;
    auto object = prefab ? prefab->InstantiateInactive(&manager_.GetTransform()) : New<engine::GameObject>(name, &manager_.GetTransform());
    // The group wakes when it has its name and its voices.
    object->SetActive(false);
    object->name = name;
    object->SetLayer(manager_.GetGameObject().Layer());
    object->GetTransform().SetRotation({});
    auto group = object->GetComponent<SoundGroup>();
    if (!group) group = object->AddComponent<SoundGroup>();

    // Copies just the settings part of the definition. It comes before the bus and the volumes, so
    // that it can't overwrite them.
    static_cast<SoundGroupSettings&>(*group) = definition;
    group->busIndex = definition.busName.empty() ? AudioBuses::NoIndex : manager_.Buses().GetBusIndex(definition.busName);
    group->defaultVolume = definition.volume;
    // With 0.8 in the definition and 0.5 saved by the player, the group starts at 0.5 while
    // `defaultVolume` stays 0.8.
    group->volume = AudioPrefs::GetSavedGroupVolume(name).value_or(definition.volume);
    for (auto& variation : definition.variations)
        if (engine::Alive(variation)) AddVoices(*group, *variation);
    object->SetActive(true);
    return group;
}

void RuntimeGroups::JoinMuteAndSolo(const SoundGroup& group) const {
    auto& muting = manager_.Muting();
    auto bus = group.GetBus();
    // A mute of the group, the master or the bus wins over a solo of the bus. Both calls defer the
    // solo rule, which is applied once below if any group is soloed.
    if (group.muted || manager_.settings.masterMuted || (bus && bus->isMuted)) muting.MuteGroup(group.GetName(), SoloRule::Defer);
    else if (bus && bus->isSoloed) muting.SoloGroup(group.GetName(), SoloRule::Defer);
    if (muting.IsAnyGroupSoloed()) muting.RefreshMuteSolo();
}

void RuntimeGroups::DeleteGroup(std::string_view name) {
    if (manager_.IsDestroyed()) return;
    auto& groups = manager_.Groups();
    auto entry = groups.FindLivingEntry(name);
    if (!entry) return;
    manager_.Control().StopGroup(entry->name);
    // a callback of the stop may have deleted it already
    if (!entry->isRegistered) return;

    manager_.Ducking().Suspend(entry->name);
    groups.UnregisterGroup(entry->name);
    entry->ForEachVoice([](VoiceEntry& voiceEntry) { Retire(voiceEntry.voice); });
    if (engine::Alive(entry->group)) {
        // Once detached, the object is no longer found by `FindGroupTransform` among the manager's
        // children, whenever its destruction takes effect.
        entry->group->GetTransform().SetParent(nullptr);
        engine::Object::Destroy(&entry->group->GetGameObject());
    }
    groups.groupsChanged = true;
    // The entry still refers to the group, so its flag can be read here. Losing a soloed group can
    // change which others are heard.
    if (entry->group->soloed) manager_.Muting().RefreshMuteSolo();
}

engine::Transform* RuntimeGroups::FindGroupTransform(std::string_view name) const {
    if (auto group = AudioObjects::FindDirectChild(manager_.GetTransform(), name)) return group;
    // A match here is the definition's transform and not a group's, so the caller can't count on a
    // `SoundGroup` on it.
    for (auto& creator : engine::FindObjectsOfType<RuntimeGroupCreator>())
        if (auto definition = AudioObjects::FindDirectChild(creator->GetTransform(), name)) return definition;
    return nullptr;
}

}
