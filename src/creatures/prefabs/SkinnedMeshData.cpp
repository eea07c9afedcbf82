#include "creatures/prefabs/SkinnedMeshData.h"

namespace game {

using namespace engine;

void SkinnedMeshData::AddVertex(const Vector3& position, const Vector2& uv, const BoneWeight& weight) {
    positions.push_back(position);
    uvs.push_back(uv);
    weights.push_back(weight);
}

Ref<Mesh> SkinnedMeshData::ToMesh() const {
    auto mesh = New<Mesh>();
    mesh->SetVertices(positions);
    mesh->SetUVs(0, uvs);
    mesh->SetBoneWeights(weights);
    mesh->SetTriangles(triangles);
    mesh->RecalculateNormals();
    return mesh;
}

}
