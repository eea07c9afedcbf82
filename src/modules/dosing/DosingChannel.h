#pragma once
#include "base/FunctionRef.h"
#include "modules/dosing/TreatmentData.h"
#include "modules/schedule/ScheduledItem.h"
#include "persistence/streams/StoredObject.h"
#include "water/treatments/Dose.h"

namespace game {

/// The file versions in which dosing units and their channels had no switches.
inline constexpr VersionRange VersionsWithoutDosingSwitches{10, 11};

/// The saved form of a dosing channel.
struct DosingChannelSnapshot : StoredObject<DosingChannelSnapshot> {
    static constexpr FailureCode Failure = FailureCode::DosingUnit;

    TypedValue treatment = TypedValue::DefaultOf(IdentityKind::Treatment);
    bool isDaily = false;
    double amount = 0;
    double duration = 0;
    double elapsed = 0;
    bool isEnabled = true;

    bool operator==(const DosingChannelSnapshot&) const = default;

    static void Fields(auto& stream, auto& channel) {
        stream.Fields(channel.treatment, channel.isDaily, Finite(channel.amount), Finite(channel.duration), Finite(channel.elapsed),
                      MissingIn{VersionsWithoutDosingSwitches, channel.isEnabled});
    }
};

/// One channel of a dosing unit: it spreads an amount of a treatment over its duration, once or again and again.
class DosingChannel final : public ScheduledItem {
public:
    /// Creates a channel that doses 1 every day, or nothing if the treatment is Empty.
    explicit DosingChannel(Ref<TreatmentLink> treatment);
    DosingChannel(Ref<TreatmentLink> treatment, const DosingChannelSnapshot& saved);

    const Ref<TreatmentLink>& GetTreatment() const { return treatment_; }
    TreatmentKind Kind() const { return treatment_->GetOrCreate()->kind; }
    bool IsFree() const { return Kind() == TreatmentKind::Empty; }

    /// The amount of one period: per litre, in the unit of the treatment's main parameter.
    double GetAmount() const { return amount_.Value(); }
    /// A daily dose starts again when its duration is over, and is described by its effect per day.
    bool IsDaily() const { return daily_.Value(); }
    IObservableProperty<double>& ObservableAmount() { return amount_; }
    IObservableProperty<bool>& ObservableDaily() { return daily_; }
    Dose GetDose() const { return {Kind(), GetAmount(), GetDuration()}; }

    // Each of these restarts the dose. A number that isn't finite is refused with false.
    bool SetAmount(double amount);
    bool SetDuration(double hours);
    void SetDaily(bool isDaily);

    /// Returns 0 for a duration of 0.
    double ElapsedFraction() const { return GetDuration() == 0 ? 0 : GetElapsed() / GetDuration(); }
    double RemainingAmount() const { return GetAmount() - ElapsedFraction() * GetAmount(); }
    double RemainingHours() const { return GetDuration() - ElapsedFraction() * GetDuration(); }

    DosingChannelSnapshot ToSnapshot() const;
    /// Returns a text for the log.
    std::string ToString() const;

private:
    Ref<TimedProcess> StartProcess(WaterBody& water, IProcessMonitor& monitor) const override;
    void RestartWith(FunctionRef<void()> change);

    Ref<TreatmentLink> treatment_;
    ObservableValue<double> amount_;
    ObservableValue<bool> daily_;
};

}
