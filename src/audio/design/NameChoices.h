#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace game {
class AudioManager;
}

/// What a designer's tool offers where a sound group, a bus, a playlist or an event is chosen by name.
/// The choices begin with `Other` and a text that means none.
namespace game::NameChoices {

/// The designer types a name.
inline constexpr std::string_view Other = "(another name)";
inline constexpr std::string_view NoPlaylist = "(no playlist)";

using Names = std::vector<std::string>;

/// `Other` and `AudioNames::None`.
Names GetFixedNameChoices();
Names GetBusNameChoices(const AudioManager& manager);
Names GetPlaylistNameChoices(const AudioManager& manager);
Names GetCustomEventNameChoices(const AudioManager& manager);
/// Sorted; with the groups that the scene's `RuntimeGroupCreator`s describe.
Names GetGroupNameChoices(const AudioManager& manager);

// Without the first two choices.
Names GetPlaylistNames(const AudioManager& manager);
Names GetCustomEventNames(const AudioManager& manager);

}
