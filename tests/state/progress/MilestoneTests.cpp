#include "base/EnumName.h"
#include "state/progress/ProgressFixture.h"
#include <set>

using namespace game;
using namespace std::chrono_literals;

namespace {

using Step = std::function<void(ITally&)>;
template <class... P, class... A> Step On(void (ITally::*event)(P...), A... arguments) {
    return [=](ITally& tally) { (tally.*event)(arguments...); };
}

enum class Needs { All, Any };
struct Row {
    Milestone milestone;
    std::vector<Step> steps;
    Needs needs = Needs::All;
};

struct MilestoneTest : ProgressFixture {
    template <class M> Ref<ModuleLink<typename M::Data>> SecondLink() const {
        return FirstLink<M>([&](auto& data) { return data.GetIdentity() != FirstLink<M>()->GetIdentity(); });
    }
    Ref<SpeciesLink> BredSpecies(WaterTypes types) const {
        auto data = New<FishData>();
        data->identity = {IdentityKind::BredSpecies, "a"};
        data->waterTypes = types;
        return New<SpeciesLink>(game->Context(), data);
    }
    std::vector<Row> Rows();

    /// Starts a new game, raises the events, and returns whether the next tick finds the milestone.
    bool Reaches(Milestone milestone, const std::vector<Step>& steps) {
        game->GetTally().Restore({});
        GetJournal().Clear();
        for (auto& step : steps) step(game->GetTally());
        Pass(1s);
        return !GetJournal().IsUndiscovered(milestone);
    }

    Ref<ITank> tank = EmptyTank(), saltTank = EmptyTank(WaterType::Salt), builtInTank = EmptyTank();
    Ref<WallBackground> wall = NewRecord<WallBackgroundModule>(*tank);
    Ref<Ground> ground = NewRecord<GroundModule>(*tank);
    Ref<Decoration> decoration = NewRecord<DecorationModule>(*tank);
    Ref<Dressing> dressing = NewRecord<DressingModule>(*tank);
    Ref<Fish> fish = NewRecord<FishModule>(*tank), bred = NewRecord<FishModule>(*tank, BredSpecies(WaterTypes::Fresh));
    Ref<Lamp> lamp = tank->GetLighting().GetLampList().CreateLamp();
    Ref<Room> room = NewRecord<RoomModule>(*tank);
};

std::vector<Row> MilestoneTest::Rows() {
    using enum Milestone;
    using T = ITally;
    builtInTank->SetOrigin(TankOrigin::BuiltIn);
    auto light = &tank->GetLighting().GetBarLight();
    auto paint = [&](auto link) -> Step { return [=, this](T& tally) { tally.OnGroundMaterialPainted(ground.Get(), *link); }; };
    auto breed = [&](WaterTypes types) -> Step { return [=, this](T& tally) { tally.OnFishBred(*BredSpecies(types)); }; };
    const Bytes one{4}, all{0, 1, 2, 3, 4, 5};
    const AmountSlots free(Amount::Zero);
    return {
        {ShareTank, {On(&T::OnWorkshopItemPublished, tank.Get())}},
        {SubscribeToTank, {On(&T::OnTankListCounted, 1u)}},
        {AddScreenshot, {On(&T::OnGameShared)}},
        {Pause, {On(&T::OnGamePaused)}},
        {PlainWall, {On(&T::OnPlainWallBackgroundAdded, wall.Get())}},
        {PictureWall, {On(&T::OnPictureWallBackgroundAdded, wall.Get())}},
        {ColouredWall, {On(&T::OnColouredWallBackgroundAdded, wall.Get())}},
        {ModelledWall, {On(&T::OnModelledWallBackgroundAdded, wall.Get())}},
        {ReshapeGround, {On(&T::OnGroundReshaped, ground.Get())}},
        {AdjustGroundBrush, {On(&T::OnGroundBrushRadiusEdited, ground.Get()), On(&T::OnGroundBrushStrengthEdited, ground.Get())}},
        {PaintGround, {paint(FirstLink<GroundModule>()), paint(SecondLink<GroundModule>())}},
        {SculptGround, {On(&T::OnGroundRaised, ground.Get()), On(&T::OnGroundLowered, ground.Get())}},
        {AddDecoration, {On(&T::OnDecorationChosen, decoration.Get()), On(&T::OnDecorationCopied, decoration.Get())}},
        {VaryDecoration, {On(&T::OnDecorationVaried, decoration.Get())}},
        {ResizeDecoration, {On(&T::OnDecorationSizeEdited, decoration.Get()), On(&T::OnDecorationResized, decoration.Get())}},
        {MoveDecoration, {On(&T::OnDecorationStepped, decoration.Get())}},
        {BrowseDecorations, {On(&T::OnDecorationKindsFiltered), On(&T::OnDecorationKindsSorted)}},
        {SelectDecoration,
         {On(&T::OnNextDecorationSelected, decoration.Get()), On(&T::OnDecorationActionRun, decoration.Get())},
         Needs::Any},
        {AdjustDressingBrush,
         {On(&T::OnDressingBrushRadiusEdited, dressing.Get()), On(&T::OnDressingBrushStrengthEdited, dressing.Get()),
          On(&T::OnDressingBrushFalloffEdited, dressing.Get())}},
        {StrewDressing, {On(&T::OnDressingPlanted, dressing.Get()), On(&T::OnDressingCleared, dressing.Get())}},
        {AddFish, {On(&T::OnFishChosen, std::cref(*fish)), On(&T::OnFishCopied, std::cref(*fish))}},
        {ResizeFish, {On(&T::OnFishResized, std::cref(*fish))}},
        {Feed, {On(&T::OnShortcutFUsed)}},
        {Knock, {On(&T::OnShortcutKUsed)}},
        {SelectFish, {On(&T::OnNextFishSelected, fish.Get()), On(&T::OnFishActionRun, fish.Get())}, Needs::Any},
        {BrowseSpecies, {On(&T::OnSpeciesFiltered), On(&T::OnSpeciesSorted)}},
        {AdjustBarLight, {On(&T::OnBarLightColourEdited, light), On(&T::OnBarLightLevelEdited, light)}},
        {PlaceLamp, {On(&T::OnLampPlaced, lamp.Get())}},
        {DimLamps, {On(&T::OnLampLevelEdited, lamp.Get())}},
        {AdjustLamp,
         {On(&T::OnLampRadiusEdited, lamp.Get()), On(&T::OnLampConeAngleEdited, lamp.Get()), On(&T::OnLampIntensityEdited, lamp.Get()),
          On(&T::OnLampDragged, lamp.Get())}},
        {ChooseRoom, {On(&T::OnRoomChosen, room.Get())}},
        {ChooseRoomForNewTank, {On(&T::OnSetupRoomChosen, room->GetLink().Get())}},
        {ToggleTank, {On(&T::OnTankHiddenChanged, false), On(&T::OnTankHiddenChanged, true)}},
        {ChangePlace, {On(&T::OnNextRoomSelected, room.Get())}},
        {SteerCamera, {On(&T::OnCameraPanned), On(&T::OnCameraTurned), On(&T::OnCameraZoomed)}},
        {FrontView, {On(&T::OnFrontViewChanged, true), On(&T::OnFrontViewChanged, false)}},
        {HideButtons, {On(&T::OnButtonsHidden)}},
        {UseViewAction, {On(&T::OnCreatureFollowed)}},
        {ToggleRoom, {On(&T::OnRoomDisplayChanged, false), On(&T::OnRoomDisplayChanged, true)}},
        {ReorderTanks, {On(&T::OnTankListReordered)}},
        {VisitTank, {On(&T::OnTankTargeted, builtInTank.Get())}},
        {InspectTank, {On(&T::OnTankPresented, builtInTank.Get())}},
        {BrowseTanks, {On(&T::OnTankFiltersChanged), On(&T::OnTankListSorted)}},
        {SaltWaterTank, {On(&T::OnRecordAdded, std::cref(*saltTank), Amount::Zero)}},
        {Breed, {breed(WaterTypes::Fresh)}},
        {AddBredFish, {On(&T::OnFishChosen, std::cref(*bred)), On(&T::OnFishCopied, std::cref(*bred))}, Needs::Any},
        {BrowseBreeds, {On(&T::OnPairComposed), On(&T::OnPairListSorted)}},
        {BreedForBothWaters, {breed(WaterTypes::Both)}},
        {RecolourFish, {On(&T::OnColourSlotsEdited, one, Bytes(), free)}},
        {RecolourFishFully, {On(&T::OnColourSlotsEdited, all, all, free)}},
    };
}

TEST_F(MilestoneTest, EachIsReachedByItsEventsAndStaysReached) {
    for (auto& row : Rows()) {
        SCOPED_TRACE(EnumName(row.milestone));
        EXPECT_FALSE(Reaches(row.milestone, {}));
        for (std::size_t left = 0; left < row.steps.size(); ++left) {
            std::vector<Step> others;
            for (std::size_t index = 0; index < row.steps.size(); ++index)
                if (index != left) others.insert(others.end(), 2, row.steps[index]);
            EXPECT_EQ(Reaches(row.milestone, others), row.needs == Needs::Any) << "without event " << left;
        }
        EXPECT_TRUE(Reaches(row.milestone, row.steps));

        game->GetTally().Restore({});
        Pass(1s);
        EXPECT_FALSE(GetJournal().IsUndiscovered(row.milestone));
    }
}

TEST_F(MilestoneTest, TheGroupsHoldEachMilestoneOnce) {
    std::vector<Milestone> all;
    for (std::size_t group = 0; group < MilestoneGroupCount; ++group) {
        auto codes = MilestoneTable::GroupCodes(MilestoneGroupKind(group));
        EXPECT_FALSE(codes.empty()) << EnumName(MilestoneGroupKind(group));
        all.insert(all.end(), codes.begin(), codes.end());
    }
    EXPECT_EQ(all.size(), MilestoneCount);
    EXPECT_EQ(std::set(all.begin(), all.end()).size(), MilestoneCount);
    const auto colours = MilestoneTable::GroupCodes(MilestoneGroupKind::ColoursGroup);
    EXPECT_EQ(std::vector(colours.begin(), colours.end()), (std::vector{Milestone::RecolourFish, Milestone::RecolourFishFully}));
    for (auto unknown : {MilestoneGroupKind(-1), MilestoneGroupKind(MilestoneGroupCount)})
        EXPECT_TRUE(MilestoneTable::GroupCodes(unknown).empty());
    EXPECT_TRUE(MilestoneTable::IsLocked(Milestone(MilestoneCount), {}));
    EXPECT_EQ(MilestoneTable::MilestoneName(Milestone(22), services)->GetString(), "Press F to feed your fish");
    EXPECT_EQ(MilestoneTable::MilestoneName(Milestone(-1), services)->GetString(), "");
    EXPECT_EQ(MilestoneTable::GroupTitle(MilestoneGroupKind(4), services)->GetString(), "Ground cover");
}

TEST_F(MilestoneTest, EachIsToldOnceWhenItIsReached) {
    game->GetTally().OnShortcutKUsed();   // as in a save of a version that didn't look for it
    Reload();
    Pass(1s);
    EXPECT_TRUE(ui->notices.empty());
    EXPECT_FALSE(GetJournal().IsUndiscovered(Milestone::Knock));

    for (int time = 0; time < 2; ++time) {
        game->GetTally().OnShortcutFUsed();
        Pass(1s);
    }
    Reload();
    Pass(1s);
    EXPECT_EQ(ui->notices, std::vector<std::string>{"Milestone reached: Press F to feed your fish"});
}

TEST_F(MilestoneTest, WithoutSteamNothingNeedsIt) {
    auto steam = New<FakeSteam>();
    services.Register<ISteamService>(steam);
    const auto sharing = GetJournal().GetGroup(MilestoneGroupKind::SharingGroup);
    const auto countTips = [&] {
        std::set<std::string> tips;
        for (int count = 0; count < 40; ++count) tips.insert(GetJournal().TipText(TipMode::InOrder)->GetString());
        return tips.size();
    };
    EXPECT_EQ(sharing.Codes().size(), 4u);
    const auto allTips = countTips();
    steam->isAvailable = false;
    EXPECT_EQ(std::vector(sharing.Codes().begin(), sharing.Codes().end()), std::vector{Milestone::Pause});
    EXPECT_EQ(sharing.GetTitle()->GetString(), "Taking a break");
    EXPECT_EQ(countTips(), allTips - 1);
}

TEST_F(MilestoneTest, OnlyASimulationHasThem) {
    const auto simulation = game;   // it owns the fixture's records
    BeginGame(GameKind::Relaxed);
    EXPECT_FALSE(Reaches(Milestone::Feed, {On(&ITally::OnShortcutFUsed)}));
}

}
