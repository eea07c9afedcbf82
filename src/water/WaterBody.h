#pragma once
#include "api/kinds/TimeSpanKind.h"
#include "base/BoundedHistory.h"
#include "water/DayAccount.h"
#include "water/VesselSize.h"
#include "water/WaterCoefficients.h"
#include "water/WaterReset.h"
#include "water/inputs/WaterInputs.h"
#include "water/life/AlgaeCoverage.h"
#include "water/parameters/WaterParameter.h"
#include "water/parameters/WaterPreset.h"
#include "water/processes/WaterProcess.h"
#include <array>
#include <memory>
#include <vector>

namespace game {

/// Acts on the water in every step before the processes do: the tank's fish, plants and devices.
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
    /// The longest step that the processes see.
    static constexpr std::uint32_t StepSeconds = 60;
    static constexpr std::int64_t SecondsPerDay = DayAccount::SecondsPerDay;
    /// All parameters are measured once in so many seconds.
    static constexpr std::uint32_t SampleSeconds = 3600;

    /// The vessel outlives the water.
    WaterBody(const VesselSize& vessel, WaterType type);
    WaterBody(const WaterBody&) = delete;
    WaterBody& operator=(const WaterBody&) = delete;
    virtual ~WaterBody();

    // Time

    /// Game time in seconds; the water of a tank goes by the time of the tank.
    std::int64_t Clock() const { return clock_; }
    /// Lets game time pass. A live tick only lets the water settle; hour steps gather a day before they show in the day account.
    virtual void Advance(std::uint32_t seconds, bool isLiveTick = false, bool isHourStep = false);
    void AdvanceBySpan(TimeSpanKind kind) { Advance(SecondsOf(kind), kind == TimeSpanKind::None, kind == TimeSpanKind::HourStep); }
    /// Derives everything that follows from other values anew; no time passes.
    virtual void Refresh();
    /// After changes in the tank: water in which no time has passed yet settles for a minute first.
    void RefreshOrPrime();
    /// Begins anew what is asked for; the rest stays.
    virtual void SetUpParameters(WaterReset what, WaterType type);

    WaterBodySnapshot CreateSnapshot() const;
    /// Takes the saved values, histories and switches over; what acts on the water stays. Answers the parameters whose saved value
    /// couldn't be taken as it was: what is no number is ignored, what lies outside the limits is brought back to them.
    std::vector<ParameterKind> ApplySnapshot(const WaterBodySnapshot& snapshot);

    const DayAccount& LastDay() const { return account_; }
    /// The seconds between the samples that the parameters' histories hold.
    const BoundedHistory<std::uint32_t>& SampleLog() const { return sampleLog_; }
    std::uint32_t SecondsSinceSample() const { return secondsSinceSample_; }

    // What the water is like

    double Litres() const { return vessel_.Litres(); }
    /// Where the water meets the air, in square metres.
    float SurfaceArea() const { return vessel_.FloorArea(); }
    /// The most algae of one kind that the water can hold.
    double AlgaeCapacity() const { return vessel_.Litres() * 1000; }
    double Value(ParameterKind kind) const { return parameters_[std::size_t(kind)].Value(); }
    WaterParameter& Parameter(ParameterKind kind) { return parameters_[std::size_t(kind)]; }
    const WaterParameter& Parameter(ParameterKind kind) const { return parameters_[std::size_t(kind)]; }
    WaterFeatures& Features() { return features_; }
    const WaterFeatures& Features() const { return features_; }
    WaterCoefficients& Coefficients() { return coefficients_; }
    const WaterCoefficients& Coefficients() const { return coefficients_; }
    /// The ranges that the inhabitants prefer and tolerate; false where nobody says.
    virtual bool TryGetParameterRanges(ParameterKind, DoubleRange& /*preferred*/, DoubleRange& /*tolerated*/) const { return false; }
    /// What an hourly rate of the whole water means for a litre in a day. Nothing without water.
    double PerLitrePerDay(double hourlyRate) const;

    // What the tank gives it

    /// What lives, stands and runs in the tank, as the water feels it.
    WaterInputs& Inputs() { return inputs_; }
    const WaterInputs& Inputs() const { return inputs_; }
    void SetFlow(const WaterFlow& flow);
    /// From the light that the lamps give each litre follows what is left of it in the water.
    void SetLightPerLitre(double light);
    /// Bacteria that come along on the surface of new decorations or wall backgrounds join the colonies.
    void SettleNitrifyingBacteria(SourceGroup source, double surface);
    void SettleDenitrifyingBacteria(SourceGroup source, double surface);
    /// Takes the algae off everything but a trace.
    void CleanGlass();
    void CleanHardscapeAndPlants();

    // What acts on it

    /// From then on the water lives: gases, minerals, bacteria, algae and whatever the tank gives it do their work. Once is enough.
    void StartStandingProcesses();
    /// Throws before they were started.
    const StandingProcesses& Standing() const;
    /// Nothing happens when it is there already. The water keeps the process until it is removed.
    void AddProcess(const Ref<WaterProcess>& process);
    void RemoveProcess(WaterProcess& process);
    const std::vector<Ref<WaterProcess>>& Processes() const { return processes_; }
    /// Sources belong to the tank and remove themselves before they go.
    void AddSource(IWaterBodySource& source);
    void RemoveSource(IWaterBodySource& source);

protected:
    virtual void OnDayChanged() {}
    virtual void OnStepDone(std::uint32_t /*seconds*/) {}
    virtual void OnBeforeUpdate() {}
    void SetClock(std::int64_t seconds) { clock_ = seconds; }

private:
    void FillIn(WaterType type);
    void RunStep(const WaterStep& step);
    void SortProcesses();
    /// By the litres, which stay as they are while time passes.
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
    AlgaeCoverage algaeCoverage_;                ///< begins anew whenever values didn't come about by themselves
    std::vector<Ref<WaterProcess>> processes_;   ///< in the order of their addition
    std::vector<Ref<WaterProcess>> order_;       ///< as they step; renewed before the next step when the list changed
    std::vector<Ref<WaterProcess>> ending_;      ///< those of them that may end
    bool processesChanged_ = false;
    std::unique_ptr<StandingProcesses> standing_;
    std::vector<IWaterBodySource*> sources_;
    ChangeList changes_;
    DayAccount account_;
    BoundedHistory<std::uint32_t> sampleLog_{WaterParameter::HistoryCapacity};
    std::uint32_t secondsSinceSample_ = 0;
};

}
