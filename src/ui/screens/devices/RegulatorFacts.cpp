/*
 * Describes all kinds of regulators to the generic panel code with a single set of facts. What
 * differs between the kinds is looked up in `Setpoints` by the model kind: a kind with a row there
 * gets a second editor and a text that includes its setpoint, while the others have just their
 * level. There are no slots, buttons or gauge, so the panel consists of the head with its switch
 * and the editors.
 */
#include "api/IUnitChoices.h"
#include "modules/regulators/RegulatorTexts.h"
#include "modules/regulators/RegulatorValueDisplay.h"
#include "tank/readings/TankQuantitySource.h"
#include "text/measures/ValueText.h"
#include "text/messages/Lines.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/devices/DevicePanels.h"
#include "ui/switches/GameSwitches.h"

namespace game {

namespace {

using Place = PickPlace<Regulator>;

Text NameOf(const Place& at) { return RegulatorTexts::Name(at.record->ModelKind(), at.Context()); }

/// What the player can set of the temperature. Gas devices have no such value.
struct Setpoint {
    RegulatorKind kind;
    EditedValue value;
    const SettingMessage& message;
};
// The editor and the details both go through `SetpointOf`, so a row here is enough to give a kind
// its setpoint in both.
constexpr Setpoint Setpoints[] = {
    {RegulatorKind::Heater, EditedValue::HeaterSetpoint, HeaterSetpoint},
    {RegulatorKind::Chiller, EditedValue::ChillerSetpoint, ChillerSetpoint},
    {RegulatorKind::Thermostat, EditedValue::ThermostatSetpoint, ThermostatSetpoint},
};
// Compares the `kind` member by means of the projection. A chiller gives the second row; a kind
// that isn't listed gives null, which callers have to test for.
const Setpoint* SetpointOf(const Place& at) {
    auto row = std::ranges::find(Setpoints, at.record->ModelKind(), &Setpoint::kind);
    return row == std::end(Setpoints) ? nullptr : row;
}

/// What it does at present.
Text EffectOf(const Place& at) {
    const RegulatorValueDisplay display(at.record.Get(), at.Context());
    auto setpoint = SetpointOf(at);
    return setpoint ? display.LevelAndSetpoint(setpoint->message) : display.LevelSummary(true);
}

/// The water's present temperature, for a device that keeps it.
Text TemperatureOf(const Place& at) {
    // For the other kinds, the details get an empty text in this place.
    if (at.record->ModelKind() != RegulatorKind::Thermostat) return {};
    constexpr auto Kind = QuantityKind::Temperature;
    return ValueText(Kind, at.Context()).Build(TankQuantitySource(at.tank).GetValue(Kind), {.precision = 1}, /*isLong=*/true);
}

Text Details(const Place& at) {
    return Lines::Create(NameOf(at), RegulatorTexts::Description(at.record->ModelKind(), at.Context()), EffectOf(at), TemperatureOf(at));
}

constexpr PartFacts<Place>::Function<Ref<IValueHost>> Editors[] = {
    [](auto& at) { return HostOf(EditedValue::RegulatorLevel, at.Context(), at.record, at.tank); },
    [](auto& at) {
        // Null makes `Follow` hide this editor, so the fixed table also serves kinds without a
        // setpoint.
        auto setpoint = SetpointOf(at);
        return setpoint ? HostOf(setpoint->value, at.Context(), at.record, at.tank) : nullptr;
    },
};

}

// The details are made when the player asks for them and need no observing, but the colour of the
// name depends on the switch.
const DeviceFacts<Regulator> DevicePanels::AnyRegulator{
    .device = {.name = NameOf,
               .entry = [](auto& at) -> const CatalogueData* { return &at.record->GetData(); },
               .details = Details,
               .power = [](auto& at) { return DevicePanels::SwitchOf(at.Context(), RegulatorSwitch, at.record); },
               .editors = Editors,
               .observe = [](auto& at, const RowObserver& observe) { observe(at.record->enabled.Observable()); }}};

}
