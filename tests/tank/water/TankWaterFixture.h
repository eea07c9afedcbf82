#pragma once
#include "support/TankFixture.h"

namespace game {

/// An empty tank of fresh water whose water exists, so that it is notified of every change.
struct TankWaterFixture : TankFixture {
    static constexpr std::uint32_t Hour = 3600, Day = 24 * Hour;

    /// The height is in centimetres; each adds two litres.
    explicit TankWaterFixture(float height = 50) : tank(TankOfHeight(height)) {}
    Ref<ITank> TankOfHeight(float height) const {
        auto config = EmptyConfig();
        config.shape = TankShape(BoxDimensions{.length = 80, .width = 25, .height = height});
        return TankModel::Create(game, config);
    }

    /// Buys a record of the first catalogue entry that `matches` accepts.
    template <class M> auto Buy(auto& set, const auto& matches) {
        auto record = NewRecord<M>(*tank, FirstLink<M>(matches));
        if (int(set.Buy(record)) != 0) throw InvalidOperationError("The purchase was refused.");
        return record;
    }
    static bool IsFreshOnly(const LivingData& data) { return data.waterTypes == WaterTypes::Fresh; }
    Ref<Fish> BuyFish() { return Buy<FishModule>(tank->GetFish(), IsFreshOnly); }
    Ref<Decoration> BuyPlant() { return Buy<DecorationModule>(tank->GetDecorations(), IsFreshOnly); }
    /// Buys a canister filter and gives it a medium for bacteria.
    Ref<WaterFilter> BuyFilter() {
        auto isCanister = [](auto& model) { return model.kind == WaterFilterKindCode::CanisterFilter; };
        auto filter = Buy<WaterFilterModule>(tank->GetWaterFilters(), isCanister);
        for (auto& medium : filter->FittingMedia())
            if (medium->GetOrCreate()->kind == FilterMediumKind::SinteredGlass) filter->ReplaceEntry(filter->Entries()[0], medium);
        return filter;
    }
    Ref<Regulator> BuyRegulator(RegulatorKind kind) {
        return Buy<RegulatorModule>(tank->GetRegulators(), [&](auto& model) { return model.kind == kind; });
    }
    Ref<DosingUnit> BuyDosingUnit() {
        return Buy<DosingUnitModule>(tank->GetDosingUnits(), [](auto& model) { return model.FindTreatment(TreatmentKind::Nitrate); });
    }
    Ref<WaterChanger> BuyChanger() {
        return Buy<WaterChangerModule>(tank->GetWaterChangers(), [](auto&) { return true; });
    }

    /// Returns a channel that doses 1 mg/l of nitrate a day.
    Ref<DosingChannel> NewChannel(const DosingUnit& unit) const {
        return New<DosingChannel>(Links().Get(unit.GetData().FindTreatment(TreatmentKind::Nitrate)));
    }
    /// Returns a plan that changes a tenth of the tank's water every week.
    Ref<WaterChangerPlan> NewPlan(const WaterChanger& changer, WaterRecipeKind kind) const {
        for (auto& recipe : changer.GetItemChoices())
            if (recipe->GetOrCreate()->kind == kind) return New<WaterChangerPlan>(recipe, water.Litres());
        throw IndexError("The changer has no such recipe.");
    }

    /// Advances the water and the tank's time.
    void Pass(std::uint32_t seconds) {
        water.Advance(seconds);
        tank->GetEquipment().ConsumeSeconds(std::int32_t(seconds));
    }
    /// Returns the number of doses and water changes in the water.
    int CountTimedProcesses() const {
        return int(std::count_if(water.Processes().begin(), water.Processes().end(), [](auto& process) { return process->HasEnd(); }));
    }

    Ref<ITank> tank;
    TankWaterModel& water = tank->GetEquipment().GetWaterBody();
    const WaterInputs& inputs = water.Inputs();
};

}
