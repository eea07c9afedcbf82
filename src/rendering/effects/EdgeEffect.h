#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Material;
}

namespace game {

/// Smooths the edges in the image of the camera on the same object. Where the processor draws, that costs a small part of what several
/// samples for each pixel do. Add it before the other effects.
class EdgeEffect final : public engine::Component {
public:
    EdgeEffect();
    ~EdgeEffect() override;

    void OnRenderImage(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    Ref<engine::Material> material_;
};

}
