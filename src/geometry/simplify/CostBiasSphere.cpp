/*
 * Gives positions the bias of the spheres around them. Each position is brought into a sphere's
 * own space, where the region is round whatever its scale and rotation, and later spheres
 * overwrite earlier ones.
 */
#include "geometry/simplify/CostBiasSphere.h"

namespace game {

using namespace engine;

void CostBiasSphere::PlaceAt(const Transform& transform, float newBias) {
    placed = true;
    position = transform.Position() + Vector3::up;
    rotation = transform.EulerAngles();
    scale = Vector3::one;
    bias = newBias;
}

std::vector<float> BiasesAt(std::span<const Vector3> worldPositions, std::span<const CostBiasSphere> spheres) {
    constexpr float Radius = 0.5f;
    std::vector<float> biases(worldPositions.size());
    for (auto& sphere : spheres) {
        auto toSphere = Matrix4x4::TRS(sphere.position, Quaternion::Euler(sphere.rotation), sphere.scale).Inverse();
        // An inverse of nothing but zeros stands for a flattened sphere.
        if (toSphere == Matrix4x4{{{0}}}) continue;
        for (std::size_t i = 0; i < biases.size(); ++i)
            if (toSphere.MultiplyPoint(worldPositions[i]).Magnitude() <= Radius) biases[i] = sphere.bias;
    }
    return biases;
}

}
