#pragma once
#include "scenes/options/StoredOptions.h"
#include <optional>

/// Which of the world's values stands behind each option. All that read or write require a world.
namespace game::OptionBindings {

/// Returns the switch's number on the options screen. A switch that the world doesn't have gives the first.
ToggleSetting KeyOf(WorldToggleOption option);
/// Returns nothing for a switch that the world doesn't have, and writing it does nothing.
std::optional<bool> Read(WorldToggleOption option);
void Write(WorldToggleOption option, bool isOn);

/// An unknown level is the master volume.
float Read(WorldLevelOption option);
void Write(WorldLevelOption option, float level);

/// Returns nothing while the world's mode is none of the option's choices.
std::optional<WorldChoice> Read(WorldChoiceOption option);
/// Does nothing for the choice of another option.
void Write(WorldChoiceOption option, WorldChoice choice);

}
