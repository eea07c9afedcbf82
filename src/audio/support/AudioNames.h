#pragma once
#include <string_view>

namespace game::AudioNames {

/// Means no event, no playlist or no sound. Operations ignore it silently.
inline constexpr std::string_view None = "(none)";
/// Means that no sound group has been chosen yet. Playing it is an error.
inline constexpr std::string_view Placeholder = "(choose a group)";
constexpr bool IsNoGroup(std::string_view groupName) { return groupName == None || groupName == Placeholder; }
/// The manager's child that holds the objects created at run time.
inline constexpr std::string_view Container = "Run-time objects";
inline constexpr std::string_view OcclusionDriverObject = "Occlusion driver";
inline constexpr std::string_view DefaultEventCategory = "General";
/// The custom event that the manager fires during its start-up, if it is defined.
inline constexpr std::string_view StartupEvent = "Audio started";

}
