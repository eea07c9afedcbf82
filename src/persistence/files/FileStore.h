#pragma once
#include "persistence/files/StoragePath.h"
#include "persistence/files/StoreJob.h"
#include "persistence/streams/Serializer.h"

namespace game {

enum class BackupPolicy : std::uint8_t {
    None,
    TwoBackups   ///< saving keeps the two previous versions of a file, and loading falls back to them
};

/// Stores objects as files in one directory. Operations never throw; a failure has the object's `Failure` as its status.
/// Thread-safe.
class FileStore final : public virtual Shared {
public:
    static constexpr std::string_view BackupExtension = "bak", OlderBackupExtension = "bak2";

    FileStore(ServiceContainer& context, StreamMode mode, StoragePath path, BackupPolicy backups = BackupPolicy::None)
        : context_(context), path_(std::move(path)), mode_(mode), backups_(backups) {}
    ServiceContainer& Context() const { return context_; }
    const StoragePath& Path() const { return path_; }
    StreamMode Mode() const { return mode_; }

    /// Writes the new file first and rotates the backups only afterwards, so a failure never loses the newest loadable version.
    /// On a full disk the older backup is deleted to make room, provided that a newer version still loads.
    template <SerializableObject T> SaveResult Save(const T& item, const FileName& name) {
        auto bytes = Serializer(context_, mode_).SerializeToBytes(item);
        if (!bytes || bytes.Value().empty()) return {SaveStatus::NothingToWrite, bytes.GetOutcome()};
        auto decode = [&](const Bytes& stored) { return Serializer(context_, mode_).DeserializeFromBytes<T>(stored).GetOutcome(); };
        return SaveBytes(name, bytes.Value(), ToStatus(T::Failure), decode);
    }
    template <SerializableObject T> LoadResult<T> Load(const FileName& name) const {
        std::optional<T> item;
        auto [code, outcome] = LoadBytes(name, ToStatus(T::Failure), [&](const Bytes& bytes) -> Outcome {
            auto read = Serializer(context_, mode_).DeserializeFromBytes<T>(bytes);
            if (!read) return read.GetOutcome();
            item = std::move(read).Value();
            return {};
        });
        return {code, std::move(item), std::move(outcome)};
    }
    template <SerializableObject T> Ref<AsyncResult<SaveResult>> SaveAsync(T item, FileName name) {
        auto work = [self = Ref<FileStore>(this), item = std::move(item), name = std::move(name)](auto reply) {
            reply(self->Save(item, name));
        };
        return StartStoreJob<SaveResult>(context_, std::move(work));
    }
    template <SerializableObject T> Ref<AsyncResult<LoadResult<T>>> LoadAsync(FileName name) {
        auto work = [self = Ref<FileStore>(this), name = std::move(name)](auto reply) { reply(self->Load<T>(name)); };
        return StartStoreJob<LoadResult<T>>(context_, std::move(work));
    }

    /// Tests for the main file only, not for its backups.
    Result<bool> Exists(const FileName& name, std::uint8_t status) const;
    /// Deletes the file, its backups and what an interrupted save left behind. Stops at the first file that cannot be deleted.
    Outcome Delete(const FileName& name, std::uint8_t status);
    /// Copies the file and its backups to unused names ("Game.kept1.dat"), where no later save replaces them.
    Outcome SetAside(const FileName& name, std::uint8_t status);
    /// Returns whether the first files that were set aside under this name are still there.
    Result<bool> WasSetAside(const FileName& name, std::uint8_t status) const;

private:
    using Decoder = std::function<Outcome(const Bytes&)>;
    struct LoadOutcome {
        LoadStatus code;
        Outcome outcome;
    };
    /// Returns the path of the main file, then those of its backups from newest to oldest.
    std::vector<std::filesystem::path> Generations(const FileName& name) const;
    SaveResult SaveBytes(const FileName& name, const Bytes& bytes, std::uint8_t status, const Decoder& decode);
    LoadOutcome LoadBytes(const FileName& name, std::uint8_t status, const Decoder& decode) const;

    ServiceContainer& context_;
    StoragePath path_;
    StreamMode mode_;
    BackupPolicy backups_;
};

}
