#pragma once
#include "engine/assets/Mesh.h"

namespace engine {
class Collider;
class ConfigurableJoint;
class Rigidbody;
class Transform;
}

namespace game {

/// The skinned mesh and the segments of one or more plants. Each plant's vertices lie along -x, with its base at the origin.
struct PlantBuild {
    std::vector<engine::Vector3> vertices;
    std::vector<engine::Vector4> uvs;
    std::vector<engine::Color> colors;   ///< alpha is how much light shines through
    std::vector<std::int32_t> triangles;
    std::vector<engine::Matrix4x4> bindPoses;
    std::vector<engine::BoneWeight> boneWeights;   ///< two bones a vertex

    // One for each segment, as are the bind poses.
    std::vector<Ref<engine::Transform>> bones;
    std::vector<Ref<engine::Rigidbody>> bodies;
    std::vector<Ref<engine::Collider>> colliders;
    std::vector<Ref<engine::ConfigurableJoint>> joints;

    /// Adds another plant, and renumbers its vertices and bones.
    void Append(const PlantBuild& other);
};

}
