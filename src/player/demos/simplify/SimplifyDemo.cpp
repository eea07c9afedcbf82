/*
 * Shows what mesh simplification does to a stone, then draws the fitted wood. The stone is
 * simplified at falling qualities; each result is drawn twice, above with its own materials and
 * below with flat triangles in plain grey. One set of bounds, taken from the full mesh, frames all
 * portraits, so that they can be compared. The loop swaps mesh and materials on one object, so
 * each turn sets both again.
 */
#include "core/EngineObjects.h"
#include "creatures/portraits/Thumbnails.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/TemporaryTexture.h"
#include "geometry/simplify/MeshSimplifierNode.h"
#include "player/demos/Demos.h"
#include "player/demos/aquarium/DemoTank.h"
#include "player/demos/decorations/BuildItem.h"
#include "player/demos/simplify/FittedWood.h"
#include "player/demos/species/PortraitSheet.h"
#include "rendering/RenderManager.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr int PortraitSide = 620;
constexpr int RowHeight = 450;   ///< the stone is wider than high
constexpr float Qualities[] = {1, 0.5f, 0.1f};

/// Returns the surface with a flat normal for each triangle, so that their edges show.
Ref<Mesh> WithFacets(const Mesh& mesh) {
    std::vector<Vector3> vertices;
    std::vector<std::int32_t> triangles;
    // Gives each corner of each triangle its own vertex. Where triangles share none, the
    // recalculated normals can't be averaged across an edge. A cube of 12 triangles becomes 36
    // vertices.
    for (auto index : mesh.Triangles()) {
        triangles.push_back(std::int32_t(vertices.size()));
        vertices.push_back(mesh.Vertices()[std::size_t(index)]);
    }
    auto faceted = New<Mesh>();
    faceted->SetVertices(vertices);
    faceted->SetTriangles(triangles);
    faceted->RecalculateNormals();
    return faceted;
}

void DrawPortrait(PortraitSheet& sheet, const Bounds& bounds, const Vector2& centre) {
    TemporaryTexture picture({.width = PortraitSide, .height = PortraitSide, .depthBits = 24, .samples = 8});
    Thumbnails::RenderView(1.1f * std::max(bounds.Size().x, bounds.Size().y), {bounds.center.x, bounds.center.y}, picture.Get());
    // Copies the pixels while the temporary texture still exists; it goes when the function ends.
    sheet.Add(*EngineObjects::ReadRenderTexture(picture.Get(), TextureFormat::RGBA32), centre);
}

void DrawSimplifiedStone() {
    auto stone = BuildItem({.variant = 1, .size = 24, .key = "RidgedRock", .rotation = Quaternion::Euler(-24, 0, 0)});
    stone->Visual()->SetLayer(RenderManager::Instance()->Profile().thumbnails.layer);
    auto& filter = *stone->GetMeshFilter();
    auto vertices = filter.sharedMesh->Vertices();
    filter.GetTransform().TransformPoints(vertices);
    Bounds bounds{vertices[0], {}};
    for (auto& vertex : vertices) bounds.Encapsulate(vertex);

    auto node = filter.GetGameObject().AddComponent<MeshSimplifierNode>();
    // Comes before the loop, which replaces the filter's mesh.
    node->Prepare();
    auto plain = New<Material>(Shader::Find("common/Lit"));
    plain->SetColor("tint", {0.4f, 0.41f, 0.43f});
    auto renderer = filter.GetGameObject().GetComponent<Renderer>();
    auto materials = renderer->sharedMaterials;

    // A portrait is 620 high but the rows are only 450 apart, so its outer 85 pixels at top and
    // bottom reach beyond its row.
    PortraitSheet sheet(int(std::size(Qualities)) * PortraitSide, 2 * RowHeight);
    Vector2 centre(PortraitSide / 2, RowHeight / 2);
    for (auto quality : Qualities) {
        node->quality = quality;
        node->Simplify();
        node->ApplyGenerated();
        // The turn before has left the plain material on the renderer.
        renderer->sharedMaterials = materials;
        DrawPortrait(sheet, bounds, centre);

        // The filter gets a faceted copy; the generated mesh stays as it is for the counts below,
        // and the next turn puts a new one in the filter.
        filter.sharedMesh = WithFacets(*node->generatedMesh);
        renderer->sharedMaterials = {plain};
        DrawPortrait(sheet, bounds, centre + Vector2(0, RowHeight));
        centre.x += PortraitSide;
        std::printf("%3.0f %% of the places: %5d vertices, %5d triangles\n", quality * 100, node->CountGeneratedVertices(),
                    node->CountGeneratedTriangles());
    }
    sheet.Write(DemoFolder() / "simplified-stone.png");
    std::puts("They stand side by side in build/demos/simplified-stone.png, their triangles below them.");
    // The wood is drawn on the same layer afterwards, and the stone would show up in its picture.
    stone->GetGameObject().SetActive(false);
}

}

void PlaySimplifyDemo(ServiceContainer& /*services*/) {
    World::Current().drawMode = DrawMode::OnRequest;
    // The variable keeps the demo world until both drawings are done.
    auto world = CreateDemoWorld();
    DrawSimplifiedStone();
    DrawFittedWood();
}

}
