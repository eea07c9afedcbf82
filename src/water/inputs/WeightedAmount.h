#pragma once

namespace game {

/// An amount with a property of it: corals and the share of magnesium that they build in. Amounts mix to the sum with the
/// mean property, and one can be taken out of a mixture again. Both are kept to six decimals.
class WeightedAmount {
public:
    WeightedAmount() = default;
    WeightedAmount(double amount, double value);
    /// Of one record: nothing when there is too little of it, or when a number is none.
    static WeightedAmount Of(double amount, double value);

    double Amount() const { return amount_; }
    double Value() const { return value_; }
    bool IsNonZero() const { return amount_ >= 0.001 || amount_ <= -0.001; }
    bool operator==(const WeightedAmount&) const = default;

    static WeightedAmount Mix(const WeightedAmount& a, const WeightedAmount& b);
    /// The mixture a without its part b.
    static WeightedAmount Unmix(const WeightedAmount& a, const WeightedAmount& b);
    static bool ApproxEquals(const WeightedAmount& a, const WeightedAmount& b);
    /// Whether it still stands for a record with these numbers.
    bool Matches(double amount, double value) const;

private:
    static WeightedAmount Combine(const WeightedAmount& a, const WeightedAmount& b, double sign);
    double amount_ = 0;
    double value_ = 0;
};

}
