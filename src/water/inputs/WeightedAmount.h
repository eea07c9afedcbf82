#pragma once

namespace game {

/// An amount with an averaged property, such as corals and their fraction of magnesium. Mixing adds the amounts and takes the
/// weighted mean of the property; unmixing reverses that. Both numbers are rounded to six decimals.
class WeightedAmount {
public:
    WeightedAmount() = default;
    WeightedAmount(double amount, double value);
    /// Returns the value for one record; empty if the amount is negligible or a number isn't finite.
    static WeightedAmount Of(double amount, double value);

    double Amount() const { return amount_; }
    double Value() const { return value_; }
    bool IsNonZero() const { return amount_ >= 0.001 || amount_ <= -0.001; }
    bool operator==(const WeightedAmount&) const = default;

    static WeightedAmount Mix(const WeightedAmount& a, const WeightedAmount& b);
    /// Returns the mixture `a` with `b` removed.
    static WeightedAmount Unmix(const WeightedAmount& a, const WeightedAmount& b);
    static bool ApproxEquals(const WeightedAmount& a, const WeightedAmount& b);
    /// Returns whether this value was computed from these numbers, within the tolerance.
    bool Matches(double amount, double value) const;

private:
    static WeightedAmount Combine(const WeightedAmount& a, const WeightedAmount& b, double sign);
    double amount_ = 0;
    double value_ = 0;
};

}
