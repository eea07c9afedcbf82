#pragma once
#include "engine/math/Color.h"
#include "genome/FishFamily.h"
#include "models/definitions/GeneratedModelAsset.h"
#include "models/definitions/GeneratedModelDefinition.h"
#include <span>

namespace game {

/// One asset of a built-in model. Models may share one.
struct ModelLook {
    const char* name;   ///< its address is `models/looks/` and the name
    /// `textureSize` is 512, or less in tests.
    void (*paint)(GeneratedModelAsset& asset, int textureSize);
};

/// A built-in generated model. The fields are those of its `GeneratedModelDefinition`.
struct GeneratedModelFacts {
    const char* key;
    const char* nameKey;
    GeneratorKind kind;
    std::int32_t groups;
    std::int32_t suitedWaters = SuitedWaters::Fresh | SuitedWaters::Salt;
    float minSize;
    float maxSize;
    bool overlayForced = false;
    bool paintAllowed = false;
    bool isSoftCoral = false;
    float nitrifyingRate = 0;
    float denitrifyingRate = 0;
    float tanninRate = 0;
    float bacteriaTuning = 0;
    std::span<const ModelLook> looks;         ///< the variant number picks one, so a released list never changes
    engine::Color iconColour;                 ///< of the first look, which a new one has
    float (*iconShape)(engine::Vector2 uv);   ///< 1 inside the icon's shape, 0 outside
};

// The families of models, each in a file of its own.
std::span<const GeneratedModelFacts> StoneModels();
std::span<const GeneratedModelFacts> CoralModels();
std::span<const GeneratedModelFacts> BranchModels();

}
