#pragma once
#include "base/FunctionRef.h"
#include "core/values/SeededRandom.h"
#include "engine/scene/Component.h"
#include "plants/stems/BranchLayout.h"
#include "plants/stems/PlantBuild.h"
#include "plants/stems/PlantSettings.h"

namespace game {

class LeafMeshService;
struct LeafMeshData;

/// Grows one plant from a seed: jointed segments, and the mesh that they move. Its own object is the first segment; the others become
/// its siblings. Saved tanks hold only seeds, so the order of the random draws must not change.
class PlantBuilder : public engine::Component {
public:
    // Where the plant stands in its clump.
    float tilt = 0;                         ///< degrees from the vertical
    float spread = 0;                       ///< from the centre
    float angle = 0;                        ///< radians around the centre
    Ref<engine::Collider> groundCollider;   ///< what it stands on; may be empty

    /// Builds the plant along -x. The object must stand at the origin, unturned. Call it once.
    /// `segmentLength` applies to single stems. Throws `ArgumentError` when a leaf is needed and the settings have no shape.
    PlantBuild Build(const Ref<PlantSettings>& settings, int seed, float size, float segmentLength);

    float Length() const { return length_; }
    /// From 0.5 to 2: the plants of a clump don't grow in step.
    float GrowthExponent() const { return growthExponent_; }
    /// Empty for a single stem.
    const BranchLayout& Layout() const { return layout_; }
    const std::vector<Ref<engine::Transform>>& Segments() const { return segments_; }

    engine::Vector3 BaseOffset() const;
    /// Turns -x upwards, and leans it outwards by the tilt.
    engine::Quaternion BaseRotation() const;
    /// Stands the plant here, as it is bent, and at rest. Returns whether it has moved.
    bool SetBasePose(const engine::Vector3& position, const engine::Quaternion& rotation);
    /// Gives it the shape that it was built with, where it stands.
    void RestorePose();
    /// Pushes each segment with the acceleration at its place in the shape that the plant was built with, until the next call.
    void Push(FunctionRef<engine::Vector3(const engine::Vector3&)> accelerationAt);
    /// Joins the plant to a body, at this place in the body's space. Its present shape becomes the one that its joints return to.
    void RootOn(const Ref<engine::Rigidbody>& body, const engine::Vector3& anchor);
    /// Moves the place at which it is joined.
    void SetRootAnchor(const engine::Vector3& anchor);

    /// Scales the segments of a branching plant, so that it has grown to this fraction of its depth.
    void SetGrowth(float growth);
    void SetSegmentScale(const engine::Vector3& scale);

    static engine::Vector2 BezierPoint(float t, engine::Vector2 p0, engine::Vector2 p1, engine::Vector2 p2, engine::Vector2 p3);

private:
    /// Whether a stem bends in one plane, or splits each turn at random between two.
    enum class Turn : std::uint8_t { Planar, Split };
    struct Pose {
        engine::Vector3 position;
        engine::Quaternion rotation;
    };

    // What all kinds share.
    void CreateSegment(int index, float x, float massFactor);
    void AddBody(int index, float massFactor);
    void AddCapsule(int index, float radius, float height);
    /// With `StemNode::None` the joint waits for `RootOn`.
    void AddJoint(int index, int connectedIndex);
    void Bend(int first, int count, Turn turn, float twist);
    void PlaceSegment(int index, const engine::Vector3& position, const engine::Quaternion& rotation);
    void StopSegment(int index);
    /// Returns where the base was put last, carried along with the clump.
    Pose BasePose() const;
    /// 0 for the first segment, and 1 for the last of a single stem.
    float ShareOf(int index) const;
    std::vector<engine::Matrix4x4> BindPoses() const;

    // Single stems. A node's position is in leaf lengths, and the list starts at the tip.
    PlantBuild BuildSplitStem();
    PlantBuild BuildEvenStem();
    void CreateStemSegments(const std::vector<float>& nodes);
    void AddBladeCollider(int index, int firstOfBlade, const LeafShape& shape, const LeafMeshData& leaf);
    PlantBuild FinishStem(const LeafMeshData& leaf, float alpha, float spineAlpha);
    std::vector<engine::BoneWeight> BoneWeights(const std::vector<engine::Vector3>& vertices) const;
    float SegmentX(int index) const;

    // Branching plants.
    PlantBuild BuildBranching();
    void CreateBranchSegments(const Branch& branch);
    void TurnAside(const Branch& branch, float direction);

    Ref<PlantSettings> settings_;
    Ref<LeafMeshService> leaves_;
    SeededRandom random_{0};
    float length_ = 0;
    float massScale_ = 0;   ///< the mass of the first segment
    float growthExponent_ = 1;
    int nodeCount_ = 0;
    BranchLayout layout_;

    // One for each segment.
    std::vector<Ref<engine::Transform>> segments_;
    std::vector<Ref<engine::Rigidbody>> bodies_;
    std::vector<Ref<engine::Collider>> colliders_;
    std::vector<Ref<engine::ConfigurableJoint>> joints_;
    std::vector<engine::Vector3> builtPositions_;
    std::vector<engine::Quaternion> builtRotations_;
    std::vector<engine::Vector3> restPlaces_;   ///< in the world, since the last `SetBasePose`
    Pose base_;                                 ///< local to the clump, which may have moved since

    std::vector<Ref<engine::ConfigurableJoint>> rootJoints_;   ///< of the first segment, and of a branch that starts next to it
};

}
