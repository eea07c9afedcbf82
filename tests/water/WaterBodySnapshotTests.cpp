#include "persistence/streams/Serializer.h"
#include "water/TestVessel.h"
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
    /// Returns the bytes with a value written over them at an offset.
    template <class T> static Bytes With(Bytes bytes, std::size_t at, T value) {
        std::memcpy(bytes.data() + at, &value, sizeof value);
        return bytes;
    }
};
}

TEST_F(SnapshotTest, RoundTripsExactly) {
    TestVessel vessel;
    WaterBody water(vessel, WaterType::Salt), copy(vessel, WaterType::Fresh);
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
    EXPECT_EQ(copy.CreateSnapshot(), saved);

    saved.ClearHistories();
    EXPECT_EQ(saved.values[0]->value, water.Value(Kind::Ph));
    EXPECT_TRUE(saved.values[0]->history.empty());
}

TEST_F(SnapshotTest, WritesTheStoredLayout) {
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
    bytes.erase(bytes.end() - 4 - 10, bytes.end() - 4);   // version 0 has ten switches fewer
    auto read = Read(bytes);
    ASSERT_TRUE(read) << read.GetOutcome().Message();
    EXPECT_EQ(read.Value().features, WaterFeatures());
    EXPECT_EQ(read.Value().secondsSinceSample, 7);
}

TEST_F(SnapshotTest, RejectsMalformedData) {
    auto good = Write(WaterBodySnapshot());
    auto newer = Read(With(good, 0, std::uint16_t(2)));
    EXPECT_EQ(newer.GetOutcome().Status(), 26);
    EXPECT_EQ(newer.GetOutcome().Message(), "This was saved by a newer version of the game.");
    for (auto count : {256, -1, 0x7fffffff}) EXPECT_FALSE(Read(With(good, ListsAt, count))) << count;
    EXPECT_FALSE(Read(With(good, 2, 721)));   // samples
    EXPECT_FALSE(Read(Bytes(good.begin(), good.end() - 1)));
}

TEST_F(SnapshotTest, SkipsUnknownKeys) {
    auto bytes = With(Write(WaterBodySnapshot()), ListsAt, 1);
    Bytes unknownEntry(1 + EmptyValue);
    unknownEntry[0] = 6;   // an unknown kind of algae
    bytes.insert(bytes.begin() + ListsAt + 4, unknownEntry.begin(), unknownEntry.end());
    auto read = Read(bytes);
    ASSERT_TRUE(read) << read.GetOutcome().Message();
}

TEST_F(SnapshotTest, IgnoresOrClampsInvalidValues) {
    // clang-format off
    struct { Kind kind; double saved, restored; } rows[]{
        {Kind::Nitrate,         NAN,       25},   // keeps its current value
        {Kind::Nitrate,         INFINITY,  25},
        {Kind::Nitrate,         -INFINITY, 25},
        {Kind::AmmoniaBacteria, INFINITY,  1},
        {Kind::Temperature,     1e300,     40},
        {Kind::Light,           -5,        0},
        {Kind::TotalLight,      -5,        0},
        {Kind::GeneralHardness, -5,        0},
    };
    // clang-format on
    for (auto& row : rows) {
        TestVessel vessel;
        WaterBody water(vessel, WaterType::Fresh);
        auto snapshot = water.CreateSnapshot();
        snapshot.values[std::size_t(row.kind)] = StoredValue{row.saved, {1, NAN}};
        EXPECT_THAT(water.ApplySnapshot(snapshot), ElementsAre(row.kind)) << row.saved;
        EXPECT_EQ(water.Value(row.kind), row.restored) << int(row.kind) << " saved as " << row.saved;
    }
}

TEST_F(SnapshotTest, LimitsAlgaeByTheCurrentVolume) {
    TestVessel vessel{10};
    WaterBody water(vessel, WaterType::Fresh);
    water.Advance(60);
    auto snapshot = water.CreateSnapshot();
    snapshot.values[std::size_t(Kind::GlassAlgae)]->value = 50'000;

    vessel.litres = 100;
    EXPECT_THAT(water.ApplySnapshot(snapshot), ElementsAre());
    EXPECT_EQ(water.Value(Kind::GlassAlgae), 50'000);
    vessel.litres = 20;
    EXPECT_THAT(water.ApplySnapshot(snapshot), ElementsAre(Kind::GlassAlgae));
    EXPECT_EQ(water.Value(Kind::GlassAlgae), 20'000);
}

}
