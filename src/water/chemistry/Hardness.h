#pragma once
#include "text/measures/Unit.h"

/// Conversions between hardness (ppm of calcium carbonate) and calcium and magnesium (milligrams per litre).
namespace game::Hardness {

// The molar mass of calcium carbonate, 100.1, divided by that of the metal.
inline constexpr double PerCalcium = 2.5;
inline constexpr double PerMagnesium = 4.12;

constexpr double FromDegrees(double degrees) { return degrees * PpmPerDegree; }
constexpr double ToDegrees(double hardness) { return hardness / PpmPerDegree; }

constexpr double FromCalciumMagnesium(double calcium, double magnesium) { return magnesium * PerMagnesium + calcium * PerCalcium; }
/// Returns the calcium needed to reach a hardness; negative if the magnesium alone exceeds it.
constexpr double CalciumFor(double hardness, double magnesium) { return (hardness - magnesium * PerMagnesium) / PerCalcium; }
constexpr double MagnesiumFor(double hardness, double calcium) { return (hardness - calcium * PerCalcium) / PerMagnesium; }

struct Minerals {
    double calcium = 0;
    double magnesium = 0;
    /// Returns the salinity that the salts of these minerals contribute, in parts per thousand.
    constexpr double Salinity() const { return magnesium * 0.00291 + calcium * 0.0028; }
};
/// Splits a hardness into calcium and magnesium in the given ratio.
constexpr Minerals Split(double hardness, double magnesiumPerCalcium) {
    auto perCalcium = magnesiumPerCalcium * PerMagnesium + PerCalcium;
    if (!(perCalcium > 0)) return {};
    auto calcium = hardness / perCalcium;
    return {calcium, calcium * magnesiumPerCalcium};
}

}
