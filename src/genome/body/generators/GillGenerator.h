#pragma once
#include "genome/anatomy/Gills.h"
#include "genome/body/PartGenerator.h"
#include "genome/body/PartMeshBuilder.h"

namespace game {

/// What both kinds of gills share. A cover is a sheet with two faces, between its outline and the chord that joins the outline's
/// ends, over a pocket in the body. It swings open about the chord in the mesh's first blend shape.
///
/// Covers are drawn in a view of the body; a "drawn" point is one of that view.
class GillGenerator : public PartGenerator {
public:
    bool HasCovers() const { return !covers_.empty(); }

    float LowerLimit() const override { return HasCovers() ? covers_.front().MinXPoint().x : 200; }
    float UpperLimit() const override { return HasCovers() ? covers_.back().MaxXPoint().x : -100; }
    bool IsActive() const override { return HasCovers(); }
    std::vector<float> GetRangeList() const override;
    std::optional<LevelInterval> QueryInterval(float x) const override;
    void Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const override;

protected:
    using Vector2 = engine::Vector2;
    using Vector3 = engine::Vector3;

    /// The covers run from head to tail.
    GillGenerator(const PartContext& context, const GillSettings& settings, std::vector<Outline2D> covers);

    virtual float LevelOf(const Vector2& drawn) const = 0;
    virtual MeshVertex VertexOf(const Vector2& drawn) const = 0;
    /// Returns the vertex of the boundary loop that is nearest.
    virtual int LoopVertexOf(const Vector2& drawn) const = 0;
    virtual std::vector<int> LoopBetween(const Vector2& from, const Vector2& to, LoopDirection direction) const = 0;
    /// Returns the deepest vertex of the pocket behind a chord, given the chord's middle.
    virtual MeshVertex PocketBottom(const Vector3& middle) const = 0;
    /// Returns the drawn y of a position.
    virtual float DrawnY(const Vector3& position) const = 0;
    /// Returns the direction in which the covers open, with y pointing up.
    virtual Vector3 Outwards() const = 0;
    /// Returns whether the covers are slits in the belly. Those run against the rings, and their pockets swell with the body.
    virtual bool IsOnBelly() const = 0;

private:
    class CoverWriter;

    /// The borders of one cover that are stitched to the skin, each running from the back towards the belly.
    struct Seams {
        /// The drawn ends of the cover.
        Vector2 start;
        Vector2 end;
        /// The vertices along the hinge.
        std::vector<int> base;
        /// The vertices of the skin that lie under the free edge.
        std::vector<int> edge;
    };

    void StitchBetween(const Seams& front, const Seams& rear, PartMeshBuilder& builder) const;
    /// Returns the drawn y at x of the line through one end of all covers.
    float BorderAt(float x, Vector2 (Outline2D::*end)() const) const;

    const GillSettings& settings_;
    std::vector<Outline2D> covers_;
};

}
