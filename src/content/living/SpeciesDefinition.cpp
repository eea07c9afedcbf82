#include "content/living/SpeciesDefinition.h"
#include "content/living/SeriesEntry.h"
#include "engine/scene/Random.h"

namespace game {

// Two more filters that the game offers nowhere.
static constexpr ItemKind SecondFreshWaterKind{8}, ThirdBredKind{71};

bool IsFertile(const TypedValue& species) { return species.GetKey().starts_with("1"); }

int VariantCountOf(const TypedValue& species) { return IsFertile(species) ? 1 : 5; }

bool SelectsBredSpecies(ItemKind kind) { return kind == ItemKind::BredFish || kind == ItemKind::Crossbreed || kind == ThirdBredKind; }

bool SpeciesDefinition::Test(ItemKind kind) const {
    if (kind == ItemKind::FreshWater || kind == SecondFreshWaterKind) return waterTypes == WaterTypes::Fresh;
    return kind != UnmatchedFishKind && !SelectsBredSpecies(kind);
}

ChangeStatus SpeciesDefinition::CheckCross(const FishData& other) const {
    return IsFertile(identity) && IsFertile(other.identity) ? ChangeStatus::Done : ChangeStatus::Refused;
}

FishData::Crossing SpeciesDefinition::Cross(IGameState&, const FishData& other) const {
    if (auto status = CheckCross(other); status != ChangeStatus::Done) return {status};
    SeriesName name{.parents = {identity, other.identity}, .position = engine::Random::Range(1, 1000)};
    return {ChangeStatus::Done, name.ToIdentity()};
}

}
