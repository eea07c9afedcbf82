#pragma once
#include "plants/stems/BranchLayout.h"
#include "plants/stems/PlantBuild.h"

namespace game {

class LeafMeshService;

/// Writes the tubes and leaves of a branching plant into a mesh.
struct BranchMesher {
    const PlantSettings& settings;
    const LeafMeshService& leaves;
    float length;   ///< of the plant
    SeededRandom& random;
    PlantBuild& mesh;

    /// Adds the branch's tube with its cap, then its leaves.
    void BuildBranchMesh(const Branch& branch);

private:
    /// A place along a branch.
    struct Station {
        float x;
        engine::BoneWeight weight;
        float share;   ///< of the branch: 0 at its start, 1 at its tip
    };
    /// Returns the nodes, with `between` further stations in each span.
    static std::vector<Station> StationsOf(const Branch& branch, int between);

    void AddTube(const Branch& branch);
    void AddLeaves(const Branch& branch);
    void AddLeaf(const Station& station, float scale, float yaw, float pitch);
    void AddVertex(const engine::Vector3& position, const engine::Vector4& uv, const engine::Color& color,
                   const engine::BoneWeight& weight);
};

}
