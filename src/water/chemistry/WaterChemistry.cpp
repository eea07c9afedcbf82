/*
 * Converts between carbon dioxide, alkalinity and pH, looks up oxygen saturation, and shapes
 * values along curves. The three carbonate conversions share one relation, in which the ratio of
 * carbon dioxide to bicarbonate is 10 to the power of pK minus pH, and BalanceOf runs two of them
 * against the current values. Oxygen comes from a table filled once at program start. Apart from
 * that constant table the functions keep no state, so their results depend only on their
 * arguments.
 */
#include "water/chemistry/WaterChemistry.h"
#include "base/Numbers.h"
#include "water/chemistry/Hardness.h"
#include <algorithm>
#include <array>
#include <cmath>

namespace game::WaterChemistry {

namespace {
constexpr double ZeroCelsius = 273.15;   // in kelvin
/// Carbon dioxide per degree of carbonate hardness at pH = pK, where there is as much of it as of bicarbonate: 0.356 mmol/l of 44 g/mol.
/// Saved tanks reached their equilibrium with the rounded value.
constexpr double Co2PerDegree = 15.664, Co2PerDegreeRounded = 15.664f;
constexpr double BalanceTolerance = 1.005;
constexpr double Epsilon = 0.00001;

double FiniteOrZero(double x) { return std::isfinite(x) ? x : 0; }
// The comparison is strict, so two zeros don't count as close.
bool IsClose(double a, double b) { return std::max(a, b) < std::min(a, b) * BalanceTolerance; }

/// The solubility of oxygen by the equation of Benson and Krause, at sea level.
double SolubilityOfOxygen(double temperature, double salinity) {
    auto t = 1 / (temperature + ZeroCelsius);
    auto fresh = -139.34411 + t * (1.575701e5 + t * (-6.642308e7 + t * (1.243800e10 - t * 8.621949e11)));
    return std::exp(fresh - salinity * (1.7674e-2 + t * (-10.754 + t * 2140.7)));
}

// Columns are whole degrees from 0 to 41, rows are salinities from 0 to 40 in steps of 5.
constexpr int MaxDegree = 41, SalinityStep = 5, SalinityRows = 9;
using OxygenTable = std::array<std::array<double, MaxDegree + 1>, SalinityRows>;
// Filled during static initialization, so static initializers in other source files must not rely
// on OxygenSaturation.
const OxygenTable Oxygen = [] {
    OxygenTable table;
    for (int row = 0; row < SalinityRows; ++row)
        for (int degree = 0; degree <= MaxDegree; ++degree) table[row][degree] = SolubilityOfOxygen(degree, row * SalinityStep);
    return table;
}();
}

// In fresh water this is the first dissociation constant of carbonic acid by Harned and Davis (1943). The other terms fit it to salt water.
double CarbonicPk(double salinity, double temperature) {
    auto kelvin = temperature + ZeroCelsius;
    auto fresh = 3404.71 / kelvin - 14.8435 + 0.032786 * kelvin;
    auto perRoot = -14.3456 / kelvin - 0.0230848, perSalinity = 0.429955 / kelvin + 0.000691881;
    // A negative salinity would make the square root NaN.
    salinity = std::max(salinity, 0.0);
    return FiniteOrZero(fresh + perRoot * std::sqrt(salinity) + perSalinity * salinity);
}

// At a pH one above pK the ratio is 0.1, so 15.664 mg/l of carbon dioxide means 10 degrees of
// hardness.
double AlkalinityFromCo2(double carbonDioxide, double ph, double temperature, double salinity) {
    auto ratio = std::pow(10, CarbonicPk(salinity, temperature) - ph);
    return FiniteOrZero(Hardness::FromDegrees(carbonDioxide / (ratio * Co2PerDegreeRounded)));
}

double Co2FromPhAndAlkalinity(double ph, double alkalinity, double temperature, double salinity) {
    return FiniteOrZero(std::pow(10, CarbonicPk(salinity, temperature) - ph) * Hardness::ToDegrees(alkalinity) * Co2PerDegreeRounded);
}

// Zero alkalinity gives 0, even without carbon dioxide, because Clamp turns the NaN of 0 / 0 into
// its lower bound.
double PhFromCo2AndAlkalinity(double carbonDioxide, double alkalinity, double temperature, double salinity) {
    return Clamp(CarbonicPk(salinity, temperature) - std::log10(carbonDioxide / (Hardness::ToDegrees(alkalinity) * Co2PerDegree)), 0, 14);
}

CarbonateBalance BalanceOf(double carbonDioxide, double ph, double alkalinity, double temperature, double salinity) {
    CarbonateBalance balance{Co2FromPhAndAlkalinity(ph, alkalinity, temperature, salinity),
                             PhFromCo2AndAlkalinity(carbonDioxide, alkalinity, temperature, salinity)};
    balance.isReached = IsClose(balance.ph, ph) || IsClose(balance.carbonDioxide, carbonDioxide);
    return balance;
}

double OxygenSaturation(double temperature, double salinity) {
    auto x = Clamp(temperature, 0, MaxDegree), y = Clamp(salinity / SalinityStep, 0, SalinityRows - 1);
    // Stopping one short of the last column and row keeps degree + 1 and row + 1 inside the table.
    // At 41 degrees the column is 40 with a weight of 1 on its neighbour.
    auto degree = std::min(int(x), MaxDegree - 1), row = std::min(int(y), SalinityRows - 2);
    auto at = [&](int r) { return Oxygen[r][degree] + (Oxygen[r][degree + 1] - Oxygen[r][degree]) * (x - degree); };
    return at(row) + (at(row + 1) - at(row)) * (y - row);
}

double EaseOutCubic(double from, double to, double progress) {
    auto left = 1 - progress;
    return to - left * left * left * (to - from);
}

// From 0 to 8, the value 7 leaves an eighth of the way, whose cube root is 0.5, so the progress is
// 0.5. A range of almost no length counts as finished.
double InverseEaseOutCubic(double from, double to, double value) {
    if (std::abs(to - from) < Epsilon) return 1;
    return 1 - std::cbrt((to - value) / (to - from));
}

double EaseInQuad(double from, double to, double progress) { return (to - from) * progress * progress + from; }

double Falloff(double full, double zero, double value) {
    // Equal bounds make a hard step and would otherwise divide by zero.
    if (full == zero) return value >= zero ? 0 : 1;
    auto fraction = Clamp01((value - full) / (zero - full));
    return 1 - fraction * fraction;
}

double ApproachDelta(std::uint32_t seconds, double current, double target, double hours, double span) {
    auto offset = target - current;
    if (!std::isfinite(offset) || !std::isfinite(span) || span <= 0 || !(hours >= 0) || seconds == 0) return 0;
    auto distance = std::abs(offset);
    // Without hours the value jumps to its target, which also avoids dividing by zero below.
    if (hours == 0 || std::max(distance, span) < Epsilon) return offset;
    // distance / span is the cube of the remaining time, measured in units of `hours`
    auto timeLeft = std::max(std::cbrt(distance / span) - seconds / 3600.0 / hours, 0.0);
    // With a span of 1 and 24 hours, a distance of 8 has 2 units of time left. After a day 1 unit
    // and a distance of 1 remain, so the result is 7.
    return std::copysign(distance - span * timeLeft * timeLeft * timeLeft, offset);
}

}
