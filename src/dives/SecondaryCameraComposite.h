#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Material;
}

namespace game {

/// An image effect that stretches a second camera's image into rays, and adds them to that of the camera on the same object.
/// The second camera renders with `ShaderKeywords::RaySources` on.
class SecondaryCameraComposite : public engine::Component {
public:
    explicit SecondaryCameraComposite(Ref<engine::Camera> secondCamera);
    ~SecondaryCameraComposite() override;

    int textureSize = 512;     ///< the side of the second camera's image, in pixels
    int samples = 10;          ///< along each ray
    float blendValue = 0.1f;   ///< a ray's length, as a fraction of the way from its origin
    float strength = 1;
    float decay = 0.9f;   ///< the fraction of a ray's light that is left after each sample
    /// In the world, towards where the rays come from.
    engine::Vector3 direction = engine::Vector3::up;

    /// The second camera's target. It is created again when `textureSize` has changed.
    const Ref<engine::RenderTexture>& GetTexture();

    void OnRenderImage(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;
    void OnDestroy() override;

private:
    void RenderSecondCamera();
    void UpdateMaterial();

    Ref<engine::Camera> secondCamera_;
    Ref<engine::RenderTexture> texture_;
    Ref<engine::Material> material_;
};

}
