#pragma once
#include "base/Ref.h"

namespace game {

/// Implemented by the component that passes the pointer on to the scene. It lies behind all panels and covers the window.
struct ISceneSurface : virtual Shared {};

/// Whether a panel or a screen takes the pointer, so that the scene doesn't get it.
bool IsPointerOverPanels();

}
