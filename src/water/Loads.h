#pragma once
#include "base/Numbers.h"
#include <array>
#include <cmath>

namespace game {

/// Loads are kept to a fixed precision, so that sums of many additions and removals don't drift.
namespace loads {
inline constexpr int Digits = 6;
inline constexpr int SumDigits = 4;
inline constexpr double Epsilon = 0.001;
}

/// An amount and the mean of a value that belongs to it: coral surface and how much magnesium it takes.
struct WeightedAmount {
    double amount = 0;
    double value = 0;

    static WeightedAmount Of(double amount, double value) {
        return {RoundDecimals(amount, loads::Digits), RoundDecimals(value, loads::Digits)};
    }
    /// Both together, with the mean value.
    static WeightedAmount Mix(const WeightedAmount& a, const WeightedAmount& b) { return Combine(a, b, 1); }
    /// What is left once b is taken out.
    static WeightedAmount Unmix(const WeightedAmount& a, const WeightedAmount& b) { return Combine(a, b, -1); }

    bool HasAmount() const { return std::abs(amount) >= loads::Epsilon; }
    bool ApproxEquals(const WeightedAmount& o) const {
        return std::abs(amount - o.amount) < loads::Epsilon && std::abs(value - o.value) < loads::Epsilon;
    }
    bool operator==(const WeightedAmount&) const = default;

private:
    static WeightedAmount Combine(const WeightedAmount& a, const WeightedAmount& b, int sign) {
        auto sum = RoundDecimals(a.amount + sign * b.amount, loads::SumDigits);
        if (std::abs(sum) < loads::Epsilon) return {};
        return Of(sum, (a.value * a.amount + sign * b.value * b.amount) / sum);
    }
};

/// What fish breathe, give off and graze.
struct FishLoad {
    double size = 0;
    double breath = 0;   ///< scales oxygen and carbon dioxide
    double waste = 0;    ///< scales waste and ammonia
    double softAlgaeAppetite = 0;
    double corallineAppetite = 0;

    static constexpr std::array Parts{&FishLoad::size, &FishLoad::breath, &FishLoad::waste, &FishLoad::softAlgaeAppetite, &FishLoad::corallineAppetite};
    bool IsNonZero() const { return std::abs(size) > loads::Epsilon; }
    bool operator==(const FishLoad&) const = default;
};

/// What plants give and take.
struct PlantLoad {
    double size = 0;
    double oxygen = 0;   ///< this and the following scale what they exchange
    double waste = 0;
    double ammonia = 0;
    double nitrate = 0;

    static constexpr std::array Parts{&PlantLoad::size, &PlantLoad::oxygen, &PlantLoad::waste, &PlantLoad::ammonia, &PlantLoad::nitrate};
    bool IsNonZero() const { return std::abs(size) >= loads::Epsilon; }
    bool operator==(const PlantLoad&) const = default;
};

namespace loads {
template <class Load> Load Add(const Load& a, const Load& b, int sign = 1) {
    Load sum;
    for (auto part : Load::Parts) sum.*part = RoundDecimals(a.*part + sign * b.*part, SumDigits);
    return sum;
}
template <class Load> Load Subtract(const Load& a, const Load& b) { return Add(a, b, -1); }
template <class Load> bool ApproxEqual(const Load& a, const Load& b) {
    for (auto part : Load::Parts)
        if (!(std::abs(a.*part - b.*part) <= Epsilon)) return false;
    return true;
}
}

}
