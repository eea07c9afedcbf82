/*
 * Manages the channels of a dosing unit as a row of fixed places. Adding, replacing and resetting
 * put another channel in an existing place, so the row neither grows nor shrinks by them. Loading
 * rebuilds the row from snapshots, looks up each saved treatment, and fills what remains with free
 * channels.
 */
#include "modules/dosing/DosingUnit.h"
#include "base/EnumName.h"
#include "records/catalogue/UnknownEntry.h"

namespace game {

DosingUnit::DosingUnit(const Ref<IGameState>& owner, const Seed& seed) : DatedRecord(owner, seed), enabled(*this, seed.values.enabled) {
    LoadChannels(seed.values.channels);
}

DosingUnitValues DosingUnit::GetValues() const {
    DosingUnitValues values{.channels = {}, .created = StoredCreation(), .enabled = IsEnabled()};
    // Free channels are saved too, so that the others return to the same places.
    for (auto& channel : Items()) values.channels.push_back(channel->ToSnapshot());
    return values;
}

std::vector<Ref<TreatmentLink>> DosingUnit::CandidateEntries() const { return Links().GetAll(GetData().treatments); }

AttachCode DosingUnit::CanAddChannel(const Channel& channel) const {
    if (!channel) return AttachCode::Done;
    // Space is tested first: a full unit answers Full even for a treatment that it doesn't take.
    if (!FirstFree()) return AttachCode::Full;
    return ListsEntry(GetData().treatments, channel->GetTreatment()->GetIdentity()) ? AttachCode::Done : AttachCode::NotAllowed;
}

AttachCode DosingUnit::AddChannel(const Channel& channel) {
    if (!channel) throw NullReferenceError("There is no channel to add.");
    auto code = CanAddChannel(channel);
    // Done for a channel that isn't null means that a free place was found, so FirstFree() has one
    // to give.
    if (code == AttachCode::Done) channels_.Replace(FirstFree(), channel);
    return code;
}

DetachCode DosingUnit::ReplaceChannel(const Channel& old, const Ref<TreatmentLink>& treatment) {
    // The new channel has the constructor's defaults and takes over neither amount nor progress
    // from the old one.
    return channels_.Replace(old, New<DosingChannel>(treatment)) ? DetachCode::Done : DetachCode::NotFound;
}

std::string DosingUnit::ToString() const {
    auto text = "Dosing unit " + GetIdentity().GetKey() + ", " + std::to_string(ChannelCount()) + " channels, holds " +
                std::to_string(Items().Count());
    for (auto& channel : Items()) text += "\n" + channel->ToString();
    return text;
}

// With three places and one saved channel, two free ones are added; with nothing saved, all three
// are free.
void DosingUnit::LoadChannels(std::span<const DosingChannelSnapshot> saved) {
    std::vector<Channel> channels;
    for (auto& channel : saved) channels.push_back(RestoreChannel(channel));
    while (std::ssize(channels) < ChannelCount()) channels.push_back(New<DosingChannel>(FreeTreatment()));
    SetChannels(channels);
}

DosingUnit::Channel DosingUnit::RestoreChannel(const DosingChannelSnapshot& saved) const {
    if (auto treatment = FindSavedTreatment(saved.treatment)) return New<DosingChannel>(treatment, saved);
    ReportUnknownEntry(Context(), typeid(*this), saved.treatment);
    // The saved amount and times are dropped with the unknown treatment, but the place stays
    // filled, so later channels don't move up.
    return New<DosingChannel>(FreeTreatment());
}

Ref<TreatmentLink> DosingUnit::FindSavedTreatment(const TypedValue& saved) const {
    auto renamed = FindRenamedTreatment(saved.GetKey());
    // The key is no former name, so it is looked up as it was saved.
    if (!renamed) return Links().Find<TreatmentData>(saved);
    // A catalogue need not name its entries after their kinds, so the unit's own treatments are searched first.
    if (auto own = GetData().FindTreatment(*renamed)) return Links().Get(own);
    // The unit itself has no such treatment, so the current name of the kind serves as the key for
    // a search beyond it.
    return Links().Find<TreatmentData>({saved.GetKind(), std::string(EnumName(*renamed))});
}

DosingUnit::Channel DosingUnit::FirstFree() const {
    for (auto& channel : Items())
        if (channel->IsFree()) return channel;
    return {};
}

Ref<TreatmentLink> DosingUnit::FreeTreatment() const { return Links().Get(GetData().FindTreatment(TreatmentKind::Empty)); }

}
