/*
 * Steers the depth of field towards whatever lies in the middle of the view. Start decides once
 * whether the component works: it fills effect_ only if the options allow the effect and a camera
 * is found, so IsActive also guarantees Update a camera. Update then probes the scene and moves
 * the focus part of the way in each frame.
 */
#include "dives/showcase/AutoFocus.h"
#include "engine/physics/Physics.h"
#include "engine/view/Camera.h"
#include "engine/view/DebugLines.h"
#include "rendering/effects/PostEffect.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

AutoFocus::AutoFocus() = default;

AutoFocus::~AutoFocus() = default;

void AutoFocus::Start() {
    auto world = WorldManager::Instance();
    if (!world->Options().Values().depthOfFieldAllowed) return;
    world->Effects().ApplyDepthOfField(false);
    camera_ = GetGameObject().GetComponent<Camera>();
    if (camera_) effect_ = GetGameObject().GetComponent<PostEffect>();
    if (!effect_) return;

    auto& layers = world->Layers();
    layerMask_ = LayerMask::Of({layers.creatureLayer, layers.itemLayer, layers.plantLayer});
    effect_->SetFocusEnabled(true);
    ScreenEffects::ConfigureDepthOfField(*effect_, /*renderScale*/ 1);
    effect_->SetFocusSimpleFocalLength(focalLength);
}

void AutoFocus::Update() {
    if (!IsActive()) return;
    // Follows a change of the option while the scene runs, which Start alone would miss.
    effect_->SetFocusEnabled(WorldManager::Instance()->Options().Values().depthOfFieldAllowed);
    auto ray = camera_->ViewportPointToRay({0.5f, 0.5f});
    auto hit = Physics::SphereCast(ray, probeRadius, camera_->farClipPlane, {layerMask_});
    focusPoint_ = hit ? hit->point : GetTransform().Position() + ray.direction * camera_->farClipPlane;
    auto distance = Vector3::Distance(GetTransform().Position(), focusPoint_);
    // With a smoothing of 0.1, a focus at 10 whose target stays at 20 goes to 11, then to 11.9.
    effect_->SetFocusDistance(Mathf::Lerp(effect_->Settings().FocusDistance, distance, smoothing));
}

void AutoFocus::OnDrawGizmos() const {
    if (IsActive()) DebugLines::DrawBox(focusPoint_, Vector3::one * probeRadius, {0, 1, 0, 1});
}

}
