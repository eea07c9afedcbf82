#pragma once
#include "base/Bytes.h"
#include "base/Result.h"
#include "core/services/IAppServices.h"
#include "persistence/files/FileName.h"
#include "persistence/files/FileOps.h"

namespace game {

class ServiceContainer;

/// A directory: where it begins, and the folders from there on.
struct StoragePath {
    StorageRoot root = StorageRoot::None;
    std::vector<std::string> segments;

    /// The most segments that a stored path may have.
    static constexpr std::int32_t MaxKeySegments = 1024;

    StoragePath() = default;
    /// Empty segments are left out.
    explicit StoragePath(StorageRoot root, std::vector<std::string> segments = {});
    bool operator==(const StoragePath&) const = default;

    /// True for a path that begins nowhere and leads nowhere.
    bool IsEmpty() const { return root == StorageRoot::None && segments.empty(); }

    /// Nothing is made or looked for. Throws when the segments lead out of the game's own directory.
    std::filesystem::path ToDirectory(const ServiceContainer& context) const;
    /// The name as every desktop system allows it. A file that is there already in other case keeps its name.
    std::filesystem::path GetFilePath(const ServiceContainer& context, const FileName& file) const;
    bool DirectoryExists(const ServiceContainer& context) const;

    /// All files without an extension; those that can't be deleted stay and are no failure.
    Outcome DeleteFiles(const ServiceContainer& context, std::string_view extension = {},
                        FileOps::Depth depth = FileOps::Depth::ThisDirectory) const;
    /// Deletes the files that match the pattern, but for those named.
    Outcome DeleteFilesExcept(const ServiceContainer& context, const std::vector<FileName>& kept, std::string_view pattern) const;
    Outcome DeleteDirectory(const ServiceContainer& context, bool recursive) const;

    /// The form in which other records store a path.
    Bytes ToBytes(ServiceContainer& context) const;
    static StoragePath FromBytes(ServiceContainer& context, const Bytes& bytes);
    /// An older form, with one segment at most.
    static StoragePath FromLegacyBytes(ServiceContainer& context, const Bytes& bytes);
};

}
