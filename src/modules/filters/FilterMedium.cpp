/*
 * Computes what the filling of a filter slot does to the water and how it wears. Rate gives the
 * change per day before health is counted, Share the room for bacteria, and both give nothing
 * until Attach has set a filter. Health and Condition take the age from AgeInDays, which counts
 * from renewedAt_ or refreshedAt_, but restarts that time while the tank's HoldsFresh is true. So
 * even a query, or Describe, can change the medium.
 */
#include "modules/filters/FilterMedium.h"
#include "base/EnumName.h"
#include "base/Numbers.h"
#include "modules/filters/FilterRenames.h"
#include "modules/filters/WaterFilter.h"
#include "records/catalogue/UnknownEntry.h"
#include "water/VesselShape.h"
#include <cmath>
#include <sstream>

namespace game {

namespace {
using enum ItemFunction;

constexpr double SurfacePerAmount = 1000;
constexpr float ActivityExponent = 0.65f;
constexpr double MaxTanninRate = 0.2;

/// Returns the change per day for each unit of a medium's amount, before the tank's size and the pumps are counted.
constexpr double RateFactorOf(ItemFunction function) {
    switch (function) {
        case WasteFiltration:
        case AmmoniaRemoval:
        case NitrateRemoval: return 5;
        case ChlorineRemoval:
        case ChloramineRemoval: return 0.1;
        case TanninRemoval: return 0.15;
        case WasteRemoval: return 3.5;
        case CarbonDioxideRemoval: return 70;
        case Oxygenation: return 20;
        case WasteSkimming: return 0.5;
        default: return 1;
    }
}
}

// Reads the kind through link_, since the parameter was moved from, so link_ must stay declared
// before facts_. A NaN amount fails the comparison and becomes 0.
FilterMedium::FilterMedium(Ref<FilterMediumLink> link, double amount, BigInteger renewedAt, BigInteger refreshedAt)
    : link_(std::move(link)),
      facts_(FactsOf(link_->GetOrCreate()->kind)),
      amount_(amount > 0 ? ranges::NonNegative.Clamp(amount) : 0),
      renewedAt_(std::move(renewedAt)),
      refreshedAt_(std::move(refreshedAt)) {}

Ref<FilterMedium> FilterMedium::Restore(ServiceContainer& context, const FilterMediumSnapshot& saved) {
    auto link = context.Resolve<ModuleLinks>().Find<FilterMediumData>(FilterMediumRenames::Apply(saved.source));
    if (link) return New<FilterMedium>(link, saved.amount, saved.renewedAt, saved.refreshedAt);
    ReportUnknownEntry(context, typeid(FilterMedium), saved.source);
    return {};
}

FilterMediumSnapshot FilterMedium::ToSnapshot() const { return {{}, link_->GetIdentity(), amount_, renewedAt_, refreshedAt_}; }

double FilterMedium::Rate(const VesselShape& tank, ItemFunction function) const {
    if (!filter_) return 0;
    const double full = amount_ * RateFactorOf(function), strength = facts_.effects.StrengthOf(function);
    switch (function) {
        case CarbonDioxideRemoval: return filter_->SkimmerEfficiency() * full * strength / tank.GasScale();
        case Oxygenation: return filter_->SkimmerEfficiency() * full / tank.GasScale();
        case WasteSkimming: return std::sqrt(filter_->SkimmerEfficiency()) * full / tank.FilterScale();
        default: break;
    }
    // An amount of 2 of Zeolite at level 0.25 gives 2 * 5 * 0.5 * sqrt(0.25) = 2.5, which is then
    // divided by the tank's filter scale.
    const double rate = std::sqrt(filter_->level.Get()) * full * strength / tank.FilterScale();
    // The cap holds for one medium, before SumRates applies health and adds, so several media
    // together can exceed it.
    return function == TanninRemoval ? std::min(rate, MaxTanninRate) : rate;
}

WaterFilterShare FilterMedium::Share(const BigInteger& now, ItemFunction function) {
    if (!filter_ || !ItemFunctions::HousesBacteria.Has(function)) return {};
    return {.surface = amount_ * facts_.effects.StrengthOf(function) * SurfacePerAmount,
            .activity = Health(now) * std::pow(filter_->level.Get(), ActivityExponent)};
}

double FilterMedium::Health(const BigInteger& now) {
    // After 14 of 35 days with a floor of 0.1 this is 1 - 0.16 * 0.9 = 0.856.
    const double own = facts_.ageing.Quadratic(AgeInDays(now));
    return filter_ ? filter_->AgeFactor(now) * own : own;
}

std::string FilterMedium::Describe(const VesselShape& tank, const BigInteger& now) {
    std::ostringstream text;
    text << EnumName(facts_.kind) << ": amount " << amount_ << ", " << facts_.effects.Functions().size() << " functions";
    for (auto function : facts_.effects.Functions()) {
        const auto share = Share(now, function);
        text << "; " << EnumName(function) << " " << facts_.effects.StrengthOf(function) << ", rate " << Rate(tank, function)
             << ", surface " << share.surface << ", activity " << share.activity;
    }
    return text.str();
}

// Linear, unlike the effect in Health: after 21 of 42 days the fraction is 0.5, while Quadratic
// with floor 0 still gives 0.75.
EntryCondition FilterMedium::Condition(const BigInteger& now) { return {facts_.care, facts_.ageing.Linear(AgeInDays(now))}; }

int FilterMedium::DaysUntilCare(const BigInteger& now) {
    if (facts_.care == MediumCare::None) return 0;
    // A fresh medium of 42 days gives (1 - 0.25) * 42 = 31.5, rounded up to 32. Once the fraction
    // is below BadFraction, the negative result becomes 0.
    return std::max(ToInteger<int>(std::ceil((Condition(now).fraction - BadFraction) * facts_.ageing.days)), 0);
}

const IHostTank* FilterMedium::Tank() const { return filter_ ? filter_->Tank() : nullptr; }

std::int64_t FilterMedium::AgeInDays(const BigInteger& now) {
    auto tank = Tank();
    if (!tank || facts_.care == MediumCare::None) return 0;
    const bool isReplaced = facts_.care == MediumCare::Replacing;
    if (!tank->HoldsFresh()) return ElapsedDays(now, isReplaced ? renewedAt_ : refreshedAt_);
    if (isReplaced) Renew();
    else Refresh();
    return 0;
}

void FilterMedium::Refresh() {
    if (auto tank = Tank()) refreshedAt_ = tank->Now();
}

void FilterMedium::Renew() {
    if (auto tank = Tank()) renewedAt_ = refreshedAt_ = tank->Now();
}

void FilterMedium::ResetTimes() { renewedAt_ = refreshedAt_ = UnsetTime; }

void FilterMedium::ShiftTime(std::int32_t seconds) {
    auto& since = facts_.care == MediumCare::Replacing ? renewedAt_ : refreshedAt_;
    // The unset mark must not move, or ElapsedDays would take it for a real time.
    if (facts_.care != MediumCare::None && since != UnsetTime) since += seconds;
}

void FilterMedium::Attach(WaterFilter* filter) {
    // Set first, because Tank reads it.
    filter_ = filter;
    auto tank = Tank();
    if (!tank || IsEmpty()) return;
    // Only unset times start now, so a medium that moves to another filter keeps the times it has.
    for (auto time : {&renewedAt_, &refreshedAt_})
        if (*time == UnsetTime) *time = tank->Now();
}

}
