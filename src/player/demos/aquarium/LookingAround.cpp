/*
 * Turns pointer input into camera and water actions, once per frame. `AddToScene` creates the
 * component, and `Update` compares the pointer with the position it kept from the frame before.
 */
#include "player/demos/aquarium/LookingAround.h"
#include "engine/input/Input.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/surface/WaterSurface.h"
#include <cstdio>

namespace game {

using namespace engine;

static constexpr float DegreesPerPixel = 0.2f;

void LookingAround::AddToScene() {
    New<GameObject>("Controls")->AddComponent<LookingAround>();
    std::puts("Dragging turns the view, the wheel zooms, the right button touches the water.");
}

void LookingAround::Update() {
    // Runs before the early return, so the first frame with a host doesn't see a jump.
    auto previous = std::exchange(pointer_, Input::MousePosition());
    auto world = WorldManager::Instance();
    auto& host = world->CurrentHost();
    if (!Alive(host)) return;

    auto& rig = world->GetCameraRig();
    // The frame of the press is left out, since its movement came before the drag. Dragging 50
    // pixels turns by 10 degrees.
    if (Input::GetMouseButton(MouseButton::Left) && !Input::GetMouseButtonDown(MouseButton::Left)) {
        rig.AddYaw((pointer_.x - previous.x) * DegreesPerPixel, false);
        rig.AddPitch((previous.y - pointer_.y) * DegreesPerPixel, false);
    }
    if (Input::WheelAxis() != 0) rig.Zoom(-Input::WheelAxis(), false);
    if (Input::GetMouseButton(MouseButton::Right)) host->GetSurface()->TouchWater(Vector2(pointer_));
}

}
