#include "plants/stems/PlantBuilder.h"
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/GameObject.h"
#include "plants/leaves/LeafMeshService.h"

namespace game {

using namespace engine;

namespace {

constexpr int MinStemNodes = 3;
constexpr float Drag = 1;
constexpr float DepenetrationSpeed = 25;
constexpr float MaxAngularSpeed = 2;
/// Slower segments may come to rest: they creep back for a long time, but no further than a pixel or two.
constexpr float SleepThreshold = 0.02f;
constexpr float StrengthPerJoint = 500;
constexpr float SmallestMove = 0.001f;

/// In degrees; positive for a turn from x towards y.
float SignedAngle(Vector2 from, Vector2 to) {
    auto angle = Vector2::Angle(from, to);
    return from.x * to.y - from.y * to.x < 0 ? -angle : angle;
}

}

PlantBuild PlantBuilder::Build(const Ref<PlantSettings>& settings, int seed, float size, float segmentLength) {
    settings_ = settings;
    leaves_ = LeafMeshService::Instance();
    random_.Seed(seed);
    auto variation = settings->lengthVariation + 1;
    length_ = size * Mathf::Lerp(1 / variation, variation, random_.NextFloat01());
    massScale_ = size;

    auto isBranching = settings->kind == PlantKind::Branching;
    if (isBranching) layout_ = BranchLayout::GrowBranches(*settings, length_, random_);
    else if (!(segmentLength > 0)) throw ArgumentError("The segments of a stem need a length.");
    nodeCount_ = isBranching ? layout_.NodeCount() : std::max(Mathf::RoundToInt(size / segmentLength + 1), MinStemNodes);
    auto segmentCount = std::size_t(isBranching ? layout_.segmentCount : nodeCount_ - 1);
    segments_.resize(segmentCount);
    bodies_.resize(segmentCount);
    colliders_.resize(segmentCount);
    joints_.resize(segmentCount);
    builtPositions_.resize(segmentCount);
    builtRotations_.resize(segmentCount);
    restPlaces_.resize(segmentCount);
    growthExponent_ = random_.NextFloat01() * 1.5f + 0.5f;

    auto build = isBranching ? BuildBranching() : settings->kind == PlantKind::SplitStem ? BuildSplitStem() : BuildEvenStem();
    build.bones = segments_;
    build.bodies = bodies_;
    build.colliders = colliders_;
    build.joints = joints_;
    return build;
}

// Segments

float PlantBuilder::ShareOf(int index) const { return float(index) / float(std::max(nodeCount_ - 2, 1)); }

void PlantBuilder::CreateSegment(int index, float x, float massFactor) {
    Ref<GameObject> object = &GetGameObject();
    if (index > 0) {
        object = New<GameObject>(std::to_string(index), GetTransform().Parent());
        object->GetTransform().SetLocalPosition({x, 0, 0});
    }
    object->SetLayer(leaves_->segmentLayer);
    segments_[index] = &object->GetTransform();
    AddBody(index, massFactor);
}

void PlantBuilder::AddBody(int index, float massFactor) {
    auto body = segments_[index]->GetGameObject().AddComponent<Rigidbody>();
    body->SetUseGravity(false);
    body->SetDrag(Drag);
    body->SetAngularDrag(Drag);
    body->SetMass((1 - 0.75f * Mathf::Clamp01(massFactor)) * massScale_);
    body->SetMaxDepenetrationVelocity(DepenetrationSpeed);
    body->SetMaxAngularVelocity(MaxAngularSpeed);
    body->SetSleepThreshold(SleepThreshold);
    if (index == 0) body->SetExcludeLayers(leaves_->rootExcludeLayers);
    bodies_[index] = body;
}

void PlantBuilder::AddCapsule(int index, float radius, float height) {
    auto capsule = segments_[index]->GetGameObject().AddComponent<CapsuleCollider>();
    capsule->SetRadius(radius);
    capsule->SetHeight(height);
    capsule->SetCenter({-height / 2, 0, 0});
    capsule->SetDirection(CapsuleDirection::X);
    capsule->sharedMaterial = leaves_->plantPhysicMaterial;
    colliders_[index] = capsule;
}

void PlantBuilder::AddJoint(int index, int connectedIndex) {
    auto joint = segments_[index]->GetGameObject().AddComponent<ConfigurableJoint>();
    joint->SetAutoConfigureConnectedAnchor(false);
    if (connectedIndex == StemNode::None) {
        joint->SetConnectedAnchor(Vector3::zero);
        rootJoints_.push_back(joint);
    } else {
        joint->SetConnectedBody(bodies_[connectedIndex]);
        joint->SetConnectedAnchor(bodies_[index]->Position() - bodies_[connectedIndex]->Position());
    }
    joint->SetAxis(Vector3::forward);
    joint->SetSecondaryAxis(Vector3::right);

    auto strength = (0.9f * Mathf::Clamp01(1 - ShareOf(index)) + 0.1f) * (float(std::max(nodeCount_ - 2, 1)) * StrengthPerJoint);
    auto isBase = index == 0;
    joint->SetSlerpDrive({.positionSpring = isBase ? strength : 10 * strength, .positionDamper = strength, .useAcceleration = isBase});
    joint->SetProjectionMode(JointProjectionMode::PositionAndRotation);
    joint->SetProjectionDistance(0.1f);
    joint->SetProjectionAngle(5);
    joints_[index] = joint;
}

std::vector<Matrix4x4> PlantBuilder::BindPoses() const {
    std::vector<Matrix4x4> poses;
    for (auto& segment : segments_) poses.push_back(segment->WorldToLocalMatrix());
    return poses;
}

void PlantBuilder::PlaceSegment(int index, const Vector3& position, const Quaternion& rotation) {
    segments_[index]->SetPositionAndRotation(position, rotation);
    bodies_[index]->SetPosition(position);
    bodies_[index]->SetRotation(rotation);
}

// The bend

Vector2 PlantBuilder::BezierPoint(float t, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3) {
    auto linear = (p1 - p0) * 3;
    auto square = (p2 - p1) * 3 - linear;
    auto cubic = p3 - p0 - linear - square;
    return cubic * (t * t * t) + square * (t * t) + linear * t + p0;
}

/// Turns each segment against the one before it as a random curve turns. The first one stays as it is.
void PlantBuilder::Bend(int first, int count, Turn turn, float twist) {
    auto& settings = *settings_;
    auto end = Vector2(-1, Mathf::Lerp(settings.bendEndMin, settings.bendEndMax, random_.NextFloat01())).Normalized() * length_;
    auto third = end / 3;
    auto mid = Vector2(-0.333f, Mathf::Lerp(settings.bendMidMin, settings.bendMidMax, random_.NextFloat01())) * length_;
    auto bulge = Mathf::Lerp(settings.bendBulgeMin, settings.bendBulgeMax, random_.NextFloat01());
    auto late = third * 2 + Vector2(third.y, -third.x).Normalized() * length_ * bulge;
    auto step = 1 / float(count);
    auto pointAt = [&](int node) { return BezierPoint(float(node) * step, Vector2::zero, mid, late, end); };

    builtPositions_[first] = segments_[first]->Position();
    builtRotations_[first] = segments_[first]->Rotation();
    auto rotation = Quaternion::identity;
    for (int node = 1; node < count; ++node) {
        auto index = first + node;
        auto degrees = SignedAngle(pointAt(node) - pointAt(node - 1), pointAt(node + 1) - pointAt(node));
        auto sideways = turn == Turn::Split ? random_.NextFloat01() : 0;
        rotation = rotation * Quaternion::Euler(float(node) * (step * twist), sideways * degrees, (1 - sideways) * degrees);
        builtPositions_[index] = segments_[index - 1]->Position() + segments_[index - 1]->Right() * joints_[index]->ConnectedAnchor().x;
        builtRotations_[index] = rotation;
        PlaceSegment(index, builtPositions_[index], rotation);
    }
}

// The pose

Vector3 PlantBuilder::BaseOffset() const { return {std::sin(angle) * spread, 0, std::cos(angle) * spread}; }

Quaternion PlantBuilder::BaseRotation() const { return Quaternion::Euler(0, angle * Mathf::Rad2Deg + 90, tilt - 90); }

bool PlantBuilder::SetBasePose(const Vector3& position, const Quaternion& rotation) {
    bool hasMoved = false;
    for (std::size_t index = 0; index < bodies_.size(); ++index) {
        const auto restPlace = position + rotation * builtPositions_[index];
        hasMoved |= Vector3::Distance(restPlaces_[index], restPlace) > SmallestMove;
        restPlaces_[index] = restPlace;
    }
    const auto former = BasePose();
    if (!hasMoved && Vector3::Distance(former.position, position) <= SmallestMove) return false;

    const auto turn = rotation * Quaternion::Inverse(former.rotation);
    for (int index = 0; index < int(bodies_.size()); ++index) {
        auto& segment = *segments_[index];
        PlaceSegment(index, position + turn * (segment.Position() - former.position), turn * segment.Rotation());
        StopSegment(index);
    }
    auto* clump = GetTransform().Parent();
    if (clump) base_ = {clump->InverseTransformPoint(position), Quaternion::Inverse(clump->Rotation()) * rotation};
    else base_ = {position, rotation};
    return hasMoved;
}

PlantBuilder::Pose PlantBuilder::BasePose() const {
    auto* clump = GetTransform().Parent();
    return clump ? Pose{clump->TransformPoint(base_.position), clump->Rotation() * base_.rotation} : base_;
}

void PlantBuilder::RestorePose() {
    const auto [position, rotation] = BasePose();
    for (int index = 0; index < int(bodies_.size()); ++index) {
        PlaceSegment(index, position + rotation * builtPositions_[index], rotation * builtRotations_[index]);
        StopSegment(index);
    }
}

void PlantBuilder::StopSegment(int index) {
    bodies_[index]->SetVelocity(Vector3::zero);
    bodies_[index]->SetAngularVelocity(Vector3::zero);
}

void PlantBuilder::Push(FunctionRef<Vector3(const Vector3&)> accelerationAt) {
    for (std::size_t i = 0; i < bodies_.size(); ++i) bodies_[i]->SetSteadyAcceleration(accelerationAt(restPlaces_[i]));
}

void PlantBuilder::RootOn(const Ref<Rigidbody>& body, const Vector3& anchor) {
    SetRootAnchor(anchor);
    for (auto& joint : joints_) joint->SetConnectedBody(joint->ConnectedBody() ? joint->ConnectedBody() : body);
}

void PlantBuilder::SetRootAnchor(const Vector3& anchor) {
    for (auto& joint : rootJoints_) joint->SetConnectedAnchor(anchor);
}

void PlantBuilder::SetSegmentScale(const Vector3& scale) {
    for (auto& segment : segments_) segment->SetLocalScale(scale);
}

}
