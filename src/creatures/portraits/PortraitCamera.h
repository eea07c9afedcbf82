#pragma once
#include "rendering/RenderManager.h"

namespace game {

/// One use of the render manager's thumbnail camera and light, which then see only one layer. When it ends, however it ends, the camera
/// is inactive again, without a target, and its pivot is upright.
class PortraitCamera {
public:
    /// The camera looks along its pivot's z axis from `distance` before the pivot, and sees `halfHeight` up and down.
    struct Framing {
        float halfHeight = 0;
        float distance = 0;
        float near = 0.1f;
        float far = 0;
        engine::Vector2 offset{};
        engine::Quaternion rotation = engine::Quaternion::identity;   ///< of the pivot
    };

    /// Throws `NullReferenceError` when the manager lacks camera or light.
    PortraitCamera(RenderManager& manager, int layer, const Framing& framing);
    PortraitCamera(const PortraitCamera&) = delete;
    PortraitCamera& operator=(const PortraitCamera&) = delete;
    ~PortraitCamera();

    engine::Transform& GetTransform() const { return camera_.GetTransform(); }
    /// Throws `NullReferenceError` without a target.
    void Render(const Ref<engine::RenderTexture>& target, const engine::Color& background);

private:
    void TurnPivot(const engine::Quaternion& rotation);

    engine::Camera& camera_;
};

}
