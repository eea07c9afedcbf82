#include "world/manager/WorldAudio.h"
#include "audio/AudioManager.h"
#include "audio/mixing/AudioLevels.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/music/PlaylistControl.h"
#include "audio/music/SongGapController.h"
#include "audio/playing/SoundPlayer.h"
#include "audio/stock/StockMusic.h"
#include "audio/voices/SoundVoice.h"
#include "engine/audio/AudioSource.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

struct LoopTone {
    float volume;
    float pitch;
};
constexpr LoopTone ClearDive = {.volume = 0.33f, .pitch = 1};
constexpr LoopTone MuffledDive = {.volume = 0.495f, .pitch = 0.8f};
constexpr float MuffleSeconds = 0.5f;
constexpr float DefaultCameraSpeed = 0.5f;

bool IsRunning(const WeakRef<SoundVoice>& voice) { return Alive(voice) && voice->IsActive(); }

/// Starts or stops the loop, and returns whether it runs.
bool KeepLoop(WeakRef<SoundVoice>& voice, SoundId sound, bool isWanted) {
    if (isWanted && !IsRunning(voice)) voice = AudioManager::GetInstance()->Sounds().PlaySoundByName(GroupNameOf(sound)).voice;
    if (!isWanted && IsRunning(voice)) std::exchange(voice, {})->Stop();
    return IsRunning(voice);
}

}

WorldAudio::WorldAudio(WorldManager& world) : world_(world) {}
WorldAudio::~WorldAudio() = default;

void WorldAudio::ApplyDefaultAudio() {
    if (audioDefaultsApplied_) return;
    audioDefaultsApplied_ = true;
    SetMasterLevel(1);
    SetSoundLevel(1);
    SetMusicLevel(1);
    world_.Options().SetCameraSpeed(DefaultCameraSpeed);
    SetAmbientLevel(1);
    world_.GetShell().SaveLevelOptions();
    SetMusicMode(MusicMode::InFrontView);
    world_.Options().SetVSyncMode(1);
    SetDiveLoopOn(true);
    SetTankLoopOn(true);
    world_.GetShell().SaveChoiceOptions();
    FindPlaylistPlayer();
}

void WorldAudio::FindPlaylistPlayer() {
    playlistPlayer_ = AudioManager::GetInstanceSilently() ? PlaylistControl::GetDefaultPlaylistPlayer() : nullptr;
}

void WorldAudio::SetMasterLevel(float level) {
    values_.masterLevel = level;
    ApplyAudioLevels();
}

void WorldAudio::SetSoundLevel(float level) {
    values_.soundLevel = std::max(Clamp01(level), MinSoundLevel);
    ApplyAudioLevels();
}

void WorldAudio::SetMusicLevel(float level) {
    values_.musicLevel = Clamp01(level);
    ApplyAudioLevels();
}

void WorldAudio::SetAmbientLevel(float level) {
    values_.ambientLevel = Clamp01(level);
    ApplyAudioLevels();
}

void WorldAudio::SetMusicMode(MusicMode mode) {
    values_.musicMode = mode;
    ApplyAudioLevels();
}

void WorldAudio::SetTankLoopOn(bool on) {
    values_.tankLoopOn = on;
    ApplyAudioLevels();
}

void WorldAudio::SetDiveLoopOn(bool on) {
    values_.diveLoopOn = on;
    ApplyAudioLevels();
}

bool WorldAudio::CanPlay() const { return Alive(playlistPlayer_) && AudioManager::GetInstanceSilently(); }

const SceneHost* WorldAudio::VisibleHost() const {
    auto& host = world_.CurrentHost();
    return Alive(host) && !isSceneCovered_ ? host.Get() : nullptr;
}

bool WorldAudio::AreEffectsAudible() const {
    return !isSceneCovered_ && AudioManager::GetInstance()->Levels().GetMasterVolume() > 0 && values_.soundLevel > MinSoundLevel;
}

void WorldAudio::SetSceneCovered(bool covered) {
    isSceneCovered_ = covered;
    ApplyAudioLevels();
}

void WorldAudio::ApplyAudioLevels() {
    if (!CanPlay()) return;
    auto& levels = AudioManager::GetInstance()->Levels();
    levels.SetMasterVolume(values_.masterLevel * values_.soundLevel);
    levels.SetPlaylistMasterVolume(values_.masterLevel * values_.musicLevel);
    ApplyMusic();
    ApplyTankLoop(VisibleHost());
    ApplyDiveLoop(VisibleHost());
}

bool WorldAudio::IsMusicWanted() const {
    if (!(values_.masterLevel * values_.musicLevel > 0) || values_.musicMode == MusicMode::Never) return false;
    return values_.musicMode != MusicMode::InFrontView || (VisibleHost() && world_.GetCameraRig().GetMode() == CameraMode::FrontView);
}

void WorldAudio::ApplyMusic() {
    auto player = playlistPlayer_.Lock();
    auto state = player->State();
    if (!IsMusicWanted()) {
        if (state == PlayerState::Playing || state == PlayerState::CrossFading) player->Pause();
        if (auto gap = player->GetGameObject().GetComponent<SongGapController>())
            gap->StopAllCoroutines();   // or the next song would start
    } else if (state == PlayerState::Stopped) {
        player->ChangePlaylistAndPlay(StockMusic::PlaylistName);
    } else if (state == PlayerState::Paused) {
        player->Resume();
    }
}

void WorldAudio::ApplyTankLoop(const SceneHost* host) {
    auto isWanted =
        values_.tankLoopOn && values_.ambientLevel > 0 && host && host->Contents().AnyObjectHasAudio() && !host->Contents().IsPaused();
    if (!KeepLoop(tankLoopVoice_, SoundId::TankLoop, isWanted)) return;
    // The division takes the sound level out of the master volume again.
    tankLoopVoice_->ApplyVolume(values_.ambientLevel / std::max(values_.soundLevel, MinSoundLevel));
}

void WorldAudio::ApplyDiveLoop(const SceneHost* host) {
    auto isWanted =
        values_.diveLoopOn && AreEffectsAudible() && host && host->GetKind() == HostKind::DiveSite && !host->Contents().IsPaused();
    if (!IsRunning(diveLoopVoice_)) diveLoopMuffled_ = false;
    if (KeepLoop(diveLoopVoice_, SoundId::DiveLoop, isWanted)) FadeDiveLoop(0);
}

void WorldAudio::FadeDiveLoop(float seconds) {
    auto volume = (diveLoopMuffled_ ? MuffledDive : ClearDive).volume;
    diveLoopVoice_->SetVolumeChecked(Clamp01(volume * diveLoopVoice_->GetVolumeScale()), seconds);
}

void WorldAudio::SetDiveLoopMuffled(bool muffled) {
    if (!IsRunning(diveLoopVoice_) || !diveLoopVoice_->GetAudioSource().IsPlaying() || muffled == diveLoopMuffled_) return;
    diveLoopMuffled_ = muffled;
    auto pitch = (muffled ? MuffledDive : ClearDive).pitch;
    diveLoopVoice_->AddPitch(pitch - diveLoopVoice_->GetAudioSource().Pitch(), MuffleSeconds);
    FadeDiveLoop(MuffleSeconds);
}

void WorldAudio::PlaySoundAtLevel(SoundId sound, float level) {
    if (CanPlay() && AreEffectsAudible()) AudioManager::GetInstance()->Sounds().PlaySoundByName(GroupNameOf(sound), {.volume = level});
}

void WorldAudio::RequestSound(SoundId sound) { pendingSound_ = std::max(pendingSound_.value_or(sound), sound); }

void WorldAudio::PlayPendingSound() {
    auto sound = std::exchange(pendingSound_, std::nullopt);
    if (sound) PlaySound(*sound);
}

}
