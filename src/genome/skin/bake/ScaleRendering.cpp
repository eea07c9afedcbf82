#include "genome/skin/ScaleTexture.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/baking/OffscreenRender.h"
#include <numeric>

namespace game {

using namespace engine;

namespace {

/// Returns sizes that go from `start` to 1 at the middle and on to `end`, evened out so that their mean is 1.
std::vector<float> RelativeSizes(int count, float step, float start, float end, float exponent) {
    auto curve = [exponent](float x) { return Mathf::Clamp01(std::pow(x, exponent)); };
    std::vector<float> sizes;
    for (int i = 0; i < count; ++i) {
        auto place = float(i) * step;
        sizes.push_back(place < 0.5f ? start + (1 - start) * curve(2 * place) : 1 + (end - 1) * curve(2 * (place - 0.5f)));
    }
    auto sum = std::accumulate(sizes.begin(), sizes.end(), 0.0f);
    if (sum > 0 && !Mathf::Approximately(sum, float(count)))
        for (auto& size : sizes) size *= float(count) / sum;
    return sizes;
}

/// Collects one quad for each scale.
struct ScaleQuads {
    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    std::vector<Color> colours;
    std::vector<std::int32_t> triangles;

    void Add(const Vector2& min, const Vector2& max, float grey, bool isHole) {
        auto first = std::int32_t(vertices.size());
        vertices.insert(vertices.end(), {{min.x, min.y, 0}, {max.x, min.y, 0}, {max.x, max.y, 0}, {min.x, max.y, 0}});
        uvs.insert(uvs.end(), {{0, 0}, {1, 0}, {1, 1}, {0, 1}});
        colours.insert(colours.end(), 4, {grey, grey, grey, 1});
        for (auto corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(isHole ? 0 : first + corner);
    }

    Ref<Mesh> ToMesh() const {
        auto mesh = New<Mesh>();
        mesh->SetVertices(vertices);
        mesh->SetUVs(0, uvs);
        mesh->SetColors(colours);
        mesh->SetTriangles(triangles);
        return mesh;
    }
};

}

Ref<Mesh> ScaleTexture::BuildMesh(SubtractiveRandom& random) const {
    auto columnCount = std::max(columns, 2);
    auto rowCount = std::max(rows, 2);
    Vector2 cell(1 / float(columnCount - 1), 1 / float(rowCount - 1));
    auto heights = RelativeSizes(rowCount, cell.y, rowStartScale, rowEndScale, curveExponent);
    auto widths = RelativeSizes(2 * columnCount, cell.x / 2, columnStartScale, columnEndScale, curveExponent);
    auto drawShare = [&random] { return float(random.Next(0, 101)) * 0.01f; };

    // From the tail to the head in half columns, so that each lies over the one behind it.
    ScaleQuads quads;
    auto left = 1 - cell.x / 2;
    for (auto column = 2 * columnCount - 1; column >= 0; --column) {
        auto width = cell.x * widths[std::size_t(column)];
        auto bottom = column % 2 == 1 ? 0 : -cell.y / 2;
        for (auto relativeHeight : heights) {
            auto height = cell.y * relativeHeight;
            auto grey = 1 - drawShare() * shadeAmount;
            auto widening = drawShare() * jitter * width;
            auto heightening = drawShare() * jitter * height;
            auto isHole = holeChance >= float(random.Next(0, 10001)) * 0.0001f;
            quads.Add({left - widening, bottom - heightening}, {left + cell.x + widening, bottom + height + heightening}, grey, isHole);
            bottom += height;
        }
        left -= width / 2;
    }
    return quads.ToMesh();
}

TemporaryTexture ScaleTexture::Render(OffscreenRenderRig& rig, int size, SubtractiveRandom& random) const {
    if (!Alive(shapeTexture)) return {};
    MeshMaterialPair scales{BuildMesh(random), GeneratedMaterials::CreateForKind(BakeMaterialKind::Scales)};
    scales.material->SetMainTexture(shapeTexture);
    TemporaryTexture texture({.width = size, .height = size});
    OffscreenRender::RenderMeshInto(rig, texture.Get(), 0, Color::black, scales);
    Object::Destroy(scales.mesh);
    Object::Destroy(scales.material);
    return texture;
}

}
