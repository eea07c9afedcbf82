#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioNames.h"
#include "audio/support/AudioUtility.h"
#include "audio/support/ObjectNameCache.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"

namespace game {

using AudioLog::Quoted;
namespace Debug = engine::Debug;

static constexpr float MaxSettledFrameTime = 0.3f;
static constexpr float MissingPlaylistWarningInterval = 2;

static std::optional<SnapshotList<Ref<MusicPlaylistPlayer>>> allPlayers;

MusicPlaylistPlayer::MusicPlaylistPlayer(MusicPlayerSettings settings) : MusicPlayerSettings(std::move(settings)) {}
MusicPlaylistPlayer::~MusicPlaylistPlayer() = default;

SnapshotList<Ref<MusicPlaylistPlayer>> MusicPlaylistPlayer::GetAll() {
    if (!allPlayers) allPlayers.emplace(engine::FindObjectsOfType<MusicPlaylistPlayer>());
    return *allPlayers;
}

void MusicPlaylistPlayer::SetAll(std::vector<Ref<MusicPlaylistPlayer>> players) { allPlayers.emplace(std::move(players)); }
void MusicPlaylistPlayer::ForgetAll() { allPlayers.reset(); }

Ref<MusicPlaylistPlayer> MusicPlaylistPlayer::FindByName(std::string_view name, const MissingName& ifMissing) {
    for (auto& player : GetAll())
        if (engine::Alive(player) && player->GetName() == name) return player;
    ifMissing.Report(name);
    return {};
}

bool MusicPlaylistPlayer::IsFrameTimeSettled() { return engine::Time::UnscaledDeltaTime() < MaxSettledFrameTime; }

const AudioManagerSettings& MusicPlaylistPlayer::ManagerSettings() {
    static const AudioManagerSettings defaults;
    auto manager = AudioManager::GetInstanceSilently();
    return manager ? manager->settings : defaults;
}

const std::string& MusicPlaylistPlayer::GetName() const { return ObjectNameCache::Get(GetGameObject()); }

// The engine's calls

void MusicPlaylistPlayer::Awake() {
    if (initialized_ || RemoveIfDuplicate()) return;
    if (!FindSources()) return Debug::LogError("A playlist player needs two audio sources on its scene object.");
    managerPersists_ = ManagerSettings().persistAcrossScenes;
    if (Active().source->playOnAwake || Other().source->playOnAwake)
        Debug::LogWarning("An audio source of the playlist player " + Quoted(GetName()) + " is set to play on awake.");
    SetMixerGroup(outputMixerGroup);
    MakeSources2D();
    for (auto& deck : decks_) {
        deck.source->SetClip(nullptr);
        deck.source->ignoreListenerPause = ignoreListenerPause;
        AudioUtility::ApplySpatializer(*deck.source);
    }
    suspended = false;
}

bool MusicPlaylistPlayer::RemoveIfDuplicate() {
    auto name = GetName();
    auto isTwin = [&](auto& other) { return other.Get() != this && other->GetName() == name; };
    if (std::ranges::none_of(engine::FindObjectsOfType<MusicPlaylistPlayer>(), isTwin)) return false;
    DestroyImmediate(&GetGameObject());
    if (ManagerSettings().persistAcrossScenes && ManagerSettings().logDuplicateRemoval)
        Debug::Log("The playlist player " + Quoted(name) + " was removed, because the scene has one of that name already.");
    return true;
}

void MusicPlaylistPlayer::Start() {
    if (initialized_) return;
    if (!AudioManager::GetInstanceSilently()) return Debug::LogError("A playlist player needs an audio manager in the scene.");
    if (!playlistName.empty() && !order_.GetPlaylist()) ResetPlaylistPosition();
    initialized_ = true;
    RegisterSources();   // the manager may have come after the player was enabled
    Fire(playerStartedHook, IfRepeated::Ignore);
    StartAutomatically();
    if (isMuted) Mute();
}

void MusicPlaylistPlayer::EnsureInitialized() {
    if (initialized_) return;
    Ref<MusicPlaylistPlayer> keptAlive = this;
    if (!HasSources()) Awake();
    if (!IsDestroyed()) Start();
}

void MusicPlaylistPlayer::Update() {
    StepVolumeFade();
    if (suspended || !initialized_) return;
    StartAutomatically();
    if (!HasSources()) return;
    StepCrossFade();
    ScheduleNextIfDue();
    FollowSongEnd();
    DetectLoop();
    StepDucking();
}

void MusicPlaylistPlayer::OnEnable() {
    ForgetAll();
    RegisterSources();
}

void MusicPlaylistPlayer::OnDisable() {
    ForgetAll();
    auto manager = AudioManager::GetInstanceSilently();
    if (!manager || AudioManager::IsQuitting()) return;
    if (initialized_ && !managerPersists_) Stop();
    manager->Groups().RemoveAudioSources(std::array{decks_[0].source, decks_[1].source});
}

void MusicPlaylistPlayer::OnDestroy() { ForgetAll(); }

void MusicPlaylistPlayer::StartAutomatically() {
    if (autoStarted_ || !autoPlayOnStart || !order_.GetPlaylist() || !IsFrameTimeSettled()) return;
    // A manager that wakes first initializes its players before their sources can play.
    if (HasSources() && !(Active().source->IsActiveAndEnabled() && Other().source->IsActiveAndEnabled())) return;
    autoStarted_ = true;
    PlayNext(SongTransition::Immediate);
}

void MusicPlaylistPlayer::DetectLoop() {
    if (!CurrentSong() || !Active().source->loop) return;
    auto position = Active().source->TimeSamples();
    const bool hasLooped = position < lastTimeSamples_;
    lastTimeSamples_ = position;
    if (!hasLooped) return;
    if (auto name = Active().ClipName(); !name.empty()) songLooped.Raise(name);
    Fire(songLoopedHook, IfRepeated::Ignore);
}

// Sources

bool MusicPlaylistPlayer::FindSources() {
    if (HasSources()) return true;
    auto sources = GetGameObject().GetComponents<engine::AudioSource>();
    if (sources.size() < 2) return false;
    decks_[0].source = sources[0];
    decks_[1].source = sources[1];
    return true;
}

bool MusicPlaylistPlayer::HasSources() const { return engine::Alive(decks_[0].source) && engine::Alive(decks_[1].source); }

void MusicPlaylistPlayer::RegisterSources() {
    auto manager = AudioManager::GetInstanceSilently();
    if (manager && HasSources()) manager->Groups().AddAudioSources(std::array{decks_[0].source, decks_[1].source});
}

void MusicPlaylistPlayer::SetMixerGroup(const Ref<engine::AudioMixerGroup>& group) {
    if (!HasSources()) return;
    for (auto& deck : decks_) deck.source->outputAudioMixerGroup = group;
}

void MusicPlaylistPlayer::SetSpatialBlend(float blend) {
    if (!FindSources()) return;
    for (auto& deck : decks_) deck.source->SetSpatialBlend(blend);
}

void MusicPlaylistPlayer::MakeSources2D() {
    if (AudioManager::GetInstanceSilently()) SetSpatialBlend(0);
}

const SongDeck& MusicPlaylistPlayer::Current() const {
    auto hasHandedOver = waiting_ && Active().HasEnded();
    return !CurrentSong() || hasHandedOver ? Other() : Active();
}

Ref<engine::AudioClip> MusicPlaylistPlayer::CurrentClip() const { return HasSources() ? Active().source->Clip() : nullptr; }
Ref<engine::AudioSource> MusicPlaylistPlayer::FadingOutSource() const { return crossFade_ ? Other().source : nullptr; }
Ref<engine::AudioClip> MusicPlaylistPlayer::FadingOutClip() const { return crossFade_ ? Other().source->Clip() : nullptr; }

PlayerState MusicPlaylistPlayer::State() const {
    if (!HasSources()) return PlayerState::NotReady;
    if (Current().IsPlaying()) return crossFade_ ? PlayerState::CrossFading : PlayerState::Playing;
    return Current().IsPaused() ? PlayerState::Paused : PlayerState::Stopped;
}

bool MusicPlaylistPlayer::IsPlayingClip(std::string_view name) const {
    auto& song = Current().Song();
    return order_.GetPlaylist() && song && (Current().ClipName() == name || song->songName == name);
}

// Playlists

void MusicPlaylistPlayer::ChangePlaylist(std::string_view name, bool play, std::string_view firstSongName) {
    EnsureInitialized();
    if (!CheckInitialized()) return;
    if (order_.GetPlaylist() && PlaylistName() == name) Debug::LogWarning("The playlist " + Quoted(name) + " is the current one already.");
    else SwitchToPlaylist(std::string(name), play, firstSongName);
}

void MusicPlaylistPlayer::ChangePlaylistAndPlay(std::string_view name, std::string_view firstSongName) {
    if (CheckInitialized()) SwitchToPlaylist(std::string(name), true, firstSongName);
}

void MusicPlaylistPlayer::RestartCurrentPlaylist(std::string_view firstSongName) {
    if (CheckInitialized()) RestartPlaylist(true, firstSongName);
}

void MusicPlaylistPlayer::RestartPlaylist(bool play, std::string_view firstSongName) {
    SwitchToPlaylist(playlistName, play, firstSongName);
}

void MusicPlaylistPlayer::SwitchToPlaylist(std::string name, bool play, std::string_view firstSongName) {
    auto manager = AudioManager::GetInstance();
    if (!manager || (name != AudioNames::None && !manager->Playlists().FindPlaylist(name))) return;
    if (crossFade_) StopOtherSong();
    CancelLoad();
    if (waiting_) {
        waiting_.reset();
        Other().Unload(Active());
    }

    playlistName = std::move(name);
    ResetPlaylistPosition();
    order_.ClearQueue();
    if (auto first = firstSongName.empty() ? nullptr : FindSong(firstSongName)) order_.Enqueue(first);
    if (play) PlayNext(SongTransition::Immediate);
}

void MusicPlaylistPlayer::ResetPlaylistPosition() {
    if (playlistName == AudioNames::None) order_.ClearPool();
    else if (auto manager = AudioManager::GetInstance()) order_.Load(manager->Playlists().FindPlaylist(playlistName));
    order_.Rewind();
    nothingFollows_ = false;
}

Ref<Playlist> MusicPlaylistPlayer::GetPlaylist() {
    auto now = engine::Time::UnscaledNow();
    if (!order_.GetPlaylist() && now - lastMissingPlaylistWarning_ > MissingPlaylistWarningInterval) {
        Debug::LogWarning("A playlist player was asked for its playlist, but has none.");
        lastMissingPlaylistWarning_ = now;
    }
    return order_.GetPlaylist();
}

std::string_view MusicPlaylistPlayer::PlaylistName() const {
    return order_.GetPlaylist() ? order_.GetPlaylist()->name : std::string_view();
}

Ref<PlaylistSong> MusicPlaylistPlayer::FindSong(std::string_view name) const {
    if (!order_.GetPlaylist()) return {};
    for (auto& song : order_.GetPlaylist()->songs)
        if (song->IsNamed(name)) return song;
    return {};
}

// Pausing and stopping

void MusicPlaylistPlayer::EndCurrentSongLoop() {
    if (!CheckIsPlaying("ending a song's loop")) return;
    Active().source->loop = false;
    if (!order_.HasQueuedSongs()) ScheduleNextIfDue();
}

void MusicPlaylistPlayer::StopAfterCurrentSong() {
    if (!CheckIsPlaying("stopping after the current song")) return;
    Active().source->loop = false;
    order_.ClearQueue();
    autoAdvance = false;
    if (!crossFade_) StopOtherSong();
}

void MusicPlaylistPlayer::Pause() {
    if (!CheckInitialized() || !HasSources()) return;
    if (volumeFade_ && fadesToStop_) {
        // The song ends at once: if its fade went on, the end of that would start the next song.
        volumeFade_.reset();
        const auto stop = std::exchange(fadeDoneAction_, nullptr);
        stop();
        return;
    }
    for (auto& deck : decks_) deck.Pause();
}

bool MusicPlaylistPlayer::Resume() {
    if (!CheckInitialized() || State() != PlayerState::Paused) return false;
    if (!CurrentSong() && order_.GetPlaylist()) {
        RestartPlaylist(true);
        return true;
    }
    for (auto& deck : decks_) deck.Resume();
    return true;
}

void MusicPlaylistPlayer::Stop() {
    if (!CheckInitialized()) return;
    CancelLoad();
    order_.ForgetFailures();
    if (!Current().Song()) return;
    waiting_.reset();
    crossFade_.reset();
    auto activeName = Active().Unload(Other());
    auto otherName = Other().Unload(Active());
    auto isFinished = PoolCount() == 0;
    AnnounceStopped(activeName);
    AnnounceStopped(otherName);
    if (isFinished) playlistFinished.Raise();
}

void MusicPlaylistPlayer::StopOtherSong() {
    if (!CheckInitialized()) return;
    CancelLoad();
    waiting_.reset();
    AnnounceStopped(Other().Unload(Active()));
}

// Messages and events

bool MusicPlaylistPlayer::CheckInitialized() const {
    if (!initialized_) Debug::LogError("A playlist player was used before its start.");
    return initialized_;
}

bool MusicPlaylistPlayer::CheckHasSources() const {
    if (!HasSources()) Debug::LogError("A playlist player can't play without its two audio sources.");
    return HasSources();
}

bool MusicPlaylistPlayer::CheckHasPlaylist(std::string_view operation) const {
    if (!CheckInitialized()) return false;
    if (!order_.GetPlaylist()) AudioLog::LogPlaylistWarning(GetName(), operation);
    return bool(order_.GetPlaylist());
}

bool MusicPlaylistPlayer::CheckIsPlaying(std::string_view operation) const {
    if (!CheckHasPlaylist(operation)) return false;
    if (!Active().IsPlaying()) Debug::Log("No song is playing, so there is none to end.");
    return Active().IsPlaying();
}

void MusicPlaylistPlayer::Fire(const CustomEventHook& hook, IfRepeated ifRepeated) {
    if (!hook.fire || hook.eventName.empty() || hook.eventName == AudioNames::None) return;
    if (auto manager = AudioManager::GetInstanceSilently()) manager->Events().RaiseCustomEvent(hook.eventName, &GetTransform(), ifRepeated);
}

void MusicPlaylistPlayer::AnnounceStopped(const std::string& clipName) {
    if (clipName.empty()) return;
    Fire(songStoppedHook, IfRepeated::Ignore);
    songStopped.Raise(clipName);
}

}
