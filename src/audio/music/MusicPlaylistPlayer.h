#pragma once
#include "audio/events/CustomEvents.h"
#include "audio/music/MusicDucking.h"
#include "audio/music/MusicPlayerSettings.h"
#include "audio/music/SongDeck.h"
#include "audio/music/SongOrder.h"
#include "audio/support/MissingName.h"
#include "audio/support/SnapshotList.h"
#include "base/Event.h"
#include "engine/scene/Component.h"

namespace game {

class SoundVoice;
struct AudioManagerSettings;

enum class PlayerState : std::uint8_t { NotReady, Stopped, Playing, Paused, CrossFading };
enum class FadeDirection : std::uint8_t { None, Up, Down };

enum class SongTransition : std::uint8_t {
    Immediate,
    Schedule,         ///< the song waits on the idle source for the end of the current one
    StartScheduled,   ///< the waiting song becomes the current one
};

/// Plays the songs of one playlist, in turn on the two audio sources of its scene object. It is addressed by that object's name.
/// Before its `Start`, the operations that play, pause, stop or fade log an error and do nothing.
/// A song that can't be played is logged and passed over, once round the playlist at most.
class MusicPlaylistPlayer : public engine::Component, public MusicPlayerSettings {
public:
    /// Freezes everything that the player does by itself, except for a fade of its volume.
    bool suspended = false;

    // The text is the clip's name. Handlers may call any operation of the player.
    Event<const std::string&, const Ref<PlaylistSong>&> songChanged;
    Event<const std::string&> songStopped;
    Event<const std::string&> songLooped;
    /// `Stop` found the pool of songs used up.
    Event<> playlistFinished;

    explicit MusicPlaylistPlayer(MusicPlayerSettings settings = {});
    ~MusicPlaylistPlayer() override;

    /// The players of the scene. Cached until a player is enabled or disabled.
    static SnapshotList<Ref<MusicPlaylistPlayer>> GetAll();
    static void SetAll(std::vector<Ref<MusicPlaylistPlayer>> players);
    static void ForgetAll();
    static Ref<MusicPlaylistPlayer> FindByName(std::string_view name, const MissingName& ifMissing = IfMissing::PlayerError);
    /// False in the long frames of loading, in which no song starts by itself.
    static bool IsFrameTimeSettled();

    const std::string& GetName() const;
    bool IsInitialized() const { return initialized_; }
    /// Runs `Awake` and `Start` ahead of the engine.
    void EnsureInitialized();

    // Playlists. An unknown name is logged and changes nothing; an unknown first song is ignored.

    /// Warns and does nothing if the playlist is the current one.
    void ChangePlaylist(std::string_view name, bool play, std::string_view firstSongName = {});
    void ChangePlaylistAndPlay(std::string_view name, std::string_view firstSongName = {});
    void RestartCurrentPlaylist(std::string_view firstSongName = {});
    void RestartPlaylist(bool play, std::string_view firstSongName = {});
    /// Makes the playlist's first song the next one, and leaves the current song playing.
    void ResetPlaylistPosition();
    /// Without a playlist, warns at most every two seconds and returns an empty reference.
    Ref<Playlist> GetPlaylist();
    std::string_view PlaylistName() const;
    /// The songs that shuffling has not played yet.
    int PoolCount() const { return order_.PoolCount(); }
    Ref<PlaylistSong> FindSong(std::string_view name) const;

    // Songs. A song whose clip is still being loaded counts as started.

    /// Follows the list, also when the player shuffles or songs are queued.
    void PlayNextSong();
    void PlayRandomSong();
    /// Takes a queued song, or else one as `shuffle` says. Returns whether one was started or scheduled.
    bool PlayNext(SongTransition transition);
    /// Warns if the queue is empty.
    bool PlayNextQueued(SongTransition transition);
    /// Returns whether the song was started. If it can't be played, the current song goes on.
    bool PlaySongByName(std::string_view name);
    /// Ends the current song's loop and plays this song after it; returns whether that will be scheduled on the audio clock.
    /// While nothing plays, acts as `PlaySongByName`.
    bool QueueSong(std::string_view name, bool scheduleNow = true);
    void EndCurrentSongLoop();
    /// Turns `autoAdvance` off.
    void StopAfterCurrentSong();
    void Pause();
    /// Returns whether the player was paused.
    bool Resume();
    void Stop();
    /// Stops only the song that is fading out or waiting for its start.
    void StopOtherSong();

    PlayerState State() const;
    /// Empty while the player is stopped.
    const Ref<PlaylistSong>& CurrentSong() const { return Active().Song(); }
    /// The name may be the clip's or the song's.
    bool IsPlayingClip(std::string_view name) const;
    /// When the song that waits on the idle source begins, on the audio clock.
    std::optional<double> IncomingScheduledTime() const;

    // Transitions

    float CrossFadeTime() const;
    bool CanAutoAdvance() const { return autoAdvance && !IsKeepPositionCrossFade(); }
    bool CanScheduleGapless() const;
    bool IsGapless() const { return !UsesCrossFades() && CanScheduleGapless(); }
    bool IsKeepPositionCrossFade() const { return KeepsPosition() && UsesCrossFades(); }
    bool IsInSyncGroup() const { return syncGroup >= 1 && KeepsPosition(); }
    bool IsCrossFading() const { return crossFade_.has_value(); }

    // Volume

    void SetVolume(float value);
    /// Sets the sources to the product of the playlist master volume, the player's and their song's. Ends ducking.
    void ApplyVolume();
    /// The playlist master volume times the player's.
    float EffectiveVolume() const;
    /// Replaces a running fade. A fade so short that it takes effect at once doesn't call `done`.
    void FadeToVolume(float target, float seconds, AudioCallback done = {});
    /// Takes the cross-fade time, and restores the volume afterwards. Does nothing while the volume is fading.
    void FadeOutAndStop();
    FadeDirection GetFadeDirection() const;
    bool IsFading() const { return crossFade_ || volumeFade_; }

    void SetMute(bool muted);
    void Mute() { SetMute(true); }
    void Unmute() { SetMute(false); }
    void ToggleMute();

    /// Lowers the music for a sound whose clip has this length, in seconds, and plays at this pitch. Not during a cross-fade.
    void Duck(SoundVoice& sound, float clipLength, float pitch, const MusicDuckGroup& rule);
    void OnDuckingSoundEnded(const SoundVoice& sound);
    /// Brings the music back to its level at once.
    void StopDucking();
    DuckState GetDuckState() const { return ducking_.State(); }

    // Sources. Each result may be empty.

    const Ref<engine::AudioSource>& ActiveSource() const { return Active().source; }
    /// The active source, unless only the other one has something to play.
    const Ref<engine::AudioSource>& CurrentSource() const { return Current().source; }
    Ref<engine::AudioClip> CurrentClip() const;
    Ref<engine::AudioSource> FadingOutSource() const;
    Ref<engine::AudioClip> FadingOutClip() const;
    void SetMixerGroup(const Ref<engine::AudioMixerGroup>& group);
    void SetSpatialBlend(float blend);
    void MakeSources2D();

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    /// How a song is chosen, and so how another is chosen if it can't be played.
    enum class SongChoice : std::uint8_t { ByName, Next, InOrder, Random };
    struct SongRequest {
        SongChoice choice = SongChoice::Next;
        SongTransition transition = SongTransition::Immediate;
        bool followsSongEnd = false;   ///< the current song has run out, so neither its position nor its layer is kept
        bool isQueued = false;
        Ref<PlaylistSong> song;
    };
    /// The current song will end at another time than the next one is scheduled for.
    struct ScheduleMismatch {
        std::int64_t sample = 0;
        int sinceFrame = 0;
    };

    SongDeck& Active() { return decks_[activeDeck_]; }
    SongDeck& Other() { return decks_[1 - activeDeck_]; }
    const SongDeck& Active() const { return decks_[activeDeck_]; }
    const SongDeck& Other() const { return decks_[1 - activeDeck_]; }
    const SongDeck& Current() const;

    // MusicPlaylistPlayer.cpp
    static const AudioManagerSettings& ManagerSettings();
    bool RemoveIfDuplicate();
    bool FindSources();
    bool HasSources() const;
    void RegisterSources();
    bool CheckInitialized() const;
    bool CheckHasSources() const;
    bool CheckHasPlaylist(std::string_view operation) const;
    bool CheckIsPlaying(std::string_view operation) const;
    void SwitchToPlaylist(std::string name, bool play, std::string_view firstSongName);
    void StartAutomatically();
    void DetectLoop();
    void Fire(const CustomEventHook& hook, IfRepeated ifRepeated);
    void AnnounceStopped(const std::string& clipName);

    // MusicPlayerSongStart.cpp
    bool PlayChosen(SongRequest request);
    Ref<PlaylistSong> Choose(SongChoice choice);
    void PassOver(const Ref<PlaylistSong>& song);
    bool PlaySong(const SongRequest& request);
    void LoadResourceSong(const SongRequest& request);
    bool StartResourceSong(const SongRequest& request, const Ref<engine::AudioClip>& clip);
    bool IsLoading() const;
    void CancelLoad();
    bool StartSong(const SongRequest& request, const Ref<engine::AudioClip>& clip);
    int StartPositionOf(const SongRequest& request, const engine::AudioClip& clip, bool loops) const;
    Ref<MusicPlaylistPlayer> FindSyncPeer() const;
    std::optional<int> PositionInStepWithPeer(const engine::AudioClip& clip, bool loops) const;
    void SaveSongPosition(bool hasRunOut);
    bool StartScheduledSong();
    void SwitchDecks(bool isFirstSong);

    // MusicPlayerTransitions.cpp
    bool UsesCrossFades() const { return CrossFadeTime() > 0; }
    bool KeepsPosition() const;
    bool IsUsedUp() const;
    bool FadesOutAfterThisSong() const;
    double NextStartTime() const;
    void ScheduleNextIfDue();
    bool HasReachedTransition() const;
    void FollowSongEnd();
    void EndPlaylist();
    void VerifySchedule();
    void StepCrossFade();

    // MusicPlayerVolume.cpp
    void WriteVolumes();
    void StepVolumeFade();
    void StepDucking();

    SongDeck decks_[2];
    int activeDeck_ = 0;
    SongOrder order_;
    std::optional<SongRequest> waiting_;   ///< the song that is scheduled on the other deck
    Ref<engine::Coroutine> loadRoutine_;
    bool nothingFollows_ = false;   ///< the playlist was asked for its next song and had none
    std::optional<ScheduleMismatch> mismatch_;

    std::optional<Fade> crossFade_;
    float crossFadeShare_ = 1;   ///< of the active song; the other has the rest
    std::optional<Fade> volumeFade_;
    AudioCallback fadeDoneAction_;
    bool fadesToStop_ = false;   ///< the volume fade ends the song
    MusicDucking ducking_;

    bool initialized_ = false;
    bool autoStarted_ = false;
    bool managerPersists_ = false;
    int lastTimeSamples_ = -1;
    float lastAdvanceTime_ = -1;
    float lastMissingPlaylistWarning_ = -5;
};

}
