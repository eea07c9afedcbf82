/*
 * Blends two sets of four bone weights by scaling both, sorting all eight influences and rescaling
 * the four heaviest to a sum of 1.
 */
#include "genome/body/BoneShares.h"
#include <algorithm>

namespace game::BoneShares {

using engine::BoneWeight;

BoneWeight Blend(const BoneWeight& from, const BoneWeight& to, float share) {
    struct Influence {
        std::int32_t bone = 0;
        float weight = 0;
    };
    std::array<Influence, 8> all;
    for (std::size_t i = 0; i < 4; ++i) {
        all[i] = {from.bones[i], from.weights[i] * (1 - share)};
        all[i + 4] = {to.bones[i], to.weights[i] * share};
    }
    std::ranges::stable_sort(all, std::greater(), &Influence::weight);

    BoneWeight blended;
    float sum = all[0].weight + all[1].weight + all[2].weight + all[3].weight;
    // Stopping at the first weight of 0 also prevents a division by a sum of 0.
    for (std::size_t i = 0; i < 4 && all[i].weight > 0; ++i) {
        blended.bones[i] = all[i].bone;
        blended.weights[i] = all[i].weight / sum;
    }
    return blended;
}

}
