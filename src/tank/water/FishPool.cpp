/*
 * Turns the mass of each fish into a load, writes the total to the water's inputs and weights the
 * stress by load size. The total must be written first, since the stress is divided by it.
 */
#include "tank/water/FishPool.h"
#include "modules/fish/Fish.h"

namespace game {

FishMirror::FishMirror(Fish& fish, const WaterBody& water) : fish_(&fish), stress(fish, WaterFeature::Metabolism, water) {}

void FishMirror::Sync(WaterBody&) {
    const double mass = fish_->GetService().ReadWaterEffect().fishMass;
    if (mass == mass_) return;
    mass_ = mass;
    // Compares with the load, not with the mass read last, so many small gains still add up to a
    // new load.
    if (Matches(load_, mass)) return;
    auto& species = fish_->GetData();
    load_ = FishLoad::Of(mass, species.softAlgaeAppetite, species.corallineAppetite);
}

void FishPool::Apply(WaterBody& water) const {
    LoadSum<FishLoad> sum;
    for (auto& mirror : mirrors_) sum.Add(mirror->Load());
    water.Inputs().fish = sum.Total();
    ApplyStress(water.Inputs());
}

void FishPool::ApplyStress(WaterInputs& inputs) const {
    inputs.fishStress = MeanStress(inputs.fish.size, [](auto& mirror) { return mirror.Load().size; });
}

}
