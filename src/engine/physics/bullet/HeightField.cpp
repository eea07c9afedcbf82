#include "engine/physics/bullet/HeightField.h"
#include <BulletCollision/CollisionShapes/btHeightfieldTerrainShape.h>

namespace engine::bullet {

/// Bullet's rays miss the very rim, so the shape is made wider by about a float's rounding.
constexpr btScalar RimStretch = 1 + 1e-6;

HeightField::HeightField(std::span<const float> heights, int resolution, const btVector3& size) : resolution_(resolution), size_(size) {
    heights_.reserve(heights.size());
    for (auto height : heights) heights_.push_back(height * size.y());
    auto field = std::make_unique<btHeightfieldTerrainShape>(resolution, resolution, heights_.data(), 0, size.y(), 1, false);
    field->setLocalScaling({size.x() * RimStretch / (resolution - 1), 1, size.z() * RimStretch / (resolution - 1)});
    field->setMargin(0);
    field->buildAccelerator();
    shape = std::move(field);
    offset = Translation(size / 2);   // the shape lies about its centre
}

std::optional<btScalar> HeightField::DepthOf(const btVector3& point) const {
    if (point.y() >= size_.y()) return {};
    auto cells = resolution_ - 1;
    auto u = point.x() / size_.x() * cells;
    auto v = point.z() / size_.z() * cells;
    if (!(u >= -1 && v >= -1 && u <= cells + 1 && v <= cells + 1)) return {};
    auto x = std::clamp(int(u), 0, cells - 1);
    auto z = std::clamp(int(v), 0, cells - 1);
    u = std::clamp(u - x, 0.0, 1.0);
    v = std::clamp(v - z, 0.0, 1.0);

    // the shape cuts each cell from (1, 0) to (0, 1)
    auto at = [&](int right, int ahead) { return heights_[std::size_t((z + ahead) * resolution_ + x + right)]; };
    auto surface = u + v < 1 ? at(0, 0) + (at(1, 0) - at(0, 0)) * u + (at(0, 1) - at(0, 0)) * v
                             : at(1, 1) + (at(0, 1) - at(1, 1)) * (1 - u) + (at(1, 0) - at(1, 1)) * (1 - v);
    if (point.y() >= surface) return {};
    return surface - point.y();
}

}
