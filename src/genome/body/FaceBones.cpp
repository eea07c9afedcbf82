/*
 * Weights the skin and the separate pieces of a face between the jaw, throat, hinge, head and eye
 * bones. `WeightOfPiece` goes by the bone code alone, while `WeightOfSkin` lets the design's kind
 * of mouth select one of the two `JawWeight` overloads. A hinged mouth fades the jaw's pull by
 * angle around its tip, a sliding one by distance along x.
 */
#include "genome/body/FaceBones.h"
#include "core/values/VectorMath.h"
#include "genome/FishDesign.h"
#include "genome/body/BoneShares.h"

namespace game {

using namespace engine;
using BoneShares::Only;
using BoneShares::Split;

namespace {

/// Returns how far a jaw moves the skin at a heading: 1 up to the lip's ray, falling to 0 at the jaw's.
float JawShare(float heading, const MouthRay& lip, const MouthRay& jaw) {
    // The remainder wraps the difference into half a turn either way. From a jaw at 170 degrees, a
    // lip at -170 is 20 away and not -340.
    auto fromJaw = [&](float angle) { return std::remainder(angle - jaw.heading, 2 * Mathf::PI); };
    float span = fromJaw(lip.heading);
    return span == 0 ? 1 : Mathf::Clamp01(fromJaw(heading) / span);
}

/// These two return nothing for skin that the jaws don't move.
std::optional<BoneWeight> JawWeight(const FaceBones& bones, const HingedMouth& mouth, const Vector3& position) {
    Vector2 point(position.x, position.y);
    auto hinge = mouth.Tip();
    auto liesBefore = [&](const MouthRay& jaw) { return PointInTriangle(point, hinge, mouth.centreRay.far, jaw.far); };
    // The upper jaw is tried first, so it wins a point that lies in both triangles.
    if (liesBefore(mouth.upperJawRay))
        return Split(bones.upperJaw, JawShare(DirectionAngle(hinge, point), mouth.upperLipRay, mouth.upperJawRay), bones.jawHinge);
    if (!liesBefore(mouth.lowerJawRay)) return std::nullopt;

    float share = JawShare(DirectionAngle(hinge, point), mouth.lowerLipRay, mouth.lowerJawRay);
    // The weights add up to 1 for any share: 0.5 gives 0.25 to the jaw, 0.25 to the throat and 0.5
    // to the hinge.
    return BoneWeight{.bones = {bones.lowerJaw, bones.throat, bones.jawHinge}, .weights = {share * share, share * (1 - share), 1 - share}};
}

std::optional<BoneWeight> JawWeight(const FaceBones& bones, const SlidingMouth& mouth, const Vector3& position) {
    if (position.y <= 0) return std::nullopt;
    // The mouth's edges are drawn with the distance from the mid-plane as their y.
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
        if (!lipX) return Split(bone, 1, bones.jawHinge);
        float toCorner = Mathf::InverseLerp(0, mouth.Tip().y, outwards);
        // The pull grows from 0 at the jaw's edge to 1 at the lip's, and fades towards the mouth's
        // corner: halfway there 0.875 of it is left, at the corner nothing.
        return Split(bone, Mathf::InverseLerp(jawX, *lipX, position.x) * (1 - toCorner * toCorner * toCorner), bones.jawHinge);
    };
    // Both tests are strict, so skin exactly on the middle outline or on a jaw's edge is not
    // moved.
    if (*front < position.x && position.x < *middle) return slideWith(bones.upperJaw, *front, mouth.upperLipEdge);
    if (*middle < position.x && position.x < *back) return slideWith(bones.lowerJaw, *back, mouth.lowerLipEdge);
    return std::nullopt;
}

}

std::optional<BoneWeight> FaceBones::WeightOfPiece(BoneCode code, float amount) const {
    switch (code) {
        case BoneCode::UpperJaw: return Split(upperJaw, amount, jawHinge);
        case BoneCode::LowerJaw: return Split(lowerJaw, amount, throat);
        case BoneCode::JawHinge: return Only(jawHinge);
        case BoneCode::Head: return Only(head);
        case BoneCode::Eye: return Only(leftEye);
        case BoneCode::Body:
        case BoneCode::Appendage: break;
    }
    return std::nullopt;
}

std::optional<BoneWeight> FaceBones::WeightOfSkin(const FishDesign& design, const Vector3& position) const {
    return std::visit([&](auto& mouth) { return JawWeight(*this, mouth, position); }, design.mouth);
}

}
