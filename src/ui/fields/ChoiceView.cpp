#include "ui/fields/ChoiceView.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "ui/panels/ChoicePopup.h"

namespace game {

using namespace engine;

void ChoiceView::Fill(const Box& row, float width) {
    label = row.Label(TextLook::Body, {}, {.grow = 1});
    dropdown = row.Choice({.width = width});
    dropdown->SetInteractable(false);
    dropdown->onValueChanged.Add(Bind<&ChoiceView::OnChosen>(this));
    ChoicePopup::AddTo(*dropdown);
}

void ChoiceView::OnEnable() {
    texts_ = FindContext() ? FindContext()->Find<ITextService>() : nullptr;
    if (auto texts = texts_.Lock()) texts->LanguageChanged().Add(Bind<&ChoiceView::OnLanguageChanged>(this));
    if (dropdown) ShowOptions(dropdown->Value());   // the language may have changed meanwhile
}

void ChoiceView::OnDisable() {
    HoverView::OnDisable();
    if (auto texts = texts_.Lock()) texts->LanguageChanged().Remove(Bind<&ChoiceView::OnLanguageChanged>(this));
}

void ChoiceView::SetChoices(Choices choices) {
    choices_ = std::move(choices);
    hoverText = choices_.title;
    if (Alive(label)) label->Show(choices_.title);
    dropdown->SetInteractable(choices_.count > 0);
    ShowOptions(choices_.current);
}

void ChoiceView::ShowOptions(int current) {
    std::vector<std::string> options;
    for (int i = 0; i < choices_.count; ++i) options.push_back(choices_.label(i)->GetString());
    dropdown->ClearOptions();
    dropdown->AddOptions(options);
    dropdown->SetValueWithoutNotify(current);
}

void ChoiceView::OnChosen(int index) {
    auto chosen = choices_.chosen;   // it may show another list
    if (chosen && index < choices_.count) chosen(index);
}

}
