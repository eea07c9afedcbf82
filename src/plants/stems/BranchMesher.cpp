#include "plants/stems/BranchMesher.h"
#include "core/values/SeededRandom.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stems/PlantSettings.h"

namespace game {

using namespace engine;

namespace {

constexpr int TubeSides = 6;
constexpr float SideAngle = 2 * Mathf::PI / TubeSides;
constexpr float BranchSpineAlphaShare = 0.5f;

}

void BranchMesher::BuildBranchMesh(const Branch& branch) {
    AddTube(branch);
    if (!settings.leafRingAngles.empty()) AddLeaves(branch);
}

std::vector<BranchMesher::Station> BranchMesher::StationsOf(const Branch& branch, int between) {
    auto perSpan = between + 1;
    auto last = (int(branch.size()) - 1) * perSpan;
    auto boneOf = [&](int node) { return branch.front().id + std::min(node, int(branch.size()) - 2); };
    std::vector<Station> stations;
    for (int i = 0; i <= last; ++i) {
        auto node = i / perSpan;
        Station station{.x = branch[node].position, .weight = {{boneOf(node)}, {1}}, .share = float(i) / float(last)};
        if (i % perSpan > 0) {
            auto along = float(i) / float(perSpan) - float(node);
            station.x = Mathf::Lerp(station.x, branch[node + 1].position, along);
            station.weight = {{boneOf(node), boneOf(node + 1)}, {1 - along, along}};
        }
        stations.push_back(station);
    }
    return stations;
}

void BranchMesher::AddTube(const Branch& branch) {
    auto rings = StationsOf(branch, settings.ringsPerSpan);
    if (branch.front().id == 0) rings.front().x += leaves.rootExtension;

    // The rectangle's width covers half the circumference, and its texels stay square.
    auto& rect = settings.tubeUvRect;
    auto vRate = (branch.front().position - branch.back().position) / (settings.tubeRadius * Mathf::PI) / (rect.height / rect.width);
    auto vOffset = random.NextFloat01();
    auto [red, green, blue] = settings.RandomStemColor(random);
    Color color(red, green, blue, 0);

    auto cap = int(mesh.vertices.size());
    AddVertex({rings.back().x - settings.tipCapLength, 0, 0}, {rect.x + rect.width / 2, vOffset + vRate, 0, 0}, color, rings.back().weight);
    auto ringCount = int(rings.size());
    for (int side = 0; side < TubeSides; ++side) {
        auto outwards = Vector2(std::sin(float(side) * SideAngle), std::cos(float(side) * SideAngle)) * settings.tubeRadius;
        auto u = rect.width * (float(std::min(side, TubeSides - side)) / (TubeSides / 2)) + rect.x;
        for (int ring = 0; ring < ringCount; ++ring) {
            auto& [x, weight, share] = rings[ring];
            auto taper = Mathf::Lerp(1, settings.tipRadiusScale, share);
            auto own = int(mesh.vertices.size());
            auto beside = side == 0 ? own + (TubeSides - 1) * ringCount : own - ringCount;
            AddVertex({x, taper * outwards.x, taper * outwards.y}, {u, share * vRate + vOffset, 0, 0}, color, weight);
            if (ring > 0) mesh.triangles.insert(mesh.triangles.end(), {own, beside - 1, own - 1, beside - 1, own, beside});
            if (ring == ringCount - 1) mesh.triangles.insert(mesh.triangles.end(), {own, cap, beside});
        }
    }
}

void BranchMesher::AddLeaves(const Branch& branch) {
    auto& angles = settings.leafRingAngles;
    auto& counts = settings.leafCounts;
    auto firstAngle = std::size_t(random.Next(int(angles.size())));
    auto start = settings.leafStartAtFirstNode ? std::max(settings.leafStartDistance, -branch[1].position) : settings.leafStartDistance;
    auto stations = StationsOf(branch, settings.leafStationsPerSpan);
    for (std::size_t i = 1; i < stations.size(); ++i) {
        auto& station = stations[i];
        auto count = counts.empty() ? 1 : counts[random.Next(int(counts.size()))];
        if (station.x > 0.01f - start) continue;
        auto taper = Mathf::Lerp(1, settings.tipLeafScale, station.share);
        for (int leaf = 0; leaf < count; ++leaf) {
            auto scale = Mathf::Lerp(settings.leafScaleMin, settings.leafScaleMax, random.NextFloat01());
            auto pitch = Mathf::Lerp(settings.leafPitchMin, settings.leafPitchMax, random.NextFloat01());
            AddLeaf(station, scale * taper, float(leaf * (360 / count) + angles[(i + firstAngle) % angles.size()]), pitch);
        }
    }
}

void BranchMesher::AddLeaf(const Station& station, float scale, float yaw, float pitch) {
    auto& shape = settings.RandomLeafShape(random);
    auto leaf = leaves.GenerateLeaf(shape, random.NextNonNegative(), length, true);
    auto curl = Mathf::Lerp(settings.leafCurlMin, settings.leafCurlMax, random.NextFloat01());
    LeafMeshService::CurlVertices(leaf.vertices, curl, settings.leafCurlExponent);
    auto tilt = (2 * random.NextFloat01() - 1) * settings.leafTiltJitter;
    auto rotation = Quaternion::Euler(0, 0, 90) * Quaternion::Euler(tilt, yaw, pitch);
    auto color = settings.leafGradient ? settings.GradientColor(random, station.share) : settings.RandomColor(random);

    for (auto index : leaf.triangles) mesh.triangles.push_back(index + int(mesh.vertices.size()));
    for (std::size_t i = 0; i < leaf.vertices.size(); ++i) {
        color.a = shape->vertexAlpha * (leaf.spineFlags[i] ? BranchSpineAlphaShare : 1);
        AddVertex(rotation * leaf.vertices[i] * scale + Vector3(station.x, 0, 0), leaf.uvs[i], color, station.weight);
    }
}

void BranchMesher::AddVertex(const Vector3& position, const Vector4& uv, const Color& color, const BoneWeight& weight) {
    mesh.vertices.push_back(position);
    mesh.uvs.push_back(uv);
    mesh.colors.push_back(color);
    mesh.boneWeights.push_back(weight);
}

}
