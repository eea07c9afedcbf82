#include "water/standing/Supplies.h"

namespace game {

namespace {
using enum ParameterKind;

template <ParameterKind Kind, double WaterInputs::*PerDay>
void Feed(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    changes.Add(source, Kind, water.Inputs().*PerDay / 24 * step.hours);
}

void Decay(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    auto& rates = water.Coefficients();
    auto waste = water.Value(Waste);
    auto decayed = std::min(waste, waste * rates.wasteDecayRate / 24 * step.hours);
    changes.Add(source, Waste, -decayed);
    changes.Add(source, Ammonia, decayed * rates.wasteAmmoniaYield);
}

// The devices move the water as well
constexpr std::array CarbonDioxideOutputs{CarbonDioxide, Flow};
constexpr std::array OxygenOutputs{Oxygen, Flow};
constexpr std::array DecayOutputs{Waste, Ammonia};
}

constinit const StandingFacts CarbonDioxideFeedProcess{
    {SourceKind::CarbonDioxideFeed, WaterFeature::CarbonDioxideFeed, CarbonDioxideOutputs},
    Feed<CarbonDioxide, &WaterInputs::carbonDioxideFeedRate>};
constinit const StandingFacts OxygenFeedProcess{{SourceKind::OxygenFeed, WaterFeature::OxygenFeed, OxygenOutputs},
                                                Feed<Oxygen, &WaterInputs::oxygenFeedRate>};
constinit const StandingFacts WasteConversionProcess{
    {SourceKind::WasteConversion, WaterFeature::WasteConversion, DecayOutputs}, Decay, 0, false};

}
