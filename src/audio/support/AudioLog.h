#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace game {
class SoundGroup;
}

/// The messages that the manager's `loggingDisabled` silences. Without a manager, only its absence is logged.
namespace game::AudioLog {

bool IsEnabled();
/// Whether the progress of a play request is logged. The group may be null.
bool ShouldLogSound(const SoundGroup* group);

void LogError(const std::string& message);
void LogWarning(const std::string& message);
/// Begins the line with the game time.
void LogInfo(const std::string& message);
/// Warns once for each id, even while logging is disabled.
void WarnOnce(const std::string& message, std::int32_t id);
/// Warns that the player needs a playlist for the operation.
void LogPlaylistWarning(std::string_view playerName, std::string_view operation);
/// Returns whether the scene has exactly one playlist player. If not, logs an error that names the operation.
bool ValidateSingleMatch(std::size_t playerCount, std::string_view operation);

/// Returns the name as messages show it.
std::string Quoted(std::string_view name);

}
