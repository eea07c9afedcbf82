#pragma once
#include "engine/view/Renderer.h"

namespace engine {

/// Draws the mesh of the `MeshFilter` on the same scene object.
class MeshRenderer : public Renderer {
public:
    Bounds WorldBounds() const override;
    RenderGeometry GeometryFor(const Camera& camera) override;
};

}
