#pragma once
#include "engine/scene/Transform.h"
#include "models/scatter/SurfaceScatterSettings.h"
#include <optional>

namespace game {

/// The place of one piece of a dressing.
struct ScatterInstance {
    engine::Vector3 position;
    engine::Vector3 normal;
    float scale = 1;
    std::int32_t seed = 0;

    bool operator==(const ScatterInstance&) const = default;
};

/// The pieces that belong to a model, in the model's own space.
struct ScatterSet {
    Ref<SurfaceScatterSettings> settings;   ///< never empty
    std::vector<ScatterInstance> instances;
    std::int32_t seed = 0;
    WeakRef<engine::Transform> parent = {};   ///< set by the scene object that carries the set
    /// In place of the colours of the settings.
    std::optional<engine::Color> firstColour = {};
    std::optional<engine::Color> secondColour = {};
};

}
