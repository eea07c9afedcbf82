#include "persistence/streams/Serializer.h"
#include "water/Bowl.h"
#include "water/WaterBodySnapshot.h"
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace game {

using testing::ElementsAre;
using Kind = ParameterKind;

namespace {
constexpr std::size_t EmptyValue = 8 + 4;
constexpr std::size_t ListsAt = 2 + 4 + 27 * EmptyValue;   // version, empty log, the measured values
constexpr std::size_t Length = ListsAt + 3 * 4 + 3 * EmptyValue + 24 + 4;

struct SnapshotTest : testing::Test {
    ServiceContainer context;
    Serializer serializer{context, StreamMode::Plain};

    Bytes Write(const WaterBodySnapshot& snapshot) { return serializer.SerializeToBytes(snapshot).Value(); }
    Result<WaterBodySnapshot> Read(const Bytes& bytes) { return serializer.DeserializeFromBytes<WaterBodySnapshot>(bytes); }
    /// A double or a count in place of the bytes there.
    template <class T> static Bytes With(Bytes bytes, std::size_t at, T value) {
        std::memcpy(bytes.data() + at, &value, sizeof value);
        return bytes;
    }
};
}

TEST_F(SnapshotTest, KeepsEveryBit) {
    Bowl bowl;
    WaterBody water(bowl, WaterType::Salt), copy(bowl, WaterType::Fresh);
    int step = 0;
    for (int kind = 0; kind < ParameterKindCount; ++kind) {
        auto& parameter = water.Parameter(Kind(kind));
        if (parameter.Kind() == Kind::GeneralHardness) continue;
        parameter.Apply(1 / (++step + 0.3), ChangeMode::Add);
    }
    water.Inputs().algaeRoom.Set(AlgaeRoomSource::Glass, AlgaeRoom({.glass = 7, .hardscape = 3}));
    water.Parameter(Kind::Calcium).SetValue(0);
    water.Parameter(Kind::Magnesium).SetValue(0);
    water.SetLightPerLitre(20000);
    water.Features().Set(WaterFeature::Dose, false);
    water.Advance(5 * 3600);

    auto saved = water.CreateSnapshot();
    auto read = Read(Write(saved));
    ASSERT_TRUE(read) << read.GetOutcome().Message();
    EXPECT_EQ(read.Value(), saved);
    EXPECT_THAT(copy.ApplySnapshot(read.Value()), ElementsAre());
    EXPECT_EQ(copy.Features(), water.Features());
    saved.secondsSinceSample = 0;   // not taken over
    EXPECT_EQ(copy.CreateSnapshot(), saved);

    saved.ClearHistories();
    EXPECT_EQ(saved.values[0]->value, water.Value(Kind::Ph));
    EXPECT_TRUE(saved.values[0]->history.empty());
}

TEST_F(SnapshotTest, HasItsPlaceForEverything) {
    WaterBodySnapshot snapshot;
    auto set = [&](Kind kind, double value, std::vector<double> history = {}) {
        snapshot.values[std::size_t(kind)] = StoredValue{value, history};
    };
    set(Kind::CarbonateHardness, 1, {2});
    set(Kind::HardscapeCoralline, 4);
    set(Kind::AlgaeCoverage, 0.5);
    snapshot.sampleLog = {3600};
    snapshot.features.Set(WaterFeature::Cooling, false);
    snapshot.secondsSinceSample = 7;

    Bytes expected{1, 0, 1, 0, 0, 0, 0x10, 0x0e, 0, 0};   // version, log
    auto add = [&](const Bytes& bytes) { expected.insert(expected.end(), bytes.begin(), bytes.end()); };
    add({0, 0, 0, 0, 0, 0, 0xf0, 0x3f, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x40});   // 1, and its history: 2
    add(Bytes(26 * EmptyValue));
    add({1, 0, 0, 0, 5, 0, 0, 0, 0, 0, 0, 0x10, 0x40, 0, 0, 0, 0});   // one amount of algae: key 5, 4
    add(Bytes(2 * 4 + 2 * EmptyValue));
    add({0, 0, 0, 0, 0, 0, 0xe0, 0x3f, 0, 0, 0, 0});
    add({0, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 7, 0, 0, 0});
    EXPECT_EQ(Write(snapshot), expected);
}

TEST_F(SnapshotTest, ReadsTheFirstVersion) {
    WaterBodySnapshot snapshot;
    snapshot.features = WaterFeatures(false);
    snapshot.secondsSinceSample = 7;
    auto bytes = With(Write(snapshot), 0, std::uint16_t(0));
    ASSERT_EQ(bytes.size(), Length);
    bytes.erase(bytes.end() - 4 - 10, bytes.end() - 4);   // it had ten switches fewer
    auto read = Read(bytes);
    ASSERT_TRUE(read) << read.GetOutcome().Message();
    EXPECT_EQ(read.Value().features, WaterFeatures());
    EXPECT_EQ(read.Value().secondsSinceSample, 7);
}

TEST_F(SnapshotTest, RefusesWhatCantBe) {
    auto good = Write(WaterBodySnapshot());
    auto newer = Read(With(good, 0, std::uint16_t(2)));
    EXPECT_EQ(newer.GetOutcome().Status(), 26);
    EXPECT_EQ(newer.GetOutcome().Message(), "This was saved by a newer version of the game.");
    for (auto count : {256, -1, 0x7fffffff}) EXPECT_FALSE(Read(With(good, ListsAt, count))) << count;
    EXPECT_FALSE(Read(With(good, 2, 721)));   // samples
    EXPECT_FALSE(Read(Bytes(good.begin(), good.end() - 1)));
}

TEST_F(SnapshotTest, SkipsWhatNobodyKnows) {
    auto bytes = With(Write(WaterBodySnapshot()), ListsAt, 1);
    Bytes stranger(1 + EmptyValue);
    stranger[0] = 6;   // no kind of algae
    bytes.insert(bytes.begin() + ListsAt + 4, stranger.begin(), stranger.end());
    auto read = Read(bytes);
    ASSERT_TRUE(read) << read.GetOutcome().Message();

    Bowl bowl;
    WaterBody water(bowl, WaterType::Fresh);
    auto snapshot = water.CreateSnapshot();
    snapshot.values[std::size_t(Kind::Nitrate)] = StoredValue{NAN, {1, NAN}};
    snapshot.values[std::size_t(Kind::Temperature)] = StoredValue{1e300, {}};
    EXPECT_THAT(water.ApplySnapshot(snapshot), ElementsAre(Kind::Temperature, Kind::Nitrate));
    EXPECT_EQ(water.Value(Kind::Nitrate), 25);
    EXPECT_EQ(water.Value(Kind::Temperature), 40);
}

}
