/*
 * Describes water changers and their plans to the general device panel, as tables of plain
 * functions. Each function gets a place with the tank, the changer and, for a plan, the plan as
 * its position, and reads the present values from it. Plans describes one slot and what it holds,
 * and DevicePanels::Changer joins it to the facts of the device itself. Nothing is stored here, so
 * a text is only as fresh as its last call, and ObservePlan names the values that call for a new
 * one.
 */
#include "modules/changers/WaterChangerTexts.h"
#include "modules/changers/WaterReadout.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/messages/Lines.h"
#include "text/messages/WaterMessages.h"
#include "ui/controllers/CareController.h"
#include "ui/controllers/DeviceController.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/devices/DevicePanels.h"
#include "ui/switches/GameSwitches.h"

namespace game {

namespace {

using ChangerPlace = PickPlace<WaterChanger>;
using PlanPlace = PickPlace<WaterChanger, Ref<WaterChangerPlan>>;

// The two overloads share a name. In the tables below, the type of the field picks the right one:
// the changer's name for a device, the recipe's name for a plan.
Text NameOf(const ChangerPlace& at) { return WaterChangerTexts::Name(at.record->GetData().kind, at.Context()); }
Text NameOf(const PlanPlace& at) { return WaterRecipeTexts::Name(at.position->Kind(), at.Context()); }

/// When the next change is due. A plan that is switched off has none.
Text TimeLeft(const PlanPlace& at) {
    // A paused plan keeps the sentence, with the sign for no value where the time would stand.
    auto left = at.position->IsPaused() ? LocalizedText::Create(CommonKeys::NoValue, at.Context())
                                        : TimeLeftText(at.position->Remaining(), at.Context());
    return LocalizedText::Create("Device.ChangerNext", at.Context(), TextParam::FromText(left));
}

// Builds the text from the tank's water body and the plan's present portion and parameters. The
// hint asks for a list, and the details for a single line.
Text WaterOf(const PlanPlace& at, const WaterReadout::Layout& layout) {
    auto& plan = *at.position;
    return WaterReadout::Build(plan.Kind(), at.tank->GetEquipment().GetWaterBody(), plan.GetPortion(), plan.Parameters().ToArray(), layout,
                               at.Context());
}

/// When the next change is due, and what it will do.
Text ForecastOf(const PlanPlace& at) {
    auto& plan = *at.position;
    return Lines::Create(TimeLeft(at), WaterReadout::Forecast(plan.Kind(), at.tank->GetEquipment().GetWaterBody(), plan.GetPortion(),
                                                              plan.Parameters().ToArray(), at.Context()));
}

Text DescriptionOf(const PlanPlace& at) { return WaterRecipeTexts::Description(at.position->Kind(), at.Context()); }
// Leaves out the time to the next change, which ForecastOf already shows below the name.
Text PlanHint(const PlanPlace& at) { return Lines::Create(NameOf(at), DescriptionOf(at), WaterOf(at, WaterReadout::List)); }
Text PlanDetails(const PlanPlace& at) {
    return Lines::Create(NameOf(at), DescriptionOf(at), TimeLeft(at), WaterOf(at, WaterReadout::OneLine));
}

// The value is a template argument, so that each one gives a plain function with the signature
// that the table of editors needs. A lambda with a capture wouldn't fit there.
template <EditedValue Value> Ref<IValueHost> PlanValue(const PlanPlace& at) { return HostOf(Value, at.Context(), at.position, at.tank); }
// Only a salt mix has a salinity to edit. For other recipes the host is null, which hides that
// editor.
constexpr PartFacts<PlanPlace>::Function<Ref<IValueHost>> PlanEditors[] = {
    PlanValue<EditedValue::PlanPortion>,
    PlanValue<EditedValue::PlanPeriod>,
    [](auto& at) { return at.position->Kind() == WaterRecipeKind::SaltMix ? PlanValue<EditedValue::PlanSalinity>(at) : Ref<IValueHost>(); },
};

// The second button has no caption, so it shows only its icon. Removing a plan goes to the changer
// itself, while a water change goes through the care controller, which gets the tank as well.
constexpr DeviceButton<PlanPlace> PlanButtons[] = {
    {.icon = Icon::Water,
     .captionKey = "Device.ChangeWaterNow",
     .hintKey = "Device.ChangeWaterNowHint",
     .run = [](auto& ui, auto& at) { ui.care->ChangeWater(at.tank, at.record, at.position); }},
    {.icon = Icon::Delete, .hintKey = "Device.ChangerRemoveHint", .run = [](auto&, auto& at) { at.record->RemoveItem(at.position); }},
};

// Has to name all that the texts and controls of a plan read, apart from the tank's time. A value
// that is left out here would change without a redraw. The last one belongs to the changer, not to
// the plan.
void ObservePlan(const PlanPlace& at, const RowObserver& observe) {
    observe(at.position->ObservablePortion());
    observe(at.position->ObservableDuration());
    observe(at.position->ObservableElapsed());
    observe(at.position->ObservableEnabled());
    observe(at.record->enabled.Observable());
}

// The functions of the item dereference the position, so they are for slots that hold a plan. An
// empty slot uses only the invitation and choose, where the position may be null. The panel fills
// up to the count with empty slots: with a capacity of 3 and one plan, it would show the plan and
// two invitations.
const SlotFacts<WaterChanger, WaterChangerPlan> Plans{
    .item = {.name = NameOf,
             .entry = [](auto& at) -> const CatalogueData* { return at.position->GetRecipe()->GetOrCreate().Get(); },
             .hint = PlanHint,
             .note = ForecastOf,
             .details = PlanDetails,
             .power = [](auto& at) { return DevicePanels::SwitchOf(at.Context(), ChangerPlanSwitch, at.position); },
             .editors = PlanEditors,
             .buttons = PlanButtons,
             .observe = ObservePlan},
    .emptyKey = "Device.ChangerEmptyPlanHint",
    .items = [](auto& changer) -> const ObservableList<Ref<WaterChangerPlan>>& { return changer.Items(); },
    .count = [](auto&) { return WaterChanger::Capacity; },
    .choose = [](auto& ui, auto& at) { ui.devices->AssignWaterRecipe(DevicePanels::AllDialogs, at.tank, at.record, at.position); },
};

}

// Panels keep a reference to these facts, and these point to Plans, so both have to be constants
// that live as long as the program.
const DeviceFacts<WaterChanger, WaterChangerPlan> DevicePanels::Changer{
    .device = {
        .name = NameOf,
        .entry = [](auto& at) -> const CatalogueData* { return &at.record->GetData(); },
        .details =
            [](auto& at) { return Lines::Create(NameOf(at), WaterChangerTexts::Description(at.record->GetData().kind, at.Context())); },
        .power = [](auto& at) { return DevicePanels::SwitchOf(at.Context(), WaterChangerSwitch, at.record); },
        .observe = [](auto& at, const RowObserver& observe) { observe(at.record->enabled.Observable()); }},
    .slots = &Plans,
};

}
