#pragma once
#include "engine/ui/canvas/MeshEffect.h"

namespace game {

/// A soft, long shadow below a text or an image: copies of the graphic that move away from it and grow. Together they are as dark as the colour.
class UiLongShadow final : public engine::MeshEffect {
public:
    void SetColor(const engine::Color& color) { Change(color_, color); }
    /// How far the shadow reaches, to the right and up, in the graphic's units.
    void SetDistance(const engine::Vector2& distance) { Change(distance_, distance); }
    void SetCopies(int copies) { Change(copies_, copies); }
    /// How much larger the shadow is at its far end, in percent.
    void SetGrowth(const engine::Vector2& growth) { Change(growth_, growth); }

    void ModifyMesh(engine::UiMesh& mesh) override;

private:
    template <class T> void Change(T& present, const T& value) {
        present = value;
        SetGraphicDirty();
    }

    engine::Color color_{0, 0, 0, 0.5f};
    engine::Vector2 distance_{1, -1};
    int copies_ = 5;
    engine::Vector2 growth_{1, 1};
};

}
