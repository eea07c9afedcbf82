/*
 * Plays a clip by working out which frame the elapsed real time calls for, painting it into a
 * picture and blitting that to the target. A playback exists just while the player is playing.
 * Event handlers may replace it, so Advance is done with it before it raises an event.
 */
#include "engine/effects/VideoPlayer.h"
#include "base/Numbers.h"
#include "engine/graphics/Graphics.h"

namespace engine {

void VideoPlayer::Play() { playback_ = Playback{clip}; }
void VideoPlayer::Stop() { playback_.reset(); }

void VideoPlayer::OnDisable() {
    EffectSystem::Current().Remove(*this);
    Stop();
}

void VideoPlayer::Advance(const Clock& clock) {
    if (!playback_ || IsDestroyed()) return;
    bool isFirstFrame = playback_->shownFrame < 0;
    // The first frame is shown at time 0, however long the game frame before it took.
    if (!isFirstFrame) playback_->time += clock.unscaledDeltaTime;

    bool isOver = false;
    try {
        isOver = !ShowDueFrame(*playback_);
    } catch (const std::exception& error) {
        // Stops before raising the event, so that a Play in the handler isn't undone.
        Stop();
        return errorReceived.Raise(*this, error.what());
    }

    if (isFirstFrame) started.Raise(*this);
    if (!isOver) return;
    Stop();
    loopPointReached.Raise(*this);
}

bool VideoPlayer::ShowDueFrame(Playback& playback) const {
    if (!Alive(playback.clip)) throw game::Error("There is no clip to play.");
    if (!Alive(targetTexture)) throw game::Error("There is no texture to play the clip into.");
    auto& playing = *playback.clip;
    if (playing.width < 1 || playing.height < 1 || playing.frameCount < 1 || !(playing.frameRate > 0))
        throw game::Error("The clip has no frames.");

    auto due = game::ToInteger<int>(playback.time * playing.frameRate);
    // At 25 frames a second, frame 50 is due after 2 seconds. A clip of 50 frames then still shows
    // frame 49 if that was skipped, and counts as over.
    auto frame = std::min(due, playing.frameCount - 1);
    if (playback.shownFrame != frame) {
        playback.shownFrame = frame;
        if (!playback.picture) playback.picture = New<Texture2D>(playing.width, playing.height);
        playback.picture->wrapMode = TextureWrapMode::Clamp;
        playing.paint(frame, *playback.picture);
        // Restored after the blit, so that later drawing keeps its own target.
        auto previousTarget = RenderTexture::Active();
        Graphics::Blit(playback.picture, targetTexture);
        RenderTexture::SetActive(previousTarget);
    }
    return due < playing.frameCount;
}

}
