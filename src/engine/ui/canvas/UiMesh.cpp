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
    if (!(area.width > 0 && area.height > 0)) return;
    auto outer = Grown(area, look.softness + 1);
    // What the cover's corners leave free is a frame around the rectangle that just fits into them.
    auto inset = std::max(coverRadius, 0.0f) * (1 - std::sqrt(0.5f)) + 1;
    auto left = std::clamp(cover.x + inset, outer.x, outer.XMax()), right = std::clamp(cover.XMax() - inset, left, outer.XMax());
    auto bottom = std::clamp(cover.y + inset, outer.y, outer.YMax()), top = std::clamp(cover.YMax() - inset, bottom, outer.YMax());
    pieces.push_back({int(vertices.size()), 0, BoxOf(area, look)});
    for (auto& part : {Rect{outer.x, outer.y, outer.width, bottom - outer.y}, Rect{outer.x, top, outer.width, outer.YMax() - top},
                       Rect{outer.x, bottom, left - outer.x, top - bottom}, Rect{right, bottom, outer.XMax() - right, top - bottom}}) {
        if (part.width <= 0 || part.height <= 0) continue;
        AddQuad(*this, part, {}, area.Center(), Color32(look.top), Color32(look.top));
        pieces.back().vertexCount += 4;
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
