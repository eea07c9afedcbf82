#pragma once
#include "world/hosts/furnishing/PlacementRule.h"

namespace game {

/// What is remembered of an item from its creation until it is settled.
struct PlacementRecord {
    const PlacementRule* rule = nullptr;
    bool isExplicit = false;
    int selector = 0;
    int seed = 0;
    float size = 0;
    engine::Vector3 target = {};
    engine::Quaternion rotation = {};
    engine::Bounds region = {};
};

/// A part that a build has created. A relief wall has no record.
struct PendingPart {
    Ref<ScenePart> part;
    std::optional<PlacementRecord> record;
};

}
