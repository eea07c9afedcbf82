#pragma once
#include "persistence/files/StoragePath.h"
#include "persistence/files/StoreJob.h"
#include "persistence/streams/Serializer.h"

namespace game {

/// What a store does with the files that it has already.
enum class BackupPolicy : std::uint8_t {
    None,
    TwoBackups,   ///< saving keeps the two files before; loading falls back to them
    ReadOnly      ///< it refuses to save and delete
};

/// Stores objects as files in one directory. Operations never throw; a failure has the object's FailureCode as its status.
/// Thread-safe.
class FileStore final : public virtual Shared {
public:
    static constexpr std::string_view BackupExtension = "bak", OlderBackupExtension = "bak2";
    static constexpr const char* NotSupportedMessage = "Built-in resources are read-only.";

    FileStore(ServiceContainer& context, StreamMode mode, StoragePath path, BackupPolicy backups = BackupPolicy::None)
        : context_(context), path_(std::move(path)), mode_(mode), backups_(backups) {}
    ServiceContainer& Context() const { return context_; }
    const StoragePath& Path() const { return path_; }
    StreamMode Mode() const { return mode_; }

    template <SerializableObject T> SaveResult Save(const T& item, const FileName& name) {
        auto bytes = Serializer(context_, mode_).SerializeToBytes(item);
        if (!bytes || bytes.Value().empty()) return {SaveStatus::NothingToWrite, bytes.GetOutcome()};
        return SaveBytes(name, bytes.Value(), T::FailureCode);
    }
    template <SerializableObject T> LoadResult<T> Load(const FileName& name) const {
        std::optional<T> item;
        auto [code, outcome] = LoadBytes(name, T::FailureCode, [&](const Bytes& bytes) -> Outcome {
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
    /// The backups too. Ends at the first that can't be deleted.
    Outcome Delete(const FileName& name, std::uint8_t status);

private:
    struct LoadOutcome {
        LoadStatus code;
        Outcome outcome;
    };
    /// Returns the path of the main file, then those of its backups from newest to oldest.
    std::vector<std::filesystem::path> Generations(const FileName& name) const;
    SaveResult SaveBytes(const FileName& name, const Bytes& bytes, std::uint8_t status);
    LoadOutcome LoadBytes(const FileName& name, std::uint8_t status, const std::function<Outcome(const Bytes&)>& decode) const;

    ServiceContainer& context_;
    StoragePath path_;
    StreamMode mode_;
    BackupPolicy backups_;
};

}
