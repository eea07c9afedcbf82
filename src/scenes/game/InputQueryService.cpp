/*
 * Passes on the engine's current mouse position, read afresh on each call.
 */
#include "scenes/game/InputQueryService.h"
#include "engine/input/Input.h"

namespace game {

engine::Vector3 InputQueryService::GetPointerPosition() const { return engine::Input::MousePosition(); }

}
