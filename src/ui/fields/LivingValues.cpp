/*
 * Describes how the player edits the size of a fish or a decoration, and the share of a
 * decoration's coating. Both kinds of record use the same templates, and small overloads supply
 * what differs: caption, controller, checks and counting. The basic size row only tries a size
 * out. A staged row built from it writes through the record's size member, and a third also
 * updates the seed that the controller remembers. The HostOf overloads pick the table, with
 * coatings going a separate way.
 */
#include "modules/decorations/Decoration.h"
#include "modules/decorations/DecorationChecks.h"
#include "modules/fish/Fish.h"
#include "text/measures/MeasureMessages.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/fields/SlotValueHost.h"
#include "ui/fields/ValueRows.h"
#include "ui/service/UiService.h"

// The lengths of fish, and the sizes and coatings of decorations.

namespace game {

namespace {

// What differs between fish and decorations

Text CaptionOf(const Fish&, ServiceContainer& context) { return FishLengthCaption(context); }
Text CaptionOf(const Decoration&, ServiceContainer& context) { return DecorationSizeCaption(context); }

CatalogueController<Fish>& ControllerOf(const Fish& fish) { return *fish.Context().Resolve<UiService>().fish; }
CatalogueController<Decoration>& ControllerOf(const Decoration& item) { return *item.Context().Resolve<UiService>().decorations; }

/// Whether the player may choose the size of something new, and of what stands in the tank already.
bool CanSizeNew(Fish& fish, ITank& tank) { return fish.Actions().CanPlaceWith(tank.Shape()) == FishAvailability::Available; }
bool CanSizeNew(Decoration& item, ITank& tank) { return DecorationChecks(item).CheckSizeRange(tank.Shape()) == DecorationCheck::Possible; }
// Gets the tank itself, where CanSizeNew gets just its shape, so the answer can also depend on the
// tank's present state.
bool CanSize(Fish& fish, ITank& tank) { return fish.Actions().CanPlaceInTank(tank) == FishAvailability::Available; }
bool CanSize(Decoration& item, ITank& tank) { return DecorationChecks(item).CheckPlacement(tank) == DecorationCheck::Possible; }

// Sizes that are tried out and sizes that are applied are counted as separate events. Both go to
// the owner's tally, so the record must have an owner even while it is in no tank.
void CountResized(Fish& fish, ITank&) { fish.Owner()->GetTally().OnFishResized(fish); }
void CountResized(Decoration& item, ITank&) { item.Owner()->GetTally().OnDecorationResized(&item); }
void CountSizeEdited(Fish& fish, ITank&) { fish.Owner()->GetTally().OnFishLengthEdited(fish); }
void CountSizeEdited(Decoration& item, ITank&) { item.Owner()->GetTally().OnDecorationSizeEdited(&item); }

// What they share

template <class Record> using SizeCheck = bool (*)(Record&, ITank&);

/// Returns a size in centimetres, rounded to the tenths in which sizes are stored.
float SizeFromInput(float typed, ServiceContainer& context) {
    // Rounding happens after the conversion to the stored unit: a converted 12.34 becomes 123.4,
    // then 123, and is returned as 12.3.
    return std::round(float(MeasureText(Measure::Length, context).FromDisplay(typed)) * 10) / 10;
}

template <class Record, SizeCheck<Record> Check> TriState SetSize(Record& record, ITank& tank, float value) {
    // The check is repeated at the time of writing, because a staged size may be applied long
    // after it was chosen, when the tank has changed.
    if (!Check(record, tank)) return TriState::Refused;
    return ToTriState(record.size.Set(SizeRule::Snap(value), tank.Shape()));
}

/// For a record that the player tries out, which is in no tank yet: costs nothing.
template <class Record, SizeCheck<Record> Check> TriState TrySize(Record& record, ITank& tank, float value) {
    // NaN is refused at the start. It equals nothing, not even itself, so snapping and clamping
    // can't be relied on to catch it.
    if (!Check(record, tank) || std::isnan(value)) return TriState::Refused;
    record.SetSize(record.SizeRange(tank.Shape()).Clamp(SizeRule::Snap(value)));
    // Compares with the value as it was given, before snapping and clamping. If the range ends at
    // 30, a 35 is clamped to 30 and reported as Adjusted; so is a value that only the snapping has
    // moved.
    return record.Size() == value ? TriState::Passed : TriState::Adjusted;
}

/// Also gives the size to the next one that is bought of this kind.
template <class Record, SizeCheck<Record> Check> TriState SetAndRememberSize(Record& record, ITank& tank, float value) {
    // The size is written first, because the seed below copies the size that the record really has
    // afterwards, not the one that was asked for.
    auto result = SetSize<Record, Check>(record, tank, value);
    auto& controller = ControllerOf(record);
    auto remembered = controller.FindSeed(record.GetLink()->GetIdentity());
    // Without a remembered seed of this kind there is nothing to update, but the record keeps its
    // new size and the result of that write is returned.
    if (result == TriState::Refused || !remembered) return result;
    // The copy keeps the seed's other values as they are; only the size is replaced before it is
    // remembered again.
    auto seed = *remembered;
    seed.values.size = record.Size();
    controller.RememberSeed(seed);
    return result;
}

template <class Record, SizeCheck<Record> Check> constexpr ValueRow<Record, ITank> SizeRow(std::string_view hintKey) {
    // Check is a template argument, so that the same function decides whether the editor is
    // enabled and whether the setter accepts a value.
    return {
        .hintKey = hintKey,
        .caption = [](Record& record, ITank&, float, ServiceContainer& context) { return CaptionOf(record, context); },
        .inputText =
            [](Record& record, ITank& tank, float value, ServiceContainer& context) {
                // The number of decimals depends on the tank's volume, so the same size can be
                // written differently in two tanks.
                const int precision = record.GetData().size.Precision(tank.Shape().Litres());
                return MeasureText(Measure::Length, context).FormatNumber(SizeRule::Snap(value), {.precision = precision});
            },
        .fromInput = [](Record&, ITank&, float typed, ServiceContainer& context) { return SizeFromInput(typed, context); },
        .value = [](Record& record, ITank&) { return record.Size(); },
        .range = [](Record& record, ITank& tank) { return record.SizeRange(tank.Shape()); },
        .observe =
            [](Record& record, ITank&, const RowObserver& observe) {
                observe(record.size.Observable());
                // The editor has to refresh when the flag changes too, even if the size stays the
                // same.
                observe(record.Flag());
            },
        .isEditable = Check,
        .set = &TrySize<Record, Check>,
        .edited = [](Record& record, ITank& tank) { CountResized(record, tank); },
    };
}

template <class Record, SizeCheck<Record> Check> constexpr ValueRow<Record, ITank> StagedSizeRow(std::string_view hintKey) {
    auto row = Staged(SizeRow<Record, Check>({}), hintKey);
    // This and the next line must follow the call of Staged, since they replace what was copied
    // from the trying row. Without them the editor's button would only try the size out and count
    // it as such.
    row.set = &SetSize<Record, Check>;
    row.edited = [](Record& record, ITank& tank) { CountSizeEdited(record, tank); };
    return row;
}

template <class Record, SizeCheck<Record> Check> constexpr ValueRow<Record, ITank> RememberedSizeRow(std::string_view hintKey) {
    auto row = StagedSizeRow<Record, Check>(hintKey);
    // Hint, check and counting stay those of the staged row; only the writing differs.
    row.set = &SetAndRememberSize<Record, Check>;
    return row;
}

// The values for new fish use CanSizeNew, the others CanSize. Of the four, only StagedFishLength
// also changes the remembered seed.
constexpr EditedValueRow<Fish, ITank> FishRows[]{
    {EditedValue::NewFishLength, SizeRow<Fish, &CanSizeNew>("Fish.NewLengthHint")},
    {EditedValue::StagedNewFishLength, StagedSizeRow<Fish, &CanSizeNew>("Fish.LengthHint")},
    {EditedValue::FishLength, SizeRow<Fish, &CanSize>("Fish.NewLengthHint")},
    {EditedValue::StagedFishLength, RememberedSizeRow<Fish, &CanSize>("Fish.LengthHint")},
};

constexpr EditedValueRow<Decoration, ITank> DecorationRows[]{
    {EditedValue::NewDecorationSize, SizeRow<Decoration, &CanSizeNew>("Decoration.NewSizeHint")},
    {EditedValue::StagedNewDecorationSize, StagedSizeRow<Decoration, &CanSizeNew>("Decoration.SizeHint")},
    {EditedValue::DecorationSize, SizeRow<Decoration, &CanSize>("Decoration.NewSizeHint")},
    {EditedValue::StagedDecorationSize, RememberedSizeRow<Decoration, &CanSize>("Decoration.SizeHint")},
};

// The coating of a decoration

bool CanEditShare(DecorationCoating& coating, Decoration& item, ITank& tank) {
    // Both must agree: the decoration has to allow a coating in this tank, and the coating itself
    // has to be adjustable there. The coating isn't asked if the decoration already says no.
    return DecorationChecks(item).CheckCoatingUse(tank) == DecorationCheck::Possible &&
           coating.CheckAdjustable(tank) == DecorationCheck::Possible;
}

// Unlike sizes, the share has one setter for both of its rows, so the unstaged row writes to the
// coating's share as well and doesn't just try it out.
constexpr ValueRow<DecorationCoating, Decoration, ITank> CoatingShare{
    .hintKey = "Decoration.CoatingShareHint",
    .captionKey = "Decoration.CoatingShare",
    .measure = Measure::Share,
    .value = [](DecorationCoating& coating, Decoration&, ITank&) { return coating.share.Get(); },
    .range = [](DecorationCoating& coating, Decoration&, ITank&) { return coating.GetData().shareRange; },
    .observe = [](DecorationCoating& coating, Decoration&, ITank&, const RowObserver& observe) { observe(coating.share.Observable()); },
    .isEditable = &CanEditShare,
    .set = [](DecorationCoating& coating, Decoration&, ITank&, float value) { return ToTriState(coating.share.Set(value)); },
    .edited = [](DecorationCoating& coating, Decoration&, ITank&) { coating.Owner()->GetTally().OnDecorationCoatingShareEdited(&coating); },
};

constexpr EditedValueRow<DecorationCoating, Decoration, ITank> CoatingRows[]{
    {EditedValue::DecorationCoatingShare, CoatingShare},
    {EditedValue::StagedDecorationCoatingShare, Staged(CoatingShare, "Decoration.CoatingShareHint")},
};

}

Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Fish>& fish, const Ref<ITank>& tank) {
    return HostFrom(FishRows, value, context, fish, tank);
}

Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Decoration>& decoration, const Ref<ITank>& tank) {
    // A coating's rows take the coating as their first object, but the caller has only the
    // decoration, so these values need their own table and SlotHostFrom. A new coating value must
    // be added to this test, or it would be looked for among the sizes.
    const bool isCoating = value == EditedValue::DecorationCoatingShare || value == EditedValue::StagedDecorationCoatingShare;
    if (isCoating) return SlotHostFrom(CoatingRows, value, context, decoration, tank);
    return HostFrom(DecorationRows, value, context, decoration, tank);
}

}
