#pragma once

namespace game {

/// The tunable rates of a body of water. Each pair of hours and span is passed to `WaterChemistry::ApproachDelta`.
struct WaterCoefficients {
    double carbonDioxideExchangeSpan = 0.01;
    double carbonDioxideEquilibriumHours = 24;
    double carbonDioxideEquilibriumSpan = 0.01;
    double oxygenExchangeSpan = 0.0002;
    double phEquilibriumHours = 24;
    double phEquilibriumSpan = 0.001;
    double chlorineExchangeTarget = 0.0001;
    double chlorineExchangeSpan = 0.1;
    double ammoniaExchangeTarget = 0.0001;
    double ammoniaExchangeSpan = 0.001;
    double tanninBalanceHours = 96;
    double tanninBalanceSpan = 0.0001;
    double tanninPhFloor = 6;   ///< tannin does not lower the pH below this
    double temperatureExchangeHours = 24;

    double fishOxygenRate = 0.35;
    double fishCarbonDioxideRatio = 1.375;
    double fishWasteRate = 0.0512 * 7 / 3;
    double fishAmmoniaRate = 0.0512;

    double plantOxygenRate = 0.05;
    double plantCarbonDioxideRatio = 1.375;
    double plantAmmoniaRate = 0.02;
    double plantNitrateRate = 0.01;
    double plantWasteRate = 0.01;

    double carbonateUptakeRate = 1.0 / 30;
    double calciumUptakeRate = 1.0 / 75;

    double wasteDecayRate = 0.1;
    double wasteAmmoniaYield = 0.5;
};

}
