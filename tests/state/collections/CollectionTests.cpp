#include "state/RunningGameFixture.h"
#include "state/collections/IdentityCategory.h"
#include "state/collections/LinkLists.h"
#include "state/collections/SnapshotBundle.h"
#include "state/target/StageTarget.h"
#include "support/StoredBytes.h"

using namespace game;

namespace {

using CollectionTest = RunningGameFixture;

TEST_F(CollectionTest, EachKindKeepsItsCollectionsInOnePart) {
    for (auto kind : AllGameKinds) {
        BeginGame(kind);
        const bool isStaged = kind == GameKind::Staged;
        auto& list = game->GetListPart();
        EXPECT_EQ(list.Tanks().GetCapacity(), isStaged ? 0 : 100);
        EXPECT_EQ(list.Species().GetCapacity(), isStaged ? 0 : 100);
        EXPECT_EQ(list.Groups().GetCapacity(), isStaged ? 0 : 10);

        game->LoadTanks();
        EXPECT_TRUE(game->TanksLoaded());
        ASSERT_EQ(list.Tanks().Items().Count(), isStaged ? 0 : 1);
        const bool isSimulated = kind == GameKind::Simulation;
        if (!isStaged) EXPECT_EQ(list.Tanks().Items()[0]->GetSupplies().Items().Count(), isSimulated) << "living water needs its devices";
        auto tank = AddTank();
        EXPECT_TRUE(game->HoldsTank(*tank));
        EXPECT_FALSE(game->HoldsTank(*EmptyTank()));
        EXPECT_EQ(game->GetKindPart().Tanks().Items().Contains(tank), isStaged);
        EXPECT_EQ(game->GetSpeciesSet().Add(Bred(1)), SpeciesCodes::AddCode::Ok);
        EXPECT_EQ(list.Species().Items().Count(), isStaged ? 0 : 1);
    }
    EXPECT_EQ(Errors(), 0);
}

TEST_F(CollectionTest, TheListPartComesBackFromItsBytes) {
    EXPECT_EQ(WriteToBytes(services, SnapshotBundle{.species = {"ab"}}), BytesOf("\0\0\0\0\1\0\0\0\2ab\0\0\0\0"));
    EXPECT_THROW(WriteToBytes(services, SnapshotBundle{.tanks = std::vector<TankSnapshot>(101)}), DataFormatException);

    game->LoadTanks();
    game->GetSpeciesSet().Add(Bred(1));
    game->GetListPart().Groups().Add(DecorationGroup::Create(game));
    const auto bytes = WriteToBytes(services, game->GetListPart().CreateSnapshot());
    const auto saved = ReadFromBytes<SnapshotBundle>(services, bytes, SaveVersion);
    EXPECT_EQ(saved.groups.size() * saved.species.size() * saved.tanks.size(), 1u);

    BeginGame(GameKind::Simulation);
    AddTank();
    game->GetListPart().Restore(saved);
    EXPECT_EQ(WriteToBytes(services, game->GetListPart().CreateSnapshot()), bytes);

    BeginGame(GameKind::Staged);
    game->GetListPart().Restore(saved);
    EXPECT_EQ(game->GetListPart().CreateSnapshot(), SnapshotBundle());
    EXPECT_EQ(Errors(), 0);
}

TEST_F(CollectionTest, ABundleIsReducedToOneTankWithoutHistory) {
    auto tank = [](const char* key) { return TypedValue(IdentityKind::Tank, key); };
    for (auto [wanted, kept] : {std::pair{"b", "B"}, {"C", "C"}, {"D", "A"}}) {
        SnapshotBundle bundle{.tanks = {{.identity = tank("A")}, {.identity = tank("B")}, {.identity = tank("C")}}};
        bundle.KeepSnapshotNamed(tank(wanted));
        ASSERT_EQ(bundle.tanks.size(), 1u);
        EXPECT_EQ(bundle.tanks[0].identity, tank(kept));
    }

    SnapshotBundle bundle;
    bundle.KeepSnapshotNamed(tank("A"));
    bundle.ClearFirstWaterHistory();
    EXPECT_TRUE(bundle.tanks.empty());
    auto& samples = bundle.tanks.emplace_back().equipment.emplace().water.emplace().values[0].emplace().history;
    samples = {1, 2};
    bundle.ClearFirstWaterHistory();
    EXPECT_TRUE(samples.empty());
}

TEST_F(CollectionTest, ListsIdentitiesByCategory) {
    using enum IdentityCategory;
    using Identities = std::vector<TypedValue>;
    BeginGame(GameKind::Staged);
    auto created = AddTank();
    AddTank()->SetOrigin(TankOrigin::BuiltIn);
    auto site = AddDiveSite();
    game->GetSpeciesSet().Add(Bred(1));
    ASSERT_EQ(created->GetFish().Add(NewRecord<FishModule>(*created, Bred(2))), FishModule::Add.ok);

    EXPECT_EQ(CollectIdentities(*game, Species), (Identities{Bred(1)->GetIdentity(), Bred(2)->GetIdentity()}));
    EXPECT_EQ(CollectIdentities(*game, OwnTanks), Identities{created->GetIdentity()});
    EXPECT_EQ(CollectIdentities(*game, DiveSites), Identities{site->GetIdentity()});
    EXPECT_TRUE(CollectIdentities(*game, IdentityCategory{8}).empty());

    auto start = [&](StageKind kind) {
        game->GetKindPart().SelectStage(kind, false);
        return TargetOf(*game->GetKindPart().FindStage(kind))->Identity();
    };
    const auto stageTank = start(StageKind::Tank), stageSite = start(StageKind::SecondDive);
    EXPECT_EQ(CollectIdentities(*game, DiveSites), (Identities{site->GetIdentity(), stageSite}));
    Identities tanks{created->GetIdentity()};
    for (auto& stored : api->GetStoredTanks(CatalogueScope::Standard)) tanks.push_back(stored.identity);
    tanks.push_back(stageTank);
    EXPECT_EQ(CollectIdentities(*game, Tanks), tanks);
}

TEST_F(CollectionTest, ListsOfLinksEndWithThePlayersOwnWhereThatIsAllowed) {
    auto& all = *KindLabel::Always();
    for (auto kind : {GameKind::Relaxed, GameKind::Simulation}) {
        BeginGame(kind);
        game->GetSpeciesSet().Add(Bred(1));
        game->GetSpeciesSet().Add(Bred(2));
        auto expected = ListFishLinks(*game, CatalogueScope::Complete, all, {});
        if (kind == GameKind::Simulation) expected.push_back(Bred(2));
        EXPECT_EQ(ListFishLinks(*game, CatalogueScope::Complete, all, {.includeOwn = true, .excluded = Bred(1)}), expected);
    }
    EXPECT_TRUE(ListFishLinks(*game, CatalogueScope::Complete, *KindLabel::Never(), {.includeOwn = true}).empty());
    EXPECT_EQ(FilterFishLinks(*game, {Bred(1)->GetOrCreate()}, all), std::vector{Bred(1)});

    auto group = DecorationGroup::Create(game);
    group->Name().SetText(TextFactory::FromPlainString("Zzz"));
    game->GetListPart().Groups().Add(group);
    auto sorted = ListDecorationLinks(*game, CatalogueScope::Complete, all, {.includeOwn = true, .sortCode = SortCode::NameDescending});
    ASSERT_GT(sorted.size(), 1u);
    EXPECT_EQ(sorted.front().Get(), group.Get());
}

}
