/*
 * Sends an item's bytes and repeats a failed upload until the attempts run out, then replies with
 * the last error.
 */
#include "persistence/web/RemoteItemStore.h"

namespace game {

void RemoteItemStore::Upload(const RemoteSaveRequest& request, std::uint8_t failureStatus, int attempts, const Reply<SaveResult>& reply) {
    Send(context_, request, [=, self = Ref<RemoteItemStore>(this)](RemoteSaveRequest::Result result) {
        if (result.succeeded) return reply({SaveStatus::Saved});
        if (attempts > 1) return self->Upload(request, failureStatus, attempts - 1, reply);
        // Read sets `succeeded`, so a result without it carries an error.
        reply({SaveStatus::AsyncWriteFailed, Outcome::Failure(*result.error, failureStatus)});
    });
}

}
