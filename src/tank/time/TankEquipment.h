#pragma once
#include "api/kinds/ReleaseMode.h"
#include "api/kinds/TimeSpanKind.h"
#include "api/kinds/WaterPreset.h"
#include "base/BigInteger.h"
#include "base/Event.h"
#include "base/FunctionRef.h"
#include "core/AsyncResult.h"
#include "persistence/streams/SaveVersion.h"
#include "tank/time/AutoAdvanceTimer.h"
#include <functional>

namespace game {

class IAgeingOption;
class ITank;
class ITankRecordObserver;
class TankWaterModel;
class WaterBody;
struct TankEquipmentSnapshot;

/// Owns the water of a tank and advances its time. Record changes and time steps act only while it is running.
class TankEquipment final : public virtual Shared {
public:
    /// Completes with false if the tank is not running or is destroyed first, if the player declines or cancels, or after an error.
    using AdvanceResult = Ref<AsyncResult<bool>>;
    using ChangeHandler = Handler<std::optional<TimeSpanKind>>;
    /// Whether the player is asked before water from an older version of the game is changed.
    enum class Confirmation { Skip, AskIfOld };

    /// The tank owns its equipment, and is still under construction here. `type` is that of the water when it is created.
    TankEquipment(ITank& tank, WaterType type, bool isRunning);
    ~TankEquipment() override;

    ITank& Tank() const { return tank_; }
    /// Creates the water on first use, from the records that the tank has then.
    TankWaterModel& GetWaterBody();

    bool IsRunning() const { return isRunning_; }
    /// Switching the water on adds the starter records that the tank lacks, also if it was running.
    void SetRunning(bool isRunning);
    /// Switches the water on if the tank's game simulates it. Called for each tank that joins a game. The water of a tank that already
    /// has fish is as old as they are: bacteria have settled in it.
    void RunInGame();

    /// The tank's game time, in seconds.
    const BigInteger& Now() const { return time_; }
    /// The file version in which the water last advanced.
    std::uint16_t Version() const { return dataVersion_; }
    /// Returns whether the player has switched off the ageing of equipment: the option `NothingAges`.
    bool ChecksOff() const;
    AutoAdvanceTimer& Timer() { return timer_; }

    // Advancing time

    /// Advances by one span, in a later pass of the scheduler.
    AdvanceResult AdvanceAsync(TimeSpanKind kind);
    /// Advances by `count` spans, as an operation of the IOperationQueue.
    AdvanceResult RunSteps(TimeSpanKind kind, int count, Confirmation confirmation = Confirmation::AskIfOld);
    /// Advances the water by one span and notifies the subscribers. After the last span of a run `done` waits for the tank's service.
    void AdvanceStep(TimeSpanKind kind, std::function<void()> done = {}, bool isLast = true);
    /// Moves the tank's time on, but not its water.
    void ConsumeSeconds(std::int64_t seconds) { time_ += seconds; }

    /// `CleanGlass` and `CleanHardscapeAndPlants` remove the algae, then advance by one second so that the readings follow.
    AdvanceResult CleanGlass();
    AdvanceResult CleanHardscapeAndPlants();

    /// The handlers are called after each span of any tank.
    void AddChanged(const ChangeHandler& handler) { ChangeTopic().Add(handler); }
    void RemoveChanged(const ChangeHandler& handler) { ChangeTopic().Remove(handler); }
    void PublishChange(std::optional<TimeSpanKind> kind) { ChangeTopic().Raise(kind); }

    // Following the tank

    /// Called after a collection of the tank has changed. Calls `notify` with the water and schedules a refresh.
    /// Water that doesn't exist yet is not notified: it reads the records when it is created.
    void ForwardRecordChange(FunctionRef<void(ITankRecordObserver&)> notify);
    /// Schedules one refresh of the water, however often it is called until then.
    void RefreshIfRunning();

    /// Releases the water, if it exists.
    void Release(ReleaseMode mode);

    TankEquipmentSnapshot ExportSnapshot();
    void Restore(const TankEquipmentSnapshot& saved);

private:
    using Work = std::function<void(TankEquipment&)>;

    Event<std::optional<TimeSpanKind>>& ChangeTopic() const;
    /// Returns an action that runs the work if the tank is still alive and running. Otherwise, or after an error, the result is false.
    std::function<void()> WhileRunning(const AdvanceResult& result, Work work);
    void RunConfirmed(const AdvanceResult& result, Confirmation confirmation, Work work);
    void EnqueueSteps(const AdvanceResult& result, TimeSpanKind kind, int count);
    AdvanceResult Clean(void (WaterBody::*clean)());
    void RefreshNow();

    ITank& tank_;
    ServiceContainer& context_;
    Ref<IAgeingOption> ageingOption_;   ///< may be null; kept because the water's steps ask for it
    WaterType waterType_;
    bool isRunning_;
    bool isRefreshPending_ = false;
    std::uint16_t dataVersion_ = SaveVersion;
    BigInteger time_;
    AutoAdvanceTimer timer_;
    Ref<TankWaterModel> water_;
};

}
