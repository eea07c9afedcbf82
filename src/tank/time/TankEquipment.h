#pragma once
#include "api/kinds/ReleaseMode.h"
#include "api/kinds/TimeSpanKind.h"
#include "api/kinds/WaterPreset.h"
#include "base/BigInteger.h"
#include "base/FunctionRef.h"
#include "base/Ref.h"
#include <functional>

namespace game {

class ITank;
class ITankRecordObserver;
class TankWaterModel;
struct TankEquipmentSnapshot;

/// Owns the water of a tank and advances its time. Record changes and time steps act only while it is running.
class TankEquipment final : public virtual Shared {
public:
    /// The tank owns its equipment, and is still under construction here. `type` is that of the water when it is created.
    TankEquipment(ITank& tank, WaterType type, bool isRunning);
    ~TankEquipment() override;

    ITank& Tank() const { return tank_; }
    /// Creates the water on first use, from the records that the tank has then.
    TankWaterModel& GetWaterBody();

    bool IsRunning() const { return isRunning_; }
    void SetRunning(bool isRunning);

    /// The tank's game time, in seconds.
    const BigInteger& Now() const { return time_; }
    /// Returns whether the player has switched off the ageing of equipment.
    bool ChecksOff() const;

    /// Advances the water by one span and notifies the subscribers. After the last span of a run `done` waits for the tank's service.
    void AdvanceStep(TimeSpanKind kind, std::function<void()> done = {}, bool isLast = true);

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
    ITank& tank_;
    WaterType waterType_;
    bool isRunning_;
    BigInteger time_;
    Ref<TankWaterModel> water_;
};

}
