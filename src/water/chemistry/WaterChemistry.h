#pragma once
#include <cstdint>

/// The formulas that the water's processes and readouts share. Temperatures are in degrees Celsius, salinity in parts per thousand,
/// alkalinity is carbonate hardness in parts per million, gases are in milligrams per litre. Results are finite whatever
/// the water's values are.
namespace game::WaterChemistry {

// Carbon dioxide, alkalinity and pH: from two of them follows the third

/// The first dissociation constant of carbonic acid, as pK.
double CarbonicPk(double salinity, double temperature);
double AlkalinityFromCo2(double carbonDioxide, double ph, double temperature, double salinity);
double Co2FromPhAndAlkalinity(double ph, double alkalinity, double temperature, double salinity);
/// From 0 to 14; water without carbon dioxide has 14.
double PhFromCo2AndAlkalinity(double carbonDioxide, double alkalinity, double temperature, double salinity);

/// Where water would come to rest: the pH that its carbon dioxide calls for, the carbon dioxide that its pH calls for.
struct CarbonateBalance {
    double carbonDioxide = 0;
    double ph = 0;
    bool isReached = false;   ///< one of them within half a per cent
};
CarbonateBalance BalanceOf(double carbonDioxide, double ph, double alkalinity, double temperature, double salinity);

/// Oxygen that water holds under air.
double OxygenSaturation(double temperature, double salinity);

// Curves

/// Into a range; what is no number becomes the lower end.
constexpr double Clamp(double x, double low, double high) { return x > high ? high : x > low ? x : low; }

double EaseOutCubic(double from, double to, double progress);
/// The progress at which the curve reaches a value.
double InverseEaseOutCubic(double from, double to, double value);
double EaseInQuad(double from, double to, double progress);
/// 1 up to `full`, 0 from `zero` on, a parabola between them. Either may be the larger.
double Falloff(double full, double zero, double value);

/// By how much a value moves toward its target in so many seconds. It covers `span` in `hours`, slower and slower, so that a way
/// eight times as long takes twice the time; however the time is cut into steps, it arrives at the same moment.
double ApproachDelta(std::uint32_t seconds, double current, double target, double hours, double span);

}
