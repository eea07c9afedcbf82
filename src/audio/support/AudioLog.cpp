/*
 * Filters the audio system's messages by the manager's settings before they reach the engine's
 * log. Most functions ask `IsEnabled` first; `WarnOnce` goes past it and needs only the manager,
 * which remembers the ids.
 */
#include "audio/support/AudioLog.h"
#include "audio/AudioManager.h"
#include "audio/voices/SoundGroup.h"
#include "base/StoredText.h"
#include "engine/scene/Time.h"
#include "engine/system/Debug.h"

namespace game::AudioLog {

bool IsEnabled() {
    auto manager = AudioManager::GetInstance();
    return manager && !manager->settings.loggingDisabled;
}

bool ShouldLogSound(const SoundGroup* group) {
    // `IsEnabled` also proves that there is a manager, which the next line relies on when it reads
    // the settings.
    if (AudioManager::IsStartingUp() || !IsEnabled()) return false;
    return (engine::Alive(group) && group->loggingEnabled) || AudioManager::GetInstance()->settings.logAllPlays;
}

void LogError(const std::string& message) {
    if (IsEnabled()) engine::Debug::LogError(message);
}

void LogWarning(const std::string& message) {
    if (IsEnabled()) engine::Debug::LogWarning(message);
}

void LogInfo(const std::string& message) {
    if (IsEnabled()) engine::Debug::Log("Audio at " + StoredText::FromNumber(engine::Time::Now()) + " s: " + message);
}

void WarnOnce(const std::string& message, std::int32_t id) {
    auto manager = AudioManager::GetInstance();
    // Messages that share an id count as one: only the first is logged. Without a manager, nothing
    // is logged or remembered.
    if (!manager || manager->warnedIds.Contains(id)) return;
    manager->warnedIds.Add(id);
    engine::Debug::LogWarning(message);
}

void LogPlaylistWarning(std::string_view playerName, std::string_view operation) {
    LogWarning("The playlist player " + Quoted(playerName) + " has no playlist, so " + std::string(operation) + " does nothing.");
}

bool ValidateSingleMatch(std::size_t playerCount, std::string_view operation) {
    // The result depends on the count alone, so callers can rely on it even while logging is
    // disabled.
    if (playerCount == 1) return true;
    auto problem = playerCount == 0 ? " found no playlist player." : " found more than one playlist player and needs the name of one.";
    LogError(std::string(operation) + problem);
    return false;
}

std::string Quoted(std::string_view name) { return '"' + std::string(name) + '"'; }

}
