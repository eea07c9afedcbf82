#pragma once
#include "base/Bytes.h"
#include "persistence/files/StoreJob.h"

namespace game {

/// What the game's web service keeps for each owner, by key. Asked on the main thread, and replies there.
class IRemoteStorage : public virtual Shared {
public:
    /// No bytes when nothing is stored.
    virtual void Download(const std::string& owner, const std::string& key, Reply<Result<Bytes>> reply) = 0;
    virtual void Upload(const std::string& owner, const std::string& key, const Bytes& bytes, Reply<Outcome> reply) = 0;
};

}
