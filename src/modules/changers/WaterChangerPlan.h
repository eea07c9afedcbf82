#pragma once
#include "base/ObservableList.h"
#include "modules/changers/WaterRecipeData.h"
#include "modules/schedule/ScheduledItem.h"
#include "persistence/streams/StoredObject.h"
#include "records/money/StatusValue.h"

namespace game {

/// The file versions in which water changers and their plans had no switches.
inline constexpr VersionRange VersionsWithoutChangerSwitches{10, 11};

/// The saved form of a plan.
struct WaterChangerPlanSnapshot : StoredObject<WaterChangerPlanSnapshot> {
    static constexpr FailureCode Failure = FailureCode::WaterChanger;
    static constexpr std::int32_t MaxParameters = 256;

    TypedValue recipe = TypedValue::DefaultOf(IdentityKind::WaterRecipe);
    double referenceAmount = 0;
    double portion = 0;
    double duration = std::numeric_limits<double>::max();
    double elapsed = 0;
    bool isEnabled = true;
    std::vector<float> parameters;

    bool operator==(const WaterChangerPlanSnapshot&) const = default;

    static void Fields(auto& stream, auto& plan) {
        stream.Fields(plan.recipe, Finite(plan.referenceAmount), Finite(plan.portion), Finite(plan.duration), Finite(plan.elapsed),
                      MissingIn{VersionsWithoutChangerSwitches, plan.isEnabled}, FiniteArray(plan.parameters, MaxParameters));
    }
};

/// Replaces a portion of the tank's water at the start of each period. With a duration of 0 it does so once, and is then taken out.
class WaterChangerPlan final : public ScheduledItem {
public:
    /// Creates a plan that changes a tenth of `referenceAmount` every week.
    WaterChangerPlan(Ref<WaterRecipeLink> recipe, double referenceAmount);
    /// Parameters that were not saved get their initial values.
    WaterChangerPlan(Ref<WaterRecipeLink> recipe, const WaterChangerPlanSnapshot& saved);

    ServiceContainer& Context() const { return recipe_->Context(); }
    const Ref<WaterRecipeLink>& GetRecipe() const { return recipe_; }
    WaterRecipeKind Kind() const { return recipe_->GetOrCreate()->kind; }
    /// The litres that the plan was made for: the largest portion that the player can choose.
    double ReferenceAmount() const { return referenceAmount_; }

    /// The litres of one change.
    double GetPortion() const { return portion_.Value(); }
    IObservableProperty<double>& ObservablePortion() { return portion_; }
    /// Returns the hours until the next change; 0 before the first one.
    double Remaining() const { return GetElapsed() == 0 ? 0 : GetDuration() - GetElapsed(); }

    // Both keep the progress, except that it is cut to a shorter duration. A number that isn't finite is refused with false.
    bool SetPortion(double litres);
    bool SetDuration(double hours);

    /// One value for each of the recipe's parameters. Changing them is free.
    const ObservableList<float>& Parameters() const { return parameters_; }
    /// An index that the recipe doesn't have is reported, and returns Failed.
    StatusValue<float> CheckParameter(float value, int index) const;
    ValueStatus SetParameter(float value, int index);

    WaterChangerPlanSnapshot ToSnapshot() const;
    /// Returns a text for the log.
    std::string ToString() const;

private:
    WaterRecipeFacts Facts() const { return recipe_->GetOrCreate()->Facts(); }
    Ref<TimedProcess> StartProcess(WaterBody& water, IProcessMonitor& monitor) const override;
    /// Not 0, which means a plan that has never run.
    double ElapsedAtRepeat() const override { return std::numeric_limits<double>::denorm_min(); }
    void AddMissingParameters();

    Ref<WaterRecipeLink> recipe_;
    double referenceAmount_;
    ObservableValue<double> portion_;
    ObservableList<float> parameters_;
};

/// What players may enter for a plan. Both ranges are None for an unknown kind of recipe.
namespace WaterChangerLimits {
/// In hours.
DoubleRange PeriodRange(WaterRecipeKind kind);
/// In litres.
DoubleRange AmountRange(const WaterChangerPlan& plan);
}

}
