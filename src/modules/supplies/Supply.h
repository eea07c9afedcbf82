#pragma once
#include "modules/IDeviceService.h"
#include "modules/supplies/SupplyData.h"
#include "records/DatedRecord.h"
#include "records/containers/AttachedItems.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/containers/SetCodes.h"
#include "text/keys/DeviceKeys.h"

namespace game {

/// Devices that keep an amount of one item ready for a tank. They never act on the water.
struct SupplyModule : SetCodes {
    using Record = class Supply;
    using Data = SupplyData;
    using Values = SupplyValues;
    using Service = IDeviceService;
    static constexpr RecordKind Kind = RecordKind::Supply;
    static constexpr IdentityKind Identity = IdentityKind::Supply, Source = IdentityKind::SupplyModel;
    static constexpr FailureCode Failure = FailureCode::Supply;
    static constexpr auto AddTexts = AddTextsOf(DeviceKeys::NoRoomForSupply, DeviceKeys::SupplyUnsuitable);

    static void Fields(auto& stream, auto& supply) {
        stream.Fields(supply.identity, supply.name, supply.source, Finite(supply.value), Finite(supply.unused), ByteCounted(supply.entries),
                      supply.created, supply.State(stream));
    }
};

class Supply final : public DatedRecord<SupplyModule> {
public:
    using Entry = Ref<ReferenceAmount>;
    /// The number of entries that can be added.
    static constexpr int Capacity = 1;

    /// The value is clamped to the range of the supply's kind. A saved entry whose item is unknown is reported and skipped.
    Supply(const Ref<IGameState>& owner, const Seed& seed);
    SupplyValues GetValues() const;
    /// A copy of a supply starts without entries.
    Seed ToSeed() const;
    Amount Price() const override { return Amount::Zero; }

    float GetValue() const { return value_.Value(); }
    IObservableProperty<float>& Value() { return value_; }

    const ReorderableList<Entry>& Entries() const { return entries_.Items(); }
    /// Returns the items that an entry may refer to.
    std::vector<Ref<SupplyItemLink>> GetItemChoices() const;
    /// For null, checks only that there is room.
    AttachCode CanAddEntry(const Entry& entry) const;
    AttachCode AddEntry(const Entry& entry);
    DetachCode RemoveEntry(const Entry& entry) { return entries_.Remove(entry) ? DetachCode::Done : DetachCode::NotFound; }
    /// Replaces all entries, without checks.
    void SetEntries(const std::vector<Entry>& entries) { entries_.SetAll(entries); }

    /// Returns a text for the log, with a line for each entry.
    std::string DebugText() const;

private:
    ObservableValue<float> value_;
    AttachedItems<Supply, ReferenceAmount> entries_{*this};
};

using SupplySnapshot = RecordSnapshot<SupplyModule>;
using SupplySet = KeyedRecordSet<SupplyModule>;

}
