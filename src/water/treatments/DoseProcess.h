#pragma once
#include "water/processes/TimedProcess.h"
#include "water/treatments/Dose.h"
#include <optional>

namespace game {

/// The constants of one substance that can be dosed.
struct DoseFacts {
    static constexpr std::size_t MaxEffects = 4;

    /// The change that one unit of the dose makes to one parameter.
    struct Effect {
        ParameterKind parameter = ParameterKind::None;
        double perUnit = 0;
    };
    /// The dose moves the pH toward this value and stops there.
    struct PhLimit {
        double value = 0;
        bool fades = true;   ///< whether the effect weakens as the pH approaches the limit
    };

    TreatmentKind kind{};
    SourceKind source{};
    Effect effects[MaxEffects];       ///< unused entries come last and have no parameter
    std::optional<PhLimit> phLimit;   ///< required if an effect changes the pH
    /// Corrects the changes of a step for the current state of the water; may be null.
    void (*adjust)(const WaterBody& water, std::span<ParameterChange> changes) = nullptr;

    /// Returns the used entries of `effects`.
    constexpr std::span<const Effect> Effects() const {
        std::size_t count = 0;
        while (count < MaxEffects && effects[count].parameter != ParameterKind::None) ++count;
        return {effects, count};
    }
    /// Returns the source, switch and outputs of the process that doses this substance.
    const ProcessFacts& Process() const;
    /// Returns the fraction of the pH effect that applies at the given pH, 0 to 1.
    double PhResponse(double ph) const;
};

/// Every substance that can be dosed.
std::span<const DoseFacts> AllDoses();
/// Returns null if the kind can't be dosed.
const DoseFacts* FindDose(TreatmentKind kind);

/// Spreads an amount of a substance evenly over some hours.
class DoseProcess final : public TimedProcess {
public:
    /// `amount` is per litre, in the unit of the dose's main parameter.
    DoseProcess(const DoseFacts& dose, double amount, const ProcessPeriod& period, IProcessMonitor* monitor)
        : TimedProcess(dose.Process(), period, monitor), dose_(dose), effects_(dose.Effects()), amount_(amount) {}

private:
    void BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) override;

    const DoseFacts& dose_;
    std::span<const DoseFacts::Effect> effects_;
    double amount_;
    std::optional<double> perHour_;   ///< for the whole volume; fixed in the first step, and at the start of each period
};

/// Adds a dose process to the water and returns it. Returns null and adds nothing if the duration is under a second, the amount
/// isn't finite, or the kind can't be dosed. A dose that is resumed after `elapsedHours` adds only the rest of its first period.
Ref<DoseProcess> StartDose(WaterBody& water, const Dose& dose, Repetition repetition, IProcessMonitor* monitor, double elapsedHours = 0);

}
