// The updater's volume fades and pitch glides.
#include "audio/support/AudioTiming.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Time.h"

namespace game {

// Starts the fade-in and fade-out that belong to the voice itself. The first volume is set here at
// once, so a play with a fade-in begins silent instead of sounding at full volume until the next
// tick.
void SoundVoiceUpdater::SetUpPlayFades() {
    auto& voice = GetVoice();
    auto hasFades = voice.useFades && (voice.fadeInTime > 0 || voice.fadeOutTime > 0);
    // A fade that was asked for while the clip loaded goes first.
    if (!hasFades || play_.fadeState != VoiceFadeState::None || AudioTiming::IsPaused(Source())) return;
    play_.fadeState = VoiceFadeState::PlayFades;
    // A looping source returns to its start instead of reaching a final end, so only its fade-in
    // is kept.
    play_.fadeOutPending = voice.fadeOutTime > 0 && !Source().loop;
    ApplyFadedVolume();
}

void SoundVoiceUpdater::FadeOutAndStop(float seconds, AudioCallback done) {
    auto frameSeconds = engine::Time::UnscaledDeltaTime();
    // The fade is counted in frames, so a frame time of zero is replaced by the fixed step before
    // it gets there.
    if (frameSeconds == 0) frameSeconds = engine::Time::FixedDeltaTime();
    StartVolumeFade(VoiceFadeState::FadingOutToStop, 0, seconds, frameSeconds, std::move(done));
}

void SoundVoiceUpdater::FadeToVolume(float target, float seconds, AudioCallback done) {
    StartVolumeFade(VoiceFadeState::FadingToVolume, target, seconds, engine::Time::UnscaledDeltaTime(), std::move(done));
}

// Begins at the volume the source has now, so a fade that replaces a running one goes on from
// there without a jump.
void SoundVoiceUpdater::StartVolumeFade(VoiceFadeState state, float target, float seconds, float frameSeconds, AudioCallback done) {
    auto& source = Source();
    // backwards the position counts down, so the time that is left isn't this one
    if (!source.loop && source.Clip() && source.Pitch() >= 0)
        seconds = std::min(seconds, AudioTiming::ClipToRealTime(GetClipEndPosition() - source.Time(), source));
    play_.fadeState = state;
    play_.volumeFade = FrameFade(source.Volume(), target, seconds, frameSeconds, std::move(done));
    // ApplyFadedVolume compares the play's later volume with this one.
    play_.playVolumeAtFadeStart = GetVoice().PlayInfo().Volume();
}

void SoundVoiceUpdater::StopVolumeFade() {
    play_.fadeState = VoiceFadeState::None;
    play_.volumeFade = {};
}

bool SoundVoiceUpdater::IsInEndFade() const {
    auto& voice = GetVoice();
    auto time = Source().Time();
    // The test against the fade-in time lets the fade-in finish first on a short clip. With the
    // end at 3 s and both fades 2 s long, the fade-out would begin at 1 s, but this stays false
    // until 2 s.
    return play_.fadeOutPending && time >= voice.fadeInTime && time >= GetClipEndPosition() - voice.fadeOutTime;
}

// Every fade is relative to the play's present volume, so that it follows a change of the group, the bus or the master.
void SoundVoiceUpdater::ApplyFadedVolume() {
    if (play_.fadeState == VoiceFadeState::None) return;
    auto& voice = GetVoice();
    auto& source = Source();
    auto playVolume = voice.PlayInfo().Volume();
    if (play_.fadeState != VoiceFadeState::PlayFades) {
        // If the play's volume was 0.8 at the start and is 0.4 now, the factor is 0.5, and a fade
        // value of 0.6 is set as 0.3. A start volume of zero can't be divided by, so the factor is
        // 1 then.
        auto change = play_.playVolumeAtFadeStart > 0 ? playVolume / play_.playVolumeAtFadeStart : 1;
        return source.SetVolume(play_.volumeFade.Value() * change);
    }
    auto end = GetClipEndPosition();
    if (IsInEndFade()) source.SetVolume(Fade{playVolume, 0, end - voice.fadeOutTime, end}.ValueAt(source.Time()));
    else source.SetVolume(Fade{0, playVolume, 0, voice.fadeInTime}.ValueAt(PlayedClipSeconds()));
}

void SoundVoiceUpdater::UpdateFades() {
    if (play_.fadeState == VoiceFadeState::None) return;
    if (play_.fadeState == VoiceFadeState::PlayFades) return UpdatePlayFades();
    // The clip may end before the counted frames do; the callback is still owed then.
    auto hasClipEnded = HasSourceEnded();
    // A source that neither plays nor has ended holds its fade, which goes on from the same step
    // later.
    if (!Source().IsPlaying() && !hasClipEnded) return;
    play_.volumeFade.Step();
    ApplyFadedVolume();
    if (!play_.volumeFade.IsOver() && !hasClipEnded) return;

    auto done = play_.volumeFade.TakeCallback();
    // The callback is taken out and the state cleared before anything else runs, so a new fade
    // that the callback starts is not wiped afterwards.
    const auto fadeState = std::exchange(play_.fadeState, VoiceFadeState::None);
    if (fadeState == VoiceFadeState::FadingOutToStop) GetVoice().Stop();
    RunCallback(done);
}

void SoundVoiceUpdater::UpdatePlayFades() {
    if (!Source().IsPlaying()) return;
    ApplyFadedVolume();
    // While a fade-out is still pending, the state stays PlayFades after the fade-in, because the
    // end fade has yet to be noticed here.
    if (IsInEndFade()) ChainNext();
    else if (!play_.fadeOutPending && PlayedClipSeconds() >= GetVoice().fadeInTime) play_.fadeState = VoiceFadeState::None;
}

void SoundVoiceUpdater::GlidePitch(float target, float seconds, AudioCallback done) {
    play_.glide.emplace(Source().Pitch(), target, seconds, engine::Time::UnscaledDeltaTime(), std::move(done));
}

void SoundVoiceUpdater::UpdateGlide() {
    // Like the volume fades, a glide stands still while the source doesn't play.
    if (!play_.glide || !Source().IsPlaying()) return;
    play_.glide->Step();
    Source().SetPitch(play_.glide->Value());
    if (play_.glide->IsOver()) StopGlide();
}

void SoundVoiceUpdater::StopGlide() {
    // The glide is removed before its callback runs. The callback can therefore start another one,
    // and a second call finds nothing to do.
    auto glide = std::exchange(play_.glide, std::nullopt);
    if (glide) RunCallback(glide->TakeCallback());
}

}
