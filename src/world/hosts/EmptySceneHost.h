#pragma once
#include "world/hosts/SceneHost.h"

namespace game {

/// The host of a scene that shows no water. It builds nothing, and returns the base's neutral values about the volume.
class EmptySceneHost final : public SceneHost {};

}
