/*
 * Finds the mesh through a cached filter and derives the world bounds and the geometry from it
 * with the transform's current matrix.
 */
#include "engine/view/MeshRenderer.h"
#include "engine/scene/GameObject.h"

namespace engine {

const Mesh* MeshRenderer::FindMesh() const {
    // Searches again while there is no living filter, so one that is added later is found.
    if (!Alive(filter_)) filter_ = GetGameObject().GetComponent<MeshFilter>();
    return filter_ && Alive(filter_->sharedMesh) ? filter_->sharedMesh.Get() : nullptr;
}

Bounds MeshRenderer::MeshBounds() const {
    auto mesh = FindMesh();
    return mesh ? mesh->bounds : Bounds();
}

Bounds MeshRenderer::WorldBounds() const { return TransformBounds(LocalBounds(), GetTransform().LocalToWorldMatrix()); }

RenderGeometry MeshRenderer::GeometryFor(const Camera&) { return {.mesh = FindMesh(), .model = GetTransform().LocalToWorldMatrix()}; }

}
