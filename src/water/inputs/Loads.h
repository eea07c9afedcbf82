#pragma once

namespace game {

// What the living things of a tank add to its water. Each part is rounded, so that sums built up by many additions and
// subtractions don't drift, and whether a record still gives what it gave is asked with a tolerance.

/// What fish breathe, give off and graze.
struct FishLoad {
    double size = 0;
    double breath = 0;   ///< scales oxygen and carbon dioxide
    double waste = 0;    ///< scales waste and ammonia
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
    double oxygen = 0;   ///< scales oxygen and carbon dioxide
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

}
