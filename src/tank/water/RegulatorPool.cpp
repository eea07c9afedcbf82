/*
 * Derives the flow, gas feeds and temperature entries of the water from the regulators that are
 * switched on. Apply rebuilds them from nothing each time, so a regulator that was removed or
 * switched off leaves no trace after the next call. Adding a regulator subscribes Apply to its
 * level, switch and setpoints, and Unsubscribe must undo the same three.
 */
#include "tank/water/RegulatorPool.h"

namespace game {

void RegulatorPool::Add(Regulator& regulator) {
    const Handler<> apply = Bind<&RegulatorPool::Apply>(this);
    regulator.level.Observable().Subscribe(apply);
    regulator.enabled.Observable().Subscribe(apply);
    regulator.setpoints.Values().Changes().Add(apply);
    regulators_.push_back(&regulator);
}

void RegulatorPool::Unsubscribe(Regulator& regulator) {
    // Binds the method anew instead of keeping the handler from Add, so removal relies on equal
    // bindings comparing equal.
    const Handler<> apply = Bind<&RegulatorPool::Apply>(this);
    regulator.level.Observable().Unsubscribe(apply);
    regulator.enabled.Observable().Unsubscribe(apply);
    regulator.setpoints.Values().Changes().Remove(apply);
}

void RegulatorPool::Remove(Regulator& regulator) {
    Unsubscribe(regulator);
    std::erase_if(regulators_, [&](auto& held) { return held.Get() == &regulator; });
}

void RegulatorPool::Clear() {
    // A regulator can outlive its place in the pool. If it stayed subscribed, its next change
    // could still call Apply.
    for (auto& regulator : regulators_) Unsubscribe(*regulator);
    regulators_.clear();
}

void RegulatorPool::Apply() {
    auto& inputs = water_.Inputs();
    auto flow = inputs.flow;
    // Clears only the regulators' part of the copied flow; that of the decorations is kept.
    flow.regulators = {};
    inputs.carbonDioxideFeedRate = 0;
    inputs.oxygenFeedRate = 0;
    inputs.heaters.clear();
    inputs.coolers.clear();
    inputs.thermostats.clear();
    for (auto& regulator : regulators_) {
        if (!regulator->enabled.Get()) continue;
        const auto kind = std::size_t(regulator->ModelKind());
        if (kind < flow.regulators.size()) flow.regulators[kind] += regulator->Share(shape_);   // an unknown kind causes no flow
        inputs.carbonDioxideFeedRate += regulator->CarbonDioxideOutput();
        inputs.oxygenFeedRate += regulator->OxygenOutput();
        AddTemperatureEntries(*regulator);
    }
    // Passed on after the loop, so the water receives one finished flow and no partial sums.
    water_.SetFlow(flow);
}

// One regulator can add up to three entries, and an effect of zero adds none.
void RegulatorPool::AddTemperatureEntries(const Regulator& regulator) {
    auto& inputs = water_.Inputs();
    if (auto heater = regulator.HeaterEffect(shape_); heater.amount > 0) inputs.heaters.push_back(heater);
    if (auto chiller = regulator.ChillerEffect(shape_); chiller.amount > 0) inputs.coolers.push_back(chiller);
    if (auto thermostat = regulator.ThermostatEffect(shape_); thermostat.heat > 0 || thermostat.cool > 0)
        inputs.thermostats.push_back(thermostat);
}

}
