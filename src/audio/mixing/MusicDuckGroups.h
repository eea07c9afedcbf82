#pragma once
#include "audio/support/AudioNames.h"
#include "audio/support/CaselessKeys.h"
#include "base/Map.h"

namespace game {

class AudioManager;
class SoundVoice;

/// How the sounds of one group lower the music.
struct MusicDuckGroup {
    std::string groupName{AudioNames::None};
    float riseStartFraction = 0.5f;   ///< the fraction of the sound after which the music rises again
    float riseTime = 1;               ///< in seconds
    float attenuationDb = -6;
    bool isTemporary = false;   ///< created at run time

    bool operator==(const MusicDuckGroup&) const = default;
};

/// The sound groups that lower the music while they play. Names are compared ignoring letter case.
class MusicDuckGroups {
public:
    /// The designer fills this before the manager wakes.
    std::vector<MusicDuckGroup> musicDuckGroupList;

    explicit MusicDuckGroups(AudioManager& manager) : manager_(manager) {}

    /// Puts the list into force. Logs and skips a repeated name and the placeholder.
    void Rebuild();
    /// Null if the group doesn't lower the music.
    const MusicDuckGroup* Find(std::string_view groupName) const { return inForce_.TryGetValue(groupName); }
    /// Does nothing if the group has a rule already.
    void AddMusicDuckGroup(const MusicDuckGroup& rule);
    void RemoveMusicDuckGroup(std::string_view groupName);
    /// Ends the rule of a deleted group, but leaves it in the list.
    void Suspend(std::string_view groupName) { inForce_.Remove(groupName); }

    /// Lowers the music of every player, if ducking is enabled and the group has a rule.
    void DuckMusicFor(std::string_view groupName, SoundVoice& voice) const;
    /// Tells every player that the voice has stopped or paused.
    static void EndDuckingFor(const SoundVoice& voice);

private:
    AudioManager& manager_;
    Map<std::string, MusicDuckGroup, CaselessKeys> inForce_;
};

}
