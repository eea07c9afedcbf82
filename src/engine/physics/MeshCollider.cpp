/*
 * Copies a mesh's points and triangles and builds the collision shape from these copies, so the
 * shape can be rebuilt at another scale without reading the mesh again.
 */
#include "engine/physics/MeshCollider.h"
#include "engine/physics/InputChecks.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/bullet/Geometry.h"

namespace engine {

void MeshCollider::SetSharedMesh(Ref<Mesh> mesh) {
    auto vertices = Alive(mesh) ? mesh->Vertices() : std::vector<Vector3>();
    // All points are checked before anything is stored, so a rejected mesh leaves the old shape
    // whole.
    for (auto& vertex : vertices)
        if (!AcceptFinite(vertex, "A collider's mesh")) return;
    vertices_ = std::move(vertices);
    triangles_ = Alive(mesh) ? mesh->Triangles() : std::vector<std::int32_t>();
    mesh_ = std::move(mesh);
    InvalidateGeometry();
}

void MeshCollider::SetConvex(bool isConvex) {
    if (isConvex_ != isConvex) {
        isConvex_ = isConvex;
        InvalidateGeometry();
    }
}

void MeshCollider::OnDestroy() {
    // Empties the copies while the proxy is still in place; the base call then releases it.
    SetSharedMesh(nullptr);
    Collider::OnDestroy();
}

std::unique_ptr<bullet::Geometry> MeshCollider::BuildGeometry(const Vector3& scale) const {
    if (isConvex_ || AttachedRigidbody()) return bullet::HullGeometry(vertices_, scale);
    return bullet::TriangleGeometry(vertices_, triangles_, scale);
}

}
