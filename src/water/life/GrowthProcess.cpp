#include "water/life/GrowthProcess.h"
#include "base/Numbers.h"
#include "water/chemistry/WaterChemistry.h"

namespace game {

namespace {
using enum ParameterKind;
constexpr std::array Outputs{Oxygen, CarbonDioxide, Ammonia, Nitrate, Waste};
constexpr std::array Inputs{CarbonDioxide, Nitrate, Salinity};

constexpr double LeastNitrate = 0.1;   // plants leave so much
constexpr double AmpleNitrate = 2;

/// What plants make of water of some salinity.
struct PlantWater {
    double enoughCarbonDioxide = 0;   ///< they grow at full speed from here on
    double noCarbonDioxide = 0;       ///< and not at all from here down
    double growth = 0;                ///< the full speed, in fresh water 1
};
/// By whole parts per thousand. Plants of the sea are slower and make do with what little carbon dioxide the air leaves there.
constexpr auto PlantWaters = [] {
    constexpr PlantWater Fresh{15, 0.05, 1}, Salt{0.5, 0.02, 0.5};
    std::array<PlantWater, 23> table;
    for (std::size_t i = 0; i < table.size(); ++i) {
        auto blend = [way = double(i) / (table.size() - 1)](double fresh, double salt) { return fresh + (salt - fresh) * way; };
        table[i] = {blend(Fresh.enoughCarbonDioxide, Salt.enoughCarbonDioxide), blend(Fresh.noCarbonDioxide, Salt.noCarbonDioxide),
                    blend(Fresh.growth, Salt.growth)};
    }
    return table;
}();
const PlantWater& PlantWaterOf(const WaterBody& water) {
    return PlantWaters[std::size_t(std::clamp(ToInteger<int>(water.Value(Salinity)), 0, int(PlantWaters.size()) - 1))];
}

/// The share of what is wanted that is there.
double ShareOf(double wanted, double there) { return wanted > there ? std::max(there, 0.0) / wanted : 1; }

void Grow(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    auto litres = water.Litres();
    if (step.seconds == 0 || !(litres > 0)) return;
    auto noteSufficiency = [&](double carbonDioxide, double ammonia, double nitrate) {
        changes.Add(source, CarbonDioxideSufficiency, carbonDioxide, ChangeMode::Set);
        changes.Add(source, AmmoniaSufficiency, ammonia, ChangeMode::Set);
        changes.Add(source, NitrateSufficiency, nitrate, ChangeMode::Set);
    };
    if (!water.Inputs().plants.Total().IsNonZero()) return noteSufficiency(1, 1, 1);

    auto rates = HourlyGrowth(water);
    auto scale = step.hours / litres;
    auto health = Clamp01(1.25 - water.Inputs().plantStress);

    auto& needs = PlantWaterOf(water);
    auto speed = WaterChemistry::Falloff(needs.enoughCarbonDioxide, needs.noCarbonDioxide, water.Value(CarbonDioxide));
    auto carbonDioxide = rates.carbonDioxideTaken * scale * speed * health;
    auto carbonDioxideShare = ShareOf(carbonDioxide, water.Value(CarbonDioxide));

    auto ammonia = rates.ammoniaTaken * scale * health;
    auto ammoniaShare = ShareOf(ammonia, water.Value(Ammonia));

    // they prefer ammonia: what is short of it they take as nitrate
    auto nitrateSpeed = WaterChemistry::Falloff(AmpleNitrate, LeastNitrate, water.Value(Nitrate));
    auto nitrate = rates.nitrateTaken * scale * health * nitrateSpeed;
    auto replacement = ammonia * (1 - ammoniaShare) * nitrateSpeed;
    auto nitrateThere = std::max(water.Value(Nitrate) - LeastNitrate, 0.0);

    changes.Add(source, Oxygen, rates.oxygen * scale * speed * health * carbonDioxideShare);
    changes.Add(source, CarbonDioxide, -carbonDioxide * carbonDioxideShare);
    changes.Add(source, Ammonia, -ammonia * ammoniaShare);
    changes.Add(source, Nitrate, -std::min(nitrate + replacement, nitrateThere));
    changes.Add(source, Waste, rates.waste * scale);
    noteSufficiency(carbonDioxideShare * speed, ammoniaShare, ShareOf(nitrate, nitrateThere) * nitrateSpeed);
}
}

constinit const StandingFacts GrowthProcess{{SourceKind::PlantGrowth, WaterFeature::PlantGrowth, Outputs, Inputs}, Grow, -10, false};

GrowthRates HourlyGrowth(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto& plants = water.Inputs().plants.Total();
    auto oxygen = plants.oxygen * rates.plantOxygenRate * PlantWaterOf(water).growth;
    return {oxygen, oxygen * rates.plantCarbonDioxideRatio, plants.waste * rates.plantWasteRate, plants.ammonia * rates.plantAmmoniaRate,
            plants.nitrate * rates.plantNitrateRate};
}

}
