#include "content/BuiltInControls.h"
#include "content/BuiltInOptions.h"
#include "content/living/SeriesEntry.h"
#include "modules/fish/SpeciesSet.h"
#include "records/naming/FieldTextRules.h"
#include "settings/DisplaySettings.h"
#include "settings/options/OptionsService.h"
#include "settings/player/PlayerSettings.h"
#include "state/operations/QueuedOperation.h"
#include "state/stages/StatePart.h"
#include "support/ControllerTest.h"
#include "support/FakeAppServices.h"
#include "support/FakeGameStates.h"
#include "support/FakeUiService.h"
#include "support/GameFixture.h"
#include "support/ScreenTest.h"
#include "support/TempFolder.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/StageController.h"
#include "ui/controllers/TargetController.h"
#include "ui/dialogs/BusyScreen.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/dialogs/ImageNoticeScreen.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/dialogs/NoticeScreen.h"
#include "ui/dialogs/TaskProgressScreen.h"
#include "ui/dialogs/VideoClipScreen.h"
#include "ui/fields/LabeledInputView.h"
#include "ui/fields/NameFieldEditor.h"
#include "ui/fields/OptionChoice.h"
#include "ui/fields/ValueEditor.h"
#include "ui/files/FileBrowser.h"
#include "ui/input/ControlHintRow.h"
#include "ui/lists/SortedList.h"
#include "ui/panels/HelpRequest.h"
#include "ui/panels/OptionsRequest.h"
#include "ui/panels/TankDetailsRequest.h"
#include "ui/panels/TitleMenuRequest.h"
#include "ui/panels/WaterParameterRequest.h"
#include "ui/panels/WorkshopUploadRequest.h"
#include "ui/picking/AssignRules.h"
#include "ui/picking/ImageImportRequest.h"
#include "ui/screens/breeding/PairWorkshopScreen.h"
#include "ui/service/UiService.h"
#include "ui/switches/CommandGate.h"
#include "ui/switches/FlagToggleView.h"
#include "ui/views/NeedleView.h"
#include "ui/views/TabBar.h"
#include "ui/views/ValueKindGauge.h"

using namespace engine;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;

namespace game {
namespace {

/// All that the kit builds, one below the other.
void BuildSample(GameObject& object) {
    auto panel = DialogPanel(object, {.width = 700});
    auto head = panel.Row();
    head.Symbol(Icon::Alert, Style::Danger);
    head.Label(TextLook::Title, "Sell the moon angel?", {.grow = 1});
    head.IconAction(Icon::Close);
    panel.Paragraph(TextLook::Body, "You get 9.40 for it. It has lived in your tank for 214 days, and the shop doesn't give fish back.");
    auto card = panel.Card();
    card.Label(TextLook::Caption, "Name");
    card.Field({})->placeholder->SetText("Give it a name");
    card.Choice()->AddOptions({"Soft, slightly acid", "Sea water"});
    card.Slider({});
    card.Line();
    auto row = card.Row();
    row.Label(TextLook::Body, "Feed automatically", {.grow = 1});
    row.CheckBox();
    row.Switch();
    auto buttons = panel.Row({.packing = 1});
    buttons.Action("Keep it", ButtonLook::Quiet);
    buttons.Action("Sell it", ButtonLook::Main, {}, Icon::Fish);
}

Text Plain(const char* text) { return New<PlainText>(text); }

void OpenMessage(ScreenTest& test) {
    auto request = New<MessageDialogRequest>(test.services);
    request->title = Plain("Sell the moon angel?");
    request->message = Plain("You get 9.40 for it. It has lived in your tank for 214 days, and the shop doesn't give fish back.");
    request->firstButton.caption = Plain("Sell it");
    request->secondButton.caption = Plain("Keep it");
    request->thirdButton.caption = Plain("Ask me later");
    request->isWarning = true;
    test.screens->Open(request);
}

template <OperationKind Kind> void OpenProgress(ScreenTest& test) {
    auto ignore = [](IQueuedOperation&) {};
    auto operation = New<QueuedOperation>(test.services, OperationSetup{.kind = Kind, .run = ignore, .done = ignore});
    auto screen = test.screens->OpenAs<TaskProgressScreen>(New<TaskProgressRequest>(test.services, *operation));
    screen->SetProgress(0.5);
    if (Kind == OperationKind::WithTip)
        screen->messageLabel->Show(Plain("Tip: feed little, but often. What isn't eaten spoils the water."));
}

void OpenNotice(ScreenTest& test) { NoticeScreen::ShowText(test.services, Plain("The moon angel has been sold for 9.40."), 60); }

void OpenColours(ScreenTest& test) { test.screens->Open(New<ColourPickerRequest>(test.services)); }

void OpenBusy(ScreenTest& test) {
    test.screens->Open(New<BusyRequest>(test.services, [] {}));
}

void OpenVideo(ScreenTest& test) {
    auto videos = New<VideoClipService>(test.services, nullptr);
    auto request = New<VideoClipRequest>(test.services);
    request->entry = videos->CreateEntry(ClipKind::Editing);
    test.screens->Open(request);
}

void OpenImageNotice(ScreenTest& test) {
    auto request = New<ImageNoticeRequest>(test.services);
    request->title = Plain("A new breed");
    request->firstText = Plain("The young ones have the red of their mother and the long fins of their father.");
    request->secondText = Plain("You find them among your breeds.");
    request->item = {IdentityKind::Fish, "angel"};
    request->create = [] { return New<GraphicStyle>(New<Sprite>(New<Texture2D>(4, 3), Rect{0, 0, 4, 3})); };
    test.screens->Open(request);
}

/// Adds what screens with buttons and options need beyond the fixture's own services.
void AddGameServices(ScreenTest& test) {
    auto& services = test.services;
    UiService::Register(services, GetScreenTable());
    services.Register<UiManager>(test.screens);
    services.Register<IAppServices>(New<FakeAppServices>(test.folder.path));
    services.Register<IFieldTextRules>(New<FieldTextRules>(services));
    services.Register<IContentOptions>(New<BuiltInOptions>(services));
    services.Register<IDisplaySettings>(New<DisplaySettings>(services, PortraitWarning::Off));
    services.Register<IOptionsService>(New<OptionsService>(services));
    services.Register<IPlayerSettings, IUnitChoices>(New<PlayerSettings>(services));
}

/// Without a saved game. The tests of the menu look at its other pages.
void OpenTitle(ScreenTest& test) {
    AddGameServices(test);
    test.services.Register<IGameControls>(New<BuiltInControls>(test.services));
    test.screens->Open(New<TitleMenuRequest>(test.services, TitleOpening::FromGame));
}

void OpenHome(ScreenTest& test) {
    AddGameServices(test);
    test.screens->Open(New<HomeRequest>(*New<GameFixture::Game>(test.services)));
}

void OpenOptions(ScreenTest& test) {
    AddGameServices(test);
    test.screens->Open(New<OptionsRequest>(test.services, GameKind::Relaxed));
}

void OpenUploadForm(ScreenTest& test) {
    const WorkshopUploadFields start{.title = "Amazonas", .description = "Soft water and many tetras"};
    test.screens->Open(New<WorkshopUploadRequest>(test.services, start, [](auto&) {}));
}
void OpenTankChooser(ControllerTest& test) {
    test.game->SetTarget(TargetRef::ForTank(test.tank), TargetNotice::Silent);
    for (int i = 0; i < 2; ++i) test.AddTank();
    test.Make<TankController>()->Choose();
}

void OpenTankSize(ControllerTest& test) { test.Make<TankController>()->Create(); }

/// Opens the picker of one of the tank's places.
template <const auto& Rule> void OpenPickerOf(ControllerTest& test) {
    auto floor = test.tank->GetGroundSlot().CurrentRecord();
    auto stone = test.tank->GetDecorations().Items()[0];
    auto filter = test.tank->GetWaterFilters().Items()[0];
    auto unit = test.tank->GetDosingUnits().Items()[0];
    auto changer = test.tank->GetWaterChangers().Items()[0];
    auto run = [&](auto place) {
        if constexpr (requires { Rule.Run(*test.dialogs, {}, place); }) Rule.Run(*test.dialogs, {}, place);
    };
    run(TankPlace{test.tank, test.tank});
    run(WallPlace{test.tank, test.tank, MountClass{}});
    run(CoatingPlace<Decoration>{test.tank, stone});
    run(CoatingPlace<Ground>{test.tank, floor});
    run(MaterialPlace{test.tank, floor, 0});
    run(MediumPlace{test.tank, filter, filter->Entries()[0]});
    run(ChannelPlace{test.tank, unit, unit->Items()[0]});
    run(PlanPlace{test.tank, changer, {}});
}

void OpenWallCoatings(ControllerTest& test) {
    auto relief = test.FirstLink<WallBackgroundModule>([](auto& data) { return data.kind == WallBackgroundKind::Modelled; });
    auto wall = New<WallBackground>(test.game, WallBackgroundSeed::Of(relief, 0, MountClass{}));
    test.tank->GetWallBackgrounds().ReplaceAll({wall});
    AssignRules::WallCoatings.Run(*test.dialogs, {}, {test.tank, wall});
}

void OpenTargetTanks(ControllerTest& test) {
    test.AddTank();
    test.Make<FishController>()->MoveToOtherTank({}, test.tank, test.tank->GetFish().Items()[0]);
}

/// The first entry that has variants and needs.
template <class Module> auto EntryToTry(const TankFixture& test) {
    auto entry = test.FirstLink<Module>([](auto& data) { return !data.needs.empty(); });
    entry->GetOrCreate()->choiceCount = 3;
    entry->GetOrCreate()->price = Amount(AmountKind::Ten, 40);
    return entry;
}

template <bool StartsWithNeeds> void OpenFishSetup(ControllerTest& test) {
    auto fish = test.Make<FishController>();
    if (!StartsWithNeeds) return fish->OpenSetup({}, test.tank, EntryToTry<FishModule>(test));
    fish->OpenChange({}, test.tank, test.tank->GetFish().Items()[0], true);
}

void OpenFishColours(ControllerTest& test) { test.Make<FishController>()->OpenColours({}, test.tank, test.tank->GetFish().Items()[0]); }

void OpenDecorationSetup(ControllerTest& test) {
    test.Make<DecorationController>()->OpenSetup({}, test.tank, EntryToTry<DecorationModule>(test));
}

void OpenDetails(ControllerTest& test) { test.screens->Open(New<TankDetailsRequest>(test.tank, DetailsPage::Water)); }
void OpenWaterParameters(ControllerTest& test) { test.screens->Open(New<WaterParameterRequest>(test.tank, ParameterPage::List)); }
void OpenHelp(ControllerTest& test) { test.screens->Open(New<HelpRequest>(*test.game)); }

/// Continues in a game with stages, which has two dive sites of its own.
void BeginStages(ControllerTest& test) {
    test.game = New<GameState>(test.services, GameKind::Staged, 0);
    test.modes->SetGame(test.game);
    for (int i = 0; i < 2; ++i)
        test.game->GetDiveSiteSet().AddUnchecked(New<DiveSite>(test.game, DiveSite::Seed::Of(test.FirstLink<DiveSiteModule>())));
    test.game->SetTarget(TargetRef::ForDiveSite(test.game->GetDiveSiteSet().Items()[1]), TargetNotice::Silent);
}

template <bool IsNew> void OpenDiveSites(ControllerTest& test) {
    BeginStages(test);
    auto dives = test.Make<DiveSiteController>();
    IsNew ? dives->Create() : dives->Choose();
}

void OpenStages(ControllerTest& test) {
    BeginStages(test);
    test.Make<StageController>()->Choose();
}

void OpenStageStatus(ControllerTest& test) {
    BeginStages(test);
    auto stage = test.game->GetKindPart().FindStage(StageKind::Tank);
    test.game->GetKindPart().SelectStage(StageKind::Tank, false);
    test.Make<StageController>()->ShowStatus(stage, {}, {});
}

/// Shows a breed with its parents on the first page, and among the kept ones on the second.
template <WorkshopTab Tab> void OpenWorkshop(ControllerTest& test) {
    const ParentPair parents{{FishModule::Source, "1"}, {FishModule::Source, "10"}};
    auto request = New<PairWorkshopRequest>(*test.game);
    for (int position = 1; position < 4; ++position) {
        request->composed = request->selected = test.game->FindBredSpeciesLink(SeriesName{parents, position}.ToIdentity());
        test.game->GetSpeciesSet().AddUnchecked(request->composed);
    }
    test.screens->OpenAs<PairWorkshopScreen>(request)->ShowTab(Tab);
}

void OpenFiles(ScreenTest& test) {
    auto request = New<FileBrowserRequest>(test.services, FileTask::SaveFile, [](auto&) {});
    request->folder = test.folder.path;
    request->name = "My aquarium";
    test.screens->Open(request);
}

void OpenImageImport(ScreenTest& test) {
    test.screens->Open(New<ImageImportRequest>(test.services, ImageSizeRule(), ImageImportRequest::UseFunction()));
}

/// Opens a screen with all that it can show at once.
template <class Test> struct Sample {
    ScreenId screen;
    void (*open)(Test& test);
};
/// For the screens that show a tank's things.
constexpr Sample<ControllerTest> TankSamples[] = {
    {ScreenId::PairWorkshop, OpenWorkshop<WorkshopTab::Composer>},
    {ScreenId::PairWorkshop, OpenWorkshop<WorkshopTab::KeptBreeds>},
    {ScreenId::TankChooser, OpenTankChooser},
    {ScreenId::TankSize, OpenTankSize},
    {ScreenId::FishSetup, OpenFishSetup<false>},
    {ScreenId::FishSetup, OpenFishSetup<true>},
    {ScreenId::DecorationSetup, OpenDecorationSetup},
    {ScreenId::FishColours, OpenFishColours},
    {ScreenId::TankDetails, OpenDetails},
    {ScreenId::WaterParameters, OpenWaterParameters},
    {ScreenId::Help, OpenHelp},
    {ScreenId::DressingPicker, OpenPickerOf<AssignRules::Dressings>},
    {ScreenId::GroundMaterialPicker, OpenPickerOf<AssignRules::GroundMaterials>},
    {ScreenId::WallBackgroundPicker, OpenPickerOf<AssignRules::WallBackgrounds>},
    {ScreenId::DecorationCoatingPicker, OpenPickerOf<AssignRules::DecorationCoatings>},
    {ScreenId::GroundCoatingPicker, OpenPickerOf<AssignRules::GroundCoatings>},
    {ScreenId::TankPicker, OpenTargetTanks},
    {ScreenId::RoomPicker, OpenPickerOf<AssignRules::Rooms>},
    {ScreenId::WallCoatingPicker, OpenWallCoatings},
    {ScreenId::TreatmentPicker, OpenPickerOf<AssignRules::Treatments>},
    {ScreenId::FilterMediumPicker, OpenPickerOf<AssignRules::FilterMedia>},
    {ScreenId::WaterRecipePicker, OpenPickerOf<AssignRules::WaterRecipes>},
    {ScreenId::WaterFilterPicker, OpenPickerOf<AssignRules::WaterFilters>},
    // From here on the game has stages, and no tank.
    {ScreenId::DiveSitePicker, OpenDiveSites<false>},
    {ScreenId::DiveSiteStorePicker, OpenDiveSites<true>},
    {ScreenId::StagePicker, OpenStages},
    {ScreenId::StageStatus, OpenStageStatus},
};
constexpr Sample<ScreenTest> Samples[] = {
    {ScreenId::MessageDialog, OpenMessage},
    {ScreenId::TaskProgress, OpenProgress<OperationKind::WithTip>},
    {ScreenId::PlainTaskProgress, OpenProgress<OperationKind::Plain>},
    {ScreenId::Notice, OpenNotice},
    {ScreenId::ColourPicker, OpenColours},
    {ScreenId::Busy, OpenBusy},
    {ScreenId::VideoClip, OpenVideo},
    {ScreenId::ImageNotice, OpenImageNotice},
    {ScreenId::TitleMenu, OpenTitle},
    {ScreenId::Home, OpenHome},
    {ScreenId::Options, OpenOptions},
    {ScreenId::WorkshopUpload, OpenUploadForm},
    {ScreenId::FileBrowser, OpenFiles},
    {ScreenId::ImageImport, OpenImageImport},
};

/// These can be open while the player chooses a language.
TEST_F(ScreenTest, TheLanguageChangesOnAllOpenScreens) {
    auto games = New<FakeGameStates>();
    games->stores = std::make_unique<SlotStores>(services);
    services.Register<IGameStateService>(games);
    for (auto open : {OpenTitle, OpenHome, OpenOptions}) {
        constexpr Language Japanese = 7;
        auto& languages = services.Resolve<ILanguageSettings>();
        languages.SetLanguage(DefaultLanguage);
        open(*this);
        WaitForPanels();
        const auto english = ShownTexts();
        languages.SetLanguage(Japanese);
        Run();
        const auto changed = ShownTexts();
        screens->CloseAll();
        WaitForPanels();
        open(*this);
        WaitForPanels();
        EXPECT_EQ(changed, ShownTexts());
        EXPECT_NE(changed, english);
        screens->CloseAll();
        WaitForPanels();
    }
}

TEST_F(ScreenTest, EveryScreenFitsASmallWindowAndALongLanguage) {
    auto games = New<FakeGameStates>();
    games->stores = std::make_unique<SlotStores>(services);
    services.Register<IGameStateService>(games);
    for (auto& row : GetScreenTable()) {
        if (std::ranges::count(TankSamples, row.screen, &Sample<ControllerTest>::screen) > 0) continue;
        auto sample = std::ranges::find(Samples, row.screen, &Sample<ScreenTest>::screen);
        ASSERT_NE(sample, std::end(Samples)) << "ScreenId " << int(row.screen) << " needs a sample in tests/ui/PrefabTests.cpp.";
        sample->open(*this);
        WaitForPanels();
        EXPECT_THAT(FindFaults(), IsEmpty()) << "screen " << int(row.screen);
        screens->CloseAll();
        WaitForPanels();
    }
}

TEST_F(ControllerTest, EveryScreenAboutATankFitsToo) {
    services.Register<IUiService>(New<FakeUiService>());
    for (auto& sample : TankSamples) {
        sample.open(*this);
        RunFor(1);
        ASSERT_EQ(screens->OpenScreenCount(), 1);
        EXPECT_THAT(FindFaults(), IsEmpty()) << "screen " << int(sample.screen);
        CloseAll();
    }
}

void BuildList(GameObject& object) {
    using enum ItemKind;
    auto list = SortedList<int>::AddTo(
        GlassPanel(object, {.width = Style::SidePanelWidth}, {.left = true, .top = true, .bottom = true}), {.rowHeight = 84},
        [](const Box& box) {
            return ListCell::AddTo(box, {.picture = {104, 68}, .hasDetails = true, .sign = Icon::Heart});
        },
        [](ListCell& cell, int) {
            cell.title->SetText("Catfish");
            cell.details->SetText("6 cm");
        });
    list->Follow(
        {.id = 6, .groups = {New<KindSet>(KindGroup::Fish, std::vector{Tetra, Barb, Livebearer, Rainbowfish, Catfish, OtherFish})}});
    list->list->SetItems({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12});
}

void BuildTiles(GameObject& object) {
    auto list = ListAdapter<int>::AddTo(
        GlassPanel(object, {.width = 500, .height = 500}), {.rowHeight = 130, .cellsPerRow = 3},
        [](const Box& box) {
            return ListCell::AddTo(box, {.picture = {96, 80}, .isTile = true});
        },
        [](ListCell& cell, int) { cell.title->SetText("Gravel"); });
    list->SetItems({1, 2, 3, 4, 5});
}

void BuildViews(GameObject& object) {
    auto panel = GlassPanel(object, {.width = 900});
    auto head = panel.Row();
    TabBar::AddTo(head, TabLook::Words)->SetTabs({{Plain("Water")}, {Plain("Filters")}, {Plain("Inhabitants")}});
    head.Space();
    TabBar::AddTo(head, TabLook::Segments)->SetTabs({{Plain("Values")}, {Plain("History")}});
    NeedleView::AddTo(panel, {324, 148});
    ValueKindGauge::AddTo(panel)->SetValue(QuantityKind::NitriteBacteria);
}

/// The pieces of which panels are made.
void BuildFields(GameObject& object) {
    auto panel = GlassPanel(object, {.width = Style::SidePanelWidth}, {.right = true, .top = true});
    for (auto parts : {ValueEditor::Parts{}, {.hasField = true, .hasApply = true, .hasLimits = true}}) {
        auto editor = ValueEditor::AddTo(panel, parts);
        editor->title->Show(Plain("Length (cm)"));
        for (auto& number : {editor->numberLabel, editor->minimumLabel, editor->maximumLabel})
            if (number) number->Show(Plain("14.0"));
        if (editor->field) editor->field->SetText("9.5");
        if (editor->applyButton) editor->applyButton->GetGameObject().SetActive(true);
    }
    NameFieldEditor::AddTo(panel, NameFieldKind::Tank)->field->SetText("Amazonas");
    LabeledInputView::AddTo(panel)->Bind({.label = Plain("Description"), .placeholder = Plain("Tell about your tank")});
    FlagToggleView::AddTo(panel)->label->Show(Plain("Front view"));
}

void BuildHintsAndOptions(GameObject& object) {
    using Control = decltype(ControlHint::control);
    auto panel = GlassPanel(object, {.width = 600}, {.left = true, .bottom = true});
    for (Control control : {Control(MouseSign::RightButton), Control(KeyHintAction::NextFish), Control(KeyHintAction::Feed),
                            Control(KeyGroup::FishDeletion), Control(KeyGroup::Shift), Control(KeyGroup::WalkMovement)})
        ControlHintRow::AddTo(panel)->SetHint(ControlHint{control, "Control.Pause"});
    auto choice = OptionChoice::AddTo(panel);
    choice->Show(ChoiceList<int>{
        .title = Plain("Music"), .values = {1}, .current = 1, .label = [](int, ServiceContainer&) { return Plain("In the front view"); }});
}

struct View {
    const char* name;
    void (*build)(GameObject& object);
};
/// What several screens show, with sample texts.
constexpr View Views[] = {{"a sorted list", BuildList},
                          {"tiles", BuildTiles},
                          {"tabs and gauges", BuildViews},
                          {"fields", BuildFields},
                          {"hints and options", BuildHintsAndOptions}};

TEST_F(ScreenTest, EveryViewFitsASmallWindowAndALongLanguage) {
    canvasObject->AddComponent<ContextBehaviour>()->SetContext(services);
    for (auto& view : Views) {
        Ref screen = &AddScreen();
        view.build(*screen);
        EXPECT_THAT(FindFaults(), IsEmpty()) << view.name;
        Object::Destroy(screen);
    }
}

TEST_F(PrefabTest, TheKitFitsASmallWindowAndALongLanguage) {
    BuildSample(AddScreen());
    EXPECT_THAT(FindFaults(), IsEmpty());
}

TEST_F(PrefabTest, AnOpenListStaysOnTheScreen) {
    BuildSample(AddScreen());
    auto choice = canvasObject->GetComponentInChildren<Dropdown>();
    choice->AddOptions(std::vector<std::string>(40, "An option that is longer than the field in which the chosen one stands"));
    choice->Show();
    for (auto [width, height] : {std::pair(1280, 720), std::pair(320, 240), std::pair(3000, 200), std::pair(1, 1)}) {
        graphics.ResizeScreen(width, height);
        Run(2);
        EXPECT_TRUE(Holds(AreaOf(*canvas), AreaOf(*choice->OpenList()->GetComponent<RectTransform>()))) << width << " by " << height;
    }
}

TEST_F(PrefabTest, FindsWhatIsWrong) {
    auto panel = GlassPanel(AddScreen(), {.width = 300, .height = 300});
    panel.Label(TextLook::Body);
    panel.Label(TextLook::Body, "This text is too long for one line.");
    auto row = panel.Row();
    for (auto text : {"Take", "all three", "at once"}) row.Action(text);
    auto loose = panel.Part("Loose", {.height = 50});
    loose.Add<Button>();
    for (auto text : {"One word", "on another"}) loose.Label(TextLook::Body, text, {.width = 200, .height = 30});
    EXPECT_THAT(FindFaults(), IsSupersetOf({HasSubstr("says nothing"), HasSubstr("long for one line.This text is” is cut off"),
                                            HasSubstr("“at onceat ” sticks out of Row"), HasSubstr("Loose has no target graphic"),
                                            HasSubstr("“One wordOne” lies on “on anotheron a”")}));
}
}
}
