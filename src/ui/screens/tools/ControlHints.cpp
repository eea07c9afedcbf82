#include "ui/screens/tools/ControlHints.h"
#include "api/IGameOptions.h"
#include "api/IGameState.h"
#include "core/texts/LocalizedText.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/controllers/WatchingController.h"
#include "ui/input/KeyboardInput.h"
#include "ui/panels/PopupLayer.h"
#include "ui/screens/tools/Tools.h"

namespace game {

namespace {

using Hints = std::vector<ControlHint>;

// What several modes share
constexpr ControlHint MoveCamera{MouseSign::LeftButton, "Control.MoveCamera"};
constexpr ControlHint TurnCamera{MouseSign::RightButton, "Control.TurnCamera"};
constexpr ControlHint Zoom{MouseSign::Wheel, "Control.Zoom"};
constexpr ControlHint ToggleTank{KeyHintAction::ToggleTank, "Control.ToggleTank"};
constexpr ControlHint UseBrush{MouseSign::LeftButton, "Control.UseBrush"};
constexpr ControlHint UseBrushReversed{MouseSign::RightButton, "Control.UseBrushReversed"};
constexpr ControlHint ReverseBrush{KeyGroup::Shift, "Control.ReverseBrush"};
constexpr ControlHint BackToList{KeyHintAction::Back, "Control.BackToList"};

void Add(Hints& hints, std::initializer_list<ControlHint> more) { hints.insert(hints.end(), more); }

Hints HomeHints(const UiService& ui) {
    Hints hints{MoveCamera};
    if (!ui.switches->frontView.Get()) hints.push_back(TurnCamera);
    Add(hints, {Zoom, ToggleTank, {KeyHintAction::Feed, "Control.Feed"}, {KeyHintAction::Knock, "Control.Knock"}});
    return hints;
}

Hints PlainHints(const UiService&) { return {MoveCamera, TurnCamera, Zoom, ToggleTank}; }

Hints DressingHints(const UiService&) { return {UseBrush, UseBrushReversed, Zoom, ToggleTank, ReverseBrush}; }
Hints GroundHints(const UiService& ui) { return ui.ground->GetBrush().isInUse ? DressingHints(ui) : PlainHints(ui); }

Hints DecorationHints(const UiService& ui) {
    const auto selected = ui.decorations->Selected().Value();
    Hints hints{selected ? ControlHint{MouseSign::LeftButton, "Control.MoveCameraOrDecoration"} : MoveCamera,
                TurnCamera,
                Zoom,
                ToggleTank,
                {KeyHintAction::NextDecoration, "Control.NextDecoration"},
                {KeyHintAction::PreviousDecoration, "Control.PreviousDecoration"}};
    if (!selected) {
        hints.push_back({MouseSign::LeftButton, "Control.SelectDecoration"});
        return hints;
    }
    const bool canMove = KeyboardInput::IsOffered(GizmoOption::Move, selected.Get());
    if (canMove) Add(hints, {{KeyGroup::DecorationMovement, "Control.StepDecoration"}, {KeyGroup::Shift, "Control.ReverseDecorationStep"}});
    if (canMove && KeyboardInput::IsOffered(GizmoOption::Turn, selected.Get()))
        hints.push_back({KeyHintAction::MoveOrTurn, "Control.MoveOrTurn"});
    Add(hints, {{KeyGroup::DecorationDeletion, "Control.RemoveDecoration"}, BackToList});
    return hints;
}

Hints FishHints(const UiService& ui) {
    Hints hints{
        {MouseSign::LeftButton, "Control.MoveCameraAmongFish"}, TurnCamera, Zoom, ToggleTank, {KeyHintAction::NextFish, "Control.NextFish"},
        {KeyHintAction::PreviousFish, "Control.PreviousFish"}};
    if (ui.fish->Selected().Value()) Add(hints, {{KeyGroup::FishDeletion, "Control.RemoveFish"}, BackToList});
    else hints.push_back({MouseSign::LeftButton, "Control.SelectFish"});
    return hints;
}

Hints LightingHints(const UiService&) {
    return {MoveCamera,
            TurnCamera,
            Zoom,
            ToggleTank,
            {KeyHintAction::NextLamp, "Control.NextLamp"},
            {KeyHintAction::PreviousLamp, "Control.PreviousLamp"}};
}

Hints WatchingHints(const UiService& ui) {
    if (ui.switches->walkMode.Get())
        return {TurnCamera, Zoom, ToggleTank, {KeyGroup::WalkMovement, "Control.Walk"}, {KeyGroup::Shift, "Control.ReverseWalk"}};
    Hints hints{MoveCamera};
    if (!ui.switches->frontView.Get()) hints.push_back(TurnCamera);
    Add(hints, {Zoom, ToggleTank});
    if (ui.switches->roomShown.Get() && ui.watching->HasOtherPlaces(ui.GetTank()))
        Add(hints, {{KeyHintAction::NextPlace, "Control.NextPlace"}, {KeyHintAction::PreviousPlace, "Control.PreviousPlace"}});
    return hints;
}

Hints DiveHints(const UiService& ui) {
    Hints hints{TurnCamera, {KeyGroup::SwimMovement, "Control.Swim"}, {KeyGroup::Shift, "Control.ReverseSwim"}};
    if (UiModes::FindsFish(ui.modes->Get()))
        Add(hints, {{MouseSign::LeftButton, "Control.Observe"}, {KeyHintAction::Observe, "Control.Observe"}});
    return hints;
}
/// Without swimming, at home or while watching.
Hints DiveRestHints(const UiService&) { return {TurnCamera}; }

bool IsDiveRest(UiMode mode) {
    const auto role = UiModes::RoleOf(mode);
    return UiModes::IsDive(mode) && (role == ModeRole::Home || role == ModeRole::Activity);
}
bool IsTankHome(UiMode mode) {
    return mode == UiMode::Home || mode == UiMode::StageHome || mode == UiMode::Main || mode == UiMode::StageMain;
}
bool IsWallOrRoom(UiMode mode) { return UiModes::Is<ModeRole::WallBackgrounds>(mode) || UiModes::Is<ModeRole::Room>(mode); }

struct ModeHints {
    bool (*isMode)(UiMode);
    Hints (*find)(const UiService& ui);
};
constexpr ModeHints Table[] = {
    {IsTankHome, HomeHints},
    {UiModes::Is<ModeRole::Ground>, GroundHints},
    {UiModes::Is<ModeRole::Decorations>, DecorationHints},
    {UiModes::Is<ModeRole::Dressing>, DressingHints},
    {UiModes::Is<ModeRole::Fish>, FishHints},
    {UiModes::Is<ModeRole::Lighting>, LightingHints},
    {IsWallOrRoom, PlainHints},
    {IsDiveRest, DiveRestHints},
    {UiModes::Is<ModeRole::Activity>, WatchingHints},
    {UiModes::IsDiveMain, DiveHints},
};

}

std::vector<ControlHint> FindControlHints(const UiService& ui) {
    const auto row = std::ranges::find_if(Table, [&](auto& facts) { return facts.isMode(ui.modes->Get()); });
    if (row == std::end(Table)) return {};
    auto hints = row->find(ui);
    auto game = ui.GetGame();
    const bool hidesTank = game && game->GetOptions().CheckKeyActions() == OptionStatus::Allowed;
    if (!hidesTank) std::erase(hints, ToggleTank);
    return hints;
}

bool Tools::HasControlHints(UiMode mode) {
    return std::ranges::any_of(Table, [&](auto& row) { return row.isMode(mode); });
}

Ref<ModePanel> ControlHintPanel::Build(const Box& at) {
    auto panel = at.Object().AddComponent<ControlHintPanel>();
    auto column = at.Column({.spacing = 2, .padding = Style::Small});
    panel->shade_ = column.Surface(Style::Dim, Style::CardRadius);   // bright sand would swallow the texts
    panel->shade_->look.isGlass = true;
    for (auto& row : panel->rows_) row = ControlHintRow::AddTo(column);
    panel->hiddenLife_ = column.Label(TextLook::Caption);
    return panel;
}

void ControlHintPanel::Follow() {
    auto selected = Ui().decorations->Selected().Value();
    Observe([view = Ui().switches, brush = Ui().ground, selected](const RowObserver& observe) {
        observe(view->frontView.Observable());
        observe(view->walkMode.Observable());
        observe(view->roomShown.Observable());
        observe(brush->viewMode);
        if (selected) observe(selected->Flag());
    });
    Refresh();
}

bool ControlHintPanel::CanTurn() const { return KeyboardInput::IsOffered(GizmoOption::Turn, Ui().decorations->Selected().Value().Get()); }

void ControlHintPanel::Update() {
    ModePanel::Update();
    // clicks go on to the tank, but what is dragged from a list, with its name above the panels, can't be dropped here
    auto popups = Ui().screens->Popups();
    shade_->raycastTarget = Ui().screens->IsBlocking() && popups && popups->Count() > 0;
    // nothing announces that a new decoration has its model and can be turned, or that a new tank stands in its room
    if (CanTurn() != couldTurn_ || WatchingController::HasOtherPlaces(Ui().GetTank()) != hadOtherPlaces_) Refresh();
}

void ControlHintPanel::Refresh() {
    couldTurn_ = CanTurn();
    hadOtherPlaces_ = WatchingController::HasOtherPlaces(Ui().GetTank());
    const auto hints = FindControlHints(Ui());
    for (std::size_t i = 0; i < MaxHints; ++i) rows_[i]->SetHint(i < hints.size() ? std::optional(hints[i]) : std::nullopt);
    hiddenLife_->GetGameObject().SetActive(UiModes::Is<ModeRole::Decorations>(Ui().modes->Get()));
    hiddenLife_->Show(LocalizedText::Create("Control.HiddenLife", Context()));
}

Ref<ModePanel> Tools::BuildControlHints(const Box& at) { return ControlHintPanel::Build(at); }

}
