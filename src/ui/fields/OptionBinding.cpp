/*
 * Connects options with the widgets that show them. Switches and sliders work through a source
 * object, which reads the option on each call and passes changes on to it, while drop-down lists
 * take the option itself and buttons call its action. AddRow chooses among these by the option's
 * type, creates the widget and binds it.
 */
#include "ui/fields/OptionBinding.h"
#include "base/Numbers.h"
#include "core/IActionScheduler.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/measures/MeasureMessages.h"
#include "ui/fields/EditedValue.h"

namespace game {

namespace {

/// An option as a switch or a slider sees it. Options have no event: the source raises one after each change that
/// was made through it.
template <class Base, class Option> class OptionSource : public Base {
public:
    OptionSource(const Ref<Option>& option, ServiceContainer& context) : option_(option), context_(context) {}

    void Subscribe(const Handler<>& handler) override { changed_.Add(handler); }
    void Unsubscribe(const Handler<>& handler) override { changed_.Remove(handler); }

protected:
    Text TextOf(const std::string& key) const { return key.empty() ? PlainText::Empty() : LocalizedText::Create(key, context_); }
    bool Set(typename Option::Value value) {
        // The event is handed to the scheduler and not raised inside the option's callback. The
        // captured Ref keeps the source alive until the event is raised, even if its widget has
        // dropped it by then.
        return option_->Set(value, [this] {
            context_.Resolve<IActionScheduler>().Post([source = Ref(this)] { source->changed_.Raise(); });
        }) == SettingStatus::Accepted;
    }

    Ref<Option> option_;
    // Kept by reference, so the container must outlive the source.
    ServiceContainer& context_;

private:
    Event<> changed_;
};

class OptionFlagSource final : public OptionSource<IFlagSource, BoolEntryBase> {
public:
    using OptionSource::OptionSource;
    bool IsOn() const override { return option_->Current(); }
    // The callback runs before this returns. It gets whether the option accepted the change, not
    // the new state: switching off successfully passes true.
    void RequestChange(bool on, std::function<void(bool)> done) override { done(Set(on)); }
    Text GetName() const override { return TextOf(option_->TitleKey()); }
    Text GetDescription() const override { return TextOf(option_->DescriptionKey()); }
};

class OptionValueHost final : public OptionSource<IValueHost, SliderEntryBase> {
public:
    using OptionSource::OptionSource;
    Text GetLabel() const override { return TextOf(option_->DescriptionKey()); }
    // The title takes the place of the value text, so the number isn't part of it.
    Text FormatValueText(float) const override { return TextOf(option_->TitleKey()); }
    Text FormatInputText(float value) const override {
        // A range of exactly 0 to 1 is what marks a share, so a new option with that range is
        // shown in per cent too.
        if (IsShare()) return PercentText(value, context_);
        constexpr int MaxDecimals = 2;
        // Finds the fewest decimals that still show the rounded value. 1.5 differs from itself
        // rounded to 0 decimals but not to 1, so it gets one; 0.25 needs two; 3.004 is first
        // rounded to 3 and gets none.
        auto shown = RoundDecimals(value, MaxDecimals);
        int decimals = 0;
        while (decimals < MaxDecimals && RoundDecimals(shown, decimals) != shown) ++decimals;
        return LocalizedText::Create("Number.Plain", context_, TextParam::FromDouble(shown, decimals));
    }
    // The counterpart of FormatInputText: for a share, a typed 35 becomes 0.35, while other
    // options take the number as it is.
    float ConvertInput(float typed) const override { return IsShare() ? typed / 100 : typed; }
    float GetValue() const override { return option_->Current(); }
    FloatRange GetRange() const override { return option_->Range(); }
    bool IsWholeNumbers() const override { return false; }
    bool IsEditable() const override { return GetRange().hasSpan; }
    ValueTiming GetTiming() const override { return ValueTiming::WhileDragging; }
    TriState SetValue(float value) override { return Set(value) ? TriState::Passed : TriState::Refused; }
    void NotifyEdited() override {}

private:
    /// Volumes and speeds are shares of the most, which players read in per cent.
    bool IsShare() const { return GetRange().minimum == 0 && GetRange().maximum == 1; }
};

}

void OptionBinding::Bind(FlagToggleView& toggle, const Ref<BoolEntryBase>& option, ServiceContainer& context) {
    // Without an option the switch gets a null source, which also releases a former one, and
    // becomes unavailable.
    toggle.SetSource(option ? New<OptionFlagSource>(option, context) : Ref<OptionFlagSource>());
    toggle.SetAvailable(bool(option));
}

Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<SliderEntryBase>& option) {
    // Checked before the option, so a wrong value throws even when there is no option.
    if (value != EditedValue::OptionValue) throw ArgumentError("An option has only one value.");
    return option ? New<OptionValueHost>(option, context) : Ref<OptionValueHost>();
}

void OptionBinding::Bind(ValueEditor& editor, const Ref<SliderEntryBase>& option, ServiceContainer& context) {
    editor.SetHost(HostOf(EditedValue::OptionValue, context, option));
}

void OptionBinding::Bind(OptionChoice& choice, const Ref<ChoiceEntryBase>& option, ServiceContainer& context) {
    choice.SetContext(context);
    choice.SetOption(option);
}

void OptionBinding::Bind(TextButton& button, const Ref<ActionOptionEntry>& option, ServiceContainer& context) {
    button.label->Show(LocalizedText::Create(option->TitleKey(), context));
    // Unqualified, Bind would find the overloads of this namespace, which hide the one that makes
    // handlers.
    button.onClick.Add(game::Bind<&ActionOptionEntry::Run>(option.Get()));
}

// The casts are tried in turn and the first match wins. An option that is none of these types adds
// no row.
void OptionBinding::AddRow(const Box& at, const Ref<IOptionEntry>& option, ServiceContainer& context) {
    if (auto toggle = As<BoolEntryBase>(option)) Bind(*FlagToggleView::AddTo(at), toggle, context);
    else if (auto slider = As<SliderEntryBase>(option)) Bind(*ValueEditor::AddTo(at), slider, context);
    else if (auto choice = As<ChoiceEntryBase>(option)) Bind(*OptionChoice::AddTo(at), choice, context);
    else if (auto action = As<ActionOptionEntry>(option)) {
        // The button shows only the title, so the description goes beside it in a paragraph of its
        // own.
        auto row = at.Row({.spacing = Style::Medium});
        row.Paragraph(TextLook::Caption, {}, {.width = 1, .grow = 1})->Show(LocalizedText::Create(action->DescriptionKey(), context));
        Bind(*row.Action({}), action, context);
    }
}

}
