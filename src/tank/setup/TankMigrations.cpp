#include "tank/setup/TankMigrations.h"
#include "modules/changers/WaterChanger.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/regulators/Regulator.h"
#include "records/catalogue/ModuleLinks.h"
#include "tank/ITank.h"
#include <algorithm>

namespace game {
namespace {

/// Returns the regulators of the first kind in their order, then those of the next.
std::vector<Ref<Regulator>> RegulatorsOf(const ITank& tank, std::initializer_list<RegulatorKind> kinds) {
    std::vector<Ref<Regulator>> found;
    for (auto kind : kinds)
        for (auto& regulator : tank.GetRegulators().Items())
            if (regulator->ModelKind() == kind) found.push_back(regulator);
    return found;
}

void MergeGasFeedsOf(ITank& tank, RegulatorKind kind) {
    const auto feeds = RegulatorsOf(tank, {kind});
    if (feeds.size() < 2) return;
    float level = 0;
    for (auto& feed : feeds) level += feed->level.Get();
    for (std::size_t index = 1; index < feeds.size(); ++index) tank.GetRegulators().Remove(feeds[index]);

    level = FactsOf(kind).levelRange.Clamp(level);
    feeds[0]->level.Restore(level);
    feeds[0]->GetService().SetLevel(level);
}

// Both return false if the item stays where it is.

bool MoveItem(const WaterChanger::Plan& plan, WaterChanger& from, WaterChanger& to) {
    if (to.CanAddItem(plan) != AttachCode::Done) return false;
    from.RemoveItem(plan);
    to.AddItem(plan);
    return true;
}

bool MoveItem(const DosingUnit::Channel& channel, DosingUnit& from, DosingUnit& to) {
    if (channel->IsFree()) return true;
    if (to.CanAddChannel(channel) != AttachCode::Done) return false;
    from.ResetChannel(channel);
    to.AddChannel(channel);
    return true;
}

void MergeIntoFirst(auto& set) {
    const auto devices = set.Items().ToArray();
    for (std::size_t index = 1; index < devices.size(); ++index) {
        bool isEmptied = true;
        for (auto& item : devices[index]->Items().ToArray()) isEmptied &= MoveItem(item, *devices[index], *devices[0]);
        if (isEmptied) set.Remove(devices[index]);
    }
}

}

void MigrateAll(ITank& tank) {
    ReplaceByThermostat(tank);
    MergeGasFeeds(tank);
    MergeWaterChangers(tank);
    MergeDosingUnits(tank);
}

void ReplaceByThermostat(ITank& tank) {
    const auto replaced = RegulatorsOf(tank, {RegulatorKind::Heater, RegulatorKind::Chiller});
    if (replaced.empty()) return;
    const auto models = tank.Context().Resolve<ModuleLinks>().List<RegulatorModule>({.tank = &tank});
    const auto model = std::ranges::find(models, RegulatorKind::Thermostat, [](auto& link) { return link->GetOrCreate()->kind; });
    if (model == models.end()) return;

    const auto strongest = *std::ranges::max_element(replaced, {}, [](auto& regulator) { return regulator->level.Get(); });
    auto seed = strongest->ToSeed();
    seed.link = *model;
    seed.values.setpoints = {seed.values.setpoints.at(0)};
    seed.values.enabled = true;
    auto thermostat = New<Regulator>(tank.Owner(), seed);

    auto& regulators = tank.GetRegulators();
    // A file may hold more regulators than can be added; the thermostat then takes the place of the strongest.
    const bool findsRoom = regulators.Items().Count() - std::ssize(replaced) < regulators.GetCapacity();
    for (auto& regulator : replaced)
        if (findsRoom || regulator != strongest) regulators.Remove(regulator);
    if (findsRoom) regulators.Add(thermostat);
    else regulators.Replace(strongest, thermostat);
}

void MergeGasFeeds(ITank& tank) {
    MergeGasFeedsOf(tank, RegulatorKind::AirPump);
    MergeGasFeedsOf(tank, RegulatorKind::CarbonDioxideFeeder);
}

void MergeWaterChangers(ITank& tank) { MergeIntoFirst(tank.GetWaterChangers()); }

void MergeDosingUnits(ITank& tank) { MergeIntoFirst(tank.GetDosingUnits()); }

}
