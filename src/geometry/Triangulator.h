#pragma once
#include "engine/math/Vector.h"
#include <array>
#include <cstdint>
#include <span>
#include <vector>

namespace game {

/// The two coordinates of a vertex that a polygon is seen in.
enum class ProjectionPlane : std::uint8_t {
    XY,
    /// x and −z.
    Ground,
    YZ
};

struct TriangulatorVertex {
    engine::Vector2 position;
    /// Into the caller's vertices; -1 for a bare point.
    int index = -1;

    bool operator==(const TriangulatorVertex&) const = default;
};

using TriangulatorTriangle = std::array<TriangulatorVertex, 3>;

struct TriangulatorEdge {
    TriangulatorVertex first;
    TriangulatorVertex second;

    bool operator==(const TriangulatorEdge&) const = default;
    static TriangulatorEdge FromPoints(const engine::Vector2& a, const engine::Vector2& b) { return {{a}, {b}}; }
    void SwapEnds() { std::swap(first, second); }
};

/// Turns simple polygons into triangles, and has small tests of lines and planes.
namespace Triangulator {

/// Clips the ears of a polygon that runs counter-clockwise in the plane, writes clockwise triangles from `offset` on, and returns
/// the number of indices written. A polygon of three is copied as it is. When no ear is left (a clockwise, flat or self-crossing
/// polygon) it stops early and leaves the rest of `triangles` as it was.
/// Throws `IndexError` for an index outside `vertices`, or without room for 3 · (n − 2) indices.
std::size_t Triangulate(std::span<const engine::Vector3> vertices, std::span<const int> polygon, std::span<int> triangles,
                        std::size_t offset = 0, ProjectionPlane plane = ProjectionPlane::XY);
/// Like `Triangulate`, for bare points in the xy plane.
std::vector<TriangulatorTriangle> TriangulateToTriangles(std::span<const engine::Vector3> points);
/// Returns the fan around the first vertex.
std::vector<TriangulatorTriangle> FanTriangulate(std::span<const TriangulatorVertex> vertices);

/// Returns twice the triangle's area, negative when it runs clockwise.
float Orientation(const engine::Vector2& a, const engine::Vector2& b, const engine::Vector2& c);
/// Returns the index wrapped into 0 to count − 1. Throws `ArgumentRangeError` unless the count is positive.
int WrapIndex(int index, int count);
/// Returns true unless the way from a over b to c turns left.
bool IsReflex(const engine::Vector2& a, const engine::Vector2& b, const engine::Vector2& c);
/// A point on an edge is outside.
bool IsInsideTriangleStrict(const engine::Vector2& a, const engine::Vector2& b, const engine::Vector2& c, const engine::Vector2& point);
bool IsInsidePolygon(std::span<const engine::Vector2> polygon, const engine::Vector2& point);

/// Whether segments that only touch with an end intersect.
enum class Ends { Excluded, Included };
/// Returns whether a–b crosses c–d. Parallel segments never do.
bool SegmentsIntersect(const engine::Vector2& a, const engine::Vector2& b, const engine::Vector2& c, const engine::Vector2& d, Ends ends);
/// Returns the crossing of the endless lines a–b and c–d, which is not finite when they are parallel.
engine::Vector2 LineIntersection(const engine::Vector2& a, const engine::Vector2& b, const engine::Vector2& c, const engine::Vector2& d);

float SignedPlaneDistance(const engine::Vector3& normal, const engine::Vector3& planePoint, const engine::Vector3& point);
/// `LinePlaneIntersection` and `PointsLinePlaneIntersection` return a point that is not finite when the line is parallel to the plane.
engine::Vector3 LinePlaneIntersection(const engine::Vector3& planePoint, const engine::Vector3& normal, const engine::Vector3& linePoint,
                                      const engine::Vector3& direction);
engine::Vector3 PointsLinePlaneIntersection(const engine::Vector3& normal, const engine::Vector3& planePoint, const engine::Vector3& from,
                                            const engine::Vector3& to);
/// `to` may lie on the plane, `from` may not.
bool SegmentCrossesPlane(const engine::Vector3& normal, const engine::Vector3& planePoint, const engine::Vector3& from,
                         const engine::Vector3& to);
/// Returns whether the point lies ahead of `from` on the way to `to`, and no farther away than `to`.
bool IsAlongSegment(const engine::Vector3& from, const engine::Vector3& to, const engine::Vector3& point);

}

}
