#pragma once
#include "engine/math/Vector.h"

namespace engine {
class Mesh;
}

namespace game {

/// What a fish's mesh needs of the skeleton that will move it.
class BodyRig {
public:
    virtual ~BodyRig() = default;

    /// Gives the finished mesh its bind poses. The mesh's positions are scale · (design position + offset), with y negated.
    virtual void SetBindPoses(engine::Mesh& mesh, float scale, const engine::Vector3& offset) const = 0;
    /// Returns whether the bone has a twin on the other side of the fish. The twin has the next index.
    virtual bool IsSecondaryBone(int boneIndex) const = 0;
};

}
