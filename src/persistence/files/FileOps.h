#pragma once
#include "api/kinds/FailureCode.h"
#include "base/Bytes.h"
#include "base/Result.h"
#include <filesystem>
#include <functional>
#include <limits>
#include <span>
#include <string_view>
#include <vector>

/// File operations. A failure has the caller's status and a message that names the file and the problem.
/// Only FindFiles throws.
namespace game::FileOps {

/// The failure status of file operations that concern no particular kind of object.
inline constexpr std::uint8_t FileStatus = ToStatus(FailureCode::File);

/// Runs an action on `file` and turns its exception into a failed outcome, worded like those of the operations below.
Outcome Try(const std::filesystem::path& file, std::uint8_t status, const std::function<void()>& action);

/// The size that no file of the game exceeds: stored lengths are 32-bit.
inline constexpr std::size_t MaxFileSize = std::numeric_limits<std::int32_t>::max();

/// Fails for a file of more than `maxSize` bytes, without reading it.
Result<Bytes> ReadFile(const std::filesystem::path& file, std::uint8_t status, std::size_t maxSize = MaxFileSize);
/// Creates missing directories. An existing file is replaced atomically and is unchanged after a failure.
Outcome WriteFile(const std::filesystem::path& file, std::span<const std::uint8_t> bytes, std::uint8_t status);
/// Writes the destination with the guarantees of WriteFile.
Outcome CopyFile(const std::filesystem::path& source, const std::filesystem::path& destination, std::uint8_t status);
/// Succeeds when the file does not exist; fails when it is write-protected.
Outcome DeleteFile(const std::filesystem::path& file, std::uint8_t status);
Outcome DeleteDirectory(const std::filesystem::path& directory, bool recursive, std::uint8_t status);
/// Returns false for a directory.
Result<bool> FileExists(const std::filesystem::path& file, std::uint8_t status);

enum class Depth : std::uint8_t { ThisDirectory, Recursive };
/// Returns the matching files sorted by name, or none when the directory cannot be listed. An empty pattern matches all.
std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& directory, std::string_view pattern = {});
/// Like ListFiles, but throws when the directory cannot be listed.
std::vector<std::filesystem::path> FindFiles(const std::filesystem::path& directory, std::string_view pattern, Depth depth);

}
