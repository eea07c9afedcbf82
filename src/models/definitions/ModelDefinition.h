#pragma once
#include "engine/scene/Object.h"
#include <string>

namespace game {

/// The bits of `ModelDefinition::groups`.
struct ModelGroups {
    static constexpr std::int32_t Stone = 1;
    static constexpr std::int32_t Wood = 2;
    static constexpr std::int32_t Coral = 4;
    static constexpr std::int32_t Plant = 8;
    static constexpr std::int32_t Bubbler = 16;
    static constexpr std::int32_t Ornament = 32;
};

/// What is known of a model without loading it. Sizes are in centimetres.
class ModelDefinition : public engine::Object {
public:
    std::string name;      ///< its key
    std::string nameKey;   ///< of the text that players read
    bool enabled = true;
    float minSize = 1;
    float maxSize = 1;
    std::int32_t groups = 0;         ///< `ModelGroups`
    std::int32_t suitedWaters = 0;   ///< `SuitedWaters`
    bool auxiliarySwitch = false;    ///< the library reports it unchanged
    Ref<engine::Object> icon;        ///< a sprite or a texture, for lists

    bool IsCoral() const { return (groups & ModelGroups::Coral) != 0; }
    /// Also used as the model's volume in the water's sums.
    virtual float MassFromSize(float size) const = 0;
};

/// A model that is one rigid mesh: a generated or a prepared one.
class RigidModelDefinition : public ModelDefinition {
public:
    bool overlayForced = false;   ///< shows its coating whatever its overlay level
    bool paintAllowed = false;    ///< the dressing brush works on it
    bool isSoftCoral = false;     ///< as a coral it builds no skeleton

    // What it does to the water. The three rates are multiplied by `MassFromSize`.
    float nitrifyingRate = 0;
    float denitrifyingRate = 0;
    float tanninRate = 0;
    float bacteriaTuning = 0;   ///< 0 to 1
};

}
