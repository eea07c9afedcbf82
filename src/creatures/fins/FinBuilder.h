#pragma once
#include "creatures/fins/ClothSim.h"
#include "creatures/fins/FinMesh.h"
#include "creatures/fins/FinRays.h"

namespace game {

class BoneWeightSource;
class MeshSampler;

/// Turns the soft fins of one fish into particles, links and triangles. A fin becomes a grid: each ray has an anchor on the body
/// and a row of trailing points, which are linked along the ray and to the previous ray.
class FinBuilder {
public:
    /// All four must outlive it.
    FinBuilder(const MeshSampler& sampler, const BoneWeightSource& weightSource, ClothSim& sim, FinMesh& mesh);

    /// Adds one surface and returns the anchors of its rays. `kind` is the fin's own, or the mirrored one for the second of a pair.
    std::vector<VectorRig*> BuildMesh(const FishPart& fin, FinKind kind);

private:
    /// A surface while it is built.
    struct Grid {
        const FishPart& fin;
        FinKind kind;
        std::vector<VectorRig*> anchors = {};
        std::vector<TrailingPoint*> lastRay = {};
        std::vector<std::int32_t> rootVertices = {};
    };

    void AddRay(Grid& grid, const FinRay& ray, float share);
    VectorRig::Setup AnchorOf(const Grid& grid, const FinRay& ray, float share) const;
    /// Closes the gap between the bases of two rays and a corner of the body.
    void AddSeam(std::size_t surface, const engine::Vector2& corner, std::int32_t previousRoot, std::int32_t root);
    /// From design space into bind space.
    engine::Vector3 Place(const engine::Vector3& point) const;
    engine::BoneWeight WeightAt(const engine::Vector3& point) const;

    const BodySurface& surface_;
    const BoneWeightSource& weightSource_;
    ClothSim& sim_;
    FinMesh& mesh_;
    std::vector<float> ringParameters_;
};

}
