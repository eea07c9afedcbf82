// How a playlist player passes from one song to the next by itself.
#include "audio/AudioManagerSettings.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "engine/audio/AudioSettings.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"

namespace game {

using engine::AudioSettings::DspTime;
using engine::AudioSettings::SampleAt;

static constexpr float MinSecondsBetweenSongs = 0.5f;
static constexpr float LookAheadFrames = 2;
static constexpr int FramesBeforeRescheduling = 5;

float MusicPlaylistPlayer::CrossFadeTime() const {
    auto& playlist = order_.GetPlaylist();
    return playlist && playlist->useOwnCrossFadeTime ? playlist->crossFadeTime : ManagerSettings().defaultCrossFadeTime;
}

bool MusicPlaylistPlayer::CanScheduleGapless() const { return ManagerSettings().allowGaplessScheduling && CanAutoAdvance(); }

bool MusicPlaylistPlayer::KeepsPosition() const {
    return order_.GetPlaylist() && order_.GetPlaylist()->positionMode == SongPositionMode::KeepPosition;
}

std::optional<double> MusicPlaylistPlayer::IncomingScheduledTime() const {
    return waiting_ ? std::optional(Other().StartTime()) : std::nullopt;
}

bool MusicPlaylistPlayer::IsUsedUp() const {
    if (waiting_ || IsLoading() || order_.HasQueuedSongs()) return false;
    return nothingFollows_ || (shuffle ? order_.PoolCount() == 0 : order_.IsPastEnd());
}

bool MusicPlaylistPlayer::FadesOutAfterThisSong() const {
    if (!order_.GetPlaylist() || !order_.GetPlaylist()->fadeOutAtEnd) return false;
    return IsUsedUp() || !CanAutoAdvance() || (!shuffle && order_.SongCount() == 1);
}

/// When the next song has to begin, on the audio clock.
double MusicPlaylistPlayer::NextStartTime() const {
    if (!CurrentSong()) return DspTime();
    return Active().EndTime() - (UsesCrossFades() ? CrossFadeTime() : 0);
}

/// A queued song takes the place of a waiting one that wasn't queued.
void MusicPlaylistPlayer::ScheduleNextIfDue() {
    if (!CanScheduleGapless() || !Active().IsPlaying() || Active().source->loop) return;
    if (nothingFollows_ || IsLoading() || FadesOutAfterThisSong()) return;
    if (!waiting_ || (!waiting_->isQueued && order_.HasQueuedSongs())) PlayNext(SongTransition::Schedule);
}

bool MusicPlaylistPlayer::HasReachedTransition() const {
    if (IsGapless() && waiting_) return Other().HasBegun();
    if (Active().HasEnded()) return true;
    if (IsGapless()) return false;
    auto trustsFrameTime = IsFrameTimeSettled() || engine::World::Current().application.targetFrameRate == 1;
    return trustsFrameTime && NextStartTime() - DspTime() <= LookAheadFrames * engine::Time::UnscaledDeltaTime();
}

void MusicPlaylistPlayer::FollowSongEnd() {
    if (!CurrentSong() || Active().source->loop || Current().IsPaused()) return;
    if (Active().HasEnded() && (!CanAutoAdvance() || IsUsedUp())) {
        if (waiting_) StartScheduledSong();   // `autoAdvance` was turned off after it was scheduled
        else EndPlaylist();
        return;
    }
    if (!HasReachedTransition()) return VerifySchedule();
    if (FadesOutAfterThisSong()) return FadeOutAndStop();

    auto now = engine::Time::UnscaledNow();
    if (!CanAutoAdvance() || nothingFollows_ || IsLoading() || now - lastAdvanceTime_ < MinSecondsBetweenSongs) return;
    lastAdvanceTime_ = now;
    if (waiting_) StartScheduledSong();
    else PlayChosen({.followsSongEnd = true});
}

void MusicPlaylistPlayer::EndPlaylist() {
    auto clipName = Active().Unload(Other());
    Fire(playlistEndedHook, IfRepeated::Warn);
    AnnounceStopped(clipName);
}

void MusicPlaylistPlayer::VerifySchedule() {
    if (!ManagerSettings().verifyScheduledSongs || !waiting_ || !Active().IsPlaying() || Other().HasBegun()) return mismatch_.reset();
    auto start = NextStartTime();
    auto sample = SampleAt(start);
    auto frame = engine::Time::FrameCount();
    if (sample == SampleAt(Other().StartTime()) || (mismatch_ && mismatch_->sample != sample)) return mismatch_.reset();
    if (!mismatch_) mismatch_ = {.sample = sample, .sinceFrame = frame};
    if (frame - mismatch_->sinceFrame < FramesBeforeRescheduling) return;
    Other().StartAt(start);
    mismatch_.reset();
}

/// The fade ends a frame after its last step, so that the outgoing song has ramped down when it is stopped.
void MusicPlaylistPlayer::StepCrossFade() {
    if (!crossFade_) return;
    if (crossFadeShare_ < 1) {
        crossFadeShare_ = crossFade_->ValueAt(engine::Time::UnscaledNow());
        return WriteVolumes();
    }
    crossFade_.reset();
    AnnounceStopped(Other().Unload(Active()));
}

}
