#pragma once
#include "audio/AudioManagerSettings.h"
#include "audio/support/IdList.h"
#include "engine/scene/Component.h"
#include <memory>

namespace game {

class AudioBuses;
class AudioLevels;
class AudioManagerCompanion;
class BusControl;
class CustomEvents;
class FrameUpdate;
class GroupRegistry;
class GroupVariations;
class MusicDuckGroups;
class MuteAndSolo;
class PlaybackControl;
class PlaylistControl;
class PlaylistLibrary;
class RuntimeGroups;
class SoundPlayer;
class StopAllGuard;
class VolumeFades;
class WorkQueues;

/// The scene's one owner of sound. Its children are the sound groups, which it registers when it wakes; so give it its settings,
/// buses and playlists while its object is still inactive. The operations are those of its topics.
class AudioManager : public engine::Component {
public:
    AudioManagerSettings settings;
    IdList warnedIds;   ///< see `AudioLog::WarnOnce`

    explicit AudioManager(AudioManagerSettings settings = {});
    ~AudioManager() override;

    /// Without a manager, logs an error and returns an empty reference.
    static Ref<AudioManager> GetInstance();
    static Ref<AudioManager> GetInstanceSilently();
    /// Makes the next look-up search the scene again.
    static void ClearInstance();
    /// Logs an error if not.
    static bool Exists() { return bool(GetInstance()); }
    /// Whether a manager has registered its groups. Play requests are refused before that.
    static bool IsReady();
    static bool IsStartingUp();

    /// True while the application shuts down, and after `SetQuitting(true)`. Nothing is played or queued then.
    static bool IsQuitting();
    static void SetQuitting(bool quitting);

    /// The transform given to `SetListenerTransform` while it is active, otherwise that of the last active audio listener. May be empty.
    static Ref<engine::Transform> GetListenerTransform();
    static void SetListenerTransform(engine::Component& listener);

    /// A folder name that is only kept for the game. Clips use `LocalizedClips::CurrentLanguageFolder`.
    static const std::string& GetLanguageFolder();
    static void SetLanguageFolder(std::string folder);

    GroupRegistry& Groups() const;
    RuntimeGroups& Runtime() const;
    GroupVariations& Variations() const;
    AudioBuses& Buses() const;
    AudioLevels& Levels() const;
    MuteAndSolo& Muting() const;
    MusicDuckGroups& Ducking() const;
    SoundPlayer& Sounds() const;
    WorkQueues& Queues() const;
    FrameUpdate& Frames() const;
    PlaybackControl& Control() const;
    BusControl& BusVoices() const;
    VolumeFades& Fades() const;
    StopAllGuard& StopGuard() const;
    CustomEvents& Events() const;
    PlaylistLibrary& Playlists() const;
    PlaylistControl& Music() const;
    AudioManagerCompanion& Companion() const;

    /// The seconds between two updates of a voice's priority: (`updaterIntervalStep` + 1) tenths, as it was at the first call.
    float GetUpdaterInterval();
    /// The frames since start-up.
    int FrameCounter() const { return frameCounter_; }
    /// The child that is named like the placeholder for a group, or null.
    engine::Transform* FindReservedChild() const;

    void Awake() override;
    void Start() override;
    void Update() override;
    void LateUpdate() override;

private:
    friend class AudioStartup;
    struct Topics;

    const std::unique_ptr<Topics> topics_;
    bool isReady_ = false;
    bool isStartingUp_ = false;
    int frameCounter_ = 0;
    float updaterInterval_ = -1;
};

}
