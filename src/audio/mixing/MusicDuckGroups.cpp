/*
 * Holds the ducking rules twice: in the designer's list, and in a map of the rules in force, which
 * lookups use. `Rebuild` copies the list into the map, so later edits of the list count only after
 * another call. Adding and removing change both. When a voice plays, its group's rule is passed to
 * every living playlist player, which does the ducking itself.
 */
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/AudioManager.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/support/AudioLog.h"
#include "audio/voices/SoundVoice.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/system/Debug.h"

namespace game {

void MusicDuckGroups::Rebuild() {
    inForce_.Clear();
    for (auto& rule : musicDuckGroupList) {
        auto& name = rule.groupName;
        // The first rule for a name wins; later ones stay in the list without effect.
        if (Find(name)) engine::Debug::LogWarning("The sound group " + AudioLog::Quoted(name) + " has more than one rule for ducking.");
        else if (name == AudioNames::Placeholder) engine::Debug::LogError("A rule for ducking names no sound group.");
        else inForce_.Add(name, rule);
    }
}

void MusicDuckGroups::AddMusicDuckGroup(const MusicDuckGroup& rule) {
    if (Find(rule.groupName)) return;
    inForce_.Add(rule.groupName, rule);
    musicDuckGroupList.push_back(rule);
}

void MusicDuckGroups::RemoveMusicDuckGroup(std::string_view groupName) {
    auto rule = Find(groupName);
    if (!rule) return;
    // Must come before the removal from the map, since `rule` points into it. Comparing whole
    // rules finds the one in force rather than a differing rule of the same name.
    auto listed = std::ranges::find(musicDuckGroupList, *rule);
    inForce_.Remove(groupName);
    if (listed != musicDuckGroupList.end()) musicDuckGroupList.erase(listed);
}

void MusicDuckGroups::DuckMusicFor(std::string_view groupName, SoundVoice& voice) const {
    auto rule = Find(groupName);
    auto& source = voice.GetAudioSource();
    if (!manager_.settings.duckingEnabled || !rule || !source.Clip()) return;
    for (auto& player : MusicPlaylistPlayer::GetAll())
        if (engine::Alive(player)) player->Duck(voice, source.Clip()->Length(), source.Pitch(), *rule);
}

void MusicDuckGroups::EndDuckingFor(const SoundVoice& voice) {
    for (auto& player : MusicPlaylistPlayer::GetAll())
        if (engine::Alive(player)) player->OnDuckingSoundEnded(voice);
}

}
