#include "ui/fields/OptionChoice.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"

namespace game {

Ref<OptionChoice> OptionChoice::AddTo(const Box& box) {
    auto row = box.Row();
    auto view = row.Add<OptionChoice>();
    view->label = row.Label(TextLook::Body, {}, {.grow = 1});
    view->dropdown = row.Choice({.width = 360});
    view->dropdown->SetInteractable(false);
    view->dropdown->onValueChanged.Add(Bind<&OptionChoice::OnChosen>(view.Get()));
    return view;
}

void OptionChoice::SetOption(const Ref<ChoiceEntryBase>& option) {
    option_ = option;
    auto textOf = [&](const std::string& key) { return key.empty() ? PlainText::Empty() : LocalizedText::Create(key, Context()); };
    label->Show(option ? textOf(option->TitleKey()) : PlainText::Empty());
    hoverText = option ? textOf(option->DescriptionKey()) : PlainText::Empty();
    dropdown->SetInteractable(bool(option));
    Refresh();
}

void OptionChoice::OnEnable() {
    texts_ = FindContext() ? FindContext()->Find<ITextService>() : nullptr;
    if (auto texts = texts_.Lock()) texts->LanguageChanged().Add(Bind<&OptionChoice::OnLanguageChanged>(this));
}

void OptionChoice::OnDisable() {
    HoverView::OnDisable();
    if (auto texts = texts_.Lock()) texts->LanguageChanged().Remove(Bind<&OptionChoice::OnLanguageChanged>(this));
}

void OptionChoice::Refresh() {
    dropdown->ClearOptions();
    if (!option_) return;
    auto& choices = option_->GetChoices();
    std::vector<std::string> labels;
    for (auto& choice : choices) labels.push_back(choice->Label()->GetString());
    dropdown->AddOptions(labels);
    auto current = std::ranges::find(choices, option_->Current());
    if (current != choices.end()) dropdown->SetValueWithoutNotify(int(current - choices.begin()));
}

void OptionChoice::OnChosen(int index) {
    auto option = option_;   // the choice may change the language, or close the page
    if (!option || index < 0 || std::size_t(index) >= option->GetChoices().size()) return;
    option->Set(option->GetChoices()[std::size_t(index)]);
    if (engine::Alive(this) && option == option_) Refresh();
}

}
