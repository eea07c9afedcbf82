/*
 * Derives the loads of fish and plants from their size and does arithmetic on them. Every field is
 * rounded to four decimals when it is made and again after each sum or difference, so totals stay
 * comparable as items come and go.
 */
#include "water/inputs/Loads.h"
#include "water/inputs/LoadRounding.h"
#include <algorithm>
#include <cmath>

namespace game {

namespace {
using namespace rounding;

/// Returns size to the power of (1 - exponent): larger bodies need less per gram.
double Scaled(double size, float exponent) { return size / RoundDecimals(std::pow(size, double(exponent)), 6); }

// Sizes up to the tolerance give an empty load, which also keeps Scaled from dividing zero by
// zero.
bool IsSignificant(double size) { return std::isfinite(size) && RoundDecimals(size, 6) > Tolerance; }

template <class Load, class F> Load Combine(const Load& a, const Load& b, F&& combine) {
    // The bindings need exactly five fields. A load that gains one won't compile until this
    // function and IsClose handle it.
    auto& [a0, a1, a2, a3, a4] = a;
    auto& [b0, b1, b2, b3, b4] = b;
    return {combine(a0, b0), combine(a1, b1), combine(a2, b2), combine(a3, b3), combine(a4, b4)};
}
template <class Load> Load Sum(const Load& a, const Load& b) {
    return Combine(a, b, [](double x, double y) { return RoundDecimals(x + y, SumDigits); });
}
template <class Load> Load Difference(const Load& a, const Load& b) {
    return Combine(a, b, [](double x, double y) { return RoundDecimals(x - y, SumDigits); });
}
template <class Load> bool IsClose(const Load& a, const Load& b) {
    auto [d0, d1, d2, d3, d4] = Combine(a, b, Distance);
    return std::max({d0, d1, d2, d3, d4}) <= Tolerance;
}
// The size gets the same rounding as a stored load before the two are compared.
bool IsSize(double known, double size) { return Distance(known, RoundForSum(size)) <= Tolerance; }
}

FishLoad FishLoad::Of(double size, double softAlgaeAppetite, double corallineAppetite) {
    if (!IsSignificant(size)) return {};
    size = RoundDecimals(size, 6);
    auto waste = Scaled(size, 0.3f);
    auto eaten = [&](double appetite) {
        // A negative appetite would make the power NaN. A size of 32 has a waste of 11.3137, so an
        // appetite of 0.25 eats an eighth of that, 1.4142.
        return appetite > 0 && std::isfinite(appetite) ? RoundDecimals(std::pow(appetite, 1.5) * waste, SumDigits) : 0;
    };
    return {RoundDecimals(size, SumDigits), RoundDecimals(Scaled(size, 0.4f), SumDigits), RoundDecimals(waste, SumDigits),
            eaten(softAlgaeAppetite), eaten(corallineAppetite)};
}

PlantLoad PlantLoad::Of(double size) {
    if (!IsSignificant(size)) return {};
    size = RoundDecimals(size, 6);
    // A size of 32 gives 32 / 4 = 8 for gas and 32 / 5.656854 = 5.6569 for food; each fills two
    // fields.
    auto gas = RoundDecimals(Scaled(size, 0.4f), SumDigits), food = RoundDecimals(Scaled(size, 0.5f), SumDigits);
    return {RoundDecimals(size, SumDigits), gas, gas, food, food};
}

FishLoad operator+(const FishLoad& a, const FishLoad& b) { return Sum(a, b); }
FishLoad operator-(const FishLoad& a, const FishLoad& b) { return Difference(a, b); }
PlantLoad operator+(const PlantLoad& a, const PlantLoad& b) { return Sum(a, b); }
PlantLoad operator-(const PlantLoad& a, const PlantLoad& b) { return Difference(a, b); }
bool ApproxEquals(const FishLoad& a, const FishLoad& b) { return IsClose(a, b); }
bool ApproxEquals(const PlantLoad& a, const PlantLoad& b) { return IsClose(a, b); }
bool Matches(const FishLoad& load, double size) { return IsSize(load.size, size); }
bool Matches(const PlantLoad& load, double size) { return IsSize(load.size, size); }

}
