#include "engine/ui/canvas/UiMesh.h"
#include "base/Errors.h"

namespace engine {

static void AddQuad(UiMesh& mesh, const Rect& area, const Rect& uv, const Vector2& boxCenter, const Color32& top, const Color32& bottom) {
    auto first = std::int32_t(mesh.vertices.size());
    auto add = [&](float x, float y, float u, float v, const Color32& color) {
        mesh.vertices.push_back({{x, y}, {u, v}, Vector2(x, y) - boxCenter, color});
    };
    add(area.x, area.y, uv.x, uv.y, bottom);
    add(area.x, area.YMax(), uv.x, uv.YMax(), top);
    add(area.XMax(), area.YMax(), uv.XMax(), uv.YMax(), top);
    add(area.XMax(), area.y, uv.XMax(), uv.y, bottom);
    for (auto corner : {0, 1, 2, 0, 2, 3}) mesh.indices.push_back(first + corner);
}

static Rect Grown(const Rect& rect, float margin) {
    return {rect.x - margin, rect.y - margin, rect.width + 2 * margin, rect.height + 2 * margin};
}

static UiBox BoxOf(const Rect& area, const UiMesh::BoxLook& look) {
    return {.halfSize = area.Size() / 2,
            .radius = std::max(std::min({look.radius, area.width / 2, area.height / 2}), 0.0f),
            .softness = look.softness,
            .borderWidth = look.border.a > 0 ? look.borderWidth : 0,
            .borderColor = Color32(look.border),
            .fill = look.fill};
}

void UiMesh::Clear() {
    vertices.clear();
    indices.clear();
    pieces.clear();
    pixelPoint.reset();
}

void UiMesh::AddBox(const Rect& area, const BoxLook& look) {
    if (!(area.width > 0 && area.height > 0)) return;
    pieces.push_back({int(vertices.size()), 4, BoxOf(area, look)});
    auto margin = look.softness + 1;   // room for the smooth edge
    Vector2 uvMargin(margin / area.width * look.uv.width, margin / area.height * look.uv.height);
    Rect uv{look.uv.x - uvMargin.x, look.uv.y - uvMargin.y, look.uv.width + 2 * uvMargin.x, look.uv.height + 2 * uvMargin.y};
    AddQuad(*this, Grown(area, margin), uv, area.Center(), Color32(look.top), Color32(look.bottom));
}

void UiMesh::AddShadow(const Rect& area, const BoxLook& look, const Rect& cover, float coverRadius) {
    if (!(area.width > 0 && area.height > 0 && cover.width > 0 && cover.height > 0)) return;
    // A ring around the cover: one with a hole of its shape shows no frame when the cover is seen through.
    constexpr int PointsPerCorner = 9;
    constexpr int PointCount = 4 * PointsPerCorner;
    constexpr float UnderEdge = 0.5f;   // the cover's smooth edge needs something behind it
    auto inner = BoxOf(cover, {.radius = coverRadius});
    auto offset = area.Center() - cover.Center();
    auto growth = (area.Size() - cover.Size()) / 2;
    auto reach = look.softness + offset.Magnitude() + std::max({growth.x, growth.y, 0.0f}) * 1.5f + 1;

    auto first = std::int32_t(vertices.size());
    pieces.push_back({first, 2 * PointCount, BoxOf(area, look)});
    for (int i = 0; i < PointCount; ++i) {
        auto corner = i / PointsPerCorner;   // counter-clockwise from the upper right
        auto angle = (float(corner) + float(i % PointsPerCorner) / (PointsPerCorner - 1)) * Mathf::PI / 2;
        Vector2 direction(std::cos(angle), std::sin(angle));
        auto side = Vector2(corner == 0 || corner == 3 ? 1 : -1, corner < 2 ? 1 : -1);
        auto center = cover.Center() + Vector2::Scale(inner.halfSize - Vector2::one * inner.radius, side);
        for (auto distance : {inner.radius - UnderEdge, inner.radius + reach}) {
            auto point = center + direction * distance;
            vertices.push_back({point, {}, point - area.Center(), Color32(look.top)});
        }
        auto here = first + 2 * i, next = first + 2 * ((i + 1) % PointCount);
        for (auto index : {here, here + 1, next + 1, here, next + 1, next}) indices.push_back(index);
    }
}

void UiMesh::AddGlyph(const Rect& area, const Rect& uv, const Color& color) {
    if (pieces.empty() || pieces.back().box.fill != UiFill::Glyph) pieces.push_back({int(vertices.size()), 0, {.fill = UiFill::Glyph}});
    pieces.back().vertexCount += 4;
    AddQuad(*this, area, uv, {}, Color32(color), Color32(color));
}

int UiMesh::AddVertex(const Vector2& position, const Color32& color) {
    auto isFree = [](const UiBox& box) { return box.fill == UiFill::Color && box.halfSize == UiBox().halfSize; };
    if (pieces.empty() || !isFree(pieces.back().box)) pieces.push_back({int(vertices.size()), 0, {}});
    ++pieces.back().vertexCount;
    vertices.push_back({position, {}, {}, color});
    return int(vertices.size()) - 1;
}

void UiMesh::AddTriangle(int a, int b, int c) {
    auto isKnown = [this](int vertex) { return vertex >= 0 && vertex < int(vertices.size()); };
    if (!isKnown(a) || !isKnown(b) || !isKnown(c)) throw game::IndexError("A triangle's vertex doesn't exist.");
    indices.insert(indices.end(), {a, b, c});
}

}
