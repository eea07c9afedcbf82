#include "creatures/chains/ChainLink.h"

namespace game::ChainBuilder {

using namespace engine;

ChainLink MakeLink(GameObject& object, float mass, const LinkFacts& facts, const Ref<Rigidbody>& previous) {
    ChainLink link{.transform = &object.GetTransform(), .body = object.AddComponent<Rigidbody>(), .joint = {}};
    auto& body = *link.body;
    body.SetUseGravity(false);
    body.SetMass(mass);
    body.SetDrag(facts.drag);
    body.SetAngularDrag(facts.angularDrag);
    body.SetInterpolation(facts.interpolation);
    body.SetMaxLinearVelocity(facts.maxLinearVelocity);
    body.SetMaxAngularVelocity(facts.maxAngularVelocity);
    body.SetMaxDepenetrationVelocity(facts.maxDepenetrationVelocity);
    if (previous) link.joint = Join(object, previous, facts);
    return link;
}

Ref<ConfigurableJoint> Join(GameObject& object, const Ref<Rigidbody>& connected, const LinkFacts& facts) {
    auto joint = object.AddComponent<ConfigurableJoint>();
    joint->SetConnectedBody(connected);
    joint->SetAxis(facts.axis);
    joint->SetSecondaryAxis(facts.secondaryAxis);
    joint->SetAngularMotion(facts.angularX, facts.angularY, facts.angularZ);
    joint->SetAngularYLimit(facts.yLimit);
    joint->SetProjectionMode(facts.projection);
    joint->SetProjectionAngle(2);
    return joint;
}

float EelWidth(int index, int count, float length) {
    auto place = std::max(float(index), 0.5f) / float(count - 1);
    return length * 0.1f * std::max(std::sin(Mathf::PI * std::sqrt(place)), 0.1f);
}

}
