#pragma once
#include "engine/math/Vector.h"
#include "genome/body/PartGenerators.h"
#include "rendering/RenderProfile.h"
#include <functional>

namespace game {

/// The plan of one fish's mesh: where the body's rings lie, how many points they have, and which generators take part.
/// The design and the surface must outlive it.
class MeshSampler {
public:
    using GeneratorMaker = std::function<PartGenerators(const PartContext&)>;

    /// Plans a fish that is `size` long, with the profile's detail row of that number, which wraps around.
    /// A profile without rows gets a built-in one.
    MeshSampler(FishDesign& design, const BodySurface& surface, const RenderProfile& profile, float size, int detailIndex = 0);
    /// Throws `MeshTooLargeError` when the rings alone could not fit into a mesh.
    MeshSampler(FishDesign& design, const BodySurface& surface, const BodyDetail& detail, float size,
                const GeneratorMaker& makeGenerators = MakePartGenerators);

    /// The mesh's positions will be scale · (design position + offset), with y negated. At first the design's pivot is the origin.
    float scale;
    engine::Vector3 offset;

    const FishDesign& Design() const { return context_.design; }
    const BodySurface& Surface() const { return context_.surface; }
    const BodyDetail& Detail() const { return detail_; }
    /// The number of base rings, at least 3. They crowd towards the head.
    int RingCount() const { return context_.ringCount; }
    /// The number of points on an uncut ring, at least 3.
    int RingResolution() const { return context_.ringResolution; }
    /// The base rings and those that the generators ask for, as ascending x from 0.
    const std::vector<float>& RingPositions() const { return ringPositions_; }
    /// The generators that take part, in the order in which they build.
    const std::vector<std::unique_ptr<PartGenerator>>& Generators() const { return generators_; }
    /// How many of mouth, gills and eye are set into the body.
    int OptionalGeneratorCount() const { return optionalGeneratorCount_; }

private:
    void Gather(PartGenerators all);
    std::vector<float> RequestedPositions() const;

    BodyDetail detail_;
    PartContext context_;
    std::vector<std::unique_ptr<PartGenerator>> generators_;
    int optionalGeneratorCount_ = 0;
    std::vector<float> ringPositions_;
};

}
