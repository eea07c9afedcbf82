/*
 * Trails a walker, searching for another once its target is gone, and stays put while there is
 * none.
 */
#include "creatures/walkers/FollowCamera.h"
#include "creatures/walkers/LeggedWalker.h"
#include "engine/scene/World.h"

namespace game {

using namespace engine;

void FollowCamera::Update() {
    if (!Alive(target_)) target_ = FindObjectOfType<LeggedWalker>();
    if (!Alive(target_)) return;
    auto& own = GetTransform();
    auto walker = target_->Body().root->Position();
    // At 0.125, a remaining way of 8 units shrinks to 7.
    own.SetPosition(Vector3::Lerp(own.Position(), walker + offset, smoothing));
    own.LookAt(walker);
}

}
