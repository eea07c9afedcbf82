#pragma once
#include "api/kinds/ParameterKind.h"
#include "modules/filters/WaterFilter.h"
#include "tank/time/TankEquipment.h"
#include "ui/controllers/Controller.h"

namespace game {

class WaterChanger;
class WaterChangerPlan;

/// Cleaning the tank and its filters, and changing its water. Each runs as an operation that the player sees; `done` is called only after
/// success.
class CareController final : public Controller {
public:
    using Controller::Controller;

    // In the tank that the player is looking at
    void CleanGlass(const Action& done = {});
    void CleanHardscapeAndPlants(const Action& done = {});

    void CleanFilter(const Ref<WaterFilter>& filter, const Action& done = {});
    void CleanMedium(const Ref<WaterFilter>& filter, const Ref<FilterMedium>& medium, const Action& done = {});
    /// Replaces the medium by a new one of its kind.
    void RenewMedium(const Ref<WaterFilter>& filter, const Ref<FilterMedium>& medium, const Action& done = {});

    /// Lets a plan change the water now, also if it or its changer is switched off. Does nothing while that runs already.
    void ChangeWater(const Ref<ITank>& tank, const Ref<WaterChanger>& changer, const Ref<WaterChangerPlan>& plan);

private:
    /// Returns null, and tells the player to choose a tank, if there is none.
    Ref<ITank> RequireShownTank() const;
    using AlgaeRemoval = TankEquipment::AdvanceResult (TankEquipment::*)();
    /// Tells the player whether there were any, by these coverages.
    void RemoveAlgae(AlgaeRemoval remove, std::initializer_list<ParameterKind> coverages, const Action& done);
    void Run(std::function<AttachCode()> care, const Action& done);

    bool isChangingWater_ = false;
};

}
