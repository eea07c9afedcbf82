#pragma once
#include "engine/scene/GameObject.h"
#include "rendering/LiveMesh.h"
#include <vector>

namespace game {

/// Tells portraits to measure the mesh on this scene object by these bones, which may carry it far from its rest pose.
class BoneChain : public engine::Component {
public:
    std::vector<Ref<engine::Transform>> bones;
};

}
