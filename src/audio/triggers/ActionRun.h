/*
 * Declares the object that carries out one trigger action for one event. It keeps references to
 * the trigger, the action and the manager, so it must not outlive them. The public methods each
 * handle one kind of action, and the private helpers settle which groups, buses and values they
 * use.
 */
#pragma once
#include "audio/control/VolumeFades.h"
#include "audio/triggers/AudioEventTrigger.h"

namespace game {

/// Runs one action of a trigger for one event.
class ActionRun {
public:
    // The record is read only during construction. The action isn't const because
    // RunPlaylistCommand may fill in its player name.
    ActionRun(AudioEventTrigger& trigger, const TriggerEventRecord& record, TriggerAction& action, TriggerEventKind kind,
              AudioManager& manager);

    PlayResult PlaySound() const;
    void RunGroupCommands() const;
    void RunBusCommands() const;
    void RunPlaylistCommand() const;
    void FireEvent() const;
    void RunGlobalCommand() const;
    void BlendSnapshots() const;
    void SaveSettings() const;

private:
    std::vector<std::string> Groups() const;
    std::vector<std::string> Buses() const;
    void RunGroupCommand(std::string_view group) const;
    void RunBusCommand(std::string_view bus) const;
    PlayResult Play(std::string_view group, float volume, std::string_view variation) const;
    /// Logs an empty name.
    bool IsNamed(const std::string& name, std::string_view thing) const;
    bool HasChosenMusic() const;

    engine::Transform& Own() const { return trigger_.GetTransform(); }
    // A slider value of 0.3 wins over an action volume of 0.8; without a slider value the result
    // is 0.8.
    float Volume() const { return eventValue_.value_or(action_.volume); }
    float FadeTarget() const { return eventValue_.value_or(action_.targetVolume); }
    FadeEnding Ending() const { return {.stop = action_.stopWhenFaded, .restoreVolume = action_.restoreWhenFaded}; }
    std::string TriggerName() const;

    AudioEventTrigger& trigger_;
    TriggerAction& action_;
    TriggerEventKind kind_;
    AudioManager& manager_;
    std::optional<float> eventValue_;   ///< of the slider, if it replaces the action's own value
};

}
