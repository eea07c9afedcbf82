/*
 * Answers geometric questions about box and sphere regions: a random position inside, the nearest
 * point of a sphere, and whether a ray hits.
 */
#include "world/hosts/InterestPoint.h"
#include "core/values/VectorMath.h"
#include "engine/scene/Random.h"
#include "geometry/RayBox.h"

namespace game {

using namespace engine;

Vector3 BoxInterestPoint::GetPosition() const { return Random::InsideBounds(bounds_); }

bool BoxInterestPoint::IntersectsRay(const Vector3& origin, const Vector3& direction) const {
    return EntryDistance(Ray(origin, direction), bounds_).has_value();
}

Vector3 SphereInterestPoint::ClosestPoint(const Vector3& point) const {
    auto distance = Vector3::Distance(point, centre_);
    // A point outside is pulled back along its line to the centre: with radius 2 and distance 4,
    // its offset is halved. A point at the centre takes the first branch, which avoids a division
    // by zero.
    return distance <= radius_ ? point : centre_ + (point - centre_) * radius_ / distance;
}

Vector3 SphereInterestPoint::GetPosition() const {
    auto direction = Random::OnUnitSphere();
    return centre_ + direction * radius_ * Random::Value();
}

bool SphereInterestPoint::IntersectsRay(const Vector3& origin, const Vector3& direction) const {
    // Tests the point of the segment that is nearest to the centre.
    return Contains(origin) || Contains(ClosestPointOnSegment(origin, origin + direction * 10000, centre_));
}

}
