#include "ui/fields/ChoiceView.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "engine/ui/events/EventSystem.h"
#include "ui/kit/ChoiceList.h"
#include "ui/panels/PanelTracker.h"

namespace game {

using namespace engine;

namespace {

/// Stands on an open list. While it exists, the panels know that a list lies above them.
struct OpenListMark : Component {
    WeakRef<PanelTracker> tracker;
    WeakRef<Dropdown> dropdown;

    void OnDestroy() override {
        if (auto panels = tracker.Lock()) panels->ReportPopupClosed();
        // a closed list keeps no keys
        auto& events = EventSystem::Current();
        if (auto owner = dropdown.Lock(); Alive(owner) && events.Selected() == &owner->GetGameObject()) events.Select(nullptr);
    }
};

}

void ChoiceView::Fill(const Box& row, float width) {
    label = row.Label(TextLook::Body, {}, {.grow = 1});
    dropdown = row.Choice({.width = width});
    dropdown->SetInteractable(false);
    dropdown->onValueChanged.Add(Bind<&ChoiceView::OnChosen>(this));
    dropdown->createList = [view = WeakRef(this)](Dropdown& owner, Transform& canvas) {
        auto list = CreateChoiceList(owner, canvas);
        auto context = view.Lock()->FindContext();
        auto tracker = context ? context->Find<PanelTracker>() : nullptr;
        if (!tracker) return list;
        auto mark = list->AddComponent<OpenListMark>();
        mark->tracker = tracker;
        mark->dropdown = &owner;
        tracker->ReportPopupOpened();
        return list;
    };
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
