/*
 * Follows the picture of a wall between memory, its own file and a shared folder. Pictures are
 * squares of different sizes, so the width of a loaded texture tells whose picture it is. Most
 * checks go through a snapshot and a newly restored wall, which shows what was really stored. The
 * constructor registers the services that capturing and storing use before a test makes its first
 * wall.
 */
#include "modules/walls/WallFixture.h"
#include "persistence/files/StoragePath.h"
#include "support/FakeAppServices.h"
#include "support/FakeGameStates.h"
#include "support/FakePictureServices.h"
#include "support/QueuedScheduler.h"
#include "support/TempFolder.h"

using namespace game;

namespace {

struct WallPictureTest : WallFixture {
    WallPictureTest() {
        services.Register<IAppServices>(New<FakeAppServices>(temporary.path));
        services.Register<IActionScheduler>(New<QueuedScheduler>());
        services.Register<ICaptureService>(New<FakeCapture>());
        services.Register<IGameStateService>(slots);
    }
    Ref<WallBackground> MakeWithPicture(float side, MountClass mountClass = Back) {
        auto wall = Make(photo, mountClass);
        // A failed capture throws here, so a test doesn't go on with a wall that has no picture.
        wall->PictureSlot()->CaptureAndSave({}, {0, 0, side, side}).ThrowIfFailed();
        return wall;
    }
    /// Returns the side of the picture that the saved wall has when it is loaded, or 0 if it has none.
    int LoadedSide(const WallBackgroundSnapshot& saved) {
        auto texture = WallBackground::Restore(game, saved)->PictureSlot()->GetTexture();
        return texture ? texture->Width() : 0;
    }

    const TempFolder temporary;
    const Ref<FakeGameStates> slots = New<FakeGameStates>();
    const StoragePath shared{StorageRoot::TemporaryCache, {"shared"}};
};

TEST_F(WallPictureTest, EveryWallOfASharedTankKeepsItsOwnPicture) {
    walls.ReplaceAll({MakeWithPicture(8), MakeWithPicture(16, Side), Make(paint, MountClass{3})});
    EXPECT_EQ(ServiceOf(walls.Items()[0]).pictureChanges, 1);
    // The coloured wall has no picture to export and still answers Done.
    for (auto& wall : walls.Items()) EXPECT_EQ(wall->ExportTo(shared), PictureExport::Done);

    const auto originals = walls.ToSnapshots();
    auto adopted = originals;
    // After the change of owner the snapshot no longer leads to the stored picture, so 0 is loaded
    // until the import. The coloured wall's snapshot stays as it was.
    for (auto& saved : adopted) saved.AdoptOwner(*game);
    EXPECT_EQ(LoadedSide(adopted[0]), 0);
    EXPECT_EQ(adopted[2], originals[2]);

    walls.LoadSnapshots(game, adopted);
    // All walls import from the same folder, yet the sides 8 and 16 must not be mixed up.
    for (auto& wall : walls.Items()) EXPECT_TRUE(wall->ImportFrom(shared));
    EXPECT_EQ(LoadedSide(adopted[0]), 8);
    EXPECT_EQ(LoadedSide(adopted[1]), 16);
}

TEST_F(WallPictureTest, APictureFollowsACopyAndMovesToAnotherSlot) {
    auto original = MakeWithPicture(8);
    auto copy = New<WallBackground>(game, original->ToSeed());
    ASSERT_TRUE(copy->CopyPictureFrom(*original));
    auto saved = copy->ToSnapshot();
    EXPECT_EQ(LoadedSide(saved), 8);

    // Relocating updates the snapshot for slot 2. The original's picture stays behind, so it isn't
    // found once slot 2 is current.
    ASSERT_TRUE(saved.RelocatePicture(services, SaveSlot{1}, SaveSlot{2}));
    slots->slot = SaveSlot{2};
    EXPECT_EQ(LoadedSide(saved), 8);
    EXPECT_EQ(LoadedSide(original->ToSnapshot()), 0);
}

TEST_F(WallPictureTest, AWallWithoutItsPictureStaysUsable) {
    auto empty = Make(photo, Side), other = MakeWithPicture(8);
    EXPECT_EQ(empty->ExportTo(shared), PictureExport::NoPicture);
    EXPECT_FALSE(empty->ImportFrom(shared));
    EXPECT_EQ(empty->PictureSlot()->Status().state, PictureState::Absent);
    EXPECT_TRUE(empty->ToSnapshot().RelocatePicture(services, SaveSlot{1}, SaveSlot{2}));

    // A source without a picture, of another kind, or the wall itself leaves the picture of side 8
    // in place, as the copy below shows.
    for (auto& source : {empty, Make(reef), other}) EXPECT_TRUE(other->CopyPictureFrom(*source));
    EXPECT_TRUE(empty->CopyPictureFrom(*other));
    EXPECT_EQ(LoadedSide(empty->ToSnapshot()), 8);
}

TEST_F(WallPictureTest, ReleasingFreesTheTextureAndDroppingDeletesTheFile) {
    auto wall = MakeWithPicture(8);
    auto texture = wall->PictureSlot()->GetTexture();
    auto saved = wall->ToSnapshot();
    // Keep destroys the texture, although a reference to it is still held here, but leaves the
    // file for the next load.
    EXPECT_TRUE(wall->Release(ReleaseMode::Keep));
    EXPECT_FALSE(engine::Alive(texture));
    EXPECT_EQ(LoadedSide(saved), 8);

    // Drop works through another wall restored from the same snapshot, and the file is then gone
    // for both.
    EXPECT_TRUE(WallBackground::Restore(game, saved)->Release(ReleaseMode::Drop));
    EXPECT_EQ(LoadedSide(saved), 0);
    EXPECT_TRUE(Make(reef)->Release(ReleaseMode::Drop));
}

}
