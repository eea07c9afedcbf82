#pragma once
#include "engine/scene/Component.h"
#include "steam/client/ISteamClient.h"

namespace game {

/// Owns the connection to the Steam client: opens it on waking, delivers its results every frame, and closes it when destroyed.
class SteamManager final : public engine::Component {
public:
    /// Without a client, Steam counts as not running.
    explicit SteamManager(Ref<ISteamClient> client) : client_(std::move(client)) {}

    bool IsInitialized() const { return initialized_; }
    /// Returns null unless the connection is open.
    ISteamClient* Client() const { return initialized_ ? client_.Get() : nullptr; }

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    Ref<ISteamClient> client_;
    bool initialized_ = false;
};

}
