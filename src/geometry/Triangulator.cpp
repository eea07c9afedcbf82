/*
 * Cuts polygons into triangles and answers small questions about lines, polygons and planes.
 * `Triangulate` projects the named vertices to two coordinates, lets `EarClip` cut them up and
 * writes back the indices the vertices carried along. `EarClipper` keeps the corners as a linked
 * ring and a queue of ears; each cut changes just the two neighbours, so they alone are judged
 * again. The orientation tests further down decide what is an ear.
 */
#include "geometry/Triangulator.h"
#include "base/Errors.h"
#include "core/values/VectorMath.h"
#include <deque>

namespace game::Triangulator {
using engine::Vector2;
using engine::Vector3;

namespace {

/// Returns whether the point lies exactly on the line from a to b, and on neither end.
bool IsBetween(const Vector2& a, const Vector2& b, const Vector2& point) {
    // The dot product is negative only while the two ends lie in opposite directions from the
    // point; at an end it is 0.
    return Orientation(a, b, point) == 0 && Vector2::Dot(a - point, b - point) < 0;
}

Vector2 Project(const Vector3& vertex, ProjectionPlane plane) {
    // Negating z mirrors the polygon, so a loop that runs counter-clockwise in x and z runs
    // clockwise here.
    if (plane == ProjectionPlane::Ground) return {vertex.x, -vertex.z};
    if (plane == ProjectionPlane::YZ) return {vertex.y, vertex.z};
    return {vertex.x, vertex.y};
}

/// Cuts the ears off one polygon, the oldest ear first.
class EarClipper {
public:
    explicit EarClipper(std::span<const TriangulatorVertex> polygon) {
        auto count = polygon.size();
        corners_.reserve(count);
        // Adding `count` before subtracting 1 keeps the unsigned index from wrapping below zero at
        // the first corner.
        for (std::size_t i = 0; i < count; ++i) corners_.push_back({polygon[i], (i + count - 1) % count, (i + 1) % count});
        // The passes must stay apart: a corner's kind needs its links, and an ear test reads the
        // kinds of all corners.
        for (std::size_t i = 0; i < count; ++i) UpdateKind(i);
        for (std::size_t i = 0; i < count; ++i) TestEar(i);
    }

    /// Needs at least three corners.
    std::vector<TriangulatorTriangle> ClipAll() {
        std::vector<TriangulatorTriangle> triangles;
        triangles.reserve(corners_.size() - 2);
        // Each round removes one corner and yields one triangle, until three corners are left. A
        // square takes one cut and then the closing triangle, two in all.
        for (auto remaining = corners_.size(); remaining > 3; --remaining) {
            if (ears_.empty()) return triangles;
            triangles.push_back(TriangleAt(corners_[ears_.front()]));
            ClipFirstEar();
        }
        // Whichever uncut corner is found first, its links lead to the other two.
        triangles.push_back(TriangleAt(*std::ranges::find(corners_, false, &Corner::clipped)));
        return triangles;
    }

private:
    struct Corner {
        TriangulatorVertex vertex;
        // The links are indices into `corners_` and skip the corners that were cut off.
        std::size_t previous = 0;
        std::size_t next = 0;
        /// Also set on a straight stretch.
        bool reflex = false;
        // A cut corner stays in `corners_`, so that the indices in the links and in `ears_` remain
        // valid.
        bool clipped = false;
    };

    const Vector2& Position(std::size_t index) const { return corners_[index].vertex.position; }

    TriangulatorTriangle TriangleAt(const Corner& corner) const {
        // Naming the previous corner before the next reverses the direction. In the square (0, 0),
        // (1, 0), (1, 1), (0, 1) the first corner gives (0, 0), (0, 1), (1, 0), which is
        // clockwise.
        return {corner.vertex, corners_[corner.previous].vertex, corners_[corner.next].vertex};
    }

    void UpdateKind(std::size_t index) {
        auto& corner = corners_[index];
        corner.reflex = IsReflex(Position(corner.previous), Position(index), Position(corner.next));
    }

    void TestEar(std::size_t index) {
        const auto& corner = corners_[index];
        if (corner.reflex) return;
        const auto& previous = Position(corner.previous);
        const auto& next = Position(corner.next);
        // cutting along a line that touches a corner would leave a polygon that touches itself, and later ears outside it
        auto blocks = [&](const Corner& other) {
            // The triangle's own corners need no exception, since both tests are false for a point
            // on a corner. Corners already cut off do not block either: they were ears, so they
            // are not reflex.
            const auto& point = other.vertex.position;
            return other.reflex && (IsInsideTriangleStrict(previous, Position(index), next, point) || IsBetween(previous, next, point));
        };
        if (std::ranges::none_of(corners_, blocks)) ears_.push_back(index);
    }

    void ClipFirstEar() {
        auto& ear = corners_[ears_.front()];
        ears_.pop_front();
        ear.clipped = true;
        corners_[ear.previous].next = ear.next;
        corners_[ear.next].previous = ear.previous;
        // Both kinds are brought up to date before either neighbour is tested, because each test
        // looks at the other neighbour too.
        UpdateKind(ear.previous);
        UpdateKind(ear.next);
        // The neighbours' triangles have changed. Taking them out first keeps them from being
        // queued twice; those that pass again join at the back.
        std::erase_if(ears_, [&](std::size_t index) { return index == ear.previous || index == ear.next; });
        TestEar(ear.previous);
        TestEar(ear.next);
    }

    std::vector<Corner> corners_;
    std::deque<std::size_t> ears_;
};

std::vector<TriangulatorTriangle> EarClip(std::span<const TriangulatorVertex> polygon) {
    return polygon.size() <= 3 ? FanTriangulate(polygon) : EarClipper(polygon).ClipAll();
}

}

std::size_t Triangulate(std::span<const Vector3> vertices, std::span<const int> polygon, std::span<int> triangles, std::size_t offset,
                        ProjectionPlane plane) {
    if (polygon.size() < 3) return 0;
    // The offset is checked first, so that the subtraction cannot wrap. Five corners need room for
    // 9 indices.
    if (offset > triangles.size() || triangles.size() - offset < 3 * (polygon.size() - 2))
        throw IndexError("There is no room for the polygon's triangles.");
    std::vector<TriangulatorVertex> ring;
    ring.reserve(polygon.size());
    for (auto index : polygon) {
        // All indices are checked before the first write, so a throw leaves `triangles` unchanged.
        if (index < 0 || index >= std::ssize(vertices)) throw IndexError("The polygon names a vertex that does not exist.");
        ring.push_back({Project(vertices[std::size_t(index)], plane), index});
    }
    std::size_t written = 0;
    for (const auto& triangle : EarClip(ring))
        for (const auto& vertex : triangle) triangles[offset + written++] = vertex.index;
    return written;
}

std::vector<TriangulatorTriangle> TriangulateToTriangles(std::span<const Vector3> points) {
    std::vector<TriangulatorVertex> ring;
    ring.reserve(points.size());
    for (const auto& point : points) ring.push_back({Vector2(point)});
    return EarClip(ring);
}

std::vector<TriangulatorTriangle> FanTriangulate(std::span<const TriangulatorVertex> vertices) {
    std::vector<TriangulatorTriangle> triangles;
    // Five vertices give 0-1-2, 0-2-3 and 0-3-4; fewer than three give nothing.
    for (std::size_t i = 2; i < vertices.size(); ++i) triangles.push_back({vertices[0], vertices[i - 1], vertices[i]});
    return triangles;
}

// Measuring from `c` makes the result exactly 0 when `c` coincides with `a` or `b`, which the ear
// test relies on.
float Orientation(const Vector2& a, const Vector2& b, const Vector2& c) { return Cross(a - c, b - c); }

int WrapIndex(int index, int count) {
    if (count <= 0) throw ArgumentRangeError("An index cannot be wrapped into an empty range.");
    auto rest = index % count;
    // The remainder takes the sign of the index: −1 in a count of 5 leaves −1 and becomes 4.
    return rest < 0 ? rest + count : rest;
}

// Written as a negation so that a straight corner, and one that is not a number, counts as reflex
// and never becomes an ear.
bool IsReflex(const Vector2& a, const Vector2& b, const Vector2& c) { return !(Cross(b - a, c - a) > 0); }

bool IsInsideTriangleStrict(const Vector2& a, const Vector2& b, const Vector2& c, const Vector2& point) {
    auto first = Orientation(a, b, point);
    auto second = Orientation(b, c, point);
    auto third = Orientation(c, a, point);
    // Accepts either sign, so the triangle may run either way round.
    return (first > 0 && second > 0 && third > 0) || (first < 0 && second < 0 && third < 0);
}

// Counts the edges that a ray towards larger x crosses; an odd number means inside.
bool IsInsidePolygon(std::span<const Vector2> polygon, const Vector2& point) {
    auto inside = false;
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        const auto& from = polygon[i];
        const auto& to = polygon[(i + 1) % polygon.size()];
        // a corner at the point's height counts as below it, so that a ray through the corner crosses only one of its edges
        if ((from.y > point.y) == (to.y > point.y)) continue;
        // The ends lie on different sides of the point's height, so the divisor is not 0. The edge
        // (2, 0)–(4, 4) is crossed at x = 2.5 for a point at height 1.
        auto crossingX = from.x + (point.y - from.y) / (to.y - from.y) * (to.x - from.x);
        if (crossingX > point.x) inside = !inside;
    }
    return inside;
}

bool SegmentsIntersect(const Vector2& a, const Vector2& b, const Vector2& c, const Vector2& d, Ends ends) {
    auto denominator = Cross(b - a, d - c);
    if (engine::Mathf::Approximately(denominator, 0)) return false;
    auto within = [ends](float t) { return ends == Ends::Included ? t >= 0 && t <= 1 : t > 0 && t < 1; };
    // The first quotient is the position along a–b, the second the one along c–d.
    return within(Cross(d - c, a - c) / denominator) && within(Cross(b - a, a - c) / denominator);
}

Vector2 LineIntersection(const Vector2& a, const Vector2& b, const Vector2& c, const Vector2& d) {
    // Unclamped, because the crossing may lie beyond the ends: (0, 0)–(1, 0) meets (3, −1)–(3, 1)
    // at parameter 3.
    return Vector2::LerpUnclamped(a, b, Cross(d - c, a - c) / Cross(b - a, d - c));
}

float SignedPlaneDistance(const Vector3& normal, const Vector3& planePoint, const Vector3& point) {
    // Positive on the side the normal points to, and scaled by the normal's length.
    return Vector3::Dot(point - planePoint, normal);
}

Vector3 LinePlaneIntersection(const Vector3& planePoint, const Vector3& normal, const Vector3& linePoint, const Vector3& direction) {
    // The lengths of the normal and the direction cancel out, so neither needs to be 1.
    return linePoint + direction * (Vector3::Dot(planePoint - linePoint, normal) / Vector3::Dot(direction, normal));
}

Vector3 PointsLinePlaneIntersection(const Vector3& normal, const Vector3& planePoint, const Vector3& from, const Vector3& to) {
    // The direction points backwards from `to`, but its sign cancels out in the quotient.
    return LinePlaneIntersection(planePoint, normal, from, (from - to).Normalized());
}

bool SegmentCrossesPlane(const Vector3& normal, const Vector3& planePoint, const Vector3& from, const Vector3& to) {
    auto direction = (from - to).Normalized();
    // Turns away nearly parallel segments before the division by this same product.
    if (std::abs(Vector3::Dot(direction, normal)) <= 1e-6f) return false;
    return IsAlongSegment(from, to, LinePlaneIntersection(planePoint, normal, from, direction));
}

bool IsAlongSegment(const Vector3& from, const Vector3& to, const Vector3& point) {
    // Compares direction and distance but not sideways offset, so the point should already lie on
    // the line.
    return Vector3::Dot(to - from, point - from) > 0 && (to - from).SqrMagnitude() >= (point - from).SqrMagnitude();
}

}
