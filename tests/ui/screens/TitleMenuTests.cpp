#include "content/BuiltInControls.h"
#include "persistence/files/SlotPaths.h"
#include "state/storage/GameBytes.h"
#include "support/GameRun.h"
#include "support/PrefabTest.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/UiManager.h"
#include "ui/screens/PanelTable.h"
#include "ui/screens/ScreenTable.h"
#include "ui/screens/tanks/TankSizeScreen.h"
#include "ui/screens/title/TitleMenuScreen.h"
#include "ui/service/UiService.h"
#include <fstream>

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace game {
namespace {

/// The title menu over real saved games.
struct TitleMenuTest : PrefabTest {
    TitleMenuTest() {
        run->services.Register<UiManager>(screens);
        run->services.Register<PanelTracker>(New<PanelTracker>(run->services));
        run->services.Register<IGameControls>(New<BuiltInControls>(run->services));
        screens->SetRoot(canvasObject);
    }
    void TearDown() override {
        Object::Destroy(canvasObject);   // before its services
        Run();
    }

    void Put(SaveSlot slot, const std::string& game) {
        DataWriter writer(run->services, StreamMode::CompressedEnciphered);
        for (char byte : game) writer.WriteByte(std::uint8_t(byte));
        WriteFile(slot, writer.Finish());
    }
    void WriteFile(SaveSlot slot, const Bytes& file) { FileOps::WriteFile(FileOf(slot), file, 0).ThrowIfFailed(); }
    std::filesystem::path FileOf(SaveSlot slot) const { return SlotPath(slot).GetFilePath(run->services, {"Game"}); }
    void FillSlots() {
        for (auto slot : AllSaveSlots) Put(slot, GameBytes::Game(16));
    }

    void Open(TitleOpening opening = TitleOpening::AtStart) {
        title = screens->OpenAs<TitleMenuScreen>(New<TitleMenuRequest>(run->services, opening));
        Wait();
    }
    void Wait() { RunFor(0.5f); }
    void Press(const Ref<Button>& button) {
        Click(button->GetGameObject());
        Wait();
    }
    /// Clicks the visible button with this caption, the topmost if there are several.
    void Press(std::string_view caption) {
        auto buttons = canvasObject->GetComponentsInChildren<TextButton>();
        std::ranges::reverse(buttons);
        for (auto& button : buttons)
            if (button->label->GetText() == caption) return Press(button);
        ADD_FAILURE() << "There is no button “" << caption << "”.";
    }
    /// Until the menu has begun or loaded a game.
    void Leave() {
        run->scheduler->RunAll();
        Wait();
    }
    SaveSlotRow& Row(int slot) { return *title->savedGamesPanel->rows[std::size_t(slot)]; }
    std::string NameOf(int slot) {
        return run->services.Resolve<IPlayerSettings>().GetNamedItem(SaveSlot(slot)).Name().GetText()->GetString();
    }

    std::optional<GameRun> run{std::in_place, folder.path};
    Ref<UiManager> screens = New<UiManager>(run->services, GetScreenTable());
    Ref<TitleMenuScreen> title;
};

TEST_F(TitleMenuTest, ANewPlayerNamesAGameAndFindsItAgain) {
    Open();
    EXPECT_FALSE(title->continueButton->IsInteractable() || title->savedGamesButton->IsInteractable());
    Press(title->beginButton);
    EXPECT_THAT(title->newGamePanel->summaryLabel->GetText(), HasSubstr("simulation"));
    Press(title->newGamePanel->kinds[1].button);
    Click(title->newGamePanel->nameEditor->field->GetGameObject());
    Type(KeyCode::A, {KeyCode::LeftControl});
    Type("حوض السمك");
    Press(title->newGamePanel->startButton);
    EXPECT_TRUE(title->waitOverlay->IsActiveSelf());
    Press(title->newGamePanel->startButton);   // covered
    Leave();
    EXPECT_THAT(screens->OpenScreens(), IsEmpty());
    ASSERT_TRUE(run->game);
    EXPECT_EQ(std::tuple(run->game->Kind(), run->game->Slot()), std::tuple(GameKind::Relaxed, SaveSlot::Main));
    EXPECT_EQ(NameOf(0), "حوض السمك");

    const auto first = run->game;
    run->Save();
    Open(TitleOpening::FromGame);
    Press(title->newGameButton);
    Press(title->newGamePanel->startButton);
    Leave();
    EXPECT_EQ(run->game->Slot(), SaveSlot{1});
    run->Save();
    Open(TitleOpening::FromGame);
    Press(title->savedGamesButton);
    Press(Row(0).button);
    Press(Row(0).playButton);
    Leave();
    EXPECT_EQ(run->game->GetIdentifiedRecord().GetIdentity(), first->GetIdentifiedRecord().GetIdentity());
}

TEST_F(TitleMenuTest, TheTankIsCoveredWhileAnyScreenCoversIt) {
    auto below = screens->Open(New<MessageDialogRequest>(run->services));
    for (bool isCoveredBefore : {true, false}) {
        below->coversTank = isCoveredBefore;
        Open(TitleOpening::FromGame);
        EXPECT_TRUE(screens->IsTankCovered().Value());
        Press(title->continueButton);
        Leave();
        EXPECT_EQ(screens->IsTankCovered().Value(), isCoveredBefore);
    }
    below->coversTank = true;
    Open(TitleOpening::FromGame);
    below->Dismiss();
    EXPECT_TRUE(screens->IsTankCovered().Value());
    title->Dismiss();
    EXPECT_FALSE(screens->IsTankCovered().Value());
}

/// What a slot holds, and what its row then offers once it was clicked.
struct SlotCase {
    const char* name;
    void (*put)(TitleMenuTest& test, SaveSlot slot);
    bool isShown, canPlay, canCopy, canDelete;
    const char* note;
};
const SlotCase SlotCases[] = {
    {"empty", [](TitleMenuTest&, SaveSlot) {}, false, false, false, false, ""},
    {"current", [](TitleMenuTest& test, SaveSlot slot) { test.Put(slot, GameBytes::Game(16)); }, true, true, true, true, ""},
    {"older", [](TitleMenuTest& test, SaveSlot slot) { test.Put(slot, GameBytes::Game(3)); }, true, true, true, true, "older version"},
    {"unreadable", [](TitleMenuTest& test, SaveSlot slot) { test.WriteFile(slot, GameBytes::ToBytes("garbage")); }, true, false, false,
     true, "can’t be read"},
    {"newer", [](TitleMenuTest& test, SaveSlot slot) { test.Put(slot, GameBytes::Version(17)); }, true, false, false, true,
     "newer version"},
    {"failed", [](TitleMenuTest& test, SaveSlot slot) { create_directories(test.FileOf(slot)); }, true, false, false, true,
     "can’t be read"},
};

TEST_F(TitleMenuTest, ARowOffersWhatItsSlotAllows) {
    for (std::size_t slot = 0; slot < std::size(SlotCases); ++slot) SlotCases[slot].put(*this, SaveSlot(slot));
    Open();
    Press(title->savedGamesButton);
    for (int slot = 0; auto& expected : SlotCases) {
        auto& row = Row(slot++);
        EXPECT_EQ(row.GetGameObject().IsActiveInHierarchy(), expected.isShown) << expected.name;
        if (!expected.isShown) continue;
        Press(row.button);
        auto isOffered = [](const Ref<Button>& button) {
            return button->GetGameObject().IsActiveInHierarchy() && button->IsInteractable();
        };
        EXPECT_EQ(isOffered(row.playButton), expected.canPlay) << expected.name;
        EXPECT_EQ(isOffered(row.copyButton), expected.canCopy) << expected.name;
        EXPECT_EQ(isOffered(row.deleteButton) != isOffered(row.deleteProblemButton), expected.canDelete) << expected.name;
        EXPECT_EQ(row.noteLabel->GetGameObject().IsActiveInHierarchy(), *expected.note != 0) << expected.name;
        if (*expected.note) EXPECT_THAT(row.noteLabel->GetText(), HasSubstr(expected.note));
    }
}

TEST_F(TitleMenuTest, TenFullSlotsOfferNoRoomAndDeletingAsksTwice) {
    FillSlots();
    Open();
    EXPECT_FALSE(title->newGameButton->IsInteractable());
    Press(title->savedGamesButton);
    EXPECT_FALSE(Row(0).copyButton->IsInteractable());
    Press(Row(1).button);
    Press(Row(1).deleteButton);
    Press("Yes");
    EXPECT_TRUE(exists(FileOf(SaveSlot{1})));
    Press("Yes");
    EXPECT_FALSE(exists(FileOf(SaveSlot{1})) || Row(1).GetGameObject().IsActiveSelf());

    EXPECT_TRUE(Row(0).IsChosen());
    Press(Row(0).copyButton);
    EXPECT_TRUE(exists(FileOf(SaveSlot{1})));
    EXPECT_EQ(NameOf(1), NameOf(0) + " (copy)");
}

TEST_F(TitleMenuTest, AnOnlyGameCanBeCopiedAndDeleted) {
    Put(SaveSlot{0}, GameBytes::Game(16));
    Open();
    Press(title->savedGamesButton);
    Press(Row(0).copyButton);
    EXPECT_TRUE(exists(FileOf(SaveSlot{1})));
    for (int slot : {0, 1}) {
        EXPECT_TRUE(Row(slot).IsChosen());
        Press(Row(slot).deleteButton);
        Press("Yes");
        Press("Yes");
        EXPECT_FALSE(exists(FileOf(SaveSlot(slot))));
    }
    EXPECT_TRUE(title->menu->IsActiveSelf()) << "there is nothing left to choose from";
    EXPECT_FALSE(title->savedGamesButton->IsInteractable());
}

TEST_F(TitleMenuTest, ATypedNameReplacesTheProposedOneAndReturnBegins) {
    Open();
    Press(title->beginButton);
    Press(title->newGamePanel->kinds[1].button);
    Click(title->newGamePanel->nameEditor->field->GetGameObject());
    Type("Living room");
    Type(KeyCode::Return);
    Leave();
    ASSERT_TRUE(run->game);
    EXPECT_EQ(run->game->Kind(), GameKind::Relaxed);
    EXPECT_EQ(NameOf(0), "Living room");
}

TEST_F(TitleMenuTest, AGameThatVanishesWhileTheMenuIsOpenIsNotReplacedByANewOne) {
    for (int slot : {0, 1, 2}) Put(SaveSlot(slot), GameBytes::Game(16));
    Open();
    Press(title->savedGamesButton);
    Press(Row(1).button);
    std::filesystem::remove(FileOf(SaveSlot{1}));
    Press(Row(1).playButton);
    EXPECT_THAT(run->ui->messages, Contains(HasSubstr("couldn’t be loaded")));
    EXPECT_FALSE(Row(1).GetGameObject().IsActiveSelf() || run->games->CurrentGameState());
}

TEST_F(TitleMenuTest, TheRunningGameIsKeptUntilItIsSaved) {
    Put(SaveSlot{1}, GameBytes::Game(16));
    run->Begin(GameKind::Simulation);
    const auto running = run->game;
    run->Save();
    Open(TitleOpening::FromGame);
    Press(title->savedGamesButton);
    EXPECT_FALSE(Row(0).deleteButton->IsInteractable());

    std::filesystem::remove_all(folder.path / "data");
    std::ofstream(folder.path / "data") << "no folder";   // nothing can be saved
    Press(Row(1).button);
    Press(Row(1).playButton);
    Leave();
    EXPECT_THAT(run->ui->messages, Contains(HasSubstr("couldn’t be saved")));
    EXPECT_EQ(run->game, running);
    screens->CloseTopmost();
    title->quitButton->onClick.Raise();
    Wait();
    EXPECT_FALSE(screens->OpenScreens().back() == title) << "it asks whether to quit all the same";
}

/// The title menu, and all that follows it.
struct NewPlayerTest : TitleMenuTest {
    NewPlayerTest() {
        screens = ui->screens;
        ui->Start(canvasObject);
        panels = TankPanels::AddTo(*canvasObject, run->services, GetPanelTable());
    }
    void Name(const NameFieldEditor& editor, std::string_view name) {
        Click(editor.field->GetGameObject());
        Type(KeyCode::A, {KeyCode::LeftControl});
        Type(name);
    }
    Ref<ITank> ShownTank() const { return run->game->GetTarget().GetTank(); }

    bool HasPanels() const {
        for (std::size_t row = 0; row < GetPanelTable().size(); ++row)
            if (panels->FindOpen(row)) return true;
        return false;
    }

    Ref<UiService> ui = UiService::Register(run->services, GetScreenTable());
    Ref<TankPanels> panels;
};

TEST_F(NewPlayerTest, BeginsAGameSetsUpATankAndFindsItAgain) {
    Open();
    Press("New game");
    Name(*title->newGamePanel->nameEditor, "Living room");
    Press("Start");
    Leave();
    EXPECT_EQ(NameOf(0), "Living room");

    Press("Tanks");
    Press("Set up a new tank");
    auto setup = screens->Find<TankSizeScreen>();
    ASSERT_TRUE(setup);
    Name(*setup->name, "Reef");
    Click(setup->width->slider->GetGameObject());
    const auto length = setup->Tank().record.ShapeValue().Value().AsBox()->length;
    Press("Set up this tank");
    Leave();
    EXPECT_THAT(screens->OpenScreens(), IsEmpty());
    const auto tank = ShownTank();
    EXPECT_EQ(tank->Name().GetText()->GetString(), "Reef");
    EXPECT_EQ(tank->GetShape().AsBox()->length, length);

    ui->OpenHome();
    Wait();
    EXPECT_TRUE(HasPanels());
    Press("Quit");
    Press("Quit");
    EXPECT_FALSE(HasPanels()) << "they would stand over the showcase";
    Press("Continue");
    Leave();
    EXPECT_TRUE(HasPanels());
    EXPECT_EQ(ShownTank(), tank);

    Open();   // the next day
    Press("Continue");
    Leave();
    EXPECT_NE(ShownTank(), tank);
    EXPECT_EQ(ShownTank()->GetIdentity(), tank->GetIdentity());
    Press("Choose");
    EXPECT_THAT(screens->OpenScreens(), IsEmpty());
}

TEST_F(TitleMenuTest, EveryPageFitsASmallWindowAndALongLanguage) {
    FillSlots();
    std::filesystem::remove(FileOf(SaveSlot{2}));
    Put(SaveSlot{3}, GameBytes::Game(3));
    WriteFile(SaveSlot{4}, GameBytes::ToBytes("garbage"));
    for (auto page : {TitleMenuScreen::Page::Menu, TitleMenuScreen::Page::SavedGames, TitleMenuScreen::Page::NewGame}) {
        Open();
        title->SetPage(page);
        Wait();
        EXPECT_THAT(FindFaults(), IsEmpty()) << int(page);
        title->Close();
        Wait();
    }
}

}
}
