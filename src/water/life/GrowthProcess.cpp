#include "water/life/GrowthProcess.h"
#include "base/Numbers.h"
#include "water/chemistry/WaterChemistry.h"

namespace game {

namespace {
using enum ParameterKind;
constexpr std::array PlantGrowthOutputs{Oxygen, CarbonDioxide, Ammonia, Nitrate, Waste};
constexpr std::array PlantGrowthInputs{CarbonDioxide, Ammonia, Nitrate, Salinity};

constexpr double MinNitrate = 0.1;   // plants don't lower nitrate below this
constexpr double AmpleNitrate = 2;

/// The carbon dioxide needs and growth speed of plants at one salinity.
struct PlantNeeds {
    double enoughCarbonDioxide = 0;   ///< full growth at or above this
    double noCarbonDioxide = 0;       ///< no growth at or below this
    double growth = 0;                ///< the maximum speed; 1 in fresh water
};
/// Indexed by salinity in whole parts per thousand. Marine plants grow more slowly and need far less carbon dioxide.
constexpr auto PlantNeedsBySalinity = [] {
    constexpr PlantNeeds Fresh{.enoughCarbonDioxide = 15, .noCarbonDioxide = 0.05, .growth = 1};
    constexpr PlantNeeds Salt{.enoughCarbonDioxide = 0.5, .noCarbonDioxide = 0.02, .growth = 0.5};
    std::array<PlantNeeds, 23> table;
    for (std::size_t i = 0; i < table.size(); ++i) {
        auto blend = [fraction = double(i) / (table.size() - 1)](double fresh, double salt) { return fresh + (salt - fresh) * fraction; };
        table[i] = {blend(Fresh.enoughCarbonDioxide, Salt.enoughCarbonDioxide), blend(Fresh.noCarbonDioxide, Salt.noCarbonDioxide),
                    blend(Fresh.growth, Salt.growth)};
    }
    return table;
}();
const PlantNeeds& PlantNeedsIn(const WaterBody& water) {
    return PlantNeedsBySalinity[std::size_t(std::clamp(ToInteger<int>(water.Value(Salinity)), 0, int(PlantNeedsBySalinity.size()) - 1))];
}

/// Returns the fraction of the demand that can be met, 0 to 1.
double ShareOf(double wanted, double available) { return wanted > available ? std::max(available, 0.0) / wanted : 1; }

void Grow(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    auto litres = water.Litres();
    if (step.seconds == 0 || !(litres > 0)) return;
    auto setSufficiency = [&](double carbonDioxide, double ammonia, double nitrate) {
        changes.Add(source, CarbonDioxideSufficiency, carbonDioxide, ChangeMode::Set);
        changes.Add(source, AmmoniaSufficiency, ammonia, ChangeMode::Set);
        changes.Add(source, NitrateSufficiency, nitrate, ChangeMode::Set);
    };
    if (!water.Inputs().plants.Total().IsNonZero()) return setSufficiency(1, 1, 1);

    auto rates = HourlyGrowth(water);
    auto scale = step.hours / litres;
    auto health = Clamp01(1.25 - water.Inputs().plantStress);

    auto& needs = PlantNeedsIn(water);
    auto speed = WaterChemistry::Falloff(needs.enoughCarbonDioxide, needs.noCarbonDioxide, water.Value(CarbonDioxide));
    auto carbonDioxide = rates.carbonDioxideTaken * scale * speed * health;
    auto carbonDioxideShare = ShareOf(carbonDioxide, water.Value(CarbonDioxide));

    auto ammonia = rates.ammoniaTaken * scale * health;
    auto ammoniaShare = ShareOf(ammonia, water.Value(Ammonia));

    // plants prefer ammonia and make up for a shortage with nitrate
    auto nitrateSpeed = WaterChemistry::Falloff(AmpleNitrate, MinNitrate, water.Value(Nitrate));
    auto nitrate = rates.nitrateTaken * scale * health * nitrateSpeed;
    auto replacement = ammonia * (1 - ammoniaShare) * nitrateSpeed;
    auto availableNitrate = std::max(water.Value(Nitrate) - MinNitrate, 0.0);

    changes.Add(source, Oxygen, rates.oxygen * scale * speed * health * carbonDioxideShare);
    changes.Add(source, CarbonDioxide, -carbonDioxide * carbonDioxideShare);
    changes.Add(source, Ammonia, -ammonia * ammoniaShare);
    changes.Add(source, Nitrate, -std::min(nitrate + replacement, availableNitrate));
    changes.Add(source, Waste, rates.waste * scale);
    const auto replacedShare = (1 - ammoniaShare) * nitrateSpeed * ShareOf(nitrate + replacement, availableNitrate);
    setSufficiency(carbonDioxideShare * speed, ammoniaShare + replacedShare, ShareOf(nitrate, availableNitrate) * nitrateSpeed);
}
}

constinit const StandingFacts GrowthProcess{
    .process = {.source = SourceKind::PlantGrowth,
                .feature = WaterFeature::PlantGrowth,
                .outputs = PlantGrowthOutputs,
                .inputs = PlantGrowthInputs},
    .step = Grow,
    .priority = -10,
    .runsOnLiveTicks = false,
};

GrowthRates HourlyGrowth(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto& plants = water.Inputs().plants.Total();
    auto oxygen = plants.oxygen * rates.plantOxygenRate * PlantNeedsIn(water).growth;
    return {
        .oxygen = oxygen,
        .carbonDioxideTaken = oxygen * rates.plantCarbonDioxideRatio,
        .waste = plants.waste * rates.plantWasteRate,
        .ammoniaTaken = plants.ammonia * rates.plantAmmoniaRate,
        .nitrateTaken = plants.nitrate * rates.plantNitrateRate,
    };
}

}
