/*
 * Creates the objects, bodies and joints that a fish is put together from, with the same basic
 * settings for each. A joint needs a rigid body on its own object, so AddRigidbody comes before
 * AddJoint.
 */
#include "creatures/fish/body/BodyObjects.h"

namespace game::BodyObjects {

using namespace engine;

Ref<Transform> AddChild(std::string name, Transform& parent, const Vector3& localPosition) {
    auto object = New<GameObject>(std::move(name), &parent);
    // Physics queries choose by layer, so a child on another layer would be missed by those that
    // look for its parent.
    object->SetLayer(parent.GetGameObject().Layer());
    object->GetTransform().SetLocalPosition(localPosition);
    return &object->GetTransform();
}

Ref<Rigidbody> AddRigidbody(GameObject& object, float mass, float drag, float angularDrag) {
    auto body = object.AddComponent<Rigidbody>();
    body->SetUseGravity(false);
    body->SetMass(mass);
    body->SetDrag(drag);
    body->SetAngularDrag(angularDrag);
    body->SetInterpolation(RigidbodyInterpolation::Interpolate);
    body->SetMaxAngularVelocity(1000);
    body->SetMaxDepenetrationVelocity(200);
    return body;
}

Ref<ConfigurableJoint> AddJoint(GameObject& object, const Ref<Rigidbody>& connected, const Vector3& connectedAnchor) {
    auto joint = object.AddComponent<ConfigurableJoint>();
    // Otherwise the engine would work out the connected anchor itself and the one given below
    // would not count.
    joint->SetAutoConfigureConnectedAnchor(false);
    joint->SetConnectedBody(connected);
    joint->SetConnectedAnchor(connectedAnchor);
    // Projection corrects a joint whose error grows past the distance or angle below.
    joint->SetProjectionMode(JointProjectionMode::PositionAndRotation);
    joint->SetProjectionDistance(0.1f);
    joint->SetProjectionAngle(2);
    return joint;
}

}
