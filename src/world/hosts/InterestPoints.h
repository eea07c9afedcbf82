#pragma once
#include "base/Map.h"
#include "world/hosts/InterestPoint.h"
#include <span>
#include <vector>

namespace game {

/// The places in a host that creatures pick as targets, by kind.
class InterestPoints {
public:
    /// Adds the point under each of its kinds.
    void RegisterInterestPoint(const Ref<InterestPoint>& point);
    /// A point that is added twice is picked twice as often.
    void AddInterestPoint(const Ref<InterestPoint>& point, InterestKind kind) { points_.GetOrAdd(kind).push_back(point); }
    void RemoveInterestPoints(std::span<const Ref<InterestPoint>> removed, InterestKind kind);
    void RemoveInterestKind(InterestKind kind) { points_.Remove(kind); }
    void ClearInterestPoints() { points_.Clear(); }

    /// `kind` is a single kind. Both return nothing when there is no point of it.
    Ref<InterestPoint> RandomInterestPoint(InterestKind kind) const;
    std::optional<engine::Vector3> RandomInterestPosition(InterestKind kind) const;

private:
    Map<InterestKind, std::vector<Ref<InterestPoint>>> points_;   ///< no list is empty
};

}
