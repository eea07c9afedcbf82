#pragma once
#include "engine/math/Matrix4x4.h"
#include "engine/math/Shapes.h"

namespace engine {

class Camera;
struct RenderGeometry;

/// Chooses how finely a camera draws each mesh.
class LevelChoice {
public:
    explicit LevelChoice(const Camera& camera);

    /// Returns the coarsest level whose error is within the camera's tolerance where the bounds are nearest; see `DrawCall::level`.
    int LevelFor(const RenderGeometry& geometry, const Bounds& bounds) const;

private:
    Vector4 depth_;                    ///< of a point in the world, as the perspective divides by it
    float toleranceAtUnitDepth_ = 0;   ///< in the world's units, where the depth is 1
};

}
