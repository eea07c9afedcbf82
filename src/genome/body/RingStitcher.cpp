#include "genome/body/RingStitcher.h"
#include "genome/body/PartGenerator.h"
#include "genome/body/PartMeshBuilder.h"

namespace game {

namespace {

/// A fan of triangles beside a hole spans at most this many levels. The generator gets the rest.
constexpr float WidestFan = 0.1f;

/// Returns the start of the next cut that the other ring shares, passing over those on the given edge of their hole.
int NextSharedCut(const BodyRing& ring, int from, HoleEdge unshared) {
    int cut = ring.NextCutStart(from);
    while (cut < ring.LastIndex() && ring[cut].edge == unshared) cut = ring.NextCutStart(cut + 1);
    return cut;
}

}

void RingStitcher::StitchRings() {
    if (previous_.points.empty() || current_.points.empty()) return;
    int previousHandled = -1;
    int currentHandled = -1;
    while (previousHandled < previous_.LastIndex() && currentHandled < current_.LastIndex()) {
        int previousFirst = previousHandled + 1;
        int currentFirst = FirstOfCurrent(currentHandled);
        int previousLast = NextSharedCut(previous_, previousFirst, HoleEdge::LastRing);
        int currentLast = NextSharedCut(current_, currentFirst, HoleEdge::FirstRing);
        StitchSpan({previousFirst, previousLast}, {currentFirst, currentLast});

        // The points along a hole's front or rear edge belong to the skin on their other side.
        if (previous_[previousLast].edge == HoleEdge::FirstRing) previousLast = previous_.NextCutEnd(previousLast) - 1;
        if (current_[currentLast].edge == HoleEdge::LastRing && current_[currentLast].role != CutRole::Single)
            currentLast = current_.NextCutEnd(currentLast) - 1;

        // Neither ring moves on when a hole that is only two rings long reaches the belly line.
        if (previousLast <= previousHandled && currentLast <= currentHandled) return;
        previousHandled = previousLast;
        currentHandled = currentLast;
    }
}

int RingStitcher::FirstOfCurrent(int handled) const {
    int first = handled >= 0 && current_[handled].role == CutRole::Single ? handled : handled + 1;
    bool holeReachesBackLine = first == 0 && current_[0].role == CutRole::Start && !current_[0].owner->IsAppendage();
    return holeReachesBackLine ? 1 : first;
}

void RingStitcher::StitchSpan(Stretch previous, Stretch current) {
    if (previous.last < previous.first || current.last < current.first) return;
    while (previous.first < previous.last) {
        auto& a = previous_[previous.first];
        auto& b = current_[current.first];
        // Of the two diagonals, the one that spans fewer levels is taken.
        bool advancesCurrent =
            current.first < current.last && previous_[previous.first + 1].level - b.level > current_[current.first + 1].level - a.level;
        AddTriangle(a, b, advancesCurrent ? current_[++current.first] : previous_[++previous.first]);
    }
    FanOut(previous_[previous.last], current);
}

/// Joins what is left of the current ring's stretch to the last point of the previous one.
void RingStitcher::FanOut(const RingPoint& pivot, Stretch current) {
    for (; current.first < current.last; ++current.first) {
        auto& next = current_[current.first + 1];
        if (pivot.owner && next.level > pivot.level + WidestFan) {
            HandOver(pivot, current);
            return;
        }
        AddTriangle(pivot, current_[current.first], next);
    }
}

/// Makes the stretch, but for its last point, a part of the border of the pivot's hole.
void RingStitcher::HandOver(const RingPoint& pivot, Stretch current) {
    auto& loop = pivot.owner->boundaryLoop;
    if (!loop) return;
    int follower = pivot.vertexIndex;
    for (int i = current.first; i < current.last; ++i) {
        int vertex = current_[i].vertexIndex;
        loop->InsertBefore(follower, vertex, builder_.PositionAt(vertex));
        follower = vertex;
    }
}

void RingStitcher::AddTriangle(const RingPoint& a, const RingPoint& b, const RingPoint& c) {
    builder_.AddTriangle(a.vertexIndex, b.vertexIndex, c.vertexIndex);
}

}
