#pragma once
#include "api/kinds/ParameterKind.h"
#include <array>

namespace game {

/// The figures behind the water's values, for the descriptions that the player reads. Shares are from 0 to 1.
class IWaterDetails {
public:
    virtual double Value(ParameterKind kind) const = 0;
    /// Returns the equilibrium value of pH or carbon dioxide, or the saturation of oxygen.
    virtual double Equilibrium(ParameterKind kind) const = 0;
    /// Returns the maximum size of the colony.
    virtual double BacteriaCapacity(ParameterKind bacteria) const = 0;
    /// Returns the shares of ground, decorations, filter media, dressing and wall backgrounds in the colony's room.
    virtual std::array<double, 5> BacteriaRoomShares(ParameterKind bacteria) const = 0;
    /// Returns the flow from filters, skimmers, decorations and regulators (pumps and heaters).
    virtual std::array<double, 4> FlowShares() const = 0;
    /// Returns the shares of decorations, wall backgrounds, ground and dressing in the tannin supply.
    virtual std::array<double, 4> TanninShares() const = 0;
    /// Returns the tannin level that the supply produces in the current volume.
    virtual double TanninSupply() const = 0;

protected:
    ~IWaterDetails() = default;
};

}
