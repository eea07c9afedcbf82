#pragma once
#include "engine/assets/Mesh.h"
#include "engine/physics/Collider.h"

namespace engine {

/// Collides as a mesh's triangles, or as their convex hull if it is convex or belongs to a body. A hull is 0.01 larger than its points.
class MeshCollider : public Collider {
public:
    const Ref<Mesh>& SharedMesh() const { return mesh_; }
    /// Copies the mesh's shape: later changes to the mesh, or its destruction, have no effect until it is set again.
    void SetSharedMesh(Ref<Mesh> mesh);
    void SetConvex(bool isConvex);

    void OnDestroy() override;

private:
    std::unique_ptr<bullet::Geometry> BuildGeometry(const Vector3& scale) const override;
    Ref<Mesh> mesh_;
    std::vector<Vector3> vertices_;
    std::vector<std::int32_t> triangles_;
    bool isConvex_ = false;
};

}
