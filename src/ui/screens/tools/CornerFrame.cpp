#include "ui/screens/tools/CornerFrame.h"
#include "ui/kit/Style.h"
#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

void CornerFrame::OnPopulateMesh(UiMesh& mesh) {
    constexpr float Width = 2.5f;
    constexpr float Arm = 0.35f;   // of the corner's radius, beyond the bend
    constexpr int Steps = 8;
    const auto area = GetRectTransform().GetRect();
    const float radius = std::min({area.width / 4, area.height / 4, Style::PanelRadius});
    const auto centre = area.Center();
    const Vector2 bend(area.width / 2 - radius, area.height / 2 - radius);
    for (const auto side : {Vector2(1, 1), Vector2(-1, 1), Vector2(-1, -1), Vector2(1, -1)}) {
        std::vector<Vector2> points;
        auto add = [&](float x, float y) { points.push_back(centre + Vector2::Scale(side, bend + Vector2(x, y))); };
        add(radius, -Arm * radius);
        for (int i = 0; i <= Steps; ++i) {
            const float angle = float(i) / Steps * Mathf::PI / 2;
            add(std::cos(angle) * radius, std::sin(angle) * radius);
        }
        add(-Arm * radius, radius);
        AddStroke(mesh, points, Width, GetColor());
    }
}

}
