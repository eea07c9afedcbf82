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

float SizeRule::Remap(const FloatRange& from, float size, float litres) const {
    auto to = RangeFor(litres);
    if (from.GetLength() == 0) return to.minimum;
    return (size - from.minimum) / from.GetLength() * to.GetLength() + to.minimum;
}

int SizeRule::Precision(float litres) const { return RangeFor(litres).GetLength() > wideSpan ? 2 : 1; }

float SizeRule::Snap(float size) { return std::trunc(size * 10) / 10; }

}
