/*
 * Builds, measures and subdivides curves in space whose control points repeat in threes: joint,
 * handle, handle. The operations that derive a curve copy or generate the points and construct a
 * new path, while the two splitting methods change the path itself through `SplitAt`.
 */
#include "geometry/BezierPath3.h"
#include "base/Errors.h"
#include "base/Numbers.h"
#include "engine/math/Quaternion.h"
#include "geometry/SubtractiveRandom.h"

namespace game {
using engine::Vector2;
using engine::Vector3;

BezierPath3 BezierPath3::CreateWavyLine(const Vector3& start, const Vector3& end, float amplitude, SubtractiveRandom& random,
                                        int extraSegments) {
    if (extraSegments < 0) throw ArgumentRangeError("A wavy line needs at least one segment.");
    // Neighbouring segments share a joint, so two extra segments give `last` = 9, which is ten
    // points in three segments.
    auto last = 3 * std::size_t(extraSegments) + 3;
    auto length = Vector3::Distance(start, end);
    // Coinciding ends have no direction; `up` stands in to avoid a division by zero.
    auto direction = length > 0 ? (end - start) / length : Vector3::up;
    auto step = length / float(last);
    auto rotation = engine::Quaternion::FromToRotation(Vector3::up, direction);

    std::vector<Vector3> line(last + 1, start);
    line[last] = end;
    for (std::size_t i = 1; i < last; ++i) {
        auto followsInnerJoint = i > 1 && i % 3 == 1;
        // Mirroring the handle before the joint keeps the tangent continuous there. Point 4 is 2 ·
        // point 3 - point 2, so the points must be filled in ascending order. Point 1 follows the
        // fixed start and is drawn freely.
        if (followsInnerJoint) {
            line[i] = 2 * line[i - 1] - line[i - 2];
            continue;
        }
        auto angle = float(random.Next(0, 360)) * engine::Mathf::Deg2Rad;
        // The random offset lies on a circle across `up`, and the rotation turns that circle
        // across the line.
        line[i] = start + direction * (float(i) * step) + rotation * Vector3(std::sin(angle), 0, std::cos(angle)) * amplitude;
    }
    return BezierPath3(std::move(line));
}

Vector3 BezierPath3::NormalAt(float u) const {
    auto tangent = TangentAt(u);
    if (!ApproxEqual(tangent.z, 0.0f)) return Vector3::Cross(tangent, Vector3::up).Normalized();
    // Both branches turn the tangent by a quarter so that x is not negative: (0, 1) and (0, -1)
    // both give (1, 0).
    return (tangent.y > 0 ? Vector3(tangent.y, -tangent.x) : Vector3(-tangent.y, tangent.x)).Normalized();
}

BezierPath3 BezierPath3::Scaled(float factor) const {
    auto scaled = points;
    for (auto& point : scaled) point *= factor;
    return BezierPath3(std::move(scaled));
}

Outline2D BezierPath3::ToOutline2D(const Vector2& offset, float size) const {
    auto upright = GetSize().y > GetSize().z ? Axis::Y : Axis::Z;
    auto height = Coordinate(GetSize(), upright);
    auto scale = height > 0 ? size / height : 1;
    std::vector<Vector2> flat;
    flat.reserve(points.size());
    for (const auto& point : points) flat.push_back(Vector2(point.x, Coordinate(point, upright) * scale) + offset);
    return Outline2D(std::move(flat));
}

void BezierPath3::SplitAllSegments() {
    // The breaks are read before the first split, so the new joints are not themselves used to
    // find middles.
    auto breaks = SegmentBreakParameters();
    for (std::size_t i = 1; i < breaks.size(); ++i) SplitAt((breaks[i - 1] + breaks[i]) * 0.5f, SplitMode::Force);
}

void BezierPath3::MatchBreaks(const BezierPath3& other) {
    auto breaks = other.SegmentBreakParameters();
    for (std::size_t i = 1; i + 1 < breaks.size(); ++i) SplitAt(breaks[i], SplitMode::Force);
}

}
