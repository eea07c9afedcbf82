#include "ui/controllers/WatchingController.h"
#include "scenes/tank/SceneTank.h"
#include "settings/player/IPlayerSettings.h"
#include "ui/switches/CommandGate.h"

namespace game {

CommandStatus WatchingController::Step(const DialogOptions& options, const StepCommand& step) {
    return ReportRefusal(options, camera_.walk.Try(step));
}

/// Returns null where there is no step from place to place.
static SceneTank* FindPlaces(const ITank& tank) {
    auto shown = dynamic_cast<SceneTank*>(&tank.GetService());   // without a scene there are no places
    return shown && !shown->IsRoomStepBlocked() ? shown : nullptr;
}

bool WatchingController::HasOtherPlaces(const Ref<ITank>& tank) { return tank && FindPlaces(*tank); }

bool WatchingController::SelectPlace(const Ref<ITank>& tank, ListDirection direction) {
    if (!RequireTank(AllDialogs, tank.Get())) return false;
    auto shown = FindPlaces(*tank);
    if (!shown) return false;
    if (direction == ListDirection::Forward) shown->CycleRoomViewNext();
    else shown->CycleRoomViewPrevious();
    return true;
}

IObservableProperty<StoragePath>& WatchingController::PictureFolder() const { return context_.Resolve<IPlayerSettings>().Folder(); }

void WatchingController::ChoosePictureFolder(std::function<void(bool)> done) {
    if (pictures.chooseFolder) pictures.chooseFolder(AllDialogs, std::move(done));
    else done(false);
}

}
