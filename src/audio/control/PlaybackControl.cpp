/*
 * Reduces each operation on groups to a target and a `VoiceAction`. The `ActOn` helpers find the
 * groups and go through their voices, and `Act` makes the call on a single voice. Stops of a bus
 * or of all groups run as a pass of the stop guard, which `ActOnGroup` asks about each voice
 * before it stops it. The operations on everything go on to the playlists afterwards.
 */
#include "audio/control/PlaybackControl.h"
#include "audio/AudioManager.h"
#include "audio/control/GroupVoices.h"
#include "audio/control/StopAllGuard.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/music/PlaylistControl.h"
#include "audio/support/AudioNames.h"

namespace game {

using enum VoiceAction;

// Only a stop depends on the group: in a chained one the voice is told to end its play phase
// first, whereas pausing and resuming treat all play modes alike.
static void Act(const SoundGroup& group, SoundVoice& voice, VoiceAction action) {
    switch (action) {
        case Stop: return voice.Stop({.endPlayPhaseFirst = group.playMode == GroupPlayMode::Chained});
        case Pause: return voice.Pause();
        case Unpause: return voice.Unpause();
    }
}

void PlaybackControl::StopGroup(std::string_view groupName) {
    // The placeholder stands for no group, so it is dropped before the lookup that would warn
    // about it.
    if (groupName == AudioNames::Placeholder) return;
    if (auto group = manager_.Groups().GetGroupEntry(groupName, IfMissing::GroupWarning)) ActOnGroup(*group, Stop);
}

void PlaybackControl::PauseGroup(std::string_view groupName) {
    if (auto group = manager_.Groups().FindLivingEntry(groupName)) ActOnGroup(*group, Pause);
}

void PlaybackControl::UnpauseGroup(std::string_view groupName) {
    if (auto group = manager_.Groups().FindLivingEntry(groupName)) ActOnGroup(*group, Unpause);
}

void PlaybackControl::StopBus(std::string_view busName) {
    // One pass has to span the whole bus. If stopping a voice in the first group starts a sound in
    // the second, that sound is noted by the guard and skipped when the second group's turn comes.
    // With a pass for each group, the note would be gone by then.
    if (busName != AudioNames::Placeholder) manager_.StopGuard().Run([&] { ActOnBus(busName, Stop); });
}

void PlaybackControl::PauseBus(std::string_view busName) { ActOnBus(busName, Pause); }
void PlaybackControl::UnpauseBus(std::string_view busName) { ActOnBus(busName, Unpause); }

void PlaybackControl::StopAllGroups() {
    // As with a bus, a single pass covers all groups, so a sound started in a group that is still
    // to be visited survives.
    manager_.StopGuard().Run([this] { ActOnAllGroups(Stop); });
}

void PlaybackControl::PauseAllGroups() { ActOnAllGroups(Pause); }
void PlaybackControl::UnpauseAllGroups() { ActOnAllGroups(Unpause); }

void PlaybackControl::StopEverything() {
    // The guard's pass ends within this call, so it doesn't extend to the playlists.
    StopAllGroups();
    manager_.Music().StopAllPlaylists();
}

void PlaybackControl::PauseEverything() {
    PauseAllGroups();
    manager_.Music().PauseAllPlaylists();
}

void PlaybackControl::UnpauseEverything() {
    UnpauseAllGroups();
    manager_.Music().UnpauseAllPlaylists();
}

// Needs no manager, as the caller supplies the group. Voices that aren't attached to the transform
// are left alone.
void PlaybackControl::ActOnVoicesOfTransform(const engine::Transform& transform, SoundGroupEntry& group, VoiceAction action) {
    group.ForEachVoice([&](VoiceEntry& entry) {
        if (entry.voice->IsAttachedTo(transform)) Act(*group.group, *entry.voice, action);
    });
}

void PlaybackControl::StopGroupOfTransform(const engine::Transform& transform, std::string_view groupName) {
    ActOnGroupOfTransform(transform, groupName, Stop);
}

void PlaybackControl::PauseGroupOfTransform(const engine::Transform& transform, std::string_view groupName) {
    ActOnGroupOfTransform(transform, groupName, Pause);
}

void PlaybackControl::UnpauseGroupOfTransform(const engine::Transform& transform, std::string_view groupName) {
    ActOnGroupOfTransform(transform, groupName, Unpause);
}

void PlaybackControl::StopAllOfTransform(const engine::Transform& transform) {
    manager_.StopGuard().Run([&] { ActOnAllOfTransform(transform, Stop); });
}

void PlaybackControl::PauseAllOfTransform(const engine::Transform& transform) { ActOnAllOfTransform(transform, Pause); }
void PlaybackControl::UnpauseAllOfTransform(const engine::Transform& transform) { ActOnAllOfTransform(transform, Unpause); }

// A fade time of 0 makes `GroupVoices::EndOlderThan` stop the voices directly.
void PlaybackControl::StopVoicesOlderThan(std::string_view groupName, float age) { FadeOutVoicesOlderThan(groupName, age, 0); }

void PlaybackControl::FadeOutVoicesOlderThan(std::string_view groupName, float age, float fadeSeconds) {
    if (auto group = manager_.Groups().GetGroupEntry(groupName)) GroupVoices::EndOlderThan(*group, age, fadeSeconds);
}

void PlaybackControl::ActOnGroup(SoundGroupEntry& group, VoiceAction action) {
    group.ForEachVoice([&](VoiceEntry& entry) {
        // Only stops ask the guard, so pausing and resuming also reach voices that have just
        // started. Outside a pass the guard's list is empty and a stop reaches every voice of the
        // group.
        if (action != Stop || !manager_.StopGuard().IsStartedDuringStopAll(*entry.voice)) Act(*group.group, *entry.voice, action);
    });
}

// Doesn't open a pass of the guard itself. For a stop the caller must do so first, as `StopBus`
// does; the same goes for `ActOnAllGroups`.
void PlaybackControl::ActOnBus(std::string_view busName, VoiceAction action) {
    manager_.Buses().ForEachGroupOnBus(busName, [&](SoundGroupEntry& group) { ActOnGroup(group, action); });
}

void PlaybackControl::ActOnAllGroups(VoiceAction action) {
    manager_.Groups().ForEachGroup([&](SoundGroupEntry& group) { ActOnGroup(group, action); });
}

void PlaybackControl::ActOnGroupOfTransform(const engine::Transform& transform, std::string_view groupName, VoiceAction action) {
    // All three actions use the lookup with a warning here, unlike `PauseGroup` and
    // `UnpauseGroup`.
    if (auto group = manager_.Groups().GetGroupEntry(groupName, IfMissing::GroupWarning)) ActOnVoicesOfTransform(transform, *group, action);
}

// Voices of one transform may belong to different groups, so every group is searched.
void PlaybackControl::ActOnAllOfTransform(const engine::Transform& transform, VoiceAction action) {
    manager_.Groups().ForEachGroup([&](SoundGroupEntry& group) { ActOnVoicesOfTransform(transform, group, action); });
}

}
