#include "water/standing/Equilibria.h"
#include "base/Numbers.h"
#include "water/chemistry/WaterChemistry.h"

namespace game {

namespace {
using enum ParameterKind;

/// Where a value comes to rest, and how fast: the last `span` of the way takes so many hours.
struct Drift {
    double target = 0;
    double hours = 0;
    double span = 0;
};

double Delta(const WaterBody& water, ParameterKind kind, const Drift& drift, const WaterStep& step) {
    return WaterChemistry::ApproachDelta(step.seconds, water.Value(kind), drift.target, drift.hours, drift.span);
}
template <ParameterKind Kind, Drift (*DriftOf)(const WaterBody&)>
void Settle(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    changes.Add(source, Kind, Delta(water, Kind, DriftOf(water), step));
}

/// How well water and air meet, 0 to 1: a wide surface and moving water help.
double Aeration(const WaterBody& water) {
    auto width = std::sqrt(water.SurfaceArea()) * 0.5f;
    return Clamp01(float(water.Value(Flow) * double(width)));
}
/// From still water to the best aeration.
double HoursBetween(double still, double aerated, const WaterBody& water) { return still + (aerated - still) * Aeration(water); }

WaterChemistry::CarbonateBalance BalanceOf(const WaterBody& water) {
    return WaterChemistry::BalanceOf(water.Value(CarbonDioxide), water.Value(Ph), water.Value(CarbonateHardness), water.Value(Temperature),
                                     water.Value(Salinity));
}
double CarbonDioxideForPh(const WaterBody& water) {
    return WaterChemistry::Co2FromPhAndAlkalinity(water.Value(Ph), water.Value(CarbonateHardness), water.Value(Temperature),
                                                  water.Value(Salinity));
}

Drift AmmoniaDrift(const WaterBody& water) {
    auto& rates = water.Coefficients();
    return {rates.ammoniaExchangeTarget, HoursBetween(48, 12, water), rates.ammoniaExchangeSpan};
}
Drift ChlorineDrift(const WaterBody& water) {
    auto& rates = water.Coefficients();
    return {rates.chlorineExchangeTarget, HoursBetween(48, 12, water), rates.chlorineExchangeSpan};
}
Drift OxygenDrift(const WaterBody& water) {
    auto saturation = WaterChemistry::OxygenSaturation(water.Value(Temperature), water.Value(Salinity));
    return {saturation * OxygenShareUnderAir, HoursBetween(1, 0.5, water), water.Coefficients().oxygenExchangeSpan};
}
Drift PhDrift(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto balance = BalanceOf(water);
    return {balance.isReached ? water.Value(Ph) : balance.ph, rates.phEquilibriumHours, rates.phEquilibriumSpan};
}
Drift CarbonDioxideDrift(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto hours = rates.carbonDioxideEquilibriumHours;
    return {CarbonDioxideForPh(water), HoursBetween(hours, hours * 0.25, water), rates.carbonDioxideEquilibriumSpan};
}
/// Too much of it escapes fast, unless pH holds it back.
Drift CarbonDioxideEscape(const WaterBody& water) {
    constexpr double UnderAir = 0.535589, Tolerance = 0.1, Hurry = 6;
    auto current = water.Value(CarbonDioxide), balanced = CarbonDioxideForPh(water);
    Drift drift{std::max(balanced, UnderAir), 12, water.Coefficients().carbonDioxideExchangeSpan};
    if (current < UnderAir) return drift;
    drift.hours = HoursBetween(12, 6, water);
    auto isUnbalanced = balanced != 0 && std::abs(current / balanced - 1) > Tolerance;
    if (isUnbalanced && current > drift.target) drift.hours /= Hurry;
    return drift;
}
/// Flat water follows the room faster than deep water.
Drift TemperatureDrift(const WaterBody& water) {
    auto depth = double(float(water.Litres()) / 10 / water.SurfaceArea()), movement = std::sqrt(std::max(0.1, water.Value(Flow)));
    return {water.Value(AmbientTemperature), water.Coefficients().temperatureExchangeHours, 50 * movement / depth};
}

/// Tannin seeps in until the water has taken up its load, and lowers the pH: the more, the less carbonate holds against it.
void BalanceTannin(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    constexpr double PhHours = 48, PhSpan = 1e-6;
    auto& rates = water.Coefficients();
    auto tannin = water.Value(Tannin);
    Drift seeping{water.Inputs().tannin.Level(float(water.Litres())), rates.tanninBalanceHours, rates.tanninBalanceSpan};
    changes.Add(source, Tannin, std::max(Delta(water, Tannin, seeping, step), 0.0));
    if (!(water.Value(Ph) > rates.tanninPhFloor)) return;
    auto resistance = std::log(water.Value(CarbonateHardness) + 1);
    Drift souring{rates.tanninPhFloor, PhHours, PhSpan / (resistance * resistance) * tannin * tannin};
    changes.Add(source, Ph, Delta(water, Ph, souring, step));
}

// What they read
constexpr std::array Air{Flow};
constexpr std::array CarbonateOfPh{Ph, CarbonateHardness, Temperature, Salinity};
constexpr std::array CarbonateOfGas{CarbonDioxide, CarbonateHardness, Temperature, Salinity};
constexpr std::array Solubility{Temperature, Salinity, Flow};
constexpr std::array Room{AmbientTemperature, Flow};
// What they change
template <ParameterKind... Kinds> constexpr std::array Only{Kinds...};
}

// pH follows the gases first, then carbon dioxide follows the new pH
constinit const StandingFacts PhEquilibrium{
    {SourceKind::PhEquilibrium, WaterFeature::CarbonateEquilibrium, Only<Ph>, CarbonateOfGas}, Settle<Ph, PhDrift>, 19};
constinit const StandingFacts CarbonDioxideEquilibrium{
    {SourceKind::CarbonDioxideEquilibrium, WaterFeature::CarbonateEquilibrium, Only<CarbonDioxide>, CarbonateOfPh},
    Settle<CarbonDioxide, CarbonDioxideDrift>,
    20};
constinit const StandingFacts OxygenExchange{{SourceKind::OxygenExchange, WaterFeature::OxygenExchange, Only<Oxygen>, Solubility},
                                             Settle<Oxygen, OxygenDrift>};
constinit const StandingFacts CarbonDioxideExchange{
    {SourceKind::CarbonDioxideExchange, WaterFeature::CarbonDioxideExchange, Only<CarbonDioxide>, Air},
    Settle<CarbonDioxide, CarbonDioxideEscape>};
constinit const StandingFacts TemperatureExchange{
    {SourceKind::TemperatureExchange, WaterFeature::TemperatureExchange, Only<Temperature>, Room}, Settle<Temperature, TemperatureDrift>};
constinit const StandingFacts AmmoniaExchange{{SourceKind::AmmoniaExchange, WaterFeature::AmmoniaExchange, Only<Ammonia>, Air},
                                              Settle<Ammonia, AmmoniaDrift>};
constinit const StandingFacts ChlorineExchange{{SourceKind::ChlorineExchange, WaterFeature::ChlorineExchange, Only<Chlorine>, Air},
                                               Settle<Chlorine, ChlorineDrift>};
constinit const StandingFacts TanninBalance{
    {SourceKind::TanninBalance, WaterFeature::TanninBalance, Only<Tannin, Ph>}, BalanceTannin, 0, false};

}
