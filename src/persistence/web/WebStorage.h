/*
 * Implements the remote storage interface with web requests. They keep a reference to the context
 * but none to this object, so the context must outlive them.
 */
#pragma once
#include "core/ServiceContainer.h"
#include "persistence/files/IRemoteStorage.h"

namespace game {

/// Speaks with the real service.
class WebStorage final : public IRemoteStorage {
public:
    explicit WebStorage(ServiceContainer& context) : context_(context) {}
    void Download(const std::string& owner, const std::string& key, Reply<Result<Bytes>> reply) override;
    void Upload(const std::string& owner, const std::string& key, const Bytes& bytes, Reply<Outcome> reply) override;

private:
    ServiceContainer& context_;
};

}
