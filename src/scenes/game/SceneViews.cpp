#include "scenes/game/SceneViews.h"
#include "scenes/tank/TankContent.h"
#include "world/WorldManager.h"
#include "world/WorldShell.h"
#include "world/editing/CreatureFollowPoint.h"
#include "world/editing/WorldPicking.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

static CameraRig& MainRig() { return WorldManager::Instance()->GetCameraRig(); }

Camera& SceneViews::GetCameraObject() const { return MainRig().GetCamera(); }

ViewSetting SceneViews::GetViewSetting(WallSide side) const {
    auto host = WorldManager::Instance()->GetCurrentHost();
    const auto view = Alive(host) ? host->GetSideView(side) : std::nullopt;
    if (!view) return {};
    return {.screenPoint = GetCameraObject().WorldToScreenPoint(view->position), .rotation = view->rotation, .isHidden = false};
}

// TODO(dives): capture through the dive camera while it is enabled, with the dive site as the subject.
std::optional<ThumbnailRecord> SceneViews::CaptureSubject() const {
    auto host = WorldManager::Instance()->GetCurrentHost();
    auto tank = Alive(host) ? As<TankContent>(host->GetSource()) : nullptr;
    if (!tank) return {};
    return ThumbnailRecord{tank->GetIdentity(), MainRig().CapturePng(CaptureQuality::AsShown)};
}

// TODO(cameras): do nothing while the walking camera is enabled; zoom the dive camera while that is.
void SceneViews::ApplyCameraCommand(const ScrollInput& scroll) const {
    WorldManager::Instance()->GetFollowPoint().isActive = false;
    MainRig().SetTarget({});
    MainRig().Zoom(scroll.isNegative ? scroll.amount : -scroll.amount, /*immediate*/ false);
}

void SceneViews::FocusPlacementPoint() const {
    auto world = WorldManager::Instance();
    world->Picking().TryInteractAtScreenPoint(world->GetShell().GetPlacementPoint(), /*kind*/ 0);
}

}
