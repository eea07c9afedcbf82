#pragma once
#include "engine/physics/ConfigurableJoint.h"
#include "engine/scene/GameObject.h"

/// What the segments, bones and fin chains of a fish are made of.
namespace game::BodyObjects {

/// Returns the transform of a new object on its parent's layer.
Ref<engine::Transform> AddChild(std::string name, engine::Transform& parent, const engine::Vector3& localPosition = {});
/// Adds a weightless, interpolated body.
Ref<engine::Rigidbody> AddRigidbody(engine::GameObject& object, float mass, float drag, float angularDrag);
/// Adds a projected ball joint that pins the object's origin to `connectedAnchor`, which is local to the connected body.
Ref<engine::ConfigurableJoint> AddJoint(engine::GameObject& object, const Ref<engine::Rigidbody>& connected,
                                        const engine::Vector3& connectedAnchor);

}
