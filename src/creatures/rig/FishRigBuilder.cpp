#include "creatures/rig/FishRigBuilder.h"
#include "creatures/rig/RigAssembly.h"
#include "engine/scene/GameObject.h"
#include "genome/FishDesign.h"
#include "genome/body/BoneShares.h"
#include "genome/body/FaceBones.h"
#include "genome/body/generators/EyeGenerator.h"
#include "genome/body/generators/MouthPlaces.h"
#include "rendering/RenderProfile.h"

namespace game {

using namespace engine;
using BoneShares::Blend;
using BoneShares::Only;
using BoneShares::Split;

namespace {

constexpr float NeckLength = 5;   ///< in front of the head's end, where head and spine share the skin

constexpr FaceBones Face{.head = RigBone::Head,
                         .jawHinge = RigBone::JawHinge,
                         .upperJaw = RigBone::UpperJaw,
                         .lowerJaw = RigBone::LowerJaw,
                         .throat = RigBone::Throat,
                         .leftEye = RigBone::LeftEye};

Vector3 WithYUpwards(const Vector2& point) { return {point.x, -point.y, 0}; }

float CosineEase(float share) { return (1 - std::cos(Mathf::PI * share)) / 2; }

/// Returns how far a place lies between the line from which the wings bend, at 0, and the body's outer edge, at 1.
float WingShare(const FishDesign& design, const Vector3& position) {
    auto widthOf = [&](const Outline2D& outline) {
        auto crossings = outline.CrossingsAtX(position.x);
        return crossings.empty() ? 0 : crossings.front().y;
    };
    auto bendLine = design.wingOutline ? widthOf(*design.wingOutline) : 0;
    auto edge = widthOf(design.topOutline);
    if (-position.z <= bendLine || Mathf::Approximately(edge, 0)) return 0;
    return Mathf::InverseLerp(bendLine, edge, -position.z);
}

}

FishRigBuilder::FishRigBuilder(FishDesign& design, const BodySurface& surface, const RenderProfile& profile, float length)
    : headPoint(design.headEnd, design.ComputeBandOffset(), 0),
      pivotPoint(WithYUpwards(GetJawPivot(design))),
      design_(design),
      surface_(surface),
      profile_(profile),
      scale_(length / 100) {
    EyeGenerator::Place(design, surface);
}

Ref<FishSkeleton> FishRigBuilder::Build(GameObject& fish) {
    RigAssembly assembly(fish, {.design = design_,
                                .surface = surface_,
                                .headPoint = headPoint,
                                .pivotPoint = pivotPoint,
                                .scale = scale_,
                                .colliderLayer = profile_.creatureLayer});
    skeleton_ = fish.AddComponent<FishSkeleton>(assembly.Assemble());
    skeleton_->Configure(design_, scale_);
    return skeleton_;
}

Vector3 FishRigBuilder::GetScaledOffset() const { return {-design_.pivotX, 0, 0}; }

BoneWeight FishRigBuilder::GetPartWeight(const Vector3& position, BoneCode code, const Appendage* appendage, float amount) const {
    if (auto piece = Face.WeightOfPiece(code, amount)) return *piece;
    if (code == BoneCode::Appendage && appendage) {
        auto& bones = skeleton_->Bones();
        auto fin = appendage->attachmentIndex;
        if (fin >= 0) return Blend(GetBodyWeight(position), Only(bones.fins.at(std::size_t(fin)).bindIndex), Mathf::Clamp01(amount));
        if (appendage->kind == AppendageKind::Fluke) return Only(bones.spine.back().bindIndex);
    }
    if (appendage && appendage->kind == AppendageKind::EyeStalk) return GetBodyWeight(position);
    auto jaw = Face.WeightOfSkin(design_, position);
    return jaw ? *jaw : GetBodyWeight(position);
}

BoneWeight FishRigBuilder::GetBodyWeight(const Vector3& position) const {
    auto weight = GetSpineWeight(position.x);
    auto& wings = skeleton_->Bones().leftWings;
    auto& settings = design_.wingSettings;
    if (wings.empty() || settings.end == settings.start) return weight;

    // Each of the three bones has its peak a quarter further along the wing.
    auto quarter = 4 * (position.x - settings.start) / (settings.end - settings.start);
    if (quarter < 0 || quarter > 4) return weight;
    auto outwards = WingShare(design_, position);
    if (quarter < 1) return Blend(weight, Only(wings.front().bindIndex), outwards * CosineEase(quarter));
    if (quarter >= 3) return Blend(weight, Only(wings.back().bindIndex), outwards * CosineEase(4 - quarter));
    auto next = std::size_t(quarter);
    return Blend(weight, Split(wings[next].bindIndex, CosineEase(quarter - float(next)), wings[next - 1].bindIndex), outwards);
}

/// The rear of two bones never gets more than half.
BoneWeight FishRigBuilder::GetSpineWeight(float x) const {
    auto& spine = skeleton_->Bones().spine;
    if (x <= headPoint.x) return Split(RigBone::Head, Mathf::Clamp01((headPoint.x - x) / NeckLength), spine.front().bindIndex);

    auto place = Mathf::InverseLerp(headPoint.x, 100, x) * float(spine.size() - 1);
    auto before = std::size_t(place);
    if (before + 1 >= spine.size()) return Only(spine.back().bindIndex);
    return Split(spine[before + 1].bindIndex, (place - float(before)) / 2, spine[before].bindIndex);
}

}
