#pragma once
#include "models/branches/BranchStructure.h"

namespace game {

struct BranchModel {
    /// Centred on the origin. The first sub-mesh has the tubes, the second the leaves. Texture coordinates are (u, v, 1, a leaf's
    /// scale); a leaf's alpha rises from 0 to 1 where its mesh runs from z = 1 to 2.
    Ref<engine::Mesh> mesh;
    std::vector<Ref<engine::Mesh>> colliders;   ///< a prism for each segment
    engine::Vector3 size;                       ///< of the tubes; leaves stand out of it
};

/// Grows a `BranchStructure` and covers it with tubes and leaves.
class BranchModelBuilder {
public:
    /// Below a height of 30 cm a tree has fewer generations, fewer rings and larger leaves for its size.
    static BranchModel BuildMesh(const BranchSettings& settings, float height, SubtractiveRandom& random);

private:
    using Vector3 = engine::Vector3;

    /// A cross-section of a tube.
    struct Ring {
        Vector3 centre;
        engine::Quaternion rotation;
        float radius = 0;
        float v = 0;   ///< its texture coordinate along the tube
    };
    /// Where the children of a segment carry on.
    struct Joint {
        int firstVertex = 0;
        float v = 0;
        std::vector<Vector3> colliderRing;
    };
    struct BranchLeaf {
        Vector3 position;
        Vector3 normal;
    };

    BranchModelBuilder(const BranchSettings& settings, float height, SubtractiveRandom& random);

    void AddRootBottom();
    void AddSegment(const BranchSegment& segment);
    /// Returns the index of the ring's first vertex.
    int AddRing(const Ring& ring, bool jittered);
    void JoinRings(int lower, int upper, std::optional<int> apex = {});
    void AddLeafAnchors(const Ring& ring);
    void AddCap(const BranchSegment& tip, const Ring& last, int lastVertex);
    void AddVertex(const Vector3& position, const Vector3& normal, const engine::Vector4& uv, const engine::Color& colour);
    std::vector<Vector3> ColliderRing(const Vector3& centre, const Vector3& direction, float radius) const;
    const Joint& JointBelow(const BranchSegment& segment) const;
    /// Centres and scales everything so far, and returns the factor.
    float FitToHeight();
    void AddLeaf(const BranchLeaf& anchor, float size);
    BranchModel Finish() const;

    float RandomRange(float from, float to) { return engine::Mathf::Lerp(from, to, float(random_.Next(1001)) / 1000); }
    Vector3 RandomJitter();

    const BranchSettings& settings_;
    SubtractiveRandom& random_;
    float smallness_;   ///< 0 from full size on, 1 at no height
    int steps_;
    int sides_;
    std::vector<Vector3> tubeRing_;   ///< the last point repeats the first, for the texture's seam
    BranchStructure structure_;

    Vector3 size_;
    std::vector<Joint> joints_;   ///< the root's bottom, then the end of each segment
    std::vector<BranchLeaf> leaves_;
    std::vector<Vector3> vertices_;
    std::vector<Vector3> normals_;
    std::vector<engine::Vector4> uvs_;
    std::vector<engine::Color> colours_;
    std::vector<std::int32_t> tubeTriangles_;
    std::vector<std::int32_t> leafTriangles_;
};

}
