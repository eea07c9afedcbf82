#pragma once
#include "api/kinds/ReleaseMode.h"
#include "tank/collections/ITankRecordObserver.h"
#include "water/WaterBody.h"

namespace game {

class ITank;

/// The water of one tank. It turns the tank's records into the water's inputs and processes, and follows their changes.
class TankWaterModel final : public virtual Shared, public WaterBody, public ITankRecordObserver {
public:
    /// Reads the records that the tank has now, and starts the standing processes. The tank must outlive its water.
    TankWaterModel(ITank& tank, WaterType type);
    ~TankWaterModel() override;

    /// Starts at the tank's current time. The caller advances the tank's time afterwards.
    void Advance(std::uint32_t seconds, AdvanceMode mode = AdvanceMode::Normal) override;
    void SetUpParameters(WaterReset what, WaterType type) override;
    bool TryGetParameterRanges(ParameterKind kind, DoubleRange& preferred, DoubleRange& tolerated) const override;

    /// Reads the light and the room for algae from the tank's service.
    void SyncFromModel();
    /// Detaches from all records and reads them anew: for changes that the water was not notified of.
    void ReloadRecords();
    /// Drop detaches the water from all records; Keep does nothing.
    void Release(ReleaseMode mode);

private:
    ITank& tank_;
};

}
