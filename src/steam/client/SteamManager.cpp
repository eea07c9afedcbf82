/*
 * Opens the Steam connection on waking, runs its callbacks on each update and shuts it down, all
 * governed by `initialized_`.
 */
#include "steam/client/SteamManager.h"
#include "engine/scene/GameObject.h"
#include "engine/system/Debug.h"

namespace game {

void SteamManager::Awake() {
    GetGameObject().staysForNextScene = true;
    if (!client_) return;
    initialized_ = client_->Init();
    if (initialized_) client_->SetWarningMessageHook([](const std::string& warning) { engine::Debug::LogWarning(warning); });
    else engine::Debug::LogError("The Steam client can't be reached.");
}

void SteamManager::Update() {
    if (initialized_) client_->RunCallbacks();
}

void SteamManager::OnDestroy() {
    if (initialized_) {
        // Cleared first, so that `Client` already returns null while the connection shuts down.
        initialized_ = false;
        client_->Shutdown();
    }
}

}
