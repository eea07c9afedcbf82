/*
 * Draws meshes as debug lines: their bounds, their vertices and their normals. The first two read
 * the mesh at each drawing, while the normals gizmo draws copies that Refresh took, so a changed
 * mesh shows there only after another Refresh.
 */
#include "geometry/gizmos/MeshGizmos.h"
#include "engine/scene/GameObject.h"
#include "engine/view/DebugLines.h"

namespace game {

using namespace engine;

static constexpr Color BoundsColour{1, 0, 1, 1};
static constexpr Color VertexColour{1, 1, 1, 1};
static constexpr float VertexRadius = 0.025f;

static Ref<Mesh> MeshOf(const Ref<MeshFilter>& filter, const Ref<SkinnedMeshRenderer>& renderer) {
    // A living filter decides even when it has no mesh; the renderer is then not asked.
    if (Alive(filter)) return filter->sharedMesh;
    return Alive(renderer) ? renderer->sharedMesh : nullptr;
}

/// Draws a box of the space that the matrix leads from.
static void DrawBox(const Bounds& box, const Matrix4x4& toWorld) {
    std::vector<DebugLines::Line> edges;
    {
        // The edges are gathered in the mesh's own space. The scope ends the collector before the
        // final edges are drawn below.
        DebugLines collector;
        DebugLines::DrawBox(box.center, box.extents, BoundsColour);
        edges = collector.Lines();
    }
    // Moving the ends of each edge lets the box follow a turned or scaled object.
    for (auto& edge : edges) DebugLines::Draw({toWorld.MultiplyPoint3x4(edge.from), toWorld.MultiplyPoint3x4(edge.to), edge.colour});
}

void MeshBoundsGizmo::OnDrawGizmos() const {
    for (auto& filter : GetGameObject().GetComponentsInChildren<MeshFilter>())
        if (Alive(filter->sharedMesh)) DrawBox(filter->sharedMesh->bounds, filter->GetTransform().LocalToWorldMatrix());
}

const Ref<MeshFilter>& MeshVertexGizmo::GetMeshFilter() {
    // A reference that is no longer alive is searched for again, and so is one that was not found.
    if (!Alive(meshFilter_)) meshFilter_ = GetGameObject().GetComponentInChildren<MeshFilter>();
    return meshFilter_;
}

const Ref<SkinnedMeshRenderer>& MeshVertexGizmo::GetSkinnedRenderer() {
    if (!Alive(skinnedRenderer_)) skinnedRenderer_ = GetGameObject().GetComponentInChildren<SkinnedMeshRenderer>();
    return skinnedRenderer_;
}

Ref<Mesh> MeshVertexGizmo::GetMesh() { return MeshOf(GetMeshFilter(), GetSkinnedRenderer()); }

void MeshVertexGizmo::OnDrawGizmos() {
    auto mesh = GetMesh();
    if (!Alive(mesh)) return;
    for (auto& vertex : mesh->Vertices())
        DebugLines::DrawBox(GetTransform().TransformPoint(vertex), Vector3::one * VertexRadius, VertexColour);
}

void MeshNormalsGizmo::Refresh() {
    auto mesh = MeshOf(GetGameObject().GetComponent<MeshFilter>(), GetGameObject().GetComponent<SkinnedMeshRenderer>());
    vertices_ = Alive(mesh) ? mesh->Vertices() : std::vector<Vector3>();
    normals_ = Alive(mesh) ? mesh->Normals() : std::vector<Vector3>();
}

void MeshNormalsGizmo::OnDrawGizmos() const {
    // A mesh may have fewer normals than vertices, or none.
    for (std::size_t i = 0; i < std::min(vertices_.size(), normals_.size()); ++i)
        DebugLines::Draw({vertices_[i], vertices_[i] + normals_[i] * length, colour});
}

}
