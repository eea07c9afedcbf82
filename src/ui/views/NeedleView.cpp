#include "ui/views/NeedleView.h"
#include "engine/math/Mathf.h"
#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

/// Three arcs over the foot of the needle, which is in the middle of the lower edge.
struct DialScale final : Graphic {
    static constexpr float Width = 10;

    void OnPopulateMesh(UiMesh& mesh) override {
        auto area = GetRectTransform().GetRect();
        auto radius = std::min(area.width / 2, area.height) - Width;
        auto drawArc = [&](float from, float to, Color color) {
            constexpr int Steps = 24;
            std::array<Vector2, Steps + 1> points;
            for (int i = 0; i <= Steps; ++i) {
                auto angle = Mathf::PI * (1 - Mathf::Lerp(from, to, float(i) / Steps));
                points[std::size_t(i)] = Vector2(area.Center().x, area.y) + Vector2(std::cos(angle), std::sin(angle)) * radius;
            }
            color.a = 0.75f;
            AddStroke(mesh, points, Width, color);
        };
        drawArc(0, 0.325f, Style::Accent);
        drawArc(0.345f, 0.655f, Style::Warning);
        drawArc(0.675f, 1, Style::Danger);
    }
};

Ref<NeedleView> NeedleView::AddTo(const Box& at, const Extent& extent) {
    constexpr float NeedleWidth = 5, FootSize = 16;
    auto dial = at.Part("Dial", extent);
    auto view = dial.Add<NeedleView>();
    dial.Add<DialScale>()->raycastTarget = false;

    auto needle = dial.Part("Needle");
    needle.Surface(Style::Ink, NeedleWidth / 2)->raycastTarget = false;
    needle.Rect().SetPivot({0.5f, 0});
    needle.Rect().SetAnchors({0.5f, 0}, {0.5f, 0});
    needle.Rect().SetSizeDelta({NeedleWidth, std::min(extent.width / 2, extent.height) - 3 * DialScale::Width});
    view->needle = &needle.Rect();

    auto foot = dial.Part("Foot", {FootSize, FootSize});
    foot.Surface(Style::Ink, FootSize / 2)->raycastTarget = false;
    foot.Rect().SetAnchors({0.5f, 0}, {0.5f, 0});
    view->SetValue(0);
    return view;
}

void NeedleView::SetValue(float value) {
    if (Alive(needle)) needle->GetTransform().SetLocalEulerAngles({0, 0, (0.5f - Mathf::Clamp01(value)) * Sweep});
}

}
