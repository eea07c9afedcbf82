/*
 * Keeps interest points in one list per kind and draws from them at random. A point of several
 * kinds stands in several lists, and removal by one kind leaves the others as they are.
 */
#include "world/hosts/InterestPoints.h"
#include "engine/scene/Random.h"

namespace game {

using namespace engine;

void InterestPoints::RegisterInterestPoint(const Ref<InterestPoint>& point) {
    // A point with kinds 1 and 8 has the value 9 and enters two lists.
    for (auto kind : {InterestKind::RoamingZone, InterestKind::Unused, InterestKind::DressingSpot, InterestKind::SmallFishZone})
        if (point->HasKind(kind)) AddInterestPoint(point, kind);
}

void InterestPoints::RemoveInterestPoints(std::span<const Ref<InterestPoint>> removed, InterestKind kind) {
    auto points = points_.TryGetValue(kind);
    if (!points) return;
    for (auto& point : removed) std::erase(*points, point);
    // The random pick indexes a list without checking whether it is empty, so an emptied one has
    // to go.
    if (points->empty()) points_.Remove(kind);
}

Ref<InterestPoint> InterestPoints::RandomInterestPoint(InterestKind kind) const {
    auto points = points_.TryGetValue(kind);
    if (!points) return {};
    return (*points)[std::size_t(Random::Range(0, int(points->size())))];
}

std::optional<Vector3> InterestPoints::RandomInterestPosition(InterestKind kind) const {
    auto point = RandomInterestPoint(kind);
    if (!point) return {};
    return point->GetPosition();
}

}
