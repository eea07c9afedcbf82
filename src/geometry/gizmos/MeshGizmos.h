#pragma once
#include "engine/scene/Component.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/SkinnedMeshRenderer.h"

// Components that show a mesh's geometry as `engine::DebugLines`. They change nothing in the scene.

namespace game {

/// Draws a box around each mesh of a mesh filter on its object and below.
class MeshBoundsGizmo : public engine::Component {
public:
    void OnDrawGizmos() const;
};

/// Draws a small box at each vertex of the first mesh on its object or below, placed by the object's own transform.
class MeshVertexGizmo : public engine::Component {
public:
    /// `GetMeshFilter` and `GetSkinnedRenderer` search at the first call.
    const Ref<engine::MeshFilter>& GetMeshFilter();
    const Ref<engine::SkinnedMeshRenderer>& GetSkinnedRenderer();
    /// Returns the filter's mesh, else the skinned renderer's, else nothing.
    Ref<engine::Mesh> GetMesh();

    void OnDrawGizmos();

private:
    Ref<engine::MeshFilter> meshFilter_;
    Ref<engine::SkinnedMeshRenderer> skinnedRenderer_;
};

/// Draws the normals of its object's mesh, in the mesh's own space around the world's origin.
class MeshNormalsGizmo : public engine::Component {
public:
    float length = 0.2f;
    engine::Color colour{1, 0.9215686f, 0.01568628f, 1};

    void OnEnable() override { Refresh(); }
    /// Reads the mesh again.
    void Refresh();
    void OnDrawGizmos() const;

private:
    std::vector<engine::Vector3> vertices_;
    std::vector<engine::Vector3> normals_;
};

}
