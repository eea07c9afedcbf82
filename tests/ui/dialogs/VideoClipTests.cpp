#include "support/ScreenTest.h"
#include "ui/dialogs/VideoClipScreen.h"

using namespace engine;

namespace game {
namespace {

struct VideoClipTest : ScreenTest {
    Ref<VideoClip> ClipOf(int width, int frames) {
        return New<VideoClip>(width, 8, 10.0f, frames, [](int, Texture2D& picture) { picture.SetPixel32(0, 0, {}); });
    }
};

TEST_F(VideoClipTest, OneClipAfterTheOtherIsHeardOf) {
    auto& image = *Add("Display", {64, 32}).AddComponent<RawImage>();
    std::string heard;
    auto player = New<VideoClipPlayer>(
        image,
        VideoClipPlayer::Events{.started = [&] { heard += 's'; }, .finished = [&] { heard += 'f'; }, .interrupted = [&] { heard += 'i'; }});
    auto clip = ClipOf(16, 3);
    player->Play(clip);
    Run();
    auto target = image.GetTexture();
    EXPECT_EQ(target->Width(), 16);
    player->Play(clip);
    EXPECT_EQ(image.GetTexture(), target) << "a clip of the same size uses the texture again";
    RunFor(1);
    player->Play(ClipOf(32, 3));
    EXPECT_EQ(image.GetTexture()->Width(), 32);
    EXPECT_EQ(heard, "sisf");
    player = nullptr;
    EXPECT_FALSE(image.GetTexture());
}

TEST_F(VideoClipTest, TheHelpListsWhatThereIs) {
    auto videos = New<VideoClipService>(services, [&](ClipKind kind) { return kind == ClipKind::Fish ? ClipOf(16, 3) : nullptr; });
    ASSERT_EQ(videos->GetEntries().size(), 1u);
    EXPECT_EQ(videos->CreateEntry(ClipKind(9))->GetInfo(), nullptr);

    auto request = New<VideoClipRequest>(services);
    request->entry = videos->GetEntries()[0];
    request->clip = videos->GetClip(ClipKind::Fish);
    auto screen = screens->OpenAs<VideoClipScreen>(request);
    WaitForPanels();
    EXPECT_TRUE(IsShown("Choose your fish"));
    EXPECT_TRUE(screen->display->GetTexture());
    EXPECT_FALSE(IsShown("This video can’t be shown."));
    screens->CloseAll();
    WaitForPanels();
}

TEST_F(VideoClipTest, AVideoThatCantBeShownSaysSo) {
    auto videos = New<VideoClipService>(services, nullptr);
    for (auto& clip : {Ref<VideoClip>(), ClipOf(16, 0)}) {
        auto request = New<VideoClipRequest>(services);
        request->entry = videos->CreateEntry(ClipKind::Fish);
        request->clip = clip;
        screens->Open(request);
        WaitForPanels();
        EXPECT_TRUE(IsShown("This video can’t be shown."));
        EXPECT_TRUE(IsShown("Choose your fish"));
        screens->CloseAll();
        WaitForPanels();
    }
}

}
}
