/*
 * Declares the overrides through which GillGenerator's common code works on slits drawn from
 * above, with downwards as the outward direction.
 */
#pragma once
#include "genome/body/generators/GillGenerator.h"

namespace game {

/// Meshes the slits on the underside, which are drawn in the top view.
class BellyGillGenerator : public GillGenerator {
public:
    BellyGillGenerator(const PartContext& context, const BellyGills& gills);

private:
    float LevelOf(const Vector2& drawn) const override;
    MeshVertex VertexOf(const Vector2& drawn) const override;
    int LoopVertexOf(const Vector2& drawn) const override;
    MeshVertex PocketBottom(const Vector3& middle) const override;
    // The drawing's y axis runs against z, so a vertex at z = -4 is drawn at y = 4.
    float DrawnY(const Vector3& position) const override { return -position.z; }
    Vector3 Outwards() const override { return Vector3::down; }
    bool IsOnBelly() const override { return true; }
    std::vector<int> LoopBetween(const Vector2& from, const Vector2& to, LoopDirection direction) const override;
};

}
