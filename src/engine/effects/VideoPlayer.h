#pragma once
#include "base/Event.h"
#include "engine/assets/RenderTexture.h"
#include "engine/effects/EffectSystem.h"
#include "engine/effects/VideoClip.h"

namespace engine {

/// Plays a clip once into a render texture, in real time. It stops when the component stops running.
/// The events are raised after late update, never inside `Play`; their handlers may play again.
class VideoPlayer : public Component, private IEffect {
public:
    Ref<VideoClip> clip;                ///< read by `Play`
    Ref<RenderTexture> targetTexture;   ///< the frames are stretched over it; it keeps the last one

    /// The first frame has been shown.
    game::Event<VideoPlayer&> started;
    /// The last frame has had its time, and the player has stopped.
    game::Event<VideoPlayer&> loopPointReached;
    /// The player has stopped because clip or target is missing or unusable, or a frame couldn't be painted.
    game::Event<VideoPlayer&, const std::string&> errorReceived;

    /// Starts the clip from its beginning.
    void Play();
    /// Raises no event.
    void Stop();
    bool IsPlaying() const { return playback_.has_value(); }

    void OnEnable() override { EffectSystem::Current().Add(*this); }
    void OnDisable() override;

private:
    struct Playback {
        Ref<VideoClip> clip;
        Ref<Texture2D> picture = {};   ///< empty until the first frame
        double time = 0;
        int shownFrame = -1;
    };

    void Advance(const Clock& clock) override;
    /// Shows the frame that is due, and returns false once the clip is over. Throws when it can't be shown.
    bool ShowDueFrame(Playback& playback) const;

    std::optional<Playback> playback_;
};

}
