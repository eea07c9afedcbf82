/*
 * Follows a picture from capture to a file in the save slot's folder, and from there to a texture
 * that is loaded on demand. The tests use real files in a temporary folder, with fakes for the
 * capture service and the game state, whose slot decides which folder a loader works in. They
 * cover ownership of textures, transfer between identities and slots, damaged files, and removal.
 */
#include "persistence/StorageFixture.h"
#include "persistence/files/SlotPaths.h"
#include "records/pictures/AssetSlotLoader.h"
#include "support/FakeGameStates.h"
#include "support/FakePictureServices.h"
#include "support/QueuedScheduler.h"

using namespace game;
using engine::Texture2D;

namespace {

struct AssetSlotLoaderTest : StorageFixture {
    AssetSlotLoaderTest() {
        context.Register<IActionScheduler>(New<QueuedScheduler>());
        context.Register<ICaptureService>(capture);
        context.Register<IGameStateService>(slots);
    }
    static TypedValue Wall(std::string key) { return {IdentityKind::PictureWallBackground, std::move(key)}; }
    static Outcome Capture(AssetSlotLoader& picture, float side) { return picture.CaptureAndSave({}, {0, 0, side, side}); }
    void Store(const TypedValue& identity, float side) {
        AssetSlotLoader picture(context, identity);
        Capture(picture, side).ThrowIfFailed();
    }
    /// Returns 0 if no picture can be loaded.
    int StoredSide(const TypedValue& identity) {
        // A new loader each time means the side comes from the stored file, not from a texture
        // another loader still holds.
        auto texture = AssetSlotLoader(context, identity).GetTexture();
        return texture ? texture->Width() : 0;
    }

    const Ref<FakeCapture> capture = New<FakeCapture>();
    const Ref<FakeGameStates> slots = New<FakeGameStates>();
    const std::filesystem::path pictures = folder / "data/Slot1/RecordPictures";
    const StoragePath shared{StorageRoot::TemporaryCache, {"shared"}};
};

TEST_F(AssetSlotLoaderTest, CapturesLoadsUnloadsAndDeletes) {
    // Stands in for a view that shows the picture. When told of a change it notes whether the
    // texture it was showing still exists, then fetches the new one.
    struct Owner : IAssetSlotOwner {
        void OnPictureChanged(AssetSlotLoader& picture) override {
            previousWasAlive = engine::Alive(shown);
            shown = picture.GetTexture();
        }
        Ref<Texture2D> shown;
        bool previousWasAlive = false;
    };
    AssetSlotLoader plain(context, Wall("1"));
    EXPECT_EQ(plain.Status(), ImageSlotStatus{PictureState::Absent});
    ASSERT_TRUE(Capture(plain, 8));
    // A capture only stores the picture; it is not loaded until GetTexture is called. The captured
    // source texture is destroyed once it has been saved.
    EXPECT_EQ(plain.Status(), (ImageSlotStatus{PictureState::Stored, true, 8, 8, engine::TextureFormat::DXT1}));
    EXPECT_FALSE(engine::Alive(capture->last));

    auto owner = New<Owner>();
    AssetSlotLoader picture(context, Wall("1"), owner);
    // The owner must already show the first texture, or the callback would have no old one to
    // examine.
    auto first = owner->shown = picture.GetTexture();
    EXPECT_EQ(picture.Status().state, PictureState::Loaded);
    EXPECT_EQ(picture.GetTexture(), first);
    ASSERT_TRUE(Capture(picture, 16));
    // The old texture outlives the callback, so the owner can switch over before it is destroyed.
    EXPECT_TRUE(owner->previousWasAlive);
    EXPECT_FALSE(engine::Alive(first));
    EXPECT_EQ(owner->shown->Width(), 16);

    // A region without area fails, and the failure leaves both the file and the loaded texture in
    // place.
    EXPECT_FALSE(Capture(picture, 0));
    EXPECT_EQ(picture.GetTexture(), owner->shown);
    picture.Unload();
    EXPECT_FALSE(engine::Alive(owner->shown));
    EXPECT_EQ(picture.Status().state, PictureState::Stored);

    EXPECT_TRUE(picture.GetTexture());
    EXPECT_TRUE(picture.Delete());
    // Unloading after a delete must be harmless and must not bring the Stored state back.
    picture.Unload();
    EXPECT_EQ(picture.Status().state, PictureState::Absent);
    EXPECT_EQ(FileNames(pictures), "");
}

TEST_F(AssetSlotLoaderTest, SurvivesExportImportAndCopies) {
    AssetSlotLoader original(context, Wall("1")), imported(context, Wall("2")), copy(context, Wall("3"));
    EXPECT_EQ(original.ExportTo(shared), PictureExport::NoPicture);
    ASSERT_TRUE(Capture(original, 8));
    ASSERT_TRUE(Capture(copy, 16));
    // Loads the copy's own picture first, so that the comparison after CopyFromObject fails if the
    // old texture is still handed out.
    ASSERT_TRUE(copy.GetTexture());
    const Bytes pixels = original.GetTexture()->Data();

    EXPECT_EQ(original.ExportTo(shared), PictureExport::Done);
    EXPECT_EQ(original.ExportTo(StoragePath(StorageRoot::TemporaryCache, {".."})), PictureExport::Failed);
    ASSERT_TRUE(imported.ImportFrom(shared));
    EXPECT_EQ(imported.GetTexture()->Data(), pixels);
    ASSERT_TRUE(copy.CopyFromObject(Wall("2")));
    EXPECT_EQ(copy.GetTexture()->Data(), pixels);

    // Copies only this loader's picture: after the switch to the main slot, wall 1 has the same
    // pixels there and wall 2 has none.
    ASSERT_TRUE(original.CopyBetweenFolders(SaveSlot{1}, SaveSlot::Main));
    EXPECT_EQ(StoredSide(Wall("1")), 8);
    slots->slot = SaveSlot::Main;
    EXPECT_EQ(AssetSlotLoader(context, Wall("1")).GetTexture()->Data(), pixels);
    EXPECT_EQ(StoredSide(Wall("2")), 0);
}

TEST_F(AssetSlotLoaderTest, BadFilesGiveAStatusAndNeverReplaceAGoodPicture) {
    Store(Wall("1"), 8);
    // Just one picture has been stored so far, so the first file listed is the one to damage.
    const auto file = FileOps::ListFiles(pictures).at(0);
    const std::string good = ReadText(file);
    // The file starts with its kind (one byte), its version (two), the storage option, the opaque flag and the width.
    auto changed = [&](std::size_t offset, char value) { return std::string(good).replace(offset, 1, 1, value); };
    struct Case {
        const char* name;
        std::string content;
        PictureState state;
        bool isKept;
    };
    for (auto& [name, content, state, isKept] : {
             // Only content that is no picture at all gets its file deleted. An empty file counts
             // as absent but stays, as do a newer version and a file whose changed width asks for
             // more pixels than it holds.
             Case{"empty", "", PictureState::Absent, true},
             Case{"no picture", "hello", PictureState::Absent, false},
             Case{"newer version", changed(1, 1), PictureState::Undecodable, true},
             Case{"pixels missing", changed(5, 64), PictureState::Unreadable, true},
         }) {
        SCOPED_TRACE(name);
        WriteText(file, content);
        AssetSlotLoader picture(context, Wall("1"));
        EXPECT_FALSE(picture.GetTexture());
        EXPECT_EQ(picture.Status(), ImageSlotStatus{state});
        EXPECT_EQ(std::filesystem::exists(file), isKept);

        // Replaces the damaged file with a good picture of side 16, then puts the same bad content
        // where the import reads. Neither the failed import nor the copy from an unknown identity
        // may touch the 16.
        ASSERT_TRUE(Capture(picture, 16));
        WriteText(folder / "cache/shared/Picture", content);
        EXPECT_FALSE(picture.ImportFrom(shared));
        EXPECT_FALSE(picture.CopyFromObject(Wall("unknown")));
        EXPECT_EQ(StoredSide(Wall("1")), 16);
    }
}

TEST_F(AssetSlotLoaderTest, AnIdentityCannotLeaveTheFolder) {
    for (auto text : {"../../escaped", "/escaped", "..\\escaped", ".."}) {
        Store(TypedValue::Parse(text), 8);
        Store(Wall(text), 8);
    }
    // Four texts in two kinds of identity must give eight separate files. The recursive search
    // over the whole test folder finds the same eight, so none was written elsewhere.
    EXPECT_EQ(FileOps::ListFiles(pictures).size(), 8u);
    EXPECT_EQ(FileOps::FindFiles(folder, "", FileOps::Depth::Recursive), FileOps::ListFiles(pictures));
}

TEST_F(AssetSlotLoaderTest, PruningRemovesOnlyOrphansOfTheCurrentSlot) {
    const TypedValue tank(IdentityKind::Tank, "1");
    for (auto& identity : {Wall("1"), Wall("2"), tank}) Store(identity, 8);
    WriteText(ConfigFilePath(context), "kept");
    slots->slot = SaveSlot{2};
    Store(Wall("2"), 8);

    slots->slot = SaveSlot{1};
    // Pruning acts on the current slot, which is why slot 1 is selected again first. Wall 9 is
    // listed but has no file, which is no error. The tank goes too, because the list does not name
    // it.
    ASSERT_TRUE(AssetSlotLoader::PruneOrphans(context, std::array{Wall("1"), Wall("9")}));
    EXPECT_EQ(StoredSide(Wall("1")), 8);
    EXPECT_EQ(StoredSide(Wall("2")), 0);
    EXPECT_EQ(StoredSide(tank), 0);

    // Deletes the pictures of one slot only; the configuration file beside them and the pictures
    // of slot 2 remain.
    ASSERT_TRUE(AssetSlotLoader::DeleteAllIn(context, SaveSlot{1}));
    EXPECT_EQ(FileNames(pictures), "");
    EXPECT_EQ(ReadText(folder / "data/Slot1/Config"), "kept");
    slots->slot = SaveSlot{2};
    EXPECT_EQ(StoredSide(Wall("2")), 8);
}

}
