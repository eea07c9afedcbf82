#include "ui/switches/ModeSwitch.h"
#include "api/IGameControls.h"
#include "engine/scene/World.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "ui/panels/UiManager.h"
#include "ui/switches/ViewSwitches.h"

namespace game {

ModeSwitch::ModeSwitch(ServiceContainer& context, ViewSwitches& switches) : context_(context), switches_(switches) {
    mode_.SubscribeValue(Bind<&ModeSwitch::OnModeChanged>(this));
    NoteActivity();
}

void ModeSwitch::TrySet(UiMode mode, Done done) {
    auto& controls = context_.Resolve<IGameControls>();
    auto& scheduler = context_.Resolve<IActionScheduler>();
    auto answer = [done = std::move(done)](bool isAllowed) {
        if (done) done(isAllowed);
    };
    switch (controls.CheckUiMode(mode)) {
        case UiModeCheck::Allowed:
            ++request_;
            Set(mode);
            return answer(true);
        case UiModeCheck::AnnounceFirst:
            controls.AnnounceUiMode(mode);
            return scheduler.ScheduleAfter(
                [self = WeakRef<ModeSwitch>(this), mode, answer, request = ++request_] {
                    auto modes = self.Lock();
                    auto isLatest = modes && modes->request_ == request;
                    if (isLatest) modes->Set(mode);
                    answer(isLatest);
                },
                2 * engine::Time::FixedDeltaTime());
    }
    scheduler.Post([answer] { answer(false); });
}

void ModeSwitch::Set(UiMode mode, bool announces) {
    if (mode != Get()) {
        if (UiModes::IsMainBase(mode) && !UiModes::IsMainGroup(Get())) mode = remembered_;
        const bool beginsWatching = UiModes::IsWatching(mode) && !UiModes::IsWatching(Get());
        mode_.Set(mode);
        if (beginsWatching && !UiModes::IsDive(mode)) ShowWholeTank();
        if (announces) context_.Resolve<IGameControls>().AnnounceUiMode(mode);
        if (!UiModes::Is<ModeRole::Ground>(mode)) switches_.groundEdit.Set(false, announces);
    }
    if (UiModes::IsMainGroup(mode)) remembered_ = mode;
}

void ModeSwitch::ShowWholeTank() {
    if (switches_.tankHidden.Get()) switches_.tankHidden.TrySet(false, GetGame().Get());
}

void ModeSwitch::OnModeChanged(const UiMode& mode) {
    isIdling_ = false;
    constexpr std::pair<UiMode, Notice> Notices[] = {{UiMode::Main, Notice::EditingVideo},
                                                     {UiMode::Ground, Notice::GroundVideo},
                                                     {UiMode::Decorations, Notice::DecorationsVideo},
                                                     {UiMode::Dressing, Notice::DressingVideo},
                                                     {UiMode::Fish, Notice::FishVideo}};
    if (auto game = GetGame())
        for (auto [shownIn, notice] : Notices)
            if (mode == shownIn) game->GetIdentifiedRecord().GetProgress().GetJournal().TryMarkNotice(notice);
    if (UiModes::IsSubGroup(mode)) {
        switches_.frontView.Set(false);
        switches_.roomShown.Set(true);
    }
    if (!UiModes::IsWatching(mode)) switches_.EndWatching();
}

void ModeSwitch::NoteActivity() { lastActivity_ = engine::World::Current().clock.unscaledTime; }

void ModeSwitch::AdvanceWhenIdle() {
    auto& screens = context_.Resolve<UiManager>();
    const bool isBusy = screens.OpenScreenCount() > 0 || screens.IsBlocking() || switches_.keepsButtonsWhenIdle.Value();
    if (isBusy || !UiModes::Is<ModeRole::Home>(Get())) return NoteActivity();
    if (engine::World::Current().clock.unscaledTime - lastActivity_ <= IdleSeconds) return;
    NoteActivity();   // a refused step is asked for again after the next period
    BeginIdling();
}

void ModeSwitch::BeginIdling() {
    TrySet(UiModes::IdleFor(GetGame().Get()), [self = WeakRef(this)](bool isAllowed) {
        if (auto modes = self.Lock()) modes->isIdling_ = isAllowed;
    });
}

void ModeSwitch::EndIdling() {
    if (!isIdling_) return;
    isIdling_ = false;
    TrySet(UiModes::LeaveTransient(Get()));
}

}
