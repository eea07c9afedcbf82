#pragma once
#include "base/Numbers.h"
#include "engine/math/Shapes.h"
#include <optional>

namespace game {

// Angles in the plane are radians, counter-clockwise from straight up.

inline bool ApproxEqual(const engine::Vector2& a, const engine::Vector2& b) { return ApproxEqual(a.x, b.x) && ApproxEqual(a.y, b.y); }
inline engine::Vector2 Damp(const engine::Vector2& a, const engine::Vector2& b, float rate, float deltaTime) {
    return engine::Vector2::LerpUnclamped(a, b, Damp(0.0f, 1.0f, rate, deltaTime));
}

/// Positive when `b` points to the left of `a`.
inline float Cross(const engine::Vector2& a, const engine::Vector2& b) { return a.x * b.y - a.y * b.x; }

float DirectionAngle(const engine::Vector2& from, const engine::Vector2& to);
engine::Vector2 AngleDirection(float angle);

/// Estimates the length of an arc of height `bulge` over a chord of length `chord`.
inline float SectionArcEstimate(float bulge, float chord) { return std::sqrt(bulge * bulge + chord * chord / 4) * 2.2f; }

/// Whether the point lies to the left of the directed line from a to b.
bool IsLeftOf(const engine::Vector2& a, const engine::Vector2& b, const engine::Vector2& point);
bool PointInTriangle(const engine::Vector2& point, const engine::Vector2& a, const engine::Vector2& b, const engine::Vector2& c);
/// The edges count as inside.
bool PointInRect(const engine::Vector2& min, const engine::Vector2& max, const engine::Vector2& point);
/// Whether the segments cross at interior points. Segments that only touch or are collinear don't.
bool SegmentsIntersect(const engine::Vector2& a1, const engine::Vector2& a2, const engine::Vector2& b1, const engine::Vector2& b2);

engine::Vector3 ClosestPointOnSegment(const engine::Vector3& a, const engine::Vector3& b, const engine::Vector3& point);
/// Returns the distance along `a` to its point closest to `b`, or 0 when the lines are nearly parallel.
float ClosestParameterOnLine(const engine::Ray& a, const engine::Ray& b);
/// Returns the point where the ray enters the sphere, or nothing when it misses, points away or starts inside.
std::optional<engine::Vector3> RaySphereEntry(const engine::Ray& ray, const engine::Vector3& centre, float radius);

/// Returns the change of velocity with which the next fixed step ends on the target.
engine::Vector3 VelocityChangeToReach(const engine::Vector3& target, const engine::Vector3& position, const engine::Vector3& velocity,
                                      float fixedDeltaTime);
/// Returns an arbitrary unit tangent for the normal, with w = 1 as meshes store it.
engine::Vector4 TangentFromNormal(const engine::Vector3& normal);

}
