#include "ui/switches/ViewSwitches.h"
#include "api/IGameState.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"

namespace game {

template <class Value> SwitchCheck ViewSwitch<Value>::TrySet(Value value, IGameState* game) {
    if (auto check = Check(value); check != SwitchCheck::Allowed) return check;
    Set(value);
    if (!game) return SwitchCheck::Allowed;
    if (facts_.notice && value == facts_.countedAsOn) game->GetIdentifiedRecord().GetProgress().GetJournal().TryMarkNotice(*facts_.notice);
    if (facts_.counted) (game->GetTally().*facts_.counted)(value == facts_.countedAsOn);
    return SwitchCheck::Allowed;
}

template <class Value> void ViewSwitch<Value>::Set(Value value, bool announces) {
    if (value == Get()) return;
    value_.Set(value);
    if (announces) (context_.Resolve<IGameControls>().*facts_.announce)(value);
}

template class ViewSwitch<bool>;
template class ViewSwitch<GizmoOption>;

namespace {

using Controls = IGameControls;

// clang-format off
constexpr ViewSwitchFacts<bool> TankHidden{.check = &Controls::CheckTankHidden, .announce = &Controls::AnnounceTankHidden,
                                            .counted = &ITally::OnTankHiddenChanged, .countedAsOn = true};
constexpr ViewSwitchFacts<bool> Pause      {.check = &Controls::CheckPause, .announce = &Controls::AnnouncePause};
constexpr ViewSwitchFacts<bool> FrontView  {.check = &Controls::CheckFrontView, .announce = &Controls::AnnounceFrontView,
                                            .counted = &ITally::OnFrontViewChanged, .countedAsOn = true, .notice = Notice::FrontView};
constexpr ViewSwitchFacts<GizmoOption> Gizmo{.initial = GizmoOption::Move, .check = &Controls::CheckGizmoMode, .announce = &Controls::AnnounceGizmoMode};
constexpr ViewSwitchFacts<bool> GroundEdit {.check = &Controls::CheckGroundEdit, .announce = &Controls::AnnounceGroundEdit};
constexpr ViewSwitchFacts<bool> WalkMode   {.check = &Controls::CheckWalkMode, .announce = &Controls::AnnounceWalkMode,
                                            .counted = &ITally::OnWalkModeChanged, .countedAsOn = true, .notice = Notice::Walk};
constexpr ViewSwitchFacts<bool> NightMode  {.check = &Controls::CheckNightMode, .announce = &Controls::AnnounceNightMode,
                                            .counted = &ITally::OnNightModeChanged, .countedAsOn = true};
// the tally counts how often the room was hidden
constexpr ViewSwitchFacts<bool> RoomShown  {.initial = true, .check = &Controls::CheckRoomDisplay, .announce = &Controls::AnnounceRoomDisplay,
                                            .counted = &ITally::OnRoomDisplayChanged, .countedAsOn = false};
// clang-format on

}

ViewSwitches::ViewSwitches(ServiceContainer& context)
    : tankHidden(context, TankHidden),
      pause(context, Pause),
      frontView(context, FrontView),
      gizmo(context, Gizmo),
      groundEdit(context, GroundEdit),
      walkMode(context, WalkMode),
      nightMode(context, NightMode),
      roomShown(context, RoomShown),
      context_(context) {
    frontView.Observable().SubscribeValue(Bind<&ViewSwitches::OnFrontViewChanged>(this));
    walkMode.Observable().SubscribeValue(Bind<&ViewSwitches::OnWalkModeChanged>(this));
}

void ViewSwitches::OnFrontViewChanged(const bool& isOn) {
    if (isOn) walkMode.Set(false);
}
void ViewSwitches::OnWalkModeChanged(const bool& isOn) {
    if (isOn) frontView.Set(false);
}

void ViewSwitches::SetInteractionOn(bool isOn) {
    if (isOn == isInteractionOn_) return;
    isInteractionOn_ = isOn;
    context_.Resolve<IGameControls>().AnnounceInteractionFlag(isOn);
}

void ViewSwitches::EndWatching() {
    pause.Set(false);
    walkMode.Set(false);
}

ViewOptions ViewSwitches::GetViewOptions() const {
    return {.gizmo = gizmo.Get(),
            .isGroundEditOn = groundEdit.Get(),
            .isFrontViewOn = frontView.Get(),
            .isWalkModeOn = walkMode.Get(),
            .isNightModeOn = nightMode.Get(),
            .isRoomShown = roomShown.Get(),
            .isTankHidden = tankHidden.Get(),
            .isInteractionOn = isInteractionOn_};
}

}
