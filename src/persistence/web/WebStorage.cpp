/*
 * Moves raw bytes to and from the web service through Send, which runs the reply later on the main
 * thread with the data or the error.
 */
#include "persistence/web/WebStorage.h"
#include "persistence/web/WebRequests.h"

namespace game {

/// The caller knows the status of what it stores.
static Outcome OutcomeOf(const WebResult& result) { return result.error ? Outcome::Failure(*result.error, 0) : Outcome(); }

void WebStorage::Download(const std::string& owner, const std::string& key, Reply<Result<Bytes>> reply) {
    Send(context_, RemoteLoadRequest{owner, key}, [reply](auto result) {
        if (result.HasError()) return reply(OutcomeOf(result));
        // A key without a stored item arrives here too, as empty bytes rather than a failure.
        reply(std::move(result.data));
    });
}

void WebStorage::Upload(const std::string& owner, const std::string& key, const Bytes& bytes, Reply<Outcome> reply) {
    Send(context_, RemoteSaveRequest{owner, key, bytes}, [reply](auto result) { reply(OutcomeOf(result)); });
}

}
