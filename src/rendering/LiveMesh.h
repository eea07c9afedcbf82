#pragma once
#include "engine/scene/Component.h"

namespace game {

/// Tells portraits that the mesh on this scene object keeps changing, as a dressing's does. They measure it by its bounds, and are
/// drawn in every frame.
class LiveMesh : public engine::Component {};

}
