#pragma once
#include "engine/math/Shapes.h"
#include "engine/scene/Object.h"
#include <span>
#include <vector>

namespace engine {

/// A square grid of heights that spans a box, from its corner at the origin.
class TerrainData : public Object {
public:
    static constexpr int MinResolution = 33;
    static constexpr int MaxResolution = 4097;

    /// The number of samples along each side.
    int HeightmapResolution() const { return resolution_; }
    /// Clamps the resolution to the supported range and sets all heights to 0.
    void SetHeightmapResolution(int resolution);
    const Vector3& Size() const { return size_; }
    /// Ignores a size that is negative, NaN or infinite, and logs an error.
    void SetSize(const Vector3& size);
    Bounds GetBounds() const { return {size_ / 2, size_ / 2}; }

    /// Fractions of the size's height; the sample (x, z) is at `z * resolution + x`.
    const std::vector<float>& Heights() const { return heights_; }
    /// Clamps each height to 0 to 1; NaN becomes 0. Throws `ArgumentError` unless there is one for each sample.
    void SetHeights(std::span<const float> heights);

protected:
    void TearDown() override { SetHeightmapResolution(MinResolution); }

private:
    int resolution_ = MinResolution;
    Vector3 size_ = Vector3::one;
    std::vector<float> heights_ = std::vector<float>(MinResolution * MinResolution);
};

}
