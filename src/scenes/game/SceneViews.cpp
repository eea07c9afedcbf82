/*
 * Answers the screens' questions about the shown scene, and passes their camera commands on to it.
 * The world, its host and its cameras are looked up on each call, so a change of scene needs no
 * update here. Side markers and zooming work on the main camera rig, while a screenshot is taken
 * through the world's view camera.
 */
#include "scenes/game/SceneViews.h"
#include "dives/DiveSiteSceneHost.h"
#include "editing/CreatureFollowPoint.h"
#include "editing/EditingTools.h"
#include "editing/WorldPicking.h"
#include "scenes/dives/DiveSiteContent.h"
#include "scenes/tank/TankContent.h"
#include "world/WorldShell.h"
#include "world/cameras/WalkCamera.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

static CameraRig& MainRig() { return WorldManager::Instance()->GetCameraRig(); }

/// Returns the service of the record that the host shows, if any.
static Ref<IRecordService> SubjectOf(const SceneHost& host) {
    // A dive site's host is tested for first, since its content is reached through its driver and
    // that of other hosts through their source.
    if (auto site = dynamic_cast<const DiveSiteSceneHost*>(&host)) return As<DiveSiteContent>(site->GetDriver());
    return As<TankContent>(host.GetSource());
}

Camera& SceneViews::GetCameraObject() const { return MainRig().GetCamera(); }

ViewSetting SceneViews::GetViewSetting(WallSide side) const {
    auto host = WorldManager::Instance()->GetCurrentHost();
    const auto view = Alive(host) ? host->GetSideView(side) : std::nullopt;
    // The default setting is hidden, so a missing host and a side without a view need no further
    // handling.
    if (!view) return {};
    return {.screenPoint = GetCameraObject().WorldToScreenPoint(view->position), .rotation = view->rotation, .isHidden = false};
}

std::optional<ThumbnailRecord> SceneViews::CaptureSubject() const {
    auto world = WorldManager::Instance();
    // The subject is settled before the picture is taken, so nothing is rendered when there is no
    // record to file it under.
    auto subject = Alive(world->GetCurrentHost()) ? SubjectOf(*world->GetCurrentHost()) : nullptr;
    if (!subject) return {};
    auto picture = CameraRig::CaptureCameraPng(world->GetViewCamera(), CaptureQuality::AsShown);
    return ThumbnailRecord{subject->GetIdentity(), std::move(picture.png), picture.width, picture.height};
}

// The sign is turned for the cameras: an amount of 2 becomes -2 unless `isNegative` is set. A
// walking camera is zoomed directly and leaves the rig's target alone.
bool SceneViews::ApplyCameraCommand(const ScrollInput& scroll) const {
    auto world = WorldManager::Instance();
    if (world->IsDiving()) return false;
    const auto amount = scroll.isNegative ? scroll.amount : -scroll.amount;
    if (world->GetWalkCamera().IsCameraEnabled()) {
        world->GetWalkCamera().Zoom(amount);
        return true;
    }
    StopFollowing();
    MainRig().Zoom(amount, /*immediate*/ false);
    return true;
}

// Following is held in two places, the flag of the follow point and the target of the rig, so both
// are cleared.
void SceneViews::StopFollowing() const {
    EditingTools::Of(*WorldManager::Instance()).FollowPoint().isActive = false;
    MainRig().SetTarget({});
}

void SceneViews::FocusPlacementPoint() const {
    auto world = WorldManager::Instance();
    WorldPicking(*world).TryInteractAtScreenPoint(world->GetShell().GetPlacementPoint(), /*kind*/ 0);
}

}
