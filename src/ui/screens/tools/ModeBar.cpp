#include "ui/screens/tools/ModeBar.h"
#include "api/IGameState.h"
#include "text/messages/GameMessages.h"
#include "ui/screens/tools/ActivityWatcher.h"
#include "ui/screens/tools/Tools.h"
#include "ui/service/UiService.h"
#include "ui/switches/CommandGate.h"

namespace game {

static std::function<void(bool)> WarnIfRefused(UiService& ui, ServiceContainer& context) {
    return [&ui, &context](bool isDone) {
        if (!isDone) ui.ShowWarning(NoticeText("Action.NotNow", context));
    };
}

Ref<ModePanel> ModeBar::Build(const Box& at, const ModeBarFacts& facts) {
    auto bar = at.Object().AddComponent<ModeBar>(facts);
    auto column = at.Column({.spacing = 0});
    for (auto& sign : facts.actions) ActionButtonView::AddTo(column, facts.look)->SetEntry(bar->ActionEntry(sign));
    if (facts.opensHome) ActionButtonView::AddTo(column, facts.look)->SetEntry(bar->HomeEntry());
    if (facts.switches.empty() && !facts.bringsCameraBack && facts.step == ButtonsStep::None) return bar;

    if (!facts.actions.empty()) {
        constexpr Extent Gap{.height = Style::Tight / 2};
        column.Part("Gap", Gap);
        column.Line();
        column.Part("Gap", Gap);
    }
    auto row = column.Row({.spacing = 0});
    for (auto& sign : facts.switches) {
        bar->switches_.push_back(ActionButtonView::AddTo(row, ActionButtonLook::Icon));
        bar->switches_.back()->SetEntry(bar->SwitchEntry(sign));
    }
    if (facts.bringsCameraBack) ActionButtonView::AddTo(row, ActionButtonLook::Icon)->SetEntry(bar->CameraEntry());
    if (facts.step != ButtonsStep::None) {
        auto look = facts.step == ButtonsStep::Show ? ActionButtonLook::Row : ActionButtonLook::Icon;
        ActionButtonView::AddTo(row, look)->SetEntry(bar->StepEntry());
    }
    return bar;
}

// What the buttons show and do

ActionButton ModeBar::ActionEntry(const ActionSign& sign) {
    auto& ui = Ui();
    auto& actions = *ui.actions;
    const auto action = sign.action;
    return {.icon = sign.icon,
            .caption = actions.Caption(action),
            .title = [&actions, action](auto& target) { return target ? actions.Hint(action, *target) : nullptr; },
            .isAvailable = [action](auto& target) { return target && ItemActions::IsAvailable(action, *target); },
            .isActive = [&actions, action] { return actions.IsActive(action); },
            .invoke = [&actions, action, warn = WarnIfRefused(ui, Context())] { actions.Run(action, warn); }};
}

ActionButton ModeBar::HomeEntry() {
    return {.icon = Icon::Home,
            .caption = LocalizedText::Create("Action.Home", Context()),
            .isAvailable = [](auto&) { return true; },
            .invoke = [&ui = Ui()] { ui.OpenHome(); }};
}

ActionButton ModeBar::SwitchEntry(const ViewSign& sign) {
    auto& ui = Ui();
    auto source = New<FlagSource<ViewSwitches, ModeSwitch>>(Context(), *sign.row, ui.switches, ui.modes);
    return {.icon = sign.icon,
            .caption = source->GetDescription(),
            .isAvailable = [](auto&) { return true; },
            .isActive = [source] { return source->IsOn(); },
            .invoke = [source] { source->RequestChange(!source->IsOn(), [](bool) {}); }};
}

ActionButton ModeBar::CameraEntry() {
    return {.icon = Icon::Video,
            .caption = LocalizedText::Create("Control.BringCameraBack", Context()),
            .isAvailable = [](auto&) { return true; },
            .invoke =
                [&ui = Ui(), warn = WarnIfRefused(Ui(), Context())] {
                    ui.switches->walkMode.Set(false);   // who swims gets out first
                    warn(ui.camera->view.Try(CameraView::Front) == CommandStatus::Done);
                }};
}

ActionButton ModeBar::StepEntry() {
    const bool isShowing = facts_.step == ButtonsStep::Show;
    return {.icon = isShowing ? Icon::Eye : Icon::Frame,
            .caption = LocalizedText::Create(isShowing ? "Action.ShowButtons" : "Action.HideButtons", Context()),
            .isAvailable = [](auto&) { return true; },
            .invoke = [this] { ToggleButtons(); }};
}

void ModeBar::ToggleButtons() {
    auto& modes = *Ui().modes;
    auto game = GetGame();
    auto warn = WarnIfRefused(Ui(), Context());
    if (facts_.step == ButtonsStep::Show) return modes.TrySet(UiModes::LeaveTransient(modes.Get()), warn);
    modes.TrySet(UiModes::NextStep(modes.Get(), game.Get()), [game, warn](bool isDone) {
        if (isDone && game) game->GetTally().OnButtonsHidden();
        warn(isDone);
    });
}

// The buttons follow the mode and the target by themselves.
void ModeBar::Follow() {
    if (switches_.empty()) return;
    Observe([rows = facts_.switches, view = Ui().switches, modes = Ui().modes](const RowObserver& observe) {
        for (auto& sign : rows) sign.row->observe(*view, *modes, observe);
    });
}
void ModeBar::Refresh() {
    for (auto& view : switches_) view->Refresh();
}

// The bars

namespace {

constexpr ActionSign Edit{ItemAction::Edit, Icon::Pencil};
constexpr ActionSign View{ItemAction::View, Icon::Eye};

constexpr ActionSign FreeGameActions[] = {
    Edit,
    {ItemAction::Care, Icon::Water},
    View,
    {ItemAction::Tanks, Icon::Grid},
    {ItemAction::Breeding, Icon::HeartOutline},
    {ItemAction::Help, Icon::Help},
    {ItemAction::Options, Icon::Cog},
};
constexpr ActionSign StagedGameActions[] = {Edit, View};
constexpr ActionSign DiveActions[] = {{ItemAction::Swim, Icon::Swimmer}, View};

constexpr ActionSign EditorActions[] = {
    {ItemAction::Ground, Icon::Hills},       {ItemAction::Decorations, Icon::Leaf},
    {ItemAction::Dressing, Icon::Grains},    {ItemAction::Fish, Icon::Fish},
    {ItemAction::Lighting, Icon::Lightbulb}, {ItemAction::Walls, Icon::Picture},
    {ItemAction::Room, Icon::Sofa},          View,
};
constexpr ActionSign StageTankEditorActions[] = {{ItemAction::Decorations, Icon::Leaf}, View};

constexpr ActionSign CareActions[] = {
    {ItemAction::WaterValues, Icon::TestTube},   {ItemAction::WaterHistory, Icon::Chart}, {ItemAction::Filters, Icon::Filter},
    {ItemAction::Devices, Icon::Power},          {ItemAction::Inhabitants, Icon::Fish},   {ItemAction::CleanGlass, Icon::Broom},
    {ItemAction::CleanDecorations, Icon::Brush},
};

constexpr ViewSign ViewSigns[] = {{&FrontViewSwitch, Icon::Screen}, {&DaylightSwitch, Icon::Sun}, {&RoomSwitch, Icon::Sofa}};

constexpr ModeBarFacts FreeGameBar{
    .look = ActionButtonLook::Row, .actions = FreeGameActions, .opensHome = true, .switches = ViewSigns, .step = ButtonsStep::Hide};
constexpr ModeBarFacts StagedGameBar{
    .look = ActionButtonLook::Row, .actions = StagedGameActions, .opensHome = true, .bringsCameraBack = true, .step = ButtonsStep::Hide};
constexpr ModeBarFacts DiveBar{.look = ActionButtonLook::Row, .actions = DiveActions, .opensHome = true, .step = ButtonsStep::Hide};
constexpr ModeBarFacts EditorBar{.actions = EditorActions, .bringsCameraBack = true};
constexpr ModeBarFacts StageTankEditorBar{.actions = StageTankEditorActions, .bringsCameraBack = true};
constexpr ModeBarFacts CareBar{.look = ActionButtonLook::Row, .actions = CareActions};
constexpr ModeBarFacts IdleBar{.step = ButtonsStep::Show};

}

Ref<ModePanel> Tools::BuildFreeGameBar(const Box& at) { return ModeBar::Build(at, FreeGameBar); }
Ref<ModePanel> Tools::BuildStagedGameBar(const Box& at) { return ModeBar::Build(at, StagedGameBar); }
Ref<ModePanel> Tools::BuildDiveBar(const Box& at) { return ModeBar::Build(at, DiveBar); }
Ref<ModePanel> Tools::BuildStageTankBar(const Box& at) { return ModeBar::Build(at, StagedGameBar); }
Ref<ModePanel> Tools::BuildEditorBar(const Box& at) { return ModeBar::Build(at, EditorBar); }
Ref<ModePanel> Tools::BuildStageTankEditorBar(const Box& at) { return ModeBar::Build(at, StageTankEditorBar); }
Ref<ModePanel> Tools::BuildCareBar(const Box& at) { return ModeBar::Build(at, CareBar); }

Ref<ModePanel> Tools::BuildIdleBar(const Box& at) {
    at.Add<ActivityWatcher>();
    return ModeBar::Build(at, IdleBar);
}

}
