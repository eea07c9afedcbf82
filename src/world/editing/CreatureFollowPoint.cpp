#include "world/editing/CreatureFollowPoint.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/DebugLines.h"
#include "world/WorldManager.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

constexpr float RadiansPerSecond = 3;
constexpr float ArrivalDistance = 0.01f;
constexpr Color TargetColour{0, 1, 0, 1};
constexpr Color OwnColour{1, 0.92156863f, 0.015686275f, 1};

Ref<ISceneCreature> RandomCreatureOf(const Ref<SceneHost>& host) { return Alive(host) ? host->Contents().RandomCreature() : nullptr; }

/// Draws the edges of a cube of size 2.
void DrawCube(const Vector3& centre, const Color& colour) {
    constexpr Vector3 Axes[] = {Vector3::right, Vector3::up, Vector3::forward};
    for (int axis = 0; axis < 3; ++axis) {
        auto& second = Axes[(axis + 1) % 3];
        auto& third = Axes[(axis + 2) % 3];
        for (auto edge : {second + third, second - third, third - second, -second - third})
            DebugLines::Draw({centre + edge - Axes[axis], centre + edge + Axes[axis], colour});
    }
}

}

Ref<CreatureFollowPoint> CreatureFollowPoint::Create(WorldManager& world) {
    return New<GameObject>("Follow point", &world.GetTransform())->AddComponent<CreatureFollowPoint>(world);
}

void CreatureFollowPoint::SetHost(const Ref<SceneHost>& host) {
    host_ = host;
    auto creature = RandomCreatureOf(host);
    target_ = Alive(creature) ? &creature->GetTransform() : nullptr;
    GetTransform().SetPosition(Vector3::zero);
    RestartTimer();
    isActive = false;
}

void CreatureFollowPoint::SetTarget(const Ref<Transform>& target) {
    target_ = target;
    if (!Alive(target)) return;
    GetTransform().SetPosition(target->Position());
    RestartTimer();
}

void CreatureFollowPoint::RestartTimer() { retargetTimer_ = Random::Range(10.0f, 20.0f); }

void CreatureFollowPoint::Update() {
    if (!isActive || !Alive(target_) || world_.Options().Values().paused) return;
    auto seconds = Time::DeltaTime();
    SwimTowards(target_->Position(), seconds);

    retargetTimer_ -= seconds;
    if (retargetTimer_ > 0) return;
    RestartTimer();
    if (auto creature = RandomCreatureOf(host_.Lock()); Alive(creature)) target_ = &creature->GetMidTransform();
}

void CreatureFollowPoint::SwimTowards(const Vector3& point, float seconds) {
    auto position = GetTransform().Position();
    if (Vector3::Distance(point, position) <= ArrivalDistance) return;
    auto direction = (point - position).Normalized();
    velocity_ = Vector3::RotateTowards(velocity_, direction, RadiansPerSecond * seconds, 1);
    GetTransform().SetPosition(position + velocity_ * (std::max(Vector3::Dot(direction, velocity_), 0.0f) * seconds * speed));
}

void CreatureFollowPoint::OnDrawGizmos() const {
    if (Alive(target_)) DrawCube(target_->Position(), TargetColour);
    auto position = GetTransform().Position();
    DrawCube(position, OwnColour);
    DebugLines::Draw({position, position + velocity_ * 3, OwnColour});
}

}
