/*
 * Builds a load of loose stones and a jointed chain in the air, and leaves it to the physics to
 * bring them down. The start and each new press of D lead to Drop, which destroys the former load
 * and builds another. All parts are children of load_, so destroying that one object clears them
 * together, and it must exist before the chain or a stone is made.
 */
#include "player/demos/seabed/Dropper.h"
#include "engine/input/Input.h"
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "player/demos/seabed/Scenery.h"
#include "player/demos/seabed/SeabedShapes.h"
#include <cmath>

namespace game {

using namespace engine;
using SeabedShapes::LinkPitch;

/// Between the heights of two stones. Most gaps are narrow and few are wide, so that the stones land as if they were spilt.
constexpr float WidestGap = 5;

// Sets no mass: DropStone does so afterwards, while the links keep what a new body has.
static Ref<Rigidbody> AddSinkingBody(GameObject& object) {
    auto body = object.AddComponent<Rigidbody>();
    body->SetDrag(1.4f);
    body->SetAngularDrag(2);
    body->SetSleepThreshold(0.02f);
    body->SetInterpolation(RigidbodyInterpolation::Interpolate);
    return body;
}

static void JoinLink(GameObject& link, const Ref<Rigidbody>& previous) {
    constexpr auto Limited = ConfigurableJointMotion::Limited;
    auto joint = link.AddComponent<ConfigurableJoint>();
    // The left end of the link, where the previous one stops, since DropChain centres each link on
    // its span. The link may twist by 10 degrees about its length and bend by 55 either way.
    joint->SetAnchor(Vector3::left * LinkPitch / 2);
    joint->SetConnectedBody(previous);
    joint->SetAngularMotion(Limited, Limited, Limited);
    joint->SetAngularXLimits(-10, 10);
    joint->SetAngularYLimit(55);
    joint->SetAngularZLimit(55);
}

void Dropper::Update() {
    auto keyIsHeld = Input::GetKey(KeyCode::D);
    // Only the change from released to held counts, so holding the key down drops one load.
    if (keyIsHeld && !keyWasHeld_) Drop();
    keyWasHeld_ = keyIsHeld;
}

void Dropper::Drop() {
    if (load_) Destroy(load_);
    load_ = New<GameObject>("Load");
    DropChain();
    auto height = 14.0f;
    for (int i = 0; i < Stones; ++i) {
        DropStone(i, height);
        // Squaring makes small gaps common: a random value of 0.5 gives 1.25, and only values near
        // 1 come close to 5.
        height += WidestGap * std::pow(Random::Value(), 2.0f);
    }
}

void Dropper::DropStone(int index, float height) {
    constexpr float GoldenAngle = 137.5f;
    // Each stone turns 137.5 degrees on from the last and lies further out, from 0.71 to 3.24 for
    // the eleven, so stones that follow each other fall on different sides.
    auto place = Quaternion::Euler(0, GoldenAngle * index, 0) * Vector3::right * std::sqrt(index + 0.5f);
    auto radius = Random::Range(0.2f, 0.5f);
    auto stone = Scenery::AddStone({2.0f + 0.9f * place.x, height, 0.6f + 0.75f * place.z}, radius, Scenery::PebbleColor(index));
    stone->GetTransform().SetParent(&load_->GetTransform());
    auto body = AddSinkingBody(*stone);
    body->SetMass(20 * radius);
    body->SetAngularVelocity(Vector3::up * Random::Range(-6.0f, 6.0f));
    // Small stones sound higher: a radius of 0.2 gives pitch 2.25, and 0.5 gives 0.9.
    stone->AddComponent<Knocker>(knock_, 0.45f / radius, 0.7f);
}

/// The chain starts as a rising S above the nearest boulder, so that its links rattle down in turn.
void Dropper::DropChain() {
    auto renderer = load_->AddComponent<SkinnedMeshRenderer>();
    renderer->sharedMesh = SeabedShapes::Chain(Links);
    renderer->SetSharedMaterial(Scenery::Painted({0.66f, 0.38f, 0.22f}, 0.6f));
    // Fixed at the size of the sand, because the links travel while the object that holds the
    // renderer stays where it is.
    renderer->SetLocalBounds({Vector3::zero, Vector3::one * SeabedShapes::SandSide});

    Vector3 end(-4.0f, 9, 2.6f);
    auto rust = New<PhysicMaterial>(3.0f);
    Ref<Rigidbody> previous;
    for (int i = 0; i < Links; ++i) {
        // The yaw swings between 0 and 80 degrees and changes by less than 12 from link to link,
        // well within the 55 that the joints allow. The constant 12 makes the chain rise.
        auto heading = Quaternion::Euler(0, 40 + 40 * std::sin(i * 0.3f - 0.3f), 12);
        auto span = heading * Vector3::right * LinkPitch;
        auto link = New<GameObject>("Link", &load_->GetTransform());
        link->GetTransform().SetPositionAndRotation(end + span / 2, heading);
        end += span;
        // The bones are added in the order of the links, one for each of the Links that the mesh
        // was made with.
        renderer->bones.emplace_back(&link->GetTransform());

        auto box = link->AddComponent<BoxCollider>();   // a round one would roll off the boulder
        box->SetSize({LinkPitch, 0.16f, 0.24f});
        box->sharedMaterial = rust;
        auto body = AddSinkingBody(*link);
        if (previous) JoinLink(*link, previous);
        previous = body;
        link->AddComponent<Knocker>(knock_, Random::Range(4.0f, 6.0f), 0.15f);
    }
}

}
