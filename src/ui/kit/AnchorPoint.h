#pragma once
#include "engine/ui/layout/RectTransform.h"

namespace game {

/// The place beside a view where a list or a hint opens, relative to the view's pivot.
struct AnchorPoint {
    float x = 0;
    float y = 0;

    /// Moves the rectangle, which is as large as `extent`, there, but keeps it within its parent. Returns its new local position.
    engine::Vector2 PlaceRect(const engine::Transform& view, engine::RectTransform& rect, const engine::Vector2& extent) const;
};

}
