#pragma once

namespace game {

/// The upper limit of salinity, in parts per thousand.
inline constexpr double HighestSalinity = 100;

/// Kilograms per cubic metre at that salinity (parts per thousand) and temperature (degrees Celsius), by the UNESCO equation of 1981.
double SeawaterDensity(double salinity, double temperature);
/// The density relative to that of pure water at 25 degrees.
double SpecificGravity(double salinity, double temperature);
/// Rounded to two decimals and limited to the range from 0 to `HighestSalinity`. Returns 0 for NaN.
double SalinityFromSpecificGravity(double specificGravity, double temperature);

/// By the practical scale of 1978, from the conductivity in millisiemens per centimetre; to two decimals.
double PracticalSalinity(double conductivity, double temperature);
/// Returns the lowest conductivity, in steps of 0.001 mS/cm, whose salinity exceeds the given one.
double ConductivityForSalinity(double salinity, double temperature);

}
