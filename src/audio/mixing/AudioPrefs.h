#pragma once
#include <optional>
#include <string>
#include <string_view>

/// The player's volumes and mutes, kept between runs. A getter returns nothing for what the player never chose. Saving also applies the
/// value to the manager, if there is one. Volumes are brought into 0 to 1, and one that is no number counts as 1.
namespace game::AudioPrefs {

std::optional<float> GetSavedMasterVolume();
std::optional<bool> GetSavedMasterMuted();
std::optional<float> GetSavedPlaylistMasterVolume();
std::optional<bool> GetSavedPlaylistsMuted();
std::optional<float> GetSavedBusVolume(std::string_view busName);
std::optional<float> GetSavedGroupVolume(std::string_view groupName);

// Saving nothing forgets the choice, and leaves the manager as it is.
void SaveMasterVolume(std::optional<float> volume);
void SaveMasterMuted(std::optional<bool> muted);
void SavePlaylistMasterVolume(std::optional<float> volume);
void SavePlaylistsMuted(std::optional<bool> muted);
// While a manager exists, these also add the name to its list.
void SaveBusVolume(std::string_view busName, float volume);
void SaveGroupVolume(std::string_view groupName, float volume);

/// Applies the four saved master values to the manager.
void ApplySaved();

std::string GetBusVolumeKey(std::string_view busName);
std::string GetGroupVolumeKey(std::string_view groupName);

/// The names that have a saved volume, each between separators: ";Effects;Loops;".
inline constexpr char NameSeparator = ';';
std::string GetSavedBusNames();
std::string GetSavedGroupNames();
void SetSavedBusNames(const std::string& names);
void SetSavedGroupNames(const std::string& names);

}
