/*
 * Shrinks the camera's rectangle just before culling and puts it back once the image is rendered,
 * so that the final blit fills the original rectangle. `OnDisable` restores it as well, in case
 * the component stops between the two steps.
 */
#include "rendering/ViewportScaleCamera.h"
#include "engine/graphics/Graphics.h"

namespace game {

using namespace engine;

void ViewportScaleCamera::OnPreCull() {
    GetCamera().rect = {startRect_.x, startRect_.y, startRect_.width * renderScale, startRect_.height * renderScale};
}

void ViewportScaleCamera::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    RestoreViewport();
    // The blit samples `source`, so the filter has to be set on it beforehand.
    source->filterMode = filterMode;
    Graphics::Blit(source, destination);
}

void ViewportScaleCamera::RestoreViewport() {
    // The camera is gone first when the whole object is destroyed.
    if (auto camera = GetGameObject().GetComponent<Camera>()) camera->rect = startRect_;
}

}
