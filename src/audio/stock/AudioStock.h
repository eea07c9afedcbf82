#pragma once
#include <string_view>

/// The sounds and the music that come with the game.
namespace game::AudioStock {

inline constexpr std::string_view EffectsBus = "Effects";
inline constexpr std::string_view AmbienceBus = "Ambience";

/// Puts an audio manager into the scene, unless it has one: with a group for each `SoundId`, the two buses, the stock playlist and a
/// playlist player that waits to be started. A clip is computed when it is first played. Also registers the `AudioTemplates`.
void AddToScene();

}
