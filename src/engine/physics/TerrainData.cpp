/*
 * Keeps the height list at resolution * resolution entries, which is the length SetHeights
 * demands.
 */
#include "engine/physics/TerrainData.h"
#include "engine/physics/InputChecks.h"

namespace engine {

void TerrainData::SetHeightmapResolution(int resolution) {
    resolution_ = std::clamp(resolution, MinResolution, MaxResolution);
    // The product fits an int: at most 4097 * 4097 = 16785409.
    heights_ = std::vector<float>(std::size_t(resolution_ * resolution_));
}

void TerrainData::SetSize(const Vector3& size) {
    for (auto length : {size.x, size.y, size.z})
        if (!AcceptAmount(length, "A terrain's size")) return;
    // One bad length rejects the whole size.
    size_ = size;
}

void TerrainData::SetHeights(std::span<const float> heights) {
    if (heights.size() != heights_.size()) throw game::ArgumentError("A terrain needs one height for each sample.");
    // NaN fails this comparison, whereas std::clamp would let it through.
    std::transform(heights.begin(), heights.end(), heights_.begin(), [](float height) { return height > 0 ? std::min(height, 1.0f) : 0; });
}

}
