#pragma once
#include "engine/assets/Mesh.h"
#include <vector>

namespace game {

/// Collects the vertices and triangles of a mesh that follows bones.
struct SkinnedMeshData {
    std::vector<engine::Vector3> positions;
    std::vector<engine::Vector2> uvs;
    std::vector<engine::BoneWeight> weights;
    std::vector<std::int32_t> triangles;

    void AddVertex(const engine::Vector3& position, const engine::Vector2& uv, const engine::BoneWeight& weight);
    /// The normals are calculated from the triangles.
    Ref<engine::Mesh> ToMesh() const;
};

}
