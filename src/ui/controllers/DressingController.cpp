/*
 * Runs the dressing brushes and the removal of all pieces on the tank it is given. Both brushes
 * share one path: fetch the tank's dressing, act through its service, then count a success in the
 * owner's tally or report the refusal. A table of member pointers, indexed by the tool, supplies
 * what differs between them.
 */
#include "ui/controllers/DressingController.h"
#include "ui/picking/AssignRules.h"

namespace game {

// The enum value is the index: DressingTool::Clear is 1 and picks the second row. A new tool needs
// its row at the same position.
struct DressingToolFacts {
    DressingStatus (IDressingState::*check)() const;
    DressingStatus (IDressingState::*use)();
    void (ITally::*counted)(const Dressing*);
};
/// In the order of DressingTool.
static constexpr DressingToolFacts Tools[]{{&IDressingState::CheckPlant, &IDressingState::Plant, &ITally::OnDressingPlanted},
                                           {&IDressingState::CheckClear, &IDressingState::Clear, &ITally::OnDressingCleared}};

DressingStatus DressingController::Check(const ITank* tank, DressingTool tool) const {
    auto dressing = Current(tank);
    return dressing ? (dressing->GetService().*Tools[std::size_t(tool)].check)() : DressingStatus::Stopped;
}

DressingStatus DressingController::Use(const DialogOptions& options, const Ref<ITank>& tank, DressingTool tool) {
    auto dressing = Require(options, tank.Get());
    if (!dressing) return DressingStatus::Stopped;
    auto& facts = Tools[std::size_t(tool)];
    auto status = (dressing->GetService().*facts.use)();
    if (status == DressingStatus::Done) (tank->Owner()->GetTally().*facts.counted)(dressing.Get());
    else Report(options, status, DressingStatusTexts);
    return status;
}

void DressingController::ClearAll(const DialogOptions& options, const Ref<ITank>& tank) {
    auto dressing = Require(options, tank.Get());
    if (!dressing || !dressing->GetService().HasAny()) return;
    auto clear = [self = Ref(this), options, tank] {
        // The answer may come long after the question, so the dressing is looked up again instead
        // of being captured.
        auto current = self->Require(options, tank.Get());
        if (!current) return;
        auto status = current->GetService().ClearAll();
        if (status != DressingStatus::Done) self->Report(options, status, DressingStatusTexts);
    };
    if (!options.confirmFirst) return clear();
    dialogs_.AskConfirmation(LocalizedText::Create(DressingKeys::ClearQuestion, context_), clear);
}

void DressingController::Choose(const DialogOptions& options, const Ref<ITank>& tank) {
    // Asks only for a tank, where the other actions use Require to get its dressing.
    if (RequireTank(options, tank.Get())) AssignRules::Dressings.Run(dialogs_, options, {tank, tank});
}

}
