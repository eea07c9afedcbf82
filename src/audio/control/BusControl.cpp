/*
 * Applies an operation to a bus by visiting its groups and passing each to `GroupVoices` or
 * `PlaybackControl`. A pitch glide also leaves a timer under the bus's name in `timers_`, and its
 * callback depends on `AdvanceTimers` being called again and again until the time is up.
 */
#include "audio/control/BusControl.h"
#include "audio/AudioManager.h"
#include "audio/control/GroupVoices.h"
#include "audio/control/PlaybackControl.h"
#include "audio/control/StopAllGuard.h"
#include "audio/groups/SoundGroupEntry.h"
#include "audio/mixing/AudioBuses.h"

namespace game {

void BusControl::StopBusVoicesOlderThan(std::string_view busName, float age) { FadeOutBusVoicesOlderThan(busName, age, 0); }

void BusControl::FadeOutBusVoicesOlderThan(std::string_view busName, float age, float fadeSeconds) {
    manager_.Buses().ForEachGroupOnBus(busName, [&](SoundGroupEntry& group) { GroupVoices::EndOlderThan(group, age, fadeSeconds); });
}

void BusControl::GlideBusPitch(std::string_view busName, float offset, float seconds, AudioCallback done) {
    if (!GroupVoices::CheckPitchOffset(offset)) return;
    auto instant = Fade::IsInstant(seconds);
    int gliding = 0;
    if (offset != 0) {
        if (!manager_.Buses().FindBus(busName, IfMissing::BusWarning)) return;
        // The callback of the glide being replaced runs here, before any voice takes the new
        // offset.
        if (!instant) timers_.Finish(busName);
        // Adds up the voices of all groups: with 2, 0 and 1 active voices in three groups,
        // `gliding` is 3.
        manager_.Buses().ForEachGroupOnBus(
            busName, [&](SoundGroupEntry& group) { gliding += GroupVoices::GlidePitch(group, offset, instant ? 0 : seconds); });
    }
    // A timer is needed only if there is something to wait for. An offset of 0.5 over 2 seconds
    // calls back after 2 seconds if a voice is active, and at once if none is. An offset of 0 also
    // gets here with a count of 0, without the bus being looked up.
    if (gliding > 0 && !instant) timers_.Start(busName, seconds, std::move(done));
    else if (done) done();
}

void BusControl::AdvanceTimers() {
    // A timer whose bus isn't found is dropped in the same pass, so it isn't looked up again.
    timers_.Advance([this](std::string_view busName) { return bool(manager_.Buses().FindBus(busName, IfMissing::BusWarning)); });
}

// Passes on the group's name, so `PlaybackControl` looks the group up again before it goes through
// the voices.
void BusControl::PauseBusOfTransform(const engine::Transform& transform, std::string_view busName) {
    manager_.Buses().ForEachGroupOnBus(busName,
                                       [&](SoundGroupEntry& group) { manager_.Control().PauseGroupOfTransform(transform, group.name); });
}

void BusControl::UnpauseBusOfTransform(const engine::Transform& transform, std::string_view busName) {
    manager_.Buses().ForEachGroupOnBus(busName,
                                       [&](SoundGroupEntry& group) { manager_.Control().UnpauseGroupOfTransform(transform, group.name); });
}

void BusControl::StopBusOfTransform(const engine::Transform& transform, std::string_view busName) {
    auto stopGroup = [&](SoundGroupEntry& group) { manager_.Control().StopGroupOfTransform(transform, group.name); };
    manager_.StopGuard().Run([&] { manager_.Buses().ForEachGroupOnBus(busName, stopGroup); });
}

}
