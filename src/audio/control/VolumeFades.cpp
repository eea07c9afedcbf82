/*
 * Fades the volumes of groups and buses over time, and also fades out single voices and glides the
 * pitch of groups. A new volume fade cancels the subject's present one, then either sets the
 * volume at once or fills a record. The two advance methods must be called repeatedly: they write
 * the current volume of each record and carry out its ending when it is over. Records are emptied
 * and reused, never erased, so that indices stay valid while callbacks start or cancel fades.
 */
#include "audio/control/VolumeFades.h"
#include "audio/AudioManager.h"
#include "audio/control/GroupVoices.h"
#include "audio/control/PlaybackControl.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/AudioLevels.h"
#include "audio/voices/FrameFade.h"
#include "base/StoredText.h"
#include "engine/scene/Time.h"

namespace game {

using engine::Time::UnscaledNow;

namespace {
// Both ends are allowed. A NaN fails the comparisons and is rejected too.
bool CheckTarget(float target, const char* subject) {
    if (target >= 0 && target <= 1) return true;
    engine::Debug::LogError(std::string("A ") + subject + " can't fade to " + StoredText::FromNumber(target) +
                            ", which is not between 0 and 1.");
    return false;
}

// A cancelled fade loses its ending as well: its callback doesn't run, and it neither stops
// anything nor restores a volume.
template <class Record, class Subject> void Cancel(std::vector<Record>& fades, const Ref<Subject>& subject) {
    for (auto& fade : fades)
        if (fade.subject.Peek() == subject.Get()) fade = {};
}

// The reference must be used at once, because adding another record may move them all.
template <class Record> Record& IdleRecord(std::vector<Record>& fades) {
    auto idle = std::ranges::find_if(fades, [](auto& fade) { return !fade.subject.Peek(); });
    return idle != fades.end() ? *idle : fades.emplace_back();
}

void FadeOutVoicesOf(const engine::Transform& transform, SoundGroupEntry& group, float seconds) {
    group.ForEachVoice([&](VoiceEntry& entry) {
        if (entry.voice->IsAttachedTo(transform)) entry.voice->FadeOutAndStop(seconds);
    });
}
}

void VolumeFades::FadeGroupVolume(std::string_view groupName, float target, float seconds, FadeEnding ending) {
    if (!CheckTarget(target, "sound group")) return;
    auto entry = manager_.Groups().FindLivingEntry(groupName);
    if (entry) Cancel(groupFades_, entry);
    // An instant fade runs its callback even if the group isn't found, while a timed one then does
    // nothing.
    if (Fade::IsInstant(seconds)) {
        if (entry) manager_.Levels().SetGroupVolume(groupName, target);
        RunCallback(ending.done);
        // The callback may have removed the group, hence the second look at the entry.
        if (ending.stop && entry && entry->isRegistered) manager_.Control().StopGroup(entry->name);
    } else if (entry) {
        // Starts from the volume that the group has now, not from where a cancelled fade once
        // began.
        IdleRecord(groupFades_) = {entry, Fade::Starting(UnscaledNow(), seconds, entry->group->volume, target), std::move(ending)};
    }
}

void VolumeFades::FadeBusVolume(std::string_view busName, float target, float seconds, FadeEnding ending) {
    if (!CheckTarget(target, "bus")) return;
    auto isInstant = Fade::IsInstant(seconds);
    // The way in which a missing bus is reported is all that the choice affects here.
    auto bus = manager_.Buses().FindBus(busName, isInstant ? IfMissing::BusError : IfMissing::BusMessage);
    if (bus) Cancel(busFades_, bus);
    if (isInstant) {
        if (bus) manager_.Buses().SetBusVolume(*bus, target);
        RunCallback(ending.done);
        if (ending.stop && bus) manager_.Control().StopBus(bus->name);
    } else if (bus) {
        IdleRecord(busFades_) = {bus, Fade::Starting(UnscaledNow(), seconds, bus->volume, target), std::move(ending)};
    }
}

// An ended fade leaves its record before any callback runs, since a callback may start the next fade.
void VolumeFades::AdvanceBusFades() {
    // Goes by index because a callback may add records and move the list. A record added behind
    // the current one is still visited in this pass.
    for (std::size_t i = 0; i < busFades_.size(); ++i) {
        auto bus = busFades_[i].subject.Lock();
        // A bus that was removed and created again under the same name is a different object, so
        // it doesn't inherit the fade.
        if (!bus || manager_.Buses().FindBus(bus->name) != bus) {
            busFades_[i] = {};
            continue;
        }
        // A copy, since its two ends are still read after the record has been emptied.
        auto volume = busFades_[i].volume;
        manager_.Buses().SetBusVolume(*bus, volume.ValueAt(UnscaledNow()));
        if (!volume.IsOver(UnscaledNow())) continue;

        auto ending = std::exchange(busFades_[i], {}).ending;
        // The stop comes before the volume is restored. After a fade from 0.8 to 0, the voices are
        // stopped at 0 and the bus then returns to 0.8 for later sounds; the other way round, the
        // old voices could be heard again.
        if (ending.stop || (volume.to == 0 && manager_.settings.stopBusWhenFadedToZero)) manager_.Control().StopBus(bus->name);
        if (ending.restoreVolume) manager_.Buses().SetBusVolume(*bus, volume.from);
        RunCallback(ending.done);
    }
}

void VolumeFades::AdvanceGroupFades() {
    for (std::size_t i = 0; i < groupFades_.size(); ++i) {
        auto entry = groupFades_[i].subject.Lock();
        // The lock only keeps the entry in memory. The group may still have been unregistered or
        // its object destroyed, and either ends the fade without its callback.
        if (!entry || !entry->isRegistered || !engine::Alive(entry->group)) {
            groupFades_[i] = {};
            continue;
        }
        auto volume = groupFades_[i].volume;
        manager_.Levels().SetGroupVolume(entry->name, volume.ValueAt(UnscaledNow()));
        if (!volume.IsOver(UnscaledNow())) continue;

        auto ending = std::exchange(groupFades_[i], {}).ending;
        // For a group the callback runs before the stop and the restoring, unlike for a bus. It
        // may remove the group, so both later steps check the registration again.
        RunCallback(ending.done);
        auto stops = ending.stop || (volume.to == 0 && manager_.settings.stopGroupWhenFadedToZero);
        if (stops && entry->isRegistered) manager_.Control().StopGroup(entry->name);
        if (ending.restoreVolume && entry->isRegistered) manager_.Levels().SetGroupVolume(entry->name, volume.from);
    }
}

void VolumeFades::FadeOutGroup(std::string_view groupName, float seconds) {
    // The voices fade themselves and stop, while the group's own volume stays as it is.
    if (auto group = manager_.Groups().GetGroupEntry(groupName, IfMissing::GroupWarning))
        group->ForEachVoice([seconds](VoiceEntry& entry) { entry.voice->FadeOutAndStop(seconds); });
}

void VolumeFades::FadeOutGroupOfTransform(const engine::Transform& transform, std::string_view groupName, float seconds) {
    if (auto group = manager_.Groups().GetGroupEntry(groupName, IfMissing::GroupWarning)) FadeOutVoicesOf(transform, *group, seconds);
}

void VolumeFades::FadeOutAllOfTransform(const engine::Transform& transform, float seconds) {
    manager_.Groups().ForEachGroup([&](SoundGroupEntry& group) { FadeOutVoicesOf(transform, group, seconds); });
}

void VolumeFades::GlideGroupPitch(std::string_view groupName, float offset, float seconds, AudioCallback done) {
    if (!GroupVoices::CheckPitchOffset(offset)) return;
    // With no shift to make, the callback runs without the group being looked up.
    if (offset == 0) return RunCallback(done);
    auto group = manager_.Groups().FindLivingEntry(groupName);
    if (!group) return;
    // The replaced glide's callback runs before the new offset is applied.
    groupGlides_.Finish(group->name);
    auto isInstant = Fade::IsInstant(seconds);
    auto gliding = GroupVoices::GlidePitch(*group, offset, isInstant ? 0 : seconds);
    // With no active voice there is no glide to wait for, so a glide of 2 seconds calls back at
    // once.
    if (gliding > 0 && !isInstant) groupGlides_.Start(group->name, seconds, std::move(done));
    else RunCallback(done);
}

void VolumeFades::AdvanceGroupGlides() {
    groupGlides_.Advance([this](std::string_view groupName) { return manager_.Groups().GroupExists(groupName); });
}

}
