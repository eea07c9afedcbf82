#pragma once
#include "modules/changers/WaterChanger.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/filters/WaterFilter.h"
#include "modules/regulators/Regulator.h"
#include "ui/screens/devices/DevicePanel.h"
#include "ui/switches/FlagSource.h"

/// What the panels of a tank's devices show and do. Each is a constant in the file of its device.
namespace game::DevicePanels {

extern const DeviceFacts<WaterFilter, FilterMedium> Filter;
extern const DeviceFacts<DosingUnit, DosingChannel> Dosing;
extern const DeviceFacts<WaterChanger, WaterChangerPlan> Changer;
extern const DeviceFacts<Regulator> AnyRegulator;

// What the facts have in common

template <class Owner>
Ref<IFlagSource> SwitchOf(ServiceContainer& context, const FlagRow<Owner>& row, const std::type_identity_t<Ref<Owner>>& owner) {
    return New<FlagSource<Owner>>(context, row, owner);
}
inline constexpr DialogOptions AllDialogs{.reportFailures = true, .showNotices = true, .confirmFirst = true};

}
