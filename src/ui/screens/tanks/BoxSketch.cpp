#include "ui/screens/tanks/BoxSketch.h"
#include "ui/kit/Style.h"
#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

void BoxSketch::Show(const BoxDimensions& box) {
    box_ = box;
    SetDirty();
}

void BoxSketch::OnPopulateMesh(UiMesh& mesh) {
    constexpr float EdgeWidth = 2, Slant = 0.35f;
    const auto area = GetRectTransform().GetRect();
    const Vector2 depth(box_.width * Slant, box_.width * Slant * 0.6f);
    const float scale = std::min(area.width / (box_.length + depth.x), area.height / (box_.height + depth.y));
    const Vector2 origin = area.Center() - Vector2(box_.length + depth.x, box_.height + depth.y) * (scale / 2);
    auto corner = [&](bool isRight, bool isTop, bool isBack) {
        Vector2 point(isRight ? box_.length : 0, isTop ? box_.height : 0);
        return origin + (isBack ? point + depth : point) * scale;
    };
    auto drawEdge = [&](const Vector2& from, const Vector2& to, bool isHidden) {
        auto color = Style::Accent;
        if (isHidden) color.a = 0.35f;
        const Vector2 points[] = {from, to};
        AddStroke(mesh, points, EdgeWidth, color);
    };
    for (bool a : {false, true})
        for (bool b : {false, true}) {
            drawEdge(corner(false, a, b), corner(true, a, b), b && !a);
            drawEdge(corner(a, false, b), corner(a, true, b), b && !a);
            drawEdge(corner(a, b, false), corner(a, b, true), !a && !b);
        }
}

}
