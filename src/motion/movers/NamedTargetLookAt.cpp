/*
 * Holds its object in place and aims it in `LateUpdate`, at a target kept by weak reference and
 * looked up again once it is gone.
 */
#include "motion/movers/NamedTargetLookAt.h"
#include "engine/scene/World.h"

namespace game {

using namespace engine;

/// Returns the first active object of that name, or an empty reference.
static Ref<Transform> FindByName(std::string_view name) {
    for (auto& transform : FindObjectsOfType<Transform>())
        if (transform->GetGameObject().name == name) return transform;
    return {};
}

void NamedTargetLookAt::Awake() { target_ = FindByName(firstName_); }

void NamedTargetLookAt::LateUpdate() {
    if (!Alive(target_)) {
        target_ = FindByName(laterName_);
        // A target found now is first used in the next frame.
        return;
    }
    lastLookPoint_ = target_->Position();
    // Comes before `LookAt`, which aims from the object's current position.
    GetTransform().SetPosition(place);
    GetTransform().LookAt(lastLookPoint_);
}

}
