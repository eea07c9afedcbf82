#pragma once
#include "modules/IDeviceService.h"
#include "modules/dosing/DosingUnitData.h"
#include "records/DatedRecord.h"
#include "records/containers/AttachedItems.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/containers/SetCodes.h"
#include "records/money/PaidSetting.h"
#include "text/keys/DeviceKeys.h"

namespace game {

/// Devices that add treatments to the water, one on each of their channels.
struct DosingUnitModule : SetCodes {
    using Record = class DosingUnit;
    using Data = DosingUnitData;
    using Values = DosingUnitValues;
    using Service = IDeviceService;
    static constexpr RecordKind Kind = RecordKind::DosingUnit;
    static constexpr IdentityKind Identity = IdentityKind::DosingUnit, Source = IdentityKind::DosingUnitModel;
    static constexpr FailureCode Failure = FailureCode::DosingUnit;
    static constexpr auto AddTexts = AddTextsOf(DeviceKeys::NoRoomForDosingUnit, DeviceKeys::DosingUnsuitable);

    static void Fields(auto& stream, auto& unit) {
        stream.Fields(unit.identity, unit.name, unit.source, ByteCounted(unit.channels), unit.created,
                      MissingIn{VersionsWithoutDosingSwitches, unit.enabled}, unit.State(stream));
    }
};

/// A dosing unit. Its channels keep their places: one that is not in use is free, and holds the treatment Empty.
class DosingUnit final : public DatedRecord<DosingUnitModule>, public IScheduleOwner {
    ChangeStatus CheckEnabled(bool) const { return ChangeStatus::Done; }
    /// Nothing to do: running doses read the switch in every step.
    void ApplyEnabled(bool) {}

public:
    using Channel = Ref<DosingChannel>;
    static constexpr PaidOperation EnabledChange{PricedChange::DosingUnitEnabled, &DosingUnit::CheckEnabled, &DosingUnit::ApplyEnabled};

    /// A saved channel whose treatment is unknown is reported, and becomes a free one.
    DosingUnit(const Ref<IGameState>& owner, const Seed& seed);
    DosingUnitValues GetValues() const;
    bool IsEnabled() const override { return enabled.Get(); }

    int ChannelCount() const { return GetData().ChannelCount(); }
    const ReorderableList<Channel>& Items() const { return channels_.Items(); }
    /// Returns the treatments that a channel can be given, including Empty.
    std::vector<Ref<TreatmentLink>> CandidateEntries() const;

    /// Needs a free channel, and a treatment that the unit takes. Null is always accepted.
    AttachCode CanAddChannel(const Channel& channel) const;
    /// Puts the channel in the place of the first free one.
    AttachCode AddChannel(const Channel& channel);
    /// Puts a new channel for the treatment in the place of `old`.
    DetachCode ReplaceChannel(const Channel& old, const Ref<TreatmentLink>& treatment);
    /// Puts a free channel in the place of `old`.
    DetachCode ResetChannel(const Channel& old) { return ReplaceChannel(old, FreeTreatment()); }
    DetachCode SwapChannels(const Channel& a, const Channel& b) { return channels_.Swap(a, b) ? DetachCode::Done : DetachCode::NotFound; }
    void SetChannels(const std::vector<Channel>& channels) { channels_.SetAll(channels); }
    /// Replaces all channels by free ones.
    void RefreshChannels() { LoadChannels({}); }

    /// Returns a text for the log, with a line for each channel.
    std::string ToString() const;

    PaidSetting<EnabledChange> enabled;

private:
    void OnItemFinished(ScheduledItem& item) override { ResetChannel(&dynamic_cast<DosingChannel&>(item)); }
    void LoadChannels(std::span<const DosingChannelSnapshot> saved);
    Channel RestoreChannel(const DosingChannelSnapshot& saved) const;
    /// Accepts former names too. Returns null if the treatment is unknown.
    Ref<TreatmentLink> FindSavedTreatment(const TypedValue& saved) const;
    Channel FirstFree() const;
    Ref<TreatmentLink> FreeTreatment() const;
    ModuleLinks& Links() const { return Context().Resolve<ModuleLinks>(); }

    AttachedItems<DosingUnit, DosingChannel> channels_{*this};
};

using DosingUnitSnapshot = RecordSnapshot<DosingUnitModule>;
using DosingUnitSet = KeyedRecordSet<DosingUnitModule>;

}
