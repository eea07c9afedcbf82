#pragma once
#include "engine/math/Vector.h"

namespace game {

class IGameControls;
class UiService;

/// A click on the tank. In the editors of fish, decorations and lamps it selects what is there, or nothing; in the main modes it opens the
/// editor of what is there. Returns whether it has changed anything: a second click on what is selected doesn't.
bool ClickOnTank(UiService& ui, IGameControls& scene, const engine::Vector2& screenPoint);

}
