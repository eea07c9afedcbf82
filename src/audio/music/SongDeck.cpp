/*
 * Schedules one song on an audio source and keeps the clip's registrations in step with what the
 * source holds. Loading registers the new clip, swaps it in and only then releases the old one.
 * Playing, paused and ended are derived from the source together with the stored start and pause
 * times, so both have to change together.
 */
#include "audio/music/SongDeck.h"
#include "audio/clips/ClipUsers.h"
#include "audio/clips/ResourceClips.h"
#include "audio/support/AudioTiming.h"
#include "audio/support/ObjectNameCache.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"

namespace game {

using engine::AudioSettings::DspTime;

std::string SongDeck::ClipName() const { return song_ && source->Clip() ? ObjectNameCache::Get(*source->Clip()) : std::string(); }

void SongDeck::Load(Ref<PlaylistSong> song, Ref<engine::AudioClip> clip, const SongDeck& twin) {
    auto previous = source->Clip();
    auto previousWasResource = std::exchange(holdsResource_, song->clipSource == SongClipSource::Resource);
    auto& user = source->GetGameObject();
    ClipUsers::TrackClipUser(clip, user);
    if (holdsResource_) ResourceClips::AddOwnerClip(ObjectNameCache::Get(user), clip);

    source->Stop();
    source->SetClip(std::move(clip));
    source->SetPitch(song->pitch);
    song_ = std::move(song);
    pausedAt_.reset();
    // Must follow `SetClip`: `Release` compares with the source's present clip and would otherwise
    // take the old one for still in use.
    Release(previous, previousWasResource, twin);
}

std::string SongDeck::Unload(const SongDeck& twin) {
    if (!song_) return {};
    auto name = ClipName();
    auto clip = source->Clip();
    source->Stop();
    source->SetClip(nullptr);
    song_ = nullptr;
    pausedAt_.reset();
    Release(clip, std::exchange(holdsResource_, false), twin);
    return name;
}

void SongDeck::Release(const Ref<engine::AudioClip>& clip, bool isResource, const SongDeck& twin) const {
    auto& user = source->GetGameObject();
    if (clip != source->Clip() && clip != twin.source->Clip()) ClipUsers::ReleaseClipUser(clip, user);
    // Not tied to the twin, unlike the user above: each deck adds its own claim when it loads a
    // resource, so each gives its own back.
    if (isResource) ResourceClips::ReleaseOwnerClip(ObjectNameCache::Get(user), clip);
}

void SongDeck::StartAt(double time) {
    startTime_ = time;
    pausedAt_.reset();
    source->PlayScheduled(time);
}

void SongDeck::Pause() {
    if (!IsPlaying()) return;
    source->Pause();
    pausedAt_ = DspTime();
}

void SongDeck::Resume() {
    if (!IsPaused()) return;
    // A start due at 10, paused at 8 and resumed at 11, moves to 13. If the song had already
    // begun, the old start time is passed on; it lies in the past, so the source plays at once.
    auto wasWaiting = pausedAt_ && *pausedAt_ <= startTime_;
    StartAt(wasWaiting ? startTime_ + (DspTime() - *pausedAt_) : startTime_);
}

bool SongDeck::IsPlaying() const { return song_ && source->IsPlaying(); }

// The source alone can't tell a pause at the first sample from the end of the clip.
bool SongDeck::IsPaused() const { return song_ && !IsPlaying() && (pausedAt_ || AudioTiming::IsPaused(*source)); }

bool SongDeck::HasBegun() const { return song_ && startTime_ < DspTime(); }

double SongDeck::EndTime() const {
    if (HasEnded()) return DspTime();
    auto& clip = *source->Clip();
    // counted in samples: seconds in a float are too coarse for a seamless join
    auto secondsLeft = double(clip.Samples() - source->TimeSamples()) / clip.Frequency();
    // With 5 seconds of clip left at pitch 2, a song due in 3 seconds ends 5.5 seconds from now.
    return std::max(startTime_, DspTime()) + secondsLeft / AudioTiming::PitchOrOne(*source);
}

}
