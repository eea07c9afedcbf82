/*
 * Plays the sound of a trigger's action and carries out its group and bus commands.
 * RunGroupCommands and RunBusCommands choose the names and pass them one by one to RunGroupCommand
 * and RunBusCommand, which check that the target exists and then call the manager's parts. ScopeOf
 * answers two questions for group commands: whether the action's choice of all groups counts, and
 * whether a group has to exist at all.
 */
#include "audio/triggers/ActionRun.h"
#include "audio/AudioManager.h"
#include "audio/control/BusControl.h"
#include "audio/control/PlaybackControl.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/groups/GroupVariations.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/support/AudioLog.h"
#include "audio/voices/SoundVoice.h"
#include "engine/scene/GameObject.h"

namespace game {

using Kind = TriggerEventKind;

namespace {
/// Whether a command acts on the groups that the action chooses, on the named one whatever `allGroups` says, or needs none.
enum class GroupScope { Chosen, Named, None };

GroupScope ScopeOf(GroupCommand command) {
    switch (command) {
        using enum GroupCommand;
        // These commands work on the trigger's transform or do nothing, so they run once and skip
        // the check for a group.
        case None:
        case StopAllOfTransform:
        case PauseAllOfTransform:
        case UnpauseAllOfTransform:
        case FadeOutAllOfTransform: return GroupScope::None;
        // These run once for the action's groupName, even if allGroups is set.
        case StopOfTransform:
        case PauseOfTransform:
        case UnpauseOfTransform:
        case FadeOutOfTransform:
        case TogglePlaying:
        case PlayOnce: return GroupScope::Named;
        // A command that isn't listed above lands here: it follows allGroups and needs an existing
        // group. A new command that should behave otherwise must be added to one of the lists.
        default: return GroupScope::Chosen;
    }
}
}

ActionRun::ActionRun(AudioEventTrigger& trigger, const TriggerEventRecord& record, TriggerAction& action, Kind kind, AudioManager& manager)
    : trigger_(trigger), action_(action), kind_(kind), manager_(manager) {
    // Only a slider event can supply a value. In other cases eventValue_ stays empty, and Volume()
    // and FadeTarget() fall back to the action's own numbers.
    if (kind == Kind::SliderChanged && !action.ignoreEventValue) eventValue_ = record.eventValue;
}

std::string ActionRun::TriggerName() const { return "The trigger on " + AudioLog::Quoted(trigger_.GetGameObject().name); }

// Pitch and delay come from the action for every sound started here; callers choose only the
// group, volume and variation.
PlayResult ActionRun::Play(std::string_view group, float volume, std::string_view variation) const {
    // An object that goes away can't be followed.
    auto isLeaving = kind_ == Kind::Disable || kind_ == Kind::Despawned;
    return PlayPlaced(isLeaving ? SoundPlacement::AtTransform : trigger_.placement, Own(), group,
                      {
                          .volume = volume,
                          .pitch = action_.pitch,
                          .delay = action_.delaySeconds,
                          .variationName = variation,
                      });
}

PlayResult ActionRun::PlaySound() const {
    auto result = Play(action_.groupName, Volume(), action_.variationName);
    // The change applies to the voice just started, not to the whole group, and is skipped if the
    // result holds no living voice.
    if (action_.pitchChange != 0 && engine::Alive(result.voice)) result.voice->AddPitch(action_.pitchChange, action_.pitchChangeSeconds);
    return result;
}

// The names are returned by value, so a command can't disturb the list that the caller is looping
// over.
std::vector<std::string> ActionRun::Groups() const {
    if (action_.allGroups) return manager_.Groups().GetGroupNames();
    return {action_.groupName};
}

std::vector<std::string> ActionRun::Buses() const {
    if (action_.allBuses) return manager_.Buses().GetBusNames();
    return {action_.busName};
}

void ActionRun::RunGroupCommands() const {
    // Looping for the other scopes would repeat the command: with ten groups and allGroups set,
    // StopAllOfTransform would run ten times, and with no groups it wouldn't run at all.
    if (ScopeOf(action_.groupCommand) != GroupScope::Chosen) return RunGroupCommand(action_.groupName);
    for (auto& group : Groups()) RunGroupCommand(group);
}

void ActionRun::RunBusCommands() const {
    for (auto& bus : Buses()) RunBusCommand(bus);
}

void ActionRun::RunGroupCommand(std::string_view group) const {
    // An unknown group ends only this call, so a loop over several groups goes on with the next
    // one. Commands of scope None pass, whatever groupName holds.
    if (ScopeOf(action_.groupCommand) != GroupScope::None && !manager_.Groups().FindSoundGroup(group)) return;
    auto& control = manager_.Control();
    auto& fades = manager_.Fades();
    // Unlike PlaySound, this takes the action's own volume even for a slider event, and it names
    // no variation.
    auto play = [&] { Play(group, action_.volume, {}); };
    switch (action_.groupCommand) {
        using enum GroupCommand;
        case None: return;
        // The target may come from the slider, and Ending() says whether to stop the voices or
        // restore the volume afterwards.
        case FadeVolume: return fades.FadeGroupVolume(group, FadeTarget(), action_.fadeSeconds, Ending());
        case FadeOut: return fades.FadeOutGroup(group, action_.fadeSeconds);
        case Mute: return manager_.Muting().MuteGroup(group);
        case Pause: return control.PauseGroup(group);
        case Solo: return manager_.Muting().SoloGroup(group);
        case Stop: return control.StopGroup(group);
        case Unmute: return manager_.Muting().UnmuteGroup(group);
        case Unpause: return control.UnpauseGroup(group);
        case Unsolo: return manager_.Muting().UnsoloGroup(group);
        case StopAllOfTransform: return control.StopAllOfTransform(Own());
        case PauseAllOfTransform: return control.PauseAllOfTransform(Own());
        case UnpauseAllOfTransform: return control.UnpauseAllOfTransform(Own());
        case StopOfTransform: return control.StopGroupOfTransform(Own(), group);
        case PauseOfTransform: return control.PauseGroupOfTransform(Own(), group);
        case UnpauseOfTransform: return control.UnpauseGroupOfTransform(Own(), group);
        case FadeOutOfTransform: return fades.FadeOutGroupOfTransform(Own(), group, action_.fadeSeconds);
        case RefillVariationCycle: return manager_.Variations().RefillVariationCycle(group);
        case AssignToBus: {
            // AudioNames::None is turned into an empty optional rather than passed on as the name
            // of a bus.
            auto hasBus = action_.busName != AudioNames::None;
            return manager_.Buses().AssignGroupToBus(group, hasBus ? std::optional<std::string_view>(action_.busName) : std::nullopt);
        }
        case GlidePitch:
            if (action_.pitchChange != 0) fades.GlideGroupPitch(group, action_.pitchChange, action_.pitchChangeSeconds);
            return;
        case TogglePlaying:
            // A playing group is faded out over fadeSeconds instead of being cut off; otherwise a
            // new sound starts.
            if (manager_.Groups().IsGroupPlaying(group)) return fades.FadeOutGroup(group, action_.fadeSeconds);
            return play();
        case PlayOnce:
            // The question is asked for this trigger's transform, not for the group as a whole as
            // in TogglePlaying.
            if (!manager_.Groups().IsGroupTiedToTransform(group, Own())) play();
            return;
        case FadeOutAllOfTransform: return fades.FadeOutAllOfTransform(Own(), action_.fadeSeconds);
        case StopOlderThan: return control.StopVoicesOlderThan(group, action_.ageSeconds);
        case FadeOutOlderThan: return control.FadeOutVoicesOlderThan(group, action_.ageSeconds, action_.fadeSeconds);
    }
}

void ActionRun::RunBusCommand(std::string_view bus) const {
    // A missing bus is logged as an error and skipped, and the loop in RunBusCommands carries on
    // with the others.
    if (action_.busCommand != BusCommand::None && !manager_.Buses().FindBus(bus, IfMissing::BusError)) return;
    auto& control = manager_.Control();
    auto& voices = manager_.BusVoices();
    switch (action_.busCommand) {
        using enum BusCommand;
        case None: return;
        case FadeVolume: return manager_.Fades().FadeBusVolume(bus, FadeTarget(), action_.fadeSeconds, Ending());
        case Mute: return manager_.Muting().MuteBus(bus);
        case Pause: return control.PauseBus(bus);
        case Solo: return manager_.Muting().SoloBus(bus);
        case Unmute: return manager_.Muting().UnmuteBus(bus);
        case Unpause: return control.UnpauseBus(bus);
        case Unsolo: return manager_.Muting().UnsoloBus(bus);
        case Stop: return control.StopBus(bus);
        // An action without a pitch sets 1, the normal pitch.
        case SetPitch: return manager_.Buses().SetBusPitch(bus, action_.pitch.value_or(1));
        case ToggleMute: return manager_.Muting().ToggleBusMute(bus);
        case StopOfTransform: return voices.StopBusOfTransform(Own(), bus);
        case PauseOfTransform: return voices.PauseBusOfTransform(Own(), bus);
        case UnpauseOfTransform: return voices.UnpauseBusOfTransform(Own(), bus);
        case GlidePitch:
            // A change of 0 is no glide, so no call is made, as with the groups.
            if (action_.pitchChange != 0) voices.GlideBusPitch(bus, action_.pitchChange, action_.pitchChangeSeconds);
            return;
        case StopOlderThan: return voices.StopBusVoicesOlderThan(bus, action_.ageSeconds);
        case FadeOutOlderThan: return voices.FadeOutBusVoicesOlderThan(bus, action_.ageSeconds, action_.fadeSeconds);
    }
}

}
