// What a host does when the player takes up another tool, and the thumbnail, which has a mode of its own.
#include "base/ScopeExit.h"
#include "engine/assets/Texture2D.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/food/FoodPool.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundDust.h"
#include "world/hosts/HostCoatings.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/manager/HostSwitch.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/WorldRooms.h"

namespace game {

using namespace engine;
using enum HostMode;

namespace {

/// Whether the mode may leave a creature inside something solid, so that each has to take a free place afterwards.
constexpr bool Reshapes(HostMode mode) { return mode == EditGround || mode == EditWallBackground || mode == EditDecorations; }

void EnableGroundMarker(const SceneHost& host, bool enabled) {
    if (Alive(host.GetGround())) host.GetGround()->SetMarkerEnabled(enabled);
}

void SuspendCreaturesAndFood(const SceneHost& host) {
    host.Contents().SetCreatureModes(true, false);
    host.GetWorld().Food().ReleaseAllPellets();
}

void LeaveMode(SceneHost& host, HostMode next) {
    auto& contents = host.Contents();
    switch (host.GetMode()) {
        case Watch:
            if (next != Thumbnail) host.GetWorld().Rooms().ResetRoomView();
            break;
        case EditGround:
            EnableGroundMarker(host, false);
            host.SetGroundEditing(false);
            contents.NotifyCreatures();
            break;
        case EditDecorations:
            host.Selection().SetSelected({});
            contents.SettleAll();
            contents.NotifyCreatures();
            host.OnObjectsSettled();
            break;
        case EditDressing:
        case PickSurface:
            host.Selection().SetSelected({});
            EnableGroundMarker(host, false);
            contents.ClearBrushHighlights();
            contents.NotifyCreatures();
            break;
        case EditFish:
            host.Selection().SetHighlighted({});
            host.SetGroundEditing(false);
            host.SetCreatureEditing(false);
            contents.NotifyCreatures();
            break;
        default: break;
    }
}

void RefreshDressing(const SceneHost& host) {
    const auto mode = host.GetMode();
    // Editing may have moved what the pieces stand on, so a tank that is watched gets all of them built again.
    if (HidesDressing(mode) || mode == Normal || mode == Watch) host.Contents().ClearDressing();
    host.Contents().RegenerateDressing();
}

void EnterMode(SceneHost& host, HostMode former) {
    auto& contents = host.Contents();
    auto& world = host.GetWorld();
    // Nothing is edited at a dive site. Its dressing and its reflections would take a second to make again.
    if (host.GetKind() == HostKind::DiveSite) return contents.SetCreatureModes(false, false);
    RefreshDressing(host);
    switch (host.GetMode()) {
        case Normal:
        case Watch:
        case EditLighting:
            host.OnContentChanged();
            contents.SetCreatureModes(false, Reshapes(former));
            break;
        case EditGround:
            EnableGroundMarker(host, true);
            if (world.GetShell().IsGroundEditOn()) host.SetGroundEditing(true);
            SuspendCreaturesAndFood(host);
            break;
        case EditWallBackground: contents.SetCreatureModes(true, false); break;
        case EditDecorations: SuspendCreaturesAndFood(host); break;
        case EditDressing:
        case PickSurface:
            EnableGroundMarker(host, host.GetMode() == EditDressing);
            SuspendCreaturesAndFood(host);
            break;
        case EditFish:
            host.SetGroundEditing(true);
            host.SetCreatureEditing(true);
            contents.SetCreatureModes(false, Reshapes(former));
            world.GetCameraRig().SetTarget({});
            world.Food().ReleaseAllPellets();
            break;
        case Thumbnail:
            host.OnContentChanged();
            SuspendCreaturesAndFood(host);
            break;
    }
}

}

void SceneHost::SetMode(HostMode mode) {
    if (mode == mode_) return;
    LeaveMode(*this, mode);
    auto former = std::exchange(mode_, mode);
    EnterMode(*this, former);

    auto& world = GetWorld();
    // A thumbnail returns to the pause that it found.
    if (!IsEditingMode(mode) && former != Thumbnail) world.Options().SetPaused(false);
    if (mode == EditFish) world.Options().SetPaused(true);
    contents_->SetObjectsEditing(IsEditingMode(mode));
    if (IsEditingMode(former) && !IsEditingMode(mode)) OnEditingEnded();
    if (mode == EditDecorations) contents_->EvaluateProbes();
    if (world.CurrentHost()) world.Options().ApplyCameraCulling();
    world.RequestRefresh();
}

Ref<Texture2D> SceneHost::CaptureThumbnail(bool keep) {
    if (!source_ || !dynamic_cast<PlacementSceneHost*>(this)) return {};
    auto& world = GetWorld();
    auto wasNight = world.Lighting().IsNightMode();
    ScopeExit restore([&, mode = mode_, highlighted = selection_->GetHighlighted(), selected = selection_->GetSelected()] {
        SetMode(mode);
        selection_->SetHighlighted(highlighted);
        selection_->SetSelected(selected);
        coatings_->RefreshCoatings();
        if (wasNight) world.Lighting().SetNightMode(true);
        world.GetGroundDust().SetParticlesHidden(false);
    });
    world.GetGroundDust().SetParticlesHidden(true);
    SetMode(Thumbnail);
    world.Hosts().RefreshOverheadCamera();
    if (wasNight) world.Lighting().SetNightMode(false);

    auto thumbnail = world.GetCameraRig().RenderTankThumbnail(*this);
    if (thumbnail) source_->StoreThumbnail(thumbnail);
    if (!keep) Destroy(std::exchange(thumbnail, {}));
    return thumbnail;
}

}
