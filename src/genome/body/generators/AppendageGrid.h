#pragma once
#include "genome/anatomy/Appendage.h"
#include "genome/body/BodySurface.h"
#include "genome/body/BoneWeightSource.h"
#include "genome/body/PartMeshBuilder.h"
#include "genome/body/ShapeUtil.h"

namespace game {

/// Writes the sheets of one appendage into a builder, for `AppendageGenerator`.
class AppendageGrid {
public:
    AppendageGrid(const Appendage& appendage, const BodySurface& surface, const BoneWeightSource& weights, PartMeshBuilder& builder);

    /// Adds the grid and smooths its normals. Call it once, and first.
    void AddRings(int ringCount, int pointsPerSide);
    /// Continues the root a little way into the body, so that no gap shows where the skin curves away from it.
    void AddRootSkirt();
    /// The first vertex of every ring.
    const std::vector<int>& FirstEdge() const { return firstEdge_; }

private:
    using Vector2 = engine::Vector2;
    using Vector3 = engine::Vector3;

    struct Ring {
        bool isRoot = false;
        /// The place along the spine.
        float t = 0;
        BoneCode bone = BoneCode::Body;
        float boneShare = 0;
    };
    struct RootVertex {
        int index = 0;
        Vector3 bodyNormal;
    };
    struct Side {
        const AtlasRect* region = nullptr;
        /// How far each point of the root moved to reach the body.
        std::vector<Vector3> rootShifts;
        /// Those that did reach it.
        std::vector<RootVertex> root;
    };

    Ring RingAt(int index, int ringCount) const;
    void AddRing(const Ring& ring, std::span<const HeightRange> profile);
    int EmitVertex(const Ring& ring, std::size_t point, const Vector3& onSheet, const Vector3& offset, Side& side);
    std::optional<MeshVertex> RootOnBody(const Vector3& position) const;
    Vector2 SheetUv(const Vector3& onSheet) const;
    void AddQuad(int vertex, int ringSize);
    void AddSkirt(const Side& side, Winding winding);

    const Appendage& appendage_;
    const BodySurface& surface_;
    const BoneWeightSource& weights_;
    PartMeshBuilder& builder_;
    /// The box around both edge paths.
    Vector3 min_;
    Vector3 max_;
    Side firstSide_;
    Side secondSide_;
    std::vector<SeamPair> seamPairs_;
    std::vector<int> firstEdge_;
};

}
