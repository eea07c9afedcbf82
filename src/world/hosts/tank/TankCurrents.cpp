#include "world/hosts/tank/TankCurrents.h"

namespace game {

using namespace engine;

namespace {

constexpr float PumpReach = 100;
constexpr float JetReach = 50;
constexpr Vector3 JetDirection(-0.2f, -1, 0);
constexpr float BubbleLevel = 0.3f;
constexpr float BubbleRadius = 1;

}

TankCurrents TankCurrents::Of(const FlowOutputs& outputs, const Bounds& volume, float surfaceHeight) {
    auto min = volume.Min();
    auto max = volume.Max();
    auto halfDepth = volume.extents.z;
    auto zoneWidth = std::min(0.3f * volume.Size().x, 3.0f);
    TankCurrents currents;

    auto addPump = [&](float level, float wallX, float zoneX, const Vector3& direction) {
        Rect area{zoneX, volume.center.z - halfDepth / 2, zoneWidth, halfDepth};
        currents.dripZones.push_back({.area = area, .strength = Mathf::Clamp01(level) * 20, .rate = 60});
        currents.sources.emplace_back(Vector3(wallX, surfaceHeight, volume.center.z), direction, level, halfDepth / 2, PumpReach);
    };
    auto& pumps = outputs.sidePumps;
    if (pumps.size() >= 1) addPump(pumps[0], min.x, min.x, Vector3::right);
    if (pumps.size() >= 2) addPump(pumps[1], max.x, max.x - zoneWidth, Vector3::left);

    auto jetBreadth = std::min(halfDepth, 3.0f);
    for (std::size_t i = 0; i < outputs.sideJets.size(); ++i) {
        auto level = outputs.sideJets[i];
        auto z = max.z - float(i) * (halfDepth - jetBreadth);
        Rect area{max.x - zoneWidth, z - 1.5f * jetBreadth, zoneWidth, jetBreadth};
        currents.dripZones.push_back({.area = area, .strength = Mathf::Clamp01(level) * 10, .rate = 30});
        currents.sources.emplace_back(Vector3(max.x, surfaceHeight, z), JetDirection, level * 0.5f, 2 * jetBreadth, JetReach);
    }
    return currents;
}

void TankCurrents::AddBubbles(const Vector3& outlet, float surfaceHeight) {
    if (outlet.y < surfaceHeight) sources.emplace_back(outlet, Vector3::up, BubbleLevel, BubbleRadius, surfaceHeight - outlet.y);
}

}
