#include "scenes/controls/DecorationStep.h"
#include "api/ISceneControls.h"
#include "engine/view/Camera.h"
#include "modules/decorations/Decoration.h"
#include "scenes/tank/SceneDecoration.h"
#include "world/cameras/CameraRig.h"
#include "world/items/DressablePart.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

CommandStatus StepDecoration(Decoration& decoration, const RecordStepCommand& step, GizmoOption gizmo) {
    constexpr float UnitsPerSecond = 15;
    constexpr float DegreesPerSecond = 45;
    if (step.direction > RecordStepDirection::Up || !std::isfinite(step.amount)) return CommandStatus::Invalid;
    auto service = dynamic_cast<SceneDecoration*>(&decoration.GetService());
    auto item = service ? service->Item() : nullptr;
    if (!Alive(item) || !item->IsBuilt() || IsLocked(decoration) || gizmo == GizmoOption::Off) return CommandStatus::Refused;

    // the first three directions are the opposites of the last three
    const float side = step.direction < RecordStepDirection::Forward ? -1 : 1;
    const auto axis = int(step.direction) % 3;
    if (gizmo == GizmoOption::Turn) {
        const Vector3 axes[] = {Vector3::right, Vector3::down, Vector3::forward};
        item->RotateBy(axes[axis] * (side * DegreesPerSecond * step.amount));
    } else {
        auto& camera = WorldManager::Instance()->GetCameraRig().GetCamera().GetTransform();
        auto right = camera.Right();
        const Vector3 axes[] = {Vector3::Cross(right, Vector3::up), -right, Vector3::up};
        item->MoveConstrained(item->GetPosition() + axes[axis] * (side * UnitsPerSecond * step.amount));
    }
    return CommandStatus::Done;
}

}
