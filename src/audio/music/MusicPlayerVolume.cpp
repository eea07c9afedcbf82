// A playlist player's volume, fades, mute and ducking.
#include "audio/AudioManager.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/support/AudioTiming.h"
#include "audio/voices/SoundVoice.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Time.h"

namespace game {

float MusicPlaylistPlayer::EffectiveVolume() const { return ManagerSettings().playlistMasterVolume * volume; }

void MusicPlaylistPlayer::SetVolume(float value) {
    volume = value;
    ApplyVolume();
}

void MusicPlaylistPlayer::ApplyVolume() {
    EnsureInitialized();
    StopDucking();
}

/// The only place that sets the volume of the sources.
void MusicPlaylistPlayer::WriteVolumes() {
    auto write = [level = EffectiveVolume()](SongDeck& deck, float share) {
        if (deck.Song()) deck.source->SetVolume(level * deck.Song()->volume * share);
    };
    write(Active(), crossFade_ ? crossFadeShare_ : ducking_.GetFactor());
    write(Other(), crossFade_ ? 1 - crossFadeShare_ : 1);
}

void MusicPlaylistPlayer::FadeToVolume(float target, float seconds, AudioCallback done) {
    if (!CheckInitialized()) return;
    fadesToStop_ = false;
    if (Fade::IsInstant(seconds)) {
        volumeFade_.reset();
        fadeDoneAction_ = nullptr;
        return SetVolume(target);
    }
    // The first step ends the ducking, so the fade sets out from the level that is heard.
    volumeFade_ = Fade::Starting(engine::Time::UnscaledNow(), seconds, volume * ducking_.GetFactor(), target);
    fadeDoneAction_ = std::move(done);
}

void MusicPlaylistPlayer::FadeOutAndStop() {
    if (volumeFade_ || !CheckInitialized()) return;
    if (Fade::IsInstant(CrossFadeTime())) return Stop();
    FadeToVolume(0, CrossFadeTime(), [this, before = volume] {
        Stop();
        SetVolume(before);
    });
    fadesToStop_ = true;
}

FadeDirection MusicPlaylistPlayer::GetFadeDirection() const {
    if (!volumeFade_) return FadeDirection::None;
    return volumeFade_->to > volumeFade_->from ? FadeDirection::Up : FadeDirection::Down;
}

void MusicPlaylistPlayer::StepVolumeFade() {
    if (!volumeFade_ || !HasSources() || !AudioManager::GetInstanceSilently()) return;
    auto now = engine::Time::UnscaledNow();
    SetVolume(volumeFade_->ValueAt(now));
    if (!volumeFade_->IsOver(now)) return;
    volumeFade_.reset();
    auto done = std::exchange(fadeDoneAction_, nullptr);
    if (volume == 0 && ManagerSettings().stopPlaylistWhenFadedToZero) Stop();
    if (done) done();
}

void MusicPlaylistPlayer::SetMute(bool muted) {
    isMuted = muted;
    for (auto& deck : decks_)
        if (deck.source) deck.source->mute = muted;
}

void MusicPlaylistPlayer::ToggleMute() {
    if (CheckInitialized()) SetMute(!isMuted);
}

void MusicPlaylistPlayer::Duck(SoundVoice& sound, float clipLength, float pitch, const MusicDuckGroup& rule) {
    if (AudioManager::IsStartingUp() || !CheckInitialized() || crossFade_) return;
    ducking_.Begin(sound.GetInstanceId(), AudioTiming::SafeDivide(clipLength, pitch), rule);
}

void MusicPlaylistPlayer::OnDuckingSoundEnded(const SoundVoice& sound) { ducking_.OnSoundEnded(sound.GetInstanceId()); }

void MusicPlaylistPlayer::StopDucking() {
    ducking_.Reset();
    WriteVolumes();
}

void MusicPlaylistPlayer::StepDucking() {
    if (ducking_.State() == DuckState::Idle) return;
    ducking_.Step();
    WriteVolumes();
}

}
