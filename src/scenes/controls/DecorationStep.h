#pragma once
#include "api/CameraCommand.h"
#include "modules/decorations/RecordStepDirection.h"

namespace game {

class Decoration;
enum class GizmoOption : std::uint8_t;

/// Moves or turns a decoration as the gizmo would, in the directions that the camera sees. The step's amount is the seconds that it lasts.
/// Refused while the decoration is locked or doesn't stand in the scene, and while there is no gizmo.
CommandStatus StepDecoration(Decoration& decoration, const RecordStepCommand& step, GizmoOption gizmo);

}
