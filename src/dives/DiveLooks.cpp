/*
 * Switches a dive site between its looks. `SetLook` shows the first one directly and starts a
 * blend for later ones; `Update` moves the current look along and publishes it to camera, lights
 * and shaders.
 */
#include "dives/DiveLooks.h"
#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/lights/HostLights.h"
#include "world/manager/WorldManager.h"

namespace game {

namespace {

/// The fraction of the remaining way that a blend goes in one frame, however long that is.
constexpr float BlendRate = 0.05f;
// Each frame leaves 0.95 of the rest: about 0.0104 after 89 frames and 0.0099 after 90, where the
// blend ends.
constexpr float NegligibleRest = 0.01f;

}

void DiveLooks::SetLook(DiveLook look) {
    auto previous = std::exchange(lookMode_, look);
    targetLook_ = look == DiveLook::Scan ? host_.GetTemplate().scanLook : host_.GetTemplate().normalLook;
    if (previous != DiveLook::None) {
        // The blend starts from `currentLook_`, so a change in mid-blend doesn't jump.
        progress_ = 0;
        return;
    }
    ReachTargetLook();
    ApplyCurrentLook();
}

void DiveLooks::Update() {
    if (!progress_) return;
    currentLook_ = EnvironmentSettings::Lerp(currentLook_, targetLook_, BlendRate);
    *progress_ += (1 - *progress_) * BlendRate;
    if (1 - *progress_ < NegligibleRest) ReachTargetLook();
    ApplyCurrentLook();
}

void DiveLooks::ReachTargetLook() {
    progress_.reset();
    currentLook_ = targetLook_;
    host_.OnContentChanged();
}

void DiveLooks::ApplyCurrentLook() {
    DiveCamera::Of(host_.GetWorld()).ConfigureForHost();
    host_.Lights().RefreshLighting();
    EnvironmentSettings::PushToShaders(currentLook_);
}

}
