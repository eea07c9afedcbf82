#include "dives/stock/ShoalFish.h"
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "rendering/ShaderNames.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;

namespace {

/// A cut through the body, which is 1 long. Back and belly may lie behind the flanks, which forks the tail.
struct Section {
    float along;
    float halfHeight;
    float halfWidth;
    float sweep = 0;
};

// clang-format off
constexpr Section Sections[] = {
    {.along = 0,     .halfHeight = 0.008f, .halfWidth = 0.006f},
    {.along = 0.09f, .halfHeight = 0.072f, .halfWidth = 0.034f},
    {.along = 0.26f, .halfHeight = 0.122f, .halfWidth = 0.052f},
    {.along = 0.46f, .halfHeight = 0.118f, .halfWidth = 0.046f},
    {.along = 0.66f, .halfHeight = 0.066f, .halfWidth = 0.026f},
    {.along = 0.79f, .halfHeight = 0.026f, .halfWidth = 0.010f},
    {.along = 0.87f, .halfHeight = 0.135f, .halfWidth = 0.002f, .sweep = 0.13f},
};
// clang-format on
/// The back, the right flank, the belly and the left flank.
constexpr Vector2 SideDirections[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};

/// u runs from nose to tail, and v from belly to back.
Ref<Mesh> BuildBody() {
    constexpr int Sides = std::size(SideDirections);
    std::vector<Vector3> vertices;
    std::vector<Vector3> normals;
    std::vector<Vector2> uvs;
    for (auto& section : Sections) {
        for (auto& side : SideDirections) {
            auto along = section.along + section.sweep * std::abs(side.y);
            vertices.emplace_back(side.x * section.halfWidth, side.y * section.halfHeight, -along);
            normals.emplace_back(side.x, side.y, 0);
            uvs.emplace_back(along, 0.5f + 0.5f * side.y);
        }
    }
    std::vector<std::int32_t> triangles;
    for (int front = 0; front + Sides < int(vertices.size()); ++front) {
        auto beside = front - front % Sides + (front + 1) % Sides;
        triangles.insert(triangles.end(), {front, beside, beside + Sides, front, beside + Sides, front + Sides});
    }

    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetNormals(normals);
    mesh->SetUVs(0, uvs);
    mesh->SetTriangles(triangles);
    return mesh;
}

/// A silver belly, a blue back, a yellow tail and a dark eye.
Ref<Texture> PaintSkin() {
    static constexpr Color BellyToBack[] = {
        {0.95f, 0.95f, 0.93f}, {0.9f, 0.93f, 0.95f}, {0.7f, 0.82f, 0.9f}, {0.16f, 0.42f, 0.66f}, {0.07f, 0.2f, 0.36f}};
    auto skin = TexturePainter::Paint(32, 16, [](Vector2 uv) {
        auto colour = Color::Lerp(TexturePainter::Gradient(BellyToBack, uv.y), {1, 0.8f, 0.15f}, Patterns::Edge(0.66f, 0.8f, uv.x));
        auto toEye = Vector2::Scale(uv - Vector2(0.08f, 0.58f), {1, 0.15f}).Magnitude();
        return TexturePainter::Shaded(colour, 0.1f + 0.9f * Patterns::Edge(0.015f, 0.03f, toEye));
    });
    skin->wrapMode = TextureWrapMode::Clamp;
    return skin;
}

}

ShoalTemplate CreateShoalFish(int layer) {
    auto material = New<Material>(Shader::Find(Shaders::Shoal));
    material->SetMainTexture(PaintSkin());
    return {.mesh = BuildBody(), .material = material, .layer = layer};
}

}
