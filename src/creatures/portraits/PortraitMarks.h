#pragma once
#include "engine/scene/GameObject.h"
#include <vector>

namespace game {

/// Tells portraits to measure the mesh on this scene object by these bones, which may carry it far from its rest pose.
class BoneChain : public engine::Component {
public:
    std::vector<Ref<engine::Transform>> bones;
};

/// Tells portraits that the mesh on this scene object keeps changing, as a dressing's does. They measure it by its bounds, and are
/// drawn anew in every frame.
class LiveMesh : public engine::Component {};

}
