#pragma once
#include "engine/view/MeshFilter.h"
#include "engine/view/Renderer.h"

namespace engine {

/// Draws the mesh of the `MeshFilter` on the same scene object.
class MeshRenderer : public Renderer {
public:
    Bounds WorldBounds() const override;
    RenderGeometry GeometryFor(const Camera& camera) override;

private:
    Bounds MeshBounds() const override;
    /// Returns null without a filter or a mesh.
    const Mesh* FindMesh() const;

    mutable Ref<MeshFilter> filter_;   ///< cached
};

}
