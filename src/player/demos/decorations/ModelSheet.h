#pragma once
#include <filesystem>
#include <span>
#include <string>

namespace game {

/// The models in one row of the sheet.
inline constexpr int ModelsInRow = 3;

/// Draws three variants of each of the library's models, side by side and in reading order, into a PNG file. Requires a world.
void WriteModelSheet(std::span<const std::string> keys, const std::filesystem::path& path);

}
