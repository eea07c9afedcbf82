#include "water/inputs/WeightedAmount.h"
#include "water/inputs/LoadRounding.h"

namespace game {

using namespace rounding;

WeightedAmount::WeightedAmount(double amount, double value) : amount_(RoundDecimals(amount, 6)), value_(RoundDecimals(value, 6)) {}

WeightedAmount WeightedAmount::Of(double amount, double value) {
    if (!std::isfinite(amount) || !std::isfinite(value) || std::abs(RoundDecimals(amount, 6)) <= Tolerance) return {};
    return {amount, value};
}

WeightedAmount WeightedAmount::Combine(const WeightedAmount& a, const WeightedAmount& b, double sign) {
    auto sum = RoundDecimals(a.amount_ + sign * b.amount_, SumDigits);
    if (std::abs(sum) < Tolerance) return {};
    return {sum, (a.value_ * a.amount_ + sign * b.value_ * b.amount_) / sum};
}
WeightedAmount WeightedAmount::Mix(const WeightedAmount& a, const WeightedAmount& b) { return Combine(a, b, 1); }
WeightedAmount WeightedAmount::Unmix(const WeightedAmount& a, const WeightedAmount& b) { return Combine(a, b, -1); }

bool WeightedAmount::ApproxEquals(const WeightedAmount& a, const WeightedAmount& b) {
    return Distance(a.amount_, b.amount_) < Tolerance && Distance(a.value_, b.value_) < Tolerance;
}

bool WeightedAmount::Matches(double amount, double value) const {
    if (Distance(amount_, RoundForSum(amount)) > Tolerance) return false;
    return amount_ == 0 || Distance(value_, RoundForSum(value)) <= Tolerance;
}

}
