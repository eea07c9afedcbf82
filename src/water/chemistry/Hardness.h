#pragma once
#include "text/measures/Unit.h"

/// Hardness in parts per million of calcium carbonate, and the minerals behind it in milligrams per litre.
namespace game::Hardness {

inline constexpr double PerCalcium = 2.5;
inline constexpr double PerMagnesium = 4.12;

constexpr double FromDegrees(double degrees) { return degrees * PpmPerDegree; }
constexpr double ToDegrees(double hardness) { return hardness / PpmPerDegree; }

constexpr double FromCalciumMagnesium(double calcium, double magnesium) { return magnesium * PerMagnesium + calcium * PerCalcium; }
/// The calcium that makes up the rest of a hardness; below 0 where the magnesium alone makes the water harder.
constexpr double CalciumFor(double hardness, double magnesium) { return (hardness - magnesium * PerMagnesium) / PerCalcium; }
constexpr double MagnesiumFor(double hardness, double calcium) { return (hardness - calcium * PerCalcium) / PerMagnesium; }

struct Minerals {
    double calcium = 0;
    double magnesium = 0;
    /// What the salts in which they come, or go, mean for the salinity, in parts per thousand.
    constexpr double Salinity() const { return magnesium * 0.00291 + calcium * 0.0028; }
};
/// With so much magnesium for each calcium.
constexpr Minerals Split(double hardness, double magnesiumPerCalcium) {
    auto perCalcium = magnesiumPerCalcium * PerMagnesium + PerCalcium;
    if (!(perCalcium > 0)) return {};
    auto calcium = hardness / perCalcium;
    return {calcium, calcium * magnesiumPerCalcium};
}

}
