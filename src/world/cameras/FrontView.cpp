#include "world/cameras/FrontView.h"

namespace game {

using namespace engine;

namespace {

constexpr float MarginBelowSurface = 1;
constexpr float MarginAboveFloor = 2;
constexpr float ClosestToPane = 10;

float Limit(float value, float min, float max) { return min > value ? min : std::min(value, max); }

}

void FrontView::Fit(const Bounds& volume, float surfaceHeight, const Vector2& spread) {
    auto max = volume.Max();
    max.y = surfaceHeight - MarginBelowSurface;
    box_ = Bounds::FromMinMax(volume.Min() + Vector3::up * MarginAboveFloor, max);

    auto paneZ = box_.Min().z;
    zoomedOutZ_ = paneZ - std::min(box_.extents.x / spread.x, box_.extents.y / spread.y);
    zoomedInZ_ = std::max(zoomedOutZ_, paneZ - ClosestToPane);
    position_ = ZoomedOutPosition();
    zoom_ = 0;
}

void FrontView::SetZoom(float zoom) {
    zoom_ = Mathf::Clamp01(zoom);
    position_.z = Mathf::Lerp(zoomedOutZ_, zoomedInZ_, zoom_);
}

void FrontView::ComputeLimits(const Vector2& spread) {
    auto seen = spread * (box_.Min().z - position_.z);
    min_ = Vector2(box_.Min()) + seen;
    max_ = Vector2(box_.Max()) - seen;
}

void FrontView::MoveTo(const Vector2& place) {
    position_.x = Limit(place.x, min_.x, max_.x);
    position_.y = Limit(place.y, min_.y, max_.y);
}

}
