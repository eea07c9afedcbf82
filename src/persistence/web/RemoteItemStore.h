/*
 * Saves and loads objects as serialized bytes on the web service, under the store's owner and a
 * key made from the file name. A save serializes first and then uploads; a load sends its request
 * and deserializes in the callback, on the main thread. Jobs and callbacks hold a Ref to the store
 * and so keep it alive, but the context is a plain reference and must outlive them all.
 */
#pragma once
#include "persistence/files/FileName.h"
#include "persistence/files/StoreJob.h"
#include "persistence/streams/Serializer.h"
#include "persistence/web/WebRequests.h"

namespace game {

/// Stores objects on the game's web service, separately for each owner. Serialization runs on a pool thread.
class RemoteItemStore final : public virtual Shared {
public:
    /// `owner` is an identity in its text form.
    RemoteItemStore(ServiceContainer& context, StreamMode mode, std::string owner)
        : context_(context), owner_(std::move(owner)), mode_(mode) {}
    const std::string& Owner() const { return owner_; }

    template <SerializableObject T> Ref<AsyncResult<SaveResult>> SaveAsync(T item, const FileName& name) {
        auto work = [self = Ref<RemoteItemStore>(this), item = std::move(item), key = name.ToString()](auto reply) {
            auto bytes = Serializer(self->context_, self->mode_).SerializeToBytes(item);
            // An item that gives no bytes is not sent; if serialization failed, the outcome says
            // why.
            if (!bytes || bytes.Value().empty()) return reply({SaveStatus::NothingToWrite, bytes.GetOutcome()});
            // T's failure status becomes a number here because Upload is no template and doesn't
            // know T.
            self->Upload({self->owner_, key, std::move(bytes).Value()}, ToStatus(T::Failure), UploadAttempts, reply);
        };
        return StartStoreJob<SaveResult>(context_, std::move(work));
    }
    template <SerializableObject T> Ref<AsyncResult<LoadResult<T>>> LoadAsync(const FileName& name) {
        return StartStoreJob<LoadResult<T>>(context_, [self = Ref<RemoteItemStore>(this), key = name.ToString()](auto reply) {
            Send(self->context_, RemoteLoadRequest{self->owner_, key}, [self, reply](RemoteLoadRequest::Result stored) {
                // The error must be checked first: a failed request has empty data too and would
                // otherwise pass for NothingStored.
                if (stored.error) return reply({LoadStatus::ReadFailed, {}, Outcome::Failure(*stored.error, ToStatus(T::Failure))});
                if (stored.data.empty()) return reply({LoadStatus::NothingStored});
                auto item = Serializer(self->context_, self->mode_).template DeserializeFromBytes<T>(stored.data);
                if (!item) return reply({LoadStatus::Undecodable, {}, item.GetOutcome()});
                reply({LoadStatus::Loaded, std::move(item).Value()});
            });
        });
    }

    /// Returns the size of the item's upload in bytes. Throws when the item cannot be serialized.
    template <SerializableObject T> std::size_t GetSerializedSize(const T& item) const {
        return Serializer(context_, mode_).SerializeToBytes(item).Value().size();
    }

private:
    // The first upload and one retry.
    static constexpr int UploadAttempts = 2;

    void Upload(const RemoteSaveRequest& request, std::uint8_t failureStatus, int attempts, const Reply<SaveResult>& reply);

    ServiceContainer& context_;
    std::string owner_;
    StreamMode mode_;
};

}
