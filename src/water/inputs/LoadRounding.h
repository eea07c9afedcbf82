#pragma once
#include "base/Numbers.h"
#include <cmath>

/// The precision with which loads are stored and compared.
namespace game::rounding {

inline constexpr int SumDigits = 4;
inline constexpr double Tolerance = 0.001;

/// Rounds a record's value the way it is rounded inside a sum of loads.
inline double RoundForSum(double x) { return RoundDecimals(RoundDecimals(x, 6), SumDigits); }
/// Returns the absolute difference, rounded so that a difference of exactly the tolerance compares equal to it.
inline double Distance(double a, double b) { return RoundDecimals(std::abs(a - b), 6); }

}
