#pragma once
#include "tank/collections/TankRecordTypes.h"
#include "tank/water/LivingPool.h"
#include "water/life/StressAccumulator.h"

namespace game {

/// A fish, its load on the water and its stress.
class FishMirror {
    Ref<Fish> fish_;   ///< outlives the accumulator
    double mass_ = 0;
    FishLoad load_;

public:
    FishMirror(Fish& fish, const WaterBody& water);

    const Fish& GetRecord() const { return *fish_; }
    const FishLoad& Load() const { return load_; }
    void Sync(WaterBody& water);

    StressAccumulator stress;
};

/// The fish of a tank.
class FishPool final : public LivingPool<FishMirror> {
private:
    void Apply(WaterBody& water) const override;
    void ApplyStress(WaterInputs& inputs) const override;
};

}
