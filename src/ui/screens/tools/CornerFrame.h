#pragma once
#include "engine/ui/canvas/Graphic.h"

namespace game {

/// Draws only the four corners of a rounded frame.
class CornerFrame final : public engine::Graphic {
public:
    void OnPopulateMesh(engine::UiMesh& mesh) override;
};

}
