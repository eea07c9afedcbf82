#pragma once

namespace game {

// What the living things of a tank add to its water. Each part is rounded, so that sums built up by many additions and
// subtractions don't drift, and whether a record still gives what it gave is asked with a tolerance.

/// What fish breathe, give off and graze.
struct FishLoad {
    double size = 0;
    double breath = 0;               ///< scales oxygen and carbon dioxide
    double waste = 0;                ///< scales waste and ammonia
    double softAlgaeAppetite = 0;
    double corallineAppetite = 0;
    bool operator==(const FishLoad&) const = default;

    /// Of one fish, by how much its species eats of each. Sizes that are nothing or no number give nothing.
    static FishLoad Of(double size, double softAlgaeAppetite, double corallineAppetite);
    bool IsNonZero() const { return size > 0.001 || size < -0.001; }
};

/// What plants take up and give off.
struct PlantLoad {
    double size = 0;
    double oxygen = 0;               ///< scales oxygen and carbon dioxide
    double waste = 0;
    double ammonia = 0;
    double nitrate = 0;
    bool operator==(const PlantLoad&) const = default;

    /// Of one plant.
    static PlantLoad Of(double size);
    bool IsNonZero() const { return size >= 0.001 || size <= -0.001; }
};

FishLoad operator+(const FishLoad& a, const FishLoad& b);
FishLoad operator-(const FishLoad& a, const FishLoad& b);
PlantLoad operator+(const PlantLoad& a, const PlantLoad& b);
PlantLoad operator-(const PlantLoad& a, const PlantLoad& b);
bool ApproxEquals(const FishLoad& a, const FishLoad& b);
bool ApproxEquals(const PlantLoad& a, const PlantLoad& b);
/// Whether a load still stands for a record of this size.
bool Matches(const FishLoad& load, double size);
bool Matches(const PlantLoad& load, double size);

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
