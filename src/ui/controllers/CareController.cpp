#include "ui/controllers/CareController.h"
#include "api/IOperationQueue.h"
#include "core/texts/LocalizedText.h"
#include "modules/changers/WaterChanger.h"
#include "state/target/TargetRef.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

Ref<ITank> CareController::RequireShownTank() const {
    auto game = modes_.GetGame();
    auto tank = game ? game->GetTarget().GetTank() : nullptr;
    return RequireTank(AllDialogs, tank.Get()) ? tank : nullptr;
}

void CareController::CleanGlass(const Action& done) {
    RemoveAlgae(&TankEquipment::CleanGlass, {ParameterKind::GlassAlgaeCoverage, ParameterKind::GlassCorallineCoverage}, done);
}
void CareController::CleanHardscapeAndPlants(const Action& done) {
    using enum ParameterKind;
    RemoveAlgae(&TankEquipment::CleanHardscapeAndPlants, {HardscapeAlgaeCoverage, HardscapeCorallineCoverage, PlantAlgaeCoverage}, done);
}

void CareController::RemoveAlgae(AlgaeRemoval remove, std::initializer_list<ParameterKind> coverages, const Action& done) {
    constexpr double LeastShown = 0.0005;   // as 0.1 %
    auto tank = RequireShownTank();
    if (!tank) return;
    auto& equipment = tank->GetEquipment();
    const bool hadAlgae = std::ranges::any_of(coverages, [&](auto kind) { return equipment.GetWaterBody().Value(kind) >= LeastShown; });
    (equipment.*remove)()->OnCompleted([=, self = Ref(this)](bool isCleaned) {
        if (!isCleaned) return;
        const auto key = hadAlgae ? "Action.AlgaeRemoved" : "Action.NoAlgae";
        self->dialogs_.ShowNotice(AllDialogs, LocalizedText::Create(key, self->context_), 2);
        if (done) done();
    });
}

void CareController::CleanFilter(const Ref<WaterFilter>& filter, const Action& done) {
    auto clean = [filter] {
        filter->MarkServiced();
        return AttachCode::Done;
    };
    Run(clean, done);
}
void CareController::CleanMedium(const Ref<WaterFilter>& filter, const Ref<FilterMedium>& medium, const Action& done) {
    Run([filter, medium] { return filter->RefreshEntry(medium); }, done);
}
void CareController::RenewMedium(const Ref<WaterFilter>& filter, const Ref<FilterMedium>& medium, const Action& done) {
    Run([filter, medium] { return filter->RenewEntry(medium); }, done);
}

void CareController::ChangeWater(const Ref<ITank>& tank, const Ref<WaterChanger>& changer, const Ref<WaterChangerPlan>& plan) {
    if (isChangingWater_ || !RequireTank(AllDialogs, tank.Get())) return;
    isChangingWater_ = true;
    const bool wasOn = changer->enabled.Get(), wasPlanOn = plan->IsEnabled();
    const double elapsed = plan->GetElapsed();
    changer->enabled.Set(true);
    plan->SetEnabled(true);
    // the next period begins, and with it a water change
    auto restartAt = [plan](double hours) {
        plan->SetElapsed(hours);
        plan->SettingsChanged().Raise();
    };
    restartAt(plan->GetDuration());

    tank->GetEquipment().RunSteps(TimeSpanKind::Second, 2)->OnCompleted([=, self = Ref(this)](bool isChanged) {
        self->isChangingWater_ = false;
        changer->enabled.Set(wasOn);
        plan->SetEnabled(wasPlanOn);
        if (!isChanged && plan->GetElapsed() == plan->GetDuration()) restartAt(elapsed);
    });
}

void CareController::Run(std::function<AttachCode()> care, const Action& done) {
    // finished first, so that its progress screen is closed before the result is shown
    auto run = [self = Ref(this), care = std::move(care), done](IQueuedOperation& operation) {
        operation.Finish();
        auto result = care();
        if (result == AttachCode::Done) {
            if (done) done();
            return;
        }
        self->context_.Resolve<IActionScheduler>().Post([self, result] { self->Report(AllDialogs, result); });
    };
    context_.Resolve<IOperationQueue>().CreateOperation({.run = run, .done = [](IQueuedOperation&) {}})->Enqueue();
}

}
