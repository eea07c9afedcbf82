/*
 * Works out where a crab's bones lie in the bind pose and which way its arms and eyes point, and
 * creates scene objects from that. The constructor walks each leg and arm from the body outwards
 * in model space, the next bone of a chain starting where the last one ends. Parents are stored
 * before their children, on which `Instantiate` relies. Only the second side is tabulated; the
 * first is mirrored by `OnSide` before a direction becomes a rotation. The mesh reads the same
 * bones, so skin and skeleton change together.
 */
#include "creatures/walkers/stock/CrabRig.h"
#include "creatures/walkers/stock/CrabShell.h"
#include "engine/scene/GameObject.h"

namespace game {

using namespace engine;

namespace {

// The tables describe the second side.

struct LegFacts {
    Vector3 hip;
    float sweep;    ///< degrees towards the front
    float length;   ///< times the kind's leg length
};

/// Where the shoulder, the upper arm, the wrist and the hand point.
using ArmDirections = std::array<Vector3, 4>;

// clang-format off
constexpr LegFacts Legs[WalkerBones::LegPairs] = {
    {.hip = {0.33f, -0.08f,  0.12f}, .sweep =  20, .length = 0.92f},
    {.hip = {0.35f, -0.07f,  0.00f}, .sweep =   2, .length = 1.05f},
    {.hip = {0.32f, -0.06f, -0.12f}, .sweep = -17, .length = 1.05f},
    {.hip = {0.24f, -0.04f, -0.22f}, .sweep = -38, .length = 0.90f},
};

/// By `ArmPose`.
constexpr ArmDirections ArmPoses[ArmPoseCount] = {
    {{{0.8f, -0.2f, 0.5f}, {0.80f,  0.10f, 0.55f}, { 0.00f,  0.05f, 1.0f}, {-0.85f, -0.35f,  0.35f}}},   // folded before the face
    {{{0.7f, -0.1f, 0.7f}, {0.75f,  0.20f, 0.65f}, { 0.15f,  0.10f, 1.0f}, {-0.90f, -0.20f, -0.35f}}},   // at the mouth
    {{{0.6f, -0.2f, 0.7f}, {0.50f,  0.45f, 0.70f}, {-0.20f,  0.10f, 1.0f}, {-0.50f, -0.70f,  0.45f}}},   // at the ground
    {{{0.8f,  0.0f, 0.5f}, {0.85f,  0.25f, 0.45f}, { 0.20f,  0.40f, 0.9f}, {-0.85f,  0.40f, -0.20f}}},   // over the eye
    {{{0.7f, -0.1f, 0.7f}, {0.70f,  0.10f, 0.70f}, { 0.00f,  0.10f, 1.0f}, {-0.70f, -0.10f,  0.70f}}},   // wiping forwards
    {{{0.8f,  0.0f, 0.5f}, {0.85f,  0.45f, 0.45f}, { 0.70f,  0.70f, 0.4f}, { 0.30f,  0.85f,  0.45f}}},   // raised and spread
    {{{0.9f, -0.2f, 0.4f}, {0.88f,  0.00f, 0.45f}, { 0.00f,  0.10f, 1.0f}, {-1.00f, -0.10f,  0.03f}}},   // a shield
};
// clang-format on

constexpr std::array LegShares{0.42f, 0.38f, 0.2f, 0.f};
constexpr Vector3 Shoulder{0.22f, -0.1f, 0.2f};

Vector3 OnSide(WalkerSide side, const Vector3& vector) { return {side == WalkerSide::First ? -vector.x : vector.x, vector.y, vector.z}; }
// Mirrors the direction, not the finished rotation, so that the y axis leans towards up on both
// sides.
Quaternion Pointing(WalkerSide side, const Vector3& direction) { return Quaternion::LookRotation(OnSide(side, direction)); }

// Turns directions in model space into rotations relative to the preceding arm bone. The first is
// relative to the unrotated body.
ArmRotations LocalRotations(WalkerSide side, const ArmDirections& directions) {
    ArmRotations rotations;
    Quaternion parent;
    for (std::size_t i = 0; i < rotations.size(); ++i) {
        auto rotation = Pointing(side, directions[i]);
        rotations[i] = Quaternion::Inverse(std::exchange(parent, rotation)) * rotation;
    }
    return rotations;
}

}

CrabRig::CrabRig(const CrabFacts& facts) {
    settings_.bodyHeight = 0.34f;
    settings_.moveLift = 0.05f;
    settings_.stepHeight = 0.12f;
    settings_.hipMinAngle = -55;
    for (auto side : {WalkerSide::First, WalkerSide::Second}) {
        auto& settings = side == WalkerSide::First ? settings_.first : settings_.second;
        for (std::size_t pair = 0; pair < WalkerBones::LegPairs; ++pair) AddLeg(facts, side, pair);
        AddEye(facts, side, settings);
        AddArm(facts, side, settings);
    }
}

void CrabRig::AddLeg(const CrabFacts& facts, WalkerSide side, std::size_t pair) {
    const auto& leg = Legs[pair];
    // A sweep of 20 gives (0.94, 0, 0.34) on the second side and (-0.94, 0, 0.34) on the first.
    auto direction = OnSide(side, Quaternion::Euler(0, -leg.sweep, 0) * Vector3::right);
    Bone bone{.position = OnSide(side, leg.hip), .rotation = Quaternion::LookRotation(Vector3::down, direction)};
    auto index = WalkerBones::Leg(side, pair);
    // The shares add up to 1. The last is 0: its bone marks the foot, at the leg's full length
    // from the hip.
    for (auto share : LegShares) {
        bone.length = share * leg.length * facts.limbs.legLength;
        bones_[index] = bone;
        // Each bone becomes the parent of the next; the hip keeps the default, the root.
        bone.parent = index++;
        bone.position += direction * bone.length;
    }
}

void CrabRig::AddEye(const CrabFacts& facts, WalkerSide side, WalkerSettings::Side& settings) {
    // The rim in the direction of the stalk: with a spacing of 0.1 and a front of 0.4, at 14
    // degrees. `RimAt` returns (x, z), hence `rim.y` as z below.
    auto rim = CrabShell::RimAt(facts.shell, std::atan2(facts.limbs.eyeSpacing, facts.shell.outline.front()));
    settings.blendBoneRaised = Pointing(side, {0.5f, 0.9f, 0.25f});
    settings.blendBoneRest = Pointing(side, {1, 0.05f, 0.05f});
    bones_[WalkerBones::Blend(side)] = {
        .position = OnSide(side, {rim.x, 0, rim.y}), .rotation = settings.blendBoneRaised, .length = facts.limbs.eyeLength};
}

void CrabRig::AddArm(const CrabFacts& facts, WalkerSide side, WalkerSettings::Side& settings) {
    for (std::size_t pose = 0; pose < ArmPoseCount; ++pose) settings.armPoses[pose] = LocalRotations(side, ArmPoses[pose]);
    settings.clawOpen = Quaternion::Euler(-35, 0, 0);

    const std::array lengths{0.08f, 0.28f, 0.16f, facts.limbs.handLength};
    auto index = WalkerBones::Arm(side);
    Bone bone{.position = OnSide(side, Shoulder), .rotation = {}};
    for (std::size_t i = 0; i < lengths.size(); ++i) {
        // The arms are bound in their resting pose, so the `Rest` entry of `armPoses` holds just
        // the local rotations of these bones.
        bone.rotation = Pointing(side, ArmPoses[std::size_t(ArmPose::Rest)][i]);
        bone.length = lengths[i];
        bones_[index] = bone;
        bone.parent = index++;
        bone.position += bone.rotation * Vector3::forward * bone.length;
    }

    // After the loop, `bone` has the hand as its parent and the hand's end as its position.
    const auto& hand = bones_[bone.parent];
    // In a hand 0.4 long the hinge lies at 0.198, which leaves 0.202 for the finger, so that its
    // tip is level with the hand's end.
    Vector3 hinge(0, 0.22f * facts.limbs.handHeight, PalmShare * hand.length * 0.9f);
    bones_[index] = {.parent = bone.parent, .position = bone.position, .rotation = hand.rotation};
    bones_[index + 1] = {.parent = bone.parent,
                         .position = hand.position + hand.rotation * hinge,
                         .rotation = hand.rotation,
                         .length = hand.length - hinge.z};
}

std::vector<Ref<Transform>> CrabRig::Instantiate(Transform& root) const {
    std::vector<Ref<Transform>> transforms;
    auto place = [](std::string name, Transform* parent, const Bone& bone) {
        auto& transform = New<GameObject>(std::move(name), parent)->GetTransform();
        transform.SetPositionAndRotation(bone.position, bone.rotation);
        return &transform;
    };
    for (const auto& bone : bones_) {
        auto* parent = transforms.empty() ? &root : transforms[bone.parent].Get();
        // A hinge is reset about its parent's axes, so a hip needs a parent that is turned like itself.
        auto isHip = bone.parent == WalkerBones::Root && !transforms.empty() && transforms.size() < WalkerBones::Blend(WalkerSide::First);
        // Placed like the hip itself, which makes the hip's local rotation the identity. It isn't
        // stored in `transforms`, whose indices must go on matching the rig's bones and the mesh's
        // bind poses.
        if (isHip) parent = place("Socket", parent, bone);
        transforms.emplace_back(place("Bone " + std::to_string(transforms.size()), parent, bone));
    }
    return transforms;
}

}
