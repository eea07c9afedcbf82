#pragma once
#include "engine/physics/ConfigurableJoint.h"
#include "engine/scene/Prefab.h"

namespace game {

/// One rigid body of a jointed chain.
struct ChainLink {
    Ref<engine::Transform> transform;
    Ref<engine::Rigidbody> body;
    Ref<engine::ConfigurableJoint> joint;   ///< to the link before it; the head may have none
};

/// What all links of one kind of chain have in common.
struct LinkFacts {
    float drag = 0;
    float angularDrag = 0;
    engine::RigidbodyInterpolation interpolation = engine::RigidbodyInterpolation::Interpolate;
    float maxLinearVelocity = 1e6f;
    float maxAngularVelocity = 7;
    float maxDepenetrationVelocity = 10;

    // How the joint to the link before it turns.
    engine::Vector3 axis = engine::Vector3::right;
    engine::Vector3 secondaryAxis = engine::Vector3::up;
    engine::ConfigurableJointMotion angularX = engine::ConfigurableJointMotion::Free;
    engine::ConfigurableJointMotion angularY = engine::ConfigurableJointMotion::Free;
    engine::ConfigurableJointMotion angularZ = engine::ConfigurableJointMotion::Free;
    float yLimit = 0;   ///< degrees to either side, where that motion is limited
    engine::JointProjectionMode projection = engine::JointProjectionMode::None;
};

/// Builds jointed chains from bodies that float in the water. A chain is laid out first, since a joint keeps the pose in which it is made.
namespace ChainBuilder {

/// Turns an object into a link, joined to the previous body if there is one.
ChainLink MakeLink(engine::GameObject& object, float mass, const LinkFacts& facts, const Ref<engine::Rigidbody>& previous = {});
/// Turns an object into a link at the end of a chain.
void AppendLink(std::vector<ChainLink>& chain, engine::GameObject& object, float mass, const LinkFacts& facts);
/// Pins the object's origin to its present place on the connected body.
Ref<engine::ConfigurableJoint> Join(engine::GameObject& object, const Ref<engine::Rigidbody>& connected, const LinkFacts& facts);

/// Adds an object on the parent's layer that lies straight along the world's axes, whatever the parent's pose and size.
Ref<engine::Transform> AddStraight(std::string name, engine::Transform& parent, const engine::Vector3& worldPosition);
/// Returns the width of an eel of that length at one of its links: greatest a quarter of the way back.
float EelWidth(int index, int count, float length);
/// Adds a copy of a visual, which is a unit long, high and wide, that reaches from the link towards the tail. The size is in world units.
void AddVisual(const ChainLink& link, const engine::Prefab& visual, const engine::Vector3& size);

}

}
