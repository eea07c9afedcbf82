#pragma once
#include "engine/assets/Texture2D.h"
#include "engine/assets/Texture3D.h"
#include "rendering/filters/ImageFilter.h"

namespace game {

/// Replaces each colour by the one at its place in a strip: the slices of a colour cube side by side, by rising blue. Within a slice,
/// red rises to the right and green downwards. The strip becomes a 3D texture first, which the device samples more smoothly.
class LookupFilter final : public ImageFilter {
public:
    using ImageFilter::ImageFilter;

    /// The width must be the square of the height.
    static bool IsValidStrip(const engine::Texture& strip);

    void OnDisable() override;

protected:
    void Draw(FilterStep& step, const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    void ConvertStrip(const engine::Texture2D& strip);

    Ref<engine::Texture3D> table_;
    WeakRef<engine::Texture2D> tableSource_;
    std::uint64_t sourceVersion_ = 0;
};

}
