#include "ui/kit/EdgeShade.h"

namespace game {

using namespace engine;

Ref<EdgeShade> EdgeShade::AddTo(const Box& screen, float width) {
    auto part = screen.Part("Shade");
    part.Rect().SetPivot({0, 0.5f});
    part.Rect().SetAnchors({0, 0}, {0, 1});
    part.Rect().SetSizeDelta({width, 0});
    part.Rect().SetAnchoredPosition({0, 0});
    auto shade = part.Add<EdgeShade>();
    shade->SetColor(Style::Shade);
    shade->raycastTarget = false;
    return shade;
}

void EdgeShade::OnPopulateMesh(UiMesh& mesh) {
    // only the right one of the soft edges lies on the screen
    const auto area = GetRectTransform().GetRect();
    const auto softness = area.width / 2;
    const Rect box{area.x - 2 * area.width, area.y - 2 * area.width, 2.5f * area.width, area.height + 4 * area.width};
    mesh.AddBox(box, {.top = ShownColor(), .bottom = ShownColor(), .softness = softness, .fill = UiFill::Glass});
}

}
