#include "ui/controllers/DecorationController.h"
#include "ui/picking/AssignRules.h"

namespace game {

static constexpr ResultText<AdjustStatus> AdjustTexts[]{{AdjustStatus::Locked, CommonKeys::Locked}};

void DecorationController::ChooseCoating(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Decoration>& decoration) {
    if (!RequireTank(options, tank.Get())) return;
    if (!decoration) return ReportNoRecord(options);
    AssignRules::DecorationCoatings.Run(dialogs_, options, {tank, decoration});
}

PricedCode DecorationController::RunAction(const DialogOptions& options, const Ref<Decoration>& decoration) {
    if (!decoration) {
        ReportNoRecord(options);
        return PricedCode::Failed;
    }
    auto outcome = decoration->RunPaidAction();
    if (outcome.code == PricedCode::Done) decoration->SetSize(outcome.size);
    else Report(options, outcome.code, PricedTexts);
    return outcome.code;
}

AdjustStatus DecorationController::Adjust(const DialogOptions& options, const Ref<Decoration>& decoration, std::optional<float> step) {
    if (!decoration) {
        ReportNoRecord(options);
        return AdjustStatus::Refused;
    }
    auto status = Decoration::Adjustment.Run(*decoration, step);
    if (!PaidCodesOf<AdjustStatus>.IsOk(status)) Report(options, status, AdjustTexts);
    return status;
}

}
