/*
 * Tests a tool that saves a series of screenshots in several sizes, and the stamping of a small
 * picture onto a larger one. The series runs over several frames with the time scale at 0, so the
 * tests start it, run frames until it must be finished and then look at the files, the log and the
 * time scale. Whatever ends a series, failure and deactivation included, time has to run again.
 * The stamp tests need no scene, except for the one that counts warnings.
 */
#include "engine/assets/ImageConversion.h"
#include "engine/scene/Time.h"
#include "engine/view/ViewTest.h"
#include "persistence/files/FileOps.h"
#include "rendering/painting/TexturePainter.h"
#include "rendering/screenshots/ScreenshotSizesTool.h"
#include "rendering/screenshots/TextureStamp.h"

namespace game {
namespace {

using namespace engine;

struct ScreenshotTest : ViewTest {
    ScreenshotTest() {
        // Only the upper half is green, so a picture that was saved upside down would be noticed.
        AddMesh(Flat(Green), {}, Quad(-1, 0, 1, 1));
        tool->folder = "series";
        tool->sizes = {{16, 8, "wide"}, {6, 12, "tall"}};
    }
    void RunSeries() {
        // Capture only starts the series. Forty frames are ample for the few sizes that the tests
        // ask for.
        tool->Capture();
        for (int i = 0; i < 40; ++i) world.RunFrame(0.02f);
    }

    const std::filesystem::path pictures = world.application.picturesPath;
    const Ref<ScreenshotSizesTool> tool = camera->GetGameObject().AddComponent<ScreenshotSizesTool>();
};

TEST_F(ScreenshotTest, ASeriesWritesEachSizeWhileTimeStandsStill) {
    tool->Capture();
    // A second call while a series is running must not start another, which the two files counted
    // below confirm.
    tool->Capture();
    world.RunFrame(0.02f);
    EXPECT_EQ(Time::TimeScale(), 0);
    for (int i = 0; i < 40; ++i) world.RunFrame(0.02f);
    EXPECT_EQ(Time::TimeScale(), 1);
    EXPECT_FALSE(camera->targetTexture);

    auto files = FileOps::ListFiles(pictures / "series");
    ASSERT_EQ(files.size(), 2u);
    for (std::size_t i = 0; i < files.size(); ++i) {
        auto& size = tool->sizes[1 - i];   // by name
        // Loading replaces the size of one pixel by that of the file, so the dimensions checked
        // next come from what was written.
        Texture2D picture(1, 1);
        ASSERT_TRUE(ImageConversion::LoadImage(picture, FileOps::ReadFile(files[i], FileOps::FileStatus).Value()));
        EXPECT_EQ(picture.Width(), size.width);
        EXPECT_EQ(picture.Height(), size.height);
        EXPECT_THAT(picture.GetPixel(size.width / 2, size.height - 2), LooksLike(Green));
        EXPECT_THAT(picture.GetPixel(size.width / 2, 1), LooksLike(Color::black));
    }
}

TEST_F(ScreenshotTest, ANameStaysInItsFolder) {
    // Taken as a path, this name would lead out of the folder. The single file found inside it
    // shows that the name was made harmless.
    tool->sizes = {{4, 4, "/../../outside"}};
    RunSeries();
    EXPECT_EQ(FileOps::ListFiles(pictures / "series").size(), 1u);
}

TEST_F(ScreenshotTest, TimeRunsAgainHoweverASeriesEnds) {
    ASSERT_TRUE(FileOps::WriteFile(pictures / "series", Bytes{1}, FileOps::FileStatus));   // a file where the folder should be
    RunSeries();
    EXPECT_EQ(Time::TimeScale(), 1);
    // One warning for each of the two sizes: the first failure does not end the series.
    EXPECT_EQ(world.log.Count(LogKind::Warning, "A screenshot was lost"), 2);

    tool->sizes.clear();
    tool->Capture();
    EXPECT_EQ(Time::TimeScale(), 1) << "nothing to do";

    tool->sizes = {{8, 8, "late"}};
    tool->Capture();
    EXPECT_EQ(Time::TimeScale(), 0);
    // Deactivating the object stops the series before it can finish by itself, so the tool has to
    // restore time as it is switched off.
    camera->GetGameObject().SetActive(false);
    EXPECT_EQ(Time::TimeScale(), 1) << "the tool was switched off meanwhile";
    expectedError = "inactive";
    tool->Capture();
    EXPECT_EQ(Time::TimeScale(), 1);

    auto alone = New<GameObject>()->AddComponent<ScreenshotSizesTool>();
    alone->Capture();
    EXPECT_EQ(Time::TimeScale(), 1) << "there is no camera";
}

TEST(TextureStampTest, PlacesAStampByItsAnchor) {
    const Texture2D target(1000, 500);
    const Texture2D stamp(200, 100);
    // The width is 0.1 of 1000 and the stamp's shape makes the height 50. The margin of 25 is 0.05
    // of the target's height on both axes, so right is 1000 - 100 - 25 = 875 and top is 500 - 50 -
    // 25 = 425. An unknown anchor falls back to the corner without a margin.
    const struct {
        StampAnchor anchor;
        RectInt area;
    } cases[] = {
        {StampAnchor::BottomRight, {875, 25, 100, 50}}, {StampAnchor::TopRight, {875, 425, 100, 50}},
        {StampAnchor::BottomLeft, {25, 25, 100, 50}},   {StampAnchor::TopLeft, {25, 425, 100, 50}},
        {StampAnchor::Center, {450, 225, 100, 50}},     {StampAnchor(9), {0, 0, 100, 50}},
    };
    for (auto& [anchor, area] : cases) EXPECT_EQ(TextureStamp::Place(target, stamp, anchor, 0.1f, 0.05f), area) << int(anchor);
}

TEST(TextureStampTest, BlendsTheStampAndCutsWhatLiesOutside) {
    // opaque red on its left half, clear on its right
    auto stamp = TexturePainter::Paint(4, [](Vector2 uv) { return Color(1, 0, 0, uv.x < 0.5f ? 1 : 0); });
    // Builds a new target for each use, because stamping destroys the one it is given and returns
    // another.
    auto blue = [] { return TexturePainter::Paint(4, [](Vector2) { return Color(0, 0, 1); }); };
    auto count = [](const Ref<Texture2D>& texture) { return std::ranges::count(texture->GetPixels(), Color(1, 0, 0)); };

    auto target = blue();
    // Half of 4 gives a stamp of 2 by 2. Its left column is red, two pixels, and its clear right
    // column leaves the blue as it was.
    auto stamped = TextureStamp::Stamp(target, *stamp, StampAnchor::BottomLeft, 0.5f, 0);
    EXPECT_EQ(count(stamped), 2);
    EXPECT_EQ(stamped->GetPixel(0, 0), Color(1, 0, 0));
    EXPECT_EQ(stamped->GetPixel(1, 0), Color(0, 0, 1));
    EXPECT_FALSE(Alive(target));
    // The stamp grows to 16 by 16 and is centred, so the border between red and clear runs through
    // the middle of the target. Two columns of four pixels turn red.
    EXPECT_EQ(count(TextureStamp::Stamp(blue(), *stamp, StampAnchor::Center, 4, 0)), 8) << "four times as large";
    // Only the pixel at (3, 3) lies inside the target, and it receives the stamp's lower left
    // corner, which is red.
    EXPECT_EQ(count(TextureStamp::Overlay(blue(), *stamp, {3, 3, 4, 4})), 1);
}

TEST_F(ScreenshotTest, AnUnreadableStampLeavesTheTargetAsItIs) {
    auto target = New<Texture2D>(4, 4);
    Texture2D stamp(2, 2);
    stamp.MakeNonReadable();
    // The same object comes back and stays alive, unlike after a successful stamp, so a caller can
    // use the result either way.
    EXPECT_EQ(TextureStamp::Stamp(target, stamp, StampAnchor::Center, 1, 0), target);
    EXPECT_TRUE(Alive(target));
    EXPECT_EQ(world.log.Count(LogKind::Warning), 1);
}

}
}
