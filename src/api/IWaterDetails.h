#pragma once
#include "api/kinds/ParameterKind.h"
#include <array>

namespace game {

/// Where the water's values come from, as its descriptions tell the player. Shares go from 0 to 1.
class IWaterDetails {
public:
    virtual double Value(ParameterKind kind) const = 0;
    /// The pH and carbon dioxide that each other call for, and the oxygen that the water can hold.
    virtual double Equilibrium(ParameterKind kind) const = 0;
    /// How large the colony could grow.
    virtual double BacteriaCapacity(ParameterKind bacteria) const = 0;
    /// The shares of ground, decorations, filter media, dressing and wall backgrounds in the room of those bacteria.
    virtual std::array<double, 5> BacteriaRoomShares(ParameterKind bacteria) const = 0;
    /// What filters, skimmers, decorations, and pumps and heaters give to the flow.
    virtual std::array<double, 4> FlowShares() const = 0;
    /// The shares of decorations, wall backgrounds, ground and dressing in the tannin that seeps in.
    virtual std::array<double, 4> TanninShares() const = 0;
    /// How much seeps in, for the litres that there are.
    virtual double TanninSupply() const = 0;

protected:
    ~IWaterDetails() = default;
};

}
