/*
 * Builds the convex hull of points in space by the Quickhull method. SetPoints copies the points
 * and derives the tolerance, and CreateInitialSimplex starts with a tetrahedron. Each round of
 * AddPointToHull then replaces the faces that one point sees by new ones around it, and merges
 * neighbours that are not clearly convex. Points still outside wait in `claimed_`, grouped by a
 * face that they lie above, and the hull is done when no such point is left. Reindex comes last,
 * because the getters rely on its numbering.
 */
#include "geometry/hull/ConvexHullBuilder.h"
#include <algorithm>
#include <limits>

namespace game {
namespace {

constexpr double Epsilon = std::numeric_limits<double>::epsilon();
constexpr double Infinity = std::numeric_limits<double>::infinity();

/// Returns how far the centre of the face beyond the edge lies above the edge's own face. Negative where the hull is convex.
double OppositeDistance(const HullEdge* edge) { return edge->face->DistanceToPlane(edge->OppositeFace()->centroid); }

Vector3D NormalThrough(const Vector3D& a, const Vector3D& b, const Vector3D& c) { return (b - a).AccurateCross(c - a).Normalized(); }

}

void ConvexHullBuilder::Build(std::span<const Vector3D> points) {
    // A build that fails halfway leaves no faces behind, so Validate returns false.
    try {
        SetPoints(points);
        CreateInitialSimplex();
        while (auto eye = NextPointToAdd()) AddPointToHull(eye);
    } catch (...) {
        faces_.clear();
        throw;
    }
    Reindex();
}

void ConvexHullBuilder::BuildFromCoordinates(std::span<const double> coordinates) {
    std::vector<Vector3D> points;
    for (std::size_t i = 0; i + 2 < coordinates.size(); i += 3) points.emplace_back(coordinates[i], coordinates[i + 1], coordinates[i + 2]);
    Build(points);
}

void ConvexHullBuilder::SetHull(std::span<const Vector3D> points, std::span<const std::vector<int>> faces) {
    SetPoints(points);
    auto isPoint = [&](int index) { return index >= 0 && index < std::ssize(points); };
    if (!std::ranges::all_of(faces, [&](auto& indices) { return indices.size() >= 3 && std::ranges::all_of(indices, isPoint); }))
        throw ArgumentError("A face of a hull needs three or more of its points.");
    for (auto& indices : faces) {
        std::vector<HullVertex*> corners;
        for (auto index : indices) corners.push_back(&vertices_[std::size_t(index)]);
        AddLinked(mesh_.CreateFace(corners));
    }
    Reindex();
}

void ConvexHullBuilder::AddLinked(HullFace* face) {
    // A twin runs between the same two vertices the other way. The face joins the list last, so
    // the later of two neighbours makes the pair.
    face->ForEachEdge([&](HullEdge* edge) {
        for (auto earlier : faces_) {
            if (auto twin = earlier->FindEdge(edge->vertex, edge->Tail())) return edge->SetOpposite(twin);
        }
    });
    faces_.push_back(face);
}

void ConvexHullBuilder::SetPoints(std::span<const Vector3D> points) {
    faces_.clear();
    pointIndices_.clear();
    claimed_.Clear();
    mesh_.Clear();
    vertices_.clear();
    if (points.size() < 4) throw ArgumentError("A hull needs at least four points.");
    vertices_.reserve(points.size());
    for (auto& point : points) {
        // The square also rejects finite coordinates that are too large to work with, such as
        // 1e200, whose square overflows.
        if (!std::isfinite(point.SquaredNorm())) throw ArgumentError("A point of a hull is not finite.");
        vertices_.push_back({point, int(vertices_.size())});
    }

    longestExtent_ = 0;
    double magnitude = 0;
    for (int axis = 0; axis < 3; ++axis) {
        auto coordinate = [axis](const HullVertex& vertex) { return vertex.point.Get(axis); };
        auto& lowest = *std::ranges::min_element(vertices_, {}, coordinate);
        auto& highest = *std::ranges::max_element(vertices_, {}, coordinate);
        // Pointers into `vertices_` are held from here on, so it must not grow before the next
        // SetPoints.
        lowest_[std::size_t(axis)] = &lowest;
        highest_[std::size_t(axis)] = &highest;
        longestExtent_ = std::max(longestExtent_, coordinate(highest) - coordinate(lowest));
        magnitude += std::max(std::abs(coordinate(highest)), std::abs(coordinate(lowest)));
    }
    // Rounding errors grow with the distance from the origin, not just with the size of the shape.
    // Coordinates up to 1 on each axis give 3 * 2.2e-16 * 3, about 2e-15.
    tolerance_ = explicitTolerance.value_or(3 * Epsilon * magnitude);
}

std::array<HullVertex*, 4> ConvexHullBuilder::FindInitialCorners() {
    if (longestExtent_ <= tolerance_) throw ArgumentError("The points of a hull are coincident.");
    std::size_t axis = 0;
    while (axis < 2 && (highest_[axis]->point - lowest_[axis]->point).Get(int(axis)) < longestExtent_) ++axis;
    std::array<HullVertex*, 4> corners{highest_[axis], lowest_[axis]};

    // Puts the farthest vertex that is not yet a corner in the given place. If all distances are
    // zero the place stays null, and the caller's limit check throws.
    auto takeFarthest = [&](std::size_t corner, auto distanceOf) {
        double farthest = 0;
        for (auto& vertex : vertices_) {
            auto distance = distanceOf(vertex.point);
            if (distance <= farthest || std::count(corners.begin(), corners.begin() + corner, &vertex) > 0) continue;
            farthest = distance;
            corners[corner] = &vertex;
        }
        return farthest;
    };
    auto direction = (corners[1]->point - corners[0]->point).Normalized();
    auto across = [&](const Vector3D& point) { return direction.Cross(point - corners[0]->point); };
    // The limit is well above the tolerance because the normal of an almost straight triangle
    // would be mostly rounding error.
    if (std::sqrt(takeFarthest(2, [&](auto& point) { return across(point).SquaredNorm(); })) <= 100 * tolerance_)
        throw ArgumentError("The points of a hull are colinear.");

    auto normal = NormalThrough(corners[0]->point, corners[1]->point, corners[2]->point);
    auto offset = corners[2]->point.Dot(normal);
    if (takeFarthest(3, [&](auto& point) { return std::abs(point.Dot(normal) - offset); }) <= 100 * tolerance_)
        throw ArgumentError("The points of a hull are coplanar.");
    return corners;
}

void ConvexHullBuilder::CreateInitialSimplex() {
    auto corners = FindInitialCorners();
    auto [a, b, c, apex] = corners;
    // The base must face away from the apex. With its normal along +z and the apex 1 below, the
    // product is -1, and the order a, b, c is right as it is.
    auto isApexBelow = NormalThrough(a->point, b->point, c->point).Dot(apex->point - c->point) < 0;
    auto add = [&](HullVertex* first, HullVertex* second, HullVertex* third) {
        AddLinked(isApexBelow ? mesh_.CreateTriangle(first, second, third) : mesh_.CreateTriangle(first, third, second));
    };
    add(a, b, c);
    // Each side runs along its base edge the other way, b to a against a to b, which lets
    // AddLinked pair them.
    add(apex, b, a);
    add(apex, c, b);
    add(apex, a, c);
    for (auto& vertex : vertices_) {
        if (std::ranges::find(corners, &vertex) == corners.end()) ClaimForFarthest(&vertex, faces_, Infinity);
    }
}

HullVertex* ConvexHullBuilder::NextPointToAdd() const {
    if (!claimed_.First()) return nullptr;
    auto face = claimed_.First()->face;
    HullVertex* farthest = nullptr;
    double greatest = 0;
    // The points of one face stand together in the list, from `outside` on, so the walk can stop
    // at the first point of another face.
    for (auto vertex = face->outside; vertex && vertex->face == face; vertex = vertex->next) {
        auto distance = face->DistanceToPlane(vertex->point);
        if (distance <= greatest) continue;
        greatest = distance;
        farthest = vertex;
    }
    return farthest;
}

void ConvexHullBuilder::AddPointToHull(HullVertex* eye) {
    horizon_.clear();
    unclaimed_.clear();
    // The eye has to leave its face first, or CalculateHorizon would put it among the points to be
    // claimed again.
    Release(eye);
    CalculateHorizon(eye->point, eye->face, nullptr);
    AddNewFaces(eye);

    // A merge changes the ring of edges, so the search starts over until it finds nothing. This
    // pass goes by the larger face of each pair, and the next one takes up the faces that it
    // marked NonConvex.
    for (auto face : newFaces_) {
        if (face->mark != FaceMark::Visible) continue;
        while (MergeOneNeighbour(face, MergeMode::TrustLargerFace)) {
        }
    }
    for (auto face : newFaces_) {
        if (face->mark != FaceMark::NonConvex) continue;
        face->mark = FaceMark::Visible;
        while (MergeOneNeighbour(face, MergeMode::EitherFace)) {
        }
    }
    std::erase_if(newFaces_, [](HullFace* face) { return face->mark != FaceMark::Visible; });
    // Only faces that survived the merges are offered. The first one that the point clears by more
    // than 1000 tolerances is good enough, which saves comparing the rest.
    for (auto vertex : unclaimed_) ClaimForFarthest(vertex, newFaces_, 1000 * tolerance_);
}

// Walks the visible faces depth first, going on after the edge by which it came in. This yields
// the horizon edges in order around the hole, which AddNewFaces needs to join neighbours.
void ConvexHullBuilder::CalculateHorizon(const Vector3D& eye, HullFace* face, HullEdge* entry) {
    ReleaseAll(face, nullptr);
    // Marked before the recursion, so that the walk does not enter the face again.
    face->mark = FaceMark::Deleted;
    auto end = entry ? entry : face->firstEdge;
    auto edge = entry ? entry->next : end;
    do {
        if (auto neighbour = edge->OppositeFace(); neighbour->mark == FaceMark::Visible) {
            if (neighbour->DistanceToPlane(eye) > tolerance_) CalculateHorizon(eye, neighbour, edge->opposite);
            else horizon_.push_back(edge);
        }
        edge = edge->next;
    } while (edge != end);
}

void ConvexHullBuilder::AddNewFaces(HullVertex* eye) {
    newFaces_.clear();
    for (auto edge : horizon_) {
        auto face = mesh_.CreateTriangle(eye, edge->Tail(), edge->vertex);
        face->GetEdge(-1)->SetOpposite(edge->opposite);
        newFaces_.push_back(face);
    }
    if (newFaces_.empty()) throw HullInternalError("A point sees the whole hull.");
    auto before = newFaces_.back();
    // Joins each face to the one before it, along the edge that they share at the eye. Starting
    // with the last closes the ring: of three faces, the first joins the third.
    for (auto face : newFaces_) face->GetEdge(1)->SetOpposite(std::exchange(before, face)->firstEdge);
    faces_.insert(faces_.end(), newFaces_.begin(), newFaces_.end());
}

bool ConvexHullBuilder::MergeOneNeighbour(HullFace* face, MergeMode mode) {
    auto isFlatOrHollow = [this](const HullEdge* edge) { return OppositeDistance(edge) > -tolerance_; };
    bool isConvex = true;
    auto edge = face->firstEdge;
    do {
        // The plane of the larger face is the more reliable, so its verdict counts in both modes.
        auto ofLarger = face->area > edge->OppositeFace()->area ? edge : edge->opposite;
        auto smallerObjects = isFlatOrHollow(ofLarger->opposite);
        if (isFlatOrHollow(ofLarger) || (smallerObjects && mode == MergeMode::EitherFace)) {
            // The ring of edges is different after this, so the method returns at once. Points of
            // absorbed faces go to the grown face if they lie above it.
            for (auto deleted : face->MergeAdjacentFace(edge)) {
                if (deleted) ReleaseAll(deleted, face);
            }
            return true;
        }
        isConvex &= !smallerObjects;
        edge = edge->next;
    } while (edge != face->firstEdge);
    if (!isConvex) face->mark = FaceMark::NonConvex;
    return false;
}

void ConvexHullBuilder::Reindex() {
    std::erase_if(faces_, [](HullFace* face) { return face->mark != FaceMark::Visible; });
    // Corners get 0 and the rest stay at -1, then the corners are numbered in input order. If the
    // third of five points is inside, the numbers are 0, 1, -1, 2, 3 and `pointIndices_` holds 0,
    // 1, 3, 4.
    for (auto& vertex : vertices_) vertex.index = -1;
    for (auto face : faces_) face->ForEachEdge([](HullEdge* edge) { edge->vertex->index = 0; });
    for (auto& vertex : vertices_) {
        if (vertex.index < 0) continue;
        vertex.index = int(pointIndices_.size());
        pointIndices_.push_back(int(&vertex - vertices_.data()));
    }
}

void ConvexHullBuilder::ClaimForFarthest(HullVertex* vertex, std::span<HullFace* const> faces, double farEnough) {
    HullFace* farthest = nullptr;
    // Starting at the tolerance, a point that is barely above a face counts as inside and is
    // dropped.
    auto greatest = tolerance_;
    for (auto face : faces) {
        auto distance = face->DistanceToPlane(vertex->point);
        if (distance <= greatest) continue;
        greatest = distance;
        farthest = face;
        if (greatest > farEnough) break;
    }
    if (farthest) Claim(vertex, farthest);
}

void ConvexHullBuilder::Claim(HullVertex* vertex, HullFace* face) {
    vertex->face = face;
    // Goes in front of the face's earlier points, which keeps them together for NextPointToAdd.
    claimed_.InsertBefore(vertex, std::exchange(face->outside, vertex));
}

void ConvexHullBuilder::Release(HullVertex* vertex) {
    auto face = vertex->face;
    // The next point takes the lead if it belongs to the same face. This reads `next`, so it comes
    // before Unlink.
    if (face->outside == vertex) face->outside = vertex->next && vertex->next->face == face ? vertex->next : nullptr;
    claimed_.Unlink(vertex);
}

void ConvexHullBuilder::ReleaseAll(HullFace* face, HullFace* heir) {
    while (auto vertex = face->outside) {
        Release(vertex);
        if (heir && heir->DistanceToPlane(vertex->point) > tolerance_) Claim(vertex, heir);
        else unclaimed_.push_back(vertex);
    }
}

void ConvexHullBuilder::Triangulate() {
    newFaces_.clear();
    // The new faces are collected apart, because adding to `faces_` inside the loop would
    // invalidate its iterators.
    for (auto face : faces_) mesh_.Triangulate(*face, 1000 * longestExtent_ * Epsilon, newFaces_);
    faces_.insert(faces_.end(), newFaces_.begin(), newFaces_.end());
}

std::vector<Vector3D> ConvexHullBuilder::GetHullPoints() const {
    std::vector<Vector3D> points;
    points.reserve(pointIndices_.size());
    for (auto index : pointIndices_) points.push_back(vertices_[std::size_t(index)].point);
    return points;
}

int ConvexHullBuilder::GetHullPoints(std::span<double> coordinates) const {
    if (coordinates.size() < 3 * pointIndices_.size()) throw IndexError("There is no room for the hull's points.");
    auto next = coordinates.begin();
    for (auto& point : GetHullPoints()) next = std::ranges::copy(std::array{point.x, point.y, point.z}, next).out;
    return int(pointIndices_.size());
}

std::vector<std::vector<int>> ConvexHullBuilder::GetHullFaceIndices(const FaceIndexOptions& options) const {
    std::vector<std::vector<int>> lists;
    lists.reserve(faces_.size());
    for (auto face : faces_) {
        auto& list = lists.emplace_back(face->VertexIndices());
        for (auto& index : list) index = (options.ofInputPoints ? pointIndices_[std::size_t(index)] : index) + options.fromOne;
        // Keeps the first corner in place: 0 1 2 3 becomes 0 3 2 1.
        if (options.clockwise) std::reverse(list.begin() + 1, list.end());
    }
    return lists;
}

bool ConvexHullBuilder::IsClosedAndConvexAt(const HullFace& face) const {
    try {
        face.CheckConsistency();
    } catch (const HullInternalError&) {
        return false;
    }
    bool isConvex = true;
    // Two successive edges with the same neighbour would have a needless corner between them, so
    // that fails too.
    face.ForEachEdge(
        [&](HullEdge* edge) { isConvex &= OppositeDistance(edge) <= tolerance_ && edge->next->OppositeFace() != edge->OppositeFace(); });
    return isConvex;
}

bool ConvexHullBuilder::Validate(std::optional<double> pointTolerance) const {
    // A given tolerance applies only to the test of the points; the edges are tested against the
    // builder's own.
    auto margin = 10 * pointTolerance.value_or(tolerance_);
    auto isValid = [&](const HullFace* face) {
        auto isBelow = [&](const HullVertex& vertex) { return face->DistanceToPlane(vertex.point) <= margin; };
        return IsClosedAndConvexAt(*face) && std::ranges::all_of(vertices_, isBelow);
    };
    return !faces_.empty() && std::ranges::all_of(faces_, isValid);
}

}
