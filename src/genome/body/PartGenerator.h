#pragma once
#include "geometry/VertexLoop.h"
#include <optional>

namespace game {

class BodySurface;
class FishDesign;
class MeshSampler;

/// Adds one piece of a design to the body's mesh. The piece itself (`Appendage`, `Eye`, `HingedMouth`, `SlidingMouth`, `SideGills`,
/// `BellyGills`) is a value in the design; its generator holds what one build derives from it, and lives no longer than the build.
class PartGenerator {
public:
    virtual ~PartGenerator() = default;

    /// The body's vertices around the hole, which the sweep collects. Empty for a generator that cuts none.
    std::optional<VertexLoop> boundaryLoop;

protected:
    BodySurface* surface_ = nullptr;
    const MeshSampler* sampler_ = nullptr;
    FishDesign* design_ = nullptr;
};

}
