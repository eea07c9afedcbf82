#include "models/stock/BranchPresets.h"
#include "rendering/painting/Patterns.h"

namespace game::BranchPresets {

using namespace engine;

namespace {

/// Narrow blades that spread from one foot along +z: the fronds of a moss or the arms of a polyp.
struct Tuft {
    int blades;
    float height;
    float spread;           ///< how far a blade's tip lies from the axis
    float width;            ///< of a blade, at its widest
    float raggedness = 0;   ///< the share by which the shortest blades are shorter than the longest
};

/// A blade is a kite, so it needs no cut-out texture; leaves are drawn from both sides. `v` runs from 0 at the foot to 1 at the tips.
Ref<Mesh> BuildTuftMesh(const Tuft& tuft) {
    constexpr float Foot = -0.1f;   // sunk into the branch, whose surface is jittered
    constexpr float Widest = 0.6f;
    std::vector<Vector3> vertices{{0, 0, Foot}};
    std::vector<Vector3> normals{Vector3::forward};
    std::vector<Vector2> uvs{{0.5f, 0.02f}};
    std::vector<std::int32_t> triangles;
    for (int blade = 0; blade < tuft.blades; ++blade) {
        auto turn = Quaternion::AngleAxis(360.0f * float(blade) / float(tuft.blades), Vector3::forward);
        auto length = 1 - tuft.raggedness * Patterns::Hash(std::uint32_t(blade));
        auto left = int(vertices.size());
        auto tip = left + 1;
        auto right = left + 2;
        for (float side : {-1.0f, 0.0f, 1.0f}) {
            auto along = length * (side == 0 ? 0.98f : Widest);
            vertices.push_back(turn * Vector3(side * tuft.width / 2, tuft.spread * along * along, tuft.height * along));
            normals.push_back(turn * Vector3(0, along - 1, 1).Normalized());
            uvs.emplace_back(0.5f + side * 0.48f, along);
        }
        triangles.insert(triangles.end(), {0, right, left, left, right, tip});
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetNormals(normals);
    mesh->SetUVs(0, uvs);
    mesh->SetTriangles(triangles);
    return mesh;
}

}

BranchSettings Wood() {
    return {.growthSteps = 7,
            .minLength = 7,
            .maxLength = 12,
            .clearance = 1.0f,
            .chanceFactor = 0.96f,
            .minAngle = -50,
            .maxAngle = 54,
            .depthWobble = 0.18f,
            .baseRadius = 2.8f,
            .tipRadius = 0.12f,
            .ringSpacing = 1.5f,
            .radialSegments = 10,
            .leavesPerRing = 2,
            .jitter = 0.2f,
            .leafMesh = BuildTuftMesh({.blades = 6, .height = 0.45f, .spread = 1.1f, .width = 0.34f, .raggedness = 0.6f}),
            .leafSize = 0.6f,
            .colliderRingPoints = 4,
            .colliderRadiusFactor = 1.25f};
}

BranchSettings SeaFan() {
    // Small turns and a wide clearance let the branches run side by side, as they do where a current feeds them.
    return {.growthSteps = 17,
            .minLength = 3,
            .maxLength = 4.6f,
            .clearance = 1.15f,
            .chanceFactor = 1,
            .minAngle = -34,
            .maxAngle = 36,
            .depthWobble = 0.04f,
            .baseRadius = 0.85f,
            .tipRadius = 0.26f,
            .ringSpacing = 2.3f,
            .radialSegments = 5,
            .leavesPerRing = 3,
            .jitter = 0.05f,
            .leafMesh = BuildTuftMesh({.blades = 4, .height = 0.5f, .spread = 1, .width = 0.75f}),
            .leafSize = 0.2f,
            .colliderRingPoints = 3,
            .colliderRadiusFactor = 1.8f};
}

}
