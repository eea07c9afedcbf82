/*
 * Compares the summed effects of a hundred filters with the same formulas worked out on plain
 * numbers. Installing a filter fills its slots and files each medium twice under every function it
 * has: as the real object and as a BareMedium. Total walks the first lists through FilterEffects,
 * BareTotal the second through the formulas here. The benchmark measures only if both totals
 * agree, so a change to the real formulas has to be repeated here.
 */
#include "Allocations.h"
#include "Ratio.h"
#include "content/DefinitionRegistry.h"
#include "core/values/TimestampProvider.h"
#include "modules/filters/FilterEffects.h"
#include "modules/filters/WaterFilter.h"
#include "state/GameState.h"
#include "water/VesselShape.h"
#include <cmath>

using namespace game;

/// The effects of a hundred filled filters on the water, beside the same formulas on plain numbers.
namespace {

using enum ItemFunction;
constexpr std::int64_t Day = 86400;

struct Tank final : IHostTank {
    const VesselShape& Shape() const override { return shape; }
    const BigInteger& Now() const override { return now; }
    bool IsWaterRunning() const override { return true; }
    bool HoldsFresh() const override { return false; }

    VesselShape shape = VesselShape::Box(120, 50, 50);
    BigInteger now;
};

/// One function of one medium, with everything that its formula reads.
struct BareMedium {
    double amount, strength;
    float level, air;
    std::int64_t servicedAt, caredAt;
    AgeCurve filterAgeing, ownAgeing;
};

// Both times are cut to whole days before subtracting, so this counts the midnights passed. From
// day 1.9 to day 2.1 is one day, though only a fifth of one has gone by.
double BareHealth(const BareMedium& medium, std::int64_t now) {
    return medium.filterAgeing.Quadratic(now / Day - medium.servicedAt / Day) *
           medium.ownAgeing.Quadratic(now / Day - medium.caredAt / Day);
}

// Within the range from least to most, only the root of the strength counts; outside it, the
// relative miss lowers the result further. For 5000, 675 and 5625, a strength of 0.5 gives a flow
// of 2500 and about 0.71. At 0.1 the flow of 500 misses by 0.26, which leaves about 0.27.
float BarePump(float strength, float full, float least, float most) {
    const float flow = strength * full;
    const float miss = flow < least ? (least - flow) / least : flow > most ? (flow - most) / most : 0;
    return std::sqrt(flow / full) * std::sqrt(1 - miss);
}

double BareRate(const BareMedium& medium, ItemFunction function, double filterScale, double gasScale) {
    // Indexed by the function's number, so the entries must keep the order of ItemFunction.
    constexpr double factors[ItemFunctionCount]{5, 0.1, 0.1, 5, 5, 0.15, 1, 1, 70, 0.5, 20, 3.5};
    const double full = medium.amount * factors[int(function)];
    auto skimming = [&] { return BarePump(medium.air, 5000, 675, 5625) * BarePump(medium.level, 3000, 450, 3750); };
    if (function == CarbonDioxideRemoval) return skimming() * full * medium.strength / gasScale;
    if (function == Oxygenation) return skimming() * full / gasScale;
    if (function == WasteSkimming) return std::sqrt(skimming()) * full / filterScale;
    const double rate = std::sqrt(medium.level) * full * medium.strength / filterScale;
    // The cap comes before the ageing, which BareTotal multiplies in afterwards: a rate of 0.5 at
    // half health counts as 0.1, not 0.2.
    return function == TanninRemoval ? std::min(rate, 0.2) : rate;
}

class Filters {
public:
    Filters() {
        services_.Register<TimestampProvider>(New<TimestampProvider>());
        services_.Register<ModuleLinks>(New<ModuleLinks>(services_));
        DefinitionRegistry::Register(services_);
        auto game = New<GameState>(services_, GameKind::Simulation);
        auto models = services_.Resolve<ModuleLinks>().List<WaterFilterModule>();
        for (std::size_t i = 0; i < 100; ++i)
            Install(New<WaterFilter>(game, WaterFilter::Seed::Of(models[i % models.size()], 0, tank_->shape)));
        // Set after the installing, so that the media have aged by 20 days. The bare side takes 0
        // as the day of service and care, which fits a start at time zero.
        tank_->now = 20 * Day;
    }

    double Total() {
        double total = 0;
        for (int number = 0; number < ItemFunctionCount; ++number) {
            const auto function = ItemFunction(number);
            if (ItemFunctions::HousesBacteria.Has(function))
                total += FilterEffects::WeightedShare(media_[number], function, tank_->now).activity;
            else total += FilterEffects::SumRates(media_[number], function, tank_->shape, tank_->now);
        }
        return total;
    }

    double BareTotal() const {
        const double filterScale = tank_->shape.FilterScale(), gasScale = tank_->shape.GasScale();
        const auto now = tank_->now.ToInt64();
        double total = 0;
        for (int number = 0; number < ItemFunctionCount; ++number) {
            const auto function = ItemFunction(number);
            if (ItemFunctions::HousesBacteria.Has(function)) total += BareActivity(bare_[number], now);
            else
                for (auto& medium : bare_[number]) total += BareRate(medium, function, filterScale, gasScale) * BareHealth(medium, now);
        }
        return total;
    }

private:
    // The mean of health and level, weighted by surface. Surfaces of 3000 and 1000 with factors of
    // 1 and 0.5 give 3500 / 4000, or 0.875. An empty list would divide zero by zero.
    static double BareActivity(const std::vector<BareMedium>& media, std::int64_t now) {
        double surface = 0, active = 0;
        for (auto& medium : media) {
            const double own = medium.amount * medium.strength * 1000;
            surface += own;
            active += own * BareHealth(medium, now) * std::pow(medium.level, 0.65f);
        }
        return active / surface;
    }

    /// Fills the slots with the fitting media in turn.
    void Install(const Ref<WaterFilter>& filter) {
        filter->AttachToTank(*tank_);
        auto fitting = filter->FittingMedia();
        std::erase_if(fitting, [](auto& link) { return FactsOf(link->GetOrCreate()->kind).care == MediumCare::None; });
        // Goes through a copy of the entries, since the loop replaces them. The slot count runs on
        // from filter to filter, so the next one doesn't begin with the same medium again. At
        // least one fitting medium must be left for a filter with slots.
        for (auto& slot : filter->Entries().ToArray()) filter->ReplaceEntry(slot, fitting[filledSlots_++ % fitting.size()]);
        for (auto& medium : filter->Entries()) List(*filter, medium);
        for (auto& medium : filter->Extras()) List(*filter, medium);
        filters_.push_back(filter);
    }

    void List(const WaterFilter& filter, const Ref<FilterMedium>& medium) {
        auto& facts = medium->Facts();
        // Without air, BarePump returns 0 and the skimming functions add nothing. The first
        // sublevel is read only for filters that draw air.
        const float air = filter.Facts().drawsAir ? filter.subLevels.Values()[0] : 0;
        for (auto function : facts.effects.Functions()) {
            media_[int(function)].push_back(medium);
            bare_[int(function)].push_back(
                {medium->Amount(), facts.effects.StrengthOf(function), filter.level.Get(), air, 0, 0, filter.Facts().ageing, facts.ageing});
        }
    }

    ServiceContainer services_;
    Ref<Tank> tank_ = New<Tank>();
    std::vector<Ref<WaterFilter>> filters_;
    std::size_t filledSlots_ = 0;
    std::vector<Ref<FilterMedium>> media_[ItemFunctionCount];
    std::vector<BareMedium> bare_[ItemFunctionCount];
};

void EffectsOfAHundredFilters(benchmark::State& state) {
    Filters filters;
    // Written as a negation so that a total that is not a number is refused too, since any
    // comparison with it is false.
    if (!(std::abs(filters.Total() / filters.BareTotal() - 1) < 1e-6)) return state.SkipWithError("The two ways disagree.");
    long allocated = 0;
    auto subject = [&] {
        const long before = allocations;
        benchmark::DoNotOptimize(filters.Total());
        allocated += allocations - before;
    };
    MeasureBeside(state, "the bare formulas", subject, [&] { benchmark::DoNotOptimize(filters.BareTotal()); });
    state.counters["allocations"] = double(allocated);
}
BENCHMARK(EffectsOfAHundredFilters);

}
