// Which voice of its group a play request gets.
#include "audio/AudioManager.h"
#include "audio/playing/FrameUpdate.h"
#include "audio/playing/PlayAttempt.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioTiming.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"

namespace game {

using AudioLog::Quoted;

// Also the upper bound of the draw, which is exclusive: the numbers go from 0 to 99.
static constexpr int CertainPercent = 100;

// Only a voice whose source is `Clip` can lack one; the other kinds of source pass even if the
// audio source holds nothing yet.
static bool LacksClip(const SoundVoice& voice) { return voice.clipSource == VoiceClipSource::Clip && !voice.GetAudioSource().Clip(); }

// A sole voice is taken whatever name was requested. A voice that `PassesGroupLimit` found is
// kept. In both cases, as with a choice by name, `cycleIndex_` stays empty and the cycle isn't
// advanced.
bool PlayAttempt::ChooseVoice() {
    // the callbacks of the voices that the bus ended may have deleted the group, or its voices
    if (!entry_->isRegistered || entry_->voices.empty()) return false;
    if (entry_->voices.size() == 1) {
        Log(Topic::Progress, "has only one voice.");
        voice_ = entry_->voices.front().voice;
    }
    if (!voice_ && IsNamed()) return ChooseByName();
    if (!voice_) ChooseNextInCycle();
    return engine::Alive(voice_);
}

void PlayAttempt::ChooseNextInCycle() {
    auto& cycle = entry_->cycle;
    if (cycle.bag.empty()) cycle.Refill(*group_);
    auto index = cycle.bag.front();
    cycleIndex_ = index;
    voice_ = entry_->voices.at(index).voice;
    std::erase(cycle.remaining, index);
    Log(Topic::Progress, [index] { return "gives the turn to its voice " + std::to_string(index) + "."; });
}

// Collects the free voices with that name or alternative name and draws one of them. `candidates`
// is working space kept in the cycle, so it is cleared first. `exists` separates a name whose
// voices are all busy from an unknown one, which are logged under different topics.
bool PlayAttempt::ChooseByName() {
    auto name = request_.variationName;
    auto& candidates = entry_->cycle.candidates;
    candidates.clear();
    bool exists = false;
    for (int i = 0; i < std::ssize(entry_->voices); ++i) {
        auto& voice = entry_->voices[i].voice;
        if (!engine::Alive(voice) || (voice->GetName() != name && voice->alternativeName != name)) continue;
        exists = true;
        if (voice->IsReusable() || IsStolenAtOnce(*voice)) candidates.push_back(i);
    }
    if (candidates.empty()) {
        if (exists) Log(Topic::Shortage, [name] { return "has no free voice named " + Quoted(name) + "."; });
        else Log(Topic::Progress, [name] { return "has no variation named " + Quoted(name) + "."; });
        return false;
    }
    auto position = candidates.size() == 1 ? 0 : engine::Random::Range(0, int(candidates.size()));
    voice_ = entry_->voices[candidates[position]].voice;
    LogVoice(Topic::Progress, "was requested by name.");
    return true;
}

// A voice without a clip counts as played, or the cycle would stop at it. This request stays
// silent, but a chain moves on.
bool PlayAttempt::HasClip() {
    if (!LacksClip(*voice_)) return true;
    LogVoice(Topic::Progress, "has no clip.");
    RecordVariationPlayed();
    ContinueChainIfAsked();
    return false;
}

bool PlayAttempt::PassesPlayChance() {
    auto chance = voice_->playChancePercent;
    // With a chance of 30, the draws 0 to 29 play and 30 to 99 don't. At 100 or more nothing is
    // drawn.
    if (chance >= CertainPercent || engine::Random::Range(0, CertainPercent) < chance) return true;
    LogVoice(Topic::Progress, "stays silent by chance.");
    // A voice keeps its turn until it has played, so one that never plays would silence the group for good.
    if (chance <= 0) RecordVariationPlayed();
    ContinueChainIfAsked();
    return false;
}

// A link that stays silent would otherwise end the chain, since it is the play of one link that
// asks for the next.
void PlayAttempt::ContinueChainIfAsked() {
    if (request_.continuesChain) voice_->SkipAndChainNext(PlayInfo());
}

bool PlayAttempt::IsInRange() const {
    auto& origin = place_.origin;
    // Only a sound with a living origin can be out of range; one with just a position passes. A
    // distance equal to the source's maximum still counts as in range, and so does a missing
    // listener.
    if (!engine::Alive(origin) || !(group_->cullFactor > 0) || group_->GetEffectiveCullMode() != CullMode::Always) return true;
    auto listener = AudioManager::GetListenerTransform();
    if (!listener || engine::Vector3::Distance(listener->Position(), origin->Position()) <= voice_->GetAudioSource().MaxDistance())
        return true;
    Log(Topic::Progress, [&] {
        auto& name = origin->GetGameObject().name;
        return "doesn't play " + Quoted(voice_->GetName()) + ", because " + (name.empty() ? "its origin" : Quoted(name)) +
               " is out of range.";
    });
    return false;
}

bool PlayAttempt::FindFreeVoice() {
    // The interrupt rule has just stopped or faded voices, and callbacks may have removed the
    // group.
    if (!entry_->isRegistered) return false;
    if (IsFree(*voice_)) return true;
    if (IsNamed()) {
        LogVoice(Topic::Shortage, "is busy.");
        return false;
    }
    auto& cycle = entry_->cycle;
    // First come the voices that still have a turn in this cycle, then, after a refill, all in the
    // new bag. That search uses a copy, because trying an index removes it and the bag must keep
    // its turns.
    if (cycleIndex_ && TakeFirstFreeOf(cycle.remaining)) return true;
    cycle.Refill(*group_);
    cycle.candidates = cycle.bag;
    if (TakeFirstFreeOf(cycle.candidates)) return true;
    Log(Topic::Shortage, [this] { return "has none of its " + std::to_string(entry_->voices.size()) + " voices free."; });
    return false;
}

/// Removes the indices that it tries.
bool PlayAttempt::TakeFirstFreeOf(std::vector<int>& indices) {
    while (!indices.empty()) {
        auto voice = entry_->voices.at(indices.front()).voice;
        indices.erase(indices.begin());
        if (!IsFree(*voice)) continue;
        voice_ = voice;
        LogVoice(Topic::Progress, "stands in for a busy voice.");
        return true;
    }
    return false;
}

// Outside the `Normal` mode a sounding voice counts as free, because `MakeRoom` stops it before
// the start. A voice that waits to start is never free, in any mode.
bool PlayAttempt::IsFree(const SoundVoice& voice) const {
    if (voice.IsDestroyed() || voice.GetVoiceState() == VoiceState::WaitingToStart || LacksClip(voice)) return false;
    if (!group_->GetGameObject().IsActiveInHierarchy()) return false;
    return group_->playMode != GroupPlayMode::Normal || !voice.IsSounding() || MayRetrigger(voice) || IsStolenAtOnce(voice);
}

// With a `retriggerPercent` of 50, a voice that is 60 percent through may start again, and one at
// 40 percent may not.
bool PlayAttempt::MayRetrigger(const SoundVoice& voice) const {
    return AudioTiming::PercentPlayed(voice.GetAudioSource()) >= float(group_->retriggerPercent);
}

bool PlayAttempt::IsStolenAtOnce(const SoundVoice& voice) const {
    // With a fade time above 0 the stolen voice goes on sounding beside the new one, so it can't
    // be the new one.
    return stolen_.Get() == &voice && manager_.settings.stolenVoiceFadeTime == 0;
}

// Moves the turn from the bag to the played ones: a bag of 2, 0, 1 with turn 2 becomes 0, 1. An
// emptied bag is refilled at once. A chained group with a single voice has no variations to go
// through, so only its links are counted.
void PlayAttempt::RecordVariationPlayed() {
    if (entry_->voices.size() == 1 && group_->playMode == GroupPlayMode::Chained) {
        ++group_->chainCount;
        return;
    }
    // By value: a search for a free voice may have begun a new cycle, in which the turn has another position.
    auto& cycle = entry_->cycle;
    if (cycleIndex_ && std::erase(cycle.bag, *cycleIndex_) > 0) cycle.played.push_back(*cycleIndex_);
    if (cycleIndex_ && cycle.bag.empty()) {
        Log(Topic::Progress, "begins a new cycle of variations.");
        cycle.Refill(*group_);
    }
    if (group_->voiceChoiceMode == VoiceChoiceMode::InTurn && group_->resetTurnWhenIdle)
        manager_.Frames().MarkGroupIdleWindow(entry_->name, group_->resetTurnDelay);
}

}
