#pragma once
#include "genome/body/BodyRing.h"

namespace game {

class PartMeshBuilder;

/// Joins two neighbouring rings of the body with triangles, and leaves the generators' holes open.
class RingStitcher {
public:
    /// The vertices of both rings are in the builder already.
    RingStitcher(const BodyRing& previous, const BodyRing& current, PartMeshBuilder& builder)
        : previous_(previous), current_(current), builder_(builder) {}

    /// Does nothing when either ring is empty.
    void StitchRings();

private:
    /// The indices of a ring's points that lie between two holes, both included.
    struct Stretch {
        int first = 0;
        int last = 0;
    };

    int FirstOfCurrent(int handled) const;
    void StitchSpan(Stretch previous, Stretch current);
    void FanOut(const RingPoint& pivot, Stretch current);
    void HandOver(const RingPoint& pivot, Stretch current);
    void AddTriangle(const RingPoint& a, const RingPoint& b, const RingPoint& c);

    const BodyRing& previous_;
    const BodyRing& current_;
    PartMeshBuilder& builder_;
};

}
