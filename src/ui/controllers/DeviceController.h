#pragma once
#include "tank/collections/TankRecordTypes.h"
#include "ui/controllers/Controller.h"

namespace game {

class DosingChannel;
class FilterMedium;
class WaterChangerPlan;

/// Lets the player choose what a tank's devices are, and what is in them.
class DeviceController final : public Controller {
public:
    using Controller::Controller;

    /// Opens the choice of another filter for the tank.
    void AssignWaterFilter(const DialogOptions& options, const Ref<ITank>& tank);
    /// Sells the filter with its media.
    void RemoveWaterFilter(const DialogOptions& options, const Ref<ITank>& tank, const Ref<WaterFilter>& filter);

    // Each opens the choice of what takes the place of an item in the device. Without an item the device gets another one.
    void AssignFilterMedium(const DialogOptions& options, const Ref<ITank>& tank, const Ref<WaterFilter>& filter,
                            const Ref<FilterMedium>& medium = {});
    void AssignTreatment(const DialogOptions& options, const Ref<ITank>& tank, const Ref<DosingUnit>& unit,
                         const Ref<DosingChannel>& channel = {});
    void AssignWaterRecipe(const DialogOptions& options, const Ref<ITank>& tank, const Ref<WaterChanger>& changer,
                           const Ref<WaterChangerPlan>& plan = {});

private:
    template <class Rule, class Device, class Item>
    void Assign(const Rule& rule, const DialogOptions& options, const Ref<ITank>& tank, const Ref<Device>& device, const Ref<Item>& item);
};

}
