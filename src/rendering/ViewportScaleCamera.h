#pragma once
#include "engine/scene/GameObject.h"
#include "engine/view/Camera.h"

namespace game {

/// Makes the camera on the same object draw into a smaller rectangle, and enlarges the image. Add it after all other image effects.
/// The camera's rectangle is read once, when the component wakes.
class ViewportScaleCamera : public engine::Component {
public:
    explicit ViewportScaleCamera(float scale = 0.5f) : renderScale(scale) {}

    /// The fraction of the width and of the height that is drawn.
    float renderScale;
    engine::FilterMode filterMode = engine::FilterMode::Bilinear;

    /// Throws `NullReferenceError` without a camera on the same object.
    engine::Camera& GetCamera() const { return *GetGameObject().GetComponent<engine::Camera>(); }

    void Awake() override { startRect_ = GetCamera().rect; }
    void OnPreCull() override;
    void OnRenderImage(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;
    void OnDisable() override { RestoreViewport(); }

private:
    void RestoreViewport();

    engine::Rect startRect_;
};

}
