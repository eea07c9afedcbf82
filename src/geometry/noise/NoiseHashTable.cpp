/*
 * Fills a noise's table, in index order, from a generator that each rebuild seeds anew.
 */
#include "geometry/noise/NoiseHashTable.h"
#include "geometry/SubtractiveRandom.h"
#include <algorithm>

namespace game {

// `max_` must stay declared before `inverse_`, which divides by it.
NoiseHashTable::NoiseHashTable(std::int32_t max, std::int32_t seed) : max_(std::max(max, 1)), inverse_(1 / float(max_)) { Rebuild(seed); }

void NoiseHashTable::Rebuild(std::int32_t seed) {
    SubtractiveRandom random(seed);
    for (auto& value : values_) value = random.Next();
}

}
