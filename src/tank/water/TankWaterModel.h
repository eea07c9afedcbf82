#pragma once
#include "api/kinds/ReleaseMode.h"
#include "tank/collections/ITankRecordObserver.h"
#include "water/WaterBody.h"

namespace game {

class ITank;

/// The water of one tank. It turns the tank's records into the water's inputs and processes, and follows their changes.
/// Devices take effect at once; fish, furnishing and light with the next refresh or advance.
class TankWaterModel final : public virtual Shared, public WaterBody, public ITankRecordObserver {
public:
    /// Reads the records that the tank has now, and starts the standing processes. The tank must outlive its water.
    TankWaterModel(ITank& tank, WaterType type);
    ~TankWaterModel() override;

    /// Starts at the tank's current time. The caller advances the tank's time afterwards.
    void Advance(std::uint32_t seconds, AdvanceMode mode = AdvanceMode::Normal) override;
    void Refresh() override;
    void SetUpParameters(WaterReset what, WaterType type) override;
    /// Gets the overlap of the ranges of all fish and decorations that have a requirement. Without any, both ranges are unbounded.
    bool TryGetParameterRanges(ParameterKind kind, DoubleRange& preferred, DoubleRange& tolerated) const override;

    /// Reads the light and the room for algae from the tank's service.
    void SyncFromModel();
    /// Detaches from all records and reads them again: for changes that the water was not notified of.
    void ReloadRecords();
    /// Tells the inhabitants which of their needs are unmet. Call it after `ApplySnapshot`, because that isn't saved.
    void NoteUnmetNeeds();
    /// Drop detaches the water from all records; Keep does nothing.
    void Release(ReleaseMode mode);

    // A record that is added again counts once
    void OnAdded(Fish& fish, const Ref<Shared>&) override;
    void OnRemoved(Fish& fish) override;
    void OnReplaced(Fish& old, Fish& fish) override { Replace(old, fish); }
    void OnAdded(Decoration& decoration, const Ref<Shared>&) override;
    void OnRemoved(Decoration& decoration) override;
    void OnReplaced(Decoration& old, Decoration& decoration) override { Replace(old, decoration); }
    void OnAdded(WallBackground& wall, const Ref<Shared>&) override;
    void OnRemoved(WallBackground& wall) override;
    void OnReplaced(WallBackground& old, WallBackground& wall) override { Replace(old, wall); }
    void OnAdded(WaterFilter& filter, const Ref<Shared>&) override;
    void OnRemoved(WaterFilter& filter) override;
    void OnReplaced(WaterFilter& old, WaterFilter& filter) override { Replace(old, filter); }
    void OnAdded(Regulator& regulator, const Ref<Shared>&) override;
    void OnRemoved(Regulator& regulator) override;
    void OnReplaced(Regulator& old, Regulator& regulator) override { Replace(old, regulator); }
    void OnAdded(WaterChanger& changer, const Ref<Shared>&) override;
    void OnRemoved(WaterChanger& changer) override;
    void OnReplaced(WaterChanger& old, WaterChanger& changer) override { Replace(old, changer); }
    void OnAdded(DosingUnit& unit, const Ref<Shared>&) override;
    void OnRemoved(DosingUnit& unit) override;
    void OnReplaced(DosingUnit& old, DosingUnit& unit) override { Replace(old, unit); }
    void OnChanged(Ground* old, Ground* ground) override;
    void OnChanged(Dressing* old, Dressing* dressing) override;
    // Supplies and the room don't affect the water
    using ITankListObserver<Supply>::OnAdded;
    using ITankListObserver<Supply>::OnRemoved;
    using ITankListObserver<Supply>::OnReplaced;
    using ITankSlotObserver<Room>::OnChanged;

private:
    struct Pools;

    template <class Record> void Replace(Record& old, Record& record) {
        OnRemoved(old);
        OnAdded(record, {});
    }
    void OnDayChanged() override;
    void TakeClockFromTank();
    void ReloadDevices();
    void RefreshPools();

    ITank& tank_;
    std::unique_ptr<Pools> pools_;
};

}
