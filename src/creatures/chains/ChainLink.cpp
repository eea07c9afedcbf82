/*
 * Turns laid-out objects into the links of a jointed chain, and dresses them with visuals.
 * AppendLink grows a chain from the head, and MakeLink gives each object its body before joining
 * it to the one before. Objects have to be in place by then, because the joint keeps their pose.
 */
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

void AppendLink(std::vector<ChainLink>& chain, GameObject& object, float mass, const LinkFacts& facts) {
    // The first link gets no previous body, and so no joint.
    chain.push_back(MakeLink(object, mass, facts, chain.empty() ? nullptr : chain.back().body));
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

Ref<Transform> AddStraight(std::string name, Transform& parent, const Vector3& worldPosition) {
    auto object = New<GameObject>(std::move(name));
    object->SetLayer(parent.GetGameObject().Layer());
    object->GetTransform().SetPosition(worldPosition);
    // Parented last, so that the position is set in the world and the rotation is still that of a
    // new object.
    object->GetTransform().SetParent(&parent);
    return &object->GetTransform();
}

float EelWidth(int index, int count, float length) {
    // The square root moves the peak of the sine to a quarter of the way. With 9 links and a
    // length of 50, link 0 counts as 0.5 and is about 3.5 wide, link 2 is 5, and link 8 falls to
    // the floor of 0.5. Needs at least two links, as it divides by `count - 1`.
    auto place = std::max(float(index), 0.5f) / float(count - 1);
    return length * 0.1f * std::max(std::sin(Mathf::PI * std::sqrt(place)), 0.1f);
}

void AddVisual(const ChainLink& link, const Prefab& visual, const Vector3& size) {
    auto& copy = visual.Instantiate()->GetTransform();
    // The link's right side faces the tail. A visual of length 4 is centred 2 units along it, and
    // so reaches from 0 to 4.
    copy.SetPositionAndRotation(link.transform->Position() + link.transform->Right() * (size.x / 2), link.transform->Rotation());
    // Scaled before it gets a parent, so that the size is in world units.
    copy.SetLocalScale(size);
    copy.SetParent(link.transform.Get());
}

}
