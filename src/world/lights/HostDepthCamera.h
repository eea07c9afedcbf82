#pragma once
#include "engine/view/Camera.h"

namespace engine {
class Material;
}

namespace game {

class SceneHost;

/// Renders the depth of a host's creatures and items from straight above, on request, and publishes it to the shaders, which
/// shade what lies below, from a blurred copy. Only materials whose shader has the tag `Shape` are in the map.
class HostDepthCamera : public engine::Component {
public:
    /// Creates the camera, unless it exists.
    void EnsureCamera();
    /// Replaces the map with one for the host, and places the camera over it.
    void Setup(const SceneHost& host);
    /// Does nothing without a host, or while shading is off. Follows the diver's view at a dive site.
    void Render(const SceneHost* host);
    /// Sets the shaders' darkness of shadows. A null host counts as a tank.
    void ApplyShadingValue(const SceneHost* host);
    /// Whether the options ask for shading.
    bool IsActive() const;

    void OnDestroy() override;

private:
    /// Looks down from the position, through a volume with these extents.
    void PlaceCamera(const engine::Vector3& position, const engine::Vector3& extents);
    /// Blurs the new map into the one that the shaders read.
    void DrawShadows();
    void ReleaseTextures();

    Ref<engine::Camera> camera_;
    Ref<engine::RenderTexture> depthTexture_;
    Ref<engine::RenderTexture> shadowTexture_;
    Ref<engine::Material> shadowMaterial_;
};

}
