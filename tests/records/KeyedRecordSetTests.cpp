/*
 * Tests a list of lanterns that asks a rule before each change and tells it afterwards. The
 * checked calls return a code, report exceptions and leave the list as it was, while the Unchecked
 * variants skip the rule's questions. Buying, selling and exchanging add money to the same steps.
 * The fixture holds three lanterns, and most tests start by filling the list with them in the
 * order a, b, c.
 */
#include "LanternFixture.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

using AddCode = LanternModule::AddCode;
using RemoveCode = LanternModule::RemoveCode;
using ReplaceCode = LanternModule::ReplaceCode;
using AddResult = LanternModule::AddResult;
using RemoveResult = LanternModule::RemoveResult;
using Names = std::vector<std::string>;

struct KeyedRecordSetTest : testing::Test, LanternSet {
    Item a = MakeLantern("a"), b = MakeLantern("b"), c = MakeLantern("c");
    void Fill() { set.ReplaceAll({a, b, c}); }
};

TEST_F(KeyedRecordSetTest, ChecksWithTheRuleAndNotifiesIt) {
    EXPECT_EQ(set.Remove(a), RemoveCode::NotFound) << "the list was never used";
    EXPECT_EQ(set.Add(a), AddCode::Ok);
    EXPECT_EQ(set.Add(b), AddCode::Ok);
    EXPECT_EQ(set.Replace(a, b), ReplaceCode::AlreadyPresent);
    // Neither lantern is in the list; the missing old one is what gets reported.
    EXPECT_EQ(set.Replace(c, MakeLantern()), ReplaceCode::NotFound);
    EXPECT_EQ(set.Replace(a, c), ReplaceCode::Ok);
    EXPECT_EQ(set.Remove(a), RemoveCode::NotFound);
    EXPECT_EQ(set.Remove(b), RemoveCode::Ok);
    EXPECT_EQ(set.Remove(c), RemoveCode::Ok);
    EXPECT_EQ(set.Remove(c), RemoveCode::AtMinimum);
    // Refused calls leave no event. c took over place 0 from a, which is why b is removed from 1
    // and c from 0.
    EXPECT_EQ(events, (Names{"added a", "added b", "replaced a by c", "removed b from 1", "removed c from 0"}));

    maxCount = 0;
    failsAt = "CanAdd";
    // The count is checked first. If CanAdd were asked, it would throw and the result would be
    // Error instead of Full.
    EXPECT_EQ(set.Add(a), AddCode::Full) << "the rule's CanAdd is not called";
    maxCount = 1;
    failsAt = "";
    add = AddCode(77);
    EXPECT_EQ(set.Add(a), AddCode(77)) << "refusals pass unchanged";
    EXPECT_EQ(reporter->reports, 0);
}

TEST_F(KeyedRecordSetTest, AnUnusedListFindsNothingAndAnEmptyOneIsAtItsMinimum) {
    EXPECT_EQ(set.CanMove(a, a), MoveOutcome::NotFound);
    EXPECT_EQ(set.CanRemove(a), RemoveCode::NotFound);
    // Merely asking whether something can be added puts the list into use. That is why the two
    // questions below get other answers than above, though the list is still empty; the order of
    // these lines matters.
    EXPECT_EQ(set.CanAdd(a), AddCode::Ok);
    EXPECT_EQ(set.CanMove(a, a), MoveOutcome::NotApplicable);
    EXPECT_EQ(set.CanRemove(a), RemoveCode::AtMinimum);
}

TEST_F(KeyedRecordSetTest, AnErrorIsReportedOnceAndLeavesTheListAsItWas) {
    Fill();
    struct Case {
        const char* failsAt;
        std::function<bool()> change;
    };
    auto d = MakeLantern("d");
    // The questions fail before the change and the messages after it, so the second sort has to be
    // undone. b stands in the middle, which shows whether it returns to its old place. All cases
    // share one list, so anything left behind would also upset the next case.
    for (auto& [where, change] : {
             Case{"CanAdd", [&] { return set.Add(d) == AddCode::Error; }},
             Case{"added", [&] { return set.Add(d) == AddCode::Error; }},
             Case{"CanRemove", [&] { return set.Remove(b) == RemoveCode::Error; }},
             Case{"removed", [&] { return set.Remove(b) == RemoveCode::Error; }},
             Case{"CanReplace", [&] { return set.Replace(b, d) == ReplaceCode::Error; }},
             Case{"replaced", [&] { return set.Replace(b, d) == ReplaceCode::Error; }},
             Case{"CanMove", [&] { return set.Swap(a, c) == MoveOutcome::Failed; }},
         }) {
        // Reset for each case, so that exactly one report per failed call is counted.
        reporter->reports = 0;
        failsAt = where;
        EXPECT_TRUE(change()) << where;
        EXPECT_EQ(reporter->reports, 1) << where;
        EXPECT_EQ(Order(), (Names{"a", "b", "c"})) << where;
    }
}

TEST_F(KeyedRecordSetTest, KeepsAnOrderThatCanBeChanged) {
    Fill();
    EXPECT_EQ(set.MoveUp(a), MoveOutcome::NotApplicable);
    EXPECT_EQ(set.MoveDown(c), MoveOutcome::NotApplicable);
    EXPECT_EQ(set.MoveDown(MakeLantern()), MoveOutcome::NotFound);
    EXPECT_EQ(set.Swap(b, b), MoveOutcome::NotApplicable);
    EXPECT_EQ(set.MoveDown(a), MoveOutcome::Done);
    EXPECT_EQ(set.Swap(a, c), MoveOutcome::Done);
    // a, b, c became b, a, c by moving a down, and then b, c, a by swapping a and c.
    EXPECT_EQ(Order(), (Names{"b", "c", "a"}));
    EXPECT_EQ(set.MoveRelative(a, b, Placement::Above), MoveOutcome::Done);
    EXPECT_EQ(Order(), (Names{"a", "b", "c"}));
    move = MoveOutcome(5);
    // A refusal by the rule comes back with its own code, here one without a name.
    EXPECT_EQ(set.MoveUp(c), MoveOutcome(5));

    EXPECT_TRUE(set.SwapUnchecked(a, b)) << "although the rule refuses";
    EXPECT_TRUE(set.MoveRelativeUnchecked(c, b, Placement::Above));
    EXPECT_FALSE(set.SwapUnchecked(a, MakeLantern()));
    EXPECT_FALSE(set.MoveRelativeUnchecked(a, MakeLantern(), Placement::Above));
    // The swap gives b, a, c, and putting c above b gives c, b, a. The two calls with an unknown
    // lantern change nothing.
    EXPECT_EQ(Order(), (Names{"c", "b", "a"}));
}

TEST_F(KeyedRecordSetTest, CanBeFilledFromItselfAndChangedDuringIteration) {
    Fill();
    // The new content is the list's own, so clearing the list first must not lose the lanterns.
    set.ReplaceAll(set.Items().ToArray());
    int calls = 0;
    set.ForEach([&](Lantern& lantern) {
        ++calls;
        set.RemoveUnchecked(&lantern);
    });
    // Each lantern is visited although the one before it has just been removed; stepping through
    // the shrinking list by index would skip some.
    EXPECT_EQ(calls, 3);
    EXPECT_TRUE(set.Items().IsEmpty());
}

TEST_F(KeyedRecordSetTest, SellsAndBuysBack) {
    EXPECT_EQ(set.CanBuy(a), AddResult::Done);
    EXPECT_EQ(set.Buy(a), AddResult::Done);
    EXPECT_EQ(set.Buy(b), AddResult::Done);
    // Two lanterns at 30 each were paid out of 100; asking with CanBuy cost nothing.
    EXPECT_EQ(Money(), 40);
    EXPECT_EQ(set.Exchange(a, c), RecordChangeCode::Done);
    // An exchange costs the new price less the refund: 40 - 30 + 20 = 30.
    EXPECT_EQ(Money(), 30);
    EXPECT_EQ(Order(), (Names{"c", "b"}));
    EXPECT_EQ(set.Sell(b), RemoveResult::Done);
    EXPECT_EQ(set.Buy(b), AddResult::Done);
    EXPECT_EQ(set.Buy(a), AddResult::NotAllowed) << "20 left, 30 needed";
    // The full price of 30 must be at hand. The 20 left are not enough, although the refund for c
    // would bring them to 40.
    EXPECT_EQ(set.Exchange(c, a), RecordChangeCode::NotPaid);
    // An exchange is told as one replacement, without separate messages for buying and selling.
    // The two attempts that could not be paid leave no event.
    EXPECT_EQ(events, (Names{"added a", "bought a", "added b", "bought b", "replaced a by c", "removed b from 1", "sold b", "added b",
                             "bought b"}));
}

TEST_F(KeyedRecordSetTest, SellsAllOfAScopeOrNone) {
    Fill();
    b->SetFlag(ItemState::Locked);
    EXPECT_EQ(set.CountInScope(RecordScope::All), 3);
    EXPECT_EQ(set.CountInScope(RecordScope::Unlocked), 2);
    // An unknown scope contains nothing, rather than falling back to all lanterns.
    EXPECT_EQ(set.CountInScope(RecordScope(2)), 0);
    // 400 Unit for two lanterns are 200 each, the same as the refund of 20 Ten.
    EXPECT_EQ(set.TotalAmounts(RecordScope::Unlocked).Value(), (RecordTotal{{AmountKind::Unit, 400}, 2}));
    EXPECT_EQ(set.CanSell(b, RecordScope::Unlocked), RemoveResult::Locked);

    remove = RemoveCode::Refused;
    EXPECT_EQ(set.SellInScope(RecordScope::All), RemoveResult::Refused);
    // The rule still refuses removals, but with no lantern in the scope there is nothing to
    // refuse.
    EXPECT_EQ(set.SellInScope(RecordScope(2)), RemoveResult::Done) << "the scope is empty";
    remove = RemoveCode::Ok;
    EXPECT_EQ(set.SellInScope(RecordScope::Unlocked), RemoveResult::Done);
    EXPECT_EQ(Order(), Names{"b"});
    // The two unlocked lanterns brought 20 each on top of the 100; the locked b stayed.
    EXPECT_EQ(Money(), 140);
}

}
