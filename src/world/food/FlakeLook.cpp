#include "world/food/FlakeLook.h"
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "rendering/ShaderNames.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;

namespace {

constexpr int AtlasSize = 128;
constexpr float HalfQuarter = 0.25f;

struct FlakeFacts {
    Vector2 centre;   ///< in the atlas
    Color colour;
    int sides = 5;
    Vector2 size = Vector2::one;   ///< as shares of its quarter
};

constexpr FlakeFacts Flakes[] = {
    {.centre = {0.25f, 0.25f}, .colour = {0.86f, 0.27f, 0.14f, 1}, .sides = 4, .size = {1, 0.8f}},
    {.centre = {0.75f, 0.25f}, .colour = {0.95f, 0.74f, 0.26f, 1}, .sides = 5, .size = {0.65f, 0.9f}},
    {.centre = {0.75f, 0.75f}, .colour = {0.50f, 0.62f, 0.20f, 1}, .sides = 4, .size = {0.7f, 0.6f}},
    {.centre = {0.25f, 0.75f}, .colour = {0.88f, 0.52f, 0.22f, 1}, .sides = 6},
};

/// Returns how far a point lies inside a shard with uneven straight sides. The shard's square reaches from -1 to 1.
float DepthInShard(Vector2 point, int sides, std::uint32_t seed) {
    float depth = 0.92f - point.Magnitude();
    for (std::uint32_t side = 0; side < std::uint32_t(sides); ++side) {
        float angle = (float(side) + 0.6f * Patterns::Hash(seed, side)) * 2 * Mathf::PI / float(sides);
        float reach = Mathf::Lerp(0.45f, 0.78f, Patterns::Hash(seed, side, 1));
        depth = std::min(depth, reach - Vector2::Dot(point, {std::cos(angle), std::sin(angle)}));
    }
    return depth;
}

Color PaintFlakes(Vector2 uv) {
    std::uint32_t index = uv.y < 0.5f ? (uv.x < 0.5f ? 0 : 1) : (uv.x < 0.5f ? 3 : 2);
    auto& flake = Flakes[index];
    float crumbs = Patterns::Noise(uv, {.columns = 28, .seed = 3});
    float folds = Patterns::Noise(uv, {.columns = 7, .rows = 13, .seed = 5});
    auto offset = (uv - flake.centre) / HalfQuarter;
    float depth = DepthInShard({offset.x / flake.size.x, offset.y / flake.size.y}, flake.sides, index) + 0.16f * (crumbs - 0.5f);

    float paleRim = 0.2f * Patterns::Edge(0.18f, 0, depth);
    auto colour = TexturePainter::Shaded(flake.colour, 0.55f + 0.6f * folds + 0.2f * crumbs + paleRim);
    colour.a = Patterns::Edge(-0.05f, 0.05f, depth);
    return colour;
}

Ref<Mesh> BuildQuadMesh(Vector2 uvCentre) {
    std::vector<Vector3> vertices, normals;
    std::vector<Vector2> uvs;
    for (auto& normal : {Vector3::forward, Vector3::back}) {
        for (auto corner : {Vector2(-1, -1), Vector2(1, -1), Vector2(1, 1), Vector2(-1, 1)}) {
            vertices.emplace_back(corner * 0.5f);
            normals.push_back(normal);
            uvs.push_back(uvCentre + corner * HalfQuarter);
        }
    }
    constexpr std::int32_t Triangles[] = {0, 1, 2, 0, 2, 3, 4, 6, 5, 4, 7, 6};
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetNormals(normals);
    mesh->SetUVs(0, uvs);
    mesh->SetTriangles(Triangles);
    return mesh;
}

}

FlakeLook FlakeLook::Create() {
    FlakeLook look;
    look.material = New<Material>(Shader::Find(Shaders::Flake));
    look.material->SetMainTexture(TexturePainter::Paint(AtlasSize, PaintFlakes));
    for (std::size_t index = 0; index < look.meshes.size(); ++index) look.meshes[index] = BuildQuadMesh(Flakes[index].centre);
    return look;
}

}
