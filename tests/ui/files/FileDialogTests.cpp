#include "persistence/FullDisk.h"
#include "persistence/files/FileOps.h"
#include "persistence/streams/DataWriter.h"
#include "settings/player/PlayerSettings.h"
#include "steam/MemorySteam.h"
#include "steam/SteamService.h"
#include "support/ControllerTest.h"
#include "support/FakeAppServices.h"
#include "tank/storage/TankFiles.h"
#include "ui/controllers/TargetController.h"
#include "ui/files/FileBrowser.h"
#include "ui/files/FileDialogService.h"
#include "ui/files/PictureDialogs.h"

namespace game {
namespace {

namespace fs = std::filesystem;

struct FileDialogTest : ControllerTest {
    FileDialogTest() {
        services.Register<IAppServices>(New<FakeAppServices>(folder.path));
        fs::create_directories(pictures / "Old tanks");
    }

    /// Until all screens have appeared or disappeared, and the work behind them is done.
    void Wait() {
        for (int i = 0; i < 3; ++i) {
            RunFor(2 * Style::PanelTime);
            scheduler->RunAll();
        }
    }
    /// Clicks the file or folder in the browser.
    void Choose(std::string_view name) {
        Wait();
        for (auto& cell : canvasObject->GetComponentsInChildren<ListCell>())
            if (cell->title->GetText() == name) return Click(cell->GetGameObject());
        ADD_FAILURE() << "There is no file “" << name << "”.";
    }
    void Confirm(std::string_view caption) {
        Press(caption);
        Wait();
    }
    void Write(const fs::path& file) { ASSERT_TRUE(FileOps::WriteFile(file, Bytes{1}, FileOps::FileStatus)); }

    /// Appends the operation's result to the list.
    template <class Answer> static Ref<AsyncResult<Answer>> Collect(const Ref<AsyncResult<Answer>>& result, std::vector<Answer>& answers) {
        result->OnCompleted([&answers](const Answer& answer) { answers.push_back(answer); });
        return result;
    }

    const fs::path pictures = folder.path / "pictures";
    const Ref<FileDialogService> files = New<FileDialogService>(services);
};

TEST_F(FileDialogTest, ATankIsSavedAndLoadedWithThePointerAlone) {
    std::vector<SaveResult> saved;
    std::vector<LoadResult<Ref<ITank>>> loaded;
    tank->Name().SetText(TextFactory::FromPlainString("Reef: a/b"));
    for (auto name : {"Reef_ a_b", "Reef_ a_b 2"}) {
        Collect(files->SaveTankFile(tank), saved);
        if (saved.empty()) Choose("Old tanks");
        Confirm("Save");
        EXPECT_TRUE(fs::exists(pictures / "Old tanks" / name));
    }
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_EQ(saved[0].code, SaveStatus::Saved);

    Collect(files->LoadTankFile(game), loaded);
    Choose("Reef_ a_b 2");
    Confirm("Open");
    ASSERT_EQ(loaded.size(), 1u);
    ASSERT_EQ(loaded[0].code, LoadStatus::Loaded) << loaded[0].outcome.Message();
    EXPECT_EQ((*loaded[0].value)->GetFish().Items().Count(), tank->GetFish().Items().Count());
    EXPECT_EQ(game->GetTankSet().Items().Count(), 2);
    EXPECT_EQ((*loaded[0].value)->Name().GetText()->GetString(), "Reef: a/b 2") << "there is one of its name";
    EXPECT_TRUE(screens->OpenScreens().empty());
}

TEST_F(FileDialogTest, AFileThatIsNoGoodTankIsRefusedInASentence) {
    services.Register<FileDialogService>(files);
    auto tanks = Make<TankController>();
    DataWriter newer(services, StreamMode::CompressedEnciphered);
    newer.WriteVersion(SaveVersion + 1);
    EXPECT_EQ(SaveTankFile(*tank, pictures / "Cut").code, SaveStatus::Saved);
    fs::resize_file(pictures / "Cut", fs::file_size(pictures / "Cut") / 2);
    Write(pictures / "Letter");
    std::ofstream(pictures / "Nothing").flush();
    ASSERT_TRUE(FileOps::WriteFile(pictures / "Tomorrow", newer.Finish(), FileOps::FileStatus));

    constexpr auto NoTank = "There is no tank in this file";
    for (auto& [name, answer] :
         {std::pair("Letter", NoTank), {"Cut", NoTank}, {"Nothing", NoTank}, {"Tomorrow", "saved by a newer version"}}) {
        tanks->LoadFromFile(All, [](auto&) { ADD_FAILURE(); });
        Choose(name);
        Confirm("Open");
        EXPECT_TRUE(IsShown(answer)) << name;
        Confirm("OK");
    }
    EXPECT_EQ(game->GetTankSet().Items().Count(), 1);

    const FullDisk full(100);
    tank->Name().SetText(TextFactory::FromPlainString("Reef"));
    tanks->SaveToFile(All, tank);
    Wait();
    Confirm("Save");
    EXPECT_TRUE(IsShown("It couldn’t be saved. The disk is full."));
    EXPECT_FALSE(fs::exists(pictures / "Reef"));
}

TEST_F(FileDialogTest, ADoubleClickOrReturnOpensAFile) {
    for (auto name : {"a", "b", "c"}) Write(pictures / "Old tanks" / name);
    for (auto name : {"1", "2", "3", "4", "5", "6", "7", "8"}) Write(pictures / "Old tanks" / name / "Deepest");
    for (bool isDouble : {true, false}) {
        std::vector<fs::path> chosen;
        auto request = New<FileBrowserRequest>(services, FileTask::OpenFile, [&](auto& file) { chosen.push_back(file); });
        request->folder = pictures;
        screens->Open(request);
        Choose("Old tanks");
        // a folder gets a double click as well, and reading it may take a while
        world.RunFrame(1);
        for (auto held : {true, false}) input.FeedButton(engine::MouseButton::Left, held);
        Wait();
        EXPECT_TRUE(chosen.empty());
        EXPECT_FALSE(IsShown("Deepest"));
        Choose("b");
        if (isDouble)
            for (auto held : {true, false}) input.FeedButton(engine::MouseButton::Left, held);
        else Type(engine::KeyCode::Return);
        Wait();
        EXPECT_EQ(chosen, (std::vector{pictures / "Old tanks" / "b"}));
        EXPECT_TRUE(screens->OpenScreens().empty());
    }
}

TEST_F(FileDialogTest, EachOperationIsAnsweredOnceInWhateverWayItEnds) {
    const std::function<void()> ways[] = {
        [&] { Press("Cancel"); },
        [&] { screens->CloseTopmost(); },
        [&] { screens->CloseAll(); },
        [&] {
            Press("Save");
            screens->CloseAll();   // before the work has begun
        },
        [&] { engine::Object::Destroy(&screens->OpenScreens().back()->GetGameObject()); },
    };
    for (auto& end : ways) {
        std::vector<SaveResult> answers;
        Collect(files->SaveTankFile(tank), answers);
        Wait();
        end();
        Wait();
        ASSERT_EQ(answers.size(), 1u) << "way " << &end - ways;
        EXPECT_EQ(answers[0].code, SaveStatus::Cancelled) << "way " << &end - ways;
    }
    EXPECT_TRUE(fs::is_empty(pictures / "Old tanks"));

    std::vector<SaveResult> first;
    std::vector<LoadResult<Ref<ITank>>> second;
    Collect(files->SaveTankFile(tank), first);
    Collect(files->LoadTankFile(game), second);
    screens->CloseAll();
    EXPECT_EQ(first.size(), 1u);
    EXPECT_EQ(second.size(), 1u);

    screens->SetRoot({});
    expectedError = "has no canvas";
    std::vector<SaveResult> answers;
    Collect(files->SaveTankFile(tank), answers);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].outcome.Status(), ToStatus(FailureCode::FileDialog));
    EXPECT_EQ(Errors(), 1);
}

TEST_F(FileDialogTest, ANameIsRefusedOrAskedAbout) {
    Write(pictures / "Reef");
    std::vector<FileAnswer> answers;
    Collect(files->ExportFile({"Reef"}, Bytes{2}), answers);
    struct Case {
        std::string name;
        const char* answer;
    };
    const Case cases[] = {
        {"../Reef", "A file can’t have this name."},
        {"..", "A file can’t have this name."},
        {"con", "A file can’t have this name."},
        {std::string(300, 'a'), "A file can’t have this name."},
        {"Old tanks", "Something else"},
        {"REEF", "There is a file called “Reef” already."},
    };
    Wait();
    auto browser = screens->Find<FileBrowserScreen>();
    for (auto& refused : cases) {
        browser->nameField->SetText(refused.name);
        Press("Save");
        EXPECT_TRUE(IsShown(refused.answer)) << refused.name;
        screens->CloseTopmost();
        Wait();
    }
    EXPECT_TRUE(answers.empty());
    EXPECT_EQ(FileOps::ReadFile(pictures / "Reef", 2).Value(), Bytes{1});

    browser->nameField->SetText(" Reef ");
    Press("Save");
    Confirm("Yes");
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(FileOps::ReadFile(pictures / "Reef", 2).Value(), Bytes{2});
}

TEST_F(FileDialogTest, FilesAndFoldersThatAreGoneLeaveTheBrowserOpen) {
    Write(pictures / "Old tanks" / "Reef.PNG");
    Write(pictures / "Old tanks" / "Reef");
    Write(pictures / "\xFF\xC0 from an old disk.png");   // no UTF-8
    std::vector<FileAnswer> answers;
    Collect(files->ChoosePicture(), answers);
    Choose("Old tanks");
    Choose("Reef.PNG");
    EXPECT_EQ(screens->Find<FileBrowserScreen>()->list->ItemCount(), 1) << "the other file is no picture";
    fs::remove_all(pictures);
    Press("Open");
    EXPECT_TRUE(IsShown("This file is no longer there."));
    EXPECT_TRUE(answers.empty());
    Confirm("OK");
    Confirm("Cancel");
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].Value().status, ExportStatus::Cancelled);
}

TEST_F(FileDialogTest, ANewPictureIsSavedAmongOthersOfItsKind) {
    for (auto name : {"Old.PNG", "Old.jpg", "Old"}) Write(pictures / name);
    std::vector<FileAnswer> answers;
    Collect(files->ExportFile({"Reef", "png"}, Bytes{1}), answers);
    Wait();
    auto browser = screens->Find<FileBrowserScreen>();
    EXPECT_EQ(browser->list->ItemCount(), 2) << "the folder and one picture";
    browser->nameField->SetText("Old");
    Press("Save");
    EXPECT_TRUE(IsShown("There is a file called “Old.PNG” already."));
    Confirm("No");
    browser->nameField->SetText("New");
    Confirm("Save");
    EXPECT_TRUE(fs::exists(pictures / "New.png"));
}

TEST_F(FileDialogTest, APictureInAFolderReplacesNone) {
    for (auto name : {"Reef.png", "Reef 2.png", "Reef 3.png"}) {
        std::vector<FileAnswer> answers;
        Collect(files->ExportFile({"Reef", "png"}, Bytes{1}, ExportTarget::Pictures), answers);
        ASSERT_EQ(answers.size(), 1u);
        EXPECT_EQ(fs::path(answers[0].Value().path).filename(), name);
    }
    fs::remove_all(pictures / "Aquarium");
    Write(pictures / "Aquarium");   // no folder any more
    std::vector<FileAnswer> answers;
    Collect(files->ExportFile({"Reef", "png"}, Bytes{1}, ExportTarget::Pictures), answers);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].GetOutcome().Status(), ToStatus(FailureCode::Export));
    EXPECT_EQ(Errors(), 1);
}

TEST_F(FileDialogTest, PicturesGoWhereThePlayerWantsThem) {
    MemoryWorkshop workshop{folder.path / "workshop"};
    auto client = New<MemorySteam>(workshop, 1);
    auto manager = New<engine::GameObject>()->AddComponent<SteamManager>(client);
    auto steam = New<SteamService>(services, manager, SteamAppId(77));
    services.Register<SteamService>(steam);
    services.Register<FileDialogService>(files);
    services.Register<IPlayerSettings>(New<PlayerSettings>(services));
    auto states = New<FakeGameStates>();
    services.Register<IGameStateService>(states);
    auto pictureDialogs = New<PictureDialogs>(services, *dialogs, *modes);
    auto save = [&] {
        pictureDialogs->Save(All);
        Wait();
    };
    save();
    EXPECT_TRUE(IsShown("There is nothing to take a picture of."));
    CloseAll();

    states->game = game;
    game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Silent);
    save();
    Confirm("Save");
    EXPECT_TRUE(fs::exists(pictures / "My aquarium.png"));

    std::vector<bool> chosen;
    for (auto button : {"Cancel", "Use this folder"}) {
        pictureDialogs->ChooseFolder(All, [&](bool isChosen) { chosen.push_back(isChosen); });
        Confirm(button);
    }
    EXPECT_EQ(chosen, (std::vector{false, true}));
    steam->Screenshots().IsEnabled().Set(true);
    save();
    EXPECT_TRUE(fs::exists(pictures / "My aquarium 2.png"));
    EXPECT_EQ(game->GetTally().Values()[TallyCounter::GamesShared], 0);
    for (unsigned handle = 1; handle < 9; ++handle) client->screenshotReady.Raise(ScreenshotHandle(handle), SteamResult::Ok);
    Wait();
    EXPECT_EQ(game->GetTally().Values()[TallyCounter::GamesShared], 1);
    states->game = nullptr;
}

TEST_F(FileDialogTest, FoldersComeFirstAndHiddenFilesNever) {
    for (auto name : {"b.png", "A.jpg", ".hidden.png", "c.txt"}) Write(pictures / name);
    fs::create_directory(pictures / "Zoo");
    fs::create_symlink("nowhere", pictures / "broken.png");
    const std::string_view extensions[] = {".png", ".jpg"};
    const std::vector<FolderEntry> expected = {{"Old tanks", true}, {"Zoo", true}, {"A.jpg"}, {"b.png"}};
    EXPECT_EQ(FolderListing::Read(pictures, extensions).Value(), expected);
    EXPECT_FALSE(FolderListing::Read(pictures / "b.png"));
    EXPECT_EQ(FolderListing::NearestFolder(pictures / "gone" / "too"), pictures);
}

}
}
