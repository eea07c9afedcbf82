/*
 * Turns particles into one mesh of squares, each with four vertices and two triangles of its own.
 */
#include "engine/effects/ParticleMesh.h"

namespace engine {

const Mesh& ParticleMesh::Build(std::span<const Particle> particles, const Vector3& right, const Vector3& up) {
    constexpr Vector2 Corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    vertices_.clear();
    colors_.clear();
    uvs_.clear();
    triangles_.clear();
    for (auto& particle : particles) {
        // The corners aren't added yet, so the vertex count is the index of the first one: the
        // second particle gets 4, 5, 6, 4, 6, 7.
        for (auto corner : {0, 1, 2, 0, 2, 3}) triangles_.push_back(std::int32_t(vertices_.size()) + corner);
        Color32 color(particle.CurrentColor());
        for (auto& uv : Corners) {
            // The offsets run from -0.5 to 0.5, which makes the size the full width.
            vertices_.push_back(particle.position + (right * (uv.x - 0.5f) + up * (uv.y - 0.5f)) * particle.size);
            colors_.push_back(color);
            uvs_.push_back(uv);
        }
    }
    mesh_->SetVertices(vertices_);
    mesh_->SetColors(colors_);
    mesh_->SetUVs(0, uvs_);
    mesh_->SetTriangles(triangles_, 0, false);
    return *mesh_;
}

}
