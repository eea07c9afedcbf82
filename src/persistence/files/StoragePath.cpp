/*
 * Turns a root and its segments into real paths, and searches, deletes and serializes on that
 * basis. ToDirectory is the common step: it asks the app services for the root's directory and
 * rejects segments that lead out of it, so file lookups and deletions pass through the same check.
 * ToBytes and FromBytes must keep the same field order.
 */
#include "persistence/files/StoragePath.h"
#include "base/FileNameRules.h"
#include "core/ServiceContainer.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include <unordered_set>

namespace game {

namespace fs = std::filesystem;

StoragePath::StoragePath(StorageRoot root, std::vector<std::string> segments) : root(root), segments(std::move(segments)) {
    // The parameter of the same name has been moved from, so the member needs the qualifier.
    std::erase(this->segments, "");
}

fs::path StoragePath::ToDirectory(const ServiceContainer& context) const {
    auto base = context.Resolve<IAppServices>().GetRootDirectory(root);
    fs::path relative;
    for (auto& segment : segments) {
        if (segment.find('\0') != segment.npos) throw ResultException("A folder's name is damaged.", ErrorKind::InvalidPath);
        // An absolute segment replaces everything before it, so the check for an absolute path has
        // to follow the loop.
        relative /= segment;
    }
    // a path without a root is a folder that the user chose, so it may point anywhere
    auto escapesRoot = relative.is_absolute() || (!relative.empty() && *relative.lexically_normal().begin() == "..");
    // Normalizing resolves inner steps first: a/../b becomes b and passes, while a/../../b becomes
    // ../b and is rejected.
    if (!base.empty() && escapesRoot)
        throw ResultException("“" + relative.string() + "” leads out of the game's folder.", ErrorKind::InvalidPath);
    // Joining an empty path would append a trailing separator.
    return segments.empty() ? base : base / relative;
}

fs::path StoragePath::GetFilePath(const ServiceContainer& context, const FileName& file) const {
    auto directory = ToDirectory(context);
    // A folder without a root is the player's own, and so are the names there.
    const bool isPlayers = root == StorageRoot::None;
    auto name = isPlayers ? FileNameRules::KeepInFolder(file.ToString()) : FileNameRules::Sanitize(file.ToString());
    auto path = directory / name;
    std::error_code ignored;
    // An exact match wins; only without one is the directory searched. If nothing matches there
    // either, the path is returned as requested, which suits a file yet to be created.
    if (name.empty() || fs::exists(path, ignored)) return path;
    auto key = FileName::Key(name);
    // The iterator can't open an empty path, so the working directory is named explicitly. A
    // directory that can't be opened counts as having no entries.
    for (auto& entry : fs::directory_iterator(directory.empty() ? "." : directory, ignored))
        if (FileName::Key(entry.path().filename().string()) == key) return directory / entry.path().filename();
    return path;
}

bool StoragePath::DirectoryExists(const ServiceContainer& context) const {
    return AttemptValue(FileOps::FileStatus, [&] { return fs::is_directory(ToDirectory(context)); }).ValueOr(false);
}

Outcome StoragePath::DeleteFiles(const ServiceContainer& context, std::string_view extension, FileOps::Depth depth) const {
    return Attempt(FileOps::FileStatus, [&] {
        // A failure on one file is dropped so that the rest are still tried; an invalid path still
        // fails the Outcome.
        for (auto& file : FileOps::FindFiles(ToDirectory(context), FileName::SearchPattern(extension), depth))
            (void)FileOps::DeleteFile(file, FileOps::FileStatus);
    });
}

Outcome StoragePath::DeleteFilesExcept(const ServiceContainer& context, const std::vector<FileName>& kept, std::string_view pattern) const {
    return Attempt(FileOps::FileStatus, [&] {
        std::unordered_set<std::string> keys;
        // Kept names get the sanitizing that GetFilePath applies below a root, so that they match
        // the names on disk.
        for (auto& file : kept) keys.insert(FileName::Key(FileNameRules::Sanitize(file.ToString())));
        for (auto& file : FileOps::ListFiles(ToDirectory(context), pattern))
            if (!keys.contains(FileName::Key(file.filename().string()))) (void)FileOps::DeleteFile(file, FileOps::FileStatus);
    });
}

Outcome StoragePath::DeleteDirectory(const ServiceContainer& context, bool recursive) const {
    return Attempt(FileOps::FileStatus,
                   [&] { FileOps::DeleteDirectory(ToDirectory(context), recursive, FileOps::FileStatus).ThrowIfFailed(); });
}

static constexpr std::uint8_t StoredVersion = 0;   // written, but ignored on reading

Bytes StoragePath::ToBytes(ServiceContainer& context) const {
    DataWriter writer(context);
    writer.Fields(StoredVersion, root, Limited(segments, MaxKeySegments));
    return writer.Finish();
}

StoragePath StoragePath::FromBytes(ServiceContainer& context, const Bytes& bytes) {
    DataReader reader(context, bytes);
    reader.ReadByte();
    auto root = StorageRoot(reader.ReadByte());
    return StoragePath(root, reader.ReadStringArray(MaxKeySegments));
}

StoragePath StoragePath::FromLegacyBytes(ServiceContainer& context, const Bytes& bytes) {
    DataReader reader(context, bytes);
    reader.ReadByte();
    auto root = StorageRoot(reader.ReadByte());
    // The constructor drops an empty string, which leaves the root itself.
    return StoragePath(root, {reader.ReadString()});
}

}
