/*
 * Builds and runs a slider, with an optional text field, button and range labels, for the one
 * number that an `IValueHost` describes. Slider moves and typed numbers both pass through
 * `OnSliderChanged`, which keeps the player's number in `chosen_`; the host's timing decides
 * whether it is written at once, on release or with the button. Changes from outside only mark the
 * editor stale, and the next `Update` redraws it. `Refresh` draws from the host and `chosen_`, so
 * a handler that changes either has to call it or set `isStale_`.
 */
#include "ui/fields/ValueEditor.h"
#include "api/IUnitChoices.h"
#include "core/texts/PlainText.h"
#include "engine/ui/InterfaceSystem.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/layout/Stack.h"
#include "ui/fields/ControlHook.h"
#include "ui/fields/TypedNumber.h"

namespace game {

static constexpr float MinFieldWidth = 84;

ValueEditor::NumberChoices ValueEditor::PlayersNumbers() const {
    NumberChoices numbers;
    auto context = FindContext();
    if (!context) return numbers;
    if (auto units = context->Find<IUnitChoices>()) numbers.units = units->Units();
    if (auto settings = context->Find<ILanguageSettings>()) numbers.language = settings->CurrentLanguage();
    return numbers;
}

Ref<ValueEditor> ValueEditor::AddTo(const Box& box, const Parts& parts) {
    auto column = box.Column({.spacing = 2});
    auto editor = column.Add<ValueEditor>();
    auto head = column.Row({.spacing = Style::Tight});
    editor->title = head.Label(TextLook::Caption, {}, {.grow = 1});
    if (parts.hasField) {
        editor->title->SetColor(Style::Ink);
        editor->field = head.Field({.width = MinFieldWidth});
        editor->field->onEndEdit.Add(Bind<&ValueEditor::OnEndEdit>(editor.Get()));
        editor->look.widgets.push_back(editor->field);
        ControlHook::AddTo(*editor->field);
    } else {
        editor->numberLabel = head.Label(TextLook::Caption);
        editor->numberLabel->SetColor(Style::Ink);
    }
    if (parts.hasApply) {
        editor->applyButton = head.IconAction(Icon::Check, ButtonLook::Main);
        editor->applyButton->onClick.Add(Bind<&ValueEditor::Commit>(editor.Get()));
    }
    editor->slider = column.Slider({});
    editor->slider->onValueChanged.Add(Bind<&ValueEditor::OnSliderChanged>(editor.Get()));
    editor->look.widgets.push_back(editor->slider);
    // The slider's own event reports changes but not the end of a drag, so the hook supplies the
    // moment at which `OnReleased` commits.
    ControlHook::AddTo(*editor->slider)->released.Add(Bind<&ValueEditor::OnReleased>(editor.Get()));
    if (parts.hasLimits) {
        auto limits = column.Row();
        editor->minimumLabel = limits.Label(TextLook::Caption, {}, {.grow = 1});
        editor->maximumLabel = limits.Label(TextLook::Caption);
    }
    // There is no host yet, so this draws the empty state: value 0, no range and blank texts.
    editor->Refresh();
    return editor;
}

void ValueEditor::SetHost(const Ref<IValueHost>& host) {
    // Must come before `host_` is replaced, because the handler has to be removed from the former
    // host.
    Release();
    host_ = host;
    if (host_) host_->Subscribe(Bind<&ValueEditor::OnHostChanged>(this));
    Refresh();
}

void ValueEditor::Release() {
    if (host_) host_->Unsubscribe(Bind<&ValueEditor::OnHostChanged>(this));
    host_ = nullptr;
    chosen_.reset();
}

float ValueEditor::GetValue() const { return chosen_.value_or(host_ ? host_->GetValue() : 0); }

Text ValueEditor::GetHoverText() const { return host_ ? host_->GetLabel() : PlainText::Empty(); }

void ValueEditor::Update() {
    // Units and language are compared at each update, since the host doesn't report them.
    if (host_ && PlayersNumbers() != shownNumbers_) isStale_ = true;
    if (isStale_) Refresh();
}

void ValueEditor::OnDisable() {
    ToggleView::OnDisable();
    // A value waiting for the button survives the hiding of its panel; with the other timings the
    // unfinished choice is dropped.
    if (!host_ || host_->GetTiming() == ValueTiming::OnApply) return;
    chosen_.reset();   // its panel has closed under the drag, which never ends
    isStale_ = true;
}

void ValueEditor::OnSliderChanged(float value) {
    if (!host_) return;
    chosen_ = value;
    // After a refusal nothing is chosen, so the `Refresh` below moves the slider back to the
    // host's value.
    if (host_->GetTiming() == ValueTiming::WhileDragging && host_->SetValue(value) == TriState::Refused) chosen_.reset();
    Refresh();
}

void ValueEditor::OnReleased() {
    if (host_ && host_->GetTiming() != ValueTiming::OnApply) Commit();
}

void ValueEditor::OnEndEdit(const std::string& text) {
    if (!host_) return;
    // the shown number is rounded: it changes the value only if the player has changed it
    if (text != host_->FormatInputText(GetValue())->GetString()) {
        if (auto typed = ReadTypedNumber(text, Context())) {
            // Going through the slider lets `OnSliderChanged` fill `chosen_`, which `OnReleased`
            // then commits. With `OnApply` it stays pending.
            slider->SetValue(host_->ConvertInput(*typed));
            OnReleased();
        }
    }
    Refresh();
    // `Refresh` leaves a selected field alone, so text that was rejected or is formatted
    // differently has to be replaced here.
    ShowTypedNumber();
}

void ValueEditor::Commit() {
    if (!chosen_) return;
    // A chosen value implies a host, as `Release` clears both together. The local reference keeps
    // the host usable if writing leads to `SetHost`.
    auto host = host_;
    auto timing = host->GetTiming();
    const auto former = host->GetValue();
    // While dragging, each step was already written, so `former` equals the chosen value and can't
    // reveal the edit. It is therefore reported regardless of the comparison. With other timings,
    // choosing 5 where 5 stands neither writes nor reports anything.
    bool isWritten = timing == ValueTiming::WhileDragging;
    auto result = isWritten || *chosen_ != former ? host->SetValue(*chosen_) : TriState::Passed;
    if (result != TriState::Refused && (isWritten || host->GetValue() != former)) host->NotifyEdited();
    if (host != host_) return;   // the change has given the editor another value
    // A refused value is kept only for `OnApply`, so the button stays visible and the player can
    // try again.
    if (result != TriState::Refused || timing != ValueTiming::OnApply) chosen_.reset();
    Refresh();
}

void ValueEditor::Refresh() {
    isStale_ = false;
    shownNumbers_ = PlayersNumbers();
    auto range = host_ ? host_->GetRange() : FloatRange::None;
    slider->SetRange(range.minimum, range.maximum, host_ && host_->IsWholeNumbers());
    // Without notifying, or `OnSliderChanged` would take the value shown for a choice of the
    // player and call `Refresh` again.
    slider->SetValueWithoutNotify(GetValue());
    SetState(host_ && host_->IsEditable());
    if (engine::Alive(applyButton)) applyButton->GetGameObject().SetActive(chosen_.has_value());

    auto show = [](const Ref<TextLabel>& label, const Text& text) {
        if (engine::Alive(label)) label->Show(text);
    };
    auto numberOf = [&](float value) { return host_ ? host_->FormatInputText(value) : PlainText::Empty(); };
    show(title, host_ ? host_->FormatValueText(GetValue()) : PlainText::Empty());
    show(numberLabel, numberOf(GetValue()));
    show(minimumLabel, range.hasSpan ? numberOf(range.minimum) : PlainText::Empty());
    show(maximumLabel, range.hasSpan ? numberOf(range.maximum) : PlainText::Empty());
    if (engine::Alive(field) && !range.IsNone()) FitField(numberOf(range.minimum)->GetString(), numberOf(range.maximum)->GetString());
    // what is being typed stays
    if (engine::Alive(field) && engine::EventSystem::Current().Selected() != &field->GetGameObject()) ShowTypedNumber();
}

void ValueEditor::FitField(const std::string& minimum, const std::string& maximum) {
    auto widthOf = [](const std::string& text) {
        return engine::InterfaceSystem::Current().GetFonts().Layout(text, {.size = Style::BodySize}).width;
    };
    auto element = field->GetGameObject().GetComponent<engine::LayoutElement>();
    // The wider end of the range decides, plus room for the margins, rounded up and never below
    // 84.
    const float width = std::ceil(std::max(MinFieldWidth, std::max(widthOf(minimum), widthOf(maximum)) + 2 * Style::Medium + Style::Tight));
    // `Refresh` comes here on every slider move, so an unchanged width must not trigger another
    // layout.
    if (element->preferred.x == width) return;
    element->preferred.x = width;
    engine::Stack::MarkLayoutChanged(field->GetGameObject());
}

void ValueEditor::ShowTypedNumber() {
    if (engine::Alive(field)) field->SetText(host_ ? host_->FormatInputText(GetValue())->GetString() : std::string());
}

}
