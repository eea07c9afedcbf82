#include "ui/views/TankTimeView.h"
#include "core/texts/LocalizedText.h"
#include "engine/scene/World.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "text/messages/GameMessages.h"
#include "text/messages/Lines.h"
#include "ui/actions/ItemActions.h"
#include "ui/panels/UiManager.h"
#include "ui/panels/WaterParameterRequest.h"
#include "ui/service/UiService.h"

namespace game {

static double ProgramTime() { return engine::World::Current().clock.unscaledTime; }

/// A button that lets a span of time pass.
struct TankTimeView::StepButton final : HoverView {
    TankTimeView* owner = nullptr;
    TimeSpanKind span{};
    Ref<TextButton> button;

    void OnClick() { owner->Advance(span); }
    /// None while it would cover the sentence.
    Text GetHoverText() const override { return owner->hasSentence_ && owner->alert->IsActiveAndEnabled() ? nullptr : hoverText; }
};

struct TimeStep {
    TimeSpanKind span;
    std::string_view captionKey, hintKey;
};
static constexpr TimeStep Steps[] = {{TimeSpanKind::Hour, "Time.Hour", "Time.AdvanceHour"},
                                     {TimeSpanKind::Day, "Time.Day", "Time.AdvanceDay"},
                                     {TimeSpanKind::Week, "Time.Week", "Time.AdvanceWeek"}};

Ref<TankTimeView> TankTimeView::AddTo(const Box& at, bool hasSentence) {
    constexpr float SentenceHeight = 42;   // of two lines
    // a sentence stands above the rest, which keeps its place when the sentence comes and goes
    auto whole = hasSentence ? at.Column({.spacing = 0}) : at.Row({.spacing = Style::Tight});
    auto view = whole.Add<TankTimeView>();
    view->hasSentence_ = hasSentence;
    view->alert = whole.Action({}, ButtonLook::Quiet, {.height = hasSentence ? SentenceHeight : 0}, Icon::Alert);
    auto& sign = view->alert->GetGameObject();
    sign.GetComponent<engine::Stack>()->left = sign.GetComponent<engine::Stack>()->right = hasSentence ? Style::Small : 0;
    view->alertSign_ = sign.GetComponentInChildren<engine::TextGraphic>();
    view->alertHint_ = sign.AddComponent<HoverView>();
    view->alert->onClick.Add(Bind<&TankTimeView::OnAlertClicked>(view.Get()));
    auto& sentence = *view->alert->label;
    auto look = sentence.GetLook();
    look.fontSize = Style::CaptionSize;
    look.horizontalOverflow = engine::HorizontalOverflow::Wrap;
    sentence.SetLook(look);
    sentence.GetGameObject().SetActive(hasSentence);
    auto row = hasSentence ? whole.Row({.spacing = Style::Tight, .packing = 0.5f}) : whole;
    view->time_ = row.Label(TextLook::Body);
    row.Part("Margin", {.width = Style::Small});
    row.Symbol(Icon::FastForward);
    for (auto& step : Steps) view->buttons_.push_back(view->AddButton(row, step.span));
    return view;
}

Ref<TankTimeView::StepButton> TankTimeView::AddButton(const Box& at, TimeSpanKind span) {
    auto button = at.Action({});
    auto& object = button->GetGameObject();
    object.GetComponent<engine::Stack>()->left = object.GetComponent<engine::Stack>()->right = hasSentence_ ? Style::Small : Style::Tight;
    auto step = object.AddComponent<StepButton>();
    step->owner = this;
    step->span = span;
    step->button = button;
    button->onClick.Add(Bind<&StepButton::OnClick>(step.Get()));
    return step;
}

void TankTimeView::Follow(const Ref<ITank>& tank) {
    tank_ = tank;
    if (!tank) return;
    trouble_ = {};
    alert->GetGameObject().SetActive(false);
    for (std::size_t i = 0; i < buttons_.size(); ++i) {
        buttons_[i]->button->label->Show(LocalizedText::Create(Steps[i].captionKey, Context()));
        buttons_[i]->hoverText = LocalizedText::Create(Steps[i].hintKey, Context());
    }
    Show(*tank);
}

void TankTimeView::Advance(TimeSpanKind span) {
    if (auto tank = tank_.Lock()) tank->GetEquipment().RunSteps(span, 1);
}

/// What plants lack is explained by the nutrient itself, not by their growth.
static ParameterKind ExplanationOf(ParameterKind cause) {
    switch (cause) {
        case ParameterKind::CarbonDioxideSufficiency: return ParameterKind::CarbonDioxide;
        case ParameterKind::NitrateSufficiency: return ParameterKind::Nitrate;
        default: return cause;
    }
}

void TankTimeView::OnAlertClicked() {
    auto tank = tank_.Lock();
    if (!tank) return;
    auto& actions = *Context().Resolve<UiService>().actions;
    if (trouble_.ComesFromFilter()) {
        actions.Run(ItemAction::Filters);
    } else if (!trouble_.ComesFromWater()) {
        actions.Run(ItemAction::Inhabitants);
    } else if (explain) {
        explain(ExplanationOf(trouble_.cause));
    } else {
        Context().Resolve<UiManager>().Open(New<WaterParameterRequest>(tank, ParameterPage::Guide, ExplanationOf(trouble_.cause)));
    }
}

// Time moves on without a notification, and so does the care for a filter.
void TankTimeView::Update() {
    constexpr double CheckSeconds = 0.5;
    auto tank = tank_.Lock();
    if (tank && (tank->GetEquipment().Now() != shown_ || ProgramTime() - shownAt_ > CheckSeconds)) Show(*tank);
}

void TankTimeView::Show(const ITank& tank) {
    auto& now = tank.GetEquipment().Now();
    if (now != shown_ || !time_->Shown()) time_->Show(GameTimeText(now, Context()));
    shown_ = now;
    shownAt_ = ProgramTime();
    ShowTrouble(tank);
}

/// Long ones have two lines.
void TankTimeView::ShowSentence(const Text& sentence) const {
    constexpr float MaxWidth = 560;
    auto& label = *alert->label;
    label.Show(sentence);
    label.GetGameObject().GetComponent<engine::LayoutElement>()->preferred.x = std::min(MaxWidth, label.PreferredSize(0).x + 1);
    engine::Stack::MarkLayoutChanged(label.GetGameObject());
}

void TankTimeView::ShowTrouble(const ITank& tank) {
    const auto worst = TankTrouble::WorstOf(tank);
    if (worst == trouble_) return;
    trouble_ = worst;
    const bool isWrong = worst.kind != TankTrouble::Kind::None;
    alert->GetGameObject().SetActive(isWrong);
    if (!isWrong) return;

    const bool isRecovery = worst.kind == TankTrouble::Kind::Recovery;
    alertSign_->SetText(TextOf(isRecovery ? Icon::Heart : worst.IsSerious() ? Icon::Warning : Icon::Alert));
    alertSign_->SetColor(isRecovery ? Style::Accent : worst.IsSerious() ? Style::Danger : Style::Warning);
    const auto sentence = worst.Describe(tank);
    const auto hint = LocalizedText::Create("Trouble.ClickHint", Context());
    if (hasSentence_) ShowSentence(sentence);
    alertHint_->hoverText = hasSentence_ ? hint : Lines::Create(sentence, hint);
}

}
