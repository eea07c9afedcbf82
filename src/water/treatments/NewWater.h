#pragma once
#include "water/WaterBody.h"
#include "water/chemistry/Hardness.h"

namespace game {

/// The composition of water that is added to a tank, in the parameters' units.
struct NewWater {
    double ph = 7;
    double carbonateHardness = 0;
    double oxygen = 0;
    double carbonDioxide = 0;
    double salinity = 0;
    double temperature = 0;
    double ammonia = 0, nitrite = 0, nitrate = 0;
    double waste = 0;
    double chlorine = 0, chloramine = 0;
    double calcium = 0, magnesium = 0;
    double tannin = 0;
    double waterAlgae = 1;

    double GeneralHardness() const { return Hardness::FromCalciumMagnesium(calcium, magnesium); }
    /// Returns 0 for a parameter that new water doesn't have.
    double ValueOf(ParameterKind kind) const;

    struct Part {
        ParameterKind kind;
        double NewWater::*value;
    };
    /// The parameters that are mixed in a water change. General hardness is derived from them.
    static const std::array<Part, 16> Parts;
};

/// The amount of new water for a tank.
struct WaterPortion {
    double litres = 0;
    double targetSalinity = 0;   ///< of the whole tank after the change; used by `SaltMixWater`
};

/// Returns the composition of new water for the tank's current state.
using WaterRecipe = NewWater (*)(const WaterBody& tank, const WaterPortion& portion);

/// Returns hard water with chlorine, chloramine and some nitrate.
NewWater TapWater(const WaterBody& tank, const WaterPortion& portion = {});
/// Returns water without minerals and with little oxygen.
NewWater PureWater(const WaterBody& tank, const WaterPortion& portion = {});
/// Returns water with every value in the middle of the range that the tank's inhabitants prefer, or else that fish prefer in
/// the tank's type of water. It brings only the least nitrite, nitrate and waste that is good there.
NewWater TargetMatchedWater(const WaterBody& tank, const WaterPortion& portion = {});
/// Returns water salty enough to reach the target salinity, with the other sea salts in proportion.
NewWater SaltMixWater(const WaterBody& tank, const WaterPortion& portion);

/// Replaces all of the tank's water.
void FillWith(WaterBody& tank, const NewWater& water);

}
