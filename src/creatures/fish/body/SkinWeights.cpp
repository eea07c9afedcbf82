#include "creatures/fish/body/SkinWeights.h"
#include "core/values/VectorMath.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/CreatureBody.h"

namespace game {

using namespace engine;

namespace {

BoneWeight Only(int bone) { return {.bones = {bone}, .weights = {1}}; }
/// `bone` gets the share, and `rest` what remains.
BoneWeight Split(int bone, float share, int rest) { return {.bones = {bone, rest}, .weights = {share, 1 - share}}; }

/// Returns how far a jaw moves the skin at a heading: 1 up to the lip's ray, falling to 0 at the jaw's.
float JawShare(float heading, const MouthRay& lip, const MouthRay& jaw) {
    auto fromJaw = [&](float angle) { return std::remainder(angle - jaw.heading, 2 * Mathf::PI); };
    float span = fromJaw(lip.heading);
    return span == 0 ? 1 : Mathf::Clamp01(fromJaw(heading) / span);
}

/// These two return nothing for skin that the jaws don't move.
std::optional<BoneWeight> JawWeight(const HingedMouth& mouth, const Vector3& position) {
    Vector2 point(position.x, position.y);
    auto hinge = mouth.Tip();
    auto liesBefore = [&](const MouthRay& jaw) { return PointInTriangle(point, hinge, mouth.centreRay.far, jaw.far); };
    if (liesBefore(mouth.upperJawRay))
        return Split(Bone::UpperJaw, JawShare(DirectionAngle(hinge, point), mouth.upperLipRay, mouth.upperJawRay), Bone::Head);
    if (!liesBefore(mouth.lowerJawRay)) return std::nullopt;

    float share = JawShare(DirectionAngle(hinge, point), mouth.lowerLipRay, mouth.lowerJawRay);
    return BoneWeight{.bones = {Bone::LowerJaw, Bone::Throat, Bone::Head}, .weights = {share * share, share * (1 - share), 1 - share}};
}

std::optional<BoneWeight> JawWeight(const SlidingMouth& mouth, const Vector3& position) {
    if (position.y <= 0) return std::nullopt;
    float outwards = -position.z;
    auto xOf = [&](const Outline2D& edge) {
        auto crossings = edge.CrossingsAtY(outwards);
        return crossings.empty() ? std::nullopt : std::optional(crossings.front().x);
    };
    auto middle = xOf(mouth.outline);
    auto front = xOf(mouth.upperJawEdge);
    auto back = xOf(mouth.lowerJawEdge);
    if (!middle || !front || !back) return std::nullopt;

    auto slideWith = [&](int bone, float jawX, const Outline2D& lipEdge) {
        auto lipX = xOf(lipEdge);
        if (!lipX) return Split(bone, 1, Bone::Head);
        float toCorner = Mathf::InverseLerp(0, mouth.Tip().y, outwards);
        return Split(bone, Mathf::InverseLerp(jawX, *lipX, position.x) * (1 - toCorner * toCorner * toCorner), Bone::Head);
    };
    if (*front < position.x && position.x < *middle) return slideWith(Bone::UpperJaw, *front, mouth.upperLipEdge);
    if (*middle < position.x && position.x < *back) return slideWith(Bone::LowerJaw, *back, mouth.lowerLipEdge);
    return std::nullopt;
}

}

SkinWeights::SkinWeights(const CreatureBody& body, const CreatureBuildData& build)
    : body_(body), design_(build.design), placement_(build.placement) {}

BoneWeight SkinWeights::GetPartWeight(const Vector3& position, BoneCode code, const Appendage* appendage, float amount) const {
    if (appendage && appendage->kind == AppendageKind::FinChain) return GetFinChainWeight(*appendage, amount);
    switch (code) {
        case BoneCode::UpperJaw: return Split(Bone::UpperJaw, amount, Bone::Head);
        case BoneCode::LowerJaw: return Split(Bone::LowerJaw, amount, Bone::Throat);
        case BoneCode::JawHinge: return Only(Bone::Head);
        case BoneCode::Head: return Only(Bone::Root);
        case BoneCode::Eye: return Only(Bone::LeftEye);
        case BoneCode::Body:
        case BoneCode::Appendage: break;
    }
    auto jaw = std::visit([&](auto& mouth) { return JawWeight(mouth, position); }, design_.mouth);
    return jaw ? *jaw : GetBodyWeight(position);
}

BoneWeight SkinWeights::GetBodyWeight(const Vector3& position) const {
    auto& segments = body_.Chain().Segments();
    float x = position.x * placement_.modelScale;
    std::size_t rear = 0;
    while (rear + 1 < segments.size() && segments[rear].restPosition.x <= x) ++rear;
    if (rear == 0) return Only(Bone::Head);

    float rearShare = Mathf::InverseLerp(segments[rear - 1].restPosition.x, segments[rear].restPosition.x, x) / 2;
    int rearBone = Bone::FirstSegment + int(rear);
    return Split(rearBone - 1, 1 - rearShare, rearBone);
}

/// Names only the links on the described side; the mesh's mirror image takes their twins.
BoneWeight SkinWeights::GetFinChainWeight(const Appendage& appendage, float amount) const {
    int firstBone = body_.GetSkeleton().FirstFinBone();
    for (auto& chain : body_.GetSkeleton().FinChains()) {
        if (!chain.Carries(appendage)) {
            firstBone += 2 * chain.Length();
            continue;
        }
        float place = amount * float(chain.Length());
        if (place < 0.01f) return Only(firstBone);
        if (place > float(chain.Length()) - 1.01f) return Only(firstBone + 2 * (chain.Length() - 1));
        int link = Mathf::FloorToInt(place);
        int bone = firstBone + 2 * link;
        return Split(bone, 1 - std::pow(place - float(link), 4.0f), bone + 2);
    }
    throw ArgumentError("The feeler doesn't belong to this fish.");
}

}
