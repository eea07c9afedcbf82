#include "world/hosts/FlowSource.h"

namespace game {

using namespace engine;

FlowSource::FlowSource(const Vector3& origin, const Vector3& direction, float level, float radius, float length)
    : origin_(origin),
      direction_(direction.Normalized()),
      strength_(Mathf::Lerp(1, 10, level)),
      length_(std::max(length, 0.0f)),
      radius_(radius) {}

Vector3 FlowSource::Evaluate(const Vector3& point, float margin) const {
    auto offset = point - origin_;
    auto distance = offset.Magnitude();
    if (distance >= length_) return {};

    auto progress = distance / length_;
    auto reach = radius_ * progress + radius_ + margin;
    auto offAxis = Vector3::Cross(direction_, offset).Magnitude();
    if (offAxis >= reach) return {};

    auto velocity = direction_ * strength_ * (1 - progress);
    if (offAxis < radius_ + margin) return velocity;
    return velocity * (1 - (offAxis - radius_) / (reach - radius_));
}

}
