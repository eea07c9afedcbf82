#pragma once
#include "base/Ref.h"
#include <string>

namespace engine {
class AudioMixerGroup;
}

namespace game {

/// A custom event that a playlist player fires at some moment, if `fire` is set and the event has a name.
struct CustomEventHook {
    bool fire = false;
    std::string eventName;
};

/// What the scene's designer chooses for a playlist player.
struct MusicPlayerSettings {
    std::string playlistName;   ///< the playlist to load at the start; afterwards the current one
    bool autoPlayOnStart = true;
    bool shuffle = false;
    bool autoAdvance = true;
    bool repeatPlaylist = true;
    float volume = 1;
    bool isMuted = false;
    int syncGroup = -1;   ///< players with the same number from 1 up keep the same position, in `KeepPosition` playlists
    bool ignoreListenerPause = false;
    Ref<engine::AudioMixerGroup> outputMixerGroup;

    CustomEventHook playerStartedHook;
    CustomEventHook crossFadeStartedHook;
    CustomEventHook songStartedHook;
    CustomEventHook songStoppedHook;
    CustomEventHook songLoopedHook;
    CustomEventHook playlistStartedHook;
    CustomEventHook playlistEndedHook;   ///< the last song has ended, and none follows
};

}
