#pragma once
#include "ui/kit/Box.h"

namespace game {

/// Darkens and blurs the scene at the left edge of the screen, and melts into it, so that texts can stand on the scene itself.
class EdgeShade final : public engine::Graphic {
public:
    static Ref<EdgeShade> AddTo(const Box& screen, float width);
    void OnPopulateMesh(engine::UiMesh& mesh) override;
};

}
