#pragma once
#include "base/Bytes.h"
#include "base/Result.h"
#include <filesystem>
#include <span>
#include <string_view>
#include <vector>

/// Files as the game touches them. A failure says in a sentence what is wrong with which file, and carries the caller's status.
/// Nothing throws, apart from FindFiles.
namespace game::FileOps {

/// Statuses of plain housekeeping.
inline constexpr std::uint8_t FileStatus = 2;

Result<Bytes> ReadFile(const std::filesystem::path& file, std::uint8_t status);
/// Makes missing folders. An earlier file is replaced at the very end, and stays whole when something fails.
Outcome WriteFile(const std::filesystem::path& file, std::span<const std::uint8_t> bytes, std::uint8_t status);
/// As WriteFile does.
Outcome CopyFile(const std::filesystem::path& source, const std::filesystem::path& destination, std::uint8_t status);
/// A file that doesn't exist is deleted already; a write-protected one stays.
Outcome DeleteFile(const std::filesystem::path& file, std::uint8_t status);
Outcome DeleteDirectory(const std::filesystem::path& directory, bool recursive, std::uint8_t status);
/// False for a directory.
Result<bool> FileExists(const std::filesystem::path& file, std::uint8_t status);

enum class Depth : std::uint8_t { ThisDirectory, AllBelow };
/// In the order of their names; none when the directory can't be listed. Without a pattern all files.
std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& directory, std::string_view pattern = {});
/// The same, but throws when the directory can't be listed.
std::vector<std::filesystem::path> FindFiles(const std::filesystem::path& directory, std::string_view pattern, Depth depth);

}
