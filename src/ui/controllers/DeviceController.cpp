#include "ui/controllers/DeviceController.h"
#include "records/catalogue/NameText.h"
#include "text/messages/RecordMessages.h"
#include "ui/picking/AssignRules.h"

namespace game {

template <class Rule, class Device, class Item>
void DeviceController::Assign(const Rule& rule, const DialogOptions& options, const Ref<ITank>& tank, const Ref<Device>& device,
                              const Ref<Item>& item) {
    if (!RequireTank(options, tank.Get())) return;
    if (!device) return ReportNoRecord(options);
    rule.Run(dialogs_, options, {tank, device, item});
}

void DeviceController::AssignWaterFilter(const DialogOptions& options, const Ref<ITank>& tank) {
    if (RequireTank(options, tank.Get())) AssignRules::WaterFilters.Run(dialogs_, options, {tank, tank});
}

void DeviceController::RemoveWaterFilter(const DialogOptions& options, const Ref<ITank>& tank, const Ref<WaterFilter>& filter) {
    if (!RequireTank(options, tank.Get())) return;
    if (!filter) return ReportNoRecord(options);
    const Amount refund = filter->RefundValue();
    const auto question = RemoveQuestion(New<NameText<WaterFilterLink>>(filter->GetLink()), context_);
    dialogs_.ConfirmRemoval(options, question, refund,
                            [self = Ref(this), options, place = WeakPlace(PickPlace<WaterFilter>{tank, filter})] {
                                auto found = place.Find();   // it may be gone by the answer
                                if (!found) return;
                                const auto result = found->tank->GetWaterFilters().Sell(found->record);
                                if (result != WaterFilterModule::RemoveResults.ok)
                                    self->Report(options, result, WaterFilterModule::RemoveTexts);
                            });
}

void DeviceController::AssignFilterMedium(const DialogOptions& options, const Ref<ITank>& tank, const Ref<WaterFilter>& filter,
                                          const Ref<FilterMedium>& medium) {
    Assign(AssignRules::FilterMedia, options, tank, filter, medium);
}

void DeviceController::AssignTreatment(const DialogOptions& options, const Ref<ITank>& tank, const Ref<DosingUnit>& unit,
                                       const Ref<DosingChannel>& channel) {
    Assign(AssignRules::Treatments, options, tank, unit, channel);
}

void DeviceController::AssignWaterRecipe(const DialogOptions& options, const Ref<ITank>& tank, const Ref<WaterChanger>& changer,
                                         const Ref<WaterChangerPlan>& plan) {
    Assign(AssignRules::WaterRecipes, options, tank, changer, plan);
}

}
