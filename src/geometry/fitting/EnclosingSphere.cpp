#include "geometry/fitting/EnclosingSphere.h"
#include "engine/scene/Random.h"
#include "geometry/fitting/PreciseSphere.h"
#include <array>
#include <vector>

namespace game::EnclosingSphere {

using engine::Vector3;

namespace {

/// The points on the surface that define a sphere.
class SupportSet {
public:
    explicit SupportSet(const Vector3D& point) : points_{point} {}

    /// Finds the smallest sphere that passes through the point and holds the support, and keeps the points that define it.
    /// Returns nothing when rounding leaves no such sphere.
    std::optional<PreciseSphere> Extend(const Vector3D& point);

private:
    std::span<const Vector3D> Points() const { return std::span(points_).first(count_); }

    std::array<Vector3D, 4> points_;
    std::size_t count_ = 1;
};

/// The ways to keep one to three points of a support, with a bit for each point.
constexpr unsigned Choices[] = {0b0001, 0b0010, 0b0100, 0b1000, 0b0011, 0b0101, 0b1001,
                                0b0110, 0b1010, 0b1100, 0b0111, 0b1011, 0b1101, 0b1110};

std::optional<PreciseSphere> SupportSet::Extend(const Vector3D& point) {
    std::optional<PreciseSphere> smallest;
    const auto old = *this;
    for (auto choice : Choices) {
        if (choice >> old.count_ != 0) continue;
        SupportSet support(point);
        for (std::size_t i = 0; i < old.count_; ++i)
            if (choice >> i & 1) support.points_[support.count_++] = old.points_[i];
        auto sphere = PreciseSphere::Through(support.Points());
        if (!sphere || (smallest && sphere->squaredRadius >= smallest->squaredRadius)) continue;
        if (!std::ranges::all_of(old.Points(), [&](auto& kept) { return sphere->Contains(kept); })) continue;
        smallest = sphere;
        *this = support;
    }
    return smallest;
}

std::vector<Vector3> Shuffled(std::span<const Vector3> points) {
    std::vector<Vector3> shuffled(points.begin(), points.end());
    auto count = std::int32_t(shuffled.size());
    for (std::int32_t i = 0; i < count; ++i)
        std::swap(shuffled[std::size_t(i)], shuffled[std::size_t(i + engine::Random::Range(0, count - i))]);
    return shuffled;
}

PreciseSphere AroundBounds(std::span<const Vector3> points) {
    auto min = points[0], max = points[0];
    for (auto& point : points) {
        min = Vector3::Min(min, point);
        max = Vector3::Max(max, point);
    }
    return PreciseSphere::FromDiameter(Vector3D(min), Vector3D(max));
}

}

SphereShape Compute(std::span<const Vector3> points) {
    if (points.empty()) return {};
    auto shuffled = Shuffled(points);
    SupportSet support{Vector3D(shuffled[0])};
    auto sphere = PreciseSphere::FromPoint(Vector3D(shuffled[0]));
    while (true) {
        auto outside = std::ranges::find_if(shuffled, [&](auto& point) { return !sphere.ContainsLoose(Vector3D(point)); });
        if (outside == shuffled.end()) return sphere.Rounded();
        auto extended = support.Extend(Vector3D(*outside));
        // Only rounding could keep the sphere from growing, and then the search might never end.
        if (!extended || extended->squaredRadius <= sphere.squaredRadius) return AroundBounds(points).Rounded();
        sphere = *extended;
    }
}

}
