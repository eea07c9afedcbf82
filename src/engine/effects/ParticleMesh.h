#pragma once
#include "engine/assets/Mesh.h"
#include "engine/effects/Particle.h"

namespace engine {

/// One mesh with a square for each particle, in world space. Rebuilding it allocates only when there are more particles than ever before.
class ParticleMesh {
public:
    /// `right` and `up` are the unit axes of the squares.
    const Mesh& Build(std::span<const Particle> particles, const Vector3& right, const Vector3& up);

private:
    Ref<Mesh> mesh_ = New<Mesh>();
    std::vector<Vector3> vertices_;
    std::vector<Color32> colors_;
    std::vector<Vector2> uvs_;
    std::vector<std::int32_t> triangles_;
};

}
