// The limits of a play request, and the start of its voice. The choice of the voice is in PlayAttemptChoice.cpp.
#include "audio/playing/PlayAttempt.h"
#include "audio/AudioManager.h"
#include "audio/control/PlaybackControl.h"
#include "audio/control/StopAllGuard.h"
#include "audio/control/VolumeFades.h"
#include "audio/mixing/AudioLevels.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/mixing/SoundBus.h"
#include "audio/playing/VoiceStealing.h"
#include "audio/support/AudioLog.h"
#include "audio/support/VoicePriority.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"

namespace game {

using AudioLog::Quoted;

// A voice that fades out still counts as active, so the rules that let it overlap a new one must
// ask for this separately.
static bool IsFadingOut(const SoundVoice& voice) { return voice.IsActive() && voice.GetFadeState() == VoiceFadeState::FadingOutToStop; }

// `place` and `request` are kept as references and must outlive the attempt. The entry must not be
// null, since the group is read from it.
PlayAttempt::PlayAttempt(AudioManager& manager, Ref<SoundGroupEntry> entry, const PlayPlace& place, const PlayRequest& request)
    : manager_(manager),
      entry_(std::move(entry)),
      group_(entry_->group),
      place_(place),
      request_(request),
      isLogged_(AudioLog::ShouldLogSound(group_.Get())) {}

// Goes from refusals to changes: the limits come first, then the choice of a voice, then the
// interrupt rule, and only then the stops that make room. The bus limit comes before the choice,
// because a voice that is about to be stolen may be chosen itself. Each `return {}` leaves the
// last play time and frame as they were, so a refused request doesn't delay the next one.
PlayResult PlayAttempt::Run() {
    if (entry_->voices.empty()) {
        Log(Topic::Progress, "has no voices.");
        return {};
    }
    entry_->wasStartingUp = AudioManager::IsStartingUp();
    LogMuteSoloState();
    if (!PassesRetriggerLimit() || !PassesGroupLimit() || !PassesBusLimit()) return {};
    if (!ChooseVoice() || !HasClip() || !PassesPlayChance() || !IsInRange()) return {};
    if (!ApplyInterruptRule() || !FindFreeVoice()) return {};

    MakeRoom();
    // Searched only now, since the callbacks of the stops may have changed the list of voices or
    // removed the group.
    auto voiceEntry = std::ranges::find(entry_->voices, voice_, &VoiceEntry::voice);
    if (!entry_->isRegistered || voiceEntry == entry_->voices.end() || !engine::Alive(voice_)) return {};
    if (!HasRoom()) {
        Log(Topic::Shortage, "lost its place to a sound that began meanwhile.");
        return {};
    }
    StartVoice(*voiceEntry);
    // During start-up the turn stays in the cycle's bag, so such a play doesn't use up a
    // variation.
    if (!entry_->wasStartingUp) RecordVariationPlayed();
    entry_->lastPlayTime = engine::Time::UnscaledNow();
    entry_->lastPlayFrame = engine::Time::FrameCount();
    auto isDelayed = request_.delay > 0;
    return {.played = !isDelayed, .scheduled = isDelayed, .voice = voice_};
}

// Only logs: a muted group, or one silenced by another's solo, still goes through the rules and
// starts its voice.
void PlayAttempt::LogMuteSoloState() const {
    if (!isLogged_) return;
    if (manager_.settings.masterMuted) Log(Topic::Progress, "is not heard, because the master is muted.");
    else if (group_->muted) Log(Topic::Progress, "is not heard, because it is muted.");
    if (!group_->soloed && manager_.Muting().IsAnyGroupSoloed()) Log(Topic::Progress, "is not heard, because another group is soloed.");
}

// With a minimum of 5 frames and a last play in frame 100, frame 104 is refused and frame 105
// passes. The limit in seconds likewise lets a play through at exactly the last time plus the
// minimum. Modes other than `Normal` have no retrigger limit.
bool PlayAttempt::PassesRetriggerLimit() const {
    if (group_->playMode != GroupPlayMode::Normal) return true;
    auto mode = group_->retriggerLimitMode;
    if (mode == RetriggerLimitMode::Frames && engine::Time::FrameCount() - entry_->lastPlayFrame < group_->retriggerMinFrames) {
        Log(Topic::Progress, "was played too few frames ago.");
        return false;
    }
    auto seconds = group_->retriggerMinSeconds;
    if (mode == RetriggerLimitMode::Seconds && seconds > 0 && engine::Time::UnscaledNow() < entry_->lastPlayTime + seconds) {
        Log(Topic::Progress, "was played too short a time ago.");
        return false;
    }
    return true;
}

bool PlayAttempt::IsGroupAtLimit() const {
    return group_->playMode == GroupPlayMode::Normal && group_->limitVoices && group_->GetActiveVoiceCount() >= group_->maxVoices;
}

// At the limit, a request can still pass by taking over a voice that has played far enough.
// `voice_` is then set before `ChooseVoice`, which keeps it, and `MakeRoom` stops it, so the group
// is below its limit again when `HasRoom` counts.
bool PlayAttempt::PassesGroupLimit() {
    if (!IsGroupAtLimit()) return true;
    for (auto& entry : entry_->voices) {
        auto& voice = entry.voice;
        if (!engine::Alive(voice) || !voice->IsSounding() || !MayRetrigger(*voice)) continue;
        if (IsNamed() && voice->GetName() != request_.variationName) continue;
        voice_ = voice;
        return true;
    }
    Log(Topic::Shortage, "has reached its limit of voices.");
    return false;
}

// Finds the voice that will give up its place, but leaves it playing until `MakeRoom`, since the
// request may still be refused. Only voices beyond the limit are stopped here: with a limit of 8
// and 10 playing, two are stopped and a third is kept as `stolen_`.
bool PlayAttempt::PassesBusLimit() {
    auto bus = group_->GetBus();
    if (!bus || !bus->IsAtLimit()) return true;
    if (bus->limitAction == VoiceLimitAction::DoNothing) {
        Log(Topic::Shortage, "is on a bus that has reached its limit of voices.");
        return false;
    }
    VoiceStealing stealing(manager_);
    stolen_ = stealing.FindBusVoiceToSteal(*bus, *group_);
    // A bus is beyond its limit after the limit was lowered, or while a stolen voice is in the middle of its stop.
    for (auto excess = bus->playingVoiceIds.Count() - bus->voiceLimit; stolen_ && excess > 0; --excess) {
        stolen_->Stop();
        stolen_ = stealing.FindBusVoiceToSteal(*bus, *group_);
    }
    // The search may have made room, by ending the voices that were fading out.
    if (stolen_ || !bus->IsAtLimit()) return true;
    if (bus->limitAction == VoiceLimitAction::StopLeastImportant)
        Log(Topic::Shortage, [&] {
            return "finds no voice on the bus " + Quoted(bus->name) + " whose importance is at most " + std::to_string(group_->importance) +
                   ".";
        });
    return false;
}

// Comes after the chance and range checks, so a request that fails those doesn't cut off the
// playing voice. Equal importance is enough to interrupt: 3 against 3 passes, 2 against 3 is
// refused.
bool PlayAttempt::ApplyInterruptRule() {
    if (group_->playMode != GroupPlayMode::OneAtATime) return true;
    // A voice that was interrupted before may still fade out; the one that interrupted it counts.
    Ref<SoundVoice> playing;
    entry_->ForEachVoice([&](VoiceEntry& entry) {
        // Takes the first active voice, and replaces it only while the one held is fading out.
        if (entry.voice->IsActive() && (!playing || IsFadingOut(*playing))) playing = entry.voice;
    });
    if (!playing) return true;
    if (playing->uninterruptible || voice_->interruptImportance < playing->interruptImportance) {
        if (!isLogged_) return false;
        auto reason =
            playing->uninterruptible ? "can't be interrupted" : "is more important than " + std::to_string(voice_->interruptImportance);
        AudioLog::LogWarning("The sound group " + Quoted(entry_->name) + " doesn't play " + Quoted(voice_->GetName()) + ", because " +
                             Quoted(playing->GetName()) + " " + reason + ".");
        return false;
    }
    if (group_->fadeInterrupted) manager_.Fades().FadeOutGroup(entry_->name, group_->interruptFadeTime);
    else manager_.Control().StopGroup(entry_->name);
    return true;
}

// Stops in the order own voice, old chain, stolen voice. Each stop can free a place on the bus, so
// the stolen voice is asked last and is spared if it is no longer needed.
void PlayAttempt::MakeRoom() {
    if (voice_->GetVoiceState() != VoiceState::Idle) voice_->Stop();
    // A request from outside the chain starts it over: the count returns to zero and the running
    // link is stopped. A continuing request must leave both alone.
    if (group_->playMode == GroupPlayMode::Chained && !request_.continuesChain) {
        group_->chainCount = 0;
        if (entry_->isRegistered && group_->GetActiveVoiceCount() > 0) manager_.Control().StopGroup(entry_->name);
    }
    // The stops so far may have left a place on the bus already.
    auto bus = group_->GetBus();
    if (engine::Alive(stolen_) && bus && bus->IsAtLimit()) stolen_->GiveWay(manager_.settings.stolenVoiceFadeTime);
    else stolen_ = {};
}

// Repeats the limits after the stops, because their callbacks may have started other sounds.
bool PlayAttempt::HasRoom() const {
    if (voice_->IsActive() || IsGroupAtLimit()) return false;
    // Interrupted voices may still be fading, and don't block the new one.
    auto staysOn = [](auto& entry) { return entry.voice->IsActive() && !IsFadingOut(*entry.voice); };
    if (group_->playMode == GroupPlayMode::OneAtATime && std::ranges::any_of(entry_->voices, staysOn)) return false;
    auto bus = group_->GetBus();
    if (!bus || !bus->IsAtLimit()) return true;
    // A full bus accepts one voice more while the stolen one fades. With a limit of 8, a count of
    // 8 that includes the fading voice passes; a count of 9 means that another sound came in
    // between, and is refused.
    return stolen_ && IsFadingOut(*stolen_) && bus->playingVoiceIds.Count() == bus->voiceLimit;
}

// An explicit position wins over the origin, even if both are given. With neither, the voice goes
// to its parent's position.
void PlayAttempt::PlaceVoice() {
    auto& transform = voice_->GetTransform();
    auto hasOrigin = engine::Alive(place_.origin);
    if (place_.position) {
        transform.SetPosition(*place_.position);
    } else if (!hasOrigin) {
        transform.SetLocalPosition({});
    } else if (place_.followsOrigin) {
        voice_->SetFollowTarget(place_.origin);
    } else {
        transform.SetPosition(place_.origin->Position());
        voice_->SetOriginTransform(place_.origin);
    }

    auto& settings = manager_.settings;
    // When the manager doesn't handle priorities, the source keeps the one it has.
    if (!settings.manageVoicePriority) return;
    auto& source = voice_->GetAudioSource();
    auto age = settings.agePriorityForAllGroups || group_->ageAwarePriority ? VoicePriority::Age::Counts : VoicePriority::Age::Ignored;
    if (place_.position || hasOrigin) VoicePriority::SetAudibilityPriority(source, age);
    else source.priority = VoicePriority::High;
}

void PlayAttempt::StartVoice(VoiceEntry& voiceEntry) {
    PlaceVoice();
    voiceEntry.requestedVolume = request_.volume;
    // Drawn anew for each start, and set to 0 without random volume, so no offset remains from an
    // earlier play. It must be in the entry before `ApplyVoiceVolume` reads the entry.
    voiceEntry.randomVolumeOffset = voice_->useRandomVolume ? engine::Random::Range(voice_->randomVolumeMin, voice_->randomVolumeMax) : 0;
    auto info = PlayInfo();
    info.volumeScale = manager_.Levels().ApplyVoiceVolume(*group_, voiceEntry);
    voice_->Play(info);
    manager_.StopGuard().NoteStarted(*voice_);
}

// Leaves out the volume scale, which `StartVoice` adds. A skipped link of a chain passes on the
// same values without it.
SoundVoicePlayInfo PlayAttempt::PlayInfo() const {
    return {.requestedVolume = request_.volume,
            .pitchOverride = request_.pitch,
            .origin = place_.origin,
            .followOrigin = place_.followsOrigin,
            .delay = request_.delay,
            .scheduledStart = request_.scheduledStart,
            .chainNext = request_.continuesChain,
            .forceNoLoop = request_.noLoop};
}

void PlayAttempt::Log(Topic topic, FunctionRef<std::string()> compose) const {
    if (isLogged_ || (topic == Topic::Shortage && manager_.settings.logVoiceShortage))
        AudioLog::LogInfo("The sound group " + Quoted(entry_->name) + " " + compose());
}

void PlayAttempt::Log(Topic topic, const char* text) const {
    Log(topic, [text] { return std::string(text); });
}

// Needs a chosen voice, so it can't be used before `voice_` is set.
void PlayAttempt::LogVoice(Topic topic, const char* text) const {
    Log(topic, [&] { return "chose " + Quoted(voice_->GetName()) + ", which " + text; });
}

}
