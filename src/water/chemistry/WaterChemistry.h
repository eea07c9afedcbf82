#pragma once
#include <cstdint>

/// The formulas that the water's processes and readouts share. Temperatures are in degrees Celsius, salinity in parts per thousand,
/// alkalinity is carbonate hardness in parts per million, gases are in milligrams per litre. Results are finite for all
/// parameter values.
namespace game::WaterChemistry {

// Carbon dioxide, alkalinity and pH: any two determine the third

/// The first dissociation constant of carbonic acid, as pK.
double CarbonicPk(double salinity, double temperature);
double AlkalinityFromCo2(double carbonDioxide, double ph, double temperature, double salinity);
double Co2FromPhAndAlkalinity(double ph, double alkalinity, double temperature, double salinity);
/// Returns 0 to 14; 14 for water without carbon dioxide.
double PhFromCo2AndAlkalinity(double carbonDioxide, double alkalinity, double temperature, double salinity);

/// The equilibrium values: the pH that matches the current carbon dioxide, and the carbon dioxide that matches the current pH.
struct CarbonateBalance {
    double carbonDioxide = 0;
    double ph = 0;
    bool isReached = false;   ///< true if either current value is within 0.5 % of its equilibrium
};
CarbonateBalance BalanceOf(double carbonDioxide, double ph, double alkalinity, double temperature, double salinity);

/// Returns the oxygen content of water that is saturated with air.
double OxygenSaturation(double temperature, double salinity);

// Curves

/// Clamps to a range; NaN becomes `low`.
constexpr double Clamp(double x, double low, double high) { return x > high ? high : x > low ? x : low; }

double EaseOutCubic(double from, double to, double progress);
/// Returns the progress at which `EaseOutCubic` reaches the value.
double InverseEaseOutCubic(double from, double to, double value);
double EaseInQuad(double from, double to, double progress);
/// Returns 1 up to `full`, 0 from `zero` on, and a parabola in between. Either bound may be the larger.
double Falloff(double full, double zero, double value);

/// Returns how far a value moves toward its target in the given seconds. A distance of `span` takes `hours`, and eight times that
/// distance takes twice as long. The time of arrival does not depend on the length of the steps.
double ApproachDelta(std::uint32_t seconds, double current, double target, double hours, double span);

}
