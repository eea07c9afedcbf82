#pragma once
#include "ui/screens/inspectors/InspectorPanel.h"

// The body of InspectorPanel. Include it only in the source files that build inspectors.

namespace game {

// Building

template <class Subject> Ref<ModePanel> InspectorPanel<Subject>::Build(const Box& at, const InspectorFacts<Subject>& facts) {
    auto panel = at.Object().AddComponent<InspectorPanel>(facts);
    panel->BuildHead(at);
    panel->BuildChoices(at);
    for (auto& row : facts.editors) panel->editors_.push_back(ValueEditor::AddTo(at, row.parts));
    panel->BuildColours(at);
    for (std::size_t i = 0; i < facts.switches.size(); ++i) panel->switches_.push_back(FlagToggleView::AddTo(at));
    if (facts.steps.hasOthers) panel->BuildSteps(at);
    if (facts.hasMoves) panel->BuildMoves(at);

    Grid buttons(*panel, at);
    for (auto& row : facts.actions)
        panel->actions_.push_back(ActionButtonView::AddTo(buttons.Next(row.look == ActionButtonLook::Tile), row.look));
    return panel;
}

template <class Subject> void InspectorPanel<Subject>::BuildHead(const Box& at) {
    auto head = at.Row({.spacing = Style::Tight});
    heading_ = head.Paragraph(TextLook::Heading, {}, {.width = 1, .grow = 1});
    if (!facts_.name) heading_->Show(TextOf(facts_.headingKey));
    if (facts_.toggleLock) lock_ = ActionButtonView::AddTo(head, ActionButtonLook::Icon);
}

template <class Subject> void InspectorPanel<Subject>::BuildChoices(const Box& at) {
    Grid grid(*this, at);
    for (auto& row : facts_.choices) {
        auto choice = ChoiceButton::AddTo(grid.Next(row.look == ChoiceButton::Look::Picture), row.look);
        choice->caption->Show(TextOf(row.captionKey));
        choice->clicked = [this, &row] { With(row.choose); };
        choices_.push_back(choice);
    }
}

template <class Subject> void InspectorPanel<Subject>::BuildColours(const Box& at) {
    for (auto& row : facts_.colours) {
        auto colour = ChoiceButton::AddTo(at, ChoiceButton::Look::Colour);
        colour->caption->Show(TextOf(row.captionKey));
        colour->hoverText = TextOf(row.hintKey);
        colour->clicked = [this, &row] { PickColour(row); };
        colours_.push_back(colour);
    }
}

template <class Subject> void InspectorPanel<Subject>::BuildMoves(const Box& at) {
    auto row = at.Row({.spacing = Style::Tight});
    for (auto direction : {RecordStepDirection::Left, RecordStepDirection::Forward, RecordStepDirection::Up})
        moves_.push_back(MoveButton::AddTo(row, direction));
}

template <class Subject> void InspectorPanel<Subject>::BuildSteps(const Box& at) {
    auto row = at.Row({.spacing = 0});
    row.Surface(Style::Fill, Style::ControlRadius);
    stepRow_ = &row.Object();
    steps_[0] = ActionButtonView::AddTo(row, ActionButtonLook::Icon);
    auto caption = row.Label(TextLook::Body, {}, {.width = 1, .grow = 1});
    auto look = caption->GetLook();
    look.alignment = engine::TextAnchor::MiddleCenter;
    caption->SetLook(look);
    caption->Show(TextOf("Common.Change"));
    steps_[1] = ActionButtonView::AddTo(row, ActionButtonLook::Icon);
}

// Following

template <class Subject> std::optional<Inspected<Subject>> InspectorPanel<Subject>::Find() const {
    auto subject = subject_.Lock();
    auto tank = tank_.Lock();
    if (!IsShown() || !subject || (hasTank_ && !tank)) return {};
    return Inspected<Subject>{Ui(), subject, tank};
}

template <class Subject> void InspectorPanel<Subject>::Follow() {
    auto subject = facts_.find(Ui());
    if (!IsShown()) return;   // it was removed, and is no longer selected
    auto tank = GetTank();
    Ref<Shared> part;
    if (subject && facts_.part) part = facts_.part({Ui(), subject, tank});
    if (subject && subject == subject_.Lock() && tank == tank_.Lock() && part == part_.Lock()) return MarkStale();

    subject_ = subject;
    tank_ = tank;
    part_ = part;
    hasTank_ = bool(tank);
    BindEditors();
    ObserveExchanges({});
    Observe({});
    if (subject) {
        const Inspected<Subject> it{Ui(), subject, tank};
        if (facts_.exchanges) ObserveExchanges([it, name = facts_.exchanges](const RowObserver& observe) { name(it, observe); });
        if (facts_.changes) Observe(facts_.changes(it));
    }
    Refresh();
}

template <class Subject> void InspectorPanel<Subject>::Release() {
    subject_ = Ref<Subject>();
    tank_ = Ref<ITank>();
    part_ = Ref<Shared>();
    for (auto& editor : editors_) editor->SetHost({});
    for (auto& view : switches_) view->SetSource({});
    for (auto& move : moves_) move->SetDecoration({});
}

template <class Subject> void InspectorPanel<Subject>::BindEditors() {
    auto it = Find();
    for (std::size_t i = 0; i < editors_.size(); ++i) editors_[i]->SetHost(it ? facts_.editors[i].host(*it) : nullptr);
    for (std::size_t i = 0; i < switches_.size(); ++i) {
        auto source = it ? facts_.switches[i](*it) : nullptr;
        switches_[i]->SetSource(source);
        switches_[i]->GetGameObject().SetActive(bool(source));
    }
    if constexpr (std::is_same_v<Subject, Decoration>)
        for (auto& move : moves_) move->SetDecoration(it ? it->subject : nullptr);
}

// Showing

template <class Subject> void InspectorPanel<Subject>::Refresh() {
    const auto it = Find();
    if (it && facts_.name) heading_->Show(facts_.name(*it));
    RefreshChoices(it);
    for (std::size_t i = 0; i < editors_.size(); ++i) editors_[i]->GetGameObject().SetActive(IsRowShown(it, facts_.editors[i]));
    for (std::size_t i = 0; i < colours_.size(); ++i) {
        auto colour = it ? facts_.colours[i].value(*it) : std::nullopt;
        colours_[i]->GetGameObject().SetActive(colour.has_value());
        if (colour) colours_[i]->swatch->SetColor(engine::Color(*colour));
    }
    if (stepRow_) {
        const bool hasOthers = it && facts_.steps.hasOthers(*it);
        stepRow_->SetActive(hasOthers);
        if (hasOthers) RefreshSteps(*it);
    }
    RefreshActions(it);
    if (it && lock_) RefreshLock(*it);
    HideEmptyRows();
}

template <class Subject> void InspectorPanel<Subject>::RefreshChoices(Found it) {
    for (std::size_t i = 0; i < choices_.size(); ++i) {
        auto& row = facts_.choices[i];
        auto& view = *choices_[i];
        const bool isShown = IsRowShown(it, row);
        view.GetGameObject().SetActive(isShown);
        if (!isShown) continue;
        auto present = row.present(*it);
        view.ShowName(present.name);
        if (view.picture) view.picture->SetTexture(present.picture);
        const auto refusal = row.refusal ? row.refusal(*it) : Refusal();
        view.button->SetInteractable(!refusal);
        view.hoverText = HintOf(row.hintKey, refusal);
    }
}

template <class Subject> void InspectorPanel<Subject>::RefreshActions(Found it) {
    for (std::size_t i = 0; i < actions_.size(); ++i) {
        auto& row = facts_.actions[i];
        auto& view = *actions_[i];
        const bool isShown = IsRowShown(it, row);
        view.GetGameObject().SetActive(isShown);
        if (!isShown) continue;
        auto run = [this, &row] { With(row.run); };
        const auto refusal = row.refusal ? row.refusal(*it) : Refusal();
        ShowAction(view, {.icon = row.icon, .caption = TextOf(row.captionKey), .invoke = run}, row.hintKey, refusal);
    }
}

template <class Subject> void InspectorPanel<Subject>::RefreshSteps(It it) {
    for (auto direction : {ListDirection::Backward, ListDirection::Forward}) {
        const bool isForward = direction == ListDirection::Forward;
        auto run = [this, direction] {
            With([&](It now) { facts_.steps.step(now, direction); });
            MarkStale();   // nothing announces the new look
        };
        ShowAction(*steps_[isForward], {.icon = isForward ? Icon::ChevronRight : Icon::ChevronLeft, .invoke = run},
                   isForward ? "Inspector.NextLook" : "Inspector.PreviousLook", facts_.steps.refusal(it, direction));
    }
}

template <class Subject> void InspectorPanel<Subject>::RefreshLock(It it) {
    if constexpr (std::derived_from<Subject, IFlaggedRecord>) {
        const bool isLocked = IsLocked(*it.subject);
        auto run = [this] { With(facts_.toggleLock); };
        ShowAction(*lock_, {.icon = isLocked ? Icon::Lock : Icon::Unlock, .invoke = run}, isLocked ? "Inspector.Unlock" : "Inspector.Lock",
                   {});
    }
}

template <class Subject> void InspectorPanel<Subject>::PickColour(const InspectorColour<Subject>& row) {
    auto it = Find();
    auto colour = it ? row.value(*it) : std::nullopt;
    if (!colour) return;
    // the answer counts only for what the player was asked about
    auto set = [self = WeakRef(this), &row, subject = subject_, part = part_](engine::Color32 chosen) {
        auto panel = self.Lock();
        auto now = panel ? panel->Find() : std::nullopt;
        if (now && now->subject == subject.Lock() && panel->part_ == part) row.set(*now, chosen);
    };
    OpenColourPicker(*colour, row.rules(*it), set);
}

}
