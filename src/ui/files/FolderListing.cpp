/*
 * Lists folders for the file browser and finds folders and file names that can be used.
 * `ReadSorted` may throw, which `Read` turns into an outcome, while `NearestFolder` and `FreeName`
 * ignore errors and treat what they can't examine as absent. Extensions and sorting both go by
 * `FileName::Key`, not by the name as written.
 */
#include "ui/files/FolderListing.h"
#include "persistence/files/FileOps.h"
#include <algorithm>
#include <tuple>

namespace game::FolderListing {

namespace fs = std::filesystem;

namespace {

/// With the key by which it is sorted, which is computed once.
struct SortedEntry {
    FolderEntry entry;
    std::string key;
};

bool KeyHasExtension(std::string_view key, std::span<const std::string_view> extensions) {
    // The strict comparison leaves out a name that is nothing but the extension.
    auto fits = [&](std::string_view extension) { return key.size() > extension.size() && key.ends_with(extension); };
    return extensions.empty() || std::ranges::any_of(extensions, fits);
}

std::vector<FolderEntry> ReadSorted(const fs::path& folder, std::span<const std::string_view> extensions) {
    std::vector<SortedEntry> found;
    for (auto& item : fs::directory_iterator(folder)) {
        auto name = item.path().filename().string();
        std::error_code ignored;   // a link may lead nowhere
        const bool isFolder = item.is_directory(ignored);
        if (name.starts_with('.') || (!isFolder && !item.is_regular_file(ignored))) continue;
        auto key = FileName::Key(name);
        if (isFolder || KeyHasExtension(key, extensions)) found.push_back({{std::move(name), isFolder}, std::move(key)});
    }
    std::ranges::sort(found, [](auto& a, auto& b) {
        if (a.entry.isFolder != b.entry.isFolder) return a.entry.isFolder;
        // Names with equal keys are ordered by the name itself, as the sort isn't stable.
        return std::tie(a.key, a.entry.name) < std::tie(b.key, b.entry.name);
    });
    std::vector<FolderEntry> entries;
    entries.reserve(found.size());
    for (auto& item : found) entries.push_back(std::move(item.entry));
    return entries;
}

}

Result<std::vector<FolderEntry>> Read(const fs::path& folder, std::span<const std::string_view> extensions) {
    std::vector<FolderEntry> entries;
    auto outcome = FileOps::Try(folder, FileOps::FileStatus, [&] { entries = ReadSorted(folder, extensions); });
    if (!outcome) return outcome;
    return entries;
}

bool HasExtension(std::string_view name, std::span<const std::string_view> extensions) {
    return KeyHasExtension(FileName::Key(name), extensions);
}

// If only "/a" exists, "/a/b/c" ends at "/a". The root has no relative path, which stops the loop;
// a relative path that runs empty becomes "/".
fs::path NearestFolder(fs::path folder) {
    std::error_code ignored;
    while (folder.has_relative_path() && !fs::is_directory(folder, ignored)) folder = folder.parent_path();
    return folder.empty() ? "/" : folder;
}

std::string FreeName(const fs::path& folder, const FileName& name) {
    std::error_code ignored;
    auto free = name;
    // Each try starts from the original name: with "Tank" and "Tank 2" taken, the next is "Tank
    // 3".
    for (int number = 2; fs::exists(folder / free.ToString(), ignored); ++number) free.name = name.name + " " + std::to_string(number);
    return free.ToString();
}

}
