/*
 * Steers a fish by a random walk, and every five seconds checks its course against its zone. If
 * there is no zone yet, that check draws one instead, which first takes effect at the next check.
 */
#include "creatures/brain/CreatureWander.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/fish/Creature.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

static constexpr float SecondsBetweenZoneChecks = 5;

Vector3 CreatureWander::Wander(float dt) {
    auto way = walk_.Next(brain_.GetHeading(), dt);
    zoneTimer_ -= dt;
    if (zoneTimer_ > 0) return way;

    zoneTimer_ = SecondsBetweenZoneChecks;
    if (interestPoint_) return KeepToZone(way);
    DrawInterestPoint();
    return way;
}

Vector3 CreatureWander::KeepToZone(const Vector3& direction) {
    auto mouth = brain_.GetCreature().Body().GetMouthPosition();
    if (interestPoint_->IntersectsRay(mouth, direction)) return direction;
    auto inwards = interestPoint_->OffsetTo(mouth).Normalized();
    // At zero offset there is no way in to follow, so the course stays.
    if (inwards == Vector3::zero) return direction;
    // The walk itself must turn too, or its next step would lead back to the old course.
    walk_.Aim(inwards);
    return inwards;
}

void CreatureWander::SetWanderAngles(const Vector3& direction) { walk_.Restart(direction, 0.5f); }
void CreatureWander::SetWanderAnglesFromHeading() { SetWanderAngles(brain_.GetHeading()); }

void CreatureWander::EnsureInterestPoint() {
    auto host = brain_.GetCreature().GetHost();
    // A host that doesn't have zones kept gets a new draw in each call.
    if (host && !(interestPoint_ && host->KeepsInterestPoints())) DrawInterestPoint();
}

void CreatureWander::DrawInterestPoint() { interestPoint_ = brain_.GetHost().Interests().RandomInterestPoint(InterestKind::RoamingZone); }

Vector3 CreatureWander::DirectionToFocus() const { return (focusPoint - brain_.GetCreature().Body().GetMouthPosition()).Normalized(); }

}
