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
    Ref<ItemActions> actions = New<ItemActions>(services, *dialogs, *modes, *switches, *tanks, *care);
};

/// The games in which an action is offered for the player's own tank, and what it leads to there.
struct ActionCase {
    ItemAction action;
    const char* games;   ///< S simulation, R relaxed, T staged
    UiMode mode = UiMode::Home;
    ScreenId screen{};
};
constexpr ActionCase Cases[] = {
    {Ground, "SRT", UiMode::Ground},
    {Decorations, "SRT", UiMode::Decorations},
    {Dressing, "SRT", UiMode::Dressing},
    {ItemAction::Fish, "SRT", UiMode::Fish},
    {Lighting, "SRT", UiMode::Lighting},
    {Edit, "SRT", UiMode::Main},
    {Tanks, "SR", UiMode::Home, ScreenId::TankChooser},
    {View, "SRT", UiMode::Activity},
    {Options, "SR", UiMode::Home, ScreenId::Options},
    {Help, "SR", UiMode::Home, ScreenId::Help},
    {Walls, "SRT", UiMode::WallBackgrounds},
    {ItemAction::Room, "SRT", UiMode::Room},
    {Breeding, "S", UiMode::Home, ScreenId::PairWorkshop},
    {Care, "S", UiMode::Extra},
    {WaterHistory, "S", UiMode::Home, ScreenId::TankDetails},
    {WaterValues, "S", UiMode::Home, ScreenId::TankDetails},
    {Filters, "S", UiMode::Home, ScreenId::TankDetails},
    {Devices, "S", UiMode::Home, ScreenId::TankDetails},
    {Inhabitants, "S", UiMode::Home, ScreenId::TankDetails},
    {CleanGlass, "S"},
    {CleanDecorations, "S"},
};

TEST_F(ItemActionsTest, EachGameOffersItsActionsForATank) {
    std::vector<std::string> offered(std::size(Cases));
    for (auto [letter, kind] : {std::pair{'S', GameKind::Simulation}, {'R', GameKind::Relaxed}, {'T', GameKind::Staged}}) {
        Begin(kind);
        auto target = TargetRef::ForTank(tank ? tank : TankModel::Create(game, StockedConfig()));
        for (std::size_t i = 0; i < std::size(Cases); ++i)
            if (ItemActions::IsAvailable(Cases[i].action, target)) offered[i] += letter;
    }
    for (std::size_t i = 0; i < std::size(Cases); ++i)
        EXPECT_EQ(offered[i], Cases[i].games) << actions->Caption(Cases[i].action)->GetString();
}

TEST_F(ItemActionsTest, EachLeadsToItsModeOrItsScreen) {
    Begin(GameKind::Simulation);
    for (auto& each : Cases) {
        SCOPED_TRACE(actions->Caption(each.action)->GetString());
        modes->Set(UiMode::Home);
        modes->SetRemembered(UiMode::Main);
        actions->Run(each.action);
        EXPECT_EQ(modes->Get(), each.mode);
        EXPECT_EQ(TopScreen(), each.screen);
        EXPECT_EQ(actions->IsActive(each.action), each.mode != UiMode::Home);
        CloseAll();
    }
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
    for (auto& each : Cases) EXPECT_EQ(ItemActions::IsAvailable(each.action, game->GetTarget()), each.action == View);
    actions->Run(Filters);
    EXPECT_TRUE(IsShown("Choose a tank first."));

    Begin(GameKind::Staged);
    std::vector<bool> answers;
    for (auto action : {Edit, ItemAction(21)}) actions->Run(action, [&](bool isDone) { answers.push_back(isDone); });
    EXPECT_TRUE(answers.empty());
    scheduler->RunAll();
    EXPECT_EQ(answers, (std::vector{false, false}));
    EXPECT_EQ(actions->Caption(ItemAction(21))->GetString(), "Unknown");
}

}
}
