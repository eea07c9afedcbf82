#pragma once
#include "rendering/filters/ImageFilter.h"

namespace game {

/// Blurs across and then up, as many times as the setting `iterations` says, and mixes the result with the source.
/// With a setting `downscale` it works on a smaller image, which is cheaper and reaches further.
class SeparableBlurFilter final : public ImageFilter {
public:
    using ImageFilter::ImageFilter;

protected:
    void Draw(FilterStep& step, const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    void Blur(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination);
    /// Blurs the source across into `between`, and that up into the destination. The two may be the same.
    void BlurOnce(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& between,
                  const Ref<engine::RenderTexture>& destination);
};

}
