/*
 * Builds a feeler and its mirror image as two chains of jointed capsules that physics can swing.
 * The constructor walks the appendage's spine from root to tip and adds a link on the described
 * side, then its twin, which gives the alternating order that users of the bones index by. A link
 * hangs on the one before it on its own side, and the first pair on the fish's root body.
 */
#include "creatures/fish/body/FinChain.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/BodyChain.h"
#include "creatures/fish/body/BodyObjects.h"
#include "rendering/RenderManager.h"

namespace game {

using namespace engine;

namespace {

constexpr int MinLength = 3;
constexpr float LinkMass = 0.01f;
constexpr float LinkDrag = 3;
constexpr JointDrive LinkDrive{.positionSpring = 500, .positionDamper = 5};

/// Returns a link from `start` to `end`. It is joined in this pose, so its drive and a lock both hold the feeler as it was drawn.
FinBone AddLink(Transform& root, const Ref<Rigidbody>& inFront, const Vector3& start, const Vector3& end, float radius) {
    FinBone bone;
    bone.transform = BodyObjects::AddChild("Fin bone", root, start);
    // LookAt and InverseTransformPoint take world positions, but the points are in the body's
    // space, so the root must stand unturned at the origin here.
    bone.transform->LookAt(end);

    auto& object = bone.transform->GetGameObject();
    bone.body = BodyObjects::AddRigidbody(object, LinkMass, LinkDrag, LinkDrag);
    bone.joint = BodyObjects::AddJoint(object, inFront, inFront->GetTransform().InverseTransformPoint(start));
    bone.joint->SetSlerpDrive(LinkDrive);

    float length = Vector3::Distance(start, end);
    bone.capsule = object.AddComponent<CapsuleCollider>();
    bone.capsule->SetDirection(CapsuleDirection::Z);
    bone.capsule->SetHeight(length);
    bone.capsule->SetRadius(radius);
    bone.capsule->SetCenter({0, 0, length / 2});
    bone.capsule->sharedMaterial = RenderManager::Instance()->defaultPhysicMaterial;
    return bone;
}

}

void FinBone::SetLocked(bool locked) const {
    auto motion = locked ? ConfigurableJointMotion::Locked : ConfigurableJointMotion::Free;
    joint->SetAngularMotion(motion, motion, motion);
    body->SetDetectCollisions(!locked);
}

int FinChain::LengthFor(const Appendage& appendage, int spineBoneCount) {
    // With 20 spine bones, a spine 40 long gets 20 * 40 / 100 = 8 links; one 10 long comes to 2
    // and is raised to 3.
    return std::max(MinLength, Mathf::RoundToInt(float(spineBoneCount) * appendage.spine.Length() / 100));
}

FinChain::FinChain(const Appendage& appendage, const BodyChain& chain, const CreatureBuildData& build) : appendage_(&appendage) {
    int length = LengthFor(appendage, build.design.spineBoneCount);
    auto profile = appendage.profile.GetSize();
    float rootRadius = std::max(profile.x, profile.y) * 0.4f * build.placement.modelScale;
    auto pointAt = [&](float t, float side) { return Vector3::Scale(build.placement.ToBody(appendage.spine.PointAt(t)), {1, 1, side}); };

    for (int link = 0; link < length; ++link) {
        float from = float(link) / float(length);
        float to = float(link + 1) / float(length);
        // Thins towards the tip: with 4 links the factors are 0.95, 0.7, 0.45 and 0.2.
        float radius = rootRadius * std::max(1.2f - to, 0.2f);
        for (float side : {1.0f, -1.0f}) {
            // Both sides share the list, so the same side's previous link lies two entries back:
            // the twin of link 1 finds 3 entries and takes index 1.
            auto inFront = link == 0 ? chain.GetRootBody() : bones_[bones_.size() - 2].body;
            bones_.push_back(AddLink(chain.Root(), inFront, pointAt(from, side), pointAt(to, side), radius));
        }
    }
}

}
