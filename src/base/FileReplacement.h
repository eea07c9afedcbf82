#pragma once
#include <cstdint>
#include <filesystem>
#include <span>

namespace game {

/// Replaces a file atomically: writes a temporary file next to it, syncs it to disk and renames it over the target.
/// The target is unchanged until Commit succeeds. A lock keeps other writers from replacing the same file meanwhile.
/// All operations report failure by throwing std::system_error.
class FileReplacement {
public:
    /// Creates missing directories. Throws when the target is write-protected or another writer is replacing it.
    explicit FileReplacement(std::filesystem::path target);
    FileReplacement(const FileReplacement&) = delete;
    FileReplacement& operator=(const FileReplacement&) = delete;
    ~FileReplacement();

    void Write(std::span<const std::uint8_t> bytes);
    void Commit();

    /// Returns the path of the temporary file for `target`. A crash can leave that file behind.
    static std::filesystem::path TemporaryPath(std::filesystem::path target) { return target += ".new"; }

private:
    std::filesystem::path target_, temporary_;
    int file_ = -1;
};

/// Throws std::system_error for a write-protected file, which the system would otherwise let its owner replace or delete.
void RequireWritable(const std::filesystem::path& file);

}
