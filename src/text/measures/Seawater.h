#pragma once

namespace game {

/// The salinity beyond which no water of the game goes, in parts per thousand.
inline constexpr double HighestSalinity = 100;

/// Kilograms per cubic metre at that salinity (parts per thousand) and temperature (degrees Celsius), by the UNESCO equation of 1981.
double SeawaterDensity(double salinity, double temperature);
/// The density beside that of pure water at 25 degrees.
double SpecificGravity(double salinity, double temperature);
/// To two decimals. 0 for what is lighter than pure water or no number, the highest salinity for what is heavier than any.
double SalinityFromSpecificGravity(double specificGravity, double temperature);

/// By the practical scale of 1978, from the conductivity in millisiemens per centimetre; to two decimals.
double PracticalSalinity(double conductivity, double temperature);
/// The first thousandth of a millisiemens at which water is saltier than this.
double ConductivityForSalinity(double salinity, double temperature);

}
