/*
 * Checks that saved filters survive reading, restoring and writing, including those saved in older
 * layouts or with content the game no longer knows. Bytes become a snapshot through Read, a
 * snapshot becomes a filter through Restore or the set's LoadSnapshots, and ToSnapshot leads back.
 * Bad bytes are refused at the first step, while unknown names and out-of-range settings are dealt
 * with when the snapshot is loaded. The last test covers the renaming of former models by itself.
 */
#include "FilterFixture.h"
#include "modules/filters/FilterRenames.h"
#include "support/StoredBytes.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using enum FilterMediumKind;
using enum WaterFilterKindCode;

namespace {

struct WaterFilterSnapshotTest : FilterFixture, IRecordListRule<WaterFilterModule>, IRecordSetRule<WaterFilterModule> {
    // The version is handed over beside the bytes, which is why one byte string can be read as
    // several versions.
    WaterFilterSnapshot Read(const Bytes& bytes, std::uint16_t version = SaveVersion) {
        return ReadFromBytes<WaterFilterSnapshot>(services, bytes, version);
    }

    WaterFilterSet set{services, *this, *this};
};

// clang-format off
const Bytes Current = BytesOf(
    "\x0D" "WaterFilter:7" "\x03" "Ada" "\x1F" "WaterFilterModel:ProteinSkimmer" "\0\0\0\x3F"
    "\x01" "\x19" "FilterMedium:LimeGranules" "\0\0\0\0\0\0\0\x40" "\x01\0\0\0\x03" "\x01\0\0\0\x04"
    "\x01\0\0\0" "\0\0\x80\x3E" "\x09\0\0\0\0\0\0\0" "\0" "\x01\0\0\0\x2A" "\x01\0\0\0\x05" "\x01\0\0\0\x06" "\x02");
// The literals are split because a hex escape takes in all hex digits that follow: "\x03Ada" in
// one piece would be a single escape, not a length and a name. The model's former name also
// carries the size, so SkimmerLarge must be read as ProteinSkimmer with LargeTank.
const Bytes Version11 = BytesOf(
    "\x0D" "WaterFilter:7" "\x03" "Ada" "\x1D" "WaterFilterModel:SkimmerLarge" "\0\0\x80\x3F" "\0\0\0\x3F"
    "\x01" "\x19" "FilterMedium:LimeGranules" "\0\0\0\0\0\0\0\x40" "\x01\0\0\0\x03" "\x01\0\0\0\x04"
    "\x01\0\0\0" "\0\0\x80\x3E" "\x09\0\0\0\0\0\0\0" "\x01\0\0\0\x2A" "\x01\0\0\0\x05" "\x01\0\0\0\x06");
// Here the renewal, refresh, placing and service times are absent and must come out as UnsetTime,
// while the creation time is still read as 9.
const Bytes Version10 = BytesOf(
    "\x0D" "WaterFilter:7" "\x03" "Ada" "\x1D" "WaterFilterModel:SkimmerLarge" "\0\0\x80\x3F" "\0\0\0\x3F"
    "\x01" "\x19" "FilterMedium:LimeGranules" "\0\0\0\0\0\0\0\x40"
    "\x01\0\0\0" "\0\0\x80\x3E" "\x09\0\0\0\0\0\0\0" "\x01\0\0\0\x2A");
// clang-format on

TEST_F(WaterFilterSnapshotTest, EveryLayoutIsRead) {
    struct Layout {
        std::uint16_t version;
        const Bytes& bytes;
        bool enabled, hasTimes;
    };
    // Version 9 shares the current layout although 10 and 11 differ, so the reader can't choose by
    // a single threshold. Filters from versions 10 and 11 are expected to be enabled.
    const Layout layouts[]{
        {SaveVersion, Current, false, true}, {12, Current, false, true}, {11, Version11, true, true},
        {10, Version10, true, false},        {9, Current, false, true},
    };
    for (auto& layout : layouts) {
        SCOPED_TRACE(layout.version);
        auto time = [&](int stored) { return layout.hasTimes ? stored : UnsetTime; };
        WaterFilterSnapshot expected{{.sizeClass = WaterFilterSizeClass::LargeTank,
                                      .level = 0.5f,
                                      .subLevels = {0.25f},
                                      .entries = {{{}, LinkOf(LimeGranules)->GetIdentity(), 2, time(3), time(4)}},
                                      .enabled = layout.enabled,
                                      .created = 9,
                                      .placedAt = time(5),
                                      .servicedAt = time(6)}};
        expected.name = "Ada";
        expected.identity = {IdentityKind::WaterFilter, "7"};
        expected.source = {IdentityKind::WaterFilterModel, "ProteinSkimmer"};
        expected.serviceState = {42};

        auto saved = Read(layout.bytes, layout.version);
        EXPECT_EQ(WaterFilter::Restore(game, saved)->ToSnapshot(), expected);
        // Set after the first comparison because a restored filter is saved with the default
        // version, whereas the snapshot that was read keeps the version of its bytes.
        expected.version = layout.version;
        EXPECT_EQ(saved, expected);
    }
    // Reading and writing again must reproduce the bytes exactly. This holds for the current
    // layout, the one that is written.
    EXPECT_EQ(WriteToBytes(services, Read(Current)), Current);
}

TEST_F(WaterFilterSnapshotTest, InvalidDataIsRefused) {
    // The bytes are well formed, so it is the version alone that must lead to the refusal.
    EXPECT_THROW(Read(Current, SaveVersion + 1), UnsupportedVersionException);
    // Cuts the data at each length from 0 to one byte short of the whole, so that no field may be
    // left out unnoticed.
    for (std::size_t length = 0; length < Current.size(); ++length)
        EXPECT_THROW(Read({Current.begin(), Current.begin() + std::ptrdiff_t(length)}), DataFormatException);

    // These are offsets just behind a stored number and must move along when an earlier part of
    // Current changes its length. In little-endian order a number's last two bytes hold the sign,
    // the exponent and the top of the fraction, so 0xFFFF makes NaN of a float and a double alike.
    constexpr std::size_t levelEnd = 54, amountEnd = 89, subLevelEnd = 107;
    for (auto end : {levelEnd, amountEnd, subLevelEnd}) {
        auto bytes = Current;
        bytes[end - 2] = bytes[end - 1] = 0xFF;   // NaN
        EXPECT_THROW(Read(bytes), DataFormatException) << end;
    }

    void (*const damages[])(WaterFilterSnapshot&){
        [](WaterFilterSnapshot& filter) { filter.level = NAN; },
        [](WaterFilterSnapshot& filter) { filter.entries[0].amount = INFINITY; },
        [](WaterFilterSnapshot& filter) { filter.subLevels[0] = NAN; },
        [](WaterFilterSnapshot& filter) { filter.entries.resize(256); },
        [](WaterFilterSnapshot& filter) { filter.subLevels.resize(257); },
        [](WaterFilterSnapshot& filter) { filter.serviceState.resize(5); },
    };
    for (auto& damage : damages) {
        // A fresh snapshot for each damage makes sure that it alone causes the error.
        auto filter = Read(Current);
        damage(filter);
        EXPECT_THROW(WriteToBytes(services, filter), Error) << &damage - damages;
    }
}

TEST_F(WaterFilterSnapshotTest, WhatIsUnknownOrMissingDoesNotStopLoading) {
    std::vector saved{Install(CanisterFilter, {FinePad, Zeolite, BioBalls})->ToSnapshot(), Install(PowerFilter)->ToSnapshot(),
                      Install(ProteinSkimmer)->ToSnapshot(), Install(SpongeFilter)->ToSnapshot()};
    saved[0].entries[0].source = {IdentityKind::FilterMedium, "Peat"};
    saved[0].entries[1].source = {IdentityKind::FilterMedium, "OrganicResin"};
    saved[1].source = {IdentityKind::WaterFilterModel, "Undergravel"};
    saved[2].subLevels.clear();
    saved[2].level = 40;
    saved[3].entries.clear();

    set.LoadSnapshots(game, saved);
    // Two names are unknown, Peat and Undergravel. OrganicResin is a former name and turns into
    // RefreshableResin.
    EXPECT_EQ(reporter->reports, 2);
    ASSERT_EQ(set.Items().Count(), 3);
    // Dropping the unknown medium moves the others up a slot, and Empty fills the end. The filter
    // with the unknown model is left out entirely, so Items()[1] comes from saved[2].
    EXPECT_THAT(KindsOf(set.Items()[0]->Entries()), ElementsAre(RefreshableResin, BioBalls, Empty));
    // Without a stored sub-level the skimmer gets the 0.63 of a new one for a medium tank, and its
    // level of 40 is brought down to 1.
    EXPECT_FLOAT_EQ(set.Items()[1]->subLevels.Values()[0], 0.63f);
    EXPECT_EQ(set.Items()[1]->level.Get(), 1);
    EXPECT_THAT(KindsOf(set.Items()[1]->Extras()), ElementsAre(SkimmerFoam));
    // Lost entries come back as Empty, not as the CoarseSponge that a new sponge filter starts
    // with.
    EXPECT_THAT(KindsOf(set.Items()[2]->Entries()), ElementsAre(Empty));
}

TEST_F(WaterFilterSnapshotTest, ACopyKeepsTheMediaButIsANewFilter) {
    auto saved = Install(PowerFilter, {FinePad, Zeolite})->ToSnapshot();
    const Timestamp longAgo{std::chrono::days(10'000)};
    saved.created = ToLocalTime(longAgo);
    auto filter = WaterFilter::Restore(game, saved);
    // A seed carries the values over but neither the identity nor the creation time, so the copy
    // gets its own.
    auto copy = New<WaterFilter>(game, filter->ToSeed());
    EXPECT_EQ(set.Buy(copy), WaterFilterModule::AddResult::Done);
    EXPECT_EQ(Money(), 70);
    EXPECT_EQ(copy->GetValues().entries, filter->GetValues().entries);
    EXPECT_NE(copy->GetIdentity(), filter->GetIdentity());
    EXPECT_EQ(filter->Created(), longAgo);
    EXPECT_GT(copy->Created(), longAgo);
}

TEST(WaterFilterRenames, FormerModelsBecomeAKindAndASize) {
    const std::pair<std::string, std::string> kinds[]{
        {"Canister", "CanisterFilter"}, {"Sponge", "SpongeFilter"}, {"Power", "PowerFilter"}, {"Skimmer", "ProteinSkimmer"}};
    const char* const sizes[]{"Small", "Medium", "Large"};
    // This equals none of the three sizes, so getting it back proves that the fallback was
    // returned.
    const auto fallback = WaterFilterSizeClass(9);
    for (auto& [former, today] : kinds) {
        const TypedValue current(IdentityKind::WaterFilterModel, today);
        for (int size = 0; size < 3; ++size) {
            const TypedValue model(IdentityKind::WaterFilterModel, former + sizes[size]);
            EXPECT_EQ(WaterFilterRenames::RenameKind(model), current);
            EXPECT_EQ(WaterFilterRenames::SizeClassOf(model, fallback), WaterFilterSizeClass(size));
        }
        EXPECT_EQ(WaterFilterRenames::RenameKind(current), current);
        EXPECT_EQ(WaterFilterRenames::SizeClassOf(current, fallback), fallback);
    }
}

}
