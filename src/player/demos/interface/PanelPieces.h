#pragma once
#include "base/Ref.h"

namespace game {

class ITank;
class ServiceContainer;

/// Shows one panel with a piece of each kind, in two languages, and has the player use the keys. The tank must be shown.
void PlayPanelPieces(ServiceContainer& services, const Ref<ITank>& tank);

}
