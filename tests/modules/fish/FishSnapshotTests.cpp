/*
 * Pins the stored form of a fish by comparing it with byte strings put together by hand. One test
 * writes a fish and expects the newest layout; another restores the same fish from each older one.
 * Read hands the bytes and a version to the reader, then checks that nothing is left over. The
 * remaining tests cover refused input and values repaired while a set loads.
 */
#include "modules/fish/FishFixture.h"
#include "support/StoredBytes.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

// Takes the first operand by value and appends to that copy, so the shared constants stay
// unchanged.
Bytes operator+(Bytes first, const Bytes& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

// clang-format off
const Bytes Head = BytesOf("\x03" "Pip" "\x06" "Fish:1" "\x0D" "Species:guppy" "\x02\0\0\0" "\x07\x08");
// Floats are stored with the lowest byte first: these four bytes form 0x40400000, which is 3.
const Bytes Size = BytesOf("\0\0\x40\x40");                   // 3
const Bytes StateAndStage = BytesOf("\x01" "\x02" "\0\0\0\x3F");   // locked; stage 2, half done
// Follows the common part in version 0 only. It must be consumed when read, yet the restored
// stress and tag are still the defaults.
const Bytes ObsoleteNumber = BytesOf("\x01\0\0\0" "\x2A");
const Bytes Stress = BytesOf("\0\0\x80\x3E");                 // 0.25
const Bytes Tag = BytesOf("\x05" "shoal");
// 0x7FC00000, a quiet NaN, which takes the place of the size or the stress below.
const Bytes NotANumber = BytesOf("\0\0\xC0\x7F");
// clang-format on
const Bytes Common = Head + Size + StateAndStage;

struct FishSnapshotTest : testing::Test, FishFixture {
    FishSnapshot Read(const Bytes& bytes, std::uint16_t version) {
        DataReader reader(services, bytes);
        auto snapshot = reader.ReadObject<FishSnapshot>(version);
        // Without this, a layout that reads too few bytes would pass unnoticed.
        reader.CheckAtEnd();
        return snapshot;
    }
};

TEST_F(FishSnapshotTest, WritesTheCurrentLayout) {
    auto fish = NewFish({.size = 3, .state = ItemState::Locked, .stage = {2, 0.5f}, .stress = 0.25f, .tag = "shoal"});
    fish->Name().TrySetText(TextFactory::FromPlainString("Pip"));
    ServiceOf(fish).state = {7, 8};
    DataWriter writer(services);
    writer.WriteObject(fish->ToSnapshot());
    EXPECT_EQ(writer.Finish(), Common + Stress + Tag);
}

TEST_F(FishSnapshotTest, LoadsEveryLayout) {
    struct {
        // Inclusive range of versions sharing one layout; both ends are tried, since mistakes in
        // version checks show at the borders.
        std::uint16_t first, last;
        Bytes bytes;
        float stress;
        std::string tag;
    } layouts[]{
        {0, 0, Common + ObsoleteNumber, 0, ""},
        {1, 9, Common, 0, ""},
        {10, 11, Common + Stress, 0.25f, ""},
        {12, 16, Common + Stress + Tag, 0.25f, "shoal"},
    };
    for (auto& layout : layouts) {
        for (auto version : {layout.first, layout.last}) {
            auto fish = Fish::Restore(game, Read(layout.bytes, version), tank->shape);
            EXPECT_EQ(fish->GetValues(), (FishValues{3, ItemState::Locked, {2, 0.5f}, layout.stress, layout.tag})) << version;
            EXPECT_EQ(fish->Name().GetText()->GetString(), "Pip");
            EXPECT_EQ(fish->GetIdentity().GetText(), "Fish:1");
            EXPECT_EQ(ServiceOf(fish).state, (Bytes{7, 8}));
            EXPECT_EQ(ServiceOf(fish).stateVersion, version);
        }
    }
    // Restoring does not go through the path that counts newly created services.
    EXPECT_EQ(catalogue->createdServices, 0);
}

TEST_F(FishSnapshotTest, RefusesNewerVersionsAndNumbersThatAreNone) {
    // The bytes are valid for version 16, so the version alone causes the refusal.
    EXPECT_THROW(Read(Common + Stress + Tag, 17), UnsupportedVersionException);
    EXPECT_THROW(Read(Head + NotANumber + StateAndStage + Stress + Tag, 16), DataFormatException);
    EXPECT_THROW(Read(Common + NotANumber + Tag, 16), DataFormatException);
}

TEST_F(FishSnapshotTest, LoadingSkipsUnknownSpeciesAndBringsValuesBackIntoRange) {
    std::vector saved(4, NewFish()->ToSnapshot());
    saved[0].source = {IdentityKind::Species, "extinct"};
    saved[1].size = 60;
    saved[1].stress = 7;
    // The key exists, but as a species: the kind of the identity has to match too.
    saved[2].source = {IdentityKind::DecorationModel, "guppy"};
    saved[3].source = AddBredSpecies()->identity;

    set.LoadSnapshots(game, saved, tank->shape);
    ASSERT_EQ(set.Items().Count(), 2);
    // Loading clamps instead of refusing: size 60 becomes 6 and stress 7 becomes 1. Only the two
    // skipped fish are reported, not these repairs.
    EXPECT_EQ(set.Items()[0]->Size(), 6);
    EXPECT_EQ(set.Items()[0]->Stress(), 1);
    EXPECT_EQ(set.Items()[1]->GetLink(), game->FindBredSpeciesLink(saved[3].source));
    EXPECT_EQ(reporter->reports, 2);
}

}
