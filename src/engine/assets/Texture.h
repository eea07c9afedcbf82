#pragma once
#include "engine/assets/DeviceAsset.h"

namespace engine {

enum class FilterMode : std::uint8_t { Point, Bilinear, Trilinear };
enum class TextureWrapMode : std::uint8_t { Repeat, Clamp, Mirror, MirrorOnce };

/// Base of everything that a shader can sample. Row 0 is the lowest. The sampling fields are read at each draw.
class Texture : public DeviceAsset {
public:
    static constexpr int MaxSize = 16384;

    FilterMode filterMode = FilterMode::Bilinear;
    TextureWrapMode wrapMode = TextureWrapMode::Repeat;
    int anisoLevel = 1;

    int Width() const { return width_; }
    int Height() const { return height_; }

protected:
    Texture() = default;
    void SetSize(int width, int height) {
        width_ = width;
        height_ = height;
        MarkChanged();
    }

private:
    int width_ = 0;
    int height_ = 0;
};

}
