#pragma once
#include "base/Ranges.h"
#include "ui/kit/Box.h"

namespace game {

/// A small line chart: a grid, a band behind the line, a line that changes its colour from point to point, and two axes.
///
///     chart->Show({.points = {{0, 7.1, Style::Accent}, {86400, 6.4, Style::Warning}}, .axis = {6, 8}});
class LineChart final : public engine::Graphic {
public:
    struct Point {
        double position = 0;   ///< from left to right, in any unit
        double value = 0;
        engine::Color color;
    };
    struct Content {
        std::vector<Point> points;              ///< in the order in which the line connects them; fewer than two draw no line
        DoubleRange axis;                       ///< the values at the bottom and at the top
        DoubleRange band = DoubleRange::None;   ///< what of it lies on the axis is tinted
        int verticalLines = 0;
        int horizontalLines = 0;
    };

    static Ref<LineChart> AddTo(const Box& at, const Extent& extent);

    void Show(Content content);
    const Content& GetContent() const { return content_; }
    void OnPopulateMesh(engine::UiMesh& mesh) override;

private:
    void AddGrid(engine::UiMesh& mesh, const engine::Rect& plot) const;
    void AddLine(engine::UiMesh& mesh, const engine::Rect& plot) const;

    Content content_;
};

}
