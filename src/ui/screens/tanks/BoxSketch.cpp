/*
 * Draws a glass tank in a simple slanted projection, scaled to fit the rectangle of the graphic.
 * Show stores the dimensions and marks the graphic dirty; OnPopulateMesh builds a Projection from
 * them and passes it to the helpers that add the faces and lines. The order of the layers matters,
 * because the water is translucent and has to lie over the ground.
 */
#include "ui/screens/tanks/BoxSketch.h"
#include "ui/kit/Style.h"
#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

namespace {

/// Puts points of the box on the screen. The back is a little higher than the front, and further to the right.
struct Projection {
    Vector2 origin, right, up, back;

    // The drawing is as wide as the length plus 0.3 of the width, and as high as the height plus
    // 0.18 of the width. A box 100 long, 50 wide and 50 high takes 115 by 59, so an area of 230 by
    // 118 gives a scale of 2. The origin is the front lower left corner.
    Projection(const BoxDimensions& box, const Rect& area) {
        constexpr float Slant = 0.3f, Rise = 0.18f;
        const Vector2 size(box.length + box.width * Slant, box.height + box.width * Rise);
        const float scale = std::min(area.width / size.x, area.height / size.y);
        origin = area.Center() - size * (scale / 2);
        right = {box.length * scale, 0};
        up = {0, box.height * scale};
        back = Vector2(box.width * Slant, box.width * Rise) * scale;
    }
    /// All are fractions of the box.
    Vector2 At(float x, float y, float z) const { return origin + right * x + up * y + back * z; }
};

// The corners must go round the face in order, because both triangles share the diagonal from the
// first to the third.
void AddFace(UiMesh& mesh, const std::array<Vector2, 4>& corners, const Color& color) {
    int first = -1;
    for (auto& corner : corners) {
        const int index = mesh.AddVertex(corner, Color32(color));
        if (first < 0) first = index;
    }
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first, first + 2, first + 3);
}

Color Shaded(Color color, float light) { return {color.r * light, color.g * light, color.b * light, color.a}; }

/// Fills the box from one height to another. Its front, its right side and its top are visible.
void AddLayer(UiMesh& mesh, const Projection& box, float bottom, float top, const Color& color) {
    constexpr float SideLight = 0.7f, TopLight = 1.15f;
    AddFace(mesh, {box.At(0, top, 0), box.At(1, top, 0), box.At(1, top, 1), box.At(0, top, 1)}, Shaded(color, TopLight));
    AddFace(mesh, {box.At(1, bottom, 0), box.At(1, bottom, 1), box.At(1, top, 1), box.At(1, top, 0)}, Shaded(color, SideLight));
    AddFace(mesh, {box.At(0, bottom, 0), box.At(1, bottom, 0), box.At(1, top, 0), box.At(0, top, 0)}, color);
}

/// Adds the twelve edges of the glass.
void AddEdges(UiMesh& mesh, const Projection& box) {
    constexpr float Width = 2, HiddenAlpha = 0.35f;
    auto add = [&](const Vector2& from, const Vector2& to, bool isHidden) {
        auto color = Style::Accent;
        if (isHidden) color.a = HiddenAlpha;
        const Vector2 points[] = {from, to};
        AddStroke(mesh, points, Width, color);
    };
    for (float a : {0.0f, 1.0f})
        for (float b : {0.0f, 1.0f}) {
            // The three fainter edges meet in the back lower left corner, which the box itself
            // would hide.
            add(box.At(0, a, b), box.At(1, a, b), a == 0 && b == 1);
            add(box.At(a, 0, b), box.At(a, 1, b), a == 0 && b == 1);
            add(box.At(a, b, 0), box.At(a, b, 1), a == 0 && b == 0);
        }
}

}

void BoxSketch::Show(const BoxDimensions& box) {
    box_ = box;
    SetDirty();
}

void BoxSketch::OnPopulateMesh(UiMesh& mesh) {
    constexpr float GroundHeight = 0.1f, WaterHeight = 0.93f, WaterAlpha = 0.2f, GroundLight = 0.7f;
    // The negated test also stops at NaN, before the projection divides by the size.
    if (!(box_.length > 0 && box_.height > 0)) return;
    const Projection box(box_, GetRectTransform().GetRect());
    auto water = Style::Accent;
    water.a = WaterAlpha;
    AddLayer(mesh, box, 0, GroundHeight, Shaded(Style::SoftInk, GroundLight));
    AddLayer(mesh, box, GroundHeight, WaterHeight, water);
    AddEdges(mesh, box);
}

}
