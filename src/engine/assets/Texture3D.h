#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"
#include <span>
#include <vector>

namespace engine {

/// A box of 8-bit colour cells, as used for lookup tables. Cell (x, y, z) has the index x + width * (y + height * z).
class Texture3D : public Texture {
public:
    static constexpr int MaxSide = 256;

    /// Throws `ArgumentRangeError` for a side below 1 or above `MaxSide`.
    Texture3D(int width, int height, int depth);

    int Depth() const { return depth_; }
    const std::vector<Color32>& GetPixels32() const { return pixels_; }
    /// Throws `ArgumentError` unless there is one colour for each cell.
    void SetPixels(std::span<const Color> pixels);

protected:
    void TearDown() override;

private:
    int depth_ = 0;
    std::vector<Color32> pixels_;
};

}
