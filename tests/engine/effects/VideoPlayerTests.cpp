/*
 * Checks when a video player paints, what it reports and what remains in its target texture. The
 * painter of the test clip logs the frame numbers into the same list as the three events, so the
 * expected lists show the order of painting and reporting. The clip has four frames at four a
 * second and lasts one second. Run advances the world and empties the list, so a result holds just
 * what happened since the run before.
 */
#include "engine/effects/VideoPlayer.h"
#include "support/PictureTest.h"
#include "support/SceneTest.h"

using namespace engine;

namespace {

using CallLog = std::vector<std::string>;

struct PlayerListener : virtual game::Shared {
    CallLog calls;
    int replays = 0;

    void OnStarted(VideoPlayer&) { calls.push_back("started"); }
    void OnError(VideoPlayer&, const std::string& message) { calls.push_back(message); }
    void OnEnded(VideoPlayer& player) {
        calls.push_back("ended");
        // Starts the player again from inside its own event. The count also falls at ends without
        // a replay, so a test sets it just before it is needed.
        if (replays-- > 0) player.Play();
    }
};

struct VideoPlayback : game::SceneTest {
    Ref<PlayerListener> listener = New<PlayerListener>();
    Ref<VideoPlayer> player = Add<VideoPlayer>();

    VideoPlayback() {
        player->clip = New<VideoClip>(2, 2, 4, 4, [this](int frame, Texture2D&) { listener->calls.push_back(std::to_string(frame)); });
        player->targetTexture = New<RenderTexture>(2, 2, 24);
        player->started.Add(game::Bind<&PlayerListener::OnStarted>(listener.Get()));
        player->loopPointReached.Add(game::Bind<&PlayerListener::OnEnded>(listener.Get()));
        player->errorReceived.Add(game::Bind<&PlayerListener::OnError>(listener.Get()));
    }
    CallLog Run(int frames, float seconds) {
        world.RunFrames(frames, seconds);
        return std::exchange(listener->calls, {});
    }
};

TEST_F(VideoPlayback, PaintsOnlyTheFramesThatRealTimeCallsFor) {
    Time::SetTimeScale(0);
    // Nothing is painted until Play is called.
    EXPECT_EQ(Run(1, 1), CallLog{});
    player->Play();
    // The steps are half as long as a video frame, so every second one paints nothing. The time
    // scale of 0 doesn't hold the video back.
    EXPECT_EQ(Run(8, 0.125f), (CallLog{"0", "started", "1", "2", "3"}));
    EXPECT_TRUE(player->IsPlaying());
    EXPECT_EQ(Run(5, 0.125f), CallLog{"ended"});
    EXPECT_FALSE(player->IsPlaying());

    listener->replays = 1;
    player->Play();
    // The second step is at 0.625 seconds, which is frame 2, so frame 1 is skipped. The third is
    // at 1.25, past the end, but the last frame is still painted before the end is reported.
    EXPECT_EQ(Run(9, 0.625f), (CallLog{"0", "started", "2", "3", "ended", "0", "started", "2", "3", "ended"}));
}

TEST_F(VideoPlayback, StoppingAndHidingEndItSilently) {
    player->Play();
    // The returned list is dropped, which clears the log for the check after Stop.
    Run(2, 0.25f);
    player->Stop();
    EXPECT_EQ(Run(9, 0.25f), CallLog{});

    player->Play();
    EXPECT_EQ(Run(1, 0.25f), (CallLog{"0", "started"}));
    player->GetGameObject().SetActive(false);
    // Showing the object again doesn't resume the video.
    player->GetGameObject().SetActive(true);
    EXPECT_EQ(Run(9, 0.25f), CallLog{});
}

TEST_F(VideoPlayback, AnErrorIsReportedOnceAndStopsIt) {
    auto paint = [](int, Texture2D&) { throw game::Error("no paint"); };
    // Holds the valid clip and texture as well, since the loop overwrites both on the player.
    const std::tuple<Ref<VideoClip>, Ref<RenderTexture>, std::string> cases[] = {
        {nullptr, player->targetTexture, "There is no clip to play."},
        {player->clip, nullptr, "There is no texture to play the clip into."},
        {New<VideoClip>(0, 2, 4, 4, paint), player->targetTexture, "The clip has no frames."},
        {New<VideoClip>(2, 2, NAN, 4, paint), player->targetTexture, "The clip has no frames."},
        {New<VideoClip>(2, 2, 4, 4, paint), player->targetTexture, "no paint"},
    };
    for (auto& [clip, target, message] : cases) {
        player->clip = clip;
        player->targetTexture = target;
        player->Play();
        // Three frames and a single message: the error isn't repeated, and neither a start nor an
        // end is reported.
        EXPECT_EQ(Run(3, 0.25f), CallLog{message});
        EXPECT_FALSE(player->IsPlaying());
    }
}

using VideoPictures = PictureTest;

// SetPixels fills the lower row first, so red or green belongs at the bottom and blue on top. The
// clip has two frames, and the later steps show that the target keeps the last one after the end.
TEST_F(VideoPictures, FramesReachTheTargetUprightAndTheLastOneStays) {
    auto player = New<GameObject>()->AddComponent<VideoPlayer>();
    player->clip = New<VideoClip>(1, 2, 4, 2, [](int frame, Texture2D& picture) { picture.SetPixels({frame == 0 ? Red : Green, Blue}); });
    player->targetTexture = New<RenderTexture>(1, 2, 24);
    player->Play();
    for (auto lowerPixel : {Red, Green, Green, Green}) {
        world.RunFrame(0.25f);
        // Painting into the target must not leave it active for later drawing.
        EXPECT_FALSE(RenderTexture::Active());
        Picture picture(player->targetTexture);
        EXPECT_THAT(picture.At(0, 0), LooksLike(lowerPixel));
        EXPECT_THAT(picture.At(0, 1), LooksLike(Blue));
    }
}

}
