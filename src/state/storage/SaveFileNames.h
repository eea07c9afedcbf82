#pragma once
#include "core/values/Timestamp.h"
#include "persistence/files/FileName.h"
#include <string_view>

namespace game::SaveFileNames {

/// The saved game of a slot, in the slot's folder.
inline constexpr std::string_view SavedGame = "Game";

enum class ExportKind : std::uint8_t { Tank, DiveSite };

/// Returns the name that is proposed for a file that the player exports: the title, the local date and the time of day.
/// An empty title is replaced by a default one, and whatever a file name must not contain by an underscore.
FileName Build(ExportKind kind, std::string_view title, Timestamp now);

}
