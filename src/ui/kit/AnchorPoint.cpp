#include "ui/kit/AnchorPoint.h"
#include "engine/scene/GameObject.h"

namespace game {

using namespace engine;

Vector2 AnchorPoint::PlaceRect(const Transform& view, RectTransform& rect, const Vector2& extent) const {
    auto& parent = *rect.GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>();
    auto area = parent.GetRect();
    auto pivot = rect.Pivot();
    auto place = parent.ToLocal(Vector2(view.TransformPoint({x, y, 0})));
    // a rectangle that is larger than its parent begins at the upper left
    place.x = std::max(std::min(place.x, area.XMax() - (1 - pivot.x) * extent.x), area.x + pivot.x * extent.x);
    place.y = std::min(std::max(place.y, area.y + pivot.y * extent.y), area.YMax() - (1 - pivot.y) * extent.y);
    rect.GetTransform().SetLocalPosition({place.x, place.y, 0});
    return place;
}

}
