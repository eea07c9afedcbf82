/*
 * Expands the short rows of layouts into full placement rules, brushes and ground entries.
 * `Tumbling` and `Growing` both build on `Standing`, so a change to its defaults reaches every
 * rule made here.
 */
#include "world/hosts/furnishing/stock/LayoutRows.h"
#include "models/scatter/ShapeRegistry.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/items/ModelLibrary.h"

namespace game::LayoutRows {

using namespace engine;

// `depth` serves for other items and for the ground alike: at 0.12, an item of size 20 sinks in by
// 2.4. The growth is strewn over the item alone, not the ground around it.
PlacementRule Standing(RuleFacts facts) {
    return {.candidates = std::move(facts.what),
            .count = facts.count,
            .scaleMin = facts.scale.x,
            .scaleMax = facts.scale.y,
            .noSimulation = true,
            .firstSizeFactor = facts.depth,
            .secondSizeFactor = facts.depth,
            .rotationMode = facts.rotation,
            .decoration = std::move(facts.growth),
            .decorationKind = DecorationKind::Item,
            .skipBelow = facts.skipBelow,
            .region = facts.region};
}

PlacementRule Tumbling(RuleFacts facts) {
    auto rule = Standing(std::move(facts));
    rule.noSimulation = false;
    return rule;
}

// For a plant, `scale` is a share of the volume's height, not of its floor. It sinks in by
// nothing, as `depth` stays 0.
PlacementRule Growing(const char* plant, int count, Vector2 scale, RegionSpec region) {
    return Standing({.what = {plant}, .count = count, .scale = scale, .region = region});
}

GroundScatterBrush Brush(const std::vector<const char*>& keys, float scaleMix, float coverage, SeedingArea area) {
    GroundScatterBrush brush{.scaleMix = scaleMix, .coverage = coverage, .area = area};
    // Each key adds one candidate, in the order given, with whatever the registry returns for it.
    for (auto key : keys) brush.candidates.push_back(ShapeRegistry::TryGet(key));
    return brush;
}

GroundEntry Ground(const char* first, const char* second, float low, float high, float slope) {
    auto materials = GroundMaterialRegistry::Instance();
    return {.firstSource = materials->TryGet(first),
            .secondSource = materials->TryGet(second),
            .heightLow = low,
            .heightHigh = high,
            .heightSlope = slope};
}

Ref<AppearanceEntry> Coating(const char* key) { return ModelLibrary::GetInstance()->TryGetObject(key); }

}
