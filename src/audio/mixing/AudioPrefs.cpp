/*
 * Keeps the player's volumes and mutes as entries in the current world's `PlayerPrefs`, and hands
 * saved values on to the manager's levels and buses. A master value goes through `Save`, which
 * writes or deletes its entry, and then `Apply`, which reads the entry back and calls the matching
 * setter. Bus and group volumes have one entry per name. Since the entries can't be listed by
 * prefix here, two further entries collect the names, each closed by a separator. Volumes are
 * brought into range both when written and when read.
 */
#include "audio/mixing/AudioPrefs.h"
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/AudioLevels.h"
#include "engine/scene/World.h"
#include <cmath>

namespace game::AudioPrefs {

namespace {
/// A value of the manager, and where it is stored.
template <class T> struct MasterValue {
    const char* key;
    // The setter that receives the saved value. Pairing it with the key lets one `Save` and one
    // `Apply` serve volumes and mutes alike.
    void (AudioLevels::*apply)(T);
};
constexpr MasterValue<float> MasterVolume{"Audio.MasterVolume", &AudioLevels::SetMasterVolume};
constexpr MasterValue<bool> MasterMuted{"Audio.MasterMuted", &AudioLevels::SetMasterMuted};
constexpr MasterValue<float> PlaylistVolume{"Audio.PlaylistVolume", &AudioLevels::SetPlaylistMasterVolume};
constexpr MasterValue<bool> PlaylistsMuted{"Audio.PlaylistsMuted", &AudioLevels::SetPlaylistsMuted};
constexpr auto BusNamesKey = "Audio.BusNames";
constexpr auto GroupNamesKey = "Audio.GroupNames";
constexpr float FullVolume = 1;

engine::PlayerPrefs& Prefs() { return engine::World::Current().playerPrefs; }

// Turns 1.7 into 1 and -0.2 into 0. The test for NaN comes first because comparisons with NaN are
// false, so clamping can't be relied on to catch it.
float ValidVolume(float volume) { return std::isnan(volume) ? FullVolume : Clamp01(volume); }

void Write(const std::string& key, float volume) { Prefs().SetFloat(key, ValidVolume(volume)); }
void Write(const std::string& key, bool muted) { Prefs().SetInt(key, muted); }

// An absent key gives an empty result, which keeps "never chosen" apart from a saved 0 or false.
template <class T> std::optional<T> Read(const std::string& key) {
    if (!Prefs().HasKey(key)) return {};
    if constexpr (std::same_as<T, bool>) return Prefs().GetInt(key) != 0;
    else return ValidVolume(Prefs().GetFloat(key, FullVolume));
}

template <class T> void Apply(const MasterValue<T>& value) {
    auto manager = AudioManager::GetInstanceSilently();
    auto saved = Read<T>(value.key);
    if (manager && saved) (manager->Levels().*value.apply)(*saved);
}

// An empty `chosen` deletes the entry, so `Apply` then finds nothing to pass on.
template <class T> void Save(const MasterValue<T>& value, std::optional<T> chosen) {
    if (chosen) Write(value.key, *chosen);
    else Prefs().DeleteKey(value.key);
    // Reads the stored value back, so the manager gets the corrected one: saving 1.5 stores 1 and
    // applies 1.
    Apply(value);
}

// Reading has a side effect: an absent list is stored as a single separator. Every name added
// later thus has a separator before it, as the search in `AddName` needs.
std::string ReadNames(const std::string& key) {
    std::string noNames(1, NameSeparator);
    if (!Prefs().HasKey(key)) Prefs().SetString(key, noNames);
    return Prefs().GetString(key, noNames);
}

void AddName(const std::string& key, std::string_view name) {
    auto names = ReadNames(key);
    auto item = std::string(name) + NameSeparator;
    // Searching with both separators matches whole names only: "Loop" isn't found in ";Loops;".
    // Adding "Loops" to ";Effects;" gives ";Effects;Loops;".
    if (names.find(NameSeparator + item) == std::string::npos) Prefs().SetString(key, names + item);
}
}

std::optional<float> GetSavedMasterVolume() { return Read<float>(MasterVolume.key); }
std::optional<bool> GetSavedMasterMuted() { return Read<bool>(MasterMuted.key); }
std::optional<float> GetSavedPlaylistMasterVolume() { return Read<float>(PlaylistVolume.key); }
std::optional<bool> GetSavedPlaylistsMuted() { return Read<bool>(PlaylistsMuted.key); }
std::optional<float> GetSavedBusVolume(std::string_view busName) { return Read<float>(GetBusVolumeKey(busName)); }
std::optional<float> GetSavedGroupVolume(std::string_view groupName) { return Read<float>(GetGroupVolumeKey(groupName)); }

void SaveMasterVolume(std::optional<float> volume) { Save(MasterVolume, volume); }
void SaveMasterMuted(std::optional<bool> muted) { Save(MasterMuted, muted); }
void SavePlaylistMasterVolume(std::optional<float> volume) { Save(PlaylistVolume, volume); }
void SavePlaylistsMuted(std::optional<bool> muted) { Save(PlaylistsMuted, muted); }

void SaveBusVolume(std::string_view busName, float volume) {
    // The volume is stored even without a manager or a bus of this name.
    Write(GetBusVolumeKey(busName), volume);
    auto manager = AudioManager::GetInstanceSilently();
    if (!manager) return;
    if (auto bus = manager->Buses().FindBus(busName)) manager->Buses().SetBusVolume(*bus, ValidVolume(volume));
    AddName(BusNamesKey, busName);
}

void SaveGroupVolume(std::string_view groupName, float volume) {
    auto manager = AudioManager::GetInstanceSilently();
    // The entry is looked up before the key is built, so that "effects" is saved under the name of
    // the registered group "Effects". Without an entry the name is used as given.
    auto entry = manager ? manager->Groups().GetGroupEntry(groupName) : nullptr;
    // groups are found in any letter case, but keys are not
    if (entry) groupName = entry->name;
    Write(GetGroupVolumeKey(groupName), volume);
    if (entry) manager->Levels().SetGroupVolume(groupName, ValidVolume(volume));
    if (manager) AddName(GroupNamesKey, groupName);
}

void ApplySaved() {
    Apply(MasterVolume);
    Apply(MasterMuted);
    Apply(PlaylistVolume);
    Apply(PlaylistsMuted);
}

std::string GetBusVolumeKey(std::string_view busName) { return "Audio.BusVolume." + std::string(busName); }
std::string GetGroupVolumeKey(std::string_view groupName) { return "Audio.GroupVolume." + std::string(groupName); }

std::string GetSavedBusNames() { return ReadNames(BusNamesKey); }
std::string GetSavedGroupNames() { return ReadNames(GroupNamesKey); }
// Replaces the whole list. The new text must keep the form that `AddName` searches, with a
// separator at both ends.
void SetSavedBusNames(const std::string& names) { Prefs().SetString(BusNamesKey, names); }
void SetSavedGroupNames(const std::string& names) { Prefs().SetString(GroupNamesKey, names); }

}
