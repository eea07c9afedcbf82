/*
 * Gives read access to the values of a water body and to the inputs that shape them. Nothing is
 * cached, so each call reflects the water at that moment.
 */
#pragma once
#include "api/IWaterDetails.h"
#include "water/WaterBody.h"

namespace game {

/// Provides the details behind the values of a water body, which must outlive this object.
class WaterDetails final : public IWaterDetails {
public:
    explicit WaterDetails(const WaterBody& water) : water_(water) {}

    double Value(ParameterKind kind) const override { return water_.Value(kind); }
    double Equilibrium(ParameterKind kind) const override;
    double BacteriaCapacity(ParameterKind bacteria) const override { return water_.Inputs().RoomOf(bacteria).Capacity(); }
    std::array<double, 5> BacteriaRoomShares(ParameterKind bacteria) const override;
    std::array<double, 4> FlowShares() const override;
    std::array<double, 4> TanninShares() const override;
    // The level that the tannin sources lead to in the present volume, not the current value.
    // BalanceTannin uses the same figure as its target.
    double TanninSupply() const override { return water_.Inputs().tannin.Level(float(water_.Litres())); }

private:
    const WaterBody& water_;
};

}
