/*
 * Describes three inspectors as tables: for one selected lamp, for all lamps of a tank and for the
 * bar light. Rows of stateless lambdas are gathered in `InspectorFacts`, and the functions at the
 * end hand one such table to `InspectorPanel`. Each lambda reads the tank or lamp it is given, so
 * nothing is kept here between calls. Adding, selling and locking go through the lamp controller,
 * while colours are set directly and then reported to the tally of the owner.
 */
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "ui/controllers/LampController.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/inspectors/InspectorHelp.h"
#include "ui/screens/inspectors/Inspectors.h"

namespace game {

using namespace Inspectors;

namespace {

LampList& LampsOf(const ITank& tank) { return tank.GetLighting().GetLampList(); }
// Depends on both the tank's lamp data and its shape, so it is worked out on each call. The lamp
// data is dereferenced, so the tank's data must have it.
int CapacityOf(const ITank& tank) { return LampsOf(tank).CapacityFor(*tank.GetData().lighting.lamps, tank.Shape()); }

// The same buttons for one lamp and for all

template <class Subject>
constexpr InspectorAction<Subject> AddButton{
    .look = ActionButtonLook::Wide,
    .icon = Icon::Plus,
    .captionKey = "Inspector.AddLamp",
    .hintKey = "Inspector.AddLampHint",
    .run = [](auto& it) { it.ui.lamps->Add(Dialogs::All, it.tank); },
    .refusal = [](auto& it) { return RefusedIf(LampsOf(*it.tank).Lamps().Items().Count() >= CapacityOf(*it.tank), "Light.NoRoom"); },
    .isShown = [](auto& it) { return CapacityOf(*it.tank) > 0; },
};
// Uses only `it.ui` and `it.tank`, which is why one template serves both a lamp and a tank as
// subject. The sale covers the unlocked lamps and the refusal looks for unlocked ones, so the two
// must change together.
template <class Subject>
constexpr InspectorAction<Subject> SellAllButton{
    .look = ActionButtonLook::Soft,
    .captionKey = "Inspector.SellAllLamps",
    .hintKey = "Inspector.SellAllHint",
    .run = [](auto& it) { it.ui.lamps->SellInScope(Dialogs::All, it.tank, RecordScope::Unlocked); },
    .refusal = [](auto& it) { return RefusedWithoutUnlocked(LampsOf(*it.tank).Lamps()); },
};

// The value is a template argument, so the lambda needs no capture. The host gets the lamp and its
// tank.
template <EditedValue Value>
constexpr InspectorEditor<Lamp> LampEditor{.host = [](auto& it) { return HostOf(Value, it.Context(), it.subject, it.tank); }};
template <EditedValue Value>
constexpr InspectorEditor<ITank> TankEditor{.host = [](auto& it) { return HostOf(Value, it.Context(), it.tank); }};

// One lamp

constexpr InspectorEditor<Lamp> LampEditors[] = {LampEditor<EditedValue::LampCone>, LampEditor<EditedValue::LampIntensity>,
                                                 LampEditor<EditedValue::LampRadius>};

// Goes through the setting, which may not accept the colour. The tally hears of it only after
// `Accepted`.
void SetLampColour(const Inspected<Lamp>& it, engine::Color32 colour) {
    if (it.subject->colour.Set(colour) == ValueStatus::Accepted) it.subject->Owner()->GetTally().OnLampColourEdited(it.subject.Get());
}
// The permitted colours come from the data of the tank, not from the lamp.
constexpr InspectorColour<Lamp> LampColours[] = {
    {.captionKey = "Light.LampColour",
     .hintKey = "Light.LampColourHint",
     .value = [](auto& it) { return std::optional(it.subject->colour.Get()); },
     .rules = [](auto& it) { return it.tank->GetData().lighting.lamps->ColourFilter(); },
     .set = SetLampColour},
};

// Shown in this order. Only the middle button concerns the selected lamp, and it is refused while
// that lamp is locked; the other two act on the tank.
constexpr InspectorAction<Lamp> LampButtons[] = {
    AddButton<Lamp>,
    {.look = ActionButtonLook::Wide,
     .icon = Icon::Delete,
     .captionKey = "Inspector.Sell",
     .hintKey = "Inspector.SellLamp",
     .run = [](auto& it) { it.ui.lamps->Sell(Dialogs::All, it.tank, it.subject); },
     .refusal = [](auto& it) { return RefusedIf(IsLocked(*it.subject), CommonKeys::Locked); }},
    SellAllButton<Lamp>,
};

const InspectorFacts<Lamp> LampFacts{
    .headingKey = "Inspector.Lamp",
    .find = [](UiService& ui) { return FindSelected(ui, *ui.lamps); },
    .exchanges = [](auto& it, const RowObserver& observe) { observe(LampsOf(*it.tank).Lamps().Items().Changes()); },
    .changes = [](auto& it) -> InspectorSources {
        // Captures the lamp itself and not `it`, which is a mere reference to the caller's object
        // and may be gone when the sources are observed.
        return [lamp = it.subject](const RowObserver& observe) {
            observe(lamp->Flag());
            observe(lamp->colour.Observable());
        };
    },
    .toggleLock = [](auto& it) { it.ui.lamps->ToggleLock(Dialogs::All, it.subject); },
    .editors = LampEditors,
    .colours = LampColours,
    .actions = LampButtons,
};

// All lamps

constexpr InspectorEditor<ITank> LampsEditors[] = {TankEditor<EditedValue::LampsBrightness>};
// With room for 4 lamps, adding is possible at 3 and refused at 4. With a capacity of 0 the add
// button is hidden instead.
constexpr InspectorAction<ITank> LampsButtons[] = {AddButton<ITank>, SellAllButton<ITank>};

// Serves the inspector of all lamps and that of the bar light, so it observes the lamp list as
// well as the bar's colour.
InspectorSources LampsChanges(const Inspected<ITank>& it) {
    return [tank = it.tank](const RowObserver& observe) {
        observe(LampsOf(*tank).Lamps().Items().Changes());
        observe(tank->GetLighting().GetBarLight().colour.Observable());
    };
}

const InspectorFacts<ITank> LampsFacts{
    .headingKey = "Light.Heading",
    .find = FindTank,
    .changes = LampsChanges,
    .editors = LampsEditors,
    .actions = LampsButtons,
};

// The light of a tank without lamps

void SetBarColour(const Inspected<ITank>& it, engine::Color32 colour) {
    // Must stay a reference: the colour is set on the tank's own light, and its address goes to
    // the tally.
    auto& bar = it.tank->GetLighting().GetBarLight();
    if (bar.colour.Set(colour) == ValueStatus::Accepted) it.tank->Owner()->GetTally().OnBarLightColourEdited(&bar);
}
constexpr InspectorEditor<ITank> BarEditors[] = {TankEditor<EditedValue::BarBrightness>};
constexpr InspectorColour<ITank> BarColours[] = {
    {.captionKey = "Light.BarColour",
     .hintKey = "Light.BarColourHint",
     .value = [](auto& it) { return std::optional(it.tank->GetLighting().GetBarLight().colour.Get()); },
     .rules = [](auto& it) { return it.tank->GetData().lighting.bar.colourFilter; },
     .set = SetBarColour},
};
// A copy of the common add button, made at compile time, in which only the hint differs. Its
// refusal and its condition for being shown stay those of `AddButton`.
constexpr InspectorAction<ITank> BarButtons[] = {[] {
    auto button = AddButton<ITank>;
    button.hintKey = "Inspector.AddFirstLampHint";
    return button;
}()};

// Has the same heading and sources as the table for all lamps, but offers a colour and no button
// to sell.
const InspectorFacts<ITank> BarFacts{
    .headingKey = "Light.Heading",
    .find = FindTank,
    .changes = LampsChanges,
    .editors = BarEditors,
    .colours = BarColours,
    .actions = BarButtons,
};

}

Ref<ModePanel> Inspectors::BuildLamp(const Box& at) { return InspectorPanel<Lamp>::Build(at, LampFacts); }
Ref<ModePanel> Inspectors::BuildLamps(const Box& at) { return InspectorPanel<ITank>::Build(at, LampsFacts); }
Ref<ModePanel> Inspectors::BuildBarLight(const Box& at) { return InspectorPanel<ITank>::Build(at, BarFacts); }

}
