#include "text/measures/Seawater.h"
#include "base/Numbers.h"
#include <algorithm>
#include <cmath>

namespace game {

namespace {
constexpr double PureWaterDensity = 997.0479575078125;   // kg/m³, at 25 °C

/// The value of a polynomial, lowest coefficient first.
template <int N> double Polynomial(const double (&coefficients)[N], double x) {
    double value = 0;
    for (int i = N; i-- > 0;) value = value * x + coefficients[i];
    return value;
}

/// Returns the lowest multiple of 0.001, at most `highest`, at which a rising function exceeds the target. Uses bisection.
template <class F> double FirstAbove(double target, double highest, F&& function) {
    constexpr int StepsPerUnit = 1000;
    int below = -1, above = int(highest) * StepsPerUnit;
    while (above - below > 1) {
        auto middle = (below + above) / 2;
        (function(double(middle) / StepsPerUnit) > target ? above : below) = middle;
    }
    return double(above) / StepsPerUnit;
}

/// The Practical Salinity Scale of 1978 (UNESCO technical paper 36), at sea level. In mS/cm and degrees Celsius.
double SalinityOfConductivity(double conductivity, double temperature) {
    constexpr double StandardSeawater = 42.914;   // of salinity 35, at 15 °C
    constexpr double OfTemperature[] = {0.6766097, 0.0200564, 0.0001104259, -6.9698e-7, 1.0031e-9};
    // Both are polynomials in the square root of the conductivity ratio.
    constexpr double AtFifteenDegrees[] = {0.008, -0.1692, 25.3851, 14.0941, -7.0261, 2.7081};
    constexpr double PerDegree[] = {0.0005, -0.0056, -0.0066, -0.0375, 0.0636, -0.0144};
    auto root = std::sqrt(conductivity / StandardSeawater / Polynomial(OfTemperature, temperature));
    auto warmer = temperature - 15;
    auto salinity = Polynomial(AtFifteenDegrees, root) + warmer / (1 + 0.0162 * warmer) * Polynomial(PerDegree, root);
    return std::isfinite(salinity) ? salinity : 0;
}
}

// The international equation of state of seawater of 1980 (UNESCO technical paper 36), at sea level.
double SeawaterDensity(double salinity, double temperature) {
    constexpr double Pure[] = {999.842594, 0.06793952, -0.00909529, 0.0001001685, -1.120083e-6, 6.536332e-9};
    constexpr double PerSalinity[] = {0.824493, -0.0040899, 7.6438e-5, -8.2467e-7, 5.3875e-9};
    constexpr double PerSalinityAndRoot[] = {-0.00572466, 0.00010227, -1.6546e-6};
    constexpr double PerSquare = 0.00048314;
    return Polynomial(Pure, temperature) + Polynomial(PerSalinity, temperature) * salinity +
           Polynomial(PerSalinityAndRoot, temperature) * salinity * std::sqrt(salinity) + PerSquare * salinity * salinity;
}

double SpecificGravity(double salinity, double temperature) { return SeawaterDensity(salinity, temperature) / PureWaterDensity; }

double SalinityFromSpecificGravity(double specificGravity, double temperature) {
    auto target = specificGravity * PureWaterDensity;
    if (std::isnan(target) || std::isnan(temperature)) return 0;
    return RoundDecimals(FirstAbove(target, HighestSalinity, [&](double salinity) { return SeawaterDensity(salinity, temperature); }), 2);
}

double PracticalSalinity(double conductivity, double temperature) {
    return RoundDecimals(SalinityOfConductivity(conductivity, temperature), 2);
}

double ConductivityForSalinity(double salinity, double temperature) {
    constexpr double HighestConductivity = 1000;
    if (std::isnan(salinity) || std::isnan(temperature)) return 0;
    return FirstAbove(std::min(salinity, HighestSalinity), HighestConductivity,
                      [&](double conductivity) { return SalinityOfConductivity(conductivity, temperature); });
}

}
