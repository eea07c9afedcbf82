/*
 * Turns a request for a named group into a playing voice, wherever the caller wants it placed. The
 * immediate calls differ only in the place they build and meet in PlaySoundCore, which validates
 * the name, runs a PlayAttempt, and only after a success starts linked groups and raises the
 * group's event. The waiting calls play nothing themselves: they hand back a WaitRoutine, whose
 * first step goes through the same core and whose later steps watch the voice. The routine looks
 * up the manager at that first step and holds no reference to a player.
 */
#include "audio/playing/SoundPlayer.h"
#include "audio/AudioManager.h"
#include "audio/events/CustomEvents.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/playing/PlayAttempt.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioNames.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"

namespace game {

using AudioLog::Quoted;

/// Owns the names, since its first step may run after the caller's strings are gone.
class SoundPlayer::WaitRoutine {
public:
    WaitRoutine(std::string_view groupName, PlayPlace place, const PlayRequest& request, AudioCallback done)
        : groupName_(groupName),
          variationName_(request.variationName),
          place_(std::move(place)),
          request_(request),
          done_(std::move(done)) {}

    // An empty voice_ marks a sound that hasn't been started: such a step tries to play, and later
    // steps only watch.
    engine::Wait operator()() {
        if (!voice_ && !Play()) return engine::Wait::Done();
        // The play number tells this play from a later one on the same voice. If the routine
        // started number 7 and the voice has gone on to number 8, the wait is over.
        if (voice_->IsStillInPlay(playNumber_)) return engine::Wait::NextFrame();
        if (done_) done_();
        return engine::Wait::Done();
    }

private:
    bool Play() {
        auto manager = AudioManager::GetInstance();
        if (!manager) return false;
        // The name inside the stored request may be gone by now, so it is replaced by the
        // routine's own copy right before use. Doing this in the constructor would not survive a
        // move of the routine.
        request_.variationName = variationName_;
        request_.continuesChain = false;
        // A looping voice would not end by itself, and done_ would have to wait until something
        // else stopped it.
        request_.noLoop = true;
        // The exchange leaves place_ empty, so the routine doesn't hold on to the place while it
        // waits.
        voice_ = manager->Sounds().PlaySoundCore(groupName_, std::exchange(place_, {}), request_).voice;
        if (voice_) playNumber_ = voice_->GetPlayNumber();
        return bool(voice_);
    }

    std::string groupName_;
    std::string variationName_;
    PlayPlace place_;
    PlayRequest request_;
    AudioCallback done_;
    Ref<SoundVoice> voice_;
    std::uint32_t playNumber_ = 0;
};

PlayResult SoundPlayer::PlaySoundByName(std::string_view groupName, const PlayRequest& request) {
    return PlaySoundCore(groupName, {}, request);
}

PlayResult SoundPlayer::PlaySoundAtTransform(std::string_view groupName, engine::Transform& origin, const PlayRequest& request) {
    return PlaySoundCore(groupName, {.origin = &origin}, request);
}

PlayResult SoundPlayer::PlaySoundFollowing(std::string_view groupName, engine::Transform& origin, const PlayRequest& request) {
    return PlaySoundCore(groupName, {.origin = &origin, .followsOrigin = true}, request);
}

PlayResult SoundPlayer::PlaySoundAtPosition(std::string_view groupName, const engine::Vector3& position, const PlayRequest& request) {
    return PlaySoundCore(groupName, {.position = position}, request);
}

engine::Coroutine::Step SoundPlayer::PlaySoundAndWait(std::string_view groupName, const PlayRequest& request, AudioCallback done) {
    return WaitRoutine(groupName, {}, request, std::move(done));
}

engine::Coroutine::Step SoundPlayer::PlaySoundAtTransformAndWait(std::string_view groupName, engine::Transform& origin,
                                                                 const PlayRequest& request, AudioCallback done) {
    return WaitRoutine(groupName, {.origin = &origin}, request, std::move(done));
}

engine::Coroutine::Step SoundPlayer::PlaySoundFollowingAndWait(std::string_view groupName, engine::Transform& origin,
                                                               const PlayRequest& request, AudioCallback done) {
    return WaitRoutine(groupName, {.origin = &origin, .followsOrigin = true}, request, std::move(done));
}

PlayResult SoundPlayer::PlaySoundCore(std::string_view groupName, const PlayPlace& place, const PlayRequest& request, Cause cause) {
    auto entry = ValidatePlayRequest(groupName, place);
    if (!entry) return {};
    auto group = entry->group;
    auto result = PlayAttempt(manager_, entry, place, request).Run();
    // Neither the linked groups nor the event may follow a sound that was not played.
    if (!result) return {};

    // If A links to B and B links to C, a request for A plays A and B. B arrives with Cause::Link,
    // so C stays silent, but B still raises its own event, and does so before A's.
    if (cause == Cause::Request && !AudioManager::IsStartingUp()) PlayLinkedStartGroups(*group, place, request);
    if (group->fireEventOnPlay) manager_.Events().RaiseCustomEvent(group->playEventName, &manager_.GetTransform(), IfRepeated::Ignore);
    return result;
}

// The order of the checks decides what is logged: shutdown is refused silently before readiness is
// tested, and an empty or None name counts as a deliberate choice of no sound.
Ref<SoundGroupEntry> SoundPlayer::ValidatePlayRequest(std::string_view groupName, const PlayPlace& place) const {
    if (manager_.IsDestroyed() || AudioManager::IsQuitting()) return {};
    if (!AudioManager::IsReady()) {
        engine::Debug::LogError("The audio manager isn't ready to play " + Quoted(groupName) + ".");
        return {};
    }
    if (groupName.empty() || groupName == AudioNames::None) return {};
    if (groupName == AudioNames::Placeholder) {
        AudioLog::LogError("A sound was requested whose group has not been chosen.");
        return {};
    }
    // The lookup stays silent because the warning below can also name the object that asked. Its
    // text is built only after a miss, so a hit costs no strings.
    if (auto entry = manager_.Groups().FindLivingEntry(groupName, IfMissing::Silent)) return entry;
    auto asker = engine::Alive(place.origin) ? " It was requested for " + Quoted(place.origin->GetGameObject().name) + "." : "";
    AudioLog::LogWarning("There is no sound group named " + Quoted(groupName) + "." + asker);
    return {};
}

void SoundPlayer::PlayLinkedStartGroups(const SoundGroup& group, const PlayPlace& place, const PlayRequest& request) {
    auto& names = group.linkedStartGroups;
    if (names.empty()) return;
    // Only level and timing are passed on. The variation name is left out, since it was chosen for
    // the requested group and not for the linked ones.
    PlayRequest linked{.volume = request.volume, .pitch = request.pitch, .delay = request.delay, .scheduledStart = request.scheduledStart};
    if (group.linkedStartMode == LinkedGroupMode::OneAtRandom) {
        // The early return for an empty list guarantees that there is a name to draw.
        PlaySoundCore(names[engine::Random::Range(0, int(names.size()))], place, linked, Cause::Link);
        return;
    }
    // by index: a play's callbacks may change the list
    for (std::size_t i = 0; i < names.size(); ++i) PlaySoundCore(names[i], place, linked, Cause::Link);
}

}
