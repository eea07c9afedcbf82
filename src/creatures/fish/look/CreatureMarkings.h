#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/math/Vector.h"
#include <span>

namespace game {

/// A sprite of the `StampCatalog`, placed on a fish's side view.
struct MarkingStamp {
    std::uint16_t spriteId = 0;
    engine::Vector2 position = {};   ///< 0 to 1
    float size = 1;
    float angle = 0;   ///< degrees
    bool mirrorX = false;
    bool mirrorY = false;

    bool operator==(const MarkingStamp&) const = default;
};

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
