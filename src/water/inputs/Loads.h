#pragma once

namespace game {

// The loads that a tank's inhabitants put on its water. Every field is rounded, so that repeated additions and subtractions
// don't drift, and loads are compared with a tolerance.

/// The respiration, excretion and grazing of fish.
struct FishLoad {
    double size = 0;
    double breath = 0;   ///< scales oxygen and carbon dioxide
    double waste = 0;    ///< scales waste and ammonia
    double softAlgaeAppetite = 0;
    double corallineAppetite = 0;
    bool operator==(const FishLoad&) const = default;

    /// Returns the load of one fish; an empty load if the size is negligible, negative or not finite.
    static FishLoad Of(double size, double softAlgaeAppetite, double corallineAppetite);
    bool IsNonZero() const { return size > 0.001 || size < -0.001; }
};

/// The uptake and output of plants.
struct PlantLoad {
    double size = 0;
    double oxygen = 0;   ///< scales oxygen and carbon dioxide
    double waste = 0;
    double ammonia = 0;
    double nitrate = 0;
    bool operator==(const PlantLoad&) const = default;

    /// Returns the load of one plant.
    static PlantLoad Of(double size);
    bool IsNonZero() const { return size >= 0.001 || size <= -0.001; }
};

FishLoad operator+(const FishLoad& a, const FishLoad& b);
FishLoad operator-(const FishLoad& a, const FishLoad& b);
PlantLoad operator+(const PlantLoad& a, const PlantLoad& b);
PlantLoad operator-(const PlantLoad& a, const PlantLoad& b);
/// Adds up many loads. It rounds only the total, which gives the same result as `+` and is much faster.
template <class Load> class LoadSum {
public:
    void Add(const Load& load) {
        auto& [a0, a1, a2, a3, a4] = sum_;
        auto& [b0, b1, b2, b3, b4] = load;
        sum_ = {a0 + b0, a1 + b1, a2 + b2, a3 + b3, a4 + b4};
    }
    Load Total() const { return Load{} + sum_; }

private:
    Load sum_;
};

bool ApproxEquals(const FishLoad& a, const FishLoad& b);
bool ApproxEquals(const PlantLoad& a, const PlantLoad& b);
/// Returns whether the load was computed for a record of this size, within the tolerance.
bool Matches(const FishLoad& load, double size);
bool Matches(const PlantLoad& load, double size);

}
