#pragma once
#include "api/kinds/TimeSpanKind.h"
#include "api/kinds/WaterPreset.h"
#include "base/BoundedHistory.h"
#include "water/AdvanceMode.h"
#include "water/DailyChanges.h"
#include "water/VesselSize.h"
#include "water/WaterCoefficients.h"
#include "water/WaterReset.h"
#include "water/inputs/WaterInputs.h"
#include "water/life/AlgaeCoverage.h"
#include "water/parameters/WaterParameter.h"
#include "water/processes/WaterProcess.h"
#include <array>
#include <memory>
#include <vector>

namespace game {

/// Acts on the water in every step, before the processes run: the tank's fish, plants and devices.
class IWaterBodySource {
public:
    virtual void Step(WaterBody& water, std::uint32_t seconds) = 0;
    virtual void Refresh(WaterBody& water) = 0;

protected:
    ~IWaterBodySource() = default;
};

class StandingProcesses;
struct WaterBodySnapshot;

/// One body of water: its parameters, and the processes that change them while game time passes.
class WaterBody {
public:
    /// The maximum length of one step.
    static constexpr std::uint32_t StepSeconds = 60;
    static constexpr std::int64_t SecondsPerDay = DailyChanges::SecondsPerDay;
    /// The interval at which all parameters are sampled into their histories.
    static constexpr std::uint32_t SampleSeconds = 3600;

    /// The vessel must outlive the water body.
    WaterBody(const VesselSize& vessel, WaterType type);
    WaterBody(const WaterBody&) = delete;
    WaterBody& operator=(const WaterBody&) = delete;
    virtual ~WaterBody();

    // Time

    /// Game time in seconds. A tank's water uses the tank's clock.
    std::int64_t Clock() const { return clock_; }
    /// Simulates the given time in steps of at most `StepSeconds`. Zero seconds run one step of length 0.
    virtual void Advance(std::uint32_t seconds, AdvanceMode mode = AdvanceMode::Normal);
    void AdvanceBySpan(TimeSpanKind kind) { Advance(SecondsOf(kind), AdvanceModeOf(kind)); }
    /// Recomputes all derived values without advancing the clock.
    virtual void Refresh();
    /// Call after the tank changed. Refreshes, or runs a live tick if the water has not advanced since it was set up.
    void RefreshOrPrime();
    /// Resets the parts named in `what` and keeps the rest.
    virtual void SetUpParameters(WaterReset what, WaterType type);

    WaterBodySnapshot CreateSnapshot() const;
    /// Restores the saved values, histories and switches; processes and sources are kept. A value that is NaN or infinite is ignored,
    /// and one outside its limits is clamped. Returns the parameters whose saved value was ignored or clamped.
    std::vector<ParameterKind> ApplySnapshot(const WaterBodySnapshot& snapshot);

    const DailyChanges& LastDay() const { return dailyChanges_; }
    /// The seconds between the samples in the parameters' histories.
    const BoundedHistory<std::uint32_t>& SampleLog() const { return sampleLog_; }
    std::uint32_t SecondsSinceSample() const { return secondsSinceSample_; }

    // State

    const VesselSize& Vessel() const { return vessel_; }
    double Litres() const { return vessel_.Litres(); }
    /// The area of the water's surface, in square metres.
    float SurfaceArea() const { return vessel_.FloorArea(); }
    /// The maximum amount of each kind of algae.
    double AlgaeCapacity() const { return vessel_.Litres() * 1000; }
    double Value(ParameterKind kind) const { return parameters_[std::size_t(kind)].Value(); }
    WaterParameter& Parameter(ParameterKind kind) { return parameters_[std::size_t(kind)]; }
    const WaterParameter& Parameter(ParameterKind kind) const { return parameters_[std::size_t(kind)]; }
    WaterFeatures& Features() { return features_; }
    const WaterFeatures& Features() const { return features_; }
    WaterCoefficients& Coefficients() { return coefficients_; }
    const WaterCoefficients& Coefficients() const { return coefficients_; }
    /// Gets the ranges that the inhabitants prefer and tolerate. Returns false if they have no requirement for the parameter.
    virtual bool TryGetParameterRanges(ParameterKind, DoubleRange& /*preferred*/, DoubleRange& /*tolerated*/) const { return false; }
    /// Converts an hourly amount for the whole volume to an amount per litre and day. Returns 0 if there is no water.
    double PerLitrePerDay(double hourlyRate) const;

    // Inputs from the tank

    /// The tank's inhabitants, surfaces and devices, as the processes read them.
    WaterInputs& Inputs() { return inputs_; }
    const WaterInputs& Inputs() const { return inputs_; }
    void SetFlow(const WaterFlow& flow);
    /// Sets the total light, and the light that remains after waste, tannin and algae have dimmed it. Ignores a value that isn't finite.
    void SetLightPerLitre(double light);
    /// Adds the bacteria that new decorations or wall backgrounds carry on their surface to the colonies.
    void SettleNitrifyingBacteria(SourceGroup source, double surface);
    void SettleDenitrifyingBacteria(SourceGroup source, double surface);
    /// Resets the algae of these sites to the minimum amount of 1.
    void CleanGlass();
    void CleanHardscapeAndPlants();

    // Processes and sources

    /// Starts the permanent processes. Calling it again does nothing.
    void StartStandingProcesses();
    /// Throws `InvalidOperationError` if the standing processes have not been started.
    const StandingProcesses& Standing() const;
    /// Keeps a reference until the process is removed. Adding it again does nothing.
    void AddProcess(const Ref<WaterProcess>& process);
    void RemoveProcess(WaterProcess& process);
    const std::vector<Ref<WaterProcess>>& Processes() const { return processes_; }
    /// The source is not owned and must remove itself before it is destroyed.
    void AddSource(IWaterBodySource& source);
    void RemoveSource(IWaterBodySource& source);

protected:
    virtual void OnDayChanged() {}
    virtual void OnStepDone(std::uint32_t /*seconds*/) {}
    virtual void OnBeforeUpdate() {}
    void SetClock(std::int64_t seconds) { clock_ = seconds; }

private:
    void ResetParameters(WaterType type);
    void RunStep(const WaterStep& step);
    void SortProcesses();
    /// Sets the algae's upper limits from the current volume, which is constant during an advance.
    void LimitAlgae();
    void UpdateHardness();
    void UpdateDerived();
    void Clean(AlgaeSite site);
    void TakeSample(std::uint32_t seconds);

    const VesselSize& vessel_;
    std::int64_t clock_ = 0;
    bool hasAdvanced_ = false;   ///< since the parameters were set up
    std::array<WaterParameter, ParameterKindCount> parameters_;
    WaterFeatures features_;
    WaterCoefficients coefficients_;
    WaterInputs inputs_;
    AlgaeCoverage algaeCoverage_;                ///< caches its inputs; reset whenever parameters are set outside a step
    std::vector<Ref<WaterProcess>> processes_;   ///< in the order they were added
    std::vector<Ref<WaterProcess>> order_;       ///< sorted by priority; rebuilt before the next step when `processes_` changed
    std::vector<Ref<WaterProcess>> ending_;      ///< the processes of `order_` that can end
    bool processesChanged_ = false;
    std::unique_ptr<StandingProcesses> standing_;
    std::vector<IWaterBodySource*> sources_;
    ChangeList changes_;
    DailyChanges dailyChanges_;
    BoundedHistory<std::uint32_t> sampleLog_{WaterParameter::HistoryCapacity};
    std::uint32_t secondsSinceSample_ = 0;
};

}
