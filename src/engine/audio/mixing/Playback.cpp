/*
 * Carries one clip from its scheduled start to its end as a small state machine. `Start` and
 * `Resume` only set the schedule; `BeforeMix` takes a voice when the clock reaches it, and
 * `AfterMix` notices the end. The position lives in the voice while there is one and is copied
 * back when the voice is released, so a pause or a pitch of 0 doesn't lose it.
 */
#include "engine/audio/mixing/Playback.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/AudioSystem.h"

namespace engine {

void Playback::Start(const Ref<AudioClip>& clip, std::int64_t start) {
    if (!clip || !clip->LoadAudioData()) return Stop();
    // A scheduled or stopped playback keeps a position set by `Seek`; only a running one, or one
    // left at the clip's end by backward play, rewinds.
    if (state_ == State::Running || endedBackwards_) Seek(0);
    system_ = &AudioSystem::Current();
    system_->Add(*this);
    clip_ = clip;
    data_ = clip->Data();
    start_ = start;
    end_ = Never;
    state_ = State::Scheduled;
}

void Playback::Pause() {
    if (!IsPlaying()) return;
    ReleaseVoice();
    state_ = State::Paused;
}

void Playback::Resume(std::int64_t start) {
    start_ = start;
    state_ = State::Scheduled;
}

void Playback::Stop() {
    Finish();
    if (system_) system_->Remove(*this);
    system_ = nullptr;
}

void Playback::Finish() {
    // Drops the voice first, while the data is still held.
    Seek(0);
    state_ = State::Stopped;
    clip_ = nullptr;
    data_.reset();
}

void Playback::Seek(int position) {
    voice_.reset();
    position_ = position;
    endedBackwards_ = false;
    if (state_ == State::Running) Resume(0);   // so that a `Start` in the same frame keeps the position
}

int Playback::Priority() const { return source_.priority; }
bool Playback::Loops() const { return kind_ == Kind::Main && source_.loop; }
bool Playback::IsHeldByListener() const { return system_->listenerPaused_ && !source_.ignoreListenerPause; }

void Playback::BeforeMix() {
    if (IsStopped()) return;
    if (clip_->IsDestroyed()) return Finish();
    if (IsPaused() || IsHeldByListener()) return ReleaseVoice();
    auto now = system_->MixedSamples();
    // Tested before the start, so an end that isn't later than the start leaves the clip silent.
    if (now >= end_) return Finish();
    if (now < start_) return;

    state_ = State::Running;
    // OpenAL refuses a negative pitch and still creeps at pitch 0
    if (source_.Pitch() == 0) return ReleaseVoice();
    auto direction = source_.Pitch() > 0 ? PlayDirection::Forwards : PlayDirection::Backwards;
    if (voice_ && voice_->Direction() != direction) ReleaseVoice();
    if (!voice_) AcquireVoice(direction);
    if (!voice_) return Finish();

    auto settings = system_->SettingsOf(source_);
    // One-shots never loop, even on a looping source.
    settings.loop = Loops();
    voice_->Apply(settings);
}

/// Takes no voice when nothing is left to play, or when all voices play more important sounds.
void Playback::AcquireVoice(PlayDirection direction) {
    auto length = data_->format.samples;
    if (direction == PlayDirection::Backwards && position_ == 0) position_ = length;
    if (direction == PlayDirection::Forwards && position_ == length) {
        if (!Loops()) return;
        position_ = 0;
    }
    if (system_->MakeRoomForVoice(Priority())) voice_.emplace(*system_->device_, data_, direction, position_);
}

void Playback::ReleaseVoice() {
    // Must be read before the reset, since `position_` is stale while a voice exists.
    position_ = Position();
    voice_.reset();
}

std::int64_t Playback::NextEvent() const {
    if (!IsPlaying() || IsHeldByListener()) return Never;
    return state_ == State::Scheduled ? std::min(start_, end_) : end_;
}

void Playback::AfterMix(std::int64_t samples) {
    if (!IsPlaying()) return;
    if (IsHeldByListener()) {
        // The schedule waits with the listener: a start at 1300 held for 300 samples moves to
        // 1600.
        if (state_ == State::Scheduled) start_ += samples;
        if (end_ != Never) end_ += samples;
        return;
    }
    if (system_->MixedSamples() < end_ && !(voice_ && voice_->HasEnded())) return;

    // Read now, because `Finish` lets go of the data.
    auto length = data_->format.samples;
    Finish();
    // callers see the end as a jump of the position against the direction of play
    endedBackwards_ = source_.Pitch() < 0;
    if (endedBackwards_) position_ = length;
}

}
