#include "ui/views/TankTimeView.h"
#include "engine/scene/World.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "text/messages/GameMessages.h"
#include "ui/views/DeviceRows.h"

namespace game {

static double ProgramTime() { return engine::World::Current().clock.unscaledTime; }

struct TimeStep {
    TimeSpanKind span;
    std::string_view captionKey, hintKey;
};
static constexpr TimeStep Steps[] = {{TimeSpanKind::Hour, "Time.Hour", "Time.AdvanceHour"},
                                     {TimeSpanKind::Day, "Time.Day", "Time.AdvanceDay"},
                                     {TimeSpanKind::Week, "Time.Week", "Time.AdvanceWeek"}};

Ref<TankTimeView> TankTimeView::AddTo(const Box& at) {
    auto row = at.Row({.spacing = Style::Tight});
    auto view = row.Add<TankTimeView>();
    auto alert = row.Symbol(Icon::Alert, Style::Warning);
    alert->raycastTarget = true;
    view->alert = &alert->GetGameObject();
    view->alertHint_ = view->alert->AddComponent<HoverView>();
    view->time_ = row.Label(TextLook::Body);
    row.Part("Margin", {.width = Style::Small});
    row.Symbol(Icon::FastForward);
    for (auto& button : view->buttons_) button = ActionButtonView::AddTo(row, ActionButtonLook::Wide);
    return view;
}

void TankTimeView::Follow(const Ref<ITank>& tank) {
    tank_ = tank;
    if (!tank) return;
    alertHint_->hoverText = LocalizedText::Create("Time.FilterAlert", Context());
    for (std::size_t i = 0; i < buttons_.size(); ++i)
        buttons_[i]->SetEntry({.caption = LocalizedText::Create(Steps[i].captionKey, Context()),
                               .title = [hint = LocalizedText::Create(Steps[i].hintKey, Context())](auto&) { return hint; },
                               .isAvailable = [](auto&) { return true; },
                               .invoke = [this, span = Steps[i].span] { Advance(span); }});
    Show(*tank);
}

void TankTimeView::Advance(TimeSpanKind span) {
    if (auto tank = tank_.Lock()) tank->GetEquipment().RunSteps(span, 1);
}

// Time moves on without a notification, and so does the care for a filter.
void TankTimeView::Update() {
    constexpr double CheckSeconds = 0.5;
    auto tank = tank_.Lock();
    if (tank && (tank->GetEquipment().Now() != shown_ || ProgramTime() - shownAt_ > CheckSeconds)) Show(*tank);
}

void TankTimeView::Show(const ITank& tank) {
    auto& now = tank.GetEquipment().Now();
    if (now != shown_ || !time_->GetShown()) time_->Show(GameTimeText(now, Context()));
    shown_ = now;
    shownAt_ = ProgramTime();
    alert->SetActive(HasFilterThatNeedsCare(tank));
}

}
