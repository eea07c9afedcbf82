#include "water/life/AlgaeProcess.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/life/GrowthRate.h"
#include "water/life/MineralUptake.h"

namespace game {

namespace {
using enum ParameterKind;
constexpr double Unlimited = std::numeric_limits<double>::max();

/// Outside of the range algae don't grow, and some of them may die.
struct AlgaeNeed {
    ParameterKind parameter{};
    DoubleRange range;
    AlgaeStatus status{};
    AlgaeDecline cause = AlgaeDecline::None;
    double declinePerDay = 0;
    bool endsSuit = false;   ///< whether the ends of the range still count as inside

    bool IsMet(double value) const { return range.Contains(value) && (endsSuit || !range.IsAtLimit(value)); }
};
struct AlgaeFood {
    ParameterKind parameter{};
    AlgaeStatus status{};   ///< when nothing is left
    double leftOver = 0;    ///< what they can't take up any more
};

constexpr bool EndsSuit = true;
constexpr AlgaeNeed SoftNeeds[]{
    {Nitrate, {0.1, Unlimited}, AlgaeStatus::Nitrate, AlgaeDecline::Nitrate, 0.075, EndsSuit},
    {Ph, {7.6 - 2.6, 7.6 + 2.6}, AlgaeStatus::Ph, AlgaeDecline::Ph, 0.0375},
    {Light, {15, Unlimited}, AlgaeStatus::Light, AlgaeDecline::Light, 0.075, EndsSuit},
    {Waste, {0.99, Unlimited}, AlgaeStatus::Waste},
};
constexpr AlgaeFood SoftFoods[]{
    {CarbonDioxide, AlgaeStatus::CarbonDioxide}, {Nitrate, AlgaeStatus::Nitrate, 0.1}, {Waste, AlgaeStatus::Waste, 0.99}};
constexpr std::array SoftOutputs{Oxygen, CarbonDioxide, Nitrate, Waste, SoftAlgaeCoverage};
constexpr std::array SoftInputs{Ph, CarbonDioxide, Nitrate, Waste, Light, NitrateSufficiency};

constexpr AlgaeNeed CorallineNeeds[]{
    {Salinity, {5, Unlimited}, AlgaeStatus::Salinity},
    {Nitrate, {-Unlimited, 30}, AlgaeStatus::Nitrate, AlgaeDecline::Nitrate, 0.06},
    {Ph, {8.2 - 1, 8.2 + 1}, AlgaeStatus::Ph, AlgaeDecline::Ph, 0.01},
    {Light, {5, 100}, AlgaeStatus::Light, AlgaeDecline::Light, 0.01, EndsSuit},
    {CarbonDioxide, {0.002, 3}, AlgaeStatus::CarbonDioxide, AlgaeDecline::CarbonDioxide, 0.06},
};
constexpr AlgaeFood CorallineFoods[]{{CarbonDioxide, AlgaeStatus::CarbonDioxide}};
constexpr std::array CorallineOutputs{Magnesium, Calcium, CarbonateHardness, Salinity, CarbonDioxide, Oxygen, Waste, CorallineCoverage};
constexpr std::array CorallineInputs{Salinity, Nitrate, Ph, Light, CarbonDioxide, MineralSufficiency};

// Of both families. Amounts of food are milligrams a day for each unit of algae, from all of the water.
constexpr double FoodPerDay = 0.06;
constexpr double WastePerDead = 2;
}

/// What distinguishes the two families.
struct AlgaeModel {
    ProcessFacts process;
    double phOptimum = 0, phTolerance = 0;
    std::span<const AlgaeNeed> needs;
    std::span<const AlgaeFood> foods;
    double oxygenYield = 0;   ///< for the carbon dioxide that upkeep takes
    double survivors = 0;     ///< so much of a population never dies
    double FishLoad::*appetite = nullptr;
    double mineralUptake = 0;   ///< beside that of corals; 0: they build no skeletons
};

namespace {
constexpr AlgaeModel SoftModel{.process = {SoftAlgae.source, SoftAlgae.feature, SoftOutputs, SoftInputs},
                               .phOptimum = 7.6,
                               .phTolerance = 2.6,
                               .needs = SoftNeeds,
                               .foods = SoftFoods,
                               .oxygenYield = 7,
                               .appetite = &FishLoad::softAlgaeAppetite};
constexpr AlgaeModel CorallineModel{.process = {Coralline.source, Coralline.feature, CorallineOutputs, CorallineInputs},
                                    .phOptimum = 8.2,
                                    .phTolerance = 1,
                                    .needs = CorallineNeeds,
                                    .foods = CorallineFoods,
                                    .oxygenYield = 2,
                                    .survivors = 1,
                                    .appetite = &FishLoad::corallineAppetite,
                                    .mineralUptake = 0.1};

const double BestGrowthPerSecond = GrowthPerSecond(1.2, 24);

const AlgaeModel& ModelOf(const AlgaeFamily& family) { return &family == &SoftAlgae ? SoftModel : CorallineModel; }

const AlgaeFacts* NeighbourOf(const AlgaeFacts& algae) {
    for (auto& other : AlgaeKinds)
        if (other.site == algae.site && other.kind != algae.kind) return &other;
    return nullptr;
}

/// Without the trace that always stays.
double CorallineIn(const WaterBody& water) { return water.Value(GlassCoralline) - 1 + water.Value(HardscapeCoralline) - 1; }

/// Of some food for upkeep and growth, the shares that can be had. Growth gets what upkeep leaves.
struct Ration {
    double upkeep = 1, growth = 1;

    void Limit(double forUpkeep, double forGrowth, double there) {
        there = std::max(there, 0.0);
        auto left = there - forUpkeep;
        upkeep = std::min(upkeep, left < 0 ? there / forUpkeep : 1);
        growth = std::min(growth, left < 0 ? 0 : forGrowth > left ? left / forGrowth : 1);
    }
};
}

/// One step of one kind. Amounts are of the algae's own parameter.
struct AlgaeProcess::Moment {
    std::uint32_t seconds = 0;
    double days = 0, litres = 0;
    double amount = 0;
    double room = 0;          ///< what the other kind at the site leaves
    MineralUptake minerals;   ///< in the parameters' units, where they can be had
    double mineralShare = 1;
    double declinePerDay = 0;
    AlgaeDecline cause = AlgaeDecline::None;
    double died = 0, grazed = 0;

    bool Worsen(AlgaeDecline worse, double perDay) {
        if (!(perDay > declinePerDay)) return false;
        cause = worse;
        declinePerDay = perDay;
        return true;
    }
    /// What so much algae does to each litre in the step, from what a unit does to all of the water in a day.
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

    Moment moment{step.seconds, double(step.seconds) / WaterBody::SecondsPerDay, water.Litres(), water.Value(algae_.amount)};
    moment.room = water.Inputs().algaeRoom.Get(algae_.site) - (neighbour_ ? water.Value(neighbour_->amount) : 0);
    moment.grazed = GrazedPerDay(water, moment.amount) * moment.days;
    auto status = MeetNeeds(water, moment);
    if (model_.mineralUptake == 0) Compete(water, moment);
    else if (status == AlgaeStatus::Growing) TakeMinerals(water, moment);
    if (moment.amount > 1) moment.died = moment.declinePerDay * moment.days * (moment.amount - model_.survivors);

    if (status == AlgaeStatus::Growing) Live(water, moment, changes);
    else Endure(moment, status, changes);
}

/// The first unmet need tells the status, the worst one how many die.
AlgaeStatus AlgaeProcess::MeetNeeds(const WaterBody& water, Moment& moment) const {
    auto status = AlgaeStatus::Growing;
    for (auto& need : model_.needs) {
        if (need.IsMet(water.Value(need.parameter))) continue;
        if (status == AlgaeStatus::Growing) status = need.status;
        moment.Worsen(need.cause, need.declinePerDay);
    }
    return status;
}

/// Coralline algae build skeletons; once a mineral runs out they take none, and some die.
void AlgaeProcess::TakeMinerals(const WaterBody& water, Moment& moment) const {
    constexpr double MagnesiumShare = 0.03, DeclinePerDay = 0.006;
    auto& minerals = moment.minerals;
    minerals = MineralUptake::Of(moment.PerLitre(moment.amount, model_.mineralUptake), MagnesiumShare, water.Coefficients());
    auto isThere = minerals.carbonate <= water.Value(CarbonateHardness) && minerals.calcium <= water.Value(Calcium) &&
                   minerals.magnesium <= water.Value(Magnesium);
    moment.mineralShare = isThere ? game::MineralSufficiency(water) : 0;
    if (moment.mineralShare == 0) moment.Worsen(AlgaeDecline::Minerals, DeclinePerDay);
}

/// Soft algae lose to plants that thrive and to coralline, and those that fill their room die faster.
void AlgaeProcess::Compete(const WaterBody& water, Moment& moment) const {
    constexpr double PlantDecline = 0.0375, PlantScale = 0.1, PlantSufficiency = 0.4;
    constexpr double CorallineDecline = 0.2, CorallineScale = 9;
    constexpr double CrowdedDecline = 0.03, CrowdedFactor = 1.03;

    auto& inputs = water.Inputs();
    auto thrive = [&](ParameterKind sufficiency) { return water.Value(sufficiency) > PlantSufficiency; };
    auto standsTall = inputs.plants.Decorations().size > 0;   // what only covers the ground leaves them their light
    if (standsTall && thrive(CarbonDioxideSufficiency) && thrive(AmmoniaSufficiency) && thrive(NitrateSufficiency)) {
        auto plants = inputs.plants.Total().size / (PlantScale * moment.litres);
        moment.Worsen(AlgaeDecline::Plants, PlantDecline * plants * (1 - inputs.plantStress * inputs.plantStress));
    }
    if (!neighbour_ || water.Value(neighbour_->amount) == 1) {
        auto decline = CorallineDecline * CorallineIn(water) / (CorallineScale * moment.litres);
        if (!moment.Worsen(AlgaeDecline::Crowding, decline)) moment.declinePerDay *= 1 + decline;
    } else if (moment.amount >= moment.room - 1 && moment.room != 1) {
        if (!moment.Worsen(AlgaeDecline::Crowding, CrowdedDecline)) moment.declinePerDay *= CrowdedFactor;
    }
}

/// Fish find no algae that float, and few of the last ones.
double AlgaeProcess::GrazedPerDay(const WaterBody& water, double amount) const {
    constexpr double Unfindable = 2, LargestShare = 0.25;
    auto appetite = water.Inputs().fish.*model_.appetite;
    if (algae_.site == AlgaeSite::Water || !(appetite > 0) || amount <= Unfindable) return 0;
    auto easyToFind = std::max(Unfindable + 0.1, water.Inputs().algaeRoom.Get(algae_.site) * 0.1);
    return std::min(appetite, amount * LargestShare) * WaterChemistry::Falloff(easyToFind, Unfindable, amount);
}

double AlgaeProcess::Growth(const WaterBody& water, const Moment& moment) const {
    auto left = moment.room - moment.amount;
    if (left <= 0) return 0;
    auto rate = BestGrowthPerSecond * (1 - std::abs(water.Value(Ph) - model_.phOptimum) / model_.phTolerance);
    return std::min(moment.amount * (std::pow(1 + rate, moment.seconds) - 1), left);
}

/// Water in which they can't grow.
void AlgaeProcess::Endure(Moment& moment, AlgaeStatus status, ChangeList& changes) {
    auto waste = moment.died * WastePerDead / moment.litres;
    if (moment.amount > moment.room) {
        moment.died = moment.amount - moment.room;
        moment.grazed = 0;
    }
    changes.Add(Facts().source, algae_.amount, -(moment.died + moment.grazed));
    changes.Add(Facts().source, Waste, waste);
    Note(moment, status, 0);
}

void AlgaeProcess::Live(const WaterBody& water, Moment& moment, ChangeList& changes) {
    auto growth = Growth(water, moment);
    auto upkeepFood = moment.PerLitre(moment.amount, FoodPerDay), growthFood = moment.PerLitre(growth, FoodPerDay);
    Ration ration{moment.mineralShare, moment.mineralShare};
    auto status = moment.mineralShare == 0 ? AlgaeStatus::Minerals : AlgaeStatus::Steady;
    for (auto& food : model_.foods) {
        ration.Limit(upkeepFood, growthFood, water.Value(food.parameter) - food.leftOver);
        if (ration.upkeep == 0 && status == AlgaeStatus::Steady) status = food.status;
    }
    upkeepFood *= ration.upkeep;
    growthFood *= ration.growth;
    auto left = moment.room - moment.amount;
    growth = left < 0 ? left : std::min(growth * ration.growth, left + moment.died);
    if (growth > 0) status = AlgaeStatus::Growing;

    auto source = Facts().source;
    changes.Add(source, algae_.amount, growth - moment.died - moment.grazed);
    for (auto& food : model_.foods) changes.Add(source, food.parameter, -(upkeepFood + growthFood));
    changes.Add(source, Oxygen, upkeepFood * model_.oxygenYield);
    changes.Add(source, Waste, moment.died * WastePerDead / moment.litres);
    if (model_.mineralUptake > 0 && moment.mineralShare > 0) {
        auto magnesium = moment.minerals.magnesium * moment.mineralShare, calcium = moment.minerals.calcium * moment.mineralShare;
        changes.Add(source, Magnesium, -magnesium);
        changes.Add(source, Calcium, -calcium);
        changes.Add(source, CarbonateHardness, -moment.minerals.carbonate * moment.mineralShare);
        changes.Add(source, Salinity, -(magnesium + calcium) / 1000);
    }
    Note(moment, status, growth);
}

void AlgaeProcess::Note(const Moment& moment, AlgaeStatus status, double growth) {
    auto perDay = [&](double change) { return moment.amount > 0 ? change / moment.amount / moment.days : 0; };
    state_ = {moment.cause, status, -perDay(moment.died), perDay(growth), -perDay(moment.grazed)};
}

}
