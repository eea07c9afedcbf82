#include "engine/physics/MeshCollider.h"
#include "engine/scene/GameObject.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stems/PlantBuilder.h"

namespace game {

using namespace engine;

namespace {

constexpr float StemSpineAlphaShare = 0.75f;

/// A leaf with few stations repeats its last one.
float StationNear(const LeafMeshData& leaf, int first, float offset) {
    return leaf.stations[std::min(first + Mathf::RoundToInt(offset), int(leaf.stations.size()) - 1)];
}

/// Adds `count` stations that lie evenly between two others, which are `share` of the leaf apart.
void AddStationsBetween(std::vector<float>& nodes, const LeafMeshData& leaf, int first, int last, float share, int count) {
    for (int node = 1; node <= count; ++node)
        nodes.push_back(StationNear(leaf, first, float(node) * (share / float(count + 1)) / (share / float(last - first))));
}

}

/// Blade and stalk share the nodes by their lengths, and one node lies where they meet.
PlantBuild PlantBuilder::BuildSplitStem() {
    auto& shape = settings_->RandomLeafShape(random_);
    auto leaf = leaves_->GenerateLeaf(shape, random_.NextNonNegative(), length_, false);
    auto bladeEnd = leaf.bladeEndStation;
    auto bladeShare = leaf.stations[bladeEnd] + 1;
    auto inBlade = std::min(Mathf::RoundToInt(float(nodeCount_ - 3) * bladeShare), nodeCount_ - 3);

    std::vector nodes{leaf.stations.front()};
    AddStationsBetween(nodes, leaf, 0, bladeEnd, bladeShare, inBlade);
    nodes.push_back(leaf.stations[bladeEnd]);
    AddStationsBetween(nodes, leaf, bladeEnd, int(leaf.stations.size()) - 1, 1 - bladeShare, nodeCount_ - 3 - inBlade);
    nodes.push_back(leaf.stations.back());

    CreateStemSegments(nodes);
    auto firstOfBlade = nodeCount_ - inBlade - 2;
    for (int index = 0; index < nodeCount_ - 1; ++index) {
        if (index >= firstOfBlade) AddBladeCollider(index, firstOfBlade, *shape, leaf);
        else AddCapsule(index, shape->EndWidth() * 0.75f * length_, std::abs(SegmentX(index) - SegmentX(index + 1)));
        AddJoint(index, index - 1);
    }
    return FinishStem(leaf, shape->vertexAlpha, shape->vertexAlpha * StemSpineAlphaShare);
}

PlantBuild PlantBuilder::BuildEvenStem() {
    auto& shape = settings_->RandomLeafShape(random_);
    auto leaf = leaves_->GenerateLeaf(shape, random_.NextNonNegative(), length_, false);
    auto stationCount = int(leaf.stations.size());
    std::vector<float> nodes;
    for (int node = 0; node < nodeCount_; ++node) {
        auto offset = stationCount == nodeCount_ ? float(node) : float(node) * (1 / float(nodeCount_ - 1)) * float(stationCount);
        nodes.push_back(StationNear(leaf, 0, offset) - 1);
    }

    CreateStemSegments(nodes);
    for (int index = 0; index < nodeCount_ - 1; ++index) {
        auto radius = LeafMeshService::GetRibbonSegmentRadius(*shape, length_, leaf.widthScale, -nodes[index + 1], -nodes[index]);
        AddCapsule(index, radius, std::abs(SegmentX(index) - SegmentX(index + 1)));
        AddJoint(index, index - 1);
    }
    return FinishStem(leaf, shape->vertexAlpha, shape->vertexAlpha);
}

void PlantBuilder::CreateStemSegments(const std::vector<float>& nodes) {
    for (int index = 0; index < nodeCount_ - 1; ++index) CreateSegment(index, nodes[nodeCount_ - 1 - index] * length_, ShareOf(index));
}

/// While the stem is straight. After the last segment comes the tip.
float PlantBuilder::SegmentX(int index) const { return index < int(segments_.size()) ? segments_[index]->Position().x : -length_; }

void PlantBuilder::AddBladeCollider(int index, int firstOfBlade, const LeafShape& shape, const LeafMeshData& leaf) {
    auto bladeStart = SegmentX(firstOfBlade);
    auto bladeLength = bladeStart + length_;
    auto fromTip = [&](int segment) { return (SegmentX(segment) - bladeStart) / bladeLength + 1; };
    auto collider = segments_[index]->GetGameObject().AddComponent<MeshCollider>();
    collider->SetConvex(true);
    collider->SetSharedMesh(
        LeafMeshService::BuildSegmentHull(shape, bladeLength, leaf.widthScale, leaf.stalkHalfWidth, fromTip(index + 1), fromTip(index)));
    collider->sharedMaterial = leaves_->plantPhysicMaterial;
    colliders_[index] = collider;
}

/// Binds the leaf to the straight stem, then bends the stem.
PlantBuild PlantBuilder::FinishStem(const LeafMeshData& leaf, float alpha, float spineAlpha) {
    PlantBuild build;
    for (auto& vertex : leaf.vertices) build.vertices.push_back(vertex * length_);
    build.uvs = leaf.uvs;
    build.triangles = leaf.triangles;
    build.bindPoses = BindPoses();
    build.boneWeights = BoneWeights(build.vertices);
    Bend(0, int(bodies_.size()), Turn::Planar, settings_->TwistAngle(random_));

    auto color = settings_->RandomColor(random_);
    for (bool isSpine : leaf.spineFlags) build.colors.emplace_back(color.r, color.g, color.b, isSpine ? spineAlpha : alpha);
    return build;
}

std::vector<BoneWeight> PlantBuilder::BoneWeights(const std::vector<Vector3>& vertices) const {
    auto count = int(segments_.size());
    std::vector<BoneWeight> weights;
    for (auto& vertex : vertices) {
        int next = 0;
        while (next < count && SegmentX(next) > vertex.x) ++next;
        if (next == 0 || next == count) {
            weights.push_back({{std::min(next, count - 1)}, {1}});
            continue;
        }
        auto toNext = vertex.x - SegmentX(next);
        auto share = std::sqrt(toNext / (SegmentX(next - 1) - vertex.x + toNext));
        weights.push_back({{next - 1, next}, {share, 1 - share}});
    }
    return weights;
}

}
