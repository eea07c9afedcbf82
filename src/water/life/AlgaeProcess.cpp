#include "water/life/AlgaeProcess.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/life/GrowthRate.h"
#include "water/life/MineralUptake.h"

namespace game {

namespace {
using enum ParameterKind;
constexpr double Unlimited = std::numeric_limits<double>::max();

/// What algae do when a parameter is exactly at a bound of the range that they need.
enum class AtBound : std::uint8_t { Grow, StopGrowing, Decline };

/// The range of a parameter in which algae grow. Outside it they stop growing and decline at the given rate.
struct AlgaeNeed {
    ParameterKind parameter{};
    DoubleRange range;
    AtBound atBound = AtBound::StopGrowing;
    AlgaeStatus status{};   ///< reported while the need is unmet
    AlgaeDecline cause = AlgaeDecline::None;
    double declinePerDay = 0;

    bool AllowsGrowth(double value) const { return range.Contains(value) && (atBound == AtBound::Grow || !range.IsAtLimit(value)); }
    bool CausesDecline(double value) const { return !range.Contains(value) || (atBound == AtBound::Decline && range.IsAtLimit(value)); }
};
struct AlgaeFood {
    ParameterKind parameter{};
    AlgaeStatus status{};   ///< reported when the food has run out
    double floor = 0;       ///< the algae can't lower the parameter below this
};

// clang-format off
constexpr AlgaeNeed SoftNeeds[]{
    {.parameter = Nitrate, .range = {0.1, Unlimited}, .atBound = AtBound::Grow,
     .status = AlgaeStatus::Nitrate, .cause = AlgaeDecline::Nitrate, .declinePerDay = 0.075},
    {.parameter = Ph, .range = {7.6 - 2.6, 7.6 + 2.6}, .atBound = AtBound::Decline,
     .status = AlgaeStatus::Ph, .cause = AlgaeDecline::Ph, .declinePerDay = 0.0375},
    {.parameter = Light, .range = {15, Unlimited}, .atBound = AtBound::Grow,
     .status = AlgaeStatus::Light, .cause = AlgaeDecline::Light, .declinePerDay = 0.075},
    {.parameter = Waste, .range = {0.99, Unlimited}, .atBound = AtBound::StopGrowing,
     .status = AlgaeStatus::Waste},
};
constexpr AlgaeFood SoftFoods[]{
    {.parameter = CarbonDioxide, .status = AlgaeStatus::CarbonDioxide},
    {.parameter = Nitrate,       .status = AlgaeStatus::Nitrate, .floor = 0.1},
    {.parameter = Waste,         .status = AlgaeStatus::Waste,   .floor = 0.99},
};

constexpr AlgaeNeed CorallineNeeds[]{
    {.parameter = Salinity, .range = {5, Unlimited}, .atBound = AtBound::StopGrowing,
     .status = AlgaeStatus::Salinity},
    {.parameter = Nitrate, .range = {-Unlimited, 30}, .atBound = AtBound::StopGrowing,
     .status = AlgaeStatus::Nitrate, .cause = AlgaeDecline::Nitrate, .declinePerDay = 0.06},
    {.parameter = Ph, .range = {8.2 - 1, 8.2 + 1}, .atBound = AtBound::Decline,
     .status = AlgaeStatus::Ph, .cause = AlgaeDecline::Ph, .declinePerDay = 0.01},
    {.parameter = Light, .range = {5, 100}, .atBound = AtBound::Grow,
     .status = AlgaeStatus::Light, .cause = AlgaeDecline::Light, .declinePerDay = 0.01},
    {.parameter = CarbonDioxide, .range = {0.002, 3}, .atBound = AtBound::StopGrowing,
     .status = AlgaeStatus::CarbonDioxide, .cause = AlgaeDecline::CarbonDioxide, .declinePerDay = 0.06},
};
constexpr AlgaeFood CorallineFoods[]{
    {.parameter = CarbonDioxide, .status = AlgaeStatus::CarbonDioxide},
};
// clang-format on

constexpr std::array SoftOutputs{Oxygen, CarbonDioxide, Nitrate, Waste, SoftAlgaeCoverage};
constexpr std::array SoftInputs{Ph, CarbonDioxide, Nitrate, Waste, Light, NitrateSufficiency};
constexpr std::array CorallineOutputs{Magnesium, Calcium, CarbonateHardness, Salinity, CarbonDioxide, Oxygen, Waste, CorallineCoverage};
constexpr std::array CorallineInputs{Salinity, Nitrate, Ph, Light, CarbonDioxide, MineralSufficiency};

// For both families, in milligrams per unit of algae for the whole volume.
constexpr double FoodPerDay = 0.06;
constexpr double WastePerDead = 2;
}

/// The constants of one family of algae.
struct AlgaeModel {
    ProcessFacts process;
    double phOptimum = 0, phTolerance = 0;
    std::span<const AlgaeNeed> needs;
    std::span<const AlgaeFood> foods;
    double oxygenYield = 0;   ///< oxygen produced per carbon dioxide consumed for upkeep
    double survivors = 0;     ///< the part of a population that never dies
    double FishLoad::*appetite = nullptr;
    double mineralUptake = 0;   ///< relative to corals; 0 if the family builds no skeletons
};

namespace {
constexpr AlgaeModel SoftModel{
    .process = {.source = SoftAlgae.source, .feature = SoftAlgae.feature, .outputs = SoftOutputs, .inputs = SoftInputs},
    .phOptimum = 7.6,
    .phTolerance = 2.6,
    .needs = SoftNeeds,
    .foods = SoftFoods,
    .oxygenYield = 7,
    .appetite = &FishLoad::softAlgaeAppetite,
};
constexpr AlgaeModel CorallineModel{
    .process = {.source = Coralline.source, .feature = Coralline.feature, .outputs = CorallineOutputs, .inputs = CorallineInputs},
    .phOptimum = 8.2,
    .phTolerance = 1,
    .needs = CorallineNeeds,
    .foods = CorallineFoods,
    .oxygenYield = 2,
    .survivors = 1,
    .appetite = &FishLoad::corallineAppetite,
    .mineralUptake = 0.1,
};

const double BestGrowthPerSecond = GrowthPerSecond(1.2, 24);

const AlgaeModel& ModelOf(const AlgaeFamily& family) { return &family == &SoftAlgae ? SoftModel : CorallineModel; }

const AlgaeFacts* NeighbourOf(const AlgaeFacts& algae) {
    for (auto& other : AlgaeKinds)
        if (other.site == algae.site && other.kind != algae.kind) return &other;
    return nullptr;
}

/// Returns the total coralline above the minimum amount of 1 per kind.
double CorallineIn(const WaterBody& water) { return water.Value(GlassCoralline) - 1 + water.Value(HardscapeCoralline) - 1; }

/// The fractions of the food demand that can be met. Upkeep is served first, growth gets the rest.
struct FoodShares {
    double upkeep = 1, growth = 1;

    void Limit(double forUpkeep, double forGrowth, double available) {
        available = std::max(available, 0.0);
        auto left = available - forUpkeep;
        upkeep = std::min(upkeep, left < 0 ? available / forUpkeep : 1);
        growth = std::min(growth, left < 0 ? 0 : forGrowth > left ? left / forGrowth : 1);
    }
};
}

/// The intermediate values of one step. Amounts are in the unit of the algae's own parameter.
struct AlgaeProcess::StepData {
    std::uint32_t seconds = 0;
    double days = 0, litres = 0;
    double amount = 0;
    double room = 0;          ///< the site's room minus the other kind's amount
    MineralUptake minerals;   ///< the full demand, in the parameters' units
    double mineralShare = 1;
    double declinePerDay = 0;
    AlgaeDecline cause = AlgaeDecline::None;
    double died = 0, grazed = 0;

    /// Takes the cause and its rate if the rate is the highest so far. Returns whether it did.
    bool RaiseDecline(AlgaeDecline newCause, double perDay) {
        if (!(perDay > declinePerDay)) return false;
        cause = newCause;
        declinePerDay = perDay;
        return true;
    }
    /// Converts a daily amount per unit of algae to the change per litre in this step.
    double PerLitre(double algae, double perDay) const { return algae * perDay * days / litres; }
};

const ProcessFacts& AlgaeProcess::ProcessKindOf(const AlgaeFamily& family) { return ModelOf(family).process; }

AlgaeProcess::AlgaeProcess(AlgaeKind kind)
    : WaterProcess(ProcessKindOf(*AlgaeKinds.at(std::size_t(kind)).family)),
      algae_(AlgaeKinds[std::size_t(kind)]),
      model_(ModelOf(*algae_.family)),
      neighbour_(NeighbourOf(algae_)) {}

void AlgaeProcess::Step(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    if (step.isLiveTick) return;
    if (!water.Features().IsOn(Facts().feature)) {
        state_ = {};
        return;
    }
    if (step.seconds == 0 || !(water.Litres() > 0)) return;

    StepData data{step.seconds, double(step.seconds) / WaterBody::SecondsPerDay, water.Litres(), water.Value(algae_.amount)};
    data.room = water.Inputs().algaeRoom.Get(algae_.site) - (neighbour_ ? water.Value(neighbour_->amount) : 0);
    data.grazed = GrazedPerDay(water, data.amount) * data.days;
    auto status = CheckNeeds(water, data);
    if (model_.mineralUptake == 0) Compete(water, data);
    else if (status == AlgaeStatus::Growing) TakeMinerals(water, data);
    if (data.amount > 1) data.died = data.declinePerDay * data.days * (data.amount - model_.survivors);

    if (status == AlgaeStatus::Growing) StepWithGrowth(water, data, changes);
    else StepWithoutGrowth(data, status, changes);
}

/// Returns the status of the first unmet need, or `Growing`. The need with the highest decline rate sets the decline.
AlgaeStatus AlgaeProcess::CheckNeeds(const WaterBody& water, StepData& data) const {
    auto status = AlgaeStatus::Growing;
    for (auto& need : model_.needs) {
        auto value = water.Value(need.parameter);
        if (need.AllowsGrowth(value)) continue;
        if (status == AlgaeStatus::Growing) status = need.status;
        if (need.CausesDecline(value)) data.RaiseDecline(need.cause, need.declinePerDay);
    }
    return status;
}

/// Computes the minerals that coralline needs. If any of them runs out, it takes none and declines.
void AlgaeProcess::TakeMinerals(const WaterBody& water, StepData& data) const {
    constexpr double MagnesiumShare = 0.03, DeclinePerDay = 0.006;
    auto& minerals = data.minerals;
    minerals = MineralUptake::Of(data.PerLitre(data.amount, model_.mineralUptake), MagnesiumShare, water.Coefficients());
    auto isAvailable = minerals.carbonate <= water.Value(CarbonateHardness) && minerals.calcium <= water.Value(Calcium) &&
                       minerals.magnesium <= water.Value(Magnesium);
    data.mineralShare = isAvailable ? game::MineralSufficiency(water) : 0;
    if (data.mineralShare == 0) data.RaiseDecline(AlgaeDecline::Minerals, DeclinePerDay);
}

/// Soft algae decline when healthy plants or coralline compete with them, and faster when they fill their room.
void AlgaeProcess::Compete(const WaterBody& water, StepData& data) const {
    constexpr double PlantDecline = 0.0375, PlantScale = 0.1, PlantSufficiency = 0.4;
    constexpr double CorallineDecline = 0.2, CorallineScale = 9;
    constexpr double CrowdedDecline = 0.03, CrowdedFactor = 1.03;

    auto& inputs = water.Inputs();
    auto isSufficient = [&](ParameterKind sufficiency) { return water.Value(sufficiency) > PlantSufficiency; };
    auto hasTallPlants = inputs.plants.Decorations().size > 0;   // plants in the dressing alone don't shade the algae
    if (hasTallPlants && isSufficient(CarbonDioxideSufficiency) && isSufficient(AmmoniaSufficiency) && isSufficient(NitrateSufficiency)) {
        auto plants = inputs.plants.Total().size / (PlantScale * data.litres);
        data.RaiseDecline(AlgaeDecline::Plants, PlantDecline * plants * (1 - inputs.plantStress * inputs.plantStress));
    }
    if (!neighbour_ || water.Value(neighbour_->amount) == 1) {
        auto decline = CorallineDecline * CorallineIn(water) / (CorallineScale * data.litres);
        if (!data.RaiseDecline(AlgaeDecline::Crowding, decline)) data.declinePerDay *= 1 + decline;
    } else if (data.amount >= data.room - 1 && data.room != 1) {
        if (!data.RaiseDecline(AlgaeDecline::Crowding, CrowdedDecline)) data.declinePerDay *= CrowdedFactor;
    }
}

/// Returns the amount that fish eat per day. They don't eat floating algae, and less as algae become scarce.
double AlgaeProcess::GrazedPerDay(const WaterBody& water, double amount) const {
    constexpr double MinGrazable = 2, MaxGrazedShare = 0.25;
    auto appetite = water.Inputs().fish.*model_.appetite;
    if (algae_.site == AlgaeSite::Water || !(appetite > 0) || amount <= MinGrazable) return 0;
    auto fullGrazingAmount = std::max(MinGrazable + 0.1, water.Inputs().algaeRoom.Get(algae_.site) * 0.1);
    return std::min(appetite, amount * MaxGrazedShare) * WaterChemistry::Falloff(fullGrazingAmount, MinGrazable, amount);
}

double AlgaeProcess::Growth(const WaterBody& water, const StepData& data) const {
    auto left = data.room - data.amount;
    if (left <= 0) return 0;
    auto rate = BestGrowthPerSecond * (1 - std::abs(water.Value(Ph) - model_.phOptimum) / model_.phTolerance);
    return std::min(data.amount * (std::pow(1 + rate, data.seconds) - 1), left);
}

/// Adds the changes of a step in which the algae can't grow.
void AlgaeProcess::StepWithoutGrowth(StepData& data, AlgaeStatus status, ChangeList& changes) {
    auto waste = data.died * WastePerDead / data.litres;
    if (data.amount > data.room) {
        data.died = data.amount - data.room;
        data.grazed = 0;
    }
    changes.Add(Facts().source, algae_.amount, -(data.died + data.grazed));
    changes.Add(Facts().source, Waste, waste);
    UpdateState(data, status, 0);
}

/// Adds the changes of a step in which all needs are met. Food and room may still limit the growth.
void AlgaeProcess::StepWithGrowth(const WaterBody& water, StepData& data, ChangeList& changes) {
    auto growth = Growth(water, data);
    auto upkeepFood = data.PerLitre(data.amount, FoodPerDay), growthFood = data.PerLitre(growth, FoodPerDay);
    FoodShares shares{data.mineralShare, data.mineralShare};
    auto status = data.mineralShare == 0 ? AlgaeStatus::Minerals : AlgaeStatus::Steady;
    for (auto& food : model_.foods) {
        shares.Limit(upkeepFood, growthFood, water.Value(food.parameter) - food.floor);
        if (shares.upkeep == 0 && status == AlgaeStatus::Steady) status = food.status;
    }
    upkeepFood *= shares.upkeep;
    growthFood *= shares.growth;
    auto left = data.room - data.amount;
    growth = left < 0 ? left : std::min(growth * shares.growth, left + data.died);
    if (growth > 0) status = AlgaeStatus::Growing;

    auto source = Facts().source;
    changes.Add(source, algae_.amount, growth - data.died - data.grazed);
    for (auto& food : model_.foods) changes.Add(source, food.parameter, -(upkeepFood + growthFood));
    changes.Add(source, Oxygen, upkeepFood * model_.oxygenYield);
    changes.Add(source, Waste, data.died * WastePerDead / data.litres);
    if (model_.mineralUptake > 0 && data.mineralShare > 0) {
        auto magnesium = data.minerals.magnesium * data.mineralShare, calcium = data.minerals.calcium * data.mineralShare;
        changes.Add(source, Magnesium, -magnesium);
        changes.Add(source, Calcium, -calcium);
        changes.Add(source, CarbonateHardness, -data.minerals.carbonate * data.mineralShare);
        changes.Add(source, Salinity, -(magnesium + calcium) / 1000);
    }
    UpdateState(data, status, growth);
}

void AlgaeProcess::UpdateState(const StepData& data, AlgaeStatus status, double growth) {
    auto perDay = [&](double change) { return data.amount > 0 ? change / data.amount / data.days : 0; };
    state_ = {
        .declineCause = data.cause,
        .status = status,
        .declinePerDay = -perDay(data.died),
        .growthPerDay = perDay(growth),
        .lossPerDay = -perDay(data.grazed),
    };
}

}
