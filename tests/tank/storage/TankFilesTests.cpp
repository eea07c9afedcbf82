#include "modules/walls/WallBackgroundSet.h"
#include "persistence/files/FileStore.h"
#include "records/pictures/PictureFile.h"
#include "support/FakeAppServices.h"
#include "support/FakePictureServices.h"
#include "support/FakeUiService.h"
#include "support/StoredBytes.h"
#include "support/TankFixture.h"
#include "support/TempFolder.h"
#include "tank/TankSet.h"
#include "tank/storage/TankFile.h"
#include "tank/storage/TankFiles.h"

using namespace game;

namespace {

/// A stocked tank, saved in `file`, and a set for others.
struct TankFilesTest : testing::Test, TankFixture, IRecordListRule<TankModule>, IRecordSetRule<TankModule> {
    TankFilesTest() {
        services.Register<IAppServices>(New<FakeAppServices>(folder.path));
        EXPECT_EQ(SaveTankFile(*tank, file).code, SaveStatus::Saved);
    }
    int MaxCount(const Ref<ITank>&) override { return maxTanks; }
    LoadResult<Ref<ITank>> Load() { return LoadTankFile(game, tanks, file); }

    /// Replaces the file by one of the changed tank.
    void SaveChanged(const std::function<void(TankSnapshot&)>& change) {
        TankSaveHolder holder{TankSnapshot::Capture(*tank)};
        change(holder.snapshot);
        Save(holder);
    }
    void Save(const auto& holder) {
        auto store = New<FileStore>(services, StreamMode::CompressedEnciphered, StoragePath(StorageRoot::None, {folder.path}));
        ASSERT_EQ(store->Save(holder, {file.filename()}).code, SaveStatus::Saved);
    }

    int maxTanks = 2;
    TempFolder folder;
    std::filesystem::path file = folder.path / "My tank";
    Ref<ITank> tank = TankModel::Create(game, StockedConfig());
    TankSet tanks{services, *this, *this, 0};
};

TEST_F(TankFilesTest, EachLoadAddsATankOfThePlayersOwn) {
    auto first = Load(), second = Load();
    ASSERT_EQ(first.code, LoadStatus::Loaded) << first.outcome.Message();
    ASSERT_EQ(tanks.Items().Count(), 2);
    EXPECT_NE(tanks.Items()[0]->GetIdentity(), tanks.Items()[1]->GetIdentity());
    EXPECT_EQ((*first.value)->GetOrigin(), TankOrigin::FromFile);
    EXPECT_EQ((*first.value)->GetFish().Items().Count(), 1);
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TankFilesTest, AFailedLoadAddsNothingAndSaysWhy) {
    EXPECT_EQ(LoadTankFile(New<GameState>(services, GameKind::Staged, 1), tanks, file).code, LoadStatus::NotAllowed);
    EXPECT_EQ(LoadTankFile(game, tanks, folder.path / "missing").code, LoadStatus::NothingStored);
    maxTanks = 0;
    EXPECT_EQ(Load().code, LoadStatus::NotAllowed) << "the game couldn't be saved with one more";
    maxTanks = 2;

    std::filesystem::resize_file(file, std::filesystem::file_size(file) - 16);
    auto cut = Load();
    EXPECT_EQ(cut.code, LoadStatus::Undecodable);
    EXPECT_EQ(cut.outcome.Status(), 12);

    SaveChanged([](TankSnapshot& saved) { saved.source = {IdentityKind::TankModel, "gone"}; });
    auto unknown = Load();
    EXPECT_EQ(unknown.outcome.Status(), 22);
    EXPECT_EQ(unknown.outcome.Message(), "The catalogue entry TankModel:gone is no longer known.");
    EXPECT_EQ(tanks.Items().Count(), 0);
}

TEST_F(TankFilesTest, AFileIsOpenedUnderExactlyItsName) {
    const auto named = folder.path / "Reef 12:30?", other = folder.path / "Reef 12_30_";
    rename(file, named);
    SaveChanged([](TankSnapshot& saved) { saved.name = "Other"; });
    rename(file, other);
    auto loaded = LoadTankFile(game, tanks, named);
    ASSERT_EQ(loaded.code, LoadStatus::Loaded);
    EXPECT_NE((*loaded.value)->Name().GetText()->GetString(), "Other");
}

TEST_F(TankFilesTest, ThePlayersOwnPictureTravelsAlong) {
    services.Register<ICaptureService>(New<FakeCapture>());
    auto frame = FirstLink<WallBackgroundModule>([](auto& data) { return data.kind == WallBackgroundKind::Picture; });
    auto wall = New<WallBackground>(game, WallBackgroundSeed::Of(frame, 0, MountClass{1}));
    tank->GetWallBackgrounds().ReplaceAll({wall});
    wall->PictureSlot()->CaptureAndSave({}, {0, 0, 8, 8}).ThrowIfFailed();
    ASSERT_EQ(SaveTankFile(*tank, file).code, SaveStatus::Saved);
    const auto good = PictureFile::Of(SaveSlot{1}, wall->GetIdentity()).Read(services).Value();
    wall->PictureSlot()->Clear().ThrowIfFailed();

    const auto loaded = Load();
    ASSERT_EQ(loaded.code, LoadStatus::Loaded) << loaded.outcome.Message();
    auto& slot = *(*loaded.value)->GetWallBackgrounds().Items()[0]->PictureSlot();
    EXPECT_TRUE(slot.Status().HasPicture());
    const auto picture = slot.GetTexture();
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Width(), 8);

    // A stranger's file may hold anything in place of a picture.
    auto cut = good, newer = good;
    cut.pop_back();
    ++newer[1];
    const auto stored = FileOps::FindFiles(folder.path / "data", "", FileOps::Depth::Recursive);
    for (auto& bad : {Bytes{1, 2, 3}, cut, newer, Bytes()}) {
        Save(TankFile{{TankSnapshot::Capture(*tank)}, {{MountClass{1}, good}, {MountClass{1}, bad}}});
        EXPECT_FALSE(Load().value);
        EXPECT_EQ(tanks.Items().Count(), 1);
        EXPECT_EQ(FileOps::FindFiles(folder.path / "data", "", FileOps::Depth::Recursive), stored);
    }

    auto saveWith = [&](const auto&... fields) {
        DataWriter writer(services, StreamMode::CompressedEnciphered);
        writer.Fields(TankSaveHolder{TankSnapshot::Capture(*tank)}, fields...);
        ASSERT_TRUE(FileOps::WriteFile(file, writer.Finish(), FileOps::FileStatus));
    };
    const std::vector<TankFile::WallPicture> tooMany(5, {MountClass{1}, good});
    saveWith(std::uint8_t(1), Limited(tooMany, 5));
    EXPECT_FALSE(Load().value) << "no tank has five walls";
    saveWith(std::uint8_t(2));
    EXPECT_TRUE(IsFromNewerVersion(Load().outcome));
}

TEST_F(TankFilesTest, PicturesStandBehindWhatEarlierGamesRead) {
    const TankSaveHolder holder{TankSnapshot::Capture(*tank)};
    auto expected = WriteToBytes(services, holder);
    EXPECT_EQ(WriteToBytes(services, TankFile{holder}), expected);
    for (auto byte : BytesOf("\1"         // the version of the pictures
                             "\1\0\0\0"   // their count
                             "\2"         // the place
                             "\3\0\0\0abc"))
        expected.push_back(byte);
    EXPECT_EQ(WriteToBytes(services, TankFile{holder, {{MountClass{2}, BytesOf("abc")}}}), expected);
}

TEST_F(TankFilesTest, AnUnknownRecordIsReportedAndSkipped) {
    SaveChanged([](TankSnapshot& saved) { saved.records.waterFilters[0].source = {WaterFilterModule::Source, "gone"}; });
    ASSERT_EQ(Load().code, LoadStatus::Loaded);
    EXPECT_EQ(tanks.Items()[0]->GetWaterFilters().Items().Count(), 0);
    EXPECT_EQ(tanks.Items()[0]->GetFish().Items().Count(), 1);
    EXPECT_EQ(Errors(), 1);
}

TEST_F(TankFilesTest, ThePlayerHearsWhichFishAndGroundAreMissing) {
    auto ui = New<FakeUiService>();
    services.Register<IUiService>(ui);
    SaveChanged([](TankSnapshot& saved) {
        saved.records.fish[0].source = {IdentityKind::BredSpecies, "Species:1/Species:gone/0"};
        saved.records.ground.value().materials[0] = {GroundModule::Source, "gone"};
    });
    ASSERT_EQ(Load().code, LoadStatus::Loaded);
    EXPECT_EQ(tanks.Items()[0]->GetFish().Items().Count(), 0);
    EXPECT_TRUE(tanks.Items()[0]->GetGroundSlot().HasCurrent());
    EXPECT_THAT(ui->messages,
                testing::ElementsAre("The ground of a tank couldn’t be restored. The tank has a new one now.",
                                     "This version of the game doesn’t know some of the species. Their fish and breeds were left out."));

    ui->messages.clear();
    SaveChanged([](TankSnapshot& saved) { saved.records.dressing.value().source = {DressingModule::Source, "gone"}; });
    ASSERT_EQ(Load().code, LoadStatus::Loaded);
    EXPECT_THAT(ui->messages, testing::ElementsAre()) << "the ground is still there";
}

TEST_F(TankFilesTest, ALongNameIsShortened) {
    SaveChanged([](TankSnapshot& saved) { saved.name = std::string(500, 'x'); });
    ASSERT_EQ(Load().code, LoadStatus::Loaded);
    EXPECT_EQ(tanks.Items()[0]->Name().GetText()->GetString(), std::string(std::size_t(tanks.Items()[0]->Name().MaxLength()), 'x'));
}

TEST_F(TankFilesTest, AFailedSaveLeavesTheOldFileWhole) {
    for (int count = services.Resolve<IReadSettings>().MaxSupplies(); count > 0; --count)
        tank->GetSupplies().AddUnchecked(NewRecord<SupplyModule>(*tank));
    EXPECT_EQ(SaveTankFile(*tank, file).code, SaveStatus::NothingToWrite);
    EXPECT_EQ(Load().code, LoadStatus::Loaded);
}

}
