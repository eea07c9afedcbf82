#pragma once
#include "engine/assets/Material.h"
#include "engine/view/Camera.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/effects/PostEffectIds.h"
#include "rendering/effects/PostEffectSettings.h"

namespace game {

/// The rates among the settings are fractions of the way for each of these steps.
inline constexpr float EffectStepsPerSecond = 30;

/// One image on its way through a post effect: what the stages read, and what they draw with.
class EffectFrame {
public:
    using Target = Ref<engine::RenderTexture>;
    static constexpr int MaxSide = 8192;

    const PostEffectSettings& settings;
    engine::Material& material;
    const engine::Camera& camera;
    /// The image so far. A stage may replace it, or draw into it.
    Target source;

    EffectFrame(const PostEffectSettings& settings, const Ref<engine::Material>& material, const engine::Camera& camera,
                engine::RenderTextureFormat format)
        : settings(settings), material(*material), camera(camera), material_(material), format_(format) {}
    /// The size is that of the stages' full-size textures.
    void Begin(const Target& picture, int width, int height);

    bool IsFull() const { return settings.Mode == RenderPath::Full; }
    int Width() const { return width_; }
    int Height() const { return height_; }
    /// The height that gives a texture of this width the source's shape.
    int HeightFor(int width) const;
    engine::RenderTextureFormat Format() const { return format_; }

    /// Returns a texture that goes back to the pool with its holder. Sides are brought into 1 to `MaxSide`.
    engine::TemporaryTexture Borrow(int width, int height) const { return Borrow(width, height, format_); }
    static engine::TemporaryTexture Borrow(int width, int height, engine::RenderTextureFormat format, int depthBits = 0);
    /// Returns a texture that goes back to the pool when the frame ends.
    Target Keep(int width, int height);

    void Draw(EffectPass pass, const Target& from, const Target& to) const;
    /// Blurs across and up. `from` and `to` may be the same; the spread is in pixels of `to`.
    void Blur(const Target& from, const Target& to, float spread, EffectPass across = EffectPasses::BlurAcross,
              EffectPass up = EffectPasses::BlurUp) const;

private:
    const Ref<engine::Material>& material_;
    engine::RenderTextureFormat format_;
    int width_ = 1;
    int height_ = 1;
    std::vector<engine::TemporaryTexture> kept_;
};

}
