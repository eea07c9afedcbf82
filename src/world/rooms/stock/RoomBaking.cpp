/*
 * Turns a plan made of boxes into a room's asset and into thumbnails. BakeAsset first packs the
 * faces into a light map, because their places and the map's height are needed both to compute the
 * light and to build the meshes. Each finish in use becomes one mesh with its own colour and
 * gloss, while all of them share the light maps. PaintPicture needs no meshes: it puts a tank into
 * its own copy of the plan and follows rays to the nearest box.
 */
#include "world/rooms/stock/RoomBaking.h"
#include "engine/math/Quaternion.h"
#include "geometry/RayBox.h"
#include "rendering/painting/TexturePainter.h"
#include "world/rooms/stock/RoomFinishes.h"
#include "world/rooms/stock/RoomLighting.h"

namespace game::RoomBaking {

using namespace engine;

namespace {

constexpr int LightMapWidth = 384;
constexpr Vector3 Normals[] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
/// Clockwise, as seen from the front.
constexpr Vector2 Corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};

// One side of a block and its rectangle in the light maps. It points into the plan's blocks, so
// these must neither move nor go away while faces are in use.
struct Face {
    const RoomBlock* block;
    Vector3 normal;
    Vector3 origin;   ///< the lower left corner
    Vector3 across;
    Vector3 up;
    // Its texels in the light maps; the outermost lie on its edges.
    int columns = 0;
    int rows = 0;
    int x = 0;
    int y = 0;

    Vector3 PointAt(const Vector2& share) const { return origin + across * share.x + up * share.y; }
};

Face FaceOf(const RoomBlock& block, const Vector3& normal) {
    // Keeps the box's length along one axis, with the axis's sign: size (4, 3, 2) along (0, 0, -1)
    // gives (0, 0, -2).
    auto span = [&](const Vector3& axis) { return axis * std::abs(Vector3::Dot(block.box.Size(), axis)); };
    auto across = span(RightOnFace(normal));
    auto up = span(Vector3::Cross(RightOnFace(normal), normal));
    // Half the depth along the normal leads from the centre to the face, and half of each side
    // back leads to its corner.
    return {&block, normal, block.box.center + (span(normal) - across - up) / 2, across, up};
}

/// Returns all faces, packed into rows of the light maps from the tallest to the lowest.
std::vector<Face> PackFaces(const RoomPlan& plan, float spacing) {
    std::vector<Face> faces;
    for (auto& block : plan.blocks) {
        for (auto& normal : Normals) {
            // A block with an inward direction shows only that side; one without shows all six.
            if (block.inward && *block.inward != normal) continue;
            auto& face = faces.emplace_back(FaceOf(block, normal));
            // At least two texels, one on each edge, so the later divisions by columns - 1 are
            // never by zero. A length of 100 at spacing 10 gets 12. The limit keeps a long face
            // within the map's width, with texels further apart.
            face.columns = std::min(2 + int(face.across.Magnitude() / spacing), LightMapWidth);
            face.rows = 2 + int(face.up.Magnitude() / spacing);
        }
    }
    std::ranges::stable_sort(faces, std::greater(), &Face::rows);
    int x = 0;
    int y = 0;
    int top = 0;
    for (auto& face : faces) {
        // A face that no longer fits starts a new row below the lowest edge so far: after 300
        // columns, one of 100 would end at 400, past 384.
        if (x + face.columns > LightMapWidth) {
            x = 0;
            y = top;
        }
        face.x = std::exchange(x, x + face.columns);
        face.y = y;
        top = std::max(top, y + face.rows);
    }
    return faces;
}

void BakeLightMaps(const RoomPlan& plan, const std::vector<Face>& faces, int height, RoomAsset& asset) {
    // Each texel's face; the maps have some that no face covers.
    std::vector<const Face*> owners(std::size_t(LightMapWidth * height));
    for (auto& face : faces) {
        for (int row = 0; row < face.rows; ++row)
            std::fill_n(owners.begin() + (face.y + row) * LightMapWidth + face.x, face.columns, &face);
    }
    std::vector<RoomLighting> lightings;
    lightings.reserve(plan.blocks.size());
    for (auto& block : plan.blocks) lightings.emplace_back(plan, block);

    std::vector<RoomLighting::Light> texels(owners.size());
    // Each call writes only the texels of its own rows, so the ranges don't depend on one another,
    // even where a border cuts through a face.
    TexturePainter::ShareRows(LightMapWidth, height, [&](int from, int to) {
        for (int i = from * LightMapWidth; i < to * LightMapWidth; ++i) {
            auto face = owners[std::size_t(i)];
            if (!face) continue;
            // Dividing by one less than the count puts the outermost texels exactly on the edges:
            // of 12 columns, the last has index 11 and gives 1.
            Vector2 place(float(i % LightMapWidth - face->x) / float(face->columns - 1),
                          float(i / LightMapWidth - face->y) / float(face->rows - 1));
            // The lightings were added in the order of the blocks, so a block's distance from the
            // first is also the index of its lighting.
            texels[std::size_t(i)] = lightings[std::size_t(face->block - plan.blocks.data())].At(face->PointAt(place), face->normal);
        }
    });
    // Bytes would show as steps on the large, even walls.
    auto mapOf = [&](Color RoomLighting::Light::*time) {
        std::vector<Color> half;
        half.reserve(texels.size());
        for (auto& texel : texels) half.push_back(texel.*time / 2);
        auto map = New<Texture2D>(LightMapWidth, height, TextureFormat::RGBAFloat);
        map->SetPixels(half);
        return map;
    };
    asset.dayLight = {mapOf(&RoomLighting::Light::day)};
    asset.nightLight = {mapOf(&RoomLighting::Light::night)};
}

/// Returns an empty reference if no face has the finish. The vertices' alpha is 0 on walls, floor and ceiling.
Ref<Mesh> BuildMesh(const std::vector<Face>& faces, RoomFinish finish, int lightMapHeight) {
    std::vector<Vector3> vertices, normals;
    std::vector<Vector2> uvs, lightUvs;
    std::vector<Color> colours;
    std::vector<std::int32_t> triangles;
    for (auto& face : faces) {
        auto& block = *face.block;
        if (block.finish != finish) continue;
        // Has to come before the vertices are added, while their count is still the index of this
        // face's first corner.
        for (int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(int(vertices.size()) + corner);
        for (auto& corner : Corners) {
            vertices.push_back(face.PointAt(corner));
            normals.push_back(face.normal);
            uvs.push_back(FinishCoordinate(block, vertices.back(), face.normal));
            // Aims at the centres of the outermost texels, so that filtering doesn't blend in a
            // neighbouring face. A face at x 24 with 12 columns runs from 24.5 to 35.5, divided by
            // the map's width.
            lightUvs.emplace_back((float(face.x) + 0.5f + corner.x * float(face.columns - 1)) / LightMapWidth,
                                  (float(face.y) + 0.5f + corner.y * float(face.rows - 1)) / float(lightMapHeight));
            colours.emplace_back(block.colour.r, block.colour.g, block.colour.b, block.inward ? 0.f : 1.f);
        }
    }
    if (vertices.empty()) return {};
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetNormals(normals);
    mesh->SetColors(colours);
    mesh->SetUVs(0, uvs);
    mesh->SetUVs(1, lightUvs);
    mesh->SetTriangles(triangles);
    return mesh;
}

/// Each pane is a haze of garden below and sky above.
Ref<Mesh> BuildOutdoors(const RoomPlan& plan) {
    std::vector<Vector3> vertices;
    std::vector<Color> colours;
    std::vector<std::int32_t> triangles;
    for (auto& pane : plan.panes) {
        // Wraps the pane only so that FaceOf can be used. The face points to this block, so it
        // must not be kept beyond one pass of the loop.
        const RoomBlock block{pane};
        auto face = FaceOf(block, Vector3::right);
        for (int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(int(vertices.size()) + corner);
        for (auto& corner : Corners) {
            vertices.push_back(face.PointAt(corner));
            colours.push_back(Color::Lerp({0.93f, 0.96f, 0.84f}, {0.66f, 0.82f, 1}, corner.y));
        }
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetColors(colours);
    mesh->SetTriangles(triangles);
    return mesh;
}

Vector3 NormalAt(const Bounds& box, const Vector3& point) {
    // Picks the side that the point lies on or is nearest to, by its signed distance from each.
    // With half sizes of 5, a point 5 to the right and 2 up gives 0 for the right, -3 for the top
    // and -10 for the left. On an edge the earlier normal wins.
    return std::ranges::max(Normals, {}, [&](const Vector3& normal) {
        return Vector3::Dot(point - box.center, normal) - std::abs(Vector3::Dot(box.extents, normal));
    });
}

/// Adds a tank, as the last block, and returns its centre.
Vector3 AddTank(RoomPlan& plan, const RoomStand& stand) {
    auto size = stand.bounds.Size() * 0.7f;
    // Blocks have no angle of their own, so the turn goes into the half sizes: at 90 degrees, (30,
    // 20, 10) becomes (10, 20, 30) once the signs are dropped.
    auto turned = Quaternion::Euler({0, stand.angle, 0}) * size / 2;
    Bounds tank{stand.CentreOf(size), {std::abs(turned.x), turned.y, std::abs(turned.z)}};
    if (stand.raised) {
        // The base reaches from height 0 to 80, and the tank is then lifted by as much.
        plan.blocks.push_back({{{tank.center.x, 40, tank.center.z}, {tank.extents.x, 40, tank.extents.z}}, {}, {0.15f, 0.15f, 0.17f}});
        tank.center.y += 80;
    }
    plan.blocks.push_back({tank, RoomFinish::LampShade, {0.15f, 0.55f, 0.65f}});
    return tank.center;
}

}

Ref<RoomAsset> BakeAsset(const RoomPlan& plan, const Detail& detail) {
    auto asset = New<RoomAsset>();
    auto faces = PackFaces(plan, detail.lightSpacing);
    int height = 0;
    for (auto& face : faces) height = std::max(height, face.y + face.rows);
    BakeLightMaps(plan, faces, height, *asset);
    for (int i = 0; i < RoomFinishCount; ++i) {
        auto mesh = BuildMesh(faces, RoomFinish(i), height);
        if (!mesh) continue;
        auto& facts = FactsOf(RoomFinish(i));
        // The count before the insertion is the index that the two textures below will get.
        // Finishes without faces add nothing to any list, which keeps them in step. The light
        // index stays 0, as there is one map for each time of day.
        asset->items.push_back({.surfaceIndex = int(asset->items.size()), .mesh = mesh});
        auto size = facts.fineness * float(detail.textureSize);
        asset->colours.push_back(TexturePainter::Paint(int(size.x), int(size.y), facts.colourAt));
        asset->gloss.push_back(TexturePainter::Paint(2, [&](Vector2) { return Color::white * facts.gloss; }));
    }
    asset->secondMesh = BuildOutdoors(plan);
    return asset;
}

Ref<Texture> PaintPicture(RoomPlan plan, int stand, const Detail& detail) {
    auto& place = plan.stands.at(std::size_t(stand));
    auto target = AddTank(plan, place);
    // The offset turns with the stand, so the picture shows the tank from the same side at any
    // angle.
    auto eye = target + Quaternion::Euler({0, place.angle, 0}) * Vector3(-50, 30, -260);
    auto gaze = Quaternion::LookRotation(target - eye);
    // Made after the tank was added, so that it has a lighting too and the indices match those of
    // the blocks.
    std::vector<RoomLighting> lightings;
    for (auto& block : plan.blocks) lightings.emplace_back(plan, block);

    return TexturePainter::Paint(detail.pictureSize, [&](Vector2 uv) {
        // The image is one unit wide at a distance of one, which makes the view about 53 degrees
        // wide.
        const Ray ray(eye, gaze * Vector3(uv.x - 0.5f, uv.y - 0.5f, 1).Normalized());
        auto nearest = std::numeric_limits<float>::max();
        std::size_t hit = 0;
        for (std::size_t i = 0; i < plan.blocks.size(); ++i) {
            if (auto distance = EntryDistance(ray, plan.blocks[i].box); distance && *distance < nearest) {
                nearest = *distance;
                hit = i;
            }
        }
        auto& block = plan.blocks[hit];
        auto point = ray.GetPoint(nearest);
        auto normal = NormalAt(block.box, point);
        auto place = FinishCoordinate(block, point, normal);
        // Finishes repeat, so only the fraction of the coordinate counts: 2.25 reads the same
        // colour as 0.25.
        auto finish = FactsOf(block.finish).colourAt({Mathf::Repeat(place.x, 1), Mathf::Repeat(place.y, 1)});
        auto light = lightings[hit].At(point, normal).day;
        return Color(finish.r * block.colour.r * light.r, finish.g * block.colour.g * light.g, finish.b * block.colour.b * light.b);
    });
}

}
