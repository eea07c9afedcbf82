#pragma once
#include "genome/body/generators/GillGenerator.h"

namespace game {

/// Meshes the enabled covers on the sides of the head, which are drawn in the side view.
class SideGillGenerator : public GillGenerator {
public:
    SideGillGenerator(const PartContext& context, const SideGills& gills);

private:
    float LevelOf(const Vector2& drawn) const override;
    MeshVertex VertexOf(const Vector2& drawn) const override;
    int LoopVertexOf(const Vector2& drawn) const override;
    MeshVertex PocketBottom(const Vector3& middle) const override;
    float DrawnY(const Vector3& position) const override { return position.y; }
    Vector3 Outwards() const override { return Vector3::back; }
    bool IsOnBelly() const override { return false; }
    std::vector<int> LoopBetween(const Vector2& from, const Vector2& to, LoopDirection direction) const override;
};

}
