#pragma once
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"

namespace game {

/// Keeps the resolution at which the scene is drawn at a fraction of the screen's.
class RenderScaleController : public engine::Component {
public:
    explicit RenderScaleController(Ref<engine::Camera> camera) : camera_(std::move(camera)) {}

    float renderScale = 0.5f;

    /// The camera's viewport when the controller started.
    const engine::Rect& Viewport() const { return viewport_; }

    void Start() override { viewport_ = camera_->rect; }
    void Update() override {
        if (engine::Mathf::Approximately(renderScale, appliedScale_)) return;
        engine::Screen::SetRenderScale(renderScale);
        appliedScale_ = renderScale;
    }

private:
    engine::Rect viewport_;
    const Ref<engine::Camera> camera_;
    float appliedScale_ = 0;
};

}
