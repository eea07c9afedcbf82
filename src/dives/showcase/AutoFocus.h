#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/LayerMask.h"

namespace engine {
class Camera;
}

namespace game {

class PostEffect;

/// Keeps the `PostEffect` on the same object focused on the middle of the view. When it starts, it switches the main
/// camera's depth of field off. It does nothing at all while the options forbid depth of field then. Requires a world manager.
class AutoFocus : public engine::Component {
public:
    AutoFocus();
    ~AutoFocus() override;

    float probeRadius = 2;
    /// The fraction of the way to the new distance that the focus covers in each frame. Counts from 0 to 1.
    float smoothing = 0.1f;
    /// In metres. The shorter, the deeper is what appears sharp. Read at the start.
    float focalLength = 0.25f;

    /// Whether it has started, and found an effect and a camera.
    bool IsActive() const { return bool(effect_); }

    void Start() override;
    void Update() override;
    /// Draws a box around the focus point as `DebugLines`.
    void OnDrawGizmos() const;

private:
    Ref<engine::Camera> camera_;
    Ref<PostEffect> effect_;
    engine::LayerMask layerMask_;
    engine::Vector3 focusPoint_;
};

}
