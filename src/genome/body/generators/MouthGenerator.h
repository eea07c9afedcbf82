#pragma once
#include "genome/anatomy/Mouth.h"
#include "genome/body/BoneWeightSource.h"
#include "genome/body/PartGenerator.h"
#include "genome/body/PartMeshBuilder.h"

namespace game {

/// What both kinds of mouth share: two lips, each a grid from its outer edge on the skin to the mouth line. Their rings run from
/// the corner of the mouth (ring 0, where t is 1) to the mid-plane (where t is 0).
class MouthGenerator : public PartGenerator {
public:
    int RingCount() const { return ringCount_; }
    /// The columns between a lip's outer edge and the mouth line.
    int UpperLipColumns() const { return upperLip_.columns; }
    int LowerLipColumns() const { return lowerLip_.columns; }

    bool IsActive() const override { return true; }

protected:
    using Vector2 = engine::Vector2;
    using Vector3 = engine::Vector3;

    struct Lip {
        BoneCode jaw;
        const Outline2D& profile;
        float width;
        int columns;

        bool IsUpper() const { return jaw == BoneCode::UpperJaw; }
        /// The lips mirror each other across the mouth line.
        Winding GetWinding() const { return IsUpper() ? Winding::AsGiven : Winding::Reversed; }
    };
    /// A lip while it is being meshed: two vertices for each ring.
    struct LipRows {
        const Lip& lip;
        std::vector<int> outer;
        std::vector<int> centre;
    };
    struct Ring {
        std::size_t index = 0;
        float t = 0;
        /// The fraction of the jaw's bone.
        float boneShare = 1;
        /// On the mouth line, before either lip swells.
        MeshVertex centre;
    };

    MouthGenerator(const PartContext& context, const MouthShape& shape, float upperLipWidth, float lowerLipWidth);

    const Lip& UpperLip() const { return upperLip_; }
    const Lip& LowerLip() const { return lowerLip_; }
    /// Returns the ring's place among the rings, from 0 to 1.
    float RingFraction(int ring) const { return float(ring) * (1 / float(ringCount_ - 1)); }
    /// Returns a place in the painted inside of the mouth. The first quarter of the region is left to the teeth.
    Vector2 InsideUv(float u, float v) const { return shape_.region.MapUv(u * 0.75f + 0.25f, v); }

    /// Adds a lip's columns and its vertex on the mouth line, and joins them to the ring before. Returns the latter vertex.
    MeshVertex AddLipRing(LipRows& rows, const Ring& ring, PartMeshBuilder& builder, const BoneWeightSource& weights) const;
    /// Returns how far a position sinks in. `depth` is what the profile says, and `fullness` fades it to 0 at the corner.
    virtual Vector3 Indent(const Vector3& position, float depth, float fullness) const = 0;

private:
    MeshVertex ShapeColumnVertex(MeshVertex vertex, const Lip& lip, float across, float t) const;

    const MouthShape& shape_;
    int ringCount_;
    Lip upperLip_;
    Lip lowerLip_;
};

}
