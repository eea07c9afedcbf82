/*
 * Adds up what the decorations do to the water, writes the sums to its inputs, and then the mean
 * stress of plants and corals, weighted by size. The sums must come first, because the stress is
 * divided by totals taken from the inputs. A step in which nothing grew rewrites the stress alone.
 */
#include "tank/water/DecorationPool.h"

namespace game {
namespace {

/// Returns the feature without which a decoration neither gains stress nor grows.
constexpr WaterFeature FeatureOf(DecorationClass decorationClass) {
    switch (decorationClass) {
        case DecorationClass::Plant: return WaterFeature::PlantGrowth;
        case DecorationClass::Coral: return WaterFeature::Calcification;
        default: return WaterFeature::Always;
    }
}

}

DecorationMirror::DecorationMirror(Decoration& decoration, const WaterBody& water, Arrival arrival)
    : FurnishingMirror(decoration, arrival), stress(decoration, FeatureOf(decoration.GetData().decorationClass), water) {}

void DecorationPool::Apply(WaterBody& water) const {
    FurnishingSum sum;
    for (auto& mirror : mirrors_) sum.Add(mirror->Effect());
    sum.WriteTo(water.Inputs(), SourceGroup::Decoration);

    // Edits a copy and changes only the decorations' part, so the regulators' flow is kept.
    auto flow = water.Inputs().flow;
    flow.decorations = sum.Flow() / shape_.FlowScale();
    water.SetFlow(flow);
    ApplyStress(water.Inputs());
}

void DecorationPool::ApplyStress(WaterInputs& inputs) const {
    // With a total of 4, sizes 1 and 3 with stress 0.5 and 0.25 give (0.5 + 0.75) / 4 = 0.3125.
    inputs.plantStress = MeanStress(inputs.plants.Decorations().size, [](auto& mirror) { return mirror.Effect().Plants().size; });
    inputs.coralStress = MeanStress(inputs.corals.Decorations().Amount(), [](auto& mirror) { return mirror.Effect().Corals().Amount(); });
}

}
