#pragma once
#include "base/Numbers.h"
#include <cmath>

/// How exactly the loads on the water are kept and compared.
namespace game::rounding {

inline constexpr int SumDigits = 4;
inline constexpr double Tolerance = 0.001;

/// A record's number as sums of loads hold it.
inline double Kept(double x) { return RoundDecimals(RoundDecimals(x, 6), SumDigits); }
/// Rounded, since a difference of exactly the tolerance is rarely exact in binary.
inline double Distance(double a, double b) { return RoundDecimals(std::abs(a - b), 6); }

}
