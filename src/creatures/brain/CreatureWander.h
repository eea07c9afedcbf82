#pragma once
#include "base/Ref.h"
#include "creatures/brain/RandomWalk.h"

namespace game {

class CreatureBrain;
class InterestPoint;

/// The random walk of a fish that has nothing else to do. It keeps to one of the host's roaming zones, if there are any.
class CreatureWander {
public:
    explicit CreatureWander(CreatureBrain& brain) : brain_(brain) {}

    /// Advances the walk, and returns a unit direction.
    engine::Vector3 Wander(float dt);
    /// Continues the walk in this unit direction, but no steeper than 0.8 radians.
    void SetWanderAngles(const engine::Vector3& direction);
    void SetWanderAnglesFromHeading();

    /// The zone in which it wanders; may be empty.
    const Ref<InterestPoint>& GetInterestPoint() const { return interestPoint_; }
    void SetInterestPoint(const Ref<InterestPoint>& zone) { interestPoint_ = zone; }
    /// Draws a zone. The present one stays if the host is gone, or has creatures keep theirs.
    void EnsureInterestPoint();
    void ClearInterestPoint() { interestPoint_ = {}; }

    /// The direction from the mouth to `focusPoint`.
    engine::Vector3 DirectionToFocus() const;
    engine::Vector3 focusPoint;

private:
    void DrawInterestPoint();
    /// Returns the direction itself unless it misses the zone; then one that leads into it.
    engine::Vector3 KeepToZone(const engine::Vector3& direction);

    CreatureBrain& brain_;
    RandomWalk walk_;
    float zoneTimer_ = 0;
    Ref<InterestPoint> interestPoint_;
};

}
