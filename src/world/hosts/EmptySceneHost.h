#pragma once
#include "world/hosts/SceneHost.h"

namespace game {

/// The host of a scene that shows no water. It builds nothing, and keeps the base's neutral answers about the volume.
class EmptySceneHost final : public SceneHost {};

}
