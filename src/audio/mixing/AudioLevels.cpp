/*
 * Stores the volumes and mutes of the master, the music and the groups, and carries them to what
 * is playing. A setter first writes the new value and then refreshes, because the refresh reads
 * the stored values again. Voices get their volume through `VolumeScale` and `ApplyVoiceVolume`,
 * while music players are told directly.
 */
#include "audio/mixing/AudioLevels.h"
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "engine/audio/AudioSource.h"

namespace game {

// With a base volume of 0.8 and a drawn value of -0.1, `Add` gives 0.7. In the other mode the
// drawn value replaces the base volume.
static float OwnVolume(const VoiceEntry& entry) {
    if (!entry.voice->useRandomVolume) return entry.baseVolume;
    return entry.voice->randomVolumeMode == RandomValueMode::Add ? entry.baseVolume + entry.randomVolumeOffset : entry.randomVolumeOffset;
}

float AudioLevels::GetMasterVolume() const { return manager_.settings.masterVolume; }
bool AudioLevels::IsMasterMuted() const { return manager_.settings.masterMuted; }
float AudioLevels::GetPlaylistMasterVolume() const { return manager_.settings.playlistMasterVolume; }
bool AudioLevels::ArePlaylistsMuted() const { return manager_.settings.playlistsMuted; }

void AudioLevels::SetMasterVolume(float volume) {
    manager_.settings.masterVolume = volume;
    manager_.Groups().ForEachGroup([this](SoundGroupEntry& entry) { RefreshPlayingVolumes(entry); });
}

void AudioLevels::SetMasterMuted(bool muted) {
    manager_.settings.masterMuted = muted;
    auto& muting = manager_.Muting();
    manager_.Groups().ForEachGroup([&](SoundGroupEntry& entry) {
        // The solo rule is deferred for each group and applied once after the loop.
        if (muted) muting.MuteGroup(entry.name, SoloRule::Defer);
        else muting.UnmuteGroup(entry.name, SoloRule::Defer);
    });
    muting.RefreshMuteSolo();
}

void AudioLevels::SetPlaylistMasterVolume(float volume) {
    manager_.settings.playlistMasterVolume = volume;
    for (auto& player : MusicPlaylistPlayer::GetAll())
        if (engine::Alive(player)) player->ApplyVolume();
}

void AudioLevels::SetPlaylistsMuted(bool muted) {
    manager_.settings.playlistsMuted = muted;
    for (auto& player : MusicPlaylistPlayer::GetAll())
        if (engine::Alive(player)) player->SetMute(muted);
}

float AudioLevels::GetGroupVolume(std::string_view groupName) const {
    auto group = manager_.Groups().FindSoundGroup(groupName);
    return group ? group->volume : 0;
}

void AudioLevels::SetGroupVolume(std::string_view groupName, float volume) {
    auto entry = manager_.Groups().FindLivingEntry(groupName);
    // While the application quits, the volume is left unchanged.
    if (!entry || AudioManager::IsQuitting()) return;
    entry->group->volume = volume;
    RefreshPlayingVolumes(*entry);
}

float AudioLevels::VolumeScale(const SoundGroup& group, const VoiceEntry& entry) const {
    // An own volume of 0.7, a group at 0.5, no bus and a master at 0.8 give 0.28.
    return OwnVolume(entry) * group.volume * manager_.Buses().GetBusVolumeOfGroup(group) * GetMasterVolume();
}

float AudioLevels::ApplyVoiceVolume(const SoundGroup& group, VoiceEntry& entry) const {
    auto scale = VolumeScale(group, entry);
    entry.source->SetVolume(scale * entry.requestedVolume);
    // The voice gets the scale without the request's volume: at a scale of 0.28 and a request of
    // 0.5, the source is set to 0.14 and the voice receives 0.28.
    entry.voice->SetVolumeScale(scale);
    return scale;
}

void AudioLevels::RefreshPlayingVolumes(SoundGroupEntry& group) const {
    group.ForEachVoice([&](VoiceEntry& entry) {
        // An idle voice keeps the volume its source had.
        if (entry.voice->IsActive()) ApplyVoiceVolume(*group.group, entry);
    });
}

}
