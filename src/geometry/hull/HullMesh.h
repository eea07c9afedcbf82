#pragma once
#include "geometry/hull/Vector3D.h"
#include <array>
#include <deque>
#include <span>
#include <utility>
#include <vector>

// The closed mesh of half-edges on which `ConvexHullBuilder` works. The builder owns all of it; the pieces point at each other.

namespace game {

/// The mesh has become inconsistent. This is a fault of the builder, not of its input.
struct HullInternalError : ProgrammingError {
    using ProgrammingError::ProgrammingError;
};

struct HullFace;

struct HullVertex {
    Vector3D point;
    /// Among the input points while the hull is built; afterwards among the hull's vertices, or -1.
    int index = 0;
    HullVertex* previous = nullptr;   ///< in a `HullVertexChain`
    HullVertex* next = nullptr;
    HullFace* face = nullptr;   ///< that it lies outside of
};

/// One side of an edge. It runs counter-clockwise around its face, seen from outside.
struct HullEdge {
    HullVertex* vertex = nullptr;   ///< its head
    HullFace* face = nullptr;
    HullEdge* next = nullptr;
    HullEdge* previous = nullptr;
    HullEdge* opposite = nullptr;

    /// `Tail` and `OppositeFace` return null while the link that they follow is missing.
    HullVertex* Tail() const { return previous ? previous->vertex : nullptr; }
    HullFace* OppositeFace() const { return opposite ? opposite->face : nullptr; }
    /// From the tail, which it needs, to the head.
    Vector3D Direction() const { return vertex->point - Tail()->point; }
    /// `SquaredLength` and `Length` return -1 without a tail.
    double SquaredLength() const { return Tail() ? Direction().SquaredNorm() : -1; }
    double Length() const { return Tail() ? Direction().Norm() : -1; }
    /// Returns the indices of tail and head, as in "3-7", with "?" for a missing tail.
    std::string VertexText() const;
    void SetOpposite(HullEdge* other) {
        opposite = other;
        other->opposite = this;
    }
};

enum class FaceMark : std::uint8_t {
    Visible,     ///< part of the present hull
    NonConvex,   ///< waits for the second pass of merging
    Deleted
};

/// A convex polygon of the hull.
struct HullFace {
    HullEdge* firstEdge = nullptr;
    Vector3D normal{};   ///< outwards, with length 1
    double area = 0;     ///< twice the polygon's
    Vector3D centroid{};
    double planeOffset = 0;
    int vertexCount = 0;
    FaceMark mark = FaceMark::Visible;
    /// The start of its run in the builder's chain of claimed points.
    HullVertex* outside = nullptr;

    /// Positive outside.
    double DistanceToPlane(const Vector3D& point) const { return normal.Dot(point) - planeOffset; }
    /// Returns the edge that many steps after the first one, or before it for a negative count.
    HullEdge* GetEdge(int steps) const;
    /// Returns null when no edge runs from `tail` to `head`.
    HullEdge* FindEdge(const HullVertex* tail, const HullVertex* head) const;
    template <class Visit> void ForEachEdge(Visit visit) const {
        auto edge = firstEdge;
        do {
            visit(edge);
            edge = edge->next;
        } while (edge != firstEdge);
    }
    /// Returns the index of each corner, from the head of the first edge on.
    std::vector<int> VertexIndices() const;
    /// Returns `VertexIndices` with spaces between them.
    std::string VertexText() const;
    /// Returns the square of twice the area of the triangle between the first edge and the head of the second.
    static double SquaredArea(const HullEdge& first, const HullEdge& second);

    /// Derives the other fields from the edges. The normal of a sliver below `minArea` is made square to its longest edge.
    void Measure(double minArea = 0);
    /// Absorbs the face beyond one of its edges. Returns the faces that are deleted by it, at most three, followed by nulls.
    std::array<HullFace*, 3> MergeAdjacentFace(HullEdge* across);
    /// Throws HullInternalError unless every edge agrees with its opposite.
    void CheckConsistency() const;

private:
    /// Closes the ring between two edges. Returns the neighbour that is deleted by it, if any.
    HullFace* Connect(HullEdge* before, HullEdge* after);
};

/// Owns faces and edges, whose addresses never change.
class HullMesh {
public:
    /// Links the corners into a ring. Its first edge ends in the first corner.
    HullFace* CreateFace(std::span<HullVertex* const> corners, double minArea = 0);
    HullFace* CreateTriangle(HullVertex* a, HullVertex* b, HullVertex* c, double minArea = 0) {
        return CreateFace(std::array{a, b, c}, minArea);
    }
    /// Shrinks the face to a triangle, and appends the other triangles of its fan to `added`.
    void Triangulate(HullFace& face, double minArea, std::vector<HullFace*>& added);
    void Clear();

private:
    std::deque<HullFace> faces_;
    std::deque<HullEdge> edges_;
};

/// A list of vertices, linked through themselves.
class HullVertexChain {
public:
    HullVertex* First() const { return head_; }
    void Clear() { head_ = tail_ = nullptr; }
    /// Appends when `next` is null.
    void InsertBefore(HullVertex* vertex, HullVertex* next) {
        vertex->next = next;
        vertex->previous = std::exchange(LinkBack(next), vertex);
        LinkForward(vertex->previous) = vertex;
    }
    void Unlink(HullVertex* vertex) {
        LinkForward(vertex->previous) = vertex->next;
        LinkBack(vertex->next) = vertex->previous;
    }

private:
    HullVertex*& LinkForward(HullVertex* from) { return from ? from->next : head_; }
    HullVertex*& LinkBack(HullVertex* from) { return from ? from->previous : tail_; }

    HullVertex* head_ = nullptr;
    HullVertex* tail_ = nullptr;
};

}
