#pragma once
#include <cstdint>
#include <filesystem>
#include <span>

namespace game {

/// A new file, written beside the one whose place it takes once it is whole and on the disk.
/// Until then, and after any failure, the old file is as it was. Others can't replace the same file meanwhile.
/// Every operation throws std::system_error.
class FileReplacement {
public:
    /// Makes missing folders. Fails for a write-protected file and for one that somebody else is replacing.
    explicit FileReplacement(std::filesystem::path target);
    FileReplacement(const FileReplacement&) = delete;
    FileReplacement& operator=(const FileReplacement&) = delete;
    ~FileReplacement();

    void Write(std::span<const std::uint8_t> bytes);
    void Commit();

private:
    std::filesystem::path target_, beside_;
    int file_ = -1;
};

/// Throws std::system_error for a file that says it may not be written: the system would let its owner replace or delete it all the same.
void RequireWritable(const std::filesystem::path& file);

}
