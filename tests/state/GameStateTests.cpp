#include "state/GameKindInfo.h"
#include "state/GameState.h"
#include "state/IdentifiedRecord.h"
#include "state/RunningGameFixture.h"
#include "state/UpgradeRegistry.h"
#include "state/progress/GameProgress.h"
#include "state/storage/SaveFileNames.h"
#include "support/GameFixture.h"
#include <gmock/gmock.h>
#include <unordered_set>

using namespace game;

namespace {

struct GameStateTest : testing::Test, GameFixture {};

TEST_F(GameStateTest, NoIdentityRepeatsWithinARunOrInAnother) {
    std::unordered_set<TypedValue> identities;
    for (int run = 0; run < 3; ++run) {
        auto state = New<GameState>(services, GameKind::Relaxed);
        for (auto kind : {IdentityKind::Fish, IdentityKind::Fish, IdentityKind::Room}) {
            auto identity = state->NewIdentity(kind);
            EXPECT_EQ(identity.GetKind(), kind);
            EXPECT_TRUE(identities.insert(TypedValue::Parse(identity.GetText())).second);
        }
    }
}

TEST_F(GameStateTest, StartsWithoutMoneyAndReportsItsMark) {
    auto state = New<GameState>(services, GameKind::Simulation);
    EXPECT_TRUE(state->GetAmounts().IsZero(AmountKind::Unit));
    state->SetMark(1);
    EXPECT_EQ(state->GetIdentifiedRecord().GetMark(), 1);
    EXPECT_EQ(api->mark, 1);
}

using RunningGameTest = RunningGameFixture;

TEST_F(RunningGameTest, EachKindHasItsOptions) {
    using Options = IGameOptions;
    // clang-format off
    const std::pair<OptionStatus (Options::*)() const, std::string_view> allowedIn[]{   // Simulation, Relaxed, Staged, an unknown kind
        {&Options::CheckTargetChoice,    "x..."}, {&Options::CheckBreeding,       "x..."},
        {&Options::CheckMilestones,      "x..."}, {&Options::CheckNotices,        "xx.."},
        {&Options::CheckStageOpen,       "xxxx"}, {&Options::CheckTankFiles,      "xx.."},
        {&Options::CheckDiveSites,       "..x."}, {&Options::CheckBrushes,        "xxx."},
        {&Options::CheckWallCoatings,    "x..."}, {&Options::CheckKeyActions,     "xx.."},
        {&Options::CheckWaterSimulation, "x..."}, {&Options::CheckItemActions,    "x..."}};
    // clang-format on
    for (auto& [check, expected] : allowedIn) {
        std::string allowed;
        for (std::uint8_t kind = 0; kind < 4; ++kind) {
            BeginGame(GameKind(kind));
            allowed += (game->GetOptions().*check)() == OptionStatus::Allowed ? 'x' : '.';
        }
        EXPECT_EQ(allowed, expected);
    }
}

TEST_F(RunningGameTest, DiveSitesAreAllowedWhereTheyAreKeptAndSaved) {
    for (auto kind : AllGameKinds) {
        BeginGame(kind);
        const bool isAllowed = game->GetOptions().CheckDiveSites() == OptionStatus::Allowed;
        auto site = DiveSiteRef::At(FirstLink<DiveSiteModule>())->CreateRecord(game);
        EXPECT_EQ(game->GetDiveSiteSet().Add(site) == DiveSiteModule::AddCode::Ok, isAllowed);
        auto saved = game->GetKindPart().CreateSnapshot();
        EXPECT_EQ(saved && saved->diveSites.size() == 1, isAllowed);
    }
}

TEST_F(RunningGameTest, OnlyAFinishedTankStageIsClosed) {
    BeginGame(GameKind::Staged);
    auto& part = game->GetKindPart();
    for (auto kind : {StageKind::Tank, StageKind::FirstDive, StageKind::SecondDive}) {
        ASSERT_TRUE(part.SelectStage(kind, false));
        EXPECT_EQ(game->GetOptions().CheckStageOpen(), OptionStatus::Allowed);
        part.FindStage(kind)->Stage::Complete();
        EXPECT_EQ(game->GetOptions().CheckStageOpen(), kind == StageKind::Tank ? OptionStatus::Forbidden : OptionStatus::Allowed);
    }
}

/// Keeps whatever bytes it is given, and notes its turn in `order`.
template <SavedStateId Id> struct Keeper final : Shared, ISavedStateOf<Id> {
    explicit Keeper(std::vector<SavedStateId>& order) : order(order) {}
    Bytes ExportState() const override { return isBroken ? throw Error("The keeper is broken.") : state; }
    void RestoreState(const Bytes& saved) override {
        order.push_back(Id);
        state = saved;
    }
    std::vector<SavedStateId>& order;
    Bytes state;
    bool isBroken = false;
};

TEST_F(RunningGameTest, SavedStatesGoToTheirKeepersOrAreWrittenBack) {
    using enum SavedStateId;
    std::vector<SavedStateId> order;
    auto screens = New<Keeper<Ui>>(order);
    auto options = New<Keeper<Options>>(order);
    services.Register<ISavedStateOf<Ui>>(screens);
    services.Register<ISavedStateOf<Options>>(options);
    SavedStates loaded;
    loaded[Ui] = {1};
    loaded[Options] = {2};
    loaded[Preserved] = {3};
    loaded[Upgrades] = {1, 0, 0, 1, 1, 1, 0, 2, 0};

    auto& record = game->GetIdentifiedRecord();
    record.SetLoadedStates(loaded);
    EXPECT_EQ(record.ExportStates(), loaded);
    record.RestoreSavedStates();
    EXPECT_EQ(order, (std::vector{Options, Ui}));
    EXPECT_TRUE(record.GetUpgradeRegistry().TryGet(0)->Progress().Value().isSoldOut);

    screens->state = loaded[Ui] = {4};
    options->state = {5};
    options->isBroken = true;
    for (auto id : {Quotas, Counters, Countdowns, Journal}) loaded[id] = record.GetProgress().FindOwner(id)->ExportState();
    EXPECT_EQ(record.ExportStates(), loaded);
    EXPECT_EQ(Errors(), 1);
}

TEST_F(RunningGameTest, AReplacedGameIsFreed) {
    for (auto kind : AllGameKinds) {
        BeginGame(kind);
        game->Start();
        WeakRef<ITank> tank = AddTank();
        game->GetSpeciesSet().Add(Bred(1));
        game->GetIdentifiedRecord().GetUpgradeRegistry();
        game->GetKindPart().SelectStage(StageKind::Tank, false);
        game->SelectDefaultTarget(TargetNotice::Announce);
        WeakRef<GameState> old = game;
        BeginGame(kind);
        EXPECT_FALSE(old.Lock());
        EXPECT_FALSE(tank.Lock());
    }
}

TEST_F(RunningGameTest, EachKindHasItsLookAndAnUnknownOneHasNoName) {
    using namespace GameKindInfo;
    auto look = [](GameKind kind) {
        return std::array{Code(kind), IconIndex(kind, IconVariant::First), IconIndex(kind, IconVariant::Second)};
    };
    EXPECT_EQ(look(GameKind::Simulation), (std::array{2, 1, 4}));
    EXPECT_EQ(look(GameKind::Relaxed), (std::array{1, 0, 3}));
    EXPECT_EQ(look(GameKind::Staged), (std::array{3, 2, 5}));
    EXPECT_EQ(look(GameKind{7}), (std::array{0, 1, 4}));
    EXPECT_EQ(Name(GameKind::Staged, services)->GetString(), "Play in stages");
    EXPECT_EQ(Name(GameKind{7}, services)->GetString(), "");
}

TEST(SaveFileNamesTest, AnExportIsNamedAfterItsTitleAndTheTime) {
    using namespace SaveFileNames;
    const Timestamp now = std::chrono::sys_days(std::chrono::year(2020) / 6 / 15);
    EXPECT_THAT(Build(ExportKind::Tank, "../My: reef", now).ToString(), testing::MatchesRegex(R"(.._My_ reef 2020-06-1. ..-..-00\.tank)"));
    EXPECT_THAT(Build(ExportKind::DiveSite, "", now).ToString(), testing::MatchesRegex(R"(Untitled 2020.*\.divesite)"));
}

}
