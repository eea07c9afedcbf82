#pragma once
#include "engine/ui/canvas/Graphic.h"
#include "tank/shape/TankShape.h"

namespace game {

/// Draws a tank with the proportions of a box, with ground and water in it, seen from the front and a little from above.
class BoxSketch final : public engine::Graphic {
public:
    void Show(const BoxDimensions& box);
    void OnPopulateMesh(engine::UiMesh& mesh) override;

private:
    BoxDimensions box_;
};

}
