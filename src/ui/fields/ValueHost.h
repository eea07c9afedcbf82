#pragma once
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/measures/MeasureText.h"
#include "ui/fields/IValueHost.h"
#include "ui/switches/RowOwners.h"

namespace game {

/// Returns "Flow (l/h)", or the name alone if the unit has none.
Text CaptionWithUnit(const Text& name, const Text& unit, ServiceContainer& context);
/// Returns a name with the player's unit of the measure, "Flow (l/h)". Returns an empty text without a key.
Text CaptionWithUnit(std::string_view nameKey, Measure measure, float value, ServiceContainer& context);

/// What an editor shows and changes. Every row is a constant:
///
///     inline constexpr ValueRow<Fish, ITank> FishLength{
///         .hintKey = FishKeys::LengthHint,
///         .caption = [](Fish&, ITank&, float, ServiceContainer& context) { return FishLengthCaption(context); },
///         .measure = Measure::Length,
///         .value = [](Fish& fish, ITank&) { return fish.size.Get(); },
///         .range = [](Fish& fish, ITank& tank) { return fish.SizeRange(tank.GetEquipmentShape()); },
///         .observe = [](Fish& fish, ITank&, const RowObserver& observe) { observe(fish.size.Observable()); },
///         .set = [](Fish& fish, ITank& tank, float value) { return ToTriState(fish.size.Set(value, tank.GetEquipmentShape())); },
///         .timing = ValueTiming::OnApply,
///     };
template <class... Owners> struct ValueRow {
    // Texts. A function is for those that depend on the objects, and holds over the key.
    std::string_view hintKey;
    Text (*hint)(Owners&..., ServiceContainer& context) = nullptr;
    std::string_view captionKey;   ///< beside the slider, with the measure's unit; empty: nothing
    Text (*caption)(Owners&..., float value, ServiceContainer& context) = nullptr;

    // Numbers are shown and typed in the player's unit of this measure, unless a function formats and converts them.
    Measure measure = Measure::Count;
    int (*precision)(Owners&...) = nullptr;   ///< few (0), some (1) or many (2) decimals; missing: some
    Text (*inputText)(Owners&..., float value, ServiceContainer& context) = nullptr;
    float (*fromInput)(Owners&..., float typed, ServiceContainer& context) = nullptr;

    float (*value)(Owners&...) = nullptr;
    FloatRange (*range)(Owners&...) = nullptr;
    void (*observe)(Owners&..., const RowObserver& observe) = nullptr;
    bool (*isWhole)(Owners&...) = nullptr;      ///< missing: the slider also takes fractions
    bool (*isEditable)(Owners&...) = nullptr;   ///< asked if the range has a span; missing: yes
    /// Checks and writes the value.
    TriState (*set)(Owners&..., float value) = nullptr;
    /// Counts the edit; may be missing.
    void (*edited)(Owners&...) = nullptr;
    ValueTiming timing = ValueTiming::OnRelease;
};

/// The value of these objects that a row describes. Once one of them is gone, it has no range and refuses every change.
///
///     editor->SetHost(New<ValueHost<Fish, ITank>>(context, FishLength, fish, tank));
template <class... Owners> class ValueHost : public IValueHost {
public:
    /// The row must outlive the host.
    ValueHost(ServiceContainer& context, const ValueRow<Owners...>& row, const std::type_identity_t<WeakRef<Owners>>&... owners)
        : context_(context), row_(row), owners_(owners...) {}

    Text GetLabel() const override { return owners_.Ask(TextOf(row_.hintKey), row_.hint, context_); }
    Text FormatValueText(float value) const override {
        if (row_.caption) return owners_.Ask(PlainText::Empty(), row_.caption, value, context_);
        return CaptionWithUnit(row_.captionKey, row_.measure, value, context_);
    }
    Text FormatInputText(float value) const override {
        if (row_.inputText) return owners_.Ask(PlainText::Empty(), row_.inputText, value, context_);
        return MeasureText(row_.measure, context_).FormatNumber(value, {.precision = owners_.Ask(1, row_.precision)});
    }
    float ConvertInput(float typed) const override {
        if (row_.fromInput) return owners_.Ask(typed, row_.fromInput, typed, context_);
        return float(MeasureText(row_.measure, context_).FromDisplay(typed));
    }

    float GetValue() const override { return owners_.Ask(0.0f, row_.value); }
    FloatRange GetRange() const override { return owners_.Ask(FloatRange::None, row_.range); }
    bool IsWholeNumbers() const override { return owners_.Ask(false, row_.isWhole); }
    bool IsEditable() const override { return GetRange().hasSpan && row_.set && owners_.Ask(true, row_.isEditable); }
    ValueTiming GetTiming() const override { return row_.timing; }
    TriState SetValue(float value) override { return owners_.Ask(TriState::Refused, row_.set, value); }
    void NotifyEdited() override { owners_.Tell(row_.edited); }

    void Subscribe(const Handler<>& handler) override { owners_.Tell(row_.observe, RowObserver(handler, true)); }
    void Unsubscribe(const Handler<>& handler) override { owners_.Tell(row_.observe, RowObserver(handler, false)); }

protected:
    /// Must not be called while there are subscribers.
    void SetOwners(const std::type_identity_t<WeakRef<Owners>>&... owners) { owners_ = RowOwners<Owners...>(owners...); }

private:
    Text TextOf(std::string_view key) const { return key.empty() ? PlainText::Empty() : LocalizedText::Create(key, context_); }

    ServiceContainer& context_;
    const ValueRow<Owners...>& row_;
    RowOwners<Owners...> owners_;
};

}
