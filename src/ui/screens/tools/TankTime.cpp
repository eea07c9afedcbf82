#include "ui/screens/tools/TankTime.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "text/messages/GameMessages.h"
#include "ui/screens/tools/Tools.h"
#include "ui/views/DeviceRows.h"

namespace game {

Ref<ModePanel> TankTimePanel::Build(const Box& at) {
    struct Step {
        TimeSpanKind span;
        std::string_view captionKey, hintKey;
    };
    constexpr Step Steps[] = {{TimeSpanKind::Hour, "Time.Hour", "Time.AdvanceHour"},
                              {TimeSpanKind::Day, "Time.Day", "Time.AdvanceDay"},
                              {TimeSpanKind::Week, "Time.Week", "Time.AdvanceWeek"}};
    auto panel = at.Object().AddComponent<TankTimePanel>();
    auto& context = panel->Context();
    auto row = at.Row({.spacing = Style::Tight});
    row.Part("Margin", {.width = Style::Tight});

    auto alert = row.Symbol(Icon::Alert, Style::Warning);
    alert->raycastTarget = true;
    panel->alert_ = &alert->GetGameObject();
    panel->alert_->AddComponent<HoverView>()->hoverText = LocalizedText::Create("Time.FilterAlert", context);
    panel->time_ = row.Label(TextLook::Body);
    row.Part("Margin", {.width = Style::Small});
    row.Symbol(Icon::FastForward);
    for (auto& step : Steps) {
        auto button = ActionButtonView::AddTo(row, ActionButtonLook::Wide);
        button->SetEntry({.caption = LocalizedText::Create(step.captionKey, context),
                          .title = [hint = LocalizedText::Create(step.hintKey, context)](auto&) { return hint; },
                          .isAvailable = [](auto&) { return true; },
                          .invoke = [self = panel.Get(), span = step.span] { self->Advance(span); }});
    }
    return panel;
}

void TankTimePanel::Advance(TimeSpanKind span) {
    if (auto tank = GetTank()) tank->GetEquipment().RunSteps(span, 1);
}

// The tank's time also moves on without a notification.
void TankTimePanel::Update() {
    ModePanel::Update();
    auto tank = GetTank();
    if (tank && tank->GetEquipment().Now() != shown_) Refresh();
}

void TankTimePanel::Refresh() {
    auto tank = GetTank();
    if (!tank) return;
    shown_ = tank->GetEquipment().Now();
    time_->Show(GameTimeText(shown_, Context()));
    alert_->SetActive(HasFilterThatNeedsCare(*tank));
}

Ref<ModePanel> Tools::BuildTankTime(const Box& at) { return TankTimePanel::Build(at); }

}
