#pragma once

namespace game {

/// The tunable rates of a body of water. No paper gives them: they set the pace of the game.
///
/// A parameter that drifts toward a target has a pair of hours and span, for `WaterChemistry::ApproachDelta`: the last `span` of the
/// distance, in the parameter's unit, takes that many hours. Where only the span is here, the hours depend on how the water moves.
struct WaterCoefficients {
    double carbonDioxideExchangeSpan = 0.01;
    double carbonDioxideEquilibriumHours = 24;
    double carbonDioxideEquilibriumSpan = 0.01;
    double oxygenExchangeSpan = 0.0002;
    double phEquilibriumHours = 24;
    double phEquilibriumSpan = 0.001;
    double chlorineExchangeTarget = 0.0001;   ///< mg/l
    double chlorineExchangeSpan = 0.1;
    double ammoniaExchangeTarget = 0.0001;   ///< mg/l
    double ammoniaExchangeSpan = 0.001;
    double tanninBalanceHours = 96;
    double tanninBalanceSpan = 0.0001;
    double tanninPhFloor = 6;   ///< tannin does not lower the pH below this
    double temperatureExchangeHours = 24;

    // Milligrams an hour for each unit of the fish's load.
    double fishOxygenRate = 0.35;
    double fishCarbonDioxideRatio = 1.375;   ///< to the oxygen: a molecule for a molecule, which weigh 44 and 32
    double fishWasteRate = 0.0512 * 7 / 3;
    double fishAmmoniaRate = 0.0512;

    // Milligrams an hour for each unit of the plants' load, at full growth in fresh water.
    double plantOxygenRate = 0.05;
    double plantCarbonDioxideRatio = 1.375;   ///< to the oxygen, as for fish
    double plantAmmoniaRate = 0.02;
    double plantNitrateRate = 0.01;
    double plantWasteRate = 0.01;

    // What corals and coralline algae take up for each unit of their surface.
    double carbonateUptakeRate = 1.0 / 30;
    double calciumUptakeRate = 1.0 / 75;   ///< calcium and magnesium together

    double wasteDecayRate = 0.1;      ///< the share of the waste that decays in a day
    double wasteAmmoniaYield = 0.5;   ///< ammonia for each unit of decayed waste

    double spare = 0.08;   ///< no process reads it
};

}
