#pragma once
#include "dives/DiveModes.h"
#include "world/hosts/furnishing/EnvironmentSettings.h"
#include <optional>

namespace game {

class DiveSiteSceneHost;

/// The look that a dive site shows, and the blend from one look to the other.
class DiveLooks {
public:
    explicit DiveLooks(DiveSiteSceneHost& host) : host_(host) {}

    /// The first look is shown at once. Each later one, also the same again, is blended in over 90 frames.
    void SetLook(DiveLook look);
    DiveLook LookMode() const { return lookMode_; }
    bool IsInTransition() const { return progress_.has_value(); }
    const EnvironmentSettings& GetCurrentLook() const { return currentLook_; }
    /// Publishes nothing.
    void SetCurrentLook(const EnvironmentSettings& settings) { currentLook_ = settings; }
    /// Advances a running blend by one frame.
    void Update();

private:
    void ReachTargetLook();
    void ApplyCurrentLook();

    DiveSiteSceneHost& host_;
    DiveLook lookMode_ = DiveLook::None;
    EnvironmentSettings currentLook_;
    EnvironmentSettings targetLook_;
    std::optional<float> progress_;   ///< from 0 towards 1; empty between blends
};

}
