/*
 * Scales a record's size limits and starting size in proportion to the tank's volume; remapping
 * and display precision work on the scaled range, so they vary with the tank too.
 */
#include "records/living/SizeRule.h"
#include <cmath>

namespace game {

static float Scaled(float size, float litres, float referenceLitres) {
    return referenceLitres > 0 ? size * litres / referenceLitres : size;
}

FloatRange SizeRule::RangeFor(float litres) const {
    return {Scaled(range.minimum, litres, referenceLitres), Scaled(range.maximum, litres, referenceLitres)};
}

float SizeRule::InitialFor(float litres) const { return Scaled(initial, litres, referenceLitres); }

float SizeRule::Remap(const FloatRange& from, float size, float litres) const { return RangeFor(litres).Remap(from, size); }

// With a reference of 100 litres, a range of 1 to 2 shows one decimal there, but in 200 litres it
// spans 2 to 4 and shows two.
int SizeRule::Precision(float litres) const { return RangeFor(litres).GetLength() > wideSpan ? 2 : 1; }

float SizeRule::Snap(float size) { return std::trunc(size * 10) / 10; }

}
