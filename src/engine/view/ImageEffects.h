#pragma once
#include "engine/view/Camera.h"

namespace engine {

/// Passes a camera's image through the image effects on the same object, in component order, and into its target.
/// Target and rectangle are read when the last effect runs, because the game changes them after the scene is drawn.
/// An effect that throws is left out.
class ImageEffects final : private IBlitViewport {
public:
    /// Without effects the image is copied.
    void Apply(const Camera& camera, const Ref<RenderTexture>& picture);

private:
    std::optional<RectInt> BlitViewport(const RenderTexture* destination) const override;
    void DrawToTarget(Component* effect, const Ref<RenderTexture>& source);

    const Camera* camera_ = nullptr;
    std::vector<Component*> effects_;
};

}
