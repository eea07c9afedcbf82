#include "ui/controllers/WallBackgroundController.h"
#include "records/catalogue/NameText.h"
#include "records/pictures/AssetSlotLoader.h"
#include "text/messages/RecordMessages.h"
#include "ui/picking/AssignRules.h"
#include "ui/picking/ImageImportRequest.h"

namespace game {

void WallBackgroundController::Choose(const DialogOptions& options, const Ref<ITank>& tank, MountClass place) {
    if (!RequireTank(options, tank.Get())) return;
    AssignRules::WallBackgrounds.Run(dialogs_, options, {tank, tank, place}, [self = Ref(this), options](const WallPlace& chosen) {
        auto wall = chosen.tank->GetWallBackgrounds().FindByMountClass(chosen.position);
        if (wall->BackgroundKind() == WallBackgroundKind::Picture) self->Edit(options, chosen.tank, chosen.position);
    });
}

void WallBackgroundController::Sell(const DialogOptions& options, const Ref<ITank>& tank, MountClass place) {
    if (!RequireTank(options, tank.Get())) return;
    auto wall = tank->GetWallBackgrounds().FindByMountClass(place);
    if (!wall) return;
    auto sell = [self = Ref(this), options, tank, wall] {
        if (!self->RequireTank(options, tank.Get())) return;
        auto result = tank->GetWallBackgrounds().Sell(wall, RecordScope::Unlocked);
        if (WallBackgroundCodes::IsFailure(result)) self->Report(options, result, WallBackgroundCodes::RemoveTexts);
    };
    if (!HasPlayersOwn(*wall)) return sell();
    const Amount refund = wall->RefundValue();
    dialogs_.ConfirmRemoval(options, RemoveQuestion(New<NameText<WallBackgroundLink>>(wall->GetLink()), context_), refund, sell);
}

void WallBackgroundController::Edit(const DialogOptions& options, const Ref<ITank>& tank, MountClass place) {
    if (!RequireTank(options, tank.Get())) return;
    auto wall = tank->GetWallBackgrounds().FindByMountClass(place);
    if (!wall || !wall->PictureSlot()) return ReportKey(options, "Tank.WallNotEditable");
    auto use = [self = Ref(this), tank, wall](const Ref<engine::Texture2D>& picture, const engine::Rect& part) {
        // the tank or its wall may be gone by now
        const bool isThere =
            self->RequireTank(AllDialogs, tank.Get()) && tank->GetWallBackgrounds().FindByMountClass(wall->GetMountClass()) == wall;
        if (!isThere) return Outcome();
        const bool isFirst = !wall->PictureSlot()->Status().HasPicture();
        auto saved = wall->PictureSlot()->CaptureAndSave(picture, part);
        if (saved && isFirst) tank->Owner()->GetTally().OnPictureWallBackgroundAdded(wall.Get());
        self->pictureChanged_.Raise();
        return saved;
    };
    const ImageSizeRule rule(tank->GetService().ImageRule(false));
    context_.Resolve<UiManager>().Open(New<ImageImportRequest>(context_, rule, use));
}

void WallBackgroundController::ChooseCoating(const DialogOptions& options, const Ref<ITank>& tank, const Ref<WallBackground>& wall) {
    if (!RequireTank(options, tank.Get())) return;
    if (!wall) return ReportNoRecord(options);
    AssignRules::WallCoatings.Run(dialogs_, options, {tank, wall});
}

bool WallBackgroundController::HasNextChoice(const WallBackground& wall, StepMode mode) const {
    return ChoiceSteps::Find(wall, ListDirection::Forward, mode).has_value();
}
bool WallBackgroundController::HasPreviousChoice(const WallBackground& wall, StepMode mode) const {
    return ChoiceSteps::Find(wall, ListDirection::Backward, mode).has_value();
}
ActionStatus WallBackgroundController::StepChoice(const DialogOptions& options, const Ref<WallBackground>& wall, ListDirection direction) {
    auto status = ChoiceSteps::Step(wall.Get(), direction);
    if (status != ActionStatus::Done) Report(options, status, ActionTexts);
    return status;
}

}
