/*
 * Creates the objects that carry a swimmer: a jointed chain of rigid bodies for the spine, two
 * plain bones for each fin and one for the jaw. `BuildBody` collects them in `segments`, and the
 * place in that list is the bone number that mesh weights, bind poses and renderer share.
 * `BonePosition` is the common source of their places, for the objects as well as for the mesh.
 * `Build` then adds the skin and the jaw's servo and hands everything to `FishBody`.
 */
#include "creatures/swimmers/stock/SwimmerRig.h"
#include "creatures/fish/body/BodyObjects.h"
#include "creatures/swimmers/BodySkinMaterial.h"
#include "creatures/swimmers/SwimBody.h"
#include "engine/physics/MeshCollider.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game::SwimmerRig {

using namespace engine;

namespace {

// `SwimmerMesh` ends the jaw's weights at the same 0.1, so the two have to change together.
constexpr float JawHinge = 0.1f;

/// `sweep` turns a fin backwards and `lift` raises it, in degrees. Its outer bone bends further the same way.
FinPose PoseOf(int fin, float sweep, float lift) {
    // Mirroring left and right reverses turns about y and z but not about x. As x is 0 here,
    // multiplying the whole vector is enough.
    auto turn = Vector3(0, sweep, lift) * SideOf(fin);
    return {Quaternion::Euler(turn), Quaternion::Euler(turn * 0.7f)};
}

std::array<FinPoses, FinCount> AllPoses() {
    std::array<FinPoses, FinCount> poses;
    for (int fin = 0; fin < FinCount; ++fin)
        poses[std::size_t(fin)] = {.rest = PoseOf(fin, 0, 0), .forward = PoseOf(fin, -16, 8), .back = PoseOf(fin, 30, -6)};
    return poses;
}

// Must be called from head to tail and before any fin is added, since the last entry of `segments`
// has to be the previous link of the spine.
void AddSegment(SwimBodyParts& parts, Transform& bone, const WaterDrag& drag) {
    auto& object = bone.GetGameObject();
    auto body = BodyObjects::AddRigidbody(object, 1, drag.linear, drag.angular);
    auto collider = object.AddComponent<MeshCollider>();
    collider->SetConvex(true);
    // The head has nothing to hang on, so five segments get four joints.
    if (!parts.segments.empty()) {
        auto joint = BodyObjects::AddJoint(object, parts.segmentBodies.back(), bone.Position() - parts.segments.back()->Position());
        joint->SetAngularMotion(ConfigurableJointMotion::Limited, ConfigurableJointMotion::Limited, ConfigurableJointMotion::Limited);
        joint->SetAngularXLimits(-14, 14);
        joint->SetAngularYLimit(30);
        joint->SetAngularZLimit(5);
        parts.joints.push_back(joint);
    }
    parts.segments.push_back(&bone);
    parts.segmentBodies.push_back(body);
    parts.colliders.push_back(collider);
}

// The fin is a child of the head but follows the two spine segments beside it. At place 0.235,
// segment 0 gets a share of 0.325 and segment 1 gets 0.675. The tip is a child of the fin, hence
// its position relative to `start`.
void AddFin(SwimBodyParts& parts, const SwimmerShape& shape, int fin) {
    auto start = BonePosition(shape, FinBone(fin));
    auto first = BodyObjects::AddChild("Fin", *parts.segments.front(), start);
    auto carriers = SpineWeights(-start.z);
    first->GetGameObject().AddComponent<TwoParentBlend>()->Init(*parts.segments[std::size_t(carriers.bones[0])],
                                                                *parts.segments[std::size_t(carriers.bones[1])], carriers.weights[1],
                                                                TwoParentBlend::Follows::Pose);
    parts.finSegments[std::size_t(fin)] = FinBone(fin);
    parts.segments.push_back(first);
    parts.segments.push_back(BodyObjects::AddChild("Fin tip", *first, BonePosition(shape, FinBone(fin) + 1) - start));
}

}

// Bones after the spine come in pairs: bone 8 gives fin 1, whose first bone is 7, so it is the
// outer one and sits halfway along the limb. Roots lie inside the body, at 0.7 of its half width.
Vector3 BonePosition(const SwimmerShape& shape, int bone) {
    if (bone < SegmentCount) return {0, 0, -float(bone) / SegmentCount};
    if (bone == JawBone) return {0, 0, -JawHinge};
    const int fin = (bone - SegmentCount) / 2;
    auto& limb = LimbOf(shape, fin);
    auto along = limb.place / shape.bodyLength;
    Vector3 point(0.7f * shape.halfWidth.At(along), -0.4f * shape.halfHeight.At(along), -limb.place);
    if (bone != FinBone(fin)) point += limb.direction.Normalized() * limb.length / 2;
    return OnSide(point, SideOf(fin));
}

// Taking off a half puts full weight at the middle of a segment: place 0.5 falls wholly on bone 2.
// At place 1, `first` stops at 3 with a share of 1, so the second index stays valid.
BoneWeight SpineWeights(float place) {
    auto between = Mathf::Clamp(place * SegmentCount - 0.5f, 0, SegmentCount - 1);
    auto first = std::min(int(between), SegmentCount - 2);
    auto share = between - float(first);
    return {{first, first + 1}, {1 - share, share}};
}

// The order of creation is the bone order: spine, fins, jaw.
SwimBodyParts BuildBody(GameObject& root, const SwimmerShape& shape, const WaterDrag& drag) {
    auto& head = root.GetTransform();
    SwimBodyParts parts{.segmentCount = SegmentCount};
    AddSegment(parts, head, drag);
    for (int bone = 1; bone < SegmentCount; ++bone)
        AddSegment(parts, *BodyObjects::AddChild("Segment", head, BonePosition(shape, bone)), drag);
    for (int fin = 0; fin < FinCount; ++fin) AddFin(parts, shape, fin);
    parts.segments.push_back(BodyObjects::AddChild("Jaw", head, BonePosition(shape, JawBone)));
    return parts;
}

Ref<BodySkinMaterial> AddSkin(GameObject& root, const SwimBodyParts& parts) {
    auto skin = New<GameObject>("Skin", &root.GetTransform());
    auto renderer = skin->AddComponent<SkinnedMeshRenderer>();
    renderer->bones = parts.segments;
    return skin->AddComponent<BodySkinMaterial>(renderer);
}

void Build(GameObject& root, const Ref<SwimmerEntry>& entry, const SwimmerShape& shape) {
    auto parts = BuildBody(root, shape);
    auto skin = AddSkin(root, parts);
    // The jaw is the last segment. It has to be fetched before `parts` is moved away below.
    auto servo = parts.segments.back()->GetGameObject().AddComponent<AngleServo>(entry->servoAngle);
    root.AddComponent<FishBody>(entry, AllPoses())->Assemble(std::move(parts), std::move(skin), std::move(servo));
}

}
