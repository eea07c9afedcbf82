/*
 * Adapts a seed to a tank or to another game, and answers conditions from its tag before it asks
 * the species.
 */
#include "modules/fish/FishSeed.h"
#include "records/catalogue/NameSet.h"

namespace game {

float FishSeed::ClampedSize(const VesselSize& vessel) const {
    return link->GetOrCreate()->size.RangeFor(vessel.Litres()).Clamp(values.size);
}

FishSeed FishSeed::ForGame(IGameState& game) const {
    // Changes a copy, so this seed keeps its link to its own game.
    auto seed = *this;
    seed.link = GetFishLink(game, link->GetIdentity());
    return seed;
}

Verdict FishSeed::TestWith(ItemCondition condition, const Shared* argument) const {
    auto verdict = TestTag(values.tag, condition, argument);
    return verdict ? *verdict : link->TestWith(condition, argument);
}

}
