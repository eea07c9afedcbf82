#pragma once
#include "content/BuiltInContent.h"
#include "modules/IDeviceService.h"

namespace game {

/// The service of a built-in device of module M.
template <class M> class BuiltInDeviceService : public BuiltInService<M, DeviceStateLength> {
public:
    using BuiltInService<M, DeviceStateLength>::BuiltInService;
    engine::Vector2 GetSize() const override { return {100, 100}; }
};

/// The service of a built-in filter or regulator. These are not drawn, so their settings change nothing here.
template <class M> class BuiltInPoweredDeviceService final : public BuiltInDeviceService<M> {
public:
    using BuiltInDeviceService<M>::BuiltInDeviceService;
    void SetLevel(float) override {}
    void SetEnabled(bool) override {}
};

/// What a device adds to the water: a treatment or new water. Unlike other items of devices it is filtered by its kind alone,
/// since salt must not be offered for fresh water.
template <class Data> struct AdditiveDefinition final : BuiltInDefinition<Data> {
    bool Test(ItemKind tested) const override { return Data::Test(tested); }
};

/// Adds a device model to its module's table and returns it, to be filled in.
template <class M> typename M::Data& AddDevice(DefinitionTable<typename M::Data>& table, std::string_view name, std::string_view nameKey) {
    auto& model = table.template Add<DeviceDefinition<typename M::Data>>(M::Source, name);
    model.nameKey = nameKey;
    model.choiceCount = DeviceChoiceCount;
    return model;
}

}
