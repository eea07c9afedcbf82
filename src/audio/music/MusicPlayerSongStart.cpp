// How a playlist player chooses, loads and starts a song.
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/support/AudioLog.h"
#include "engine/assets/loading/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Time.h"
#include "engine/system/Debug.h"

namespace game {

using AudioLog::Quoted;
namespace Debug = engine::Debug;

/// A player that joins its sync group starts this many seconds after the request.
static constexpr double SyncDelay = 0.3;
/// A peer that is this close to the clip's end is not followed.
static constexpr float SyncToleranceFrames = 10;

// Asks for `InOrder`, which passes by both the queue and shuffling; `Choose` heeds those only for
// `Next`.
void MusicPlaylistPlayer::PlayNextSong() {
    if (CheckInitialized()) PlayChosen({.choice = SongChoice::InOrder});
}

void MusicPlaylistPlayer::PlayRandomSong() {
    if (CheckInitialized()) PlayChosen({.choice = SongChoice::Random});
}

bool MusicPlaylistPlayer::PlayNext(SongTransition transition) {
    if (transition == SongTransition::StartScheduled) return StartScheduledSong();
    if (transition == SongTransition::Schedule && crossFade_) return false;   // both decks are in use
    // Without a current song there is no end to schedule after, so the song starts at once.
    return PlayChosen({.transition = CurrentSong() ? transition : SongTransition::Immediate});
}

bool MusicPlaylistPlayer::PlayNextQueued(SongTransition transition) {
    if (order_.HasQueuedSongs()) return PlayNext(transition);
    Debug::LogWarning("The playlist player " + Quoted(GetName()) + " has no queued song.");
    return false;
}

bool MusicPlaylistPlayer::PlaySongByName(std::string_view name) {
    if (!CheckHasPlaylist("playing a song by name") || !CheckHasSources()) return false;
    if (auto song = FindSong(name)) return PlaySong({.choice = SongChoice::ByName, .song = song});
    Debug::LogWarning("There is no song named " + Quoted(name) + " in the playlist " + Quoted(PlaylistName()) + ".");
    return false;
}

bool MusicPlaylistPlayer::QueueSong(std::string_view name, bool scheduleNow) {
    if (!CheckHasPlaylist("queueing a song")) return false;
    // With nothing playing there is nothing to wait for, so the song starts instead of joining the
    // queue.
    if (!Current().IsPlaying()) return PlaySongByName(name);
    auto song = FindSong(name);
    if (!song) {
        Debug::LogWarning("There is no song named " + Quoted(name) + " for the playlist player " + Quoted(GetName()) + " to queue.");
        return false;
    }
    // A looping song would never end, and the queue would never get its turn. The same holds for a
    // song already waiting on the other deck, which plays before the queued one.
    Active().source->loop = false;
    if (waiting_) Other().source->loop = false;
    order_.Enqueue(song);
    nothingFollows_ = false;
    if (scheduleNow) ScheduleNextIfDue();
    return CanScheduleGapless();
}

// Choosing

bool MusicPlaylistPlayer::PlayChosen(SongRequest request) {
    // Tries song after song until one starts or begins to load, or `Choose` has none left.
    if (!order_.GetPlaylist() || !CheckHasSources()) return false;
    while (true) {
        // Has to be read before `Choose`, which takes the song out of the queue.
        request.isQueued = request.choice == SongChoice::Next && order_.HasQueuedSongs();
        request.song = Choose(request.choice);
        if (!request.song) break;
        // A scheduled song is taken from the order while the current one still plays.
        // `SwitchDecks` clears the mark when the song takes over.
        order_.SetAlreadyAdvanced(request.transition == SongTransition::Schedule);
        if (PlaySong(request)) return true;
        PassOver(request.song);
    }
    Debug::LogWarning("The playlist has no song left to play.");
    // Failures count for one search only, so the next request may try those songs again.
    order_.ForgetFailures();
    if (request.choice == SongChoice::Next) nothingFollows_ = true;
    return false;
}

// Queued songs come first for `Next`, then a random draw if shuffling, then the playlist's order.
Ref<PlaylistSong> MusicPlaylistPlayer::Choose(SongChoice choice) {
    if (choice == SongChoice::Next && order_.HasQueuedSongs()) return order_.TakeQueued();
    auto atRandom = choice == SongChoice::Random || (choice == SongChoice::Next && shuffle);
    return atRandom ? order_.DrawFromPool(repeatPlaylist) : order_.TakeNextInOrder(repeatPlaylist);
}

// A drawn song stays in the pool until it has failed, here, or has taken over, in `SwitchDecks`.
void MusicPlaylistPlayer::PassOver(const Ref<PlaylistSong>& song) {
    order_.NoteFailed(song);
    order_.RemoveDrawnFromPool(repeatPlaylist);
}

// Loading

/// Returns false, and leaves the sources as they are, if the song can't be played.
bool MusicPlaylistPlayer::PlaySong(const SongRequest& request) {
    auto& song = *request.song;
    if (!song.HasSomethingToPlay() || song.pitch == 0) {
        AudioLog::LogWarning("A song of the playlist player " + Quoted(GetName()) + " has no clip, or a pitch of 0.");
        return false;
    }
    autoStarted_ = true;
    // A clip at hand gives its result at once. For a resource, true means only that loading has
    // begun; a later failure is dealt with in the load routine.
    if (song.clipSource == SongClipSource::Clip) return StartSong(request, song.clip);
    LoadResourceSong(request);
    return true;
}

void MusicPlaylistPlayer::LoadResourceSong(const SongRequest& request) {
    // One load at a time: a newer request replaces the older one.
    CancelLoad();
    auto load = engine::Resources::LoadAsync<engine::AudioClip>(request.song->resourcePath);
    auto wasPaused = State() == PlayerState::Paused;
    loadRoutine_ = StartCoroutine([this, request, load, wasPaused] {
        // A pause made after the request holds the start back until the player resumes. If the
        // player was paused already when the request came, the song starts regardless.
        auto isPausedSince = !wasPaused && State() == PlayerState::Paused;
        // `loadRoutine_` is still null if this runs before `StartCoroutine` has returned. Waiting
        // a frame keeps the assignment from overwriting the null set below.
        if (!loadRoutine_ || !load.IsDone() || isPausedSince) return engine::Wait::NextFrame();
        // Cleared before the start, since `StartSong` calls `CancelLoad`, which would otherwise
        // stop this very routine.
        loadRoutine_ = nullptr;
        // A song asked for by name is not replaced by another. For other choices the failed song
        // is passed over and the search goes on with the same choice and transition.
        if (!StartResourceSong(request, load.Result()) && request.choice != SongChoice::ByName) {
            PassOver(request.song);
            PlayChosen(request);
        }
        return engine::Wait::Done();
    });
}

bool MusicPlaylistPlayer::StartResourceSong(const SongRequest& request, const Ref<engine::AudioClip>& clip) {
    auto& path = request.song->resourcePath;
    auto subject = "The resource " + Quoted(path) + " of the playlist " + Quoted(PlaylistName());
    if (!clip) {
        AudioLog::LogWarning(subject + " is no audio clip.");
        return false;
    }
    if (!clip->preloadAudioData) AudioLog::LogWarning(subject + " doesn't preload its samples.");
    clip->name = path;
    return StartSong(request, clip);
}

bool MusicPlaylistPlayer::IsLoading() const { return loadRoutine_ && loadRoutine_->IsRunning(); }

void MusicPlaylistPlayer::CancelLoad() {
    auto routine = std::exchange(loadRoutine_, nullptr);
    if (routine) routine->Stop();
}

// Starting

/// Puts the song on the other deck, where it either waits or takes over at once.
bool MusicPlaylistPlayer::StartSong(const SongRequest& request, const Ref<engine::AudioClip>& clip) {
    // Comes before any change, so a failure leaves decks, order and pending load untouched.
    if (!clip->LoadAudioData()) return false;   // the engine has logged why
    CancelLoad();
    auto startsNow = request.transition == SongTransition::Immediate;
    // Runs before the start position is worked out, which matters when a song follows itself in a
    // playlist that resumes songs. For a scheduled start the current song plays on, and
    // `StartScheduledSong` saves its position later.
    if (startsNow) SaveSongPosition(request.followsSongEnd);
    // No looping while songs are queued, or they would never be reached.
    auto loops = !order_.HasQueuedSongs() && (IsKeepPositionCrossFade() || request.song->loop);
    auto position = StartPositionOf(request, *clip, loops);

    auto& deck = Other();
    deck.Load(request.song, clip, Active());
    deck.source->loop = loops;
    // A position at or past the last sample falls back to the beginning: in a clip of 48000
    // samples 47998 is kept, while 47999 becomes 0.
    deck.source->SetTimeSamples(position < clip->Samples() - 1 ? position : 0);
    // The delay must be the one that `PositionInStepWithPeer` adds to the peer's position, or the
    // two players would be out of step.
    deck.StartAt(startsNow ? engine::AudioSettings::DspTime() + (FindSyncPeer() ? SyncDelay : 0) : NextStartTime());

    // Read before `NoteStarted`, which marks the order as started.
    auto isFirstSong = !order_.HasStarted();
    if (request.choice == SongChoice::ByName) order_.MoveTo(*request.song);
    order_.NoteStarted();
    nothingFollows_ = false;
    mismatch_.reset();
    if (startsNow) {
        SwitchDecks(isFirstSong);
    } else {
        waiting_ = request;
        WriteVolumes();
        // `StartScheduledSong` later switches decks with `isFirstSong` false, so the event of a
        // scheduled first song has to be fired here.
        if (isFirstSong) Fire(playlistStartedHook, IfRepeated::Warn);
    }
    return true;
}

/// In samples of the clip. May lie beyond its end.
int MusicPlaylistPlayer::StartPositionOf(const SongRequest& request, const engine::AudioClip& clip, bool loops) const {
    auto& song = *request.song;
    // Seconds to samples: 2.5 seconds at 44100 Hz give 110250. Negative offsets count as 0.
    auto startOffset = [&] { return std::max(0, ToInteger<int>(float(clip.Frequency()) * song.GetStartOffset())); };
    if (!order_.GetPlaylist()) return 0;
    switch (order_.GetPlaylist()->positionMode) {
        case SongPositionMode::FromStartOffset: return startOffset();
        case SongPositionMode::ResumeSongs:
            if (!song.hasSavedPosition) return startOffset();
            return order_.HasStarted() ? song.savedTimeSamples : 0;
        case SongPositionMode::KeepPosition:
            // A scheduled song begins when the current one ends, so there is no position to carry
            // over.
            if (request.transition != SongTransition::Immediate) return 0;
            if (auto aligned = PositionInStepWithPeer(clip, loops)) return *aligned;
            // Without a peer to follow, the song takes over the position of the one it interrupts,
            // but starts from 0 if that one has run out.
            return order_.HasStarted() && !request.followsSongEnd ? Active().source->TimeSamples() : 0;
    }
    return 0;
}

// The first other player of the group that is playing and has really begun; one that is only
// scheduled has no position to follow yet.
Ref<MusicPlaylistPlayer> MusicPlaylistPlayer::FindSyncPeer() const {
    if (!IsInSyncGroup()) return {};
    for (auto& other : GetAll())
        if (other.Get() != this && other->syncGroup == syncGroup && other->Current().IsPlaying() && other->Current().HasBegun())
            return other;
    return {};
}

/// Where the sync peer will be when this player starts.
std::optional<int> MusicPlaylistPlayer::PositionInStepWithPeer(const engine::AudioClip& clip, bool loops) const {
    auto peer = FindSyncPeer();
    if (!peer) return std::nullopt;
    auto& peerSource = *peer->CurrentSource();
    auto position = peerSource.TimeSamples();
    // The tolerance grows with the frame time: 10 frames at 60 per second are about 0.17 seconds.
    auto isNearEnd = std::abs(clip.Length() - peerSource.Time()) < SyncToleranceFrames * engine::Time::UnscaledDeltaTime();
    if (position >= clip.Samples() || isNearEnd) return std::nullopt;
    position += ToInteger<int>(clip.Frequency() * SyncDelay);
    // At 48000 Hz the delay adds 14400 samples. In a looping clip of 480000 samples, position
    // 470000 becomes 484400 and wraps to 4400. Without looping it stays beyond the end, and
    // `StartSong` starts from 0.
    return loops ? position % clip.Samples() : position;
}

void MusicPlaylistPlayer::SaveSongPosition(bool hasRunOut) {
    auto& song = CurrentSong();
    if (!song) return;
    // A song that has played to its end is resumed from the beginning next time.
    song->savedTimeSamples = hasRunOut ? 0 : Active().source->TimeSamples();
    song->hasSavedPosition = true;
}

bool MusicPlaylistPlayer::StartScheduledSong() {
    if (!waiting_) return false;
    // The scheduled song takes over at the end of the current one, which has therefore run out.
    SaveSongPosition(true);
    SwitchDecks(false);
    return true;
}

/// Makes the song on the other deck the current one. Events come last, since their handlers may use the player.
void MusicPlaylistPlayer::SwitchDecks(bool isFirstSong) {
    // Kept before the flip, after which `CurrentSong` means the song on the other deck.
    auto previous = CurrentSong();
    activeDeck_ = 1 - activeDeck_;
    auto song = CurrentSong();
    auto clipName = Active().ClipName();
    waiting_.reset();
    order_.SetAlreadyAdvanced(false);
    order_.RemoveDrawnFromPool(repeatPlaylist);
    nothingFollows_ = false;
    lastTimeSamples_ = -1;

    // With no song before it, a song fades in only if the playlist wants that for its first song.
    auto fadesIn = UsesCrossFades() && (previous || (order_.GetPlaylist() && order_.GetPlaylist()->fadeInFirstSong));
    // `Other` is now the deck of the previous song. It has to play on during a cross-fade, so it
    // is unloaded here only if there is none.
    auto stoppedName = fadesIn ? std::string() : Other().Unload(Active());
    crossFade_.reset();
    if (fadesIn) crossFade_ = Fade::Starting(engine::Time::UnscaledNow(), CrossFadeTime(), 0, 1);
    crossFadeShare_ = 0;
    // A duck that is under way doesn't carry over to the new song; the factor returns to 1.
    ducking_.Reset();
    WriteVolumes();

    if (previous && !CanScheduleGapless()) Fire({previous->fireEndEvent, previous->endEventName}, IfRepeated::Warn);
    AnnounceStopped(stoppedName);
    if (fadesIn) Fire(crossFadeStartedHook, IfRepeated::Ignore);
    if (isFirstSong) Fire(playlistStartedHook, IfRepeated::Warn);
    Fire(songStartedHook, IfRepeated::Warn);
    songChanged.Raise(clipName, song);
    Fire({song->fireStartEvent, song->startEventName}, IfRepeated::Warn);
    // Follows the events, so that a song queued by one of their handlers is taken into account.
    ScheduleNextIfDue();
}

}
