#pragma once
#include "engine/assets/Texture2D.h"

namespace game {

enum class StampAnchor : std::int32_t { BottomRight, TopRight, BottomLeft, TopLeft, Center };

/// Puts a small image, such as a badge, onto a larger one.
namespace TextureStamp {

/// Returns the stamp's area in the target's pixels. Scale and margin are fractions of the target's height. A stamp that is larger than the
/// target lies partly outside.
engine::RectInt Place(const engine::Texture& target, const engine::Texture& stamp, StampAnchor anchor, float scale, float margin);
/// Returns a copy with the stamp, blended by its alpha, and destroys the target. Parts that lie outside are cut off.
/// If the pixels of either can't be read, this logs a warning and returns the target itself.
Ref<engine::Texture2D> Overlay(const Ref<engine::Texture2D>& target, const engine::Texture2D& stamp, const engine::RectInt& area);
/// Both in one.
Ref<engine::Texture2D> Stamp(const Ref<engine::Texture2D>& target, const engine::Texture2D& stamp, StampAnchor anchor, float scale,
                             float margin);

}

}
