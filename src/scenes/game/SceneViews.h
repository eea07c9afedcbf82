#pragma once
#include "api/ScrollInput.h"
#include "core/values/TypedValue.h"
#include "engine/math/Quaternion.h"
#include "world/WallSide.h"
#include "world/cameras/CameraRig.h"

namespace game {

/// Where a marker for one of a tank's sides stands on the screen.
struct ViewSetting {
    engine::Vector3 screenPoint{};
    engine::Quaternion rotation = engine::Quaternion::identity;
    bool isHidden = true;
};

/// A screenshot, and the tank or dive site that it shows.
struct ThumbnailRecord {
    TypedValue subject;
    Screenshot picture;
};

/// What the screens ask of the shown scene and its camera. Requires a world.
class SceneViews {
public:
    engine::Camera& GetCameraObject() const;
    /// The marker is hidden without a host, and while the camera is on the other side.
    ViewSetting GetViewSetting(WallSide side) const;
    /// Takes what the player sees. Returns nothing while no tank and no dive site is shown.
    std::optional<ThumbnailRecord> CaptureSubject() const;
    /// Lets go of the camera's target, and zooms: in for a wheel that turns away from the player. While walking it zooms the
    /// walker. Returns false, and does nothing, during a dive.
    bool ApplyCameraCommand(const ScrollInput& scroll) const;
    /// Feeds the creature under the pointer, or drops food there.
    void FocusPlacementPoint() const;
};

}
