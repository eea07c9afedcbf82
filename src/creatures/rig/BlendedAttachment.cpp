#include "creatures/rig/BlendedAttachment.h"
#include "engine/view/DebugLines.h"

namespace game {

using namespace engine;

static constexpr float GizmoRadius = 0.1f;
static constexpr Color OwnColour{1, 0.9215686f, 0.01568628f, 1};
static constexpr Color ReferenceColour{1, 0, 0, 1};

void BlendedAttachment::Scale(float factor) {
    offset *= factor;
    moveDirection *= factor;
}

void BlendedAttachment::LateUpdate() {
    auto present = moving ? offset + moveDirection * moveAmount : offset;
    if (!active) {
        if (moving) GetTransform().SetLocalPosition(present);
        return;
    }
    if (!references.IsAlive()) return;
    auto rotation = references.Between(&Transform::LocalRotation);
    auto position = references.Between(&Transform::LocalPosition);
    GetTransform().SetLocalPositionAndRotation(position + rotation * present, rotation * Quaternion::Euler(rotationOffset));
}

void BlendedAttachment::OnDrawGizmos() const {
    DebugLines::DrawSphere(GetTransform().Position(), GizmoRadius, OwnColour);
    for (auto& reference : {references.first, references.second})
        if (Alive(reference)) DebugLines::DrawSphere(reference->Position(), GizmoRadius, ReferenceColour);
}

}
