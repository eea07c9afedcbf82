#pragma once
#include "genome/body/BodyRing.h"
#include "geometry/VertexLoop.h"
#include <optional>
#include <vector>

namespace game {

class BodySurface;
class BoneWeightSource;
class FishDesign;
class PartMeshBuilder;

/// What the generators of one mesh are given.
struct PartContext {
    FishDesign& design;
    const BodySurface& surface;
    /// The body's number of base rings, by which each generator scales its own detail.
    int ringCount;
    /// The number of points on an uncut ring of the body.
    int ringResolution;
};

/// Adds one piece of a design to the body's mesh. The piece itself (`Appendage`, `Eye`, `HingedMouth`, `SlidingMouth`, `SideGills`,
/// `BellyGills`) is a value in the design; its generator holds what one ring plan derives from it. README.md describes a build.
///
/// A generator's constructor sets it up: it fits the piece, works out its limits and counts, and creates `boundaryLoop` if it cuts.
class PartGenerator {
public:
    PartGenerator(const PartGenerator&) = delete;
    PartGenerator& operator=(const PartGenerator&) = delete;
    virtual ~PartGenerator() = default;

    /// The body's vertices around the hole, which the sweep collects. Absent for a generator that cuts none.
    /// The loop runs across the last ring from belly to back, forwards along the back side, across the first ring and back again.
    std::optional<VertexLoop> boundaryLoop;

    /// The stretch of the body's x that it cuts into. With the lower limit above the upper it is never in range.
    virtual float LowerLimit() const = 0;
    virtual float UpperLimit() const = 0;
    /// Returns whether it has something to set into the body.
    virtual bool IsActive() const = 0;
    /// Returns whether x lies between the limits, or within 0.001 of one.
    virtual bool InRange(float x) const;
    /// Like `InRange`, with the tolerance of `Mathf::Approximately`.
    virtual bool InRangeApprox(float x) const;
    /// Returns the places at which it needs a ring of the body: by default, its limits.
    virtual std::vector<float> GetRangeList() const { return {LowerLimit(), UpperLimit()}; }
    /// Returns the levels that it removes from the ring at x, if any. The sweep asks only where `InRange` holds.
    virtual std::optional<LevelInterval> QueryInterval(float x) const = 0;

    /// Returns true when the hole goes on before the lower limit, as for a mouth that takes the tip of the snout.
    /// Both range tests then ignore the lower limit.
    virtual bool KeepsLowerEdgeOpen() const { return false; }
    /// Returns true for an appendage, whose cut ends the body: the skin before it reaches all the way up to the back line.
    virtual bool IsAppendage() const { return false; }

    /// Appends the piece to the finished rings and joins it to `boundaryLoop`.
    virtual void Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const = 0;

protected:
    explicit PartGenerator(const PartContext& context) : context_(context) {}

    const FishDesign& Design() const { return context_.design; }
    const BodySurface& Surface() const { return context_.surface; }
    const PartContext& Context() const { return context_; }

private:
    PartContext context_;
};

}
