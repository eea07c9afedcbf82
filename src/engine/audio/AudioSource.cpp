/*
 * Turns a component's calls into operations on one main playback and a list of one-shot playbacks.
 * Starts are only scheduled here: the audio system produces the sound at the end of the frame.
 * Times in seconds become sample indices first. Volume, pitch and distances are merely stored, and
 * the mix reads them later.
 */
#include "engine/audio/AudioSource.h"
#include "base/Numbers.h"
#include "engine/scene/GameObject.h"
#include <algorithm>

namespace engine {

static bool Accepts(double value) { return Debug::CheckFinite(value, "An audio source"); }

void AudioSource::OnEnable() {
    if (playOnAwake) Play();
}

void AudioSource::SetClip(Ref<AudioClip> clip) {
    if (clip == clip_) return;
    // One-shots keep sounding, as each holds its own clip.
    main_.Stop();
    clip_ = std::move(clip);
}

bool AudioSource::CheckCanPlay() const {
    if (!IsActiveAndEnabled()) Debug::LogWarning("A disabled audio source can't play.");
    return IsActiveAndEnabled();
}

// Index 0 is never later than the audio clock, so the next mix starts it.
void AudioSource::Play() { PlayScheduled(0); }

void AudioSource::PlayScheduled(double dspTime) {
    if (!Accepts(dspTime) || !CheckCanPlay()) return;
    auto start = AudioSettings::SampleAt(dspTime);
    // One-shots that `Pause` silenced resume together with the main clip; stopped or sounding ones
    // are left alone.
    for (auto& oneShot : oneShots_)
        if (oneShot.IsPaused()) oneShot.Resume(start);
    if (main_.IsPaused()) main_.Resume(start);
    else main_.Start(clip_, start);
}

void AudioSource::SetScheduledEndTime(double dspTime) {
    if (Accepts(dspTime)) main_.SetEnd(AudioSettings::SampleAt(dspTime));
}

void AudioSource::PlayOneShot(const Ref<AudioClip>& clip) {
    if (!CheckCanPlay()) return;
    auto unused = std::ranges::find_if(oneShots_, &Playback::IsStopped);
    // The audio system keeps raw pointers to playbacks, which a list leaves valid as it grows.
    auto& oneShot = unused != oneShots_.end() ? *unused : oneShots_.emplace_back(*this, Playback::Kind::OneShot);
    oneShot.Start(clip, 0);
}

void AudioSource::Pause() {
    main_.Pause();
    for (auto& oneShot : oneShots_) oneShot.Pause();
}

void AudioSource::Stop() {
    main_.Stop();
    for (auto& oneShot : oneShots_) oneShot.Stop();
}

bool AudioSource::IsPlaying() const { return main_.IsPlaying() || std::ranges::any_of(oneShots_, &Playback::IsPlaying); }

void AudioSource::SetTimeSamples(int position) {
    // The clip's length itself is allowed: played forwards from there, a looping clip wraps to 0
    // and any other ends.
    if (clip_) main_.Seek(std::clamp(position, 0, clip_->Samples()));
}

float AudioSource::Time() const { return clip_ ? float(double(TimeSamples()) / clip_->Frequency()) : 0; }

void AudioSource::SetTime(float seconds) {
    if (Accepts(seconds) && clip_) SetTimeSamples(game::ToInteger<int>(game::RoundHalfEven(double(seconds) * clip_->Frequency())));
}

void AudioSource::SetVolume(float volume) {
    if (Accepts(volume)) volume_ = game::Clamp01(volume);
}
void AudioSource::SetPitch(float pitch) {
    if (Accepts(pitch)) pitch_ = pitch;
}
void AudioSource::SetSpatialBlend(float blend) {
    if (Accepts(blend)) spatialBlend_ = game::Clamp01(blend);
}
void AudioSource::SetMinDistance(float distance) {
    if (Accepts(distance)) minDistance_ = std::max(distance, 0.0f);
}
void AudioSource::SetMaxDistance(float distance) {
    if (Accepts(distance)) maxDistance_ = std::max(distance, 0.0f);
}

}
