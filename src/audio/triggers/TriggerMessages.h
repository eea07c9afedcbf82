#pragma once
#include "audio/triggers/TriggerEventKind.h"
#include <string_view>

/// The messages that an `AudioEventTrigger` understands when they are sent to its object.
namespace game::TriggerMessages {

inline constexpr std::string_view Spawned = "Spawned";
inline constexpr std::string_view Despawned = "Despawned";
inline constexpr std::string_view ControlClicked = "ControlClicked";
// with a `bool`: whether it begins
inline constexpr std::string_view ControlPress = "ControlPress";
inline constexpr std::string_view ControlHover = "ControlHover";

}
