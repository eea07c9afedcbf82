#pragma once
#include "persistence/files/FileStore.h"

namespace game {

/// Stores values by name that are not serializable themselves, converting each to and from a serializable item.
/// `Kind` defines the conversion and may hold settings; BytesKind is the simplest example. Operations never throw.
template <class Kind> class ValueStore final : public virtual Shared {
public:
    using Value = typename Kind::Value;
    using Item = typename Kind::Item;
    using Loaded = LoadResult<Value>;

    ValueStore(ServiceContainer& context, StreamMode mode, StoragePath path = StoragePath(StorageRoot::PersistentData), Kind kind = {})
        : context_(context), kind_(std::move(kind)), files_(New<FileStore>(context, mode, std::move(path))) {}
    const StoragePath& Path() const { return files_->Path(); }
    StreamMode Mode() const { return files_->Mode(); }
    static FileName ToFileName(const std::string& name) { return {name, std::string(Kind::Extension)}; }

    SaveResult Save(const Value& value, const std::string& name) {
        auto item = AttemptValue(ToStatus(Item::Failure), [&] { return kind_.ToItem(context_, value); });
        if (!item) return {SaveStatus::NotConverted, item.GetOutcome()};
        return files_->Save(item.Value(), ToFileName(name));
    }
    Loaded Load(const std::string& name) const {
        auto loaded = files_->template Load<Item>(ToFileName(name));
        if (!loaded.value) return {loaded.code, {}, loaded.outcome};
        auto value = AttemptValue(ToStatus(Item::Failure), [&] { return kind_.ToValue(context_, *std::move(loaded.value)); });
        if (!value) return {LoadStatus::ReadFailed, {}, value.GetOutcome()};
        return {loaded.code, std::move(value).Value()};
    }
    Ref<AsyncResult<SaveResult>> SaveAsync(Value value, std::string name) {
        auto work = [self = Ref<ValueStore>(this), value = std::move(value), name = std::move(name)](auto reply) {
            reply(self->Save(value, name));
        };
        return StartStoreJob<SaveResult>(context_, std::move(work));
    }
    Ref<AsyncResult<Loaded>> LoadAsync(std::string name) {
        auto work = [self = Ref<ValueStore>(this), name = std::move(name)](auto reply) { reply(self->Load(name)); };
        return StartStoreJob<Loaded>(context_, std::move(work));
    }

    Result<bool> Exists(const std::string& name) const { return files_->Exists(ToFileName(name), ToStatus(Item::Failure)); }
    Outcome Delete(const std::string& name) { return files_->Delete(ToFileName(name), ToStatus(Item::Failure)); }
    /// Deletes all values of this kind except those named. A non-empty `pattern` selects the files instead of the kind's extension.
    /// Fails when the store's directory is a storage root, which holds other files too.
    Outcome DeleteAllExcept(const std::vector<std::string>& names, const std::string& pattern = {}) {
        if (Path().segments.empty())
            return Outcome::FromMessage("Files can't be deleted in bulk from a shared folder.", ToStatus(Item::Failure));
        std::vector<FileName> kept;
        for (auto& name : names) kept.push_back(ToFileName(name));
        return Path().DeleteFilesExcept(context_, kept, pattern.empty() ? FileName::SearchPattern(Kind::Extension) : pattern);
    }

private:
    ServiceContainer& context_;
    Kind kind_;
    Ref<FileStore> files_;
};

}
