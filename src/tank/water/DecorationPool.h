#pragma once
#include "modules/decorations/Decoration.h"
#include "tank/water/FurnishingPool.h"
#include "tank/water/LivingPool.h"
#include "water/VesselShape.h"

namespace game {

/// A decoration, its effect on the water and its stress.
class DecorationMirror : public FurnishingMirror<Decoration, SourceGroup::Decoration> {
public:
    DecorationMirror(Decoration& decoration, const WaterBody& water, Arrival arrival = Arrival::Present);

    StressAccumulator stress;
};

/// The plants, corals, stones and ornaments of a tank.
class DecorationPool final : public LivingPool<DecorationMirror> {
public:
    explicit DecorationPool(const VesselShape& shape) : shape_(shape) {}

private:
    void Apply(WaterBody& water) const override;
    void ApplyStress(WaterInputs& inputs) const override;

    const VesselShape& shape_;
};

}
