#pragma once
#include "engine/view/Renderer.h"

namespace engine {

/// Gives a renderer copies of its materials, so that changing them shows on no other object.
class MaterialInstances final : public Component {
public:
    /// Replaces each of the renderer's materials by a copy, unless it is such a copy already, and returns them.
    static const std::vector<Ref<Material>>& Of(Renderer& renderer);

private:
    std::vector<Ref<Material>> copies_;
};

}
