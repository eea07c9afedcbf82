#pragma once
#include "modules/regulators/Regulator.h"
#include "water/WaterBody.h"

namespace game {

/// The regulators of a tank. It writes their flow, gas feeds and temperature entries, and again whenever one of them changes.
class RegulatorPool final : public virtual Shared {
public:
    RegulatorPool(const VesselShape& shape, WaterBody& water) : shape_(shape), water_(water) {}

    // Call Apply after these
    void Add(Regulator& regulator);
    void Remove(Regulator& regulator);
    void Clear();

    /// Writes the effects of the regulators that are switched on.
    void Apply();

private:
    void Unsubscribe(Regulator& regulator);
    void AddTemperatureEntries(const Regulator& regulator);

    const VesselShape& shape_;
    WaterBody& water_;
    std::vector<Ref<Regulator>> regulators_;   ///< in the order they were added
};

}
