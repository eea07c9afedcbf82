#pragma once
#include "water/WaterBody.h"
#include "water/chemistry/Hardness.h"

namespace game {

/// What is in the water that is poured into a tank. Units are those of the parameters.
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

    struct Part {
        ParameterKind kind;
        double NewWater::*value;
    };
    /// Whatever mixes when waters meet; general hardness follows from it.
    static const std::array<Part, 16> Parts;
};

/// How much new water a tank gets.
struct WaterPortion {
    double litres = 0;
    double targetSalinity = 0;   ///< that all of the tank shall have afterwards; for water that salt is mixed into
};

/// Makes new water for a tank as it is now.
using WaterRecipe = NewWater (*)(const WaterBody& tank, const WaterPortion& portion);

/// Hard, with chlorine, chloramine and some nitrate.
NewWater TapWater(const WaterBody& tank, const WaterPortion& portion = {});
/// Nothing is dissolved in it but some air.
NewWater PureWater(const WaterBody& tank, const WaterPortion& portion = {});
/// As salty as it takes to reach the target, with the other salts of the sea in proportion.
NewWater SaltMixWater(const WaterBody& tank, const WaterPortion& portion);

/// The tank holds only the new water from now on.
void FillWith(WaterBody& tank, const NewWater& water);

}
