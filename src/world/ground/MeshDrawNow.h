#pragma once
#include "engine/graphics/Graphics.h"
#include "engine/scene/Component.h"

namespace game {

/// Draws a mesh at the world's origin with the first pass of a material, whenever the camera on the same scene object renders.
class MeshDrawNow : public engine::Component {
public:
    Ref<engine::Mesh> mesh;
    Ref<engine::Material> material;

    void OnPostRender() override {
        if (engine::Alive(mesh) && engine::Alive(material) && material->SetPass(0)) engine::Graphics::DrawMeshNow(mesh);
    }
};

}
