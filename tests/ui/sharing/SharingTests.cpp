#include "state/collections/WorkshopTanks.h"
#include "steam/MemorySteam.h"
#include "steam/SteamService.h"
#include "support/GameScreensTest.h"
#include "ui/controllers/TargetController.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/dialogs/TaskProgressScreen.h"
#include "ui/picking/PickerRequest.h"
#include "ui/screens/sharing/WorkshopUploadScreen.h"
#include "ui/screens/tanks/TankChooserScreen.h"
#include "ui/sharing/TankSharing.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace game {
namespace {

struct SharingTest : GameScreensTest {
    SharingTest() { LogIn(1); }
    ~SharingTest() override { engine::Object::DestroyImmediate(manager); }

    /// Another player begins a game, with one tank.
    void LogIn(SteamId user) {
        if (manager) engine::Object::DestroyImmediate(manager);
        client = New<MemorySteam>(workshop, user);
        manager = New<engine::GameObject>()->AddComponent<SteamManager>(client);
        steam = New<SteamService>(services, manager, AppId);
        services.Register<ISteamService, SteamService>(steam);
        Begin(GameKind::Simulation);
        game->GetWorkshopTanks().Start();
        manager->SetEnabled(false);   // answers come with `Deliver`
    }

    /// Runs frames until Steam's callbacks have run and no screen is opening or closing.
    void Deliver() {
        for (int round = 0; round < 4; ++round) {
            Settle();
            manager->Update();
        }
        Settle();
    }
    /// Fills the open form, and submits it with two quick clicks.
    void Submit() {
        auto form = ui->screens->Find<WorkshopUploadScreen>();
        form->title->SetText("Reef");
        form->description->SetText("Calm water");
        Click(form->copies->toggle->GetGameObject());
        for (int click = 0; click < 2; ++click) Click(form->submitButton->GetGameObject());
    }
    void Share() {
        ui->sharing->ShareTank(All, tank, [this] { ++answers; });
        Settle();
    }
    std::vector<std::string> Messages() const {
        std::vector<std::string> messages;
        for (auto& screen : ui->screens->OpenScreens())
            if (auto dialog = As<MessageDialogScreen>(screen)) messages.push_back(dialog->messageLabel->GetText());
        return messages;
    }

    static constexpr SteamAppId AppId = 77;
    MemoryWorkshop workshop{folder.path / "workshop"};
    Ref<MemorySteam> client;
    Ref<SteamManager> manager;
    Ref<SteamService> steam;
    int answers = 0;
};

TEST_F(SharingTest, AnotherPlayerFindsTheTankInTheChooserUntilTheyWithdrawIt) {
    tank->Name().TrySetText(New<PlainText>("Lagoon"));
    Share();
    EXPECT_EQ(ui->screens->Find<WorkshopUploadScreen>()->title->GetText(), tank->Name().GetText()->GetString());
    Press("Share");
    EXPECT_THAT(Messages(), ElementsAre("Please give your tank a title and a description."));
    Press("OK");
    Submit();
    Deliver();
    ASSERT_EQ(workshop.items.size(), 1u);
    EXPECT_THAT(Messages(), ElementsAre(testing::HasSubstr("on the Workshop")));
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(steam->IsMyItem(*tank));

    LogIn(2);
    client->subscribed[workshop.items.begin()->first] = ItemStateBits::Installed;
    ui->tanks->Choose();
    Press("Workshop tanks");
    EXPECT_FALSE(IsShown("Lagoon"));
    Press("Look for new tanks");
    Deliver();
    Press("Lagoon");
    auto entry = game->GetWorkshopTanks().Entries().ToArray().at(0);
    EXPECT_EQ(entry.item.title, "Reef");
    EXPECT_EQ(entry.item.description, "Calm water");
    EXPECT_EQ(entry.tank->GetOrigin(), TankOrigin::SharedCopyable);
    Press("Unsubscribe");
    Deliver();
    EXPECT_FALSE(IsShown("Lagoon"));
    EXPECT_THAT(client->subscribed, IsEmpty());
}

TEST_F(SharingTest, TheTankChooserSharesTheTankThatItShows) {
    Begin(GameKind::Relaxed);
    ui->tanks->Choose();
    Press("Share");
    Submit();
    Deliver();
    EXPECT_EQ(workshop.items.size(), 1u);
    EXPECT_TRUE(ui->screens->Find<TankChooserScreen>());
}

TEST_F(SharingTest, ASharedTankIsUpdatedReplacedAndWithdrawn) {
    Share();
    Submit();
    Deliver();
    ui->screens->CloseAll();
    auto item = workshop.items.begin()->first;

    ui->sharing->UpdateSharedTank(All, tank);
    Settle();
    auto form = ui->screens->Find<WorkshopUploadScreen>();
    EXPECT_EQ(form->description->GetText(), "Calm water");
    EXPECT_TRUE(form->allowsCopies.Value());
    form->changeNote->SetText("New plants");
    Press("Share");
    Deliver();
    EXPECT_EQ(workshop.items.at(item).changeNote, "New plants");
    ui->screens->CloseAll();

    // who subscribes to an item of their own can choose it when they share the next tank
    client->subscribed[item] = ItemStateBits::Installed;
    steam->Refresh({});
    Deliver();
    Share();
    Press("Update");
    auto& picker = dynamic_cast<PickerRequest<ITank>&>(ui->screens->OpenScreens().back()->GetRequest());
    ASSERT_EQ(picker.list().size(), 1u);
    auto downloaded = picker.list()[0];
    picker.Answer(downloaded);
    Settle();
    EXPECT_EQ(ui->screens->Find<WorkshopUploadScreen>()->title->GetText(), "Reef");
    ui->screens->CloseAll();
    Settle();

    ui->sharing->ShareTank(All, downloaded);
    ui->sharing->WithdrawSharedTank(All, tank);
    Settle();
    EXPECT_THAT(Messages(), ElementsAre("Tanks from the Workshop can’t be shared again.", "That didn’t work. Please try again."));
    ui->screens->CloseAll();
    ui->sharing->WithdrawSharedTank(All, downloaded);
    Deliver();
    EXPECT_THAT(client->subscribed, IsEmpty());
    EXPECT_THAT(ui->screens->OpenScreens(), IsEmpty());
}

TEST_F(SharingTest, EachFailureIsToldOnceAndNoneLeavesTheProgressScreenOpen) {
    struct Case {
        const char* name;
        void (*before)(SharingTest& test);   ///< the form is submitted
        void (*during)(SharingTest& test);   ///< the upload, before Steam answers
        std::size_t messages;
        std::size_t items;
    };
    using Test = SharingTest;
    constexpr auto nothing = [](Test&) {};
    constexpr auto cancel = [](Test& test) { test.Press("Cancel"); };
    constexpr auto sell = [](Test& test) { test.game->GetTankSet().Sell(test.tank, RecordScope::All); };
    const Case cases[] = {
        {"refused", [](Test& test) { test.client->refusedCall = "CreateItem"; }, nothing, 1, 0},
        {"failed", [](Test& test) { test.client->failedCall = "SubmitItemUpdate"; }, nothing, 1, 0},
        {"never created", [](Test& test) { test.client->unansweredCall = "CreateItem"; }, cancel, 0, 0},
        {"never uploaded", [](Test& test) { test.client->unansweredCall = "SubmitItemUpdate"; },
         [](Test& test) {
             test.manager->Update();
             test.Press("Cancel");
         },
         0, 0},
        {"answered after leaving", nothing, cancel, 0, 0},
        {"created twice", [](Test& test) { test.client->twiceAnsweredCall = "CreateItem"; }, nothing, 1, 1},
        {"uploaded twice", [](Test& test) { test.client->twiceAnsweredCall = "SubmitItemUpdate"; }, nothing, 1, 1},
        {"sold before", sell, nothing, 0, 0},
        {"sold meanwhile", nothing, sell, 1, 1},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.name);
        Begin(GameKind::Simulation);
        Share();
        each.before(*this);
        Submit();
        Settle();
        each.during(*this);
        Deliver();
        EXPECT_EQ(Messages().size(), each.messages);
        EXPECT_FALSE(ui->screens->Find<TaskProgressScreen>());
        EXPECT_EQ(workshop.items.size(), each.items);
        EXPECT_EQ(steam->IsMyItem(*tank), each.items > 0 && game->HoldsTank(*tank));
        client->refusedCall = client->failedCall = client->unansweredCall = client->twiceAnsweredCall = {};
        workshop.items.clear();
        steam->ForgetMyItem(*tank);
        ui->screens->CloseAll();
        Settle();
    }
    EXPECT_EQ(Errors(), 0);
}

TEST_F(SharingTest, WithoutSteamNothingOpens) {
    manager->OnDestroy();
    Share();
    ui->sharing->UpdateSharedTank(All, tank);
    ui->sharing->WithdrawSharedTank(All, tank);
    Settle();
    EXPECT_EQ(Messages(), std::vector<std::string>(3, "Steam isn’t available in this version of the game."));
    manager->Awake();
    ui->screens->CloseAll();
    ui->sharing->UpdateSharedTank(All, tank);
    Settle();
    EXPECT_THAT(Messages(), ElementsAre("You haven’t shared this tank on the Workshop."));
}

}
}
