#include "records/catalogue/KeyedStatusTable.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/KindKeys.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using enum Verdict;

namespace {

struct Thing : virtual Shared {};
/// Answers yes to its own kind, and about others whatever it is told to.
struct Plant : Thing, IKeyedTable {
    explicit Plant(std::uint8_t kind, Verdict about = Undecided) : kind(kind), about(about) {}
    bool Test(std::uint8_t code) const override { return ++asked, code == kind; }
    Verdict TestWith(std::uint8_t, const Shared* argument) const override { return ++asked, argument ? about : Undecided; }
    std::uint8_t kind;
    Verdict about;
    mutable int asked = 0;
};

TEST(StatusRule, KindsAskTheThingUnlessTheyKnowTheAnswer) {
    Plant moss(7, Verdict(9));
    EXPECT_EQ(KindLabel(7).Evaluate(moss), Accepted);
    EXPECT_EQ(KindLabel(8).Evaluate(moss), Rejected);
    EXPECT_EQ(KeyedStatusRule(2, New<Thing>()).Evaluate(moss), Verdict(9));
    moss.asked = 0;
    EXPECT_EQ(KindLabel::Always()->Evaluate(moss), Accepted);
    EXPECT_EQ(KindLabel::Never()->Evaluate(moss), Rejected);
    EXPECT_EQ(KeyedStatusRule(0).Evaluate(moss), Accepted);
    EXPECT_EQ(moss.asked, 0);

    EXPECT_EQ(KindLabel(70).Label(), KindKeys::SwimmingSpecies);
    EXPECT_EQ(KindLabel(71).Label(), CommonKeys::Empty);
    EXPECT_EQ(KeyedStatusRule(2).Label(), CommonKeys::Size);
    EXPECT_EQ(KeyedStatusRule(3).Label(), CommonKeys::Empty);
}

/// Always answers the same.
struct Fixed : StatusRule {
    explicit Fixed(Verdict verdict) : StatusRule(""), verdict(verdict) {}
    Verdict Evaluate(const IKeyedTable&) const override { return verdict; }
    Verdict verdict;
};

TEST(StatusRule, SeveralRulesJudgeTogether) {
    struct Case {
        std::vector<Verdict> verdicts;
        Verdict all, any;
    };
    for (auto& [verdicts, all, any] : {
             Case{{}, Accepted, Accepted},
             Case{{Undecided, Undecided}, Undecided, Undecided},
             Case{{Undecided, Accepted, Verdict(9)}, Accepted, Accepted},
             Case{{Accepted, Rejected}, Rejected, Accepted},
             Case{{Rejected, Undecided}, Rejected, Rejected},
         }) {
        KindFilter::Rules rules;
        for (auto verdict : verdicts) rules.push_back(New<Fixed>(verdict));
        Plant moss(7);
        EXPECT_EQ(KindFilter::All(rules)->Evaluate(moss), all);
        EXPECT_EQ(KindFilter::Any(rules)->Evaluate(moss), any);
    }
}

TEST(KeyedStatusTable, SortsThingsByTheirVerdict) {
    Ref<Thing> moss = New<Plant>(7), fern = New<Plant>(8), moreMoss = New<Plant>(7), stone = New<Thing>();
    auto table = KeyedStatusTable<Thing>::Build(std::vector{moss, stone, fern, moreMoss}, KindLabel(7));
    EXPECT_THAT(table.GetAccepted(), ElementsAre(moss, moreMoss));
    EXPECT_THAT(table.GetRejected(), ElementsAre(fern));
    EXPECT_THAT(table.GetUndecided(), ElementsAre(stone));
}

}
