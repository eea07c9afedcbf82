/*
 * Silences groups on two levels: the `muted` and `soloed` flags record what was asked for, and the
 * `mute` of each audio source is what is heard. An operation on a group sets its flags, and where
 * needed its sources, then `RefreshMuteSolo` brings the other groups' sources into line with the
 * solo rule. An operation on a bus sets the bus's flag, passes the change to each of its groups
 * with `SoloRule::Defer`, and refreshes once at the end.
 */
#include "audio/mixing/MuteAndSolo.h"
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/AudioLevels.h"
#include "engine/audio/AudioSource.h"

namespace game {

static void SetSourcesMuted(SoundGroupEntry& group, bool muted) {
    group.ForEachVoice([muted](VoiceEntry& entry) { entry.source->mute = muted; });
}

static void SetGroupMuteFlag(SoundGroupEntry& entry, bool muted) {
    entry.group->muted = muted;
    SetSourcesMuted(entry, muted);
}

void MuteAndSolo::MuteGroup(std::string_view name, SoloRule rule) {
    auto entry = manager_.Groups().FindLivingEntry(name);
    if (!entry) return;
    // Muting ends the group's solo. If it was the last one, the refresh makes the other groups
    // audible again.
    entry->group->soloed = false;
    SetGroupMuteFlag(*entry, true);
    RefreshIf(rule);
}

void MuteAndSolo::UnmuteGroup(std::string_view name, SoloRule rule) {
    auto entry = manager_.Groups().FindLivingEntry(name);
    if (!entry) return;
    // Makes the sources audible even while another group is soloed; the refresh then silences them
    // again. With `Defer` the caller has to refresh.
    SetGroupMuteFlag(*entry, false);
    RefreshIf(rule);
}

void MuteAndSolo::SoloGroup(std::string_view name, SoloRule rule) {
    auto entry = manager_.Groups().FindLivingEntry(name);
    if (!entry || entry->group->soloed) return;
    entry->group->soloed = true;
    // Clears the mute, so that the two flags are never both set.
    SetGroupMuteFlag(*entry, false);
    RefreshIf(rule);
}

void MuteAndSolo::UnsoloGroup(std::string_view name, SoloRule rule) {
    auto group = manager_.Groups().FindSoundGroup(name);
    if (!group) return;
    // The sources are left to the refresh, which silences them if another group is still soloed.
    group->soloed = false;
    RefreshIf(rule);
}

void MuteAndSolo::MuteBus(std::string_view name) {
    auto bus = manager_.Buses().FindBus(name, IfMissing::BusWarning);
    if (!bus) return;
    bus->isMuted = true;
    // Takes the solo off the bus and its groups before they are muted. `SoloBus` does the reverse
    // with the mute.
    if (bus->isSoloed) UnsoloBus(name);
    manager_.Buses().ForEachGroupOnBus(name, [this](SoundGroupEntry& entry) { MuteGroup(entry.name, SoloRule::Defer); });
    RefreshMuteSolo();
}

void MuteAndSolo::UnmuteBus(std::string_view name, SoloRule rule) {
    auto bus = manager_.Buses().FindBus(name, IfMissing::BusWarning);
    if (!bus) return;
    bus->isMuted = false;
    // Unmutes every group on the bus, including one that was muted by itself.
    manager_.Buses().ForEachGroupOnBus(name, [this](SoundGroupEntry& entry) { UnmuteGroup(entry.name, SoloRule::Defer); });
    RefreshIf(rule);
}

void MuteAndSolo::ToggleBusMute(std::string_view name) {
    auto bus = manager_.Buses().FindBus(name, IfMissing::BusWarning);
    if (!bus) return;
    if (bus->isMuted) UnmuteBus(name);
    else MuteBus(name);
}

void MuteAndSolo::SoloBus(std::string_view name) {
    auto bus = manager_.Buses().FindBus(name, IfMissing::BusWarning);
    if (!bus) return;
    bus->isSoloed = true;
    if (bus->isMuted) UnmuteBus(name);
    manager_.Buses().ForEachGroupOnBus(name, [this](SoundGroupEntry& entry) { SoloGroup(entry.name, SoloRule::Defer); });
    RefreshMuteSolo();
}

void MuteAndSolo::UnsoloBus(std::string_view name, SoloRule rule) {
    auto bus = manager_.Buses().FindBus(name, IfMissing::BusWarning);
    if (!bus) return;
    bus->isSoloed = false;
    manager_.Buses().ForEachGroupOnBus(name, [this](SoundGroupEntry& entry) { UnsoloGroup(entry.name, SoloRule::Defer); });
    RefreshIf(rule);
}

// Works through the master levels, so the flags of groups and buses stay as they were.
void MuteAndSolo::MuteEverything() {
    manager_.Levels().SetMasterMuted(true);
    manager_.Levels().SetPlaylistsMuted(true);
}

void MuteAndSolo::UnmuteEverything() {
    manager_.Levels().SetMasterMuted(false);
    manager_.Levels().SetPlaylistsMuted(false);
}

bool MuteAndSolo::IsAnyGroupSoloed() const {
    // An entry can outlast its group, hence the check that the group is alive.
    return std::ranges::any_of(manager_.Groups().Entries(),
                               [](auto& entry) { return engine::Alive(entry->group) && entry->group->soloed; });
}

void MuteAndSolo::RefreshMuteSolo() {
    if (IsAnyGroupSoloed()) MuteGroupsOutsideSolo();
    else UnmuteGroupsNotMuted();
}

// Changes the sources but not the flags, which lets the end of the solo restore the earlier state.
// With A, B and C unmuted, soloing B silences A and C; once B is unsoloed, `UnmuteGroupsNotMuted`
// finds no `muted` flag and makes them heard again.
void MuteAndSolo::MuteGroupsOutsideSolo() {
    manager_.Groups().ForEachGroup([](SoundGroupEntry& entry) {
        if (!entry.group->soloed && !entry.group->muted) SetSourcesMuted(entry, true);
    });
}

void MuteAndSolo::UnmuteGroupsNotMuted() {
    manager_.Groups().ForEachGroup([](SoundGroupEntry& entry) {
        if (!entry.group->muted) SetSourcesMuted(entry, false);
    });
}

void MuteAndSolo::RefreshIf(SoloRule rule) {
    if (rule == SoloRule::Apply) RefreshMuteSolo();
}

}
