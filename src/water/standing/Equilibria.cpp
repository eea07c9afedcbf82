/*
 * Moves parameters toward the values at which the water would settle by itself. For most processes
 * a drift function derives a target and a speed from the current water, and Approach turns them
 * into one change for the step. Tannin has its own step function, because it also affects the pH.
 * The constants at the end tie each step function to its source, its feature switch and its
 * priority. Targets are derived anew in each step, so they follow the other parameters.
 */
#include "water/standing/Equilibria.h"
#include "base/Numbers.h"
#include "water/chemistry/WaterChemistry.h"

namespace game {

namespace {
using enum ParameterKind;

/// The target of a parameter and the speed of approach: the last `span` of the distance takes `hours`.
struct Drift {
    // The value that the parameter approaches from either side.
    double target = 0;
    double hours = 0;
    // A larger span means a faster approach, because more of the distance is covered in the same
    // hours.
    double span = 0;
};

double Delta(const WaterBody& water, ParameterKind kind, const Drift& drift, const WaterStep& step) {
    return WaterChemistry::ApproachDelta(step.seconds, water.Value(kind), drift.target, drift.hours, drift.span);
}
// The drift function is a template argument, so each instantiation is a plain function without
// state that can be stored in the facts below.
template <ParameterKind Kind, Drift (*DriftOf)(const WaterBody&)>
void Approach(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    changes.Add(source, Kind, Delta(water, Kind, DriftOf(water), step));
}

/// Returns the strength of gas exchange, 0 to 1. It rises with surface area and flow.
double Aeration(const WaterBody& water) {
    // With a surface area of 4 the width is 1, so a flow of 0.6 gives an aeration of 0.6. With an
    // area of 16 the same flow gives 1.2, which is limited to 1.
    auto width = std::sqrt(water.SurfaceArea()) * 0.5f;
    return Clamp01(float(water.Value(Flow) * double(width)));
}
/// Interpolates by aeration between the hours for still and for fully aerated water.
double HoursBetween(double still, double aerated, const WaterBody& water) { return still + (aerated - still) * Aeration(water); }

WaterChemistry::CarbonateBalance BalanceOf(const WaterBody& water) {
    return WaterChemistry::BalanceOf(water.Value(CarbonDioxide), water.Value(Ph), water.Value(CarbonateHardness), water.Value(Temperature),
                                     water.Value(Salinity));
}
// The carbon dioxide that fits the present pH and hardness. This is the opposite view to PhDrift,
// which looks for the pH that fits the present carbon dioxide.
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
// The target is a share of the saturation, and it moves with temperature and salinity. Full
// aeration halves the time from 1 hour to 0.5.
Drift OxygenDrift(const WaterBody& water) {
    auto saturation = WaterChemistry::OxygenSaturation(water.Value(Temperature), water.Value(Salinity));
    return {saturation * OxygenShareUnderAir, HoursBetween(1, 0.5, water), water.Coefficients().oxygenExchangeSpan};
}
Drift PhDrift(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto balance = BalanceOf(water);
    // Once the balance is reached, the current pH is its own target, which leaves no distance to
    // cover.
    return {balance.isReached ? water.Value(Ph) : balance.ph, rates.phEquilibriumHours, rates.phEquilibriumSpan};
}
Drift CarbonDioxideDrift(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto hours = rates.carbonDioxideEquilibriumHours;
    // Full aeration cuts the time to a quarter: 8 hours in still water become 2, and 5 at an
    // aeration of 0.5.
    return {CarbonDioxideForPh(water), HoursBetween(hours, hours * 0.25, water), rates.carbonDioxideEquilibriumSpan};
}
/// Excess carbon dioxide escapes quickly, down to the level that matches the pH or the air, whichever is higher.
Drift CarbonDioxideEscape(const WaterBody& water) {
    constexpr double UnderAir = 0.535589, Tolerance = 0.1, Speedup = 6;
    auto current = water.Value(CarbonDioxide), balanced = CarbonDioxideForPh(water);
    Drift drift{std::max(balanced, UnderAir), 12, water.Coefficients().carbonDioxideExchangeSpan};
    // Below the level under air, carbon dioxide rises at the fixed 12 hours, whatever the
    // aeration.
    if (current < UnderAir) return drift;
    drift.hours = HoursBetween(12, 6, water);
    // The test for zero protects the division. The result is true for a deviation of more than a
    // tenth in either direction.
    auto isUnbalanced = balanced != 0 && std::abs(current / balanced - 1) > Tolerance;
    // Only a surplus is sped up. With 15 present and 10 balanced, still water takes 12 / 6 = 2
    // hours, whereas 10.5 lies within the tolerance and keeps the 12 hours.
    if (isUnbalanced && current > drift.target) drift.hours /= Speedup;
    return drift;
}
/// Shallow water reaches room temperature faster than deep water.
Drift TemperatureDrift(const WaterBody& water) {
    // The lower bound of 0.1 keeps some exchange going in water without flow.
    auto depth = double(float(water.Litres()) / 10 / water.SurfaceArea()), movement = std::sqrt(std::max(0.1, water.Value(Flow)));
    // The span carries the effect of depth and flow, while the hours stay constant. At a depth of
    // 0.5, a flow of 1 gives a span of 100 and a flow of 0.25 gives 50.
    return {water.Value(AmbientTemperature), water.Coefficients().temperatureExchangeHours, 50 * movement / depth};
}

/// Raises tannin toward the level of its sources and lowers the pH. Carbonate hardness slows the fall in pH.
void BalanceTannin(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    constexpr double PhHours = 48, PhSpan = 1e-6;
    auto& rates = water.Coefficients();
    auto tannin = water.Value(Tannin);
    Drift tanninDrift{water.Inputs().tannin.Level(float(water.Litres())), rates.tanninBalanceHours, rates.tanninBalanceSpan};
    // Negative changes are cut to zero, so this process never removes tannin when the level of the
    // sources drops below the present value.
    changes.Add(source, Tannin, std::max(Delta(water, Tannin, tanninDrift, step), 0.0));
    // Tannin only lowers the pH, so at or below the floor there is nothing to add. The negated
    // form also stops here if the pH is not a number.
    if (!(water.Value(Ph) > rates.tanninPhFloor)) return;
    auto resistance = std::log(water.Value(CarbonateHardness) + 1);
    // Twice the tannin gives four times the span and so a faster fall. With a hardness of 3 the
    // resistance is ln 4, about 1.386, and a tannin value of 2 gives a span of about 2.1e-6.
    Drift phDrift{rates.tanninPhFloor, PhHours, PhSpan / (resistance * resistance) * tannin * tannin};
    changes.Add(source, Ph, Delta(water, Ph, phDrift, step));
}

// The facts below hold only spans, so these arrays must live as long as the program.
constexpr std::array AerationInputs{Flow};
constexpr std::array CarbonDioxideInputs{Ph, CarbonateHardness, Temperature, Salinity};
constexpr std::array PhInputs{CarbonDioxide, CarbonateHardness, Temperature, Salinity};
constexpr std::array OxygenInputs{Temperature, Salinity, Flow};
constexpr std::array TemperatureInputs{AmbientTemperature, Flow};
// Provides one lasting array for each list of kinds, so that the facts can name their outputs in
// place.
template <ParameterKind... Kinds> constexpr std::array Outputs{Kinds...};
}

// The pH equilibrium runs after all other processes, and the carbon dioxide equilibrium then uses the new pH.
// clang-format off
constinit const StandingFacts PhEquilibrium{
    .process = {.source = SourceKind::PhEquilibrium, .feature = WaterFeature::CarbonateEquilibrium,
                .outputs = Outputs<Ph>, .inputs = PhInputs},
    .step = Approach<Ph, PhDrift>,
    .priority = 19,
};
constinit const StandingFacts CarbonDioxideEquilibrium{
    .process = {.source = SourceKind::CarbonDioxideEquilibrium, .feature = WaterFeature::CarbonateEquilibrium,
                .outputs = Outputs<CarbonDioxide>, .inputs = CarbonDioxideInputs},
    .step = Approach<CarbonDioxide, CarbonDioxideDrift>,
    .priority = 20,
};
constinit const StandingFacts OxygenExchange{
    .process = {.source = SourceKind::OxygenExchange, .feature = WaterFeature::OxygenExchange,
                .outputs = Outputs<Oxygen>, .inputs = OxygenInputs},
    .step = Approach<Oxygen, OxygenDrift>,
};
// Acts on the same parameter as the carbon dioxide equilibrium, but has its own source and
// feature. The two can therefore be switched separately, and their changes are recorded apart.
constinit const StandingFacts CarbonDioxideExchange{
    .process = {.source = SourceKind::CarbonDioxideExchange, .feature = WaterFeature::CarbonDioxideExchange,
                .outputs = Outputs<CarbonDioxide>, .inputs = AerationInputs},
    .step = Approach<CarbonDioxide, CarbonDioxideEscape>,
};
constinit const StandingFacts TemperatureExchange{
    .process = {.source = SourceKind::TemperatureExchange, .feature = WaterFeature::TemperatureExchange,
                .outputs = Outputs<Temperature>, .inputs = TemperatureInputs},
    .step = Approach<Temperature, TemperatureDrift>,
};
constinit const StandingFacts AmmoniaExchange{
    .process = {.source = SourceKind::AmmoniaExchange, .feature = WaterFeature::AmmoniaExchange,
                .outputs = Outputs<Ammonia>, .inputs = AerationInputs},
    .step = Approach<Ammonia, AmmoniaDrift>,
};
constinit const StandingFacts ChlorineExchange{
    .process = {.source = SourceKind::ChlorineExchange, .feature = WaterFeature::ChlorineExchange,
                .outputs = Outputs<Chlorine>, .inputs = AerationInputs},
    .step = Approach<Chlorine, ChlorineDrift>,
};
// Lists two outputs because one step can change both tannin and pH.
constinit const StandingFacts TanninBalance{
    .process = {.source = SourceKind::TanninBalance, .feature = WaterFeature::TanninBalance, .outputs = Outputs<Tannin, Ph>},
    .step = BalanceTannin,
    .runsOnLiveTicks = false,
};
// clang-format on

}
