#pragma once
#include "engine/assets/Mesh.h"
#include "models/mesh/QuadMesh.h"

/// Turns a quad mesh into the engine's meshes.
namespace game::MeshOutput {

/// Input of a bake for one vertex. The two tints are hue, saturation and brightness; 0.5 leaves each as the texture has it.
struct VertexTints {
    engine::Vector3 colour;                      ///< tints the first layer
    engine::Vector3 extra;                       ///< tints the second layer
    float alpha = 0;                             ///< 1 shows the first layer, 0 the second
    engine::Color dirt = engine::Color::clear;   ///< covers both layers with the share of its alpha
};

// These two have a vertex for each grid point of each island, in the order of the quad mesh's vertices. They take the normals as they
// are, and throw `ArgumentError` unless the texture layout is finished.
Ref<engine::Mesh> BuildRenderMesh(const QuadMesh& mesh);
/// Has the second positions and normals. `tints` has an entry for each vertex: colour and alpha become the colours, the extra becomes
/// the second texture channel, and the dirt the third.
Ref<engine::Mesh> BuildBakeMesh(const QuadMesh& mesh, std::span<const VertexTints> tints);

/// Returns a mesh of positions and triangles for each face group that has faces.
std::vector<Ref<engine::Mesh>> BuildGroupMeshes(const QuadMesh& mesh);

struct CellCounts {
    int x = 1;
    int y = 1;
    int z = 1;
};
/// Cuts a box of that size around the origin into cells, and returns the convex hull of the faces in each, where they have one.
std::vector<Ref<engine::Mesh>> BuildCellHullMeshes(const QuadMesh& mesh, const engine::Vector3& size, CellCounts counts);

}
