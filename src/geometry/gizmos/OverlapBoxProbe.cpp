/*
 * Logs the colliders that touch a box around the object, and can draw that box.
 */
#include "geometry/gizmos/OverlapBoxProbe.h"
#include "engine/physics/Physics.h"
#include "engine/scene/GameObject.h"
#include "engine/view/DebugLines.h"

namespace game {

using namespace engine;

static constexpr Color BoxColour{1, 0, 0, 1};

int OverlapBoxProbe::LogOverlaps() const {
    // The scale is the box's full size, so a scale of 2 reaches 1 to each side.
    BoxVolume box{.center = GetTransform().Position(), .halfExtents = GetTransform().LocalScale() / 2, .orientation = {}};
    // Numbers the lines from 0, so the result is one more than the last number.
    int count = 0;
    for (auto& collider : Physics::OverlapBox(box, {.layers = layerMask}))
        Debug::Log("The box touches " + collider->GetGameObject().name + " (" + std::to_string(count++) + ").");
    return count;
}

void OverlapBoxProbe::OnDrawGizmos() const {
    if (showBox) DebugLines::DrawBox(GetTransform().Position(), GetTransform().LocalScale() / 2, BoxColour);
}

}
