/*
 * Checks species that are bred during a game and the links through which fish refer to them. A
 * bred species is found by its identity through the game, which shares one link per species for as
 * long as someone holds it. Crossing two species makes such an identity, filters compare a species
 * with the current water, and the collection stores links as texts and loads them again.
 */
#include "modules/fish/FishFixture.h"
#include "modules/fish/SpeciesCrossing.h"
#include "modules/fish/SpeciesSet.h"
#include "support/FakeGameStates.h"
#include "support/TextContext.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

struct SpeciesTest : testing::Test, FishFixture {
    Ref<FishData> mix = AddBredSpecies();
};

TEST_F(SpeciesTest, ABredSpeciesCostsAsMuchAsItsParentsAndKeepsThemInUse) {
    auto link = GetFishLink(*game, mix->identity);
    auto fish = New<Fish>(game, FishSeed::Of(link, 0, tank->shape), tank->shape);
    EXPECT_EQ(fish->Price(), Amount(AmountKind::Ten, 30));

    IdentifiedSet found;
    fish->CollectIdentified(found);
    // The order matters: the fish, its link, then the links of both parents. Reporting the parents
    // is what marks them as used while only their offspring is kept.
    EXPECT_THAT(found.Items(), ElementsAre(fish, link, LinkTo(guppy), LinkTo(barb)));
}

TEST_F(SpeciesTest, EachGameSharesItsOwnLinkWhileSomebodyHoldsIt) {
    auto link = game->FindBredSpeciesLink(mix->identity);
    EXPECT_EQ(link->Name().TrySetText(TextFactory::FromPlainString("Sunset")), NameStatus::Accepted);
    // A second lookup yields the renamed link, so a name given in one place shows everywhere.
    EXPECT_EQ(FindFishLink(*game, mix->identity)->GetDisplayName(), "Sunset");
    EXPECT_FALSE(game->FindBredSpeciesLink(guppy->identity));

    auto otherGame = New<BreedingGame>(services);
    // A seed taken to another game gets a link held by that game.
    EXPECT_EQ(As<BredSpeciesLink>(FishSeed({link}).ForGame(*otherGame).link)->Holder(), otherGame);

    WeakRef<BredSpeciesLink> watched = link;
    // Drops the last reference. The game itself must not keep the link alive, yet the next lookup
    // can make a new one because the species data remains.
    link = nullptr;
    EXPECT_FALSE(watched.Lock());
    EXPECT_TRUE(game->FindBredSpeciesLink(mix->identity));
}

TEST_F(SpeciesTest, CrossingIsPaidOnlyWhenItProducesASpecies) {
    // Agrees to every cross in the check, while the test decides the outcome through result. Its
    // default value is a refusal.
    struct Crossable : FishData {
        ChangeStatus CheckCross(const FishData&) const override { return ChangeStatus::Done; }
        Crossing Cross(IGameState&, const FishData&) const override { return result; }
        Crossing result;
    };
    auto platy = New<Crossable>();
    SpeciesCrossing crossing(game, LinkTo<FishData>(platy));
    // An ordinary species refuses to cross by default.
    EXPECT_EQ(SpeciesCrossing(game, LinkTo(guppy)).CanCross(*LinkTo(barb)), ChangeStatus::Refused);

    auto refused = crossing.TryCross(*LinkTo(barb));
    EXPECT_EQ(refused.status, ChangeStatus::Refused);
    EXPECT_FALSE(refused.species);
    EXPECT_EQ(Money(), 100);

    // The crossing reaches this same object through its link, so the new result applies without
    // building another one.
    platy->result = {ChangeStatus::Done, mix->identity};
    EXPECT_EQ(crossing.TryCross(*LinkTo(barb)).species->GetOrCreate(), mix);
    EXPECT_EQ(Money(), 95);
}

TEST_F(SpeciesTest, FiltersCompareNeedsWithTheCurrentWater) {
    auto states = New<FakeGameStates>();
    states->game = game;
    TextContext context;
    context.Register<IGameStateService>(states);
    auto link = New<SpeciesLink>(context, guppy);
    auto passes = [&] { return std::pair(link->Test(ItemKind::NeedsMet), link->Test(ItemKind::NeedsUnmet)); };
    // With no current water the needs can be neither met nor unmet, and both filters let the
    // species through.
    EXPECT_EQ(passes(), std::pair(true, true));

    WaterBody water(tank->shape, WaterType::Fresh);
    game->currentWater = &water;
    // The tolerated range decides, not the preferred one, and its bounds belong to it: 10 passes
    // although it is above 9, while 10.1 fails.
    guppy->needs = {{.kind = ParameterKind::Nitrate, .preferred = {7, 9}, .tolerated = {6, 10}}};
    for (auto [nitrate, isMet] : {std::pair(10.0, true), {10.1, false}}) {
        water.Parameter(ParameterKind::Nitrate).SetValue(nitrate);
        EXPECT_EQ(passes(), std::pair(isMet, !isMet)) << nitrate;
    }
}

TEST_F(SpeciesTest, TheCollectionHoldsEachSpeciesOnceAndKeepsItsOrder) {
    using enum SpeciesCodes::AddCode;
    struct TwoAtMost : IRecordListRule<SpeciesCodes> {
        int MaxCount(const Item&) override { return 2; }
    } rule;
    SpeciesSet collection(services, rule);
    EXPECT_EQ(collection.Add(GetFishLink(*game, mix->identity)), Ok);
    // A different link object for the same species is still a duplicate, because identities are
    // compared.
    EXPECT_EQ(collection.Add(New<BredSpeciesLink>(*game, mix->identity)), AlreadyPresent);
    EXPECT_EQ(collection.Add(LinkTo(guppy)), Ok);
    // The collection is full by now, but presence is checked first; only the absent barb gets
    // Full.
    EXPECT_EQ(collection.CanAdd(LinkTo(guppy)), AlreadyPresent);
    EXPECT_EQ(collection.CanAdd(LinkTo(barb)), Full);
    EXPECT_THAT(collection.ToTexts(), ElementsAre("BredSpecies:mix", "Species:guppy"));

    // Loading replaces the contents and follows the order of the texts. The unknown species and
    // the malformed text are each skipped with one report.
    collection.LoadTexts(*game, std::array<std::string, 4>{"Species:barb", "BredSpecies:gone", "nonsense", "BredSpecies:mix"});
    EXPECT_THAT(collection.ToTexts(), ElementsAre("Species:barb", "BredSpecies:mix"));
    EXPECT_EQ(reporter->reports, 2);
}

}
