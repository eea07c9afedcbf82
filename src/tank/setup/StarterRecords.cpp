#include "tank/setup/StarterRecords.h"
#include "records/catalogue/ModuleLinks.h"
#include "tank/setup/SeedForTank.h"
#include <algorithm>

namespace game {
namespace {

/// Adds a record for each catalogue entry of this kind. `isEnabled` sets its switch, if it has one.
template <class M> void AddAllOfKind(ITank& tank, KeyedRecordSet<M>& set, decltype(M::Data::kind) kind, bool isEnabled = true) {
    using Record = typename M::Record;
    for (auto& link : tank.Context().Resolve<ModuleLinks>().List<M>({.tank = &tank})) {
        if (link->GetOrCreate()->kind != kind) continue;
        auto seed = SeedForTank<Record>(tank, link);
        if constexpr (requires { seed.values.enabled; }) seed.values.enabled = isEnabled;
        set.Add(CreateRecord<Record>(tank.Owner(), seed, tank.Shape()));
    }
}

bool HasRegulator(const ITank& tank, RegulatorKind kind) {
    return std::ranges::any_of(tank.GetRegulators().Items(), [&](auto& regulator) { return regulator->ModelKind() == kind; });
}

}

void EnsureStarterRecords(ITank& tank) {
    for (auto kind : {RegulatorKind::CarbonDioxideFeeder, RegulatorKind::AirPump, RegulatorKind::Thermostat})
        if (!HasRegulator(tank, kind)) AddAllOfKind(tank, tank.GetRegulators(), kind, /*isEnabled*/ false);
    if (tank.GetWaterChangers().Items().Count() == 0) AddAllOfKind(tank, tank.GetWaterChangers(), WaterChangerKind::Reservoir);
    if (tank.GetDosingUnits().Items().Count() == 0) AddAllOfKind(tank, tank.GetDosingUnits(), DosingUnitKind::TripleDosingUnit);
    if (tank.GetSupplies().Items().Count() == 0) AddAllOfKind(tank, tank.GetSupplies(), SupplyKind::PlainSupply);
}

}
