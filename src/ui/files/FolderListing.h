#pragma once
#include "base/Result.h"
#include "persistence/files/FileName.h"
#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace game {

struct FolderEntry {
    std::string name;
    bool isFolder = false;
    bool operator==(const FolderEntry&) const = default;
};

namespace FolderListing {

/// Returns the folders, then the files, each sorted by name. Hidden ones are left out, and so are files with another extension than the
/// given ones; without any, all files are listed. Fails if the folder can't be read.
Result<std::vector<FolderEntry>> Read(const std::filesystem::path& folder, std::span<const std::string_view> extensions = {});

/// Returns whether the name ends with one of the extensions, in upper or lower case. Without any, each name does.
bool HasExtension(std::string_view name, std::span<const std::string_view> extensions);

/// Returns the folder, or the nearest one above it that exists.
std::filesystem::path NearestFolder(std::filesystem::path folder);

/// Returns the name, or one with a number behind it that no file in the folder has yet: "Tank", "Tank 2".
std::string FreeName(const std::filesystem::path& folder, const FileName& name);

}

}

template <> struct std::hash<game::FolderEntry> {
    std::size_t operator()(const game::FolderEntry& entry) const { return std::hash<std::string>()(entry.name); }
};
