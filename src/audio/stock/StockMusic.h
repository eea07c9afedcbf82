#pragma once
#include "audio/music/Playlist.h"

/// The game's own music.
namespace game::StockMusic {

inline constexpr std::string_view PlaylistName = "Aquarium";

/// Three calm pieces of about 20 seconds that cross-fade into each other. No clip is computed before it is played.
Ref<Playlist> MakePlaylist();

}
