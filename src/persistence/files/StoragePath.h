#pragma once
#include "base/Bytes.h"
#include "base/Result.h"
#include "core/services/IAppServices.h"
#include "persistence/files/FileName.h"
#include "persistence/files/FileOps.h"

namespace game {

class ServiceContainer;

/// A directory, given as a root and the path segments below it.
struct StoragePath {
    StorageRoot root = StorageRoot::None;
    std::vector<std::string> segments;

    /// The maximum number of segments in a stored path.
    static constexpr std::int32_t MaxKeySegments = 1024;

    StoragePath() = default;
    /// Empty segments are dropped.
    explicit StoragePath(StorageRoot root, std::vector<std::string> segments = {});
    bool operator==(const StoragePath&) const = default;

    /// True when the path has neither a root nor segments.
    bool IsEmpty() const { return root == StorageRoot::None && segments.empty(); }

    /// Resolves the path without accessing the disk. Throws when the segments lead outside the root.
    std::filesystem::path ToDirectory(const ServiceContainer& context) const;
    /// Returns the file's path. An existing file that differs only in case is preferred. Below a root the name is sanitized for every desktop
    /// system; elsewhere it stays as the player has it.
    std::filesystem::path GetFilePath(const ServiceContainer& context, const FileName& file) const;
    bool DirectoryExists(const ServiceContainer& context) const;

    /// Deletes the files with this extension, or all files when it is empty. Files that cannot be deleted are skipped.
    Outcome DeleteFiles(const ServiceContainer& context, std::string_view extension = {},
                        FileOps::Depth depth = FileOps::Depth::ThisDirectory) const;
    /// Deletes the files that match the pattern, except those in `kept`.
    Outcome DeleteFilesExcept(const ServiceContainer& context, const std::vector<FileName>& kept, std::string_view pattern) const;
    Outcome DeleteDirectory(const ServiceContainer& context, bool recursive) const;

    /// Serializes the path for storing inside other records.
    Bytes ToBytes(ServiceContainer& context) const;
    static StoragePath FromBytes(ServiceContainer& context, const Bytes& bytes);
    /// Reads the older format, which has at most one segment.
    static StoragePath FromLegacyBytes(ServiceContainer& context, const Bytes& bytes);
};

}
