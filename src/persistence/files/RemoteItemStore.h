#pragma once
#include "persistence/files/FileName.h"
#include "persistence/files/IRemoteStorage.h"
#include "persistence/streams/Serializer.h"
#include <memory>

namespace game {

/// Keeps whole objects on the game's web service, each owner's apart. Objects become bytes on a pool thread; requests leave from the main thread.
class RemoteItemStore final : public virtual Shared {
public:
    /// The owner is an identity in its text form.
    RemoteItemStore(ServiceContainer& context, StreamMode mode, std::string owner) : context_(context), owner_(std::move(owner)), mode_(mode) {}
    const std::string& Owner() const { return owner_; }

    template <SerializableObject T> Ref<AsyncResult<SaveResult>> SaveAsync(T item, const FileName& name) {
        return StartStoreJob<SaveResult>(context_, [self = Ref<RemoteItemStore>(this), item = std::move(item), key = name.ToString()](auto reply) {
            auto bytes = Serializer(self->context_, self->mode_).SerializeToBytes(item);
            if (!bytes || bytes.Value().empty()) return reply({SaveStatus::NothingToWrite, bytes.GetOutcome()});
            self->Upload(key, std::make_shared<Bytes>(std::move(bytes).Value()), T::FailureCode, 2, std::move(reply));
        });
    }
    template <SerializableObject T> Ref<AsyncResult<LoadResult<T>>> LoadAsync(const FileName& name) {
        return StartStoreJob<LoadResult<T>>(context_, [self = Ref<RemoteItemStore>(this), key = name.ToString()](auto reply) {
            self->Download(key, T::FailureCode, [self, reply](Result<Bytes> bytes) {
                if (!bytes) return reply({LoadStatus::ReadFailed, {}, bytes.GetOutcome()});
                if (bytes.Value().empty()) return reply({LoadStatus::NothingStored});
                auto item = Serializer(self->context_, self->mode_).template DeserializeFromBytes<T>(bytes.Value());
                if (!item) return reply({LoadStatus::Undecodable, {}, item.GetOutcome()});
                reply({LoadStatus::Loaded, std::move(item).Value()});
            });
        });
    }

    /// How many bytes would be sent. Throws when the item can't be stored.
    template <SerializableObject T> std::size_t GetSerializedSize(const T& item) const {
        return Serializer(context_, mode_).SerializeToBytes(item).Value().size();
    }

private:
    void Upload(std::string key, std::shared_ptr<const Bytes> bytes, std::uint8_t status, int attempts, Reply<SaveResult> reply);
    void Download(std::string key, std::uint8_t status, Reply<Result<Bytes>> reply);

    ServiceContainer& context_;
    std::string owner_;
    StreamMode mode_;
};

}
