#include "records/ModuleRecord.h"
#include "records/containers/KeyedRecordSlot.h"
#include "records/containers/SlotCodes.h"
#include "support/GameFixture.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct BulbModule : SlotCodes {
    using Record = class Bulb;
};
class Bulb : public ModuleRecord<BulbModule> {
public:
    using ModuleRecord::ModuleRecord;
    Amount Price() const override { return {AmountKind::Ten, 30}; }
    Amount RefundValue() const override { return {AmountKind::Ten, 10}; }
};

struct KeyedRecordSlotTest : testing::Test, GameFixture, IRecordSlotRule<BulbModule> {
    using Item = Ref<Bulb>;
    using AddCode = BulbModule::AddCode;
    using RemoveCode = BulbModule::RemoveCode;
    using ReplaceCode = BulbModule::ReplaceCode;

    Item CreateReplacement() override { return spare; }
    RemoveCode CanRemove(const Item&) override {
        ++removeChecks;
        return RemoveCode::Ok;
    }
    ReplaceCode CanReplace(const Item&) override { return replace; }
    void OnAdded(const Item&, const Ref<Shared>&) override { Log({}, slot.CurrentRecord()); }
    void OnRemoved(const Item& old, const Item& item) override { Log(old, item); }
    void OnReplaced(const Item& old, const Item& item) override { Log(old, item); }
    void Log(const Item& old, const Item& item) {
        if (fails) throw Error("The lamp broke.");
        lastChange = {old, item};
    }
    Item MakeBulb() { return New<Bulb>(game); }

    Item spare;
    ReplaceCode replace{};
    bool fails = false;
    int removeChecks = 0;
    std::pair<Item, Item> lastChange;
    KeyedRecordSlot<BulbModule> slot{services, *this};
};

TEST_F(KeyedRecordSlotTest, HoldsOneRecordAtATime) {
    auto bulb = MakeBulb(), other = MakeBulb();
    EXPECT_FALSE(slot.HasCurrent());
    EXPECT_EQ(slot.Add(bulb), AddCode::Ok);
    EXPECT_EQ(slot.Add(other), AddCode::Occupied);
    EXPECT_EQ(slot.CanAddRecord(other), BulbModule::AddResult::Occupied);
    EXPECT_EQ(slot.Remove(other), RemoveCode::NotHeld);
    EXPECT_EQ(removeChecks, 1) << "also for records that the slot doesn't hold";
    EXPECT_EQ(slot.Replace(bulb), ReplaceCode::Same);
    replace = ReplaceCode(4);
    EXPECT_EQ(slot.Replace(other), ReplaceCode(4));
    EXPECT_EQ(slot.CurrentRecord(), bulb);
    replace = ReplaceCode::Ok;
    EXPECT_EQ(slot.Replace(other), ReplaceCode::Ok);
    EXPECT_EQ(lastChange, std::pair(bulb, other));
    spare = MakeBulb();
    EXPECT_EQ(slot.Remove(other), RemoveCode::Ok);
    EXPECT_EQ(lastChange, std::pair(other, spare));
    EXPECT_EQ(slot.CurrentRecord(), spare);
}

TEST_F(KeyedRecordSlotTest, AnErrorRestoresTheRecordAndTheBalance) {
    auto bulb = MakeBulb(), other = MakeBulb();
    EXPECT_EQ(slot.Buy(bulb), BulbModule::AddResult::Done);
    EXPECT_EQ(Money(), 70);
    fails = true;
    EXPECT_EQ(slot.Exchange(other), RecordChangeCode::Failed);
    EXPECT_EQ(slot.Sell(bulb), BulbModule::RemoveResult::Failed);
    EXPECT_EQ(slot.CurrentRecord(), bulb);
    EXPECT_EQ(Money(), 70);
    EXPECT_EQ(reporter->reports, 2);
    fails = false;
    EXPECT_EQ(slot.Exchange(other), RecordChangeCode::Done);
    EXPECT_EQ(Money(), 50);
}

}
