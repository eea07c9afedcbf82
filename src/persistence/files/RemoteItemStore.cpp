#include "persistence/files/RemoteItemStore.h"

namespace game {

/// Sends from the main thread. A request that can't even be sent is answered as a failed one.
template <class Answer, class Send> static void SendLater(ServiceContainer& context, Reply<Answer> reply, Send send) {
    context.Resolve<IActionScheduler>().Post(Timing::MainThreadDelayed, [&context, reply, send] {
        auto sent = Attempt(0, [&] { send(context.Resolve<IRemoteStorage>(), reply); });
        if (!sent) reply(sent);
    });
}

void RemoteItemStore::Upload(std::string key, std::shared_ptr<const Bytes> bytes, std::uint8_t status, int attempts, Reply<SaveResult> reply) {
    Reply<Outcome> finish = [=, self = Ref<RemoteItemStore>(this)](Outcome uploaded) {
        if (uploaded) return reply({SaveStatus::Saved});
        if (attempts > 1) return self->Upload(key, bytes, status, attempts - 1, reply);
        reply({SaveStatus::AsyncWriteFailed, Outcome(uploaded.Exception(), status)});
    };
    SendLater(context_, finish, [owner = owner_, key, bytes](IRemoteStorage& storage, auto& answer) { storage.Upload(owner, key, *bytes, answer); });
}

void RemoteItemStore::Download(std::string key, std::uint8_t status, Reply<Result<Bytes>> reply) {
    Reply<Result<Bytes>> finish = [=](Result<Bytes> bytes) {
        if (bytes) return reply(std::move(bytes));
        reply(Outcome(bytes.GetOutcome().Exception(), status));
    };
    SendLater(context_, finish, [owner = owner_, key](IRemoteStorage& storage, auto& answer) { storage.Download(owner, key, answer); });
}

}
