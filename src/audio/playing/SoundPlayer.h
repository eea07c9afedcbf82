#pragma once
#include "audio/playing/PlayPlace.h"
#include "audio/playing/PlayRequest.h"
#include "audio/playing/PlayResult.h"
#include "audio/support/Fade.h"

namespace game {

class AudioManager;
class SoundGroup;
struct SoundGroupEntry;

/// Plays sound groups by name. A request that is granted and not logged allocates nothing.
class SoundPlayer {
public:
    explicit SoundPlayer(AudioManager& manager) : manager_(manager) {}

    // All of these return a result that converts to false when the request was refused.
    PlayResult PlaySoundByName(std::string_view groupName, const PlayRequest& request = {});
    /// The voice is placed at the origin once.
    PlayResult PlaySoundAtTransform(std::string_view groupName, engine::Transform& origin, const PlayRequest& request = {});
    /// The voice moves with the origin.
    PlayResult PlaySoundFollowing(std::string_view groupName, engine::Transform& origin, const PlayRequest& request = {});
    PlayResult PlaySoundAtPosition(std::string_view groupName, const engine::Vector3& position, const PlayRequest& request = {});

    // These return a routine for `StartCoroutine`. It plays the sound without looping, and runs `done` when the voice has stopped.
    // After a refusal it ends without the callback.
    static engine::Coroutine::Step PlaySoundAndWait(std::string_view groupName, const PlayRequest& request, AudioCallback done);
    static engine::Coroutine::Step PlaySoundAtTransformAndWait(std::string_view groupName, engine::Transform& origin,
                                                               const PlayRequest& request, AudioCallback done);
    static engine::Coroutine::Step PlaySoundFollowingAndWait(std::string_view groupName, engine::Transform& origin,
                                                             const PlayRequest& request, AudioCallback done);

private:
    class WaitRoutine;
    /// A linked play sets off no linked plays of its own.
    enum class Cause : std::uint8_t { Request, Link };

    PlayResult PlaySoundCore(std::string_view groupName, const PlayPlace& place, const PlayRequest& request, Cause cause = Cause::Request);
    /// Returns the group's entry, or an empty reference if the request is refused.
    Ref<SoundGroupEntry> ValidatePlayRequest(std::string_view groupName, const PlayPlace& place) const;
    void PlayLinkedStartGroups(const SoundGroup& group, const PlayPlace& place, const PlayRequest& request);

    AudioManager& manager_;
};

}
