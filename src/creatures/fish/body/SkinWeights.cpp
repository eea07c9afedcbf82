/*
 * Decides which bones move a vertex of the fish's skin or fins, and by how much. GetPartWeight
 * asks the most specific source first: feelers go by their place along the chain, then come pieces
 * of the face, then skin near the jaws, and what remains is weighted along the spine. The bone
 * numbers rest on the order in which the skeleton lists its bones.
 */
#include "creatures/fish/body/SkinWeights.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/CreatureBody.h"
#include "genome/body/BoneShares.h"
#include "genome/body/FaceBones.h"

namespace game {

using namespace engine;
using BoneShares::Only;
using BoneShares::Split;

namespace {

constexpr FaceBones Face{.head = Bone::Root,
                         .jawHinge = Bone::Head,
                         .upperJaw = Bone::UpperJaw,
                         .lowerJaw = Bone::LowerJaw,
                         .throat = Bone::Throat,
                         .leftEye = Bone::LeftEye};

}

SkinWeights::SkinWeights(const CreatureBody& body, const CreatureBuildData& build)
    : body_(body), design_(build.design), placement_(build.placement) {}

BoneWeight SkinWeights::GetPartWeight(const Vector3& position, BoneCode code, const Appendage* appendage, float amount) const {
    if (appendage && appendage->kind == AppendageKind::FinChain) return GetFinChainWeight(*appendage, amount);
    if (auto piece = Face.WeightOfPiece(code, amount)) return *piece;
    auto jaw = Face.WeightOfSkin(design_, position);
    return jaw ? *jaw : GetBodyWeight(position);
}

BoneWeight SkinWeights::GetBodyWeight(const Vector3& position) const {
    auto& segments = body_.Chain().Segments();
    float x = position.x * placement_.modelScale;
    std::size_t rear = 0;
    while (rear + 1 < segments.size() && segments[rear].restPosition.x <= x) ++rear;
    if (rear == 0) return Only(Bone::Head);

    // Between rest positions 10 and 20, a vertex at 15 is halfway, which halves to 0.25: the front
    // segment gets 0.75 and the rear one 0.25. Behind the last segment the lerp stays at 1, so the
    // two share equally.
    float rearShare = Mathf::InverseLerp(segments[rear - 1].restPosition.x, segments[rear].restPosition.x, x) / 2;
    int rearBone = Bone::FirstSegment + int(rear);
    return Split(rearBone - 1, 1 - rearShare, rearBone);
}

/// Names only the links on the described side; the mesh's mirror image takes their twins.
BoneWeight SkinWeights::GetFinChainWeight(const Appendage& appendage, float amount) const {
    int firstBone = body_.GetSkeleton().FirstFinBone();
    for (auto& chain : body_.GetSkeleton().FinChains()) {
        if (!chain.Carries(appendage)) {
            // Another feeler's chain takes two bones for a link, one on each side, and all of them
            // must be stepped over.
            firstBone += 2 * chain.Length();
            continue;
        }
        float place = amount * float(chain.Length());
        if (place < 0.01f) return Only(firstBone);
        // The last link has no successor to blend with, so it takes the vertex whole. With 5 links
        // this begins above 3.99, and below that link + 1 still exists.
        if (place > float(chain.Length()) - 1.01f) return Only(firstBone + 2 * (chain.Length() - 1));
        int link = Mathf::FloorToInt(place);
        int bone = firstBone + 2 * link;
        // The fourth power keeps a vertex with its own link until close to the next: at place 2.5,
        // link 2 keeps 1 - 0.0625 = 0.9375.
        return Split(bone, 1 - std::pow(place - float(link), 4.0f), bone + 2);
    }
    throw ArgumentError("The feeler doesn't belong to this fish.");
}

}
