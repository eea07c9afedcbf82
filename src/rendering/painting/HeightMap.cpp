#include "rendering/painting/HeightMap.h"
#include "base/Errors.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using engine::Vector2;
using engine::Vector3;

HeightMap::HeightMap(int size, const std::function<float(Vector2)>& height) : size_(size) {
    if (size < 1) throw ArgumentRangeError("A height map needs at least one texel.");
    heights_ = TexturePainter::SampleTexels(size, size, height);
}

float HeightMap::At(Vector2 uv) const {
    auto texel = [&](float coordinate) { return (engine::Mathf::FloorToInt(coordinate * float(size_)) % size_ + size_) % size_; };
    return heights_[std::size_t(texel(uv.y)) * size_ + texel(uv.x)];
}

Vector3 HeightMap::NormalAt(Vector2 uv, float depth) const {
    auto step = 1 / float(size_);
    auto slope = [&](Vector2 direction) { return depth * (At(uv + direction * step) - At(uv - direction * step)) / (2 * step); };
    return Vector3(-slope(Vector2::right), -slope(Vector2::up), 1).Normalized();
}

}
