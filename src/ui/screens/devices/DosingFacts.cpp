/*
 * Describes a dosing unit and its channels to the generic panel code, as tables of functions
 * instead of a view class. `PartView` calls these functions with a place, which names the tank,
 * the unit and, for a channel, the position in it. `Dosing` holds the facts of the unit and points
 * to `Channels`, which holds those of a slot. The tables keep no state: each function works from
 * the place it is given.
 */
#include "modules/dosing/DosingTexts.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/messages/Lines.h"
#include "text/messages/RecordMessages.h"
#include "text/messages/TreatmentTexts.h"
#include "ui/controllers/DeviceController.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/devices/DevicePanels.h"
#include "ui/switches/GameSwitches.h"

namespace game {

namespace {

using UnitPlace = PickPlace<DosingUnit>;
using ChannelPlace = PickPlace<DosingUnit, Ref<DosingChannel>>;

Text NameOf(const UnitPlace& at) { return DosingUnitTexts::Name(at.record->GetData().kind, at.Context()); }
Text NameOf(const ChannelPlace& at) { return TreatmentTexts::Name(at.position->Kind(), at.Context()); }

Text ChannelHint(const ChannelPlace& at) {
    return WithMoveHint(Lines::Create(NameOf(at), TreatmentTexts::Summary(at.position->Kind(), at.Context())), at.Context());
}

Text ChannelDetails(const ChannelPlace& at) {
    return Lines::Create(NameOf(at), TreatmentTexts::Details(at.position->Kind(), at.Context()));
}

// The edited value is a template argument, so that each instance has the same signature and can
// stand in the constexpr table of editors.
template <EditedValue Value> Ref<IValueHost> ChannelValue(const ChannelPlace& at) {
    return HostOf(Value, at.Context(), at.position, at.tank);
}
// The order is that of the fields on the screen: `Build` makes one editor per entry, and `Follow`
// fills editor i from entry i.
constexpr PartFacts<ChannelPlace>::Function<Ref<IValueHost>> ChannelEditors[] = {ChannelValue<EditedValue::DoseAmount>,
                                                                                 ChannelValue<EditedValue::DosePeriod>};

constexpr PartFacts<ChannelPlace>::Function<Ref<IFlagSource>> ChannelSwitches[] = {
    [](auto& at) { return DevicePanels::SwitchOf(at.Context(), DailyDoseSwitch, at.position); }};

// Without a caption key, the button is a bare icon among the signs, and its hint serves as its
// caption too.
constexpr DeviceButton<ChannelPlace> ChannelButtons[] = {
    {.icon = Icon::Delete, .hintKey = "Device.DosingRemoveHint", .run = [](auto&, auto& at) { at.record->ResetChannel(at.position); }}};

// Runs once to attach to a channel and once more to detach from it, so it has to name the same
// observables both times.
void ObserveChannel(const ChannelPlace& at, const RowObserver& observe) {
    observe(at.position->ObservableAmount());
    observe(at.position->ObservableDuration());
    observe(at.position->ObservableDaily());
    observe(at.position->ObservableEnabled());
}

// A slot counts as free when it has no channel or when `IsFree` says so of the one it has; the row
// then shows the invitation instead of these facts. Because `swap` is set, the rows can be dragged
// and accept drops.
const SlotFacts<DosingUnit, DosingChannel> Channels{
    .item = {.name = NameOf,
             .entry = [](auto& at) -> const CatalogueData* { return at.position->GetTreatment()->GetOrCreate().Get(); },
             .hint = ChannelHint,
             .note =
                 [](auto& at) { return DosingChannelTexts::Describe(*at.position, at.tank->GetEquipment().GetWaterBody(), at.Context()); },
             .details = ChannelDetails,
             .power = [](auto& at) { return DevicePanels::SwitchOf(at.Context(), DosingSwitch, at.position); },
             .editors = ChannelEditors,
             .switches = ChannelSwitches,
             .buttons = ChannelButtons,
             .observe = ObserveChannel},
    .emptyKey = "Device.DosingEmptyChannelHint",
    .dropKey = "Device.DosingDropChannelHint",
    .items = [](auto& unit) -> const ObservableList<Ref<DosingChannel>>& { return unit.Items(); },
    .count = [](auto& unit) { return unit.ChannelCount(); },
    .isFree = [](auto& channel) { return channel.IsFree(); },
    .choose = [](auto& ui, auto& at) { ui.devices->AssignTreatment(DevicePanels::AllDialogs, at.tank, at.record, at.position); },
    .swap = [](auto& unit, auto& channel, auto& other) { unit.SwapChannels(channel, other); },
};

}

// The unit itself has no switch, editors or buttons, just its picture, its name and the details:
// switching is done per channel.
const DeviceFacts<DosingUnit, DosingChannel> DevicePanels::Dosing{
    .device = {
        .name = NameOf,
        .entry = [](auto& at) -> const CatalogueData* { return &at.record->GetData(); },
        .details =
            [](auto& at) { return Lines::Create(NameOf(at), DosingUnitTexts::Description(at.record->GetData().kind, at.Context())); }},
    .slots = &Channels,
};

}
