/*
 * Checks how status rules reach a verdict on an item: alone, combined, and over a list. A stub
 * item counts the calls it receives and answers with preset values, so the tests can tell which
 * question a rule asked and whether it asked at all. The last test hands one rule to the table
 * builder, which sorts items into three groups.
 */
#include "records/catalogue/KeyedStatusTable.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/KindKeys.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using enum Verdict;

namespace {

struct Item : virtual Shared {};
/// Matches its own kind, and returns a preset verdict for tests with an argument.
struct KindedItem : Item, IKeyedTable {
    explicit KindedItem(ItemKind kind, Verdict verdict = Undecided) : kind(kind), verdict(verdict) {}
    bool Test(ItemKind tested) const override {
        ++calls;
        return tested == kind;
    }
    // The preset verdict comes back only for a non-null argument, which shows whether the rule
    // passed its argument on.
    Verdict TestWith(ItemCondition, const Shared* argument) const override {
        ++calls;
        return argument ? verdict : Undecided;
    }
    ItemKind kind;
    Verdict verdict;
    mutable int calls = 0;
};

TEST(StatusRule, TestsTheItemUnlessTheVerdictIsFixed) {
    KindedItem moss(ItemKind::Plant, Verdict(9));
    EXPECT_EQ(KindLabel(ItemKind::Plant).Evaluate(moss), Accepted);
    EXPECT_EQ(KindLabel(ItemKind::Wood).Evaluate(moss), Rejected);
    // With an argument the item's own verdict is returned unchanged, even a value such as 9,
    // whereas the two rules above turn the bool from Test into Accepted or Rejected.
    EXPECT_EQ(KeyedStatusRule(ItemCondition::FitsSize, New<Item>()).Evaluate(moss), Verdict(9));
    // Restarts the count, so that the zero below proves the fixed rules answer without asking the
    // item.
    moss.calls = 0;
    EXPECT_EQ(KindLabel::Always()->Evaluate(moss), Accepted);
    EXPECT_EQ(KindLabel::Never()->Evaluate(moss), Rejected);
    EXPECT_EQ(KeyedStatusRule(ItemCondition::Always).Evaluate(moss), Accepted);
    EXPECT_EQ(moss.calls, 0);

    EXPECT_EQ(KindLabel(ItemKind::SwimmingSpecies).Label(), KindKeys::SwimmingSpecies);
    EXPECT_EQ(KindLabel(ItemKind(200)).Label(), CommonKeys::Empty);
    EXPECT_EQ(KeyedStatusRule(ItemCondition::FitsSize).Label(), CommonKeys::Size);
    EXPECT_EQ(KeyedStatusRule(ItemCondition::IncludedIn).Label(), CommonKeys::Empty);
}

/// A rule with a fixed verdict.
struct Fixed : StatusRule {
    explicit Fixed(Verdict verdict) : StatusRule(""), verdict(verdict) {}
    Verdict Evaluate(const IKeyedTable&) const override { return verdict; }
    Verdict verdict;
};

TEST(StatusRule, CombinesSeveralRules) {
    struct Case {
        std::vector<Verdict> verdicts;
        Verdict all, any;
    };
    for (auto& [verdicts, all, any] : {
             // An empty list accepts, for Any as well as for All. Undecided rules are passed over
             // once another one decides: the third case gives Accepted both ways, not the later 9.
             Case{{}, Accepted, Accepted},
             Case{{Undecided, Undecided}, Undecided, Undecided},
             Case{{Undecided, Accepted, Verdict(9)}, Accepted, Accepted},
             Case{{Accepted, Rejected}, Rejected, Accepted},
             Case{{Rejected, Undecided}, Rejected, Rejected},
         }) {
        KindFilter::Rules rules;
        for (auto verdict : verdicts) rules.push_back(New<Fixed>(verdict));
        KindedItem moss(ItemKind::Plant);
        EXPECT_EQ(KindFilter::All(rules)->Evaluate(moss), all);
        EXPECT_EQ(KindFilter::Any(rules)->Evaluate(moss), any);
    }
}

TEST(KeyedStatusTable, GroupsItemsByVerdict) {
    // The stone is a plain Item without IKeyedTable, so the rule cannot question it and it ends up
    // undecided.
    Ref<Item> moss = New<KindedItem>(ItemKind::Plant), root = New<KindedItem>(ItemKind::Wood), moreMoss = New<KindedItem>(ItemKind::Plant),
              stone = New<Item>();
    auto table = KeyedStatusTable<Item>::Build(std::vector{moss, stone, root, moreMoss}, KindLabel(ItemKind::Plant));
    EXPECT_THAT(table.GetAccepted(), ElementsAre(moss, moreMoss));
    EXPECT_THAT(table.GetRejected(), ElementsAre(root));
    EXPECT_THAT(table.GetUndecided(), ElementsAre(stone));
}

}
