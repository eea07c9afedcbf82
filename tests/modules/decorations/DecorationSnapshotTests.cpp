#include "DecorationFixture.h"
#include "persistence/streams/Serializer.h"
#include "support/StoredBytes.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

Bytes Join(std::initializer_list<Bytes> pieces) {
    Bytes bytes;
    for (auto& piece : pieces) bytes.insert(bytes.end(), piece.begin(), piece.end());
    return bytes;
}

// clang-format off
const Bytes Head = BytesOf("\4" "Fred" "\x0C" "Decoration:7" "\0" "\x14" "DecorationModel:fern");
const Bytes SizeAndLock = BytesOf("\0\0\x40\x40" "\1");
const Bytes Coating = BytesOf("\1" "c" "\x13" "DecorationCoating:8" "\x1D" "DecorationCoatingTexture:rust" "\0\0\x40\x3F" "\1\0\0\0" "\x09");
const Bytes State = BytesOf("\2\0\0\0" "\5\6"), Stress = BytesOf("\0\0\x80\x3E"), Tag = BytesOf("\4" "left");
const Bytes NotANumber = BytesOf("\0\0\xC0\x7F");
const Bytes Oldest = Join({Head, SizeAndLock, {1}, Coating, State}), Current = Join({Oldest, Stress, Tag});

/// Returns a decoration whose group has one member.
Bytes GroupAround(const Bytes& member) {
    return Join({BytesOf("\0" "\x0C" "Decoration:5" "\1" "\4" "Reef" "\x11" "DecorationGroup:6" "\1\0\0\0"), member,
                 BytesOf("\0\0\0\x40" "\0" "\0" "\0\0\0\0" "\0\0\0\0" "\0")});
}
// clang-format on

Bytes Nested(int depth) { return depth == 0 ? Current : GroupAround(Nested(depth - 1)); }

struct DecorationSnapshotTest : testing::Test, DecorationFixture {
    DecorationSnapshot Read(const Bytes& bytes, std::uint16_t version = SaveVersion) {
        DataReader reader(services, bytes);
        auto snapshot = reader.ReadObject<DecorationSnapshot>(version);
        reader.CheckAtEnd();
        return snapshot;
    }
    Result<Bytes> Write(const auto& snapshot) { return Serializer(services, StreamMode::Plain).SerializeToBytes(snapshot); }
    Ref<Decoration> Restore(const DecorationSnapshot& saved) { return Decoration::Restore(game, saved, tank->shape); }
};

TEST_F(DecorationSnapshotTest, ReadsEveryLayoutAndWritesTheCurrentOne) {
    struct Case {
        std::uint16_t version;
        Bytes stored;
        float stress;
        std::string tag;
    };
    const Bytes withStress = Join({Oldest, Stress});
    const Case cases[]{{0, Oldest, 0, ""},          {9, Oldest, 0, ""},           {10, withStress, 0.25f, ""},
                       {11, withStress, 0.25f, ""}, {12, Current, 0.25f, "left"}, {16, Current, 0.25f, "left"}};
    for (auto& [version, stored, stress, tag] : cases) {
        SCOPED_TRACE(version);
        auto plant = Restore(Read(stored, version));
        EXPECT_EQ(plant->GetValues(), (DecorationValues{3, ItemState::Locked, stress, tag}));
        EXPECT_EQ(plant->CoatingSlot().CurrentRecord()->share.Get(), 0.75f);
        EXPECT_EQ(ServiceOf(plant).stateVersion, version);
        auto tail = Join({stress > 0 ? Stress : Bytes(4), tag.empty() ? Bytes{0} : Tag});
        EXPECT_EQ(Write(plant->ToSnapshot()).Value(), Join({Oldest, tail}));
    }
    EXPECT_EQ(models->createdServices + coatings->createdServices, 0);
}

TEST_F(DecorationSnapshotTest, AGroupIsStoredInsideItsDecoration) {
    auto reef = Restore(Read(Nested(1)));
    EXPECT_EQ(reef->GetLink()->GetDisplayName(), "Reef");
    ASSERT_EQ(reef->Group()->Records().Items().Count(), 1);
    EXPECT_EQ(reef->Group()->Records().Items()[0]->Tag(), "left");
    EXPECT_EQ(Write(reef->ToSnapshot()).Value(), Nested(1));
    EXPECT_EQ(Write(Restore(Read(Nested(MaxGroupDepth)))->ToSnapshot()).Value(), Nested(MaxGroupDepth));
}

TEST_F(DecorationSnapshotTest, RefusesBrokenData) {
    const std::pair<const char*, Bytes> cases[]{
        {"size", Join({Head, NotANumber, {0, 0}, State, Stress, Tag})},
        {"stress", Join({Oldest, NotANumber, Tag})},
        {"state too long", Join({Head, SizeAndLock, {0}, {5, 0, 0, 0}, Bytes(5), Stress, Tag})},
        {"too deep", Nested(MaxGroupDepth + 1)},
    };
    for (auto& [fault, stored] : cases) EXPECT_THROW(Read(stored), DataFormatException) << fault;
    EXPECT_THROW(Read(Current, SaveVersion + 1), UnsupportedVersionException);
    api->decorationLimit = 0;
    EXPECT_THROW(Read(Nested(1)), DataFormatException);
}

TEST_F(DecorationSnapshotTest, NestedGroupsDoNotMultiplyTheLimit) {
    auto reef = Read(Nested(1));
    for (int depth = 0; depth < 2; ++depth) {
        auto group = *reef.group;
        group.records.assign(400, reef);
        reef.group = group;
    }
    api->decorationLimit = 400;
    EXPECT_EQ(Write(reef).GetOutcome().Message(), "The groups in the data have too many members.");
}

TEST_F(DecorationSnapshotTest, DoesNotWriteWhatCouldNotBeRead) {
    DecorationGroupSnapshot tooDeep{.name = "", .records = {Read(Nested(MaxGroupDepth))}};
    EXPECT_EQ(Write(tooDeep).GetOutcome().Status(), ToStatus(FailureCode::DecorationGroup));
    auto tooMany = Read(Nested(1));
    api->decorationLimit = 0;
    EXPECT_EQ(Write(tooMany).GetOutcome().Status(), ToStatus(FailureCode::Decoration));
}

TEST_F(DecorationSnapshotTest, SkipsWhatIsGoneAndBringsSizesBack) {
    auto unknown = Read(Current), uncoated = Read(Current), reef = Read(Nested(1)), noGroup = Read(Nested(1));
    unknown.source = {IdentityKind::DecorationModel, "gone"};
    uncoated.coating->source = {IdentityKind::DecorationCoatingTexture, "gone"};
    uncoated.size = 99;
    reef.group->records.push_back(unknown);
    noGroup.group->identity = fern->identity;

    set.LoadSnapshots(game, std::array{unknown, uncoated, noGroup, reef}, tank->shape);
    ASSERT_EQ(set.Items().Count(), 2);
    EXPECT_FALSE(set.Items()[0]->CoatingSlot().HasCurrent());
    EXPECT_EQ(set.Items()[0]->Size(), 4);
    EXPECT_EQ(set.Items()[1]->Group()->Records().Items().Count(), 1);
    EXPECT_EQ(reporter->reports, 4);
}

TEST_F(DecorationSnapshotTest, AFailedLoadLeavesTheSetAndItsGroupsAsTheyWere) {
    set.LoadSnapshots(game, std::array{Read(Nested(1))}, tank->shape);
    const auto before = set.ToSnapshots();
    auto emptied = Read(Nested(1)), broken = Read(Current);
    emptied.group->records.clear();
    broken.serviceState = {255};

    EXPECT_THROW(set.LoadSnapshots(game, std::array{emptied, broken}, tank->shape), DataFormatException);
    EXPECT_EQ(set.ToSnapshots(), before);
    EXPECT_EQ(FindDecorationLink(*game, emptied.source), set.Items()[0]->Group());
}

}
