/*
 * Geometry helpers without state, for angles, sides and crossings in the plane and for segments,
 * rays, spheres and tangents in space. The planar tests rest on the sign of Cross, which is
 * positive to the left.
 */
#include "core/values/VectorMath.h"

namespace game {

using engine::Ray;
using engine::Vector2;
using engine::Vector3;
using engine::Vector4;
namespace Mathf = engine::Mathf;

// The arc cosine covers only half a turn, so directions to the right are mirrored: straight right
// gives 2π - π/2, about 4.71. The clamp keeps rounding from pushing acos out of its domain.
float DirectionAngle(const Vector2& from, const Vector2& to) {
    auto direction = (to - from).Normalized();
    auto angle = std::acos(Mathf::Clamp(direction.y, -1, 1));
    return direction.x > 0 ? 6.2831855f - angle : angle;
}
Vector2 AngleDirection(float angle) { return {-std::sin(angle), std::cos(angle)}; }

bool IsLeftOf(const Vector2& a, const Vector2& b, const Vector2& point) { return Cross(b - a, point - a) > 0; }
// Accepts either winding, as the point need only be on the same side of all three edges. A point
// on an edge counts as inside for counter-clockwise corners, but not for clockwise ones.
bool PointInTriangle(const Vector2& point, const Vector2& a, const Vector2& b, const Vector2& c) {
    auto negative = Cross(b - a, point - a) < 0;
    return (Cross(c - b, point - b) < 0) == negative && (Cross(a - c, point - c) < 0) == negative;
}
bool PointInRect(const Vector2& min, const Vector2& max, const Vector2& point) {
    return min.x <= point.x && point.x <= max.x && min.y <= point.y && point.y <= max.y;
}
bool SegmentsIntersect(const Vector2& a1, const Vector2& a2, const Vector2& b1, const Vector2& b2) {
    auto a = a2 - a1, b = b2 - b1, between = b1 - a1;
    auto area = Cross(a, b);
    if (Mathf::Approximately(area, 0)) return false;
    // Fractions along each segment where the lines meet. For (0,0)-(2,0) and (1,-1)-(1,1) the area
    // is 4 and both are 0.5.
    auto alongA = Cross(between, b) / area, alongB = Cross(between, a) / area;
    return 0 < alongA && alongA < 1 && 0 < alongB && alongB < 1;
}

Vector3 ClosestPointOnSegment(const Vector3& a, const Vector3& b, const Vector3& point) {
    auto segment = b - a;
    auto along = Vector3::Dot(point - a, segment);
    if (along <= 0) return a;   // also covers a segment of length 0
    along /= segment.SqrMagnitude();
    return along > 1 ? b : a + segment * along;
}
// Both directions must have unit length. The result can be negative, since the rays are treated as
// endless lines.
float ClosestParameterOnLine(const Ray& a, const Ray& b) {
    auto cosine = Vector3::Dot(a.direction, b.direction);
    if (ApproxEqual(cosine * cosine, 1.0f)) return 0;
    auto between = a.origin - b.origin;
    return (cosine * Vector3::Dot(b.direction, between) - Vector3::Dot(a.direction, between)) / (1 - cosine * cosine);
}
// The direction must have unit length. With the centre 10 along and 3 aside and a radius of 5, the
// entry is at 10 - √(25 - 9) = 6.
std::optional<Vector3> RaySphereEntry(const Ray& ray, const Vector3& centre, float radius) {
    auto toCentre = centre - ray.origin;
    auto along = Vector3::Dot(toCentre, ray.direction);
    if (along < 0 || toCentre.SqrMagnitude() < radius * radius) return {};
    auto sqrDistance = (toCentre - ray.direction * along).SqrMagnitude();
    if (sqrDistance > radius * radius) return {};
    return ray.GetPoint(along - std::sqrt(radius * radius - sqrDistance));
}

// Subtracts the drift that the current velocity brings anyway. For a distance of 1, a velocity of
// 10 and a step of 0.02, the change is (1 - 0.2) / 0.02 = 40. The step must not be 0.
Vector3 VelocityChangeToReach(const Vector3& target, const Vector3& position, const Vector3& velocity, float fixedDeltaTime) {
    return (target - position - velocity * fixedDeltaTime) / fixedDeltaTime;
}
Vector4 TangentFromNormal(const Vector3& normal) {
    // A normal parallel to one axis gives a zero product with it, so the longer of two products is
    // used.
    auto sideways = Vector3::Cross(normal, Vector3::up), upwards = Vector3::Cross(normal, Vector3::left);
    return Vector4((sideways.SqrMagnitude() > upwards.SqrMagnitude() ? sideways : upwards).Normalized(), 1);
}

}
