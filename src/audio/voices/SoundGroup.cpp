/*
 * Keeps track of a group's playing voices, and requests the plays that follow when one ends. Those
 * plays, the next in a chain or those of linked groups, go through the manager's `SoundPlayer` and
 * take their volume and pitch from the play before. Without a manager they are dropped.
 */
#include "audio/voices/SoundGroup.h"
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/playing/SoundPlayer.h"
#include "base/ScopeExit.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"

namespace game {

// The origin must be alive, as it is used here without a test; both callers test it first.
static void PlayAtOrigin(SoundPlayer& player, std::string_view groupName, const SoundVoicePlayInfo& model, const PlayRequest& request) {
    auto origin = model.origin.Lock();
    if (model.followOrigin) player.PlaySoundFollowing(groupName, *origin, request);
    else player.PlaySoundAtTransform(groupName, *origin, request);
}

void SoundGroup::Awake() {
    name_ = GetGameObject().name;
    if (auto parent = GetTransform().Parent()) GetGameObject().SetLayer(parent->GetGameObject().Layer());
    activeVoiceIds_.Reserve(GetVoiceObjectCount());
}

int SoundGroup::GetVoiceObjectCount() const { return GetTransform().ChildCount(); }

const std::string& SoundGroup::GetName() const {
    // Covers a call that comes before `Awake`.
    if (name_.empty()) name_ = GetGameObject().name;
    return name_;
}

Ref<SoundBus> SoundGroup::GetBus() const {
    auto manager = AudioManager::GetInstanceSilently();
    return manager ? manager->Buses().GetBusByIndex(busIndex) : nullptr;
}

void SoundGroup::AddActiveVoice(InstanceId voice) {
    activeVoiceIds_.Add(voice);
    if (auto bus = GetBus()) bus->playingVoiceIds.Add(voice);
}

void SoundGroup::RemoveActiveVoice(InstanceId voice) {
    activeVoiceIds_.Remove(voice);
    // The bus is looked up anew, not remembered from `AddActiveVoice`. Whoever changes `busIndex`
    // while voices play must move their ids too, or they stay in the old bus's list.
    if (auto bus = GetBus()) bus->playingVoiceIds.Remove(voice);
}

// With only two voices, ruling out the last one would leave no choice, just alternation.
bool SoundGroup::ShouldAvoidRepeat() const { return voiceChoiceMode == VoiceChoiceMode::Random && voices.size() >= 3 && avoidRepeat; }

bool SoundGroup::IsLoggingEnabled() const {
    auto manager = AudioManager::GetInstanceSilently();
    return loggingEnabled || (manager && manager->settings.logAllPlays);
}

CullMode SoundGroup::GetEffectiveCullMode() const {
    auto mode = AudioManager::GetInstance()->settings.cullOutOfRangeMode;
    if (mode != CullMode::PerGroup) return mode;
    if (groupCullMode == CullMode::PerGroup) throw ArgumentError("A sound group can't have the cull mode PerGroup.");
    return groupCullMode;
}

void SoundGroup::NotifyIfCycleIsComplete() {
    auto manager = AudioManager::GetInstanceSilently();
    auto entry = manager ? manager->Groups().GetGroupEntry(GetName()) : nullptr;
    // The cycle's bag is full when it has as many entries as the group has voices: 4 of 4 raises
    // the event, 3 of 4 doesn't.
    if (!entry || entry->cycle.bag.size() != entry->voices.size()) return;
    engine::Debug::Contain(typeid(*this), [this] { allVariationsPlayed.Raise(); });
}

void SoundGroup::PlayNextInChain(const SoundVoicePlayInfo& previous, std::optional<double> scheduledStart) {
    auto manager = AudioManager::GetInstanceSilently();
    // A skipped play comes back here before its own request has returned, so the depth counts the
    // skips in a row. Calls at depths 0 to 31 go on, and the one at 32 returns. Without this
    // limit, an endless chain whose plays are all skipped would overflow the stack.
    if (!manager || IsDestroyed() || chainDepth_ >= MaxSkippedPlays) return;
    if (chainLimitMode == ChainLimitMode::Counted && chainCount >= chainMaxCount) return;
    // One bound above 0 is enough: 0 and 2 give a random delay between them. With both at 0, the
    // previous play's delay is used again.
    auto hasOwnDelay = chainDelayMin > 0 || chainDelayMax > 0;
    PlayRequest request{.volume = previous.requestedVolume,
                        .pitch = previous.pitchOverride,
                        .delay = hasOwnDelay ? engine::Random::Range(chainDelayMin, chainDelayMax) : previous.delay,
                        .scheduledStart = scheduledStart,
                        .continuesChain = true};

    // The request may lead to the group's destruction. This reference is declared before `leave`
    // and so released after it, which keeps `chainDepth_` valid for the decrement.
    Ref<SoundGroup> keptAlive = this;
    ++chainDepth_;
    ScopeExit leave([this] { --chainDepth_; });
    if (engine::Alive(previous.origin)) PlayAtOrigin(manager->Sounds(), GetName(), previous, request);
    else if (!previous.followOrigin) manager->Sounds().PlaySoundByName(GetName(), request);
}

void SoundGroup::PlayLinkedEndGroups(const SoundVoicePlayInfo& ended, const engine::Vector3& position,
                                     std::optional<double> scheduledStart) {
    auto manager = AudioManager::GetInstanceSilently();
    if (!manager || linkedEndGroups.empty()) return;
    PlayRequest request{.volume = ended.requestedVolume, .pitch = ended.pitchOverride, .scheduledStart = scheduledStart};
    auto play = [&](std::string_view groupName) {
        // Unlike a chain, linked groups still play when an origin that was followed is gone.
        if (engine::Alive(ended.origin)) PlayAtOrigin(manager->Sounds(), groupName, ended, request);
        else manager->Sounds().PlaySoundAtPosition(groupName, position, request);
    };

    Ref<SoundGroup> keptAlive = this;
    if (linkedEndMode == LinkedGroupMode::OneAtRandom) return play(linkedEndGroups[engine::Random::Range(0, int(linkedEndGroups.size()))]);
    // by index: a play's callbacks may change the list
    for (std::size_t i = 0; i < linkedEndGroups.size(); ++i) play(linkedEndGroups[i]);
}

}
