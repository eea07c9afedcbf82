/*
 * Builds and edits the half-edge rings of a convex hull: it creates faces, measures their planes,
 * merges neighbours and splits polygons into triangles. A new face has a closed ring but no
 * opposites, so its edges must be paired before a merge or a consistency check can follow them. A
 * changed ring is measured again, because `vertexCount`, the normal and the plane offset are
 * derived from the edges. What drops out of the mesh is only marked or unlinked; its storage stays
 * until `Clear`.
 */
#include "geometry/hull/HullMesh.h"

namespace game {
namespace {

void Link(HullEdge* before, HullEdge* after) {
    before->next = after;
    after->previous = before;
}

}

std::string HullEdge::VertexText() const { return (Tail() ? std::to_string(Tail()->index) : "?") + "-" + std::to_string(vertex->index); }

// The steps wrap around the ring: in a triangle, 3 gives the first edge again, and -1 the same
// edge as 2.
HullEdge* HullFace::GetEdge(int steps) const {
    auto edge = firstEdge;
    for (; steps > 0; --steps) edge = edge->next;
    for (; steps < 0; ++steps) edge = edge->previous;
    return edge;
}

HullEdge* HullFace::FindEdge(const HullVertex* tail, const HullVertex* head) const {
    HullEdge* found = nullptr;
    ForEachEdge([&](HullEdge* edge) {
        if (edge->vertex == head && edge->Tail() == tail) found = edge;
    });
    return found;
}

std::vector<int> HullFace::VertexIndices() const {
    std::vector<int> indices;
    indices.reserve(std::size_t(vertexCount));
    ForEachEdge([&](HullEdge* edge) { indices.push_back(edge->vertex->index); });
    return indices;
}

std::string HullFace::VertexText() const {
    std::string text;
    for (auto index : VertexIndices()) text += (text.empty() ? "" : " ") + std::to_string(index);
    return text;
}

double HullFace::SquaredArea(const HullEdge& first, const HullEdge& second) {
    return first.Direction().Cross(second.vertex->point - first.Tail()->point).SquaredNorm();
}

// Sums the cross products of a triangle fan around the head of the first edge, so a unit square
// gives an `area` of 1 + 1 = 2. `vertexCount` starts at 2 for the corners that are read before the
// loop.
void HullFace::Measure(double minArea) {
    auto origin = firstEdge->vertex->point;
    auto spoke = firstEdge->next->vertex->point - origin;
    Vector3D crossSum;
    auto pointSum = origin + firstEdge->next->vertex->point;
    vertexCount = 2;
    for (auto edge = firstEdge->next->next; edge != firstEdge; edge = edge->next) {
        auto nextSpoke = edge->vertex->point - origin;
        // With the plain product the plane of a sliver misses its own corners, and the hull folds over there.
        crossSum = crossSum + spoke.AccurateCross(nextSpoke);
        pointSum = pointSum + edge->vertex->point;
        spoke = nextSpoke;
        ++vertexCount;
    }
    area = crossSum.Norm();
    normal = area > 0 ? crossSum / area : Vector3D();
    // Takes away the normal's part along the longest edge: (0.6, 0.8, 0) with an edge along x
    // becomes (0, 0.8, 0), then (0, 1, 0). A zero normal stays zero.
    if (area < minArea) {
        Vector3D longest;
        ForEachEdge([&](HullEdge* edge) {
            if (edge->SquaredLength() > longest.SquaredNorm()) longest = edge->Direction();
        });
        auto along = longest.Normalized();
        normal = (normal - along * normal.Dot(along)).Normalized();
    }
    centroid = pointSum / vertexCount;
    planeOffset = normal.Dot(centroid);
}

HullFace* HullFace::Connect(HullEdge* before, HullEdge* after) {
    auto neighbour = after->OppositeFace();
    if (before->OppositeFace() != neighbour) {
        Link(before, after);
        return nullptr;
    }

    // Both border the same face, so the vertex between them goes, and `before` with it.
    if (before == firstEdge) firstEdge = after;
    auto isTriangle = neighbour->vertexCount == 3;
    // Say `before` runs A-B and `after` B-C. A larger neighbour holds C-B and then B-A; C-B goes,
    // and B-A is stretched to C-A. A triangle would collapse to its third edge A-C, so the twin is
    // that edge's opposite in the face beyond.
    auto twin = isTriangle ? after->opposite->previous->opposite : after->opposite->next;
    if (isTriangle) {
        neighbour->mark = FaceMark::Deleted;
    } else {
        if (neighbour->firstEdge == twin->previous) neighbour->firstEdge = twin;
        Link(twin->previous->previous, twin);
    }
    Link(before->previous, after);
    after->SetOpposite(twin);
    neighbour->Measure();
    return isTriangle ? neighbour : nullptr;
}

std::array<HullFace*, 3> HullFace::MergeAdjacentFace(HullEdge* across) {
    auto absorbed = across->OppositeFace();
    absorbed->mark = FaceMark::Deleted;

    // The ends of the whole border that the two share, on this side and on the other.
    auto ownBefore = across->previous, ownAfter = across->next;
    auto otherBefore = across->opposite->previous, otherAfter = across->opposite->next;
    // The two rings pass the border in opposite directions, so a step back on this side is a step
    // forward on the other. Coming round to `across` means that the whole ring borders the
    // absorbed face.
    while (ownBefore->OppositeFace() == absorbed) {
        if (ownBefore == across) throw HullInternalError("A face of the hull has only one neighbour.");
        ownBefore = ownBefore->previous;
        otherAfter = otherAfter->next;
    }
    while (ownAfter->OppositeFace() == absorbed) {
        otherBefore = otherBefore->previous;
        ownAfter = ownAfter->next;
    }
    // This must precede `Connect`, which changes the links that the walk follows. The border edges
    // keep `absorbed` as their face, which the test of `firstEdge` below still needs.
    for (auto edge = otherAfter; edge != otherBefore->next; edge = edge->next) edge->face = this;
    if (firstEdge->OppositeFace() == absorbed) firstEdge = ownAfter;

    std::array<HullFace*, 3> deleted{absorbed};
    deleted[1] = Connect(otherBefore, ownAfter);
    // Takes slot 1 when the first `Connect` deleted nothing, so that no null stands before a
    // deleted face.
    deleted[deleted[1] ? 2 : 1] = Connect(ownBefore, otherAfter);
    Measure();
    CheckConsistency();
    return deleted;
}

void HullFace::CheckConsistency() const {
    int count = 0;
    ForEachEdge([&](HullEdge* edge) {
        auto twin = edge->opposite;
        if (!twin || twin->opposite != edge || twin->vertex != edge->Tail() || twin->Tail() != edge->vertex || !twin->face ||
            twin->face->mark == FaceMark::Deleted)
            throw HullInternalError("The edge " + edge->VertexText() + " of the hull's face " + VertexText() +
                                    " has no matching opposite.");
        ++count;
    });
    // The count catches a ring that was changed without a new `Measure`.
    if (count < 3 || count != vertexCount) throw HullInternalError("The hull's face " + VertexText() + " has the wrong number of edges.");
}

// For corners a, b, c the edges run c-a, a-b and b-c. Their opposites are still null.
HullFace* HullMesh::CreateFace(std::span<HullVertex* const> corners, double minArea) {
    auto& face = faces_.emplace_back();
    HullEdge* last = nullptr;
    for (auto corner : corners) {
        auto edge = &edges_.emplace_back(HullEdge{corner, &face});
        if (last) Link(last, edge);
        else face.firstEdge = edge;
        last = edge;
    }
    Link(last, face.firstEdge);
    face.Measure(minArea);
    return &face;
}

// Fans out from the head of the first edge: a face 0 1 2 3 4 adds 0 1 2 and 0 2 3, and itself
// keeps 0 3 4.
void HullMesh::Triangulate(HullFace& face, double minArea, std::vector<HullFace*>& added) {
    if (face.vertexCount < 4) return;
    face.CheckConsistency();
    auto first = face.firstEdge, last = first->previous;
    auto firstAdded = added.size();
    auto open = first->next->opposite;
    for (auto edge = first->next->next; edge != last; edge = edge->next) {
        auto triangle = CreateTriangle(first->vertex, edge->Tail(), edge->vertex, minArea);
        triangle->GetEdge(1)->SetOpposite(open);
        triangle->GetEdge(2)->SetOpposite(edge->opposite);
        // This edge runs back to the fan's centre and waits for its opposite, which is an edge of
        // the next triangle or, after the last one, `closing`.
        open = triangle->firstEdge;
        added.push_back(triangle);
    }
    auto closing = &edges_.emplace_back(HullEdge{last->Tail(), &face});
    closing->SetOpposite(open);
    Link(first, closing);
    Link(closing, last);
    face.Measure(minArea);
    face.CheckConsistency();
    // Checked only now, since a triangle's first edge has no opposite until the next step of the
    // fan.
    for (auto triangle : std::span(added).subspan(firstAdded)) triangle->CheckConsistency();
}

// Leaves pointers to faces and edges dangling, including `HullVertex::face`, as the vertices are
// stored elsewhere.
void HullMesh::Clear() {
    faces_.clear();
    edges_.clear();
}

}
