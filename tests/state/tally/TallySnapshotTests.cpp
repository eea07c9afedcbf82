/*
 * Feeds tallies spelled out byte by byte to the reader and compares what is written back with the
 * bytes expected of the current version. Since the whole tally is compared, a value that lands in
 * the wrong place shows up as well as a lost one. The cases cover older layouts, damaged input,
 * irregular lists that are repaired on reading, and the size limits of lists.
 */
#include "state/tally/TallyBytes.h"
#include "state/tally/TallySnapshot.h"
#include <gtest/gtest.h>

using namespace game;
using namespace TallyBytes;

namespace {

struct TallySnapshotTest : testing::Test {
    TallySnapshot Read(const std::string& bytes) { return ReadFromBytes<TallySnapshot>(services, {bytes.begin(), bytes.end()}, 16); }
    std::string Rewritten(const std::string& bytes) { return Of(services, Read(bytes)); }

    /// Returns the fields from 6 to `last`, each of which has counted its own number.
    static Fields EachCounted(int last) {
        Fields fields;
        for (int field = FirstNumbered; field <= last; ++field) fields[field] = {field, "Species:" + std::to_string(field)};
        return fields;
    }
    /// Returns a current tally with other bytes for one of the fields from 6 on.
    static std::string With(int field, const std::string& bytes) {
        auto head = CurrentVersion + NoEdits + NoValueCounts;
        // The bytes of the empty fields up to this one are a prefix of all empty fields, so
        // cutting that length off leaves the fields after it.
        return head + Numbered({}, field - 1) + bytes + Numbered({}).substr(Numbered({}, field).size());
    }

    ServiceContainer services;
};

TEST_F(TallySnapshotTest, ReleasedFieldsKeepTheirForms) {
    const auto released = "SSnnnKKKKKSnffnnnnKKKKKKSSKSSKKnnnnfffKKKKKSnnnnnnfffnnffffKKKnnKfffnnfnnnnKnKnnnnnnnnnnfnnnnf";
    // The stored bytes carry no forms, so a changed letter would misplace whatever follows. New
    // fields may only be added behind these 94, which are fields 6 to 99.
    EXPECT_TRUE(Forms.starts_with(released)) << Forms;
}

TEST_F(TallySnapshotTest, ReadsEveryVersionAndWritesTheCurrentOne) {
    // Count 3, then kinds 0 and 2 with the amounts 0 and 300: the last number has two bytes, 0x2C
    // + 1 * 256.
    const auto edits = "\1\0\0\0\3"
                       "\2\0\0\0\0\2"
                       "\2\0\0\0"
                       "\1\0\0\0\0"
                       "\2\0\0\0\x2C\1"s;
    // Settings 200 and 1 with the counts 5 and -2, as 0xFE is a signed byte, then option 4 with
    // the count 7.
    const auto valueCounts = "\2\0\0\0\xC8\1"
                             "\2\0\0\0"
                             "\1\0\0\0\5"
                             "\1\0\0\0\xFE"
                             "\1\0\0\0\4"
                             "\1\0\0\0"
                             "\1\0\0\0\7"s;
    auto obsolete = [](int count) {
        std::string records;
        for (; count > 0; --count) records += Number(77) + Int(1) + '\1' + Int(1) + Number(88);
        return records;
    };
    struct Case {
        char version;
        int obsoleteBefore, obsoleteAfter, lastField;
    };
    // A last field of 5 means no numbered fields, as Numbered starts at 6. Obsolete records stand
    // before or after the edits and must leave no trace in the result.
    for (auto [version, before, after, last] : std::initializer_list<Case>{{0, 1, 31, 5},
                                                                           {1, 0, 31, 5},
                                                                           {2, 0, 39, 5},
                                                                           {3, 0, 43, 5},
                                                                           {4, 0, 43, 94},
                                                                           {5, 0, 45, 96},
                                                                           {6, 0, 45, 99},
                                                                           {7, 0, 49, 99},
                                                                           {8, 0, 45, 99},
                                                                           {9, 0, 0, 99}}) {
        SCOPED_TRACE(int(version));
        auto fields = EachCounted(last);
        auto tally = Read(version + "\0"s + obsolete(before) + edits + obsolete(after) + valueCounts + Numbered(fields, last));
        EXPECT_EQ(Of(services, tally), Current(fields, edits + valueCounts));
        EXPECT_EQ(tally.countedEdits.count, 3);
        EXPECT_EQ(tally.countedEdits.amounts.Get(AmountKind(2)), BigInteger(300));
        EXPECT_EQ(tally.settingValueCounts.Entries().Get(1), -2);
        // Field 98 is stored from version 6 on; versions 4 and 5 end at fields 94 and 96.
        EXPECT_EQ(tally[TallyCounter::WalkModeOffCount], version >= 6 ? 98 : 0);
        EXPECT_EQ(tally[TallyKeyedCounter::RoomsChosen].CountOf({IdentityKind::Species, "65"}), version >= 4 ? 65 : 0);
    }
}

TEST_F(TallySnapshotTest, RefusesDamagedData) {
    EXPECT_THROW(Read(char(CurrentVersion[0] + 1) + Current().substr(1)), UnsupportedVersionException);
    EXPECT_THROW(Read(With(11, Int(-1))), DataFormatException);
    EXPECT_THROW(Read(Current({}, NoEdits + Int(257) + std::string(257, '\1') + Int(0) + Int(0) + Int(0))), DataFormatException);
    auto whole = Current(EachCounted(LastField));
    for (std::size_t length = 0; length < whole.size(); length += 7) EXPECT_THROW(Read(whole.substr(0, length)), Error) << length;
}

TEST_F(TallySnapshotTest, ToleratesIrregularLists) {
    // A negative length is an empty set here, whereas the keyed counter in field 11 refuses it.
    EXPECT_EQ(Rewritten(With(6, Int(-1))), Current());
    EXPECT_EQ(Rewritten(With(6, Int(2) + String("Unknown:1") + String("Unknown:1"))), Current({{6, {1, "Unknown:1"}}}));
    // The later of two equal keys wins: 2, not the sum 3.
    EXPECT_EQ(Rewritten(With(11, Int(2) + String("Tank:a") + Number(1) + String("Tank:a") + Number(2))), Current({{11, {2, "Tank:a"}}}));

    // Key 5 has no total and is dropped; the second 4 replaces the first, which leaves 4 with 2.
    auto moreKeysThanTotals = Int(3) + "\4\4\5" + Int(2) + Number(1) + Number(2);
    EXPECT_EQ(Rewritten(Current({}, NoEdits + moreKeysThanTotals + Int(0) + Int(0))),
              Current({}, NoEdits + Int(1) + '\4' + Int(1) + Number(2) + Int(0) + Int(0)));
}

TEST_F(TallySnapshotTest, FullListsTakeNoNewIdentityAndCanStillBeStored) {
    auto key = [](int number) { return TypedValue(IdentityKind::Tank, std::to_string(number)); };
    TallySnapshot tally;
    // Adds 10001 identities, one more than fit. The option key wraps at 256, so that list holds
    // every byte value.
    for (int i = 0; i <= 10000; ++i) {
        tally[TallySet::PublishedItems].AddKey(key(i));
        tally[TallyKeyedCounter::RoomsChosen].Add(key(i));
        tally.optionValueCounts.Add(std::uint8_t(i));
    }
    tally[TallyKeyedCounter::RoomsChosen].Add(key(0));

    auto loaded = Read(Of(services, tally));
    EXPECT_EQ(loaded[TallySet::PublishedItems].Texts().size(), 10000u);
    EXPECT_EQ(loaded[TallyKeyedCounter::RoomsChosen].Entries().Count(), 10000);
    EXPECT_EQ(loaded[TallyKeyedCounter::RoomsChosen].CountOf(key(0)), 2);
    EXPECT_EQ(loaded.optionValueCounts.Entries().Count(), 256);

    std::string texts = Int(10001), entries = Int(10001);
    // The limit applies to stored entries, even though these would merge into one.
    for (int i = 0; i < 10001; ++i) {
        texts += String("a");
        entries += String("a") + Number(1);
    }
    EXPECT_THROW(Read(With(6, texts)), DataFormatException);
    EXPECT_THROW(Read(With(11, entries)), DataFormatException);
}

}
