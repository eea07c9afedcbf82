#include "editing/CreatureFollowPoint.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/DebugLines.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

constexpr float RadiansPerSecond = 3;
constexpr float ArrivalDistance = 0.01f;
constexpr Color TargetColour{0, 1, 0, 1};
constexpr Color OwnColour{1, 0.92156863f, 0.015686275f, 1};

Ref<ISceneCreature> RandomCreatureOf(const Ref<SceneHost>& host) { return Alive(host) ? host->Contents().RandomCreature() : nullptr; }

}

Ref<CreatureFollowPoint> CreatureFollowPoint::Create(WorldManager& world) {
    return New<GameObject>("Follow point", &world.GetTransform())->AddComponent<CreatureFollowPoint>(world);
}

void CreatureFollowPoint::SetHost(const Ref<SceneHost>& host) {
    host_ = host;
    auto creature = RandomCreatureOf(host);
    target_ = Alive(creature) ? &creature->GetTransform() : nullptr;
    GetTransform().SetPosition(Vector3::zero);
    retargetTimer_.reset();
    isActive = false;
}

void CreatureFollowPoint::SetTarget(const Ref<Transform>& target) {
    target_ = target;
    if (!Alive(target)) return;
    GetTransform().SetPosition(target->Position());
    retargetTimer_.reset();
}

void CreatureFollowPoint::Update() {
    if (!isActive || !Alive(target_) || world_.Options().Values().paused) return;
    auto seconds = Time::DeltaTime();
    SwimTowards(target_->Position(), seconds);

    if (!retargetTimer_) retargetTimer_ = Random::Range(10.0f, 20.0f);
    *retargetTimer_ -= seconds;
    if (*retargetTimer_ > 0) return;
    retargetTimer_.reset();
    if (auto creature = RandomCreatureOf(host_.Lock()); Alive(creature)) target_ = &creature->MidTransform();
}

void CreatureFollowPoint::SwimTowards(const Vector3& point, float seconds) {
    auto position = GetTransform().Position();
    if (Vector3::Distance(point, position) <= ArrivalDistance) return;
    auto direction = (point - position).Normalized();
    velocity_ = Vector3::RotateTowards(velocity_, direction, RadiansPerSecond * seconds, 1);
    GetTransform().SetPosition(position + velocity_ * (std::max(Vector3::Dot(direction, velocity_), 0.0f) * seconds * speed));
}

void CreatureFollowPoint::OnDrawGizmos() const {
    if (Alive(target_)) DebugLines::DrawBox(target_->Position(), Vector3::one, TargetColour);
    auto position = GetTransform().Position();
    DebugLines::DrawBox(position, Vector3::one, OwnColour);
    DebugLines::Draw({position, position + velocity_ * 3, OwnColour});
}

}
