#pragma once
#include "persistence/files/FileStore.h"

namespace game {

/// A read-only store of the objects that ship with the game, in `assets/resources`. Operations never throw. Thread-safe.
class ResourceStore final : public virtual Shared {
public:
    static constexpr const char* PathPrefix = "resources";
    static constexpr const char* NotSupportedMessage = "Built-in resources are read-only.";

    /// Uses the assets of the current world. Throws when there is no world or its assets were not found.
    ResourceStore(ServiceContainer& context, StreamMode mode);

    template <SerializableObject T> LoadResult<T> Load(const FileName& name) const { return files_->Load<T>(name); }
    template <SerializableObject T> Ref<AsyncResult<LoadResult<T>>> LoadAsync(FileName name) const {
        return files_->LoadAsync<T>(std::move(name));
    }
    /// Returns true when the resource exists and is not empty.
    Result<bool> Exists(const FileName& name, std::uint8_t status) const;

    /// Always fails.
    template <SerializableObject T> SaveResult Save(const T&, const FileName&) const {
        return {SaveStatus::WriteFailed, Outcome::FromMessage(NotSupportedMessage, ToStatus(T::Failure))};
    }
    /// Always fails.
    Outcome Delete(const FileName&, std::uint8_t status) const { return Outcome::FromMessage(NotSupportedMessage, status); }

private:
    Ref<FileStore> files_;
};

}
