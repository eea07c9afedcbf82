/*
 * Creates a fish's bone objects in the order their bind indices count: the fixed bones, the spine,
 * the wing pairs, then the fins. A new bone's index is the number of bones stored so far, so these
 * steps can't be swapped or interleaved. Wing and fin bones that belong to neither head nor tail
 * hang on the root and blend between two neighbouring spine bones, so the spine has to exist
 * before them. Head and spine bones get their colliders on the way, as hulls cut from the body's
 * surface.
 */
#include "creatures/rig/RigAssembly.h"
#include "creatures/fish/body/BodyObjects.h"
#include "creatures/fish/body/LoftedHull.h"
#include "genome/FishDesign.h"
#include "genome/body/generators/AppendagePlaces.h"
#include "genome/body/generators/MouthPlaces.h"

namespace game {

using namespace engine;
using BodyObjects::AddChild;

namespace {

constexpr int FlankPoints = 5;
// Just short of 100, where the body ends in design units. The hulls of the spine stop here at the
// latest.
constexpr float BodyEnd = 99.99f;

AppendageKind MirroredKind(AppendageKind kind) {
    switch (kind) {
        case AppendageKind::Pectoral: return AppendageKind::MirroredPectoral;
        case AppendageKind::Pelvic: return AppendageKind::MirroredPelvic;
        case AppendageKind::Flap: return AppendageKind::MirroredFlap;
        default: return kind;
    }
}

Vector3 OnOtherSide(const Vector3& position) { return {position.x, position.y, -position.z}; }

}

// At least two spine bones keep the division from being one by zero. With the head point at x = 20
// and 5 bones, a segment is (100 - 20) / 4 = 20 long and the bones stand at 20, 40, 60, 80 and
// 100.
RigAssembly::RigAssembly(GameObject& fish, const Plan& plan)
    : fish_(fish),
      plan_(plan),
      spineCount_(std::max(2, plan.design.spineBoneCount)),
      segmentLength_((100 - plan.headPoint.x) / float(spineCount_ - 1)) {}

// Moves the bones out at the end, so one object can assemble one rig. The body root and the mouth
// point take no bind index. The lips' y changes sign because the surface's y runs the other way.
RigBones RigAssembly::Assemble() {
    AddHead();
    AddSpine();
    if (plan_.design.hasWings) AddWings();
    AddFins();
    auto lips = GetLipCentre(plan_.design, plan_.surface);
    bones_.bodyRoot = AddChild("Body root", Root());
    bones_.mouthPoint = AddChild("Mouth point", Root(), {lips.x, -lips.y, 0});
    return std::move(bones_);
}

// Takes a position in the fish's space and converts it to the parent's. The index is the count
// before this bone is stored, so the caller must store it before adding another.
template <class Bone> Bone RigAssembly::AddBone(std::string name, Transform& parent, const Vector3& position) {
    return Bone(AddChild(std::move(name), parent, parent.InverseTransformPoint(position)), bones_.Count());
}

void RigAssembly::AddHead() {
    auto& fixed = bones_.fixed;
    auto add = [&](std::string name, int parent, const Vector3& position) {
        fixed.push_back(AddBone(std::move(name), *fixed[std::size_t(parent)].transform, position));
    };
    // The root must come first, as the later bones find their parents by index in this list. The
    // order of the calls below must match the `RigBone` enum.
    fixed.emplace_back(&fish_.GetTransform(), RigBone::Root);
    add("Head", RigBone::Root, plan_.headPoint);
    // Attaches to the newest fixed bone, so it has to run while that is still the head.
    AddHeadCollider();

    add("Jaw hinge", RigBone::Head, plan_.pivotPoint);
    auto hinged = std::get_if<HingedMouth>(&plan_.design.mouth);
    for (auto name : {"Upper jaw", "Lower jaw", "Throat"}) {
        add(name, RigBone::JawHinge, plan_.pivotPoint);
        // The bone recorded its rest angles when it was made, so they don't include this turn.
        if (hinged) fixed.back().transform->SetLocalEulerAngles({0, 0, -hinged->centreRay.heading * Mathf::Rad2Deg});
    }

    auto eye = plan_.design.eye.pose.value().AttachPoint();
    bones_.markedBoneIndices.insert(RigBone::LeftEye);
    add("Left eye", RigBone::Head, eye);
    add("Right eye", RigBone::Head, OnOtherSide(eye));
}

void RigAssembly::AddSpine() {
    for (int index = 0; index < spineCount_; ++index) {
        auto position = plan_.headPoint + Vector3(float(index) * segmentLength_, 0, 0);
        bones_.spine.push_back(AddBone("Spine " + std::to_string(index), Root(), position));
        // The last two bones get no collider; with 5 bones, those at index 0, 1 and 2 do.
        if (index < spineCount_ - 2) AddSpineCollider(index);
    }
}

// Places three pairs at a quarter, half and three quarters of the wing's stretch: from 20 to 60,
// that is x = 30, 40 and 50. The depth comes from the first crossing of the outline. Where there
// is none, the front and back use 0 and the middle uses their mean, so the middle is worked out
// last.
void RigAssembly::AddWings() {
    auto& design = plan_.design;
    auto placeAt = [&](float share) { return Mathf::Lerp(design.wingSettings.start, design.wingSettings.end, share); };
    auto depthAt = [&](float x, float otherwise) {
        auto crossings = design.wingOutline ? design.wingOutline->CrossingsAtX(x) : std::vector<Vector2>();
        return crossings.empty() ? otherwise : -crossings.front().y;
    };
    Vector3 front(placeAt(0.25f), 0, depthAt(placeAt(0.25f), 0));
    Vector3 back(placeAt(0.75f), 0, depthAt(placeAt(0.75f), 0));
    Vector3 middle(placeAt(0.5f), 0, depthAt(placeAt(0.5f), (front.z + back.z) / 2));
    for (auto& wing : {front, middle, back}) AddWingPair(wing);
}

// A pair at or before the head point hangs rigidly on the head, and one behind it follows the
// spine. The number is taken before either bone is stored, so both sides share it.
void RigAssembly::AddWingPair(const Vector3& left) {
    auto place = PlaceOnSpine(left.x);
    auto number = std::to_string(bones_.leftWings.size());
    auto add = [&](std::vector<SkeletonBone>& wings, std::string name, const Vector3& position) {
        wings.push_back(AddBone(std::move(name), place <= 0 ? Head() : Root(), position));
        if (place > 0) FollowSpine(wings.back(), place);
    };
    // The count is the index that the left bone is about to get, and the right one takes the next.
    bones_.markedBoneIndices.insert(bones_.Count());
    add(bones_.leftWings, "Left wing " + number, left);
    add(bones_.rightWings, "Right wing " + number, OnOtherSide(left));
}

void RigAssembly::AddFins() {
    for (std::size_t part = 0; part < plan_.design.appendages.size(); ++part) {
        auto& appendage = plan_.design.appendages[part];
        auto points = GetAttachmentPoints(appendage, plan_.surface);
        // Written back into the design: the index of the appendage's first bone within `fins`, or
        // -1 if it has no attachment point.
        appendage.attachmentIndex = points.empty() ? -1 : std::int32_t(bones_.fins.size());
        if (points.size() > 1) bones_.markedBoneIndices.insert(bones_.Count());
        for (std::size_t point = 0; point < points.size(); ++point) {
            auto name = "Fin " + std::to_string(part) + "-" + std::to_string(point);
            AddFin(name, point == 0 ? appendage.kind : MirroredKind(appendage.kind), points[point]);
        }
    }
}

// Hangs the fin on the head, on the last spine bone or, in between, on the root with a follower. A
// fin exactly at the head point goes to the head unless the surface gives a blend delta there.
void RigAssembly::AddFin(const std::string& name, AppendageKind kind, const Vector3& position) {
    auto place = PlaceOnSpine(position.x);
    auto bulge = plan_.surface.BlendDeltaAt({position.x, -position.y, position.z});
    bool onHead = bulge ? place < 0 : place <= 0;
    bool onTail = place >= float(spineCount_ - 1);

    auto& parent = onHead ? Head() : onTail ? *bones_.spine.back().transform : Root();
    auto& bone = bones_.fins.emplace_back(AddBone<SkeletonFinBone>(name, parent, position));
    bone.appendageKind = kind;
    if (!onHead && !onTail) FollowSpine(bone, place);
    if (!bulge) return;
    // A fin on the head or tail has no follower yet. The one made here holds its rest position as
    // the offset and isn't given spine bones to follow.
    if (!bone.follower) {
        bone.follower = bone.transform->GetGameObject().AddComponent<BlendedAttachment>();
        bone.follower->offset = bone.restPosition;
    }
    bone.follower->moving = true;
    bone.follower->moveDirection = *bulge;
}

void RigAssembly::FollowSpine(SkeletonBone& bone, float place) const {
    // The clamp ensures that a bone comes after this one, even at the tail. With 5 bones, place
    // 2.25 lies between bones 2 and 3 with a blend of 0.25.
    auto before = std::size_t(Mathf::Clamp(std::floor(place), 0, float(spineCount_ - 2)));
    auto follower = bone.transform->GetGameObject().AddComponent<BlendedAttachment>();
    follower->active = true;
    follower->references = {bones_.spine[before].transform, bones_.spine[before + 1].transform, place - float(before)};
    // The spine bones are children of the root, so their local positions compare with the rest
    // position only if this bone is one too.
    follower->offset = bone.restPosition - follower->references.Between(&Transform::LocalPosition);
    bone.follower = follower;
}

void RigAssembly::AddHeadCollider() {
    auto headEnd = plan_.design.headEnd;
    auto hull = LoftedHull::Around(plan_.surface, headEnd / 4, plan_.headPoint.x, FlankPoints);
    // The front closes at the fish's origin and the back on the axis at the head point.
    hull.frontCap = {};
    hull.backCap = {plan_.headPoint.x, 0, 0};
    AddCollider(bones_.fixed.back(), hull);
}

/// The pieces overlap, so that a bend opens no gap.
void RigAssembly::AddSpineCollider(int index) {
    bool isLast = index == spineCount_ - 3;
    auto x = plan_.headPoint.x + float(index) * segmentLength_;
    // With the head point at 20 and 5 bones 20 apart, the pieces span 18 to 42, 38 to 62 and 58 to
    // 72, before their caps.
    auto end = x + (isLast ? 0.6f : 1.1f) * segmentLength_;
    auto hull = LoftedHull::Around(plan_.surface, x - 0.1f * segmentLength_, std::min(end, BodyEnd), FlankPoints);
    hull.frontCap.x -= index == 0 ? plan_.design.headEnd / 2 : 0.66f * segmentLength_;
    if (isLast) hull.backCap.x += segmentLength_ / 2;
    AddCollider(bones_.spine.back(), hull);
}

void RigAssembly::AddCollider(const SkeletonBone& bone, const LoftedHull& hull) {
    bone.transform->GetGameObject().SetLayer(plan_.colliderLayer);
    // The hull is in the fish's space, so the bone's position goes along at the same scale.
    hull.AddCollider(*bone.transform, {.modelScale = plan_.scale}, bone.transform->Position() * plan_.scale);
}

}
