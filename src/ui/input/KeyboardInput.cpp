#include "ui/input/KeyboardInput.h"
#include "api/IGameOptions.h"
#include "core/services/IAppServices.h"
#include "engine/input/InputSystem.h"
#include "engine/ui/events/EventSystem.h"
#include "modules/decorations/DecorationChecks.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "modules/room/Room.h"
#include "scenes/controls/DecorationStep.h"
#include "tank/ITank.h"
#include "tank/lighting/TankLighting.h"
#include "text/language/TextService.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/controllers/WatchingController.h"

namespace game {

using namespace engine;

namespace {

/// Returns the direction of the key that was pressed, if there is one.
std::optional<ListDirection> UseStep(KeyPresses& presses, KeyHintAction next, KeyHintAction previous) {
    if (presses.Use(next)) return ListDirection::Forward;
    if (presses.Use(previous)) return ListDirection::Backward;
    return {};
}

/// Calls `step` with the direction of each pair of keys of which one is held, and with the seconds since the last frame.
/// The first frame of a press has none, and neither has one that came after a pause.
template <class Direction, std::invocable<Direction, float> Step>
void ForEachMovement(const KeyPresses& presses, KeyGroup group, const Direction (&directions)[6], Step&& step) {
    constexpr float LongestFrame = 1;
    const auto keys = GameKeys::KeysOf(group);
    const auto passed = float(World::Current().clock.unscaledDeltaTime);
    for (std::size_t pair = 0; pair < keys.size(); pair += 2) {
        if (presses.IsFree(keys[pair]) == presses.IsFree(keys[pair + 1])) continue;
        auto held = presses.IsFree(keys[pair]) ? pair : pair + 1;
        auto direction = KeyboardInput::AnyShiftHeld() ? Opposite(directions[held]) : directions[held];
        bool isContinued = !InputSystem::Current().Key(keys[held]).WentDown() && passed >= 0 && passed <= LongestFrame;
        step(direction, isContinued ? passed : 0);
    }
}

ITally* TallyOf(const Ref<IGameState>& game) { return game ? &game->GetTally() : nullptr; }

}

KeyboardInput::KeyboardInput(UiService& ui, ServiceContainer& context) : ui_(ui), context_(context) {
    context.Resolve<IAppServices>().FrameHandlers().Add(Bind<&KeyboardInput::OnFrame>(this));
    InputSystem::Current().onLabelsChanged.Add(Bind<&KeyboardInput::OnLabelsChanged>(this));
    OnLabelsChanged();
}

void KeyboardInput::OnLabelsChanged() {
    if (auto texts = context_.Find<TextService>()) GameKeys::FollowLayout(*texts);
}

bool KeyboardInput::AnyShiftHeld() {
    return std::ranges::any_of(GameKeys::KeysOf(KeyGroup::Shift), [](KeyCode key) { return InputSystem::Current().Key(key).IsHeld(); });
}

// Which keys act

static bool IsTankMode(UiMode mode) {
    auto role = UiModes::RoleOf(mode);
    return mode <= UiMode::StageIdle && (role == ModeRole::Home || role == ModeRole::Main || role == ModeRole::Idle);
}

const KeyboardInput::ModeKeys KeyboardInput::Modes[] = {
    {&IsTankMode, &KeyboardInput::HandleTankKeys},
    {UiModes::Is<ModeRole::Ground>, &KeyboardInput::HandleGroundKeys},
    {UiModes::Is<ModeRole::Decorations>, &KeyboardInput::HandleDecorationKeys},
    {UiModes::Is<ModeRole::Fish>, &KeyboardInput::HandleFishKeys},
    {UiModes::Is<ModeRole::Lighting>, &KeyboardInput::HandleLampKeys},
    {UiModes::IsWatching, &KeyboardInput::HandleActivityKeys},
    {UiModes::IsDiveMain, &KeyboardInput::HandleDiveKeys},
};

bool KeyboardInput::KeysAct() const {
    return ui_.GetGame() && ui_.OpenScreenCount() == 0 && !ui_.screens->IsBlocking() && !EventSystem::Current().IsTyping();
}

void KeyboardInput::OnFrame() {
    presses_.Update(EventSystem::Current().IsTyping() || ui_.OpenScreenCount() > 0);
    ui_.dives->Observe(ObserveInput::Key, KeysAct() && presses_.IsFree(GameKeys::KeyFor(KeyHintAction::Observe)));
    if (!KeysAct()) return;
    const auto mode = ui_.modes->Get();
    for (auto& keys : Modes)
        if (keys.isMode(mode)) (this->*keys.handle)();
    ToggleTank();
}

// Single keys

void KeyboardInput::HandleTankKeys() {
    struct Shortcut {
        KeyHintAction action;
        CommandStatus (IGameControls::*run)();
        void (ITally::*counted)();
    };
    constexpr Shortcut Shortcuts[] = {{KeyHintAction::Knock, &IGameControls::KnockOnGlass, &ITally::OnShortcutKUsed},
                                      {KeyHintAction::Feed, &IGameControls::Feed, &ITally::OnShortcutFUsed}};
    for (auto& shortcut : Shortcuts) {
        if (!presses_.Use(shortcut.action)) continue;
        auto tank = ui_.GetTank();
        if ((context_.Resolve<IGameControls>().*shortcut.run)() != CommandStatus::Done || !tank) return;
        if (auto tally = TallyOf(tank->Owner())) (tally->*shortcut.counted)();
        return;
    }
}

void KeyboardInput::HandleGroundKeys() {
    auto& view = ui_.switches->groundEdit;
    if (presses_.Use(KeyHintAction::ToggleGroundView)) view.TrySet(!view.Get(), ui_.GetGame().Get());
}

void KeyboardInput::ToggleTank() {
    auto game = ui_.GetGame();
    if (!game || game->GetOptions().CheckKeyActions() != OptionStatus::Allowed || !presses_.Use(KeyHintAction::ToggleTank)) return;
    auto& isHidden = ui_.switches->tankHidden;
    isHidden.TrySet(!isHidden.Get(), game.Get());
}

// Stepping through records

namespace {

/// The arrow keys of an editor, and how the game counts them.
template <class Record> struct RecordSteps {
    KeyHintAction next;
    KeyHintAction previous;
    void (ITally::*nextCounted)(const Record*) = nullptr;   ///< may be missing, like the other
    void (ITally::*previousCounted)(const Record*) = nullptr;
};
constexpr RecordSteps<Fish> FishSteps{KeyHintAction::NextFish, KeyHintAction::PreviousFish, &ITally::OnNextFishSelected,
                                      &ITally::OnPreviousFishSelected};
constexpr RecordSteps<Decoration> DecorationSteps{KeyHintAction::NextDecoration, KeyHintAction::PreviousDecoration,
                                                  &ITally::OnNextDecorationSelected, &ITally::OnPreviousDecorationSelected};
constexpr RecordSteps<Lamp> LampSteps{KeyHintAction::NextLamp, KeyHintAction::PreviousLamp};
constexpr RecordSteps<Room> PlaceSteps{KeyHintAction::NextPlace, KeyHintAction::PreviousPlace, &ITally::OnNextRoomSelected,
                                       &ITally::OnPreviousRoomSelected};

template <class Record> void Count(const RecordSteps<Record>& steps, ListDirection direction, const ITank& tank, const Record* record) {
    auto counted = direction == ListDirection::Forward ? steps.nextCounted : steps.previousCounted;
    auto tally = TallyOf(tank.Owner());
    if (tally && counted) (tally->*counted)(record);
}

/// Selects the neighbour of the selected record if an arrow key was pressed. Returns whether one was.
template <class Record, class List>
bool StepThroughRecords(KeyPresses& presses, const RecordSteps<Record>& steps, RecordController<Record>& records, const ITank& tank,
                        const List& list) {
    auto direction = UseStep(presses, steps.next, steps.previous);
    if (!direction) return false;
    auto& model = tank.GetService();
    auto selected = records.Selected().Value();
    records.TrySelect(&tank,
                      *direction == ListDirection::Forward ? model.NextAllowed(list, selected) : model.PreviousAllowed(list, selected));
    Count(steps, *direction, tank, records.Selected().Value().Get());
    return true;
}

}

void KeyboardInput::HandleFishKeys() {
    auto tank = ui_.GetTank();
    if (!tank) return;
    auto& fish = *ui_.fish;
    StepThroughRecords(presses_, FishSteps, fish, *tank, tank->GetFish());
    auto selected = fish.Selected().Value();
    if (selected && presses_.Use(KeyGroup::FishDeletion)) fish.SellSelected(tank);
}

void KeyboardInput::HandleDecorationKeys() {
    auto tank = ui_.GetTank();
    if (!tank) return;
    auto& decorations = *ui_.decorations;
    bool hasStepped = StepThroughRecords(presses_, DecorationSteps, decorations, *tank, tank->GetDecorations());
    auto selected = decorations.Selected().Value();
    if (!selected) return;
    if (!hasStepped && presses_.Use(KeyHintAction::MoveOrTurn)) SwitchGizmo(*selected);
    if (presses_.Use(KeyGroup::DecorationDeletion)) decorations.Sell(Dialogs::WithoutQuestion, tank, selected);
    if (decorations.Selected().Value() == selected) MoveDecoration(*selected);
}

void KeyboardInput::HandleLampKeys() {
    auto tank = ui_.GetTank();
    if (tank) StepThroughRecords(presses_, LampSteps, *ui_.lamps, *tank, tank->GetLighting().GetLampList().Lamps());
}

void KeyboardInput::HandleActivityKeys() {
    auto tank = ui_.GetTank();
    if (!tank) return;
    auto direction = UseStep(presses_, PlaceSteps.next, PlaceSteps.previous);
    if (!direction) {
        if (ui_.switches->walkMode.Get()) MoveCamera(KeyGroup::WalkMovement, *ui_.watching, &ITally::OnWalkStepped);
        return;
    }
    if (ui_.watching->SelectPlace(tank, *direction)) Count(PlaceSteps, *direction, *tank, tank->GetRoomSlot().CurrentRecord().Get());
}

// Movements

void KeyboardInput::SwitchGizmo(const Decoration& decoration) {
    auto& gizmo = ui_.switches->gizmo;
    if (gizmo.Get() == GizmoOption::Off) return;
    auto other = gizmo.Get() == GizmoOption::Move ? GizmoOption::Turn : GizmoOption::Move;
    if (IsOffered(other, &decoration)) gizmo.TrySet(other, ui_.GetGame().Get());
}

bool KeyboardInput::IsOffered(GizmoOption gizmo, const Decoration* decoration) {
    if (!decoration || gizmo == GizmoOption::Off) return false;
    const DecorationChecks checks(*decoration);
    return (gizmo == GizmoOption::Turn ? checks.CheckAdjustable() : checks.CheckActive()) == DecorationCheck::Possible;
}

void KeyboardInput::MoveDecoration(Decoration& decoration) {
    using enum RecordStepDirection;
    constexpr RecordStepDirection Directions[] = {Back, Forward, Right, Left, Down, Up};
    ForEachMovement(presses_, KeyGroup::DecorationMovement, Directions, [&](RecordStepDirection direction, float seconds) {
        auto status = StepDecoration(decoration, {direction, seconds}, ui_.switches->gizmo.Get());
        auto tally = TallyOf(decoration.Owner());
        if (tally && status <= CommandStatus::Limited) tally->OnDecorationStepped(&decoration);
    });
}

void KeyboardInput::HandleDiveKeys() {
    auto& target = ui_.CurrentTarget().Value();
    if (target && IsDiveSite(target->Kind())) MoveCamera(KeyGroup::SwimMovement, *ui_.dives, &ITally::OnDiveStepped);
}

template <class Controller> void KeyboardInput::MoveCamera(KeyGroup keys, Controller& controller, void (ITally::*counted)()) {
    using enum StepDirection;
    constexpr StepDirection Directions[] = {Forward, Back, Left, Right, Up, Down};
    ForEachMovement(presses_, keys, Directions, [&](StepDirection direction, float seconds) {
        auto status = controller.Step(Dialogs::All, {direction, seconds});
        auto tally = TallyOf(ui_.GetGame());
        if (tally && status <= CommandStatus::Limited) (tally->*counted)();
    });
}

}
