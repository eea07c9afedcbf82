#include "api/ICaptureService.h"
#include "engine/assets/ImageConversion.h"
#include "modules/walls/WallBackgroundSet.h"
#include "persistence/files/FileOps.h"
#include "records/pictures/AssetSlotLoader.h"
#include "support/ControllerTest.h"
#include "support/FakeAppServices.h"
#include "ui/controllers/WallBackgroundController.h"
#include "ui/files/FileDialogService.h"
#include "ui/screens/setup/ImageImportScreen.h"

using namespace engine;

namespace game {
namespace {

/// Remembers which part was asked for.
struct PartCapture final : ICaptureService {
    Rect part;
    Ref<Texture2D> Capture(const Ref<Texture2D>&, const Rect& region) override {
        part = region;
        return New<Texture2D>(4, 4, TextureFormat::RGB24);
    }
};

/// A tank whose wall takes the player's own picture: 10 by 8 pixels at least, and 1.2 times as wide as high.
struct PictureImportTest : ControllerTest {
    PictureImportTest() {
        services.Register<IAppServices>(New<FakeAppServices>(folder.path));
        services.Register<ICaptureService>(capture);
        services.Register<FileDialogService>(New<FileDialogService>(services));
        auto link = FirstLink<WallBackgroundModule>([](auto& data) { return data.kind == WallBackgroundKind::Picture; });
        wall = New<WallBackground>(game, WallBackgroundSeed::Of(link, 0, MountClass{1}));
        tank->GetWallBackgrounds().ReplaceAll({wall});
    }
    Ref<ImageImportScreen> Open() {
        controller->Edit(All, tank, MountClass{1});
        RunFor(1);
        return screens->Find<ImageImportScreen>();
    }
    std::filesystem::path WritePicture(int width, int height, TextureFormat format = TextureFormat::RGBA32) {
        auto file = folder.path / "picture.png";
        EXPECT_TRUE(FileOps::WriteFile(file, ImageConversion::EncodeToPNG(*New<Texture2D>(width, height, format)), FileOps::FileStatus));
        return file;
    }
    void Drag(const Vector2& from, const Vector2& to) {
        MoveTo(from);
        InterfaceTest::Press();
        MoveTo(to);
        Release();
    }

    Ref<PartCapture> capture = New<PartCapture>();
    Ref<WallBackgroundController> controller = Make<WallBackgroundController>();
    Ref<WallBackground> wall;
};

TEST_F(PictureImportTest, ThePartInTheFrameComesOntoTheWall) {
    auto screen = Open();
    Press("Use it");
    EXPECT_TRUE(IsShown("Choose a picture first."));
    CloseAll();
    screen = Open();
    screen->Request().present = New<Texture2D>(240, 100, TextureFormat::RGB24);
    screen->Refresh();
    Run(2);
    auto& frame = *screen->pictureView->frame;
    EXPECT_EQ(frame.Part(), (Rect{0.25f, 0, 0.5f, 1}));

    // to the left edge, then its upper right corner to the middle of the frame
    auto picture = AreaOf(frame);
    Drag(picture.Center(), {picture.x, picture.Center().y});
    EXPECT_NEAR(frame.Part().x, 0, 1e-4f);
    Drag({picture.x + picture.width / 2, picture.YMax()}, {picture.x + picture.width / 4, picture.Center().y});
    EXPECT_NEAR(frame.Part().width, 0.25f, 0.01f);
    EXPECT_NEAR(frame.Part().height, 0.5f, 0.02f);
    EXPECT_NEAR(frame.Part().y, 0, 1e-4f);

    Press("Use it");
    EXPECT_EQ(capture->part, frame.Part());
    EXPECT_TRUE(wall->PictureSlot()->Status().HasPicture());
    EXPECT_TRUE(screens->OpenScreens().empty());
}

TEST_F(PictureImportTest, OnlyUsablePicturesAreShown) {
    auto screen = Open();
    auto& view = *screen->pictureView;
    auto refused = [&](const std::filesystem::path& file, const char* reason) {
        auto before = view.Picture();
        view.LoadFile(file);
        EXPECT_TRUE(IsShown(reason)) << file;
        EXPECT_EQ(view.Picture(), before);
        Press("OK");
        RunFor(1);
    };
    refused(WritePicture(9, 8), "It needs 10 × 8 pixels at least.");
    refused(WritePicture(10, 7), "It needs 10 × 8 pixels at least.");
    view.LoadFile(WritePicture(10, 8));
    ASSERT_TRUE(view.Picture());
    EXPECT_EQ(view.Picture()->Format(), TextureFormat::RGB24);

    refused(folder.path / "gone.png", "This isn’t a picture");
    refused(folder.path, "This isn’t a picture");
    refused("assets/texts/en.txt", "This isn’t a picture");
    auto huge = FileOps::ReadFile(WritePicture(10, 8), FileOps::FileStatus).Value();
    huge[18] = 0xFF;   // its header claims millions of columns
    ASSERT_TRUE(FileOps::WriteFile(folder.path / "huge.png", huge, FileOps::FileStatus));
    refused(folder.path / "huge.png", "This isn’t a picture");
}

TEST_F(PictureImportTest, AWallThatIsGoneGetsNoPicture) {
    auto screen = Open();
    screen->Request().present = New<Texture2D>(240, 100, TextureFormat::RGB24);
    screen->Refresh();
    tank->GetWallBackgrounds().ReplaceAll({});
    Press("Use it");
    EXPECT_FALSE(wall->PictureSlot()->Status().HasPicture());
}

TEST_F(PictureImportTest, TheBrowserOpensOnceAndItsPictureIsShown) {
    auto screen = Open();
    WritePicture(20, 20);
    std::filesystem::create_directories(folder.path / "pictures");
    std::filesystem::rename(folder.path / "picture.png", folder.path / "pictures" / "picture.png");
    screen->chooseButton->OnSubmit();
    screen->chooseButton->OnSubmit();
    RunFor(1);
    EXPECT_EQ(screens->OpenScreenCount(), 2);
    Click(canvasObject->GetComponentInChildren<FileBrowserScreen>()->list->FindCell(0)->GetGameObject());
    Press("Open");
    for (int i = 0; i < 3; ++i) {
        RunFor(1);
        scheduler->RunAll();
    }
    ASSERT_TRUE(screen->pictureView->Picture());
    EXPECT_FALSE(screen->hintLabel->IsActiveAndEnabled());
}

}
}
