/*
 * Describes a water filter and the media in its slots to the generic panel code. `Filter` holds
 * the facts of the device and points to `Media`, the facts of one slot; `PartView` and `SlotRow`
 * call their functions with the place that is shown. Both levels judge wear by `Condition` at the
 * tank's present time, and while the tank's `HoldsFresh` is true, the details and the care buttons
 * treat nothing as due. Cleaning the filter also refreshes the media that can be rinsed, and the
 * change signal of the entries then redraws the panels.
 */
#include "modules/filters/WaterFilterTexts.h"
#include "tank/readings/ConditionQuantitySource.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/FilterMessages.h"
#include "text/messages/Lines.h"
#include "text/messages/ListText.h"
#include "text/messages/RecordMessages.h"
#include "ui/controllers/CareController.h"
#include "ui/controllers/DeviceController.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/devices/DevicePanels.h"
#include "ui/switches/GameSwitches.h"
#include "water/filters/FilterProcess.h"

namespace game {

namespace {

using FilterPlace = PickPlace<WaterFilter>;
using MediumPlace = PickPlace<WaterFilter, Ref<FilterMedium>>;

// The filter

Text TitleOf(const FilterPlace& at) {
    return WaterFilterTexts::Title(at.record->GetData().kind, at.record->SizeClass(), WaterFilterTexts::Form::Short, at.Context());
}

/// Everything about the filter. One that doesn't age has no condition.
Text FilterDetails(const FilterPlace& at) {
    auto& filter = *at.record;
    auto& context = at.Context();
    const auto kind = filter.GetData().kind;
    const auto grade = std::int32_t(filter.Condition(at.tank->Now()).grade);
    // An empty text stands for a part that doesn't apply: the condition while the tank's
    // `HoldsFresh` is true, the skimming unless the filter draws air.
    const FilterDescription description{
        .title = TitleOf(at),
        .kindNote = WaterFilterTexts::Note(kind, WaterFilterTexts::Form::Long, context),
        .volumeLimit = WaterFilterTexts::LimitText(filter.SizeClass(), context),
        .mediaUsed = filter.CountUsedEntries(),
        .mediaSlots = filter.Facts().slotCount,
        .condition = at.tank->HoldsFresh() ? Text() : FilterCleanedText(at.tank->Now(), filter.ServicedAt(), grade, context),
        .skimming = filter.Facts().drawsAir ? PercentText(SkimmingStrength(at.tank->GetEquipment().GetWaterBody()), context) : Text()};
    return FilterText(description, context);
}

template <EditedValue Value> Ref<IValueHost> FilterValue(const FilterPlace& at) { return HostOf(Value, at.Context(), at.record, at.tank); }
// Both editors are built whatever the filter is, as the table has a fixed size. For a filter that
// draws no air, the second function returns an empty host, and `Follow` hides that editor until
// the view follows a filter that does.
constexpr PartFacts<FilterPlace>::Function<Ref<IValueHost>> FilterEditors[] = {
    FilterValue<EditedValue::FilterFlow>,
    [](auto& at) { return at.record->Facts().drawsAir ? FilterValue<EditedValue::SkimmerAir>(at) : Ref<IValueHost>(); },
};

// Used both to decide whether cleaning is worthwhile and to pick what is rinsed, so the two agree.
// Media with the care `Replacing` or `None` are left out of both.
bool CanBeRinsed(const Ref<FilterMedium>& medium) { return medium->Facts().care == MediumCare::Cleaning; }

/// The filter itself or a medium that can be rinsed is dirty.
bool IsWorthCleaning(const FilterPlace& at) {
    // Comes before any grade is read, so that the clean button is refused whatever the conditions
    // say.
    if (at.tank->HoldsFresh()) return false;
    const auto& now = at.tank->Now();
    // The filter's own grade is asked first, then the media until one qualifies. Example: the
    // filter needs no service, but one medium does. If the care of that medium is `Cleaning`, the
    // result is true; if it is `Replacing`, the result is false, and the medium's own button
    // offers the renewal.
    return IsWorthServicing(at.record->Condition(now).grade) || std::ranges::any_of(at.record->Entries(), [&](auto& medium) {
               return CanBeRinsed(medium) && IsWorthServicing(medium->Condition(now).grade);
           });
}

// Refreshes rinsable media whatever their grade, so one that is still good starts anew as well.
void RinseMedia(const WaterFilter& filter) {
    for (auto& medium : filter.Entries())
        if (CanBeRinsed(medium)) medium->Refresh();
    // Raised once, after all media are refreshed, so that observers see the final state. The
    // filter's panel and the rows of its media both observe this signal and are marked stale by
    // it.
    filter.Entries().RaiseChanged();
}

// Cleaning goes through the care controller, which gets `RinseMedia` as a callback for the media.
// The callback captures the reference to the filter by value and not the place, so it doesn't
// depend on how long the place exists.
constexpr DeviceButton<FilterPlace> FilterButtons[] = {
    {.icon = Icon::Broom,
     .captionKey = "Filter.CleanButton",
     .hintKey = "Filter.CleanHint",
     .run = [](auto& ui, auto& at) { ui.care->CleanFilter(at.record, [filter = at.record] { RinseMedia(*filter); }); },
     .refusal = [](auto& at) { return RefusedIf(!IsWorthCleaning(at), "Filter.StillClean"); }},
    {.icon = Icon::Delete,
     .hintKey = "Filter.RemoveHint",
     .run = [](auto& ui, auto& at) { ui.devices->RemoveWaterFilter(DevicePanels::AllDialogs, at.tank, at.record); }},
};

// Its media

Text NameOf(const MediumPlace& at) { return WaterFilterTexts::Name(at.position->Facts().kind, at.Context()); }

Text MediumHint(const MediumPlace& at) {
    // With details here, unlike in `MediumDetails`, where the shares of the functions follow in a
    // text of their own.
    auto functions = FiltrationText(at.position->Facts().effects.Functions(), /*hasDetails=*/true, at.Context());
    return WithMoveHint(Lines::Create(NameOf(at), functions), at.Context());
}

/// What it is good for, and in how many days it needs care.
Text MediumForecast(const MediumPlace& at) {
    auto& context = at.Context();
    std::vector<Text> uses;
    for (auto function : at.position->Facts().effects.Functions()) uses.push_back(FunctionDetail(function, context));
    const auto use = TextParam::FromText(New<ListText>(std::move(uses), context));
    const auto care = at.position->Facts().care;
    // Settled before the days are asked for: where no care applies, the text names just the uses.
    if (care == MediumCare::None || at.tank->HoldsFresh()) return LocalizedText::Create("Filtration.Details", context, use);
    const bool isCleaned = care == MediumCare::Cleaning;
    const int days = at.position->DaysUntilCare(at.tank->Now());
    // Zero days means that care is due now. Example: with the care `Cleaning`, 0 days give
    // "Medium.CleanNow", while 3 days give "Medium.CleanLater" with the days as a further
    // parameter. With the care `Replacing`, the same numbers pick the two "Replace" keys.
    if (days == 0) return LocalizedText::Create(isCleaned ? "Medium.CleanNow" : "Medium.ReplaceNow", context, use);
    return LocalizedText::Create(isCleaned ? "Medium.CleanLater" : "Medium.ReplaceLater", context, use,
                                 TextParam::FromText(DaysText(days, context)));
}

Text MediumDetails(const MediumPlace& at) {
    auto& medium = *at.position;
    auto& context = at.Context();
    auto& effects = medium.Facts().effects;
    const auto care = medium.Facts().care;
    // Stays empty where no care applies, and is passed on to `Lines::Create` even so.
    Text condition;
    if (care != MediumCare::None && !at.tank->HoldsFresh()) {
        const auto grade = std::int32_t(medium.Condition(at.tank->Now()).grade);
        // The two kinds of care count from different times: media that are cleaned from their last
        // refresh, those that are replaced from their last renewal.
        condition = care == MediumCare::Cleaning ? MediaCleanedText(at.tank->Now(), medium.RefreshedAt(), grade, context)
                                                 : MediaReplacedText(at.tank->Now(), medium.RenewedAt(), grade, context);
    }
    return Lines::Create(NameOf(at), FiltrationText(effects.Functions(), /*hasDetails=*/false, context),
                         FunctionSharesText(effects.Functions(), effects.Strengths(), context), condition);
}

Refusal CareRefusal(const MediumPlace& at) {
    // An empty refusal leaves the button available.
    if (!at.tank->HoldsFresh() && IsWorthServicing(at.position->Condition(at.tank->Now()).grade)) return {};
    // Also reached for a medium with the care `None`, since `ShowButton` asks for the refusal even
    // of a hidden button; the player doesn't see that text.
    return at.position->Facts().care == MediumCare::Cleaning ? "Filter.StillClean" : "Medium.StillGood";
}

// The care of the medium makes the first two buttons exclude each other, and `None` hides both.
// The buttons are built once per row and then shown or hidden, because a row can come to hold
// another medium.
constexpr DeviceButton<MediumPlace> MediumButtons[] = {
    {.icon = Icon::Broom,
     .hintKey = "Medium.CleanHint",
     .run = [](auto& ui, auto& at) { ui.care->CleanMedium(at.record, at.position); },
     .refusal = CareRefusal,
     .isShown = [](auto& at) { return at.position->Facts().care == MediumCare::Cleaning; }},
    {.icon = Icon::Refresh,
     .hintKey = "Medium.RenewHint",
     .run = [](auto& ui, auto& at) { ui.care->RenewMedium(at.record, at.position); },
     .refusal = CareRefusal,
     .isShown = [](auto& at) { return at.position->Facts().care == MediumCare::Replacing; }},
    {.icon = Icon::Delete, .hintKey = "Medium.RemoveHint", .run = [](auto&, auto& at) { at.record->ResetEntry(at.position); }},
};

// `condition` is read once per place, while the source of the gauge and its grade are made anew
// with each refresh. The rows observe the entries of the whole filter, so a change to one medium
// marks the rows of the others stale too.
const SlotFacts<WaterFilter, FilterMedium> Media{
    .item = {.name = NameOf,
             .entry = [](auto& at) -> const CatalogueData* { return at.position->GetLink()->GetOrCreate().Get(); },
             .hint = MediumHint,
             .note = MediumForecast,
             .details = MediumDetails,
             .condition = QuantityKind::MediaCondition,
             .conditionOf = [](auto& at) -> Ref<IQuantitySource> { return New<FilterMediumQuantitySource>(at.position, at.tank); },
             .grade = [](auto& at) { return WaterFilterTexts::Label(at.position->Condition(at.tank->Now()).grade, at.Context()); },
             .buttons = MediumButtons,
             // after it was cleaned
             .observe = [](auto& at, const RowObserver& observe) { observe(at.record->Entries().Changes()); }},
    .emptyKey = "Filter.EmptySlotHint",
    .dropKey = "Filter.DropMediumHint",
    .items = [](auto& filter) -> const ObservableList<Ref<FilterMedium>>& { return filter.Entries(); },
    .count = [](auto& filter) { return filter.Facts().slotCount; },
    .isFree = [](auto& medium) { return medium.IsEmpty(); },
    .choose = [](auto& ui, auto& at) { ui.devices->AssignFilterMedium(DevicePanels::AllDialogs, at.tank, at.record, at.position); },
    .swap = [](auto& filter, auto& medium, auto& other) { filter.SwapEntries(medium, other); },
};

}

const DeviceFacts<WaterFilter, FilterMedium> DevicePanels::Filter{
    .device = {.name = TitleOf,
               .entry = [](auto& at) -> const CatalogueData* { return &at.record->GetData(); },
               .details = FilterDetails,
               .power = [](auto& at) { return DevicePanels::SwitchOf(at.Context(), FilterSwitch, at.record); },
               .condition = QuantityKind::ServiceCondition,
               .conditionOf = [](auto& at) -> Ref<IQuantitySource> { return New<WaterFilterQuantitySource>(at.record, at.tank); },
               .grade = [](auto& at) { return WaterFilterTexts::Label(at.record->Condition(at.tank->Now()).grade, at.Context()); },
               .editors = FilterEditors,
               .buttons = FilterButtons,
               .observe =
                   [](auto& at, const RowObserver& observe) {
                       // The colour of the name follows the switch, so turning it has to redraw
                       // the head.
                       observe(at.record->enabled.Observable());
                       observe(at.record->Entries().Changes());   // also after it was cleaned
                   }},
    .slots = &Media,
};

}
