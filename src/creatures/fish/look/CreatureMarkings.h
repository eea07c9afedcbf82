#pragma once
#include "creatures/fish/look/MarkingStamp.h"
#include "engine/assets/RenderTexture.h"
#include <span>

namespace game {

/// The stamps that one fish wears over its skin, painted into a texture of its own.
class CreatureMarkings {
public:
    /// Empty while it wears none.
    const Ref<engine::RenderTexture>& GetTexture() const { return texture_; }
    /// Replaces what was painted. The texture gets the size of `skin`; `aspect` is the design's. Unknown stamps are skipped.
    void Paint(std::span<const MarkingStamp> stamps, const engine::Texture& skin, float aspect);
    void Clear();

private:
    Ref<engine::RenderTexture> texture_;
};

}
