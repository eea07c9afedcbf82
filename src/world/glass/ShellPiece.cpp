#include "world/glass/ShellPiece.h"

namespace game {

using namespace engine;

namespace {

/// In the order in which they go round the quad.
std::array<Vector3, 4> CornersOf(const Vector3& from, const Vector3& to) {
    if (from.y == to.y) return {from, {from.x, from.y, to.z}, to, {to.x, to.y, from.z}};
    return {from, {from.x, to.y, from.z}, to, {to.x, from.y, to.z}};
}

Ref<Mesh> BuildQuadMesh(const std::array<Vector3, 4>& vertices, const ShellQuad& quad, bool twoSided) {
    std::array front{0, 1, 2, 0, 2, 3};
    std::array back{0, 2, 1, 0, 3, 2};
    if (Vector3::Dot(Vector3::Cross(vertices[1] - vertices[0], vertices[2] - vertices[0]), quad.front) < 0) std::swap(front, back);

    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetNormals(std::array{quad.normal, quad.normal, quad.normal, quad.normal});
    mesh->SetSubMeshCount(twoSided ? 2 : 1);
    mesh->SetTriangles(front);
    if (twoSided) mesh->SetTriangles(back, 1);
    return mesh;
}

}

ShellPiece ShellPiece::Create(Transform& parent, int layer, const ShellQuad& quad, float span, std::vector<Ref<Material>> materials) {
    auto centre = (quad.from + quad.to) / 2;
    ShellPiece piece;
    piece.normal = quad.normal;
    piece.span = span;
    piece.vertices = CornersOf(quad.from - centre, quad.to - centre);

    piece.gameObject = New<GameObject>(std::string(quad.name), &parent);
    piece.gameObject->SetLayer(layer);
    piece.GetTransform().SetLocalPosition(centre);
    piece.meshFilter = piece.gameObject->AddComponent<MeshFilter>(BuildQuadMesh(piece.vertices, quad, materials.size() > 1));
    piece.renderer = AddPlainRenderer(*piece.gameObject, std::move(materials));

    auto size = piece.GetMesh().bounds.Size();
    if (!Mathf::Approximately(size.y, 0)) piece.aspect = std::max(size.x, size.z) / size.y;
    return piece;
}

Ref<MeshRenderer> AddPlainRenderer(GameObject& object, std::vector<Ref<Material>> materials) {
    auto renderer = object.AddComponent<MeshRenderer>();
    renderer->sharedMaterials = std::move(materials);
    renderer->shadowCastingMode = ShadowCastingMode::Off;
    renderer->receiveShadows = false;
    renderer->reflectionProbeUsage = ReflectionProbeUsage::Off;
    return renderer;
}

}
