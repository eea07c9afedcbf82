#include "creatures/brain/tasks/ClingTask.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/brain/tasks/TaskTable.h"
#include "creatures/fish/Creature.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

/// An acceleration. If the head were pulled harder than the segments, the fish would twitch.
static constexpr float Pull = 100;

ClingTask::ClingTask(CreatureBrain& brain, const Vector3& point, const Vector3& normal)
    : CreatureTask(brain, TaskTable::Cling), point_(point), normal_(normal), reach_(creature_.Measures().CurrentSize() * 0.2f) {
    SetSpeedAndAgility(brain.GetSpeed());
    // A fish that reached a wall upright would count as rolled away at once.
    demands_.up = normal;
}

void ClingTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    auto way = point_ - creature_.Body().GetMouthPosition();
    HeadAlong(way);
    if (timeLeft_ < 0) return;

    if (way.Magnitude() > reach_) {
        if (attached_) Finish();
        return;
    }
    if (!attached_) Attach();
    Hold(way, dt);
    if (Vector3::Dot(normal_, creature_.GetTransform().Up()) < 0.5f) Finish();
}

void ClingTask::Attach() {
    attached_ = true;
    timeLeft_ = Random::Range(10.0f, 30.0f);
    SetSpeedAndAgility(0.01f);
    demands_.ignoresFacing = true;
    // The trail of a head that stays in one place would fold the body up.
    demands_.followsTrail = false;
    creature_.Body().Chain().StopMotion();
    creature_.Body().Chain().SetHeavyDrag(true);
}

void ClingTask::Hold(const Vector3& way, float dt) {
    grip_ = std::min(grip_ + dt, 1.0f);
    HeadAlong(Vector3::ProjectOnPlane(creature_.GetForward(), normal_));
    demands_.mouthPulse = 0.5f + 0.5f * std::sin(5 * Time::Now());

    auto distance = way.Magnitude();
    auto toPoint = distance > 0.001f ? way / distance : -normal_;
    auto& chain = creature_.Body().Chain();
    chain.GetRootBody()->AddForce(Vector3::Slerp(-normal_, toPoint, Mathf::Clamp01(distance)) * grip_ * Pull, ForceMode::Acceleration);
    chain.AddForceToSegments(toPoint * grip_ * Pull, ForceMode::Acceleration);
}

void ClingTask::End() {
    // The rigid bodies of a destroyed fish may be gone.
    if (!Alive(&creature_)) return;
    creature_.Body().Chain().SetHeavyDrag(false);
    CreatureTask::End();
    creature_.Body().ResyncTrail();
}

}
