#include "plants/stems/BranchLayout.h"
#include "core/values/SeededRandom.h"
#include "plants/stems/PlantSettings.h"

namespace game {

using namespace engine;

BranchLayout BranchLayout::GrowBranches(const PlantSettings& settings, float length, SeededRandom& random) {
    if (!(settings.nodeSpacing > 0 && settings.spacingGrowth >= 0)) throw ArgumentError("The nodes of a branch must lie apart.");
    BranchLayout layout;
    layout.GrowBranch(settings, length, {});
    auto forks = std::min(layout.branches.front().size() - 1, settings.branchChances.size());
    for (std::size_t node = 0; node < forks; ++node) {
        if (settings.branchChances[node] <= random.NextFloat01()) continue;
        auto share = Mathf::Lerp(1 / (settings.lengthVariation + 1), 1, random.NextFloat01());
        layout.GrowBranch(settings, share * length, layout.branches.front()[node]);
    }
    return layout;
}

void BranchLayout::GrowBranch(const PlantSettings& settings, float length, StemNode from) {
    from.id = segmentCount;
    auto& nodes = branches.emplace_back(1, from);
    auto reach = -from.position;
    do {
        for (std::size_t node = 1; node < nodes.size(); ++node) {
            nodes[node].position -= float(node) * settings.spacingGrowth;
            reach += settings.spacingGrowth;
        }
        reach += settings.nodeSpacing;
        auto previous = nodes.back();
        nodes.push_back({.id = previous.id + 1, .parent = previous.id, .position = -reach, .depth = previous.depth + 1});
    } while (reach < length);

    segmentCount = std::exchange(nodes.back().id, StemNode::None);
    maxDepth = std::max(maxDepth, nodes.back().depth + 1);
    for (auto& node : nodes) node.position = (node.position - from.position) * (length / reach) + from.position;
}

}
