#pragma once
#include "engine/scene/Object.h"
#include "genome/HabitatSettings.h"
#include <string>

namespace game {

/// What is known of a prepared creature before its asset is loaded.
class PrefabEntry : public engine::Object {
public:
    std::string name;                ///< its key in saved tanks
    std::string assetKey;            ///< the address of its asset
    float maxSize = 1;               ///< when fully grown, in centimetres
    std::int32_t suitedWaters = 0;   ///< bits of `SuitedWaters`
    HabitatSettings habitatSettings;
};

}
