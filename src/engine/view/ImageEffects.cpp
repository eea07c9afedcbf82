/*
 * Runs a camera's picture through a chain of effects. `Apply` gathers the effects, lets all but
 * the last draw into temporary textures, and hands the newest complete texture on as the next
 * source. The last effect draws straight into the camera's target through `DrawToTarget`, which
 * copies the source instead if there is no effect or it doesn't finish.
 */
#include "engine/view/ImageEffects.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/view/TemporaryTexture.h"
#include "engine/view/ViewSystem.h"

namespace engine {

/// Returns whether the effect ran to its end.
static bool TryEffect(Component& effect, const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (!IsRunning(effect)) return false;
    auto finished = false;
    Debug::Contain(typeid(effect), [&] {
        effect.OnRenderImage(source, destination);
        finished = true;
    });
    return finished;
}

void ImageEffects::Apply(const Camera& camera, const Ref<RenderTexture>& picture) {
    camera_ = &camera;
    effects_.clear();
    camera.GetGameObject().Notify(Component::RenderImageCall, [this](Component& effect) { effects_.push_back(&effect); });

    TemporaryTexture result;
    // Written as `i + 1 < size` because `size() - 1` would wrap around for an empty list.
    for (std::size_t i = 0; i + 1 < effects_.size(); ++i) {
        TemporaryTexture next({.width = picture->Width(), .height = picture->Height(), .format = picture->Format()});
        // An effect that doesn't finish leaves `result` as it was. With effects A, B and C where B
        // throws, C reads A's texture.
        if (TryEffect(*effects_[i], result ? result.Get() : picture, next.Get())) result = std::move(next);
    }
    DrawToTarget(effects_.empty() ? nullptr : effects_.back(), result ? result.Get() : picture);
}

void ImageEffects::DrawToTarget(Component* effect, const Ref<RenderTexture>& source) {
    GraphicsSystem::Current().state.blitViewport = this;
    auto destination = camera_->Target().color;
    if (!effect || !TryEffect(*effect, source, destination)) Graphics::Blit(source, destination);
}

std::optional<RectInt> ImageEffects::BlitViewport(const RenderTexture* destination) const {
    // An effect may blit into textures of its own on the way to the target; those get no
    // rectangle.
    if (destination != camera_->Target().color.Get()) return {};
    return camera_->PixelRect();
}

}
