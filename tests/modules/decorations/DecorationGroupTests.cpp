#include "DecorationFixture.h"
#include "modules/decorations/DecorationGroupSet.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

struct DecorationGroupTest : testing::Test, DecorationFixture, IRecordListRule<DecorationGroupModule> {
    Ref<DecorationGroup> GroupOf(std::vector<Ref<Decoration>> members) {
        set.ReplaceAll(std::move(members));
        return set.CopyToNewGroup(game);
    }
    /// Returns the identities of the records and groups, without those of catalogue entries.
    static std::set<std::string> OwnIdentities(ICollectsIdentified& root) {
        IdentifiedSet found;
        root.CollectIdentified(found);
        std::set<std::string> identities;
        for (auto& item : found.Items()) {
            auto kind = item->GetIdentity().GetKind();
            if (kind != DecorationModule::Source && kind != DecorationCoatingModule::Source)
                identities.insert(item->GetIdentity().GetText());
        }
        return identities;
    }
};

TEST_F(DecorationGroupTest, ANewDecorationGetsACopyThatSharesNoIdentity) {
    auto inner = GroupOf({Make(fern)});
    auto reef = GroupOf({Make(rock), Make(SeedOf(inner))});
    reef->Name().SetText(TextFactory::FromPlainString("Reef"));
    auto copy = Make(SeedOf(reef))->Group();
    EXPECT_EQ(copy->GetDisplayName(), "Reef");
    EXPECT_EQ(copy->GetData().identity, copy->GetIdentity());

    // Two groups, three decorations and a coating
    auto identities = OwnIdentities(*copy);
    EXPECT_EQ(identities.size(), 6);
    identities.merge(OwnIdentities(*reef));
    EXPECT_EQ(identities.size(), 12);
}

TEST_F(DecorationGroupTest, CostsWhatItsMembersCost) {
    auto reef = GroupOf({Make(fern), Make(rock)});
    EXPECT_EQ(reef->TotalCost(), Amount(AmountKind::Ten, 13));

    auto& members = reef->Records();
    members.Replace(members.Items()[1], Make(fern));
    members.Add(Make(SeedOf(reef)));
    members.Remove(members.Items()[0]);
    EXPECT_EQ(static_cast<FakeGroupData&>(reef->GetData()).log, "=+-");
    EXPECT_EQ(set.Buy(Make(SeedOf(reef))), DecorationModule::AddResult::Done);
    EXPECT_EQ(Money(), 70);
}

TEST_F(DecorationGroupTest, RefusesWhatCouldNotBeSaved) {
    using AddCode = DecorationModule::AddCode;
    auto outer = Make(SeedOf(GroupOf({Make(SeedOf(GroupOf({Make(rock)})))})));
    auto& innermost = outer->Group()->Records().Items()[0]->Group()->Records();
    EXPECT_EQ(innermost.Add(outer), AddCode::Unsuitable);
    EXPECT_EQ(innermost.Replace(innermost.Items()[0], outer), DecorationModule::ReplaceCode::Refused);

    while (outer->Group()->Depth() < MaxGroupDepth) outer = Make(SeedOf(GroupOf({outer})));
    EXPECT_FALSE(GroupOf({outer}));
    auto empty = DecorationGroup::Create(game);
    EXPECT_EQ(empty->Records().Add(outer), AddCode::Unsuitable);
    api->decorationLimit = 0;
    EXPECT_EQ(empty->Records().Add(Make(rock)), AddCode::Full);
}

TEST_F(DecorationGroupTest, TheGameFindsAGroupAsLongAsItIsUsed) {
    auto group = DecorationGroup::Create(game);
    const auto identity = group->GetIdentity();
    EXPECT_EQ(FindDecorationLink(*game, identity), group);
    EXPECT_EQ(FindDecorationLink(*game, fern->identity), LinkTo(fern));
    EXPECT_FALSE(FindDecorationLink(*game, moss->identity));
    group = nullptr;
    EXPECT_FALSE(FindDecorationLink(*game, identity));
}

TEST_F(DecorationGroupTest, SavedGroupsComeBackInOrderWithTheSizesOfTheirTank) {
    tank = New<FakeTank>(500);
    DecorationGroupSet groups(services, *this);
    groups.Add(GroupOf({Make(fern)}));
    groups.Add(GroupOf({}));
    auto saved = groups.ToSnapshots();
    EXPECT_EQ(saved[0].records[0].size, 10);

    auto withStranger = saved;
    withStranger.emplace_back().identity = fern->identity;
    groups.LoadSnapshots(game, withStranger);
    EXPECT_EQ(groups.ToSnapshots(), saved);
    EXPECT_EQ(reporter->reports, 1);
}

}
