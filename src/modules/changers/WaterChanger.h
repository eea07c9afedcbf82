#pragma once
#include "modules/IDeviceService.h"
#include "modules/changers/WaterChangerData.h"
#include "records/DatedRecord.h"
#include "records/containers/AttachedItems.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/containers/SetCodes.h"
#include "records/money/PaidSetting.h"
#include "text/keys/DeviceKeys.h"

namespace game {

class IWaterChangerService : public IDeviceService {
public:
    virtual void SetEnabled(bool isEnabled) = 0;
};

/// Devices that replace some of the tank's water by a plan.
struct WaterChangerModule : SetCodes {
    using Record = class WaterChanger;
    using Data = WaterChangerData;
    using Values = WaterChangerValues;
    using Service = IWaterChangerService;
    static constexpr RecordKind Kind = RecordKind::WaterChanger;
    static constexpr IdentityKind Identity = IdentityKind::WaterChanger, Source = IdentityKind::WaterChangerModel;
    static constexpr FailureCode Failure = FailureCode::WaterChanger;
    static constexpr auto AddTexts = AddTextsOf(DeviceKeys::NoRoomForChanger, DeviceKeys::ChangerUnsuitable);

    static void Fields(auto& stream, auto& changer) {
        stream.Fields(changer.identity, changer.name, changer.source, Finite(changer.litres), Finite(changer.unused),
                      ByteCounted(changer.plans), changer.created, MissingIn{VersionsWithoutChangerSwitches, changer.enabled},
                      changer.State(stream));
    }
};

class WaterChanger final : public DatedRecord<WaterChangerModule>, public IScheduleOwner {
    ChangeStatus CheckEnabled(bool) const { return ChangeStatus::Done; }
    void ApplyEnabled(bool isEnabled) { GetService().SetEnabled(isEnabled); }

public:
    using Plan = Ref<WaterChangerPlan>;
    /// The number of plans that can be added.
    static constexpr int Capacity = 1;
    static constexpr PaidOperation EnabledChange{PricedChange::WaterChangerEnabled, &WaterChanger::CheckEnabled,
                                                 &WaterChanger::ApplyEnabled};

    /// The litres are clamped to the range for this tank. A saved plan whose recipe is unknown is reported and skipped.
    WaterChanger(const Ref<IGameState>& owner, const Seed& seed, const VesselSize& tank);
    WaterChangerValues GetValues() const;
    Amount Price() const override { return Amount::Zero; }

    bool IsEnabled() const override { return enabled.Get(); }
    /// The water that it holds; a new plan takes this as its reference amount.
    float GetLitres() const { return litres_.Value(); }

    const ReorderableList<Plan>& Items() const { return plans_.Items(); }
    /// Returns the recipes that a plan can be given.
    std::vector<Ref<WaterRecipeLink>> GetItemChoices() const { return Links().GetAll(GetData().recipes); }
    /// Needs room, and a recipe that the changer takes. For null, checks only that there is room.
    AttachCode CanAddItem(const Plan& plan) const;
    AttachCode AddItem(const Plan& plan);
    DetachCode RemoveItem(const Plan& plan) { return plans_.Remove(plan) ? DetachCode::Done : DetachCode::NotFound; }
    /// Puts a new plan for the recipe in the place of `old`, with the same reference amount. The recipe is not checked.
    DetachCode ReplaceItem(const Plan& old, const Ref<WaterRecipeLink>& recipe);
    /// Replaces all plans, without checks.
    void SetItems(const std::vector<Plan>& plans) { plans_.SetAll(plans); }

    /// Returns a text for the log, with a line for each plan.
    std::string ToString() const;

    PaidSetting<EnabledChange> enabled;

private:
    void OnItemFinished(ScheduledItem& item) override { RemoveItem(&dynamic_cast<WaterChangerPlan&>(item)); }
    ModuleLinks& Links() const { return Context().Resolve<ModuleLinks>(); }

    ObservableValue<float> litres_;
    AttachedItems<WaterChanger, WaterChangerPlan> plans_{*this};
};

using WaterChangerSnapshot = RecordSnapshot<WaterChangerModule>;
using WaterChangerSet = KeyedRecordSet<WaterChangerModule>;

}
