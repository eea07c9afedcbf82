#pragma once
#include "audio/triggers/TriggerEventKind.h"
#include <any>
#include <optional>
#include <string_view>

/// The messages that an `AudioEventTrigger` understands when they are sent to its object, besides those of an `engine::ColliderPointer`.
namespace game::TriggerMessages {

inline constexpr std::string_view Spawned = "Spawned";
inline constexpr std::string_view Despawned = "Despawned";
inline constexpr std::string_view ControlClicked = "ControlClicked";
// These carry a `bool`: whether the press or the hover begins.
inline constexpr std::string_view ControlPress = "ControlPress";
inline constexpr std::string_view ControlHover = "ControlHover";

/// Returns nothing for a message that isn't meant for triggers, or lacks its value.
std::optional<TriggerEventKind> Find(std::string_view message, const std::any& value);

}
