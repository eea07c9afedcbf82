#pragma once
#include "creatures/walkers/WalkerSettings.h"
#include "engine/scene/Transform.h"

namespace game {

/// A small bone that a walker raises and lowers within a second, such as an eye's stalk. It starts raised.
class BlendBone {
public:
    float target = 1;   ///< 0 is lowered, 1 raised

    BlendBone(engine::Transform& bone, const WalkerSettings::Side& settings) : bone_(&bone), settings_(settings) {}

    float GetValue() const { return value_; }
    /// Once a frame.
    void Update();

private:
    const Ref<engine::Transform> bone_;
    const WalkerSettings::Side& settings_;
    float value_ = 1;
};

}
