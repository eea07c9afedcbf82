#include "ui/views/LineChart.h"
#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

namespace {

constexpr float LineWidth = 2.5f, GridWidth = 1, DotSize = 10, DotEdge = 3;

/// Returns where the value is between the ends, from 0 to 1. It is in the middle if there is no length between them.
float FractionOf(double value, const DoubleRange& range) {
    auto length = range.GetLength();
    return length > 0 && std::isfinite(length) ? float((range.Clamp(value) - range.minimum) / length) : 0.5f;
}

void AddBar(UiMesh& mesh, const Rect& area, const Color& color) { mesh.AddBox(area, {.top = color, .bottom = color}); }

void AddDot(UiMesh& mesh, const Vector2& centre, float size, const Color& color) {
    mesh.AddBox({centre.x - size / 2, centre.y - size / 2, size, size}, {.top = color, .bottom = color, .radius = size / 2});
}

}

Ref<LineChart> LineChart::AddTo(const Box& at, const Extent& extent) {
    auto chart = at.Part("Chart", extent).Add<LineChart>();
    chart->raycastTarget = false;
    return chart;
}

void LineChart::Show(Content content) {
    content_ = std::move(content);
    SetDirty();
}

void LineChart::OnPopulateMesh(UiMesh& mesh) {
    auto area = GetRectTransform().GetRect();
    // the last point keeps its whole dot
    Rect plot{area.x, area.y + DotSize / 2, area.width - DotSize / 2, area.height - DotSize};
    if (plot.width <= 0 || plot.height <= 0) return;

    if (auto& band = content_.band; !band.IsNone()) {
        auto from = FractionOf(band.minimum, content_.axis), to = FractionOf(band.maximum, content_.axis);
        Color tint = Style::Accent;
        tint.a = 0.1f;
        mesh.AddBox({plot.x, plot.y + plot.height * from, plot.width, plot.height * (to - from)},
                    {.top = tint, .bottom = tint, .radius = Style::Tight});
    }
    AddGrid(mesh, plot);
    AddLine(mesh, plot);
}

void LineChart::AddGrid(UiMesh& mesh, const Rect& plot) const {
    for (int i = 1; i <= content_.verticalLines; ++i) {
        auto x = plot.x + plot.width * float(i) / float(content_.verticalLines + 1);
        AddBar(mesh, {x - GridWidth / 2, plot.y, GridWidth, plot.height}, Style::Line);
    }
    for (int i = 1; i <= content_.horizontalLines; ++i) {
        auto y = plot.y + plot.height * float(i) / float(content_.horizontalLines + 1);
        AddBar(mesh, {plot.x, y - GridWidth / 2, plot.width, GridWidth}, Style::Line);
    }
    AddBar(mesh, {plot.x, plot.y, plot.width, GridWidth}, Style::Track);
    AddBar(mesh, {plot.x, plot.y, GridWidth, plot.height}, Style::Track);
}

void LineChart::AddLine(UiMesh& mesh, const Rect& plot) const {
    auto& points = content_.points;
    if (points.size() < 2) return;
    auto [first, last] = std::ranges::minmax(points, {}, &Point::position);
    DoubleRange positions(first.position, last.position);
    std::vector<StrokePoint> stroke;
    for (auto& point : points) {
        Vector2 place(plot.x + plot.width * FractionOf(point.position, positions),
                      plot.y + plot.height * FractionOf(point.value, content_.axis));
        stroke.push_back({place, point.color});
    }
    AddStroke(mesh, stroke, LineWidth);
    AddDot(mesh, stroke.back().place, DotSize + DotEdge, Style::DeepGlass);
    AddDot(mesh, stroke.back().place, DotSize, stroke.back().color);
}

}
