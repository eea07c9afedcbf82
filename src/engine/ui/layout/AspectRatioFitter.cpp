/*
 * Sizes a rectangle to the largest one of a fixed ratio inside its parent's, and changes nothing
 * where either object has no rectangle.
 */
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/layout/RectTransform.h"

namespace engine {

void AspectRatioFitter::SetRatio(float ratio) {
    if (!std::isfinite(ratio) || ratio <= 0) return;
    ratio_ = ratio;
    Fit();
}

void AspectRatioFitter::Fit() {
    auto parent = GetTransform().Parent();
    auto area = parent ? parent->GetGameObject().GetComponent<RectTransform>() : nullptr;
    auto rect = GetGameObject().GetComponent<RectTransform>();
    if (!area || !rect) return;
    auto room = area->GetRect().Size();
    // A room of 200 by 100 at ratio 1 gives min(200, 100 * 1) = 100.
    auto width = std::min(room.x, room.y * ratio_);
    Vector2 size(width, width / ratio_);
    if (rect->GetRect().Size() != size) rect->SetSize(size);
}

}
