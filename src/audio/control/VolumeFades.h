#pragma once
#include "audio/control/CompletionTimers.h"
#include "engine/scene/Component.h"

namespace game {

class AudioManager;
struct SoundBus;
struct SoundGroupEntry;

/// What happens when the fade of a group or a bus has reached its target.
struct FadeEnding {
    AudioCallback done;   ///< runs before a group is stopped and restored, but after a bus is
    bool stop = false;
    bool restoreVolume = false;   ///< not after an instant fade
};

/// Fades the volumes of groups and buses, and glides the pitch of groups. Times are in unscaled seconds; see also `Fade::IsInstant`.
/// An unknown name or a value out of range is logged and changes nothing.
class VolumeFades {
public:
    explicit VolumeFades(AudioManager& manager) : manager_(manager) {}

    // The target lies between 0 and 1. A fade that is replaced, or whose group or bus is deleted, never gets its ending.
    void FadeGroupVolume(std::string_view groupName, float target, float seconds, FadeEnding ending = {});
    void FadeBusVolume(std::string_view busName, float target, float seconds, FadeEnding ending = {});

    // Each playing voice stops at the end of its fade.
    void FadeOutGroup(std::string_view groupName, float seconds);
    void FadeOutGroupOfTransform(const engine::Transform& transform, std::string_view groupName, float seconds);
    void FadeOutAllOfTransform(const engine::Transform& transform, float seconds);

    /// Adds an offset from -3 to 3 to the pitch of the playing voices. `done` runs when the glide ends or another one replaces it,
    /// and at once if there is nothing to glide.
    void GlideGroupPitch(std::string_view groupName, float offset, float seconds, AudioCallback done = {});

    // The work of one frame.
    void AdvanceBusFades();
    void AdvanceGroupFades();
    void AdvanceGroupGlides();

private:
    /// Idle, and free for reuse, while it has no subject.
    template <class Subject> struct VolumeFade {
        WeakRef<Subject> subject;
        Fade volume;
        FadeEnding ending;
    };

    AudioManager& manager_;
    std::vector<VolumeFade<SoundBus>> busFades_;
    std::vector<VolumeFade<SoundGroupEntry>> groupFades_;
    CompletionTimers groupGlides_;
};

}
