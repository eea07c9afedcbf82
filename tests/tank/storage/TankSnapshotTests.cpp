#include "support/StoredBytes.h"
#include "support/TankFixture.h"
#include "tank/storage/TankSaveHolder.h"

using namespace game;

namespace {

Bytes Joined(std::initializer_list<Bytes> pieces) {
    Bytes joined;
    for (auto& piece : pieces) joined.insert(joined.end(), piece.begin(), piece.end());
    return joined;
}

// The pieces of a stored box of 80 x 25 x 50 cm that holds nothing but a dressing
const Bytes Head = BytesOf("\6Tank:1\13TankModel:2\3Zoe\1\0\0\0"
                           "\1\3\0\0\0\0\0\xa0\x42\0\0\xc8\x41\0\0\x48\x42");
const Bytes FormerMeasures = BytesOf("\1\0\0\0\0\0\x80\x3f");
const Bytes NoRecords = BytesOf("\0\0\0\0");
const Bytes EmptySlot = BytesOf("\1");
const Bytes FishToWalls = Joined({NoRecords, NoRecords, BytesOf("\0\12Dressing:3\17DressingShape:4\0\0\0\0"), EmptySlot, NoRecords});
const Bytes ThreeLists = Joined({NoRecords, NoRecords, NoRecords});
const Bytes FiveLists = Joined({ThreeLists, NoRecords, NoRecords});
const Bytes StateToOrigin = BytesOf("\1\0\0\0\7"
                                    "\0\0\x80\x3f\0\0\0\x40\1\2\3\4"
                                    "\0\0\x40\x40\0\0\x80\x40"
                                    "\24\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\x3f\5\6\7\10"
                                    "\6");
const Bytes Equipment = BytesOf("\1\0\0\2\0\0\0\x10\x0e");
const Bytes Current = Joined({Head, FishToWalls, FiveLists, StateToOrigin, Equipment, EmptySlot});

struct TankSnapshotTest : testing::Test, TankFixture {
    TankSnapshot Read(const Bytes& bytes, std::uint16_t version) { return ReadFromBytes<TankSnapshot>(services, bytes, version); }

    static TankSnapshot Expected(std::uint16_t version) {
        TankSnapshot tank{.identity = {IdentityKind::Tank, "1"},
                          .source = {IdentityKind::TankModel, "2"},
                          .name = "Zoe",
                          .waterType = WaterType::Fresh,
                          .shape = {TankShapeKind::Box, {80, 25, 50}},
                          .colourValues = {1, 2, {1, 2, 3, 4}},
                          .valuePair = {3, 4},
                          .serviceState = {7},
                          .origin = TankOrigin::ReadyMade,
                          .version = version};
        tank.lighting.bar.level = 0.5f;
        tank.lighting.bar.colour = {5, 6, 7, 8};
        auto& dressing = tank.records.dressing.emplace();
        dressing.identity = {IdentityKind::Dressing, "3"};
        dressing.source = {IdentityKind::DressingShape, "4"};
        dressing.version = version;
        if (version >= 10) tank.equipment = TankEquipmentSnapshot{.time = BigInteger(3600)};
        return tank;
    }
};

TEST_F(TankSnapshotTest, ReadsTheLayoutsOfAllVersions) {
    const std::pair<VersionRange, Bytes> layouts[]{
        {{0, 3}, Joined({Head, FormerMeasures, FishToWalls, StateToOrigin})},
        {{4, 4}, Joined({Head, FormerMeasures, FishToWalls, StateToOrigin, EmptySlot})},
        {{5, 8}, Joined({Head, FormerMeasures, FishToWalls, ThreeLists, StateToOrigin, EmptySlot})},
        {{9, 9}, Joined({Head, FormerMeasures, FishToWalls, FiveLists, StateToOrigin, EmptySlot})},
        {{10, 12}, Joined({Head, FormerMeasures, FishToWalls, FiveLists, StateToOrigin, Equipment, EmptySlot})},
        {{13, 16}, Current}};
    for (auto& [versions, bytes] : layouts)
        for (auto version = versions.first; version <= versions.last; ++version)
            EXPECT_TRUE(Read(bytes, version) == Expected(version)) << "version " << version;
    EXPECT_EQ(WriteToBytes(services, Expected(16)), Current);
}

TEST_F(TankSnapshotTest, WritesMissingEquipmentAndAnEmptyDressingSlot) {
    auto tank = Expected(9);
    tank.records.dressing.reset();
    auto again = Read(WriteToBytes(services, tank), SaveVersion);
    EXPECT_EQ(again.equipment, TankEquipmentSnapshot());
    EXPECT_FALSE(again.records.dressing);
}

TEST_F(TankSnapshotTest, RefusesCutNewerAndOverfullTanks) {
    for (auto end = Current.begin(); end != Current.end(); ++end) EXPECT_ANY_THROW(Read({Current.begin(), end}, 16));
    EXPECT_THROW(Read(Current, 17), UnsupportedVersionException);
    const auto formerListOfOne = BytesOf("\1\0\0\0\1");
    EXPECT_THROW(Read(Joined({Head, FormerMeasures, FishToWalls, NoRecords, NoRecords, formerListOfOne, StateToOrigin, EmptySlot}), 8),
                 DataFormatException);

    auto crowded = Expected(16);
    crowded.records.supplies.resize(std::size_t(services.Resolve<IReadSettings>().MaxSupplies()) + 1);
    EXPECT_THROW(WriteToBytes(services, crowded), DataFormatException);
}

TEST_F(TankSnapshotTest, TheFileHasItsFlagFromVersionNine) {
    const auto current = Joined({BytesOf("\x10\0"), Current, BytesOf("\1")});
    EXPECT_EQ(WriteToBytes(services, TankSaveHolder{Expected(16), true}), current);
    EXPECT_TRUE(ReadFromBytes<TankSaveHolder>(services, current, 0) == (TankSaveHolder{Expected(16), true}));

    const auto old = Joined({BytesOf("\x08\0"), Head, FormerMeasures, FishToWalls, ThreeLists, StateToOrigin, EmptySlot});
    EXPECT_TRUE(ReadFromBytes<TankSaveHolder>(services, old, 0) == (TankSaveHolder{Expected(8), false}));
}

TEST_F(TankSnapshotTest, ALivedInTankIsSavedLoadedAndSavedToTheSameBytes) {
    auto tank = TankModel::Create(game, StockedConfig());
    tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
    const auto bytes = WriteToBytes(services, TankSnapshot::Capture(*tank));

    auto loaded = TankModel::Restore(game, Read(bytes, SaveVersion));
    EXPECT_EQ(WriteToBytes(services, TankSnapshot::Capture(*loaded)), bytes);
    EXPECT_EQ(loaded->Now(), BigInteger(86400));
    EXPECT_EQ(TankSnapshot::Capture(*tank, true).equipment, TankEquipmentSnapshot());
    EXPECT_FALSE(loaded->GetFish().Items()[0]->Requirements().ParameterKinds().empty()) << "it lives in the same bad water";

    scheduler->RunAll();
    for (auto& each : {tank, loaded}) each->GetEquipment().AdvanceStep(TimeSpanKind::Week);
    EXPECT_EQ(WriteToBytes(services, TankSnapshot::Capture(*loaded)), WriteToBytes(services, TankSnapshot::Capture(*tank)));
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TankSnapshotTest, ACapturedTankIsRestoredWithoutBeingStored) {
    auto tank = EmptyTank();
    tank->SetColourValues({.glassThickness = 3});
    EXPECT_EQ(TankModel::Restore(game, TankSnapshot::Capture(*tank))->GetColourValues(), tank->GetColourValues());
}

TEST_F(TankSnapshotTest, MarksSetTheOriginAndRenewTheIdentitiesOfTheTankAndItsPictures) {
    TankSaveHolder saved{Expected(16)};
    saved.snapshot.identity = {IdentityKind::Tank, "old"};
    saved.snapshot.records.wallBackgrounds.resize(2);
    saved.snapshot.records.wallBackgrounds[0].look = LookOf(WallBackgroundKind::Picture);
    const auto& walls = saved.snapshot.records.wallBackgrounds;

    struct Case {
        bool isOwn, allowsCopies;
        TankOrigin origin;
    };
    using enum TankOrigin;
    for (auto [isOwn, allowsCopies, origin] : {Case{true, true, MyShared}, {false, false, Shared}, {false, true, SharedCopyable}}) {
        TankSaveHolder marked{saved.snapshot, allowsCopies};
        marked.MarkWorkshop(isOwn, *game);
        EXPECT_EQ(marked.snapshot.origin, origin);
        EXPECT_NE(marked.snapshot.identity, saved.snapshot.identity);
        EXPECT_NE(marked.snapshot.records.wallBackgrounds[0].identity, walls[0].identity);
        EXPECT_EQ(marked.snapshot.records.wallBackgrounds[1].identity, walls[1].identity);
    }

    auto fetched = saved;
    fetched.MarkFetched({IdentityKind::Tank, "fixed"});
    EXPECT_EQ(fetched.snapshot.origin, BuiltIn);
    EXPECT_EQ(fetched.snapshot.identity.GetText(), "Tank:fixed");
    EXPECT_EQ(fetched.snapshot.records.wallBackgrounds[0].identity, walls[0].identity);
}

TEST_F(TankSnapshotTest, TheOldestFilesTakeTheirColourValuesFromTheCatalogue) {
    auto tank = Expected(3);
    tank.source = {IdentityKind::TankModel, "gone"};
    EXPECT_EQ(tank.GetColourValuesUpgraded(*game), tank.colourValues);
    tank.source = FirstLink<TankModule>()->GetIdentity();
    EXPECT_NE(tank.GetColourValuesUpgraded(*game), tank.colourValues);
    tank.version = 4;
    EXPECT_EQ(tank.GetColourValuesUpgraded(*game), tank.colourValues);
}

}
