#include "persistence/files/FileStore.h"
#include "base/FileReplacement.h"
#include <mutex>

namespace game {

namespace fs = std::filesystem;

/// Serializes the saves and deletions of all stores: a second save of a file waits for the first instead of failing on its lock.
static std::mutex writeMutex;

std::vector<fs::path> FileStore::Generations(const FileName& name) const {
    std::vector<fs::path> files = {path_.GetFilePath(context_, name)};
    if (backups_ == BackupPolicy::TwoBackups)
        for (auto extension : {BackupExtension, OlderBackupExtension})
            files.push_back(path_.GetFilePath(context_, name.AppendExtension(extension)));
    return files;
}

/// Returns the path that holds the previous version of `main` during a save, until it becomes the newer backup.
static fs::path PendingBackupPath(fs::path main) { return main += ".prev"; }

/// Returns the file's name as backup `number`.
static FileName KeptName(const FileName& name, int number) { return {name.name + ".kept" + std::to_string(number), name.extension}; }

/// Prefers a hard link, which needs neither disk space nor the right to read, and copies on file systems that have none.
/// The two files stay independent, because a save replaces its file and never writes into it.
static Outcome Duplicate(const fs::path& file, const fs::path& duplicate, std::uint8_t status) {
    std::error_code error;
    fs::remove(duplicate, error);
    fs::create_hard_link(file, duplicate, error);
    return error ? FileOps::CopyFile(file, duplicate, status) : Outcome::Success();
}

namespace {

/// One save of a file with two backups.
struct RotatingSave {
    fs::path main, backup, olderBackup;
    std::uint8_t status;
    std::function<Outcome(const Bytes&)> decode;

    SaveResult Run(const Bytes& bytes) const {
        if (!Exists(main)) return WriteMain(bytes);
        if (auto writable = CheckWritable(olderBackup); Exists(backup) && !writable) return {SaveStatus::OlderBackupFailed, writable};
        if (auto writable = CheckWritable(backup); !writable) return {SaveStatus::BackupFailed, writable};

        auto pending = PendingBackupPath(main);
        if (auto kept = TryTwice([&] { return Duplicate(main, pending, status); }); !kept) return {SaveStatus::BackupFailed, kept};
        auto result = WriteMain(bytes);
        if (result.outcome) result = Rotate(pending);
        std::error_code ignored;
        fs::remove(pending, ignored);
        return result;
    }

    SaveResult WriteMain(const Bytes& bytes) const {
        auto written = TryTwice([&] { return FileOps::WriteFile(main, bytes, status); });
        return {written ? SaveStatus::Saved : SaveStatus::WriteFailed, written};
    }

    SaveResult Rotate(const fs::path& pending) const {
        if (Exists(backup))
            if (auto moved = Move(backup, olderBackup); !moved) return {SaveStatus::OlderBackupFailed, moved};
        auto moved = Move(pending, backup);
        return {moved ? SaveStatus::Saved : SaveStatus::BackupFailed, moved};
    }

    /// Repeats a failed step once. On a full disk it first deletes the older backup, unless that may be the only loadable version.
    Outcome TryTwice(const std::function<Outcome()>& step) const {
        auto first = step();
        if (first) return first;
        if (first.Kind() == ErrorKind::DiskFull && (IsLoadable(main) || IsLoadable(backup))) (void)FileOps::DeleteFile(olderBackup, status);
        return step();
    }

    bool Exists(const fs::path& file) const { return FileOps::FileExists(file, status).ValueOr(false); }
    bool IsLoadable(const fs::path& file) const {
        auto bytes = FileOps::ReadFile(file, status);
        return bytes && decode(bytes.Value());
    }
    Outcome CheckWritable(const fs::path& file) const {
        return FileOps::Try(file, status, [&] { RequireWritable(file); });
    }
    Outcome Move(const fs::path& from, const fs::path& to) const {
        return FileOps::Try(to, status, [&] { fs::rename(from, to); });
    }
};

}

SaveResult FileStore::SaveBytes(const FileName& name, const Bytes& bytes, std::uint8_t status, const Decoder& decode) {
    std::lock_guard lock(writeMutex);
    auto found = AttemptValue(status, [&] { return Generations(name); });
    if (!found) return {SaveStatus::WriteFailed, found.GetOutcome()};
    auto& files = found.Value();
    if (backups_ == BackupPolicy::TwoBackups)
        return RotatingSave{.main = files[0], .backup = files[1], .olderBackup = files[2], .status = status, .decode = decode}.Run(bytes);

    auto written = FileOps::WriteFile(files[0], bytes, status);
    if (!written) written = FileOps::WriteFile(files[0], bytes, status);
    return {written ? SaveStatus::Saved : SaveStatus::WriteFailed, written};
}

FileStore::LoadOutcome FileStore::LoadBytes(const FileName& name, std::uint8_t status, const Decoder& decode) const {
    auto files = AttemptValue(status, [&] { return Generations(name); });
    if (!files) return {LoadStatus::ReadFailed, files.GetOutcome()};

    // the first error is the one reported; a missing file is not an error
    LoadOutcome result{LoadStatus::NothingStored, {}};
    auto fail = [&](LoadStatus code, const Outcome& outcome) {
        if (result.outcome) result = {code, outcome};
    };
    auto maxSize =
        mode_ == StreamMode::Plain ? FileOps::MaxFileSize : codec::MaxEncodedLength(DataCodecSettings::Of(context_).maxDecodedSize);
    for (auto& file : files.Value()) {
        auto bytes = FileOps::ReadFile(file, status, maxSize);
        if (!bytes) {
            if (bytes.GetOutcome().Kind() != ErrorKind::NotFound) fail(LoadStatus::ReadFailed, bytes.GetOutcome());
            continue;
        }
        if (bytes.Value().empty()) continue;
        auto decoded = decode(bytes.Value());
        if (decoded) return {LoadStatus(std::uint8_t(LoadStatus::Loaded) + (&file - files.Value().data())), {}};
        if (decoded.IsMainThreadRefusal()) return {LoadStatus::Undecodable, decoded};
        fail(LoadStatus::Undecodable, decoded);
    }
    return result;
}

Result<bool> FileStore::Exists(const FileName& name, std::uint8_t status) const {
    auto file = AttemptValue(status, [&] { return path_.GetFilePath(context_, name); });
    return file ? FileOps::FileExists(file.Value(), status) : file.GetOutcome();
}

Outcome FileStore::SetAside(const FileName& name, std::uint8_t status) {
    std::lock_guard lock(writeMutex);
    return Attempt(status, [&] {
        auto exists = [&](const fs::path& file) { return FileOps::FileExists(file, status).Value(); };
        auto keptAs = [&](int number) { return Generations(KeptName(name, number)); };
        int number = 1;
        while (std::ranges::any_of(keptAs(number), exists)) ++number;
        auto files = Generations(name);
        auto copies = keptAs(number);
        for (std::size_t i = 0; i < files.size(); ++i) {
            if (exists(files[i])) Duplicate(files[i], copies[i], status).ThrowIfFailed();
        }
    });
}

Result<bool> FileStore::WasSetAside(const FileName& name, std::uint8_t status) const {
    auto exists = [&](const fs::path& file) { return FileOps::FileExists(file, status).Value(); };
    return AttemptValue(status, [&] { return std::ranges::any_of(Generations(KeptName(name, 1)), exists); });
}

Outcome FileStore::Delete(const FileName& name, std::uint8_t status) {
    std::lock_guard lock(writeMutex);
    return Attempt(status, [&] {
        auto files = Generations(name);
        if (backups_ == BackupPolicy::TwoBackups) files.push_back(PendingBackupPath(files.front()));
        for (auto& file : files) {
            FileOps::DeleteFile(file, status).ThrowIfFailed();
            FileOps::DeleteFile(FileReplacement::TemporaryPath(file), status).ThrowIfFailed();
        }
    });
}

}
