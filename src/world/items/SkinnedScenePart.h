#pragma once
#include "world/items/DressablePart.h"

namespace engine {
class SkinnedMeshRenderer;
}

namespace game {

/// Base of the items that bones move. It has a skinned renderer in place of the mesh filter and renderer, and no body of its own.
class SkinnedScenePart : public DressablePart {
public:
    /// Ignores `motion`.
    void Initialize(SceneHost& host, PartMotion motion) override;
    const Ref<engine::SkinnedMeshRenderer>& GetSkinnedRenderer() const { return skinnedRenderer_; }
    std::optional<int> VertexCount() const override;
    void Release() override;

protected:
    engine::Renderer& GetRenderer() const override;

    Ref<engine::SkinnedMeshRenderer> skinnedRenderer_;
};

}
