#pragma once
#include "records/living/WaterEffect.h"
#include <optional>

namespace game {

/// The base of every record service that affects the water. It caches the effect until it is invalidated.
class WaterEffectSource {
public:
    /// Computes the effect if the cache is stale. After an exception the cache stays stale.
    const WaterEffect& GetWaterEffect() const {
        if (!effect_) effect_ = ComputeWaterEffect();
        return *effect_;
    }
    /// The tank calls this before each round of reading, so a service need not call it when its record changes.
    void InvalidateWaterEffect() { effect_.reset(); }
    /// Computes the effect again and returns it.
    const WaterEffect& ReadWaterEffect() {
        InvalidateWaterEffect();
        return GetWaterEffect();
    }

protected:
    ~WaterEffectSource() = default;
    virtual WaterEffect ComputeWaterEffect() const = 0;

private:
    mutable std::optional<WaterEffect> effect_;
};

}
