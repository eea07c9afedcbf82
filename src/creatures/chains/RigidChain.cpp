/*
 * Lays out a head and a row of equally heavy links along z and hands each to the chain builder,
 * which appends it to one list. A spawner creates such chains at its start, and a separate driver
 * turns a single body with a smoothed torque.
 */
#include "creatures/chains/RigidChain.h"
#include "creatures/fish/body/BodyObjects.h"

namespace game {

using namespace engine;

static constexpr LinkFacts PlainLink{
    .drag = 1, .angularDrag = 20, .interpolation = RigidbodyInterpolation::Extrapolate, .maxAngularVelocity = 1000};

void RigidChain::Build(const Settings& settings) {
    auto count = std::max(settings.linkCount, 2);
    // The head takes a share too: a total of 5 over 5 links gives 5/6 each.
    auto mass = settings.totalMass / float(count + 1);
    // From 1 to 4, 5 links have 4 gaps of 0.75.
    auto spacing = (settings.end - settings.start) / float(count - 1);
    auto add = [&](const char* name, float place) {
        auto object = BodyObjects::AddChild(name, GetTransform(), {0, 0, place});
        ChainBuilder::AppendLink(links_, object->GetGameObject(), mass, PlainLink);
    };
    add("Head", settings.start);
    for (int index = 0; index < count; ++index) add("Link", settings.start + spacing * float(index));
}

void RigidChainSpawner::Start() {
    for (int index = 0; index < chainCount; ++index) New<GameObject>("Chain")->AddComponent<RigidChain>()->Build(settings);
}

TorqueDriver::TorqueDriver(Ref<Rigidbody> body) : body_(std::move(body)) { body_->SetMaxAngularVelocity(1000); }

void TorqueDriver::Apply(float torque) {
    // Each call closes a tenth of the gap: a command of 10 gives 1, then 1.9, then 2.71.
    smoothedTorque_ += (torque - smoothedTorque_) * 0.1f;
    body_->AddRelativeTorque(Vector3::up * smoothedTorque_, ForceMode::Acceleration);
}

}
