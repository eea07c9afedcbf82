/*
 * Turns the tank's filters into inputs of the water. Each filter reports changes of its switch,
 * level, sub-levels and entries to Apply, which rebuilds the flow totals and the list of active
 * media from scratch. ApplyMedia works from that list alone, so it can run again for a later time
 * without visiting the filters, but it sees a changed filter only after Apply has run.
 */
#include "tank/water/WaterFilterPool.h"
#include "modules/filters/FilterEffects.h"
#include "water/VesselShape.h"

namespace game {

void WaterFilterPool::Add(WaterFilter& filter) {
    const Handler<> apply = Bind<&WaterFilterPool::Apply>(this);
    filter.enabled.Observable().Subscribe(apply);
    filter.level.Observable().Subscribe(apply);
    filter.subLevels.Values().Changes().Add(apply);
    filter.Entries().Changes().Add(apply);
    filters_.push_back(&filter);
}

void WaterFilterPool::Unsubscribe(WaterFilter& filter) {
    // An equal binding, of the same method and object, has to find the handlers that Add
    // subscribed, so these four removals must mirror the four lines there.
    const Handler<> apply = Bind<&WaterFilterPool::Apply>(this);
    filter.enabled.Observable().Unsubscribe(apply);
    filter.level.Observable().Unsubscribe(apply);
    filter.subLevels.Values().Changes().Remove(apply);
    filter.Entries().Changes().Remove(apply);
}

void WaterFilterPool::Remove(WaterFilter& filter) {
    Unsubscribe(filter);
    std::erase_if(filters_, [&](auto& held) { return held.Get() == &filter; });
}

void WaterFilterPool::Clear() {
    for (auto& filter : filters_) Unsubscribe(*filter);
    filters_.clear();
    activeMedia_.clear();
}

void WaterFilterPool::ResetTimes() {
    for (auto& filter : filters_) {
        filter->ResetTimes();
        filter->ResetEntryTimes();
    }
}

void WaterFilterPool::Apply() {
    auto flow = water_.Inputs().flow;
    // The loop below adds, so the totals start empty; the rest of the copied flow goes back
    // unchanged.
    flow.waterFilters = {};
    activeMedia_.clear();
    for (auto& filter : filters_) {
        filter->AttachToTank(tank_);
        if (!filter->enabled.Get()) continue;
        flow.waterFilters.at(std::size_t(filter->Facts().flow)) += filter->Output(tank_.Shape());
        for (auto& entry : filter->Entries()) activeMedia_.push_back(entry);
        for (auto& extra : filter->Extras()) activeMedia_.push_back(extra);
    }
    ApplyMedia(tank_.Now());
    water_.SetFlow(flow);
}

void WaterFilterPool::ApplyMedia(const BigInteger& now) {
    auto& inputs = water_.Inputs();
    for (std::size_t index = 0; index < inputs.filtration.size(); ++index) {
        const auto function = ItemFunction(index);
        // Functions that house bacteria set room instead of a rate, so their places in filtration
        // aren't written here.
        if (ItemFunctions::HousesBacteria.Has(function)) {
            auto& room = function == ItemFunction::Nitrification ? inputs.nitrifyingRoom : inputs.denitrifyingRoom;
            const auto share = FilterEffects::WeightedShare(activeMedia_, function, now);
            room.SetFilterMedia(share.surface, share.activity);
        } else {
            inputs.filtration[index] = FilterEffects::SumRates(activeMedia_, function, tank_.Shape(), now);
        }
    }
}

void WaterFilterPool::StepIdle(std::uint32_t seconds) {
    // A plain cast would turn 3,000,000,000 seconds into a negative time; the clamp makes it
    // 2,147,483,647.
    const auto idle = std::int32_t(std::min<std::uint32_t>(seconds, std::numeric_limits<std::int32_t>::max()));
    for (auto& filter : filters_)
        if (!filter->enabled.Get()) filter->AddServiceTime(idle);
}

}
