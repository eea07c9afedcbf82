/*
 * Covers a piece of wood with boxes and draws both in one picture. `Divide` splits the triangles
 * greedily, each time where a cut takes most volume away, until there are enough parts or no cut
 * helps. The triangles of each part then go to a collider set, which fits the boxes anew, and a
 * rig turns them into colliders. The picture shows these colliders, not the boxes that guided the
 * cuts.
 */
#include "player/demos/simplify/FittedWood.h"
#include "core/EngineObjects.h"
#include "creatures/portraits/Thumbnails.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/TemporaryTexture.h"
#include "geometry/fitting/BoxFitting.h"
#include "geometry/fitting/ColliderRig.h"
#include "player/demos/Demos.h"
#include "player/demos/decorations/BuildItem.h"
#include "player/demos/species/PortraitSheet.h"
#include "rendering/RenderManager.h"
#include <cstdio>
#include <numeric>

namespace game {

using namespace engine;

namespace {

// An upper limit: a shape that no cut improves gets fewer.
constexpr std::size_t BoxCount = 20;
constexpr int PictureSide = 1100;

/// Some of a mesh's triangles, and the smallest box around them.
struct Part {
    std::vector<int> selection;
    FramedBox box;

    // `box` reads the member `selection`, not the moved parameter, so `selection` must stay
    // declared first. The fit is dereferenced at once, so the selection must not be empty.
    Part(std::vector<int> selected, const Mesh& mesh)
        : selection(std::move(selected)),
          box(*BoxFitting::FitMinimumVolume(SelectionGeometry(selection, mesh.Vertices(), mesh.Triangles(0)))) {}
};

/// A part, and the two that it falls into when its box is cut across an axis.
struct Division {
    Part whole;
    std::vector<Part> pieces;

    // Without pieces nothing is saved. The value can be negative, as the boxes of two pieces may
    // overlap: a whole of 10 with pieces of 4 and 3 saves 3, with 6 and 5 it loses 1.
    float Saving() const { return pieces.empty() ? 0 : whole.box.Volume() - pieces[0].box.Volume() - pieces[1].box.Volume(); }
};

/// Chooses the cut that saves most.
Division Cut(const Part& part, const Mesh& mesh) {
    auto& corners = mesh.Triangles(0);
    // Starts with no pieces and a saving of 0, so a cut that saves nothing is refused and the part
    // stays whole.
    Division best{part, {}};
    for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        for (auto offset : {-0.2f, 0.0f, 0.2f}) {
            // The cuts lie at 30, 50 and 70 percent of the box along each of its own axes.
            auto limit = part.box.localCentre.*axis + part.box.size.*axis * offset;
            auto isInFront = [&](int triangle) {
                // The first corner decides for the whole triangle, so no triangle is split or
                // lost; one that crosses the cut makes its box reach over it.
                auto& corner = mesh.Vertices()[std::size_t(corners[std::size_t(triangle) * 3])];
                return part.box.frame.worldToLocal.MultiplyPoint3x4(corner).*axis > limit;
            };
            auto selection = part.selection;
            auto middle = std::partition(selection.begin(), selection.end(), isInFront);
            // All triangles are on one side, so this is no division, and an empty part could not
            // be fitted.
            if (middle == selection.begin() || middle == selection.end()) continue;
            Division division{part, {Part({selection.begin(), middle}, mesh), Part({middle, selection.end()}, mesh)}};
            if (division.Saving() > best.Saving()) best = std::move(division);
        }
    }
    return best;
}

std::vector<Division> Divide(const Mesh& mesh) {
    std::vector<int> all(mesh.Triangles(0).size() / 3);
    std::iota(all.begin(), all.end(), 0);
    std::vector parts{Cut(Part(std::move(all), mesh), mesh)};
    // Each entry already carries its best cut, so a turn only compares savings and computes cuts
    // for the two new parts. It replaces one entry by two, which makes 19 turns for 20 parts.
    while (parts.size() < BoxCount) {
        auto best = std::ranges::max_element(parts, {}, &Division::Saving);
        // Moved out first, because the entry is overwritten below and `push_back` may move the
        // vector's contents, after which `best` is no longer valid.
        auto pieces = std::move(best->pieces);
        // If the part with the largest saving has no pieces, no other has a cut that helps.
        if (pieces.empty()) break;
        *best = Cut(pieces[0], mesh);
        parts.push_back(Cut(pieces[1], mesh));
    }
    return parts;
}

/// A cube of size 1 as the shader of the boxes wants it.
Ref<Mesh> CreateCube() {
    constexpr float Margin = 0.025f;
    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    std::vector<std::int32_t> triangles;
    // Turns one face to the six sides. Each side has four vertices of its own, as its texture
    // coordinates can't be shared with its neighbours.
    for (auto turn : {Vector3(), Vector3(90, 0, 0), Vector3(180, 0, 0), Vector3(270, 0, 0), Vector3(0, 90, 0), Vector3(0, 270, 0)}) {
        auto first = std::int32_t(vertices.size());
        for (auto corner : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)}) {
            // Each face reaches a little past the cube's edges, to 0.525, and its coordinates run
            // from -0.025 to 1.025; the cube proper lies between 0 and 1.
            auto place = corner * (0.5f + Margin);
            uvs.push_back(place + Vector2::one / 2);
            vertices.push_back(Quaternion::Euler(turn) * Vector3(place.x, place.y, -0.5f));
        }
        for (auto corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
    }
    auto cube = New<Mesh>();
    cube->SetVertices(vertices);
    cube->SetUVs(0, uvs);
    cube->SetTriangles(triangles);
    return cube;
}

void ShowBox(const BoxCollider& collider, const Color& colour, const Ref<Mesh>& cube) {
    // As a child of the collider's object it takes on that place and turn, so the collider's local
    // centre and size fit it unchanged.
    auto box = New<GameObject>("Box", &collider.GetTransform());
    box->SetLayer(RenderManager::Instance()->Profile().thumbnails.layer);
    box->GetTransform().SetLocalPositionAndRotation(collider.Center(), {});
    box->GetTransform().SetLocalScale(collider.Size());
    box->AddComponent<MeshFilter>()->sharedMesh = cube;
    auto material = New<Material>(Shader::Find("demo/ColliderBox"));
    material->SetColor("tint", colour);
    box->AddComponent<MeshRenderer>()->sharedMaterials = {material};
}

}

void DrawFittedWood() {
    auto item =
        BuildItem({.variant = 1, .size = 30, .key = "Root", .rotation = Quaternion::Euler(-24, 0, 0) * Quaternion::Euler(0, -20, 0)});
    item->Visual()->SetLayer(RenderManager::Instance()->Profile().thumbnails.layer);
    auto& mesh = *item->GetMeshFilter()->sharedMesh;

    auto set = New<ColliderSetAsset>();
    for (auto& [part, pieces] : Divide(mesh)) {
        auto spec = set->AddSpec({.kind = ColliderSpecKind::FittedBox, .onChild = true});
        spec->selection = part.selection;
        set->FitSpec(*spec, mesh.Vertices(), mesh.Triangles(0));
    }
    auto rig = New<GameObject>("Colliders", &item->GetMeshFilter()->GetTransform())->AddComponent<ColliderRig>();
    // Puts the rig into the space of the mesh, in which the boxes are fitted.
    rig->GetTransform().SetLocalPositionAndRotation({}, {});
    rig->asset = set;
    // Has to run before the loop below, which looks up the collider of each spec.
    rig->Apply();
    auto cube = CreateCube();
    for (auto& spec : set->specs) ShowBox(*As<BoxCollider>(rig->FindCollider(*spec)), spec->colour, cube);

    auto vertices = mesh.Vertices();
    item->GetMeshFilter()->GetTransform().TransformPoints(vertices);
    // Starts at a vertex, not at the origin, which would otherwise count as part of the wood. The
    // mesh must have at least one.
    Bounds bounds{vertices[0], {}};
    for (auto& vertex : vertices) bounds.Encapsulate(vertex);
    TemporaryTexture picture({.width = PictureSide, .height = PictureSide, .depthBits = 24, .samples = 8});
    // The picture is square, so the longer side sets the view, with some room for boxes that stick
    // out.
    Thumbnails::RenderView(1.15f * std::max(bounds.Size().x, bounds.Size().y), {bounds.center.x, bounds.center.y}, picture.Get());
    PortraitSheet sheet(PictureSide, PictureSide);
    sheet.Add(*EngineObjects::ReadRenderTexture(picture.Get(), TextureFormat::RGBA32), Vector2(PictureSide, PictureSide) / 2);
    sheet.Write(DemoFolder() / "fitted-wood.png");
    std::printf("A root of %zu triangles lies inside its %zu fitted boxes in build/demos/fitted-wood.png.\n", mesh.Triangles(0).size() / 3,
                set->specs.size());
}

}
