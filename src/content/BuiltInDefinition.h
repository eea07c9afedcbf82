#pragma once
#include "records/DefinitionRules.h"
#include "records/catalogue/CatalogueData.h"

namespace game {

/// A built-in catalogue entry that passes every filter. Data derives from CatalogueData.
template <class Data> struct BuiltInDefinition : Data {
    bool Test(ItemKind) const override { return true; }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Accepted; }
};

/// A built-in device, or an item that goes into one. It suits fresh water, and salt water if its name is an even number.
/// Data tests all other kinds.
template <class Data> struct DeviceDefinition : BuiltInDefinition<Data> {
    bool Test(ItemKind kind) const override {
        if (Data::Test(kind)) return true;
        return kind == ItemKind::FreshWater || (kind == ItemKind::SaltWater && NameIsMultipleOf(2, this->identity));
    }
};

/// The number of variants of every built-in device.
inline constexpr int DeviceChoiceCount = 3;

}
