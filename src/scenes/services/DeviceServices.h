#pragma once
#include "modules/changers/WaterChanger.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/filters/WaterFilter.h"
#include "modules/regulators/Regulator.h"
#include "modules/supplies/Supply.h"
#include "scenes/services/SceneBehaviour.h"

namespace game {

/// Devices have no object in the scene: they take no room, and their settings reach it through the tank's water.
template <class M> class SceneDevice : public StatelessBehaviour<M> {
public:
    using StatelessBehaviour<M>::StatelessBehaviour;

    engine::Vector2 GetSize() const override { return {}; }
};

template <class M> class ScenePoweredDevice final : public SceneDevice<M> {
public:
    using SceneDevice<M>::SceneDevice;

    void SetLevel(float) override {}
    void SetEnabled(bool) override {}
};

class SceneWaterChanger final : public SceneDevice<WaterChangerModule> {
public:
    using SceneDevice::SceneDevice;

    void SetEnabled(bool) override {}
};

using SceneWaterFilter = ScenePoweredDevice<WaterFilterModule>;
using SceneRegulator = ScenePoweredDevice<RegulatorModule>;
using SceneDosingUnit = SceneDevice<DosingUnitModule>;
using SceneSupply = SceneDevice<SupplyModule>;

}
