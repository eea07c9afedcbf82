/*
 * Tracks the world's room and stand, and owns the renderer that shows them. SetRoom replaces the
 * renderer only for another room, fits it to the current host and then settles whether it is
 * visible. The wish to show it is kept in shown_, apart from the conditions that can hide it. The
 * camera's views are cycled by index, with FreeCamera as one more stop.
 */
#include "world/rooms/WorldRooms.h"
#include "core/EngineObjects.h"
#include "engine/view/ReflectionProbe.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/RoomRenderer.h"

namespace game {

using namespace engine;

WorldRooms::WorldRooms(WorldManager& world) : world_(world) {}

WorldRooms::~WorldRooms() = default;

void WorldRooms::SetRoom(const RoomPlace& place) {
    if (place.room != place_.room) DestroyRenderer();
    place_ = place;
    if (!HasRoom()) return;
    const bool isNew = !Alive(renderer_);
    if (isNew) {
        viewIndex_ = FreeCamera;
        renderer_ = RoomRenderer::Create(place.room);
        // Set before the arrangement, which passes the renderer's night on to the host's surround.
        renderer_->SetNight(world_.Lighting().IsNightMode());
    }
    tankFits_ = renderer_->SetUpForHost(*world_.CurrentHost(), place.stand);
    // A new room follows the stored choice and a kept one the last wish. The call is needed for
    // both, as tankFits_ may have changed.
    SetRoomShown(isNew ? IsRoomDisplayOn() : shown_);
}

void WorldRooms::DestroyRenderer() {
    if (!Alive(renderer_)) return;
    // The camera has to leave the view while the renderer that it is attached to still exists.
    if (world_.GetCameraRig().IsViewpointMode()) ResetRoomView();
    EngineObjects::DeactivateAndDestroy(&std::exchange(renderer_, {})->GetGameObject());
}

void WorldRooms::SetRoomShown(bool shown) {
    // The wish is stored even if the room can't appear now, so a later SetRoom with a tank that
    // fits can honour it.
    shown_ = shown;
    if (Alive(renderer_)) renderer_->SetShown(shown && tankFits_ && world_.Options().Values().sceneVisible);
}

bool WorldRooms::IsRoomDisplayOn() const { return world_.GetShell().IsRoomDisplayOn(); }

bool WorldRooms::CanCycleRoomViews() const {
    const auto mode = world_.GetCameraRig().GetMode();
    const bool isCameraFree = mode != CameraMode::FrontView && mode != CameraMode::External;
    return isCameraFree && HasRoom() && place_.room->views.size() > 1;
}

void WorldRooms::CycleRoomView(int delta) {
    if (!HasRoom() || place_.room->views.empty()) return;
    const auto count = int(place_.room->views.size());
    if (!world_.GetCameraRig().IsViewpointMode()) viewIndex_ = FreeCamera;   // the player has left the last view in another way
    viewIndex_ += delta;
    // With 3 views, a step on from 2 gives 3 and wraps to -1, the free camera; a step back from
    // there gives -2 and wraps to 2.
    if (viewIndex_ < FreeCamera) viewIndex_ = count - 1;
    else if (viewIndex_ >= count) viewIndex_ = FreeCamera;
    auto view = viewIndex_ != FreeCamera && Alive(renderer_) ? renderer_->GetView(viewIndex_) : std::nullopt;
    world_.GetCameraRig().AttachToViewpoint(view, renderer_);
    world_.RequestRefresh();
}

void WorldRooms::ResetRoomView() {
    viewIndex_ = FreeCamera;
    const auto mode = world_.GetCameraRig().GetMode();
    // The player keeps the front view, and a diver's camera belongs to no room.
    if (mode != CameraMode::FrontView && mode != CameraMode::External) world_.GetCameraRig().AttachToViewpoint({}, renderer_);
}

ReflectionProbe& WorldRooms::Probe() {
    if (!Alive(probe_)) {
        probe_ = New<GameObject>("Room probe", &world_.GetTransform())->AddComponent<ReflectionProbe>();
        probe_->size = {};
        probe_->cullingMask = LayerMask::Of({world_.Layers().roomLayer});
        probe_->nearClipPlane = 1;
        probe_->farClipPlane = 10000;
        probe_->hdr = false;
    }
    return *probe_;
}

}
