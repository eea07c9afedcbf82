#pragma once
#include "tank/water/TankWaterModel.h"

// What a keeper does by hand, in the demos that live through a year.

namespace game {

inline constexpr int DaysPerYear = 365;
inline constexpr int HalfYear = 26 * 7;   ///< in days
/// The fraction of the water that is changed each week.
inline constexpr double UsualChange = 0.25;

TankWaterModel& WaterOf(const ITank& tank);
/// Returns the average of the tank's fish.
double MeanStress(const ITank& tank);
/// Returns that of the fish that is worst off.
double WorstStress(const ITank& tank);

/// Changes this fraction of the water for dechlorinated tap water, or for new salt water.
void ChangeWater(const ITank& tank, double share);
/// Changes this fraction of the water for water that is prepared to suit the tank.
void ChangeForMatchedWater(const ITank& tank, double share);
/// Changes some water and cleans the glass once a week, and cleans the filters once a month.
void CareFor(const ITank& tank, int day, double changedShare = UsualChange, void (*change)(const ITank&, double) = ChangeWater);

}
