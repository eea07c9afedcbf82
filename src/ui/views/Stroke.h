#pragma once
#include "engine/ui/canvas/UiMesh.h"

namespace game {

struct StrokePoint {
    engine::Vector2 place;
    engine::Color color;
};

/// Adds a line through the points, with smooth edges and filled bends. The width is in units.
void AddStroke(engine::UiMesh& mesh, std::span<const StrokePoint> points, float width);
/// Adds a line of one colour through the points, with smooth edges and filled bends. The width is in units.
void AddStroke(engine::UiMesh& mesh, std::span<const engine::Vector2> points, float width, const engine::Color& color);

}
