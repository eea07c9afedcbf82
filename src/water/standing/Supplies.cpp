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

// The feed devices also contribute to the flow
constexpr std::array CarbonDioxideOutputs{CarbonDioxide, Flow};
constexpr std::array OxygenOutputs{Oxygen, Flow};
constexpr std::array DecayOutputs{Waste, Ammonia};
}

constinit const StandingFacts CarbonDioxideFeedProcess{
    .process = {.source = SourceKind::CarbonDioxideFeed, .feature = WaterFeature::CarbonDioxideFeed, .outputs = CarbonDioxideOutputs},
    .step = Feed<CarbonDioxide, &WaterInputs::carbonDioxideFeedRate>,
};
constinit const StandingFacts OxygenFeedProcess{
    .process = {.source = SourceKind::OxygenFeed, .feature = WaterFeature::OxygenFeed, .outputs = OxygenOutputs},
    .step = Feed<Oxygen, &WaterInputs::oxygenFeedRate>,
};
constinit const StandingFacts WasteConversionProcess{
    .process = {.source = SourceKind::WasteConversion, .feature = WaterFeature::WasteConversion, .outputs = DecayOutputs},
    .step = Decay,
    .runsOnLiveTicks = false,
};

}
