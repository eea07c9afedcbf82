#include "modules/decorations/DecorationSet.h"
#include "state/stages/StatePart.h"
#include "support/PickingTest.h"
#include "ui/actions/ItemActions.h"
#include "ui/controllers/CareController.h"

namespace game {
namespace {

using enum ItemAction;

struct ItemActionsTest : PickingTest {
    Ref<TankController> tanks = Make<TankController>();
    Ref<CareController> care = Make<CareController>();
    Ref<ItemActions> actions = New<ItemActions>(parts, *tanks, *care);
};

/// The games in which an action is offered for the player's own tank, and what it leads to there.
struct ActionCase {
    ItemAction action;
    std::string_view games;   ///< S simulation, R relaxed, T staged
    UiMode mode = UiMode::Home;
    UiMode stagedMode = UiMode::StageHome;
    ScreenId screen{};
};
constexpr ActionCase Cases[] = {
    {Ground, "SRT", UiMode::Ground, UiMode::StageGround},
    {Decorations, "SRT", UiMode::Decorations, UiMode::StageDecorations},
    {Dressing, "SRT", UiMode::Dressing, UiMode::StageDressing},
    {ItemAction::Fish, "SRT", UiMode::Fish, UiMode::StageFish},
    {Lighting, "SRT", UiMode::Lighting, UiMode::StageLighting},
    {Edit, "SRT", UiMode::Main, UiMode::StageMain},
    {Tanks, "SR", UiMode::Home, {}, ScreenId::TankChooser},
    {View, "SRT", UiMode::Activity, UiMode::StageActivity},
    {Options, "SR", UiMode::Home, {}, ScreenId::Options},
    {Help, "SR", UiMode::Home, {}, ScreenId::Help},
    {Walls, "SRT", UiMode::WallBackgrounds, UiMode::StageWallBackgrounds},
    {ItemAction::Room, "SRT", UiMode::Room, UiMode::StageRoom},
    {Breeding, "S", UiMode::Home, {}, ScreenId::PairWorkshop},
    {Care, "S", UiMode::Extra},
    {WaterHistory, "S", UiMode::Home, {}, ScreenId::TankDetails},
    {WaterValues, "S", UiMode::Home, {}, ScreenId::TankDetails},
    {Filters, "S", UiMode::Home, {}, ScreenId::TankDetails},
    {Devices, "S", UiMode::Home, {}, ScreenId::TankDetails},
    {Inhabitants, "S", UiMode::Home, {}, ScreenId::TankDetails},
    {CleanGlass, "S"},
    {CleanDecorations, "S"},
};

TEST_F(ItemActionsTest, EachGameOffersItsActionsAndLeadsToTheirModesAndScreens) {
    for (auto [letter, kind] : {std::pair{'S', GameKind::Simulation}, {'R', GameKind::Relaxed}, {'T', GameKind::Staged}}) {
        Begin(kind);
        const bool isStaged = kind == GameKind::Staged;
        if (isStaged) game->SetTarget(TargetRef::ForTank(AddTank()), TargetNotice::Silent);
        const auto home = UiModes::HomeFor(game.Get());
        for (auto& each : Cases) {
            SCOPED_TRACE(letter + (' ' + actions->Caption(each.action)->GetString()));
            const bool isOffered = each.games.find(letter) != each.games.npos;
            EXPECT_EQ(ItemActions::IsAvailable(each.action, game->GetTarget()), isOffered);
            if (!isOffered) continue;
            modes->Set(home);
            modes->SetRemembered(UiModes::MainBaseFor(game.Get()));
            actions->Run(each.action);
            EXPECT_EQ(modes->Get(), isStaged ? each.stagedMode : each.mode);
            EXPECT_EQ(TopScreen(), each.screen);
            EXPECT_EQ(actions->IsActive(each.action), modes->Get() != home);
            CloseAll();
        }
    }
    Begin(GameKind::Relaxed);
    const std::pair<ItemAction, std::string_view> reasons[] = {{Breeding, "Fish can only be bred in a game with water simulation."},
                                                               {Care, "The water of this tank looks after itself."}};
    for (auto [action, reason] : reasons) EXPECT_EQ(actions->Hint(action, game->GetTarget())->GetString(), reason);

    Begin(GameKind::Simulation);
    actions->Run(WaterHistory);
    EXPECT_EQ(TopRequest<TankDetailsRequest>().water, WaterView::History);
}

TEST_F(ItemActionsTest, AStageIsPlayedWithItsDecorations) {
    Begin(GameKind::Staged);
    auto& part = game->GetKindPart();
    part.SelectStage(StageKind::Tank, false);
    part.FindStage(StageKind::Tank)->Activate();
    const auto target = game->GetTarget();
    std::vector<UiMode> modesAfter;
    for (auto action : {Edit, Decorations}) {
        EXPECT_TRUE(ItemActions::IsAvailable(action, target));
        actions->Run(action);
        modesAfter.push_back(modes->Get());
    }
    EXPECT_EQ(modesAfter, (std::vector{UiMode::StageTankMain, UiMode::StageTankDecorations}));
    EXPECT_EQ(target.GetTank()->GetDecorations().Buy(NewRecord<DecorationModule>(*target.GetTank())), DecorationModule::AddResults.ok);
    EXPECT_FALSE(ItemActions::IsAvailable(Ground, target));
}

TEST_F(ItemActionsTest, ASecondClickGoesBack) {
    Begin(GameKind::Simulation);
    struct Step {
        ItemAction action;
        UiMode mode;
    };
    for (auto [action, mode] : {Step{ItemAction::Fish, UiMode::Fish},
                                {ItemAction::Fish, UiMode::Main},
                                {Edit, UiMode::Home},
                                {Ground, UiMode::Ground},
                                {Edit, UiMode::Home},
                                {View, UiMode::Activity},
                                {View, UiMode::Home}}) {
        actions->Run(action);
        EXPECT_EQ(modes->Get(), mode);
    }
}

TEST_F(ItemActionsTest, WithoutATankLittleIsLeft) {
    game->SetTarget(TargetRef::ForValue(*game), TargetNotice::Silent);
    const auto target = game->GetTarget();
    std::vector<ItemAction> offered;
    for (auto& each : Cases)
        if (ItemActions::IsAvailable(each.action, target)) offered.push_back(each.action);
    EXPECT_EQ(offered, (std::vector{Tanks, Options, Help, Breeding}));
    EXPECT_EQ(actions->Hint(Edit, target)->GetString(), "Choose a tank first.");
    actions->Run(Filters);
    EXPECT_TRUE(IsShown("Choose a tank first."));

    Begin(GameKind::Staged);
    std::vector<bool> answers;
    constexpr ItemAction unknown{255};
    for (auto action : {Edit, unknown}) actions->Run(action, [&](bool isDone) { answers.push_back(isDone); });
    EXPECT_TRUE(answers.empty());
    scheduler->RunAll();
    EXPECT_EQ(answers, (std::vector{false, false}));
    EXPECT_EQ(actions->Caption(unknown)->GetString(), "Unknown");
}

}
}
