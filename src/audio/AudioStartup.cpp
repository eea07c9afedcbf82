/*
 * Turns the manager's child objects into registered sound groups and brings saved volumes, mutes
 * and solos into force. `RemoveIfDuplicate` has to be asked first, and `Run` follows only if it
 * returns false. `Run` prepares the listener and the playlist players, registers the groups,
 * applies the bus volumes and only then marks the manager ready, because the silent warm-up sound
 * that follows is a play request like others. The manager's own flags and frame counter carry the
 * state between these steps.
 */
#include "audio/AudioStartup.h"
#include "audio/AudioManager.h"
#include "audio/AudioManagerCompanion.h"
#include "audio/clips/LocalizedClips.h"
#include "audio/clips/ResourceClips.h"
#include "audio/events/CustomEvents.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/AudioPrefs.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/playing/SoundPlayer.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioNames.h"
#include "audio/support/AudioObjects.h"
#include "audio/voices/SoundObjects.h"
#include "base/ScopeExit.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"

namespace game {

namespace {
using AudioLog::Quoted;

/// The engine wakes parents first, but the start-up plays a voice, which must be awake for that.
void WakeEarly(engine::GameObject& object) {
    // An object that is switched off itself stays off, and one that is already awake is left
    // alone. For the rest, switching off and on makes the engine wake it now.
    if (!object.IsActiveSelf() || object.GetTransform().IsActiveAndEnabled()) return;
    object.SetActive(false);
    object.SetActive(true);
}

/// A voice appears as often as its weight says: itself, then its copies.
std::vector<VoiceEntry> ExpandVoices(SoundGroup& group) {
    // A weight of 3 gives three entries, the voice and two copies; a weight of 1 gives the voice
    // alone. With 0 or less the voice gets no entry and can't be picked.
    std::vector<VoiceEntry> entries;
    for (auto& child : AudioObjects::ChildrenOf(group.GetTransform())) {
        auto voice = child->GetComponent<SoundVoice>();
        if (!voice || !child->GetComponent<engine::AudioSource>()) {
            engine::Debug::LogError(Quoted(child->name) + " in the sound group " + Quoted(group.GetName()) + " is no voice.");
            continue;
        }
        if (voice->weight > 0) entries.push_back(VoiceEntry::Enrol(*voice));
        for (int copies = 1; copies < voice->weight; ++copies) entries.push_back(VoiceEntry::Enrol(*SoundObjects::CopyVoice(*voice)));
    }
    return entries;
}

bool HasClipOnSource(const Ref<SoundGroupEntry>& entry) {
    return std::ranges::any_of(entry->voices, [](auto& voice) { return voice.voice->clipSource == VoiceClipSource::Clip; });
}
}

bool AudioStartup::RemoveIfDuplicate() {
    auto managers = engine::FindObjectsOfType<AudioManager>();
    // The asking manager is not ready yet, so it never counts as its own duplicate. If several
    // managers are present and none is ready, this one stays.
    if (std::ranges::none_of(managers, [](auto& other) { return other->isReady_; })) return false;
    auto& object = manager_.GetGameObject();
    engine::Object::Destroy(&object);
    // Both settings must be on in the same manager, but it may be either the one that stays or the
    // one that goes.
    if (std::ranges::any_of(managers, [](auto& any) { return any->settings.persistAcrossScenes && any->settings.logDuplicateRemoval; }))
        engine::Debug::Log("The audio manager " + Quoted(object.name) + " was removed, because the scene has one already.");
    return true;
}

void AudioStartup::Run() {
    PrepareListener();
    manager_.Companion().SetUpContainer();
    ResourceClips::ClearRegistries();
    LocalizedClips::ClearLanguageCache();
    PreparePlayers();
    if (manager_.settings.persistAcrossScenes) manager_.GetGameObject().staysForNextScene = true;

    for (auto& child : AudioObjects::ChildrenOf(manager_.GetTransform())) RegisterChild(*child);
    ApplySavedBusVolumes();
    manager_.Ducking().Rebuild();
    // Set after groups, bus volumes and ducking are in place, and before the start-up sequence,
    // whose sound would otherwise be refused.
    manager_.isReady_ = true;

    if (manager_.settings.runStartupSequence) RunStartupSequence();
    // Comes after the start-up sequence, so voices that it left inactive are covered too.
    manager_.Groups().ForEachVoice([](VoiceEntry& entry) {
        if (!entry.voice->IsActive()) entry.voice->DisableUpdater();
    });
    AudioPrefs::ApplySaved();
}

void AudioStartup::PrepareListener() {
    engine::AudioListener::SetPaused(false);
    auto listener = AudioManager::GetListenerTransform();
    if (listener && manager_.settings.removeListenerAudioSource)
        engine::Object::Destroy(listener->GetGameObject().GetComponent<engine::AudioSource>());
}

void AudioStartup::PreparePlayers() {
    MusicPlaylistPlayer::ForgetAll();
    Map<std::string, bool, CaselessKeys> names;
    for (auto& player : MusicPlaylistPlayer::GetAll()) {
        auto& name = player->GetName();
        // A new name starts as false. The comparison ignores case, so "Music" and "music" clash. A
        // second player of a name is reported but not removed, and it isn't marked to stay for the
        // next scene.
        auto& isTaken = names.GetOrAdd(name);
        if (isTaken) engine::Debug::LogError("More than one playlist player is named " + Quoted(name) + ".");
        else if (manager_.settings.persistAcrossScenes) player->GetGameObject().staysForNextScene = true;
        isTaken = true;
    }
}

void AudioStartup::RegisterChild(engine::GameObject& child) {
    auto group = child.GetComponent<SoundGroup>();
    if (!group) {
        // A playlist player may live below the manager, so that one prefab holds all of a scene's sound.
        if (child.name == AudioNames::Container || child.GetComponent<MusicPlaylistPlayer>()) return;
        return engine::Debug::LogError("The audio manager's child " + Quoted(child.name) + " is no sound group.");
    }
    // The first child with a name wins. Later ones are reported and stay in the scene without
    // being registered.
    if (manager_.Groups().GetGroupEntry(child.name))
        return engine::Debug::LogError("More than one sound group is named " + Quoted(child.name) + ".");

    WakeEarly(child);
    // The designer's volume must be noted before the saved one replaces it. With 0.8 designed and
    // 0.5 saved, the default is 0.8 and the volume 0.5; with nothing saved, both are 0.8.
    group->defaultVolume = group->volume;
    group->volume = AudioPrefs::GetSavedGroupVolume(child.name).value_or(group->volume);
    manager_.Groups().RegisterGroup(New<SoundGroupEntry>(child.name, group, ExpandVoices(*group)));
}

void AudioStartup::ApplySavedBusVolumes() {
    for (auto& bus : manager_.Buses().buses) {
        // Noted before `SetBusVolume` for the same reason as a group's default volume. A bus
        // without a saved value keeps its own.
        bus->initialVolume = bus->volume;
        if (auto saved = AudioPrefs::GetSavedBusVolume(bus->name)) manager_.Buses().SetBusVolume(*bus, *saved);
    }
}

void AudioStartup::RunStartupSequence() {
    manager_.isStartingUp_ = true;
    // Clears the flag however the function is left, even by an exception, so the manager can't
    // remain in its starting state.
    ScopeExit finish([this] { manager_.isStartingUp_ = false; });
    WarmUp();
    manager_.Events().RaiseCustomEvent(AudioNames::StartupEvent, &manager_.GetTransform(), IfRepeated::Ignore);
    // The start-up event must not count as a recent firing once play begins, so the event marks
    // and the frame counter are reset together, after it was raised.
    manager_.Events().ResetLastFiredFrames();
    manager_.frameCounter_ = 0;
    manager_.Groups().ForEachGroup([this](SoundGroupEntry& entry) {
        // `Defer` leaves the solo handling to the single refresh after the loop, instead of
        // repeating it for each muted group.
        if (entry.group->muted) manager_.Muting().MuteGroup(entry.name, SoloRule::Defer);
    });
    manager_.Muting().RefreshMuteSolo();
}

void AudioStartup::WarmUp() {
    auto entries = manager_.Groups().Entries();
    if (entries.empty()) return;
    // Prefers the first group that has a voice with a directly assigned clip. If only the second
    // of two groups has one, the second is used; if none has, the first group is tried. The return
    // above guarantees that there is a first.
    auto playable = std::ranges::find_if(entries, HasClipOnSource);
    auto& name = (*(playable != entries.end() ? playable : entries.begin()))->name;
    auto result = manager_.Sounds().PlaySoundFollowing(name, manager_.GetTransform(), {.volume = 0});
    // The play may be refused, and then there is no voice to stop.
    if (result.played) result.voice->Stop();
}

}
