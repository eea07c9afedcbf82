#include "api/IGameStateService.h"
#include "editing/EditingTools.h"
#include "editing/gizmo/WorldGizmo.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/input/InputSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/view/Camera.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/BredSpeciesLink.h"
#include "modules/fish/FishSet.h"
#include "modules/fish/SpeciesSet.h"
#include "modules/walls/WallBackgroundSet.h"
#include "player/AppRoot.h"
#include "scenes/game/GameScene.h"
#include "scenes/tank/ItemPlacement.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneFish.h"
#include "scenes/tank/SceneTank.h"
#include "state/GameState.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"
#include "steam/MemorySteam.h"
#include "steam/SteamService.h"
#include "support/SceneTest.h"
#include "tank/lighting/TankLighting.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DressingController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/controllers/LampController.h"
#include "ui/controllers/RoomController.h"
#include "ui/controllers/TargetController.h"
#include "ui/controllers/WallBackgroundController.h"
#include "ui/controllers/WatchingController.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/fields/EditedValue.h"
#include "ui/input/GameKeys.h"
#include "ui/picking/ImageImportRequest.h"
#include "ui/picking/PickerRequest.h"
#include "ui/picking/RecordPickers.h"
#include "ui/picking/SetupRequest.h"
#include "ui/screens/breeding/PairWorkshopScreen.h"
#include "ui/screens/inspectors/ChoiceButton.h"
#include "ui/screens/setup/ColourSlotRow.h"
#include "ui/screens/sharing/WorkshopUploadScreen.h"
#include "ui/screens/tanks/TankChooserScreen.h"
#include "ui/screens/tanks/TankSizeScreen.h"
#include "ui/service/UiService.h"
#include "ui/sharing/TankSharing.h"
#include "ui/switches/CommandGate.h"
#include "ui/switches/GameSwitches.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/SceneHost.h"
#include "world/items/DressablePart.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"
#include "world/rooms/RoomRegistry.h"
#include "world/rooms/stock/RoomBaking.h"
#include "world/rooms/stock/RoomPlans.h"

namespace game {
namespace {

using namespace engine;

/// The whole program, with Steam in memory, in a simulation. The player uses what the buttons, keys and the pointer call.
struct MilestoneWalkTest : SceneTest {
    MilestoneWalkTest() : manager(CreateGameScene(services, RenderQuality::Small)) {
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);
        world.drawMode = DrawMode::OnRequest;
        GraphicsSystem::Current().ResizeScreen(320, 180);
        manager->Reflections().SetReflectionResolution(64);
        Addressables::Register("rooms/Bare", BakeBareRoom);
        for (auto room : {"Lounge", "Library"}) RoomRegistry::Instance()->TryGetGroup(room)->assetAddress = "rooms/Bare";
        manager->Options().SetOptionsInitialised(true);   // keeps the costly graphics options off
        AppRoot::Create(services, StartUp::ServicesOnly, GameContent::Scene, Interface::Screens);
        auto steamManager = Add<SteamManager>(client);
        steam = New<SteamService>(services, steamManager, SteamAppId(77));
        services.Register<ISteamService, SteamService>(steam);

        auto& games = services.Resolve<IGameStateService>();
        games.Settings().mode = GameKind::Simulation;
        games.NewGame(OpeningScreen::Skip);
        game = As<GameState>(games.CurrentGameState());
        ui = &services.Resolve<UiService>();
    }
    ~MilestoneWalkTest() override {
        for (auto& entry : world.log.Entries())
            if (entry.kind == LogKind::Error) ADD_FAILURE() << "Logged error: " << entry.text;
    }

    /// Its light takes long for all its furniture.
    static Ref<Object> BakeBareRoom() {
        auto plan = RoomPlans::Lounge();
        plan.blocks.resize(2);
        return RoomBaking::BakeAsset(plan, {.textureSize = 2, .lightSpacing = 200, .pictureSize = 2});
    }

    // Time

    void Run(int frames = 3) { world.RunFrames(frames, 0.05f); }
    /// Until panels have appeared or disappeared.
    void Settle() { Run(int(2 * Style::PanelTime / 0.05f) + 3); }
    void Show(const Ref<ITank>& shown) {
        tank = shown;
        game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Announce);
        for (int frame = 0; frame < 400 && !SceneTank::Of(*tank).HostReady(); ++frame) Run(1);
        ASSERT_TRUE(SceneTank::Of(*tank).HostReady());
    }

    // Buttons, keys and the pointer

    /// Returns the visible button that says this, or whose hover text does. Throws if there is none.
    Button& FindButton(std::string_view text) const {
        auto buttons = ui->screens->Root()->GetComponentsInChildren<Button>();
        std::ranges::reverse(buttons);
        for (auto& button : buttons) {
            if (!button->IsActiveAndEnabled() || !button->IsInteractable()) continue;
            auto hover = button->GetGameObject().GetComponent<HoverView>();
            bool isIt = hover && hover->GetHoverText() && hover->GetHoverText()->GetString() == text;
            for (auto& label : button->GetGameObject().GetComponentsInChildren<TextGraphic>()) isIt = isIt || label->GetText() == text;
            if (isIt) return *button;
        }
        throw InvalidOperationError("There is no button “" + std::string(text) + "”.");
    }
    void Press(std::string_view text) {
        Settle();
        FindButton(text).onClick.Raise();
        Settle();
    }
    static Vector2 CenterOf(const Component& part) {
        auto rect = part.GetGameObject().GetComponent<RectTransform>();
        return Vector2(rect->GetTransform().TransformPoint(Vector3(rect->GetRect().Center())));
    }
    void PressKey(KeyHintAction action) {
        for (bool isDown : {true, false}) {
            InputSystem::Current().FeedKey(GameKeys::KeyFor(action), isDown);
            Run(2);
        }
    }
    static Vector2 OnScreen(const Vector3& point) {
        return Vector2(WorldManager::Instance()->GetCameraRig().GetCamera().WorldToScreenPoint(point));
    }
    void PointTo(const Vector2& point) {
        InputSystem::Current().FeedPointer(point);
        Run(2);
    }
    void PointToGround() {
        auto& host = *SceneTank::Of(*tank).GetHost();
        PointTo(OnScreen({0, host.GetGround()->SampleWorldHeight(0, 0, host.GetVolumeBounds()), 0}));
    }
    void HoldButton(bool isDown) {
        InputSystem::Current().FeedButton(MouseButton::Left, isDown);
        Run(2);
    }
    void Drag(const Vector2& from, const Vector2& to) {
        PointTo(from);
        HoldButton(true);
        PointTo((from + to) / 2);
        PointTo(to);
        HoldButton(false);
    }

    // Screens

    void SetMode(UiMode mode) {
        ui->modes->Set(mode);
        Settle();
    }
    template <class Request> Ref<Request> Top() const {
        for (auto& screen : ui->screens->OpenScreens())
            if (auto request = dynamic_cast<Request*>(&screen->GetRequest())) return request;
        throw InvalidOperationError("The screen isn't open.");
    }
    /// Picks an entry from the open list.
    template <class Listed> void Pick(const std::function<bool(Listed&)>& isWanted) {
        auto request = Top<PickerRequest<Listed>>();
        for (auto& listed : request->list()) {
            if (!isWanted(*listed)) continue;
            Ref screen = ui->screens->OpenScreens().back();
            screen->Close();
            Object::DestroyImmediate(&screen->GetGameObject());   // before it has drawn the pictures of all
            request->Answer(listed);
            return Settle();
        }
        ADD_FAILURE() << "The list has no such entry.";
    }
    /// Moves the slider to a fraction of its track.
    static void Slide(const Ref<IValueHost>& host, float fraction) {
        ASSERT_TRUE(host && host->IsEditable());
        const auto range = host->GetRange();
        EXPECT_NE(host->SetValue(Mathf::Lerp(range.minimum, range.maximum, fraction)), TriState::Refused);
        host->NotifyEdited();
    }
    /// Clicks the first header and the first filter of the open list.
    void SortAndFilter(const SortedListView& list) {
        list.headers->GetGameObject().GetComponentsInChildren<Button>().at(0)->onClick.Raise();
        list.filters->GetGameObject().GetComponentsInChildren<Button>(true).at(0)->onClick.Raise();
        Settle();
    }
    template <class Record> void BuyFromSetup() {
        auto request = Top<SetupRequest<Record>>();
        EXPECT_TRUE(request->confirm(*request, 1));
        ui->screens->CloseAll();
        Settle();
    }

    // The catalogue

    Ref<SpeciesLink> Species(const char* name) const { return GetFishLink(*game, {IdentityKind::Species, name}); }
    Ref<DecorationLink> Model(const char* name) const {
        return services.Resolve<ModuleLinks>().Find<DecorationData>({IdentityKind::DecorationModel, name});
    }
    Ref<Decoration> SelectStone() {
        SetMode(UiMode::Decorations);
        ui->decorations->Buy(Dialogs::All, tank, Model("RiverStone"), New<PointerContext>(Vector2(160, 75)));
        Run(30);
        auto& items = tank->GetDecorations().Items();
        Ref stone = items[items.Count() - 1];
        EXPECT_TRUE(ui->decorations->TrySelect(tank.Get(), stone));
        Settle();
        return stone;
    }

    static constexpr DialogOptions All = Dialogs::All;

    struct Row {
        Milestone milestone;
        std::function<void()> play;
    };
    std::vector<Row> Rows();
    void Share();
    void Subscribe();
    void PutUpWall(WallBackgroundKind kind);
    void SetUpTank(bool choosesRoom);
    Ref<TankChooserScreen> OpenChooser();
    void SelectReadyMade();
    void Cross(const char* first, const char* second);
    void Recolour(int count);

    MemoryWorkshop workshop{folder.path / "workshop"};
    Ref<MemorySteam> client = New<MemorySteam>(workshop, 1);
    Ref<SteamService> steam;
    Ref<WorldManager> manager;
    Ref<GameState> game;
    UiService* ui = nullptr;
    Ref<ITank> tank;
};

void MilestoneWalkTest::Share() {
    EXPECT_TRUE(TankCardView::Allows(TankAction::Share, tank.Get()));
    ui->sharing->ShareTank(All, tank);
    Settle();
    auto form = ui->screens->Find<WorkshopUploadScreen>();
    form->title->SetText("Reef");
    form->description->SetText("Calm water");
    form->submitButton->onClick.Raise();
    for (int round = 0; round < 10; ++round) Settle();
}

void MilestoneWalkTest::Subscribe() {
    auto& [id, item] = *workshop.items.begin();   // the one that was shared
    item.owner = 2;
    client->subscribed[id] = ItemStateBits::Installed;
    OpenChooser();
    Press("Workshop tanks");
    Press("Look for new tanks");
    for (int round = 0; round < 10; ++round) Settle();
}

void MilestoneWalkTest::PutUpWall(WallBackgroundKind kind) {
    ui->wallBackgrounds->Choose({}, tank, MountClass{});
    Pick<WallBackgroundLink>([&](auto& wall) { return wall.GetOrCreate()->kind == kind; });
    if (kind != WallBackgroundKind::Picture) return;
    game->GetIdentifiedRecord().GetProgress().OnSignal();
    EXPECT_TRUE(game->GetIdentifiedRecord().GetProgress().GetJournal().IsUndiscovered(Milestone::PictureWall)) << "it has no picture yet";
    EXPECT_TRUE(Top<ImageImportRequest>()->use(New<Texture2D>(4, 4), {0, 0, 1, 1}));
}

void MilestoneWalkTest::SetUpTank(bool choosesRoom) {
    ui->tanks->Create();
    Settle();
    auto screen = ui->screens->Find<TankSizeScreen>();
    if (choosesRoom) {
        screen->roomButton->onClick.Raise();
        Pick<Room::Link>([&](auto& room) { return &room != screen->Tank().record.GetRoom().Get(); });
        return;
    }
    screen->waters->clicked(1);
    screen->confirmButton->onClick.Raise();
}

Ref<TankChooserScreen> MilestoneWalkTest::OpenChooser() {
    ui->tanks->Choose();
    Settle();
    return ui->screens->Find<TankChooserScreen>();
}

void MilestoneWalkTest::SelectReadyMade() {
    OpenChooser();
    Press("Ready-made tanks");
    Press(game->GetKindPart().GetStoredEntries().GetTanksOfKind(CatalogueScope::Standard).ToArray().at(0)->Name().GetText()->GetString());
}

void MilestoneWalkTest::Cross(const char* first, const char* second) {
    ui->screens->Open(New<PairWorkshopRequest>(*game));
    Settle();
    auto& composer = *ui->screens->Find<PairWorkshopScreen>()->composer;
    for (int i = 0; auto name : {first, second}) {
        auto& place = *composer.parents[std::size_t(i++)];
        place.Show(Species(name));   // as when it is dropped there
        place.changed();
    }
}

void MilestoneWalkTest::Recolour(int count) {
    ui->fish->OpenColours(Dialogs::All, tank, tank->GetFish().Items()[0]);
    Settle();
    auto rows = ui->screens->Root()->GetComponentsInChildren<ColourSlotRow>();
    for (auto& row : rows) {
        if (!row->IsActiveAndEnabled() || count-- <= 0) continue;
        auto entry = row->GetEntry();
        entry.tint = Color32{std::uint8_t(entry.tint.r ^ 0x40), 120, 60, 255};
        entry.weight = entry.weight > 0.5f ? 0.25f : 0.75f;
        row->SetEntry(entry);
        row->tintChanged();
        row->weightChanged();
    }
    Run(30);
    Press("Apply");
}

std::vector<MilestoneWalkTest::Row> MilestoneWalkTest::Rows() {
    using enum Milestone;
    using enum EditedValue;
    auto brush = [this](GroundTool tool) {
        SetMode(UiMode::Ground);
        ui->ground->viewMode.Set(GroundViewMode::Height);
        PointToGround();
        EXPECT_EQ(ui->ground->Use(All, tank, tool), GroundStatus::Done);
    };
    auto strew = [this](DressingTool tool) {
        SetMode(UiMode::Dressing);
        PointToGround();
        EXPECT_EQ(ui->dressing->Use(All, tank, tool), DressingStatus::Done);
    };
    auto toggle = [this](const ViewSwitchRow& row, std::initializer_list<bool> values) {
        for (bool isOn : values) EXPECT_TRUE(row.set(*ui->switches, *ui->modes, isOn));
    };
    auto lamp = [this] { return tank->GetLighting().GetLampList().Lamps().Items()[0]; };
    return {
        {ShareTank, [this] { Share(); }},
        {SubscribeToTank, [this] { Subscribe(); }},
        {AddScreenshot,
         [this] {
             SetMode(UiMode::Activity);
             steam->Screenshots().IsEnabled().Set(true);
             ui->watching->pictures.save(All);
             Press("Save");
             for (unsigned handle = 1; handle < 9; ++handle) client->screenshotReady.Raise(ScreenshotHandle(handle), SteamResult::Ok);
             Run(30);
         }},
        {Pause,
         [=, this] {
             SetMode(UiMode::Activity);
             toggle(PauseSwitch, {true, false});
         }},

        {PlainWall, [this] { PutUpWall(WallBackgroundKind::Plain); }},
        {PictureWall, [this] { PutUpWall(WallBackgroundKind::Picture); }},
        {ColouredWall, [this] { PutUpWall(WallBackgroundKind::Coloured); }},
        {ModelledWall, [this] { PutUpWall(WallBackgroundKind::Modelled); }},

        {ReshapeGround, [this] { ui->ground->Reshape({}, tank); }},
        {AdjustGroundBrush,
         [this] {
             for (auto value : {GroundBrushRadius, GroundBrushStrength}) Slide(HostOf(value, services, ui->ground), 0.8f);
         }},
        {PaintGround,
         [this] {
             SetMode(UiMode::Ground);
             ui->ground->viewMode.Set(GroundViewMode::Paint);
             PointToGround();
             for (auto& material : tank->GetGroundSlot().CurrentRecord()->GetItems())
                 EXPECT_EQ(ui->ground->PaintMaterial(All, tank, *material->GetOrCreate()), GroundStatus::Done);
         }},
        {SculptGround,
         [=] {
             brush(GroundTool::Raise);
             brush(GroundTool::Lower);
         }},

        {AddDecoration,
         [this] {
             SelectStone();
             ui->decorations->OpenSetup(All, tank, Model("RiverStone"));
             BuyFromSetup<Decoration>();
         }},
        {VaryDecoration,
         [this] {
             SelectStone();
             Press("Next variant");
         }},
        {ResizeDecoration,
         [this] {
             ui->decorations->OpenSetup(All, tank, Model("RiverStone"));
             Slide(HostOf(NewDecorationSize, services, Top<SetupRequest<Decoration>>()->candidate, tank), 0.3f);
             BuyFromSetup<Decoration>();
             Slide(HostOf(StagedDecorationSize, services, SelectStone(), tank), 0.6f);
         }},
        {MoveDecoration,
         [this] {
             auto stone = SelectStone();
             const auto place = SceneDecoration::Of(*stone).Item()->GetPosition();
             const auto top = place + Vector3::up * EditingTools::Of(*manager).Gizmo().GetGizmoScale().y;
             Drag(OnScreen(top), OnScreen(top + Vector3::up * 4));
         }},
        {BrowseDecorations,
         [this] {
             SetMode(UiMode::Decorations);
             SortAndFilter(*ui->screens->Root()->GetComponentInChildren<SortedListView>());
         }},
        {SelectDecoration,
         [this] {
             SetMode(UiMode::Decorations);
             PressKey(KeyHintAction::NextDecoration);
         }},

        {AdjustDressingBrush,
         [this] {
             for (auto value : {DressingBrushRadius, DressingBrushStrength, DressingBrushFalloff})
                 Slide(HostOf(value, services, ui->dressing), 0.4f);
         }},
        {StrewDressing,
         [=] {
             strew(DressingTool::Plant);
             strew(DressingTool::Clear);
         }},

        {AddFish,
         [this] {
             ui->fish->Buy(All, tank, Species("RubyTetra"), New<PointerContext>(Vector2(160, 90)));
             ui->fish->OpenSetup(All, tank, Species("RubyTetra"));
             BuyFromSetup<Fish>();
         }},
        {ResizeFish,
         [this] {
             ui->fish->OpenSetup(All, tank, Species("RubyTetra"));
             Slide(HostOf(NewFishLength, services, Top<SetupRequest<Fish>>()->candidate, tank), 0.9f);
             BuyFromSetup<Fish>();
         }},
        {Feed,
         [this] {
             SetMode(UiMode::Main);
             PressKey(KeyHintAction::Feed);
         }},
        {Knock,
         [this] {
             SetMode(UiMode::Main);
             PressKey(KeyHintAction::Knock);
         }},
        {SelectFish,
         [this] {
             SetMode(UiMode::Fish);
             PressKey(KeyHintAction::NextFish);
         }},
        {BrowseSpecies,
         [this] {
             SetMode(UiMode::Fish);
             SortAndFilter(*ui->screens->Root()->GetComponentInChildren<SortedListView>());
         }},

        {AdjustBarLight,
         [this] {
             SetMode(UiMode::Lighting);
             Slide(HostOf(BarBrightness, services, tank), 0.4f);
             ui->screens->Root()->GetComponentInChildren<ChoiceButton>()->button->onClick.Raise();
             Settle();
             Top<ColourPickerRequest>()->chosen(Color32{255, 200, 160, 255});
         }},
        {PlaceLamp, [this] { ui->lamps->Add(All, tank); }},
        {DimLamps, [this] { Slide(HostOf(LampsBrightness, services, tank), 0.4f); }},
        {AdjustLamp,
         [=, this] {
             SetMode(UiMode::Lighting);
             EXPECT_TRUE(ui->lamps->TrySelect(tank.Get(), lamp()));
             for (auto value : {LampRadius, LampIntensity, LampCone}) Slide(HostOf(value, services, lamp(), tank), 0.4f);
             Settle();
             const auto handle = CenterOf(FindButton("Drag this to move the lamp"));
             Drag(handle, handle + Vector2(30, 0));
         }},

        {ChooseRoom,
         [this] {
             ui->rooms->Choose(All, tank);
             Pick<Room::Link>([](auto&) { return true; });
         }},
        {ChooseRoomForNewTank, [this] { SetUpTank(true); }},
        {ToggleTank,
         [this] {
             SetMode(UiMode::Main);
             PressKey(KeyHintAction::ToggleTank);
             PressKey(KeyHintAction::ToggleTank);
         }},
        {ChangePlace,
         [this] {
             SetMode(UiMode::Activity);
             PressKey(KeyHintAction::NextPlace);
         }},

        {SteerCamera,
         [this] {
             SetMode(UiMode::Main);
             const PointerDrag drag{DragPhase::Move, Vector2(160, 90), Vector2(20, 0)};
             EXPECT_EQ(ui->camera->pan.Try(drag), CommandStatus::Done);
             EXPECT_EQ(ui->camera->turn.Try(drag), CommandStatus::Done);
             EXPECT_EQ(ui->camera->zoom.Try(*ScrollInput::FromAxis(1, Vector3(160, 90, 0))), CommandStatus::Done);
         }},
        {FrontView,
         [=] {
             toggle(FrontViewSwitch, {true, false});
         }},
        {HideButtons,
         [this] {
             SetMode(UiMode::Main);
             Press("Hide the buttons and just watch");
         }},
        {UseViewAction,
         [this] {
             SetMode(UiMode::Home);
             ui->switches->frontView.Set(true);
             Settle();
             PointTo(OnScreen(SceneFish::Of(*tank->GetFish().Items()[0]).GetCreature()->MidTransform().Position()));
             HoldButton(true);
             HoldButton(false);
             ui->switches->frontView.Set(false);
         }},
        {ToggleRoom,
         [=] {
             toggle(RoomSwitch, {false, true});
         }},
        {ReorderTanks,
         [this] {
             ui->tanks->Copy(All, tank);
             auto& tanks = game->GetTankSet().Items();
             OpenChooser()->list->dragging.move(tanks[0], tanks[1], Placement::Below);
         }},
        {VisitTank,
         [this] {
             SelectReadyMade();
             FindButton("Choose").onClick.Raise();
         }},
        {InspectTank,
         [this] {
             SelectReadyMade();
             FindButton("Copy").onClick.Raise();
         }},
        {BrowseTanks, [this] { SortAndFilter(*OpenChooser()->list->sorted); }},
        {SaltWaterTank, [this] { SetUpTank(false); }},

        {Breed,
         [this] {
             Cross("RubyTetra", "LanternTetra");
             Press("Keep this breed");
         }},
        {AddBredFish,
         [this] {
             ui->fish->OpenSetup(All, tank, game->GetSpeciesSet().Items()[0]);
             BuyFromSetup<Fish>();
         }},
        {BrowseBreeds,
         [this] {
             Cross("RubyTetra", "LanternTetra");
             ui->screens->Find<PairWorkshopScreen>()
                 ->composer->list->sorted->headers->GetGameObject()
                 .GetComponentsInChildren<Button>()
                 .at(0)
                 ->onClick.Raise();
         }},
        {BreedForBothWaters,
         [this] {
             Cross("VeilGuppy", "RubyTetra");
             Press("Keep this breed");
         }},

        {RecolourFish, [this] { Recolour(1); }},
        {RecolourFishFully, [this] { Recolour(ColourSlotEntry::MaxCount); }},
    };
}

TEST_F(MilestoneWalkTest, EachIsEarnedByWhatItSays) {
    auto& progress = game->GetIdentifiedRecord().GetProgress();
    auto& journal = progress.GetJournal();
    const Bytes allNotices{0, 1, 2, 3, 4, 5, 6};   // else the help's videos open
    journal.SetSeenNotices(allNotices);
    auto& tanks = game->GetTankSet().Items();
    Show(tanks[0]);
    ASSERT_TRUE(tank->IsWaterRunning());

    const auto rows = Rows();
    ASSERT_EQ(rows.size(), MilestoneCount) << "Each milestone has its row in this file.";
    for (int code = 0; auto& row : rows) {
        SCOPED_TRACE(MilestoneTable::MilestoneName(row.milestone, services)->GetString());
        EXPECT_EQ(int(row.milestone), code++);
        game->GetTally().Restore({});
        journal.Clear();
        journal.SetSeenNotices(allNotices);
        EXPECT_TRUE(journal.IsUndiscovered(row.milestone));
        try {
            row.play();
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
        progress.OnSignal();   // as at every tick
        EXPECT_FALSE(journal.IsUndiscovered(row.milestone));

        if (game->GetTarget().GetTank() != tank) game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Announce);
        ui->screens->CloseAll();
        ui->fish->ClearSelection();
        ui->decorations->ClearSelection();
        ui->lamps->ClearSelection();
        Settle();
    }
}

}
}
