/*
 * Makes the segment that the jointed swimmers wear, from a generated mesh and a painted skin. Mesh
 * and material are built once, when the prefab is created, and its build function then hands the
 * same two to each copy. The collider sits on the segment itself and the renderer on a child, so
 * that each can have its own layer.
 */
#include "creatures/chains/ChainStock.h"
#include "creatures/fish/FishMaterials.h"
#include "creatures/prefabs/PrefabAsset.h"
#include "creatures/swimmers/stock/SwimmerSkin.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/RenderManager.h"

namespace game::ChainStock {

using namespace engine;

namespace {

// Fins and iris stay empty, since the mesh takes its texture coordinates from the body piece
// alone.
constexpr SwimmerColours DarkSkin{.back = {0.2f, 0.24f, 0.16f},
                                  .belly = {0.75f, 0.68f, 0.42f},
                                  .fin = {},
                                  .finEdge = {},
                                  .marking = {0.08f, 0.1f, 0.07f},
                                  .markingEdge = {0.12f, 0.14f, 0.08f},
                                  .iris = {},
                                  .freckles = 0.6f};
constexpr int TextureSize = 128;
/// Segments reach into each other, so that a bent body has no gaps.
constexpr float Overlap = 2.2f;

// Builds a ball of 12 rings and 16 sides, 1 unit wide and high but 2.2 long. A segment is placed
// as if it were 1 unit long, so its mesh sticks out by 0.6 at either end, into its neighbours. The
// loops include both ends, which makes 13 times 17 = 221 points.
Ref<Mesh> BuildSegmentMesh() {
    constexpr int Rings = 12;
    constexpr int Sides = 16;
    std::vector<Vector3> points;
    std::vector<Vector2> coordinates;
    std::vector<std::int32_t> triangles;
    for (int ring = 0; ring <= Rings; ++ring)
        for (int side = 0; side <= Sides; ++side) {
            auto along = Mathf::PI * float(ring) / Rings;
            auto around = 2 * Mathf::PI * float(side) / Sides;
            auto corner = int(points.size());
            // The same side on the next ring, 17 points further on.
            auto next = corner + Sides + 1;
            // The indices may name points that are added later in the loops. The last ring and the
            // last side start no triangles, as nothing lies beyond them.
            if (ring < Rings && side < Sides) triangles.insert(triangles.end(), {corner, corner + 1, next, corner + 1, next + 1, next});
            points.push_back(Vector3(-std::cos(along) * Overlap, std::sin(along) * std::cos(around), std::sin(along) * std::sin(around)) /
                             2);
            // Shifts the height from between -0.5 and 0.5 to between 0 and 1, so the texture runs
            // from the lowest point to the highest.
            auto height = 0.5f + points.back().y;
            coordinates.push_back(SwimmerSkin::CoordinateOf(SwimmerSkin::Piece::Body, float(ring) / Rings, height));
        }
    auto mesh = New<Mesh>();
    mesh->SetVertices(points);
    mesh->SetUVs(0, coordinates);
    mesh->SetTriangles(triangles);
    // Normals come before tangents, which are worked out from them and the texture coordinates.
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    return mesh;
}

Ref<Material> CreateSkin(RenderManager& manager) {
    // Has to come before the skin template is read below.
    FishMaterials::AddTemplates(manager);
    PrefabAsset textures;
    SwimmerSkin::Paint(DarkSkin, TextureSize, textures);
    // A copy, so that the textures set here do not end up on the shared template.
    auto skin = New<Material>(*manager.skinTemplate);
    skin->SetTexture(ShaderProperties::MainTexture, textures.colours);
    skin->SetTexture(ShaderProperties::NormalTexture, textures.normals);
    skin->SetTexture(ShaderProperties::SheenTexture, textures.gloss);
    return skin;
}

}

Ref<Prefab> CreateSegmentVisual() {
    auto& manager = *RenderManager::Instance();
    const auto& profile = manager.Profile();
    // The captures hold the mesh and the material for as long as the build function exists.
    auto build = [mesh = BuildSegmentMesh(), material = CreateSkin(manager), colliderLayer = profile.creatureLayer,
                  skinLayer = profile.creatureRenderLayer](GameObject& segment) {
        segment.SetLayer(colliderLayer);
        segment.AddComponent<BoxCollider>();
        auto skin = New<GameObject>("Skin", &segment.GetTransform());
        skin->SetLayer(skinLayer);
        skin->AddComponent<MeshFilter>(mesh);
        skin->AddComponent<MeshRenderer>()->SetSharedMaterial(material);
    };
    return New<Prefab>("Segment", build);
}

}
