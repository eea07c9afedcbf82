#include "api/IGameControls.h"
#include "api/IStoredAsset.h"
#include "creatures/portraits/CaptureRig.h"
#include "editing/layout/LayoutGrid.h"
#include "engine/assets/RenderTexture.h"
#include "engine/assets/Sprite.h"
#include "engine/view/Screen.h"
#include "genome/FishDesignRegistry.h"
#include "rendering/RenderManager.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/game/SceneStageContent.h"
#include "scenes/game/TypedHandlerService.h"
#include "scenes/game/WorldBridge.h"
#include "scenes/pictures/ContentPictures.h"
#include "scenes/pictures/IdentityRefEntry.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneFish.h"
#include "state/slots/SlotStores.h"
#include "state/stages/IStageContent.h"
#include "support/SceneGameFixture.h"
#include "tank/TankModel.h"
#include "tank/TankOrRecordTarget.h"
#include "tank/collections/TankCollections.h"
#include "tank/setup/TankConfig.h"
#include "tank/storage/TankSnapshot.h"
#include "world/WallSide.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include <gmock/gmock.h>

namespace game {
namespace {

using namespace engine;

struct ContentTablesTest : SceneGameFixture {
    ContentTables& Tables() const { return services.Resolve<ContentTables>(); }
    IGameControls& Controls() const { return services.Resolve<IGameControls>(); }
    SlotStores& Stores() const { return Games().Stores(); }

    template <class Record> Ref<Record> Create(IdentityKind kind, const char* key) const {
        auto link = services.Resolve<ModuleLinks>().Find<typename Record::Data>({kind, key});
        return CreateRecord<Record>(Game(), NewSeed<Record>(link, 0, CurrentTank()->Shape()), CurrentTank()->Shape());
    }
    Ref<Fish> AddFish(const char* species) const {
        auto fish = Create<Fish>(IdentityKind::Species, species);
        CurrentTank()->GetFish().Add(fish);
        return fish;
    }
    Ref<Decoration> AddDecoration(const char* model) const {
        auto decoration = Create<Decoration>(IdentityKind::DecorationModel, model);
        CurrentTank()->GetDecorations().Add(decoration);
        return decoration;
    }

    /// How many places of the stage's tank hold what belongs there.
    int CountTaken(const ITank& tank) const {
        return int(std::ranges::count_if(services.Resolve<IStageContent>().FindPlaces(PlayedSlotKey, tank), &StagePlace::isTaken));
    }
    static int CoveredPixels(const Ref<Texture>& texture) {
        auto& rendered = dynamic_cast<RenderTexture&>(*texture);
        auto row = New<Texture2D>(rendered.Width(), 1);
        row->ReadPixels(rendered, {0, rendered.Height() / 2, rendered.Width(), 1});
        return int(std::ranges::count_if(row->GetPixels32(), [](auto pixel) { return pixel.a > 0; }));
    }
};

TEST_F(ContentTablesTest, ShowsTheTargetAndFindsItAgainAfterLoading) {
    AddFish("LanternTetra");
    auto stone = AddDecoration("Pebble");
    auto host = Show(CurrentTank()).GetHost();
    EXPECT_EQ(manager->CurrentHost(), host);
    EXPECT_EQ(host->Contents().Creatures().size(), 1);
    EXPECT_EQ(host->Contents().SceneObjects().size(), 1);
    const auto pose = SceneDecoration::Of(*stone).State().pose;
    ASSERT_TRUE(pose);

    Games().Save(SaveUrgency::Forced);
    Games().Load();
    EXPECT_FALSE(manager->CurrentHost());
    EXPECT_EQ(SceneDecoration::Of(*CurrentTank()->GetDecorations().Items()[0]).State().pose, pose);
    EXPECT_EQ(Show(CurrentTank()).GetHost()->Contents().Creatures().size(), 1);
}

TEST_F(ContentTablesTest, ADiscardedTankIsNeitherShownNorPictured) {
    auto tank = CurrentTank();
    auto& sceneTank = SceneTank::Of(*tank);
    ASSERT_TRUE(sceneTank.TryStoreThumbnail(New<Texture2D>(2, 2)));
    Tables().PublishPair(TankOrRecordTarget::OfTank(tank));
    world.RunFrames(5, 0.02f);
    EXPECT_FALSE(manager->CurrentHost());
    EXPECT_FALSE(sceneTank.Thumbnail());
}

TEST_F(ContentTablesTest, InstallingAGameDeletesThePicturesThatItHasNoUseFor) {
    auto& tanks = Stores().TankThumbnailStore(SaveSlot::Main);
    auto& bred = Stores().BredSpeciesThumbnailStore(SaveSlot::Main);
    const auto own = SceneTank::NameOf(CurrentTank()->GetIdentity());
    auto picture = New<Texture2D>(2, 2);
    for (auto& name : {own, std::string("Tank_Gone"), std::string("MoonAngel")}) std::ignore = tanks.Save(picture, name);
    std::ignore = bred.Save(picture, "MoonAngel&SunDiscus&5");
    std::ignore = Stores().SharedStore().Save(picture, "MoonAngel");

    Tables().InstallGameState({}, Game(), SaveVersion, {});
    EXPECT_TRUE(tanks.Exists(own).Value());
    EXPECT_FALSE(tanks.Exists("Tank_Gone").Value());
    EXPECT_FALSE(bred.Exists("MoonAngel&SunDiscus&5").Value());
    EXPECT_TRUE(tanks.Exists("MoonAngel").Value());

    Controls().ReportSaveSurvey({.maxVersion = 9});
    Tables().InstallGameState({}, Game(), 9, {});
    EXPECT_FALSE(tanks.Exists("MoonAngel").Value());
    EXPECT_TRUE(Stores().SharedStore().Exists("MoonAngel").Value());
    for (int newest : {14, 13}) {
        Controls().ReportSaveSurvey({.maxVersion = newest});
        Tables().InstallGameState({}, Game(), 13, {});
        EXPECT_EQ(Stores().SharedStore().Exists("MoonAngel").Value(), newest == 14);
    }
}

TEST_F(ContentTablesTest, AGameStartsOnceEverySpeciesHasItsPicture) {
    StartDrawing();
    for (auto& name : FishDesignRegistry::Instance()->GetAll())
        if (name != "LanternTetra") std::ignore = Stores().SharedStore().Save(New<Texture2D>(2, 2), name);
    int starts = 0;
    Tables().InstallGameState({}, Game(), SaveVersion, [&] { ++starts; });
    EXPECT_EQ(starts, 0);
    world.RunFrames(20, 0.2f);
    EXPECT_EQ(starts, 1);
    EXPECT_TRUE(Stores().SharedStore().Exists("LanternTetra").Value());

    Tables().InstallGameState({}, Game(), SaveVersion, [&] { ++starts; });
    EXPECT_EQ(starts, 2) << "nothing is left to draw";
}

TEST_F(ContentTablesTest, TheStartingTanksAreWholeBeforeTheyAreShown) {
    for (std::size_t index : {0u, 1u}) {
        auto tank = CreateStartingTank(index);
        EXPECT_EQ(tank->GetOrigin(), TankOrigin::BuiltIn);
        EXPECT_GT(tank->GetFish().Items().Count(), 5);
        for (auto& item : tank->GetDecorations().Items()) EXPECT_TRUE(SceneDecoration::Of(*item).State().pose);
        const auto water = tank->GetWaterType() == WaterType::Fresh ? ItemKind::FreshWater : ItemKind::SaltWater;
        for (auto& fish : tank->GetFish().Items()) EXPECT_TRUE(fish->GetData().Test(water)) << fish->GetData().nameKey;
        for (auto& item : tank->GetDecorations().Items()) EXPECT_TRUE(item->GetData().Test(water)) << item->GetData().nameKey;
    }
}

TEST_F(ContentTablesTest, ALayoutLikeTheStoredOneFinishesTheTankStageAndAnEmptyTankScoresNothing) {
    auto& stages = services.Resolve<IStageContent>();
    auto stored = stages.GetStoredTank(PlayedSlotKey, Game()).value().holder.snapshot;
    stored.TakeFishList();
    auto planted = TankModel::Restore(Game(), stored);
    EXPECT_EQ(stages.EvaluateTankStage(PlayedSlotKey, *planted), std::nullopt);
    for (float way = 1; auto& item : planted->GetDecorations().Items()) {   // near its place is good enough
        auto pose = SceneDecoration::Of(*item).State().pose.value();
        pose.position.x += std::exchange(way, -way) * 0.9f * SceneStageContent::PlaceReach;
        SceneDecoration::Of(*item).SetPose(pose);
    }
    auto bare = planted->ExportSnapshot();
    bare.seeds.decorations.clear();
    auto empty = TankModel::Create(Game(), bare);
    Show(empty);
    EXPECT_EQ(stages.EvaluateTankStage(PlayedSlotKey, *empty), 0);

    EXPECT_EQ(Show(planted).GetHost()->Contents().SceneObjects().size(), planted->GetDecorations().Items().Count());
    EXPECT_EQ(stages.EvaluateTankStage(PlayedSlotKey, *planted), 1);
    EXPECT_EQ(CountTaken(*planted), 19);
    EXPECT_EQ(CountTaken(*empty), 0);
    for (auto kind : {StageKind::Tank, StageKind::FirstDive, StageKind::SecondDive}) EXPECT_TRUE(stages.GetPicture(kind));
    EXPECT_EQ(stages.GetFirstStageDiveSite(PlayedSlotKey, Game())->species.size(), 5);
    EXPECT_EQ(stages.GetSecondStageDiveSite(PlayedSlotKey, Game())->species.size(), 3);
    EXPECT_FALSE(stages.GetStoredTank(1, Game()));
}

struct Screens final : ISceneControls {
    ViewOptions GetViewOptions() const override { return {.gizmo = GizmoOption::Turn, .isNightModeOn = true}; }
    int GetPointerOverUiCount() const override { return 0; }
    BrushControls GetGroundBrush() const override { return {}; }
    BrushControls GetDressingBrush() const override { return {}; }
    UiMode GetUiMode() const override { return mode; }
    std::optional<float> GetFrameRate(FrameRateWindow) const override { return {}; }
    bool IsExcluded(ITank*, SelectableRecord) const override { return false; }
    bool TrySelect(ITank* tank, SelectableRecord) override { return (selectedIn = tank) != nullptr; }
    void SetScreenListener(const Ref<IScreenEventListener>&) override {}
    OfferStatus TryQueueFoundFish(const FishSeed& fish) override {
        offered.push_back(fish.link->GetIdentity());
        return OfferStatus::Queued;
    }
    std::vector<TypedValue> offered;
    ITank* selectedIn = nullptr;
    UiMode mode = UiMode::Home;
};

TEST_F(ContentTablesTest, WhoChoosesATankWhileWatchingGoesOnWatching) {
    auto screens = New<Screens>();
    services.Register<ISceneControls>(screens);
    screens->mode = UiMode::Activity;
    auto host = Show(CurrentTank()).GetHost();
    world.RunFrames(13, 0.1f);   // until the loading screen has gone
    EXPECT_EQ(host->GetMode(), HostMode::Watch);
}

TEST_F(ContentTablesTest, TheBridgeAnswersFromTheScreensAndTheCatalogue) {
    auto screens = New<Screens>();
    services.Register<ISceneControls>(screens);
    const WorldBridge bridge(services);
    EXPECT_EQ(bridge.GetGizmoMode(), GizmoMode::Rotate);
    EXPECT_TRUE(bridge.IsNightModeOn());
    EXPECT_TRUE(services.Resolve<TypedHandlerService>().TrySelect(static_cast<Fish*>(nullptr)));
    EXPECT_EQ(screens->selectedIn, CurrentTank().Get());

    auto fish = SceneFish::Of(*AddFish("VeilGuppy")).Spawn({}, 4);
    EXPECT_EQ(bridge.ReportCreature(*fish), OfferStatus::Queued);
    EXPECT_EQ(bridge.ReportCreature(*SceneFish::Of(*AddFish("RedClawCrab")).Spawn({}, 4)), OfferStatus::Refused);
    EXPECT_THAT(screens->offered, testing::ElementsAre(TypedValue(IdentityKind::Species, "VeilGuppy")));

    auto image = New<Texture2D>(8, 8);
    EXPECT_TRUE(bridge.ConvertImage(image, true)->IsPacked());
    world.RunFrame(0.02f);
    EXPECT_FALSE(Alive(image));
}

TEST_F(ContentTablesTest, ATimedOperationIsAskedTwiceASecondUntilItIsReady) {
    std::string steps;
    bool isReady = false;
    WorldBridge(services).RunTimedOperation({.cover = [&] { steps += 'c'; },
                                             .reveal = [&] { steps += 'r'; },
                                             .isReady =
                                                 [&] {
                                                     steps += '?';
                                                     return isReady;
                                                 },
                                             .getProgress = {}});
    world.RunFrames(13, 0.1f);
    EXPECT_EQ(steps, "c??");
    isReady = true;
    world.RunFrames(13, 0.1f);
    EXPECT_EQ(steps, "c???r");
}

TEST_F(ContentTablesTest, TheShownTankIsItsOwnPreviewAndAnUnseenOneHasThatOfItsKind) {
    auto& previews = services.Resolve<IPreviewSource>();
    auto unseen = previews.PreviewOf(*CurrentTank());
    EXPECT_EQ(unseen->GetTexture(), services.Resolve<SceneCatalogue>().tanks->All()[0]->GetPicture(0));
    EXPECT_TRUE(exists(unseen->GetFilePath().value()));
    EXPECT_FALSE(Controls().CaptureSubject());
    EXPECT_TRUE(Controls().GetViewSetting(WallSide::Front).isHidden);

    StartDrawing();
    Show(CurrentTank());
    const auto pixels = previews.PreviewOf(*CurrentTank())->GetTexture()->GetPixels32();
    const auto side = RenderManager::Instance()->Profile().thumbnails.size;
    EXPECT_EQ(pixels.size(), side * side);
    EXPECT_NE(pixels.front(), pixels.back());
    EXPECT_EQ(Controls().CaptureSubject().value().subject, CurrentTank()->GetIdentity());
    EXPECT_FALSE(Controls().GetViewSetting(WallSide::Front).isHidden);
}

TEST_F(ContentTablesTest, AReadyMadeTankAndItsCopyHaveAPictureBeforeTheyAreShown) {
    auto signOfKind = services.Resolve<SceneCatalogue>().tanks->All()[0]->GetPicture(0);
    auto& previews = services.Resolve<IPreviewSource>();
    for (auto& stored : StartingTanks::All()) {
        auto tank = stored.create(Game());
        auto picture = previews.PreviewOf(*tank)->GetTexture();
        EXPECT_NE(picture, signOfKind) << stored.identity.GetText();
        EXPECT_GT(picture->Width(), 100);

        auto copy = tank->Clone(Game(), false);
        previews.CopyPreview(*tank, *copy);
        EXPECT_EQ(previews.PreviewOf(*copy)->GetTexture()->GetPixels32(), picture->GetPixels32());
    }
}

TEST_F(ContentTablesTest, AFishThumbnailIsStoredOnceAndNeverBlank) {
    auto design = FishDesignRegistry::Instance()->FindByName("LanternTetra");
    auto& pictures = Tables().Pictures();
    EXPECT_FALSE(pictures.EnsureDesignThumbnail(design, *Game()));
    StartDrawing();
    EXPECT_TRUE(pictures.EnsureDesignThumbnail(design, *Game()));
    EXPECT_FALSE(pictures.EnsureDesignThumbnail(design, *Game()));
    EXPECT_FALSE(pictures.GetDesignThumbnail(design, *Game())->texture->IsReadable()) << "it comes from the store";
}

TEST_F(ContentTablesTest, APreviewShowsACopyOfItsSubjectOnceThatHasArrived) {
    Tables().SetCurrentTarget({});
    StartDrawing(100, 100);
    auto stone = AddDecoration("Pebble");
    auto preview = New<IdentityRefEntry>(*stone);
    EXPECT_EQ(As<Texture2D>(preview->GetTexture())->GetPixel(0, 0), Color(1, 0, 0, 1));
    EXPECT_EQ(preview->GetKey(), TypedValue(IdentityKind::Reference, stone->GetIdentity().GetKey()));

    // The first model arrives too late, and is dropped.
    preview->BuildForModel(*AddDecoration("Root"));
    EXPECT_TRUE(preview->BuildForModel(*stone));
    const PointerDrag drag{.delta = {0, 1}};
    EXPECT_EQ(preview->CanTurn(drag), CommandStatus::Done);
    EXPECT_EQ(preview->CanTurn(ScrollInput()), CommandStatus::Unavailable);
    EXPECT_EQ(preview->Turn(drag), CommandStatus::Unavailable);
    world.RunFrames(3, 0.02f);
    EXPECT_GT(CoveredPixels(preview->GetTexture()), 100);
    EXPECT_EQ(preview->Turn(drag), CommandStatus::Done);
    EXPECT_NEAR(Quaternion::Angle(preview->GetRig()->GetRotation(), Quaternion::identity), 2.5, 0.05);

    for (auto species : {"RedClawCrab", "LanternTetra"}) {
        const auto former = preview->GetRig();
        preview->Build(*AddFish(species));
        world.RunFrames(3, 0.02f);
        EXPECT_FALSE(Alive(former));
        ASSERT_TRUE(preview->GetRig()) << species;
        EXPECT_GT(CoveredPixels(preview->GetTexture()), 100) << species;
    }
    // The texture is the former one again, and the stone isn't made yet.
    preview->BuildForModel(*stone);
    EXPECT_EQ(CoveredPixels(preview->GetTexture()), 0);
    preview->ResetTo(*stone);
    EXPECT_TRUE(As<Texture2D>(preview->GetTexture()));
}

}
}
