#include "persistence/files/FileStore.h"

namespace game {

namespace fs = std::filesystem;

/// All stores take turns at changing files: a second save of the same file waits for the first, which would refuse it otherwise.
static std::mutex turn;

std::vector<fs::path> FileStore::Generations(const FileName& name) const {
    std::vector<fs::path> files = {path_.GetFilePath(context_, name)};
    if (backups_ == BackupPolicy::TwoBackups)
        for (auto extension : {BackupExtension, OlderBackupExtension})
            files.push_back(path_.GetFilePath(context_, name.AppendExtension(extension)));
    return files;
}

/// Tries a second time. A full disk gets room first, from the file that can best be spared.
template <class Step> static Outcome TryTwice(const fs::path* spared, Step step) {
    Outcome first = step();
    if (first) return first;
    if (spared && first.Kind() == ErrorKind::DiskFull) (void)FileOps::DeleteFile(*spared, FileOps::FileStatus);
    return step();
}

SaveResult FileStore::SaveBytes(const FileName& name, const Bytes& bytes, std::uint8_t status) {
    if (backups_ == BackupPolicy::ReadOnly) return {SaveStatus::WriteFailed, Outcome::FromMessage(NotSupportedMessage, status)};
    std::lock_guard lock(turn);
    auto found = AttemptValue(status, [&] { return Generations(name); });
    if (!found) return {SaveStatus::WriteFailed, found.GetOutcome()};
    auto& files = found.Value();

    // each file moves on to the next older one before its own place is taken, the oldest first
    for (auto to = files.size() - 1; to > 0; --to) {
        auto& from = files[to - 1];
        if (!FileOps::FileExists(from, status).ValueOr(false)) continue;
        auto copied = TryTwice(&files[to], [&] { return FileOps::CopyFile(from, files[to], status); });
        if (!copied) return {to == 2 ? SaveStatus::OlderBackupFailed : SaveStatus::BackupFailed, copied};
    }
    auto written = TryTwice(files.size() > 1 ? &files.back() : nullptr, [&] { return FileOps::WriteFile(files[0], bytes, status); });
    return {written ? SaveStatus::Saved : SaveStatus::WriteFailed, written};
}

FileStore::LoadOutcome FileStore::LoadBytes(const FileName& name, std::uint8_t status,
                                            const std::function<Outcome(const Bytes&)>& decode) const {
    auto files = AttemptValue(status, [&] { return Generations(name); });
    if (!files) return {LoadStatus::ReadFailed, files.GetOutcome()};

    // the first error is the one reported; a missing file is not an error
    LoadOutcome answer{LoadStatus::NothingStored, {}};
    auto fail = [&](LoadStatus code, const Outcome& outcome) {
        if (answer.outcome) answer = {code, outcome};
    };
    for (auto& file : files.Value()) {
        auto bytes = FileOps::ReadFile(file, status);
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
    return answer;
}

Result<bool> FileStore::Exists(const FileName& name, std::uint8_t status) const {
    auto file = AttemptValue(status, [&] { return path_.GetFilePath(context_, name); });
    return file ? FileOps::FileExists(file.Value(), status) : file.GetOutcome();
}

Outcome FileStore::Delete(const FileName& name, std::uint8_t status) {
    if (backups_ == BackupPolicy::ReadOnly) return Outcome::FromMessage(NotSupportedMessage, status);
    std::lock_guard lock(turn);
    return Attempt(status, [&] {
        for (auto& file : Generations(name)) FileOps::DeleteFile(file, status).ThrowIfFailed();
    });
}

}
