#pragma once
#include "base/Ref.h"

namespace engine {
class Material;
class Texture;
class Texture2D;
struct Rect;
}

namespace game {

enum class CaptureAlpha : std::uint8_t { Kept, Dropped };

/// Cuts rectangles out of textures, on the graphics device.
class TextureRegionCapture {
public:
    TextureRegionCapture();
    ~TextureRegionCapture();

    /// Returns a new square texture that the region fills. Its side is the power of two that holds the region's longer side, but at
    /// most `maxSize`. `region` is in texture coordinates. The active render target stays as it is.
    Ref<engine::Texture2D> Capture(const Ref<engine::Texture>& source, const engine::Rect& region, CaptureAlpha alpha, int maxSize);

private:
    Ref<engine::Material> material_;
};

}
