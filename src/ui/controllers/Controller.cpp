#include "ui/controllers/Controller.h"
#include "api/CameraCommand.h"
#include "ui/picking/PickPlace.h"

namespace game {

bool Controller::RequireTank(const DialogOptions& options, const ITank* tank) const {
    if (tank && IsInGame(*tank)) return true;
    ReportKey(options, TankKeys::NoneChosen);
    return false;
}

void Controller::ReportNoRecord(const DialogOptions& options) const { ReportKey(options, CommonKeys::NothingChosen); }

void Controller::ReportKey(const DialogOptions& options, std::string_view key) const {
    dialogs_.ShowOutcome(options, LocalizedText::Create(key, context_));
}

CommandStatus Controller::ReportRefusal(const DialogOptions& options, CommandStatus status) const {
    if (status != CommandStatus::Done && status != CommandStatus::Limited) Report(options, status);
    return status;
}

}
