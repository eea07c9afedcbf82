#pragma once
#include "engine/ui/canvas/UiMesh.h"

namespace game {

/// Adds a line through the points, with smooth edges. The width is in units.
void AddStroke(engine::UiMesh& mesh, std::span<const engine::Vector2> points, float width, const engine::Color& color);

}
