/*
 * Checks a supply that holds at most one entry of an allowed item, and its stored bytes. The first
 * test follows who holds an entry as it is added, refused and removed; the others read the same
 * bytes under several versions, repair values on loading and refuse to write what could not be
 * read again.
 */
#include "modules/supplies/Supply.h"
#include "support/GameFixture.h"
#include "support/StoredBytes.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// clang-format off
const Bytes Stored = BytesOf("\x08" "Supply:7" "\x03" "Box" "\x0D" "SupplyModel:m" "\xCD\xCC\xCC\x3D" "\0\0\0\0"
                             "\x01" "\x0F" "SupplyItem:food" "\0\0\0\0\0\0\x04\x40" "\x09\0\0\0\0\0\0\0" "\x01\0\0\0" "\x05");
// clang-format on

struct SupplyTest : testing::Test, GameFixture {
    // Only food is allowed; sand exists in the catalogue so that it can be refused by this rule
    // and not as unknown.
    SupplyTest() { model->allowedItems = {food}; }
    SupplySnapshot ReadStored(std::uint16_t version = SaveVersion) { return ReadFromBytes<SupplySnapshot>(services, Stored, version); }

    Ref<FakeCatalogue<SupplyItemData>> items = AddCatalogue<SupplyItemData>(IdentityKind::SupplyItem);
    Ref<SupplyItemData> food = items->Put("food"), sand = items->Put("sand");
    Ref<SupplyData> model = AddContent<SupplyModule, FakeDeviceService<>>()->Put("m");
};

TEST_F(SupplyTest, HoldsOneAllowedEntry) {
    auto supply = New<Supply>(game, Supply::Seed::Of(LinkTo(model)));
    auto entry = New<ReferenceAmount>(LinkTo(food), 2);
    EXPECT_EQ(supply->AddEntry(New<ReferenceAmount>(LinkTo(sand), 1)), AttachCode::NotAllowed);
    // No entry is named, so this asks only whether there is room.
    EXPECT_EQ(supply->CanAddEntry({}), AttachCode::Done);
    EXPECT_EQ(supply->AddEntry(entry), AttachCode::Done);
    EXPECT_EQ(entry->Holder(), supply.Get());

    // Equal in content but another object. It is refused without gaining a holder, and removing it
    // finds nothing, so entries are told apart by object.
    auto copy = entry->Clone();
    EXPECT_EQ(supply->AddEntry(copy), AttachCode::Full);
    EXPECT_EQ(copy->Holder(), nullptr);
    EXPECT_EQ(supply->RemoveEntry(copy), DetachCode::NotFound);
    // A seed carries no entries, so the copy starts empty.
    EXPECT_EQ(New<Supply>(game, supply->ToSeed())->Entries().Count(), 0);
    EXPECT_EQ(supply->RemoveEntry(entry), DetachCode::Done);
    EXPECT_EQ(entry->Holder(), nullptr);
}

TEST_F(SupplyTest, HasOneLayoutForAllVersions) {
    for (std::uint16_t version : {0, 10, 16}) {
        auto supply = Supply::Restore(game, ReadStored(version));
        EXPECT_EQ(supply->Entries()[0]->GetReference(), LinkTo(food));
        // The amount is a double: 0x4004000000000000 is 2.5.
        EXPECT_EQ(supply->Entries()[0]->GetAmount(), 2.5);
        EXPECT_EQ(WriteToBytes(services, supply->ToSnapshot()), Stored);
    }
    EXPECT_THROW(ReadStored(SaveVersion + 1), UnsupportedVersionException);
}

TEST_F(SupplyTest, LoadingClampsTheValueAndSkipsUnknownItems) {
    auto saved = ReadStored();
    // Both fields must come back as in Stored: the value is limited to 0.1, and unused is written
    // as 0 whatever was read.
    saved.value = saved.unused = 7;
    // An entry without an item, placed first to show that skipping it does not cost the valid one
    // behind it.
    saved.entries.insert(saved.entries.begin(), StoredReferenceAmount());
    EXPECT_EQ(WriteToBytes(services, Supply::Restore(game, saved)->ToSnapshot()), Stored);
    EXPECT_EQ(reporter->reports, 1);

    // For this kind the stored 0.1 is not kept, and the value comes back as 0.
    model->kind = SupplyKind(1);
    EXPECT_EQ(Supply::Restore(game, ReadStored())->GetValue(), 0);
}

TEST_F(SupplyTest, RefusesWhatCouldNotBeReadBack) {
    void (*const faults[])(SupplySnapshot&){
        [](SupplySnapshot& supply) { supply.value = NAN; },
        [](SupplySnapshot& supply) { supply.entries[0].amount = INFINITY; },
        [](SupplySnapshot& supply) { supply.entries.resize(256); },
    };
    for (auto fault : faults) {
        auto saved = ReadStored();
        fault(saved);
        EXPECT_ANY_THROW(WriteToBytes(services, saved));
    }
}

}
