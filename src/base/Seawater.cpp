#include "base/Seawater.h"
#include "base/Numbers.h"
#include <cmath>

namespace game {

namespace {
constexpr double PureWaterDensity = 997.0479575078125;

/// The value of a polynomial, lowest coefficient first.
template <int N> double Polynomial(const double (&coefficients)[N], double x) {
    double value = 0;
    for (int i = N; i-- > 0;) value = value * x + coefficients[i];
    return value;
}
}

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
    constexpr int StepsPerUnit = 1000;
    auto target = specificGravity * PureWaterDensity;
    if (std::isnan(target) || std::isnan(temperature)) return 0;
    // water grows heavier with every step of salt: the first step above the target is found by halving
    int below = -1, above = int(HighestSalinity) * StepsPerUnit;
    while (above - below > 1) {
        auto middle = (below + above) / 2;
        (SeawaterDensity(double(middle) / StepsPerUnit, temperature) > target ? above : below) = middle;
    }
    return RoundDecimals(double(above) / StepsPerUnit, 2);
}

}
