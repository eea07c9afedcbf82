#pragma once
#include "engine/view/Camera.h"
#include "world/ground/MeshDrawNow.h"

namespace game {

/// Textures of a ground from straight above, through which other shaders blend into it: its colours, its depth and its normals.
class GroundMaps {
public:
    static constexpr int Resolution = 512;

    /// Creates the maps, and a camera below `parent`.
    explicit GroundMaps(engine::Transform& parent);

    /// Renders what the box holds of the mesh, and publishes maps and box to all shaders.
    void Render(const Ref<engine::Mesh>& mesh, const engine::Bounds& box, const Ref<engine::Material>& material,
                const Ref<engine::Material>& depthMaterial);
    /// Destroys the maps and the camera.
    void Release();

private:
    void Frame(const engine::Bounds& box);
    void RenderMap(const Ref<engine::RenderTexture>& map, const Ref<engine::Material>& material);
    void Publish(const engine::Bounds& box) const;

    Ref<engine::RenderTexture> colourMap_;
    Ref<engine::RenderTexture> depthMap_;
    Ref<engine::RenderTexture> normalMap_;
    Ref<engine::GameObject> object_;
    Ref<engine::Camera> camera_;
    Ref<MeshDrawNow> drawer_;
};

}
