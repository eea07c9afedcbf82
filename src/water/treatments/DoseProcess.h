#pragma once
#include "water/processes/TimedProcess.h"
#include "water/treatments/Dose.h"
#include <optional>

namespace game {

/// What distinguishes the substances that are dosed.
struct DoseFacts {
    /// Beside each of the process's outputs.
    struct Effect {
        double perUnit = 0;   ///< what a unit of the dose changes
        int precision = 1;    ///< with which the player reads it
    };
    /// The change of pH turns toward the limit and ends there.
    struct PhLimit {
        double value = 0;
        bool fades = true;   ///< it grows weaker on the way
    };

    TreatmentKind kind{};
    ProcessFacts process;
    std::array<Effect, 4> effects{};
    std::optional<PhLimit> phLimit;
    /// What depends on the water as it is.
    void (*adjust)(const WaterBody& water, std::span<ParameterChange> changes) = nullptr;

    /// The share of a change of pH that takes effect in water of some pH.
    double PhResponse(double ph) const;
};

/// Every substance that can be dosed.
std::span<const DoseFacts> AllDoses();
/// Null for what can't be dosed.
const DoseFacts* FindDose(TreatmentKind kind);

/// Spreads an amount of a substance evenly over some hours.
class DoseProcess final : public TimedProcess {
public:
    /// Each litre gets `amount`, in the unit of what the dose is named after.
    DoseProcess(const DoseFacts& dose, double amount, const ProcessPeriod& period, IProcessMonitor* monitor)
        : TimedProcess(dose.process, period, monitor), dose_(dose), amount_(amount) {}

private:
    void BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) override;

    const DoseFacts& dose_;
    double amount_;
    double perHour_ = 0;   ///< into all of the water; stays as it is when the litres change within a period
};

/// Starts to dose; a repeated dose begins anew whenever its hours are over. Nothing, and nothing happens, when the hours are no time
/// at all, or the amount is no number, or nobody knows the kind.
Ref<DoseProcess> StartDose(WaterBody& water, const Dose& dose, bool repeats, IProcessMonitor* monitor);

}
