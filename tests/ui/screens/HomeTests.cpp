#include "base/EnumName.h"
#include "state/stages/StatePart.h"
#include "support/GameScreensTest.h"
#include "ui/panels/OptionsRequest.h"
#include "ui/screens/home/HomeScreen.h"
#include "ui/screens/options/OptionPages.h"
#include "ui/screens/options/OptionsScreen.h"

using testing::ElementsAreArray;
using testing::IsEmpty;

namespace game {
namespace {

struct HomeTest : GameScreensTest {
    /// The captions of all that can be clicked below the object.
    static std::vector<std::string> CaptionsIn(const engine::GameObject& object) {
        std::vector<std::string> captions;
        for (auto& widget : object.GetComponentsInChildren<engine::Selectable>()) {
            auto labels = widget->GetGameObject().GetComponentsInChildren<TextLabel>();
            // a switch stands beside its caption
            if (labels.empty()) labels = {widget->GetTransform().Parent()->GetGameObject().GetComponentInChildren<TextLabel>()};
            captions.push_back(labels.back()->GetText());
        }
        return captions;
    }
    template <class Screen> Ref<Screen> Find() const { return ui->screens->Find<Screen>(); }
};

TEST_F(HomeTest, EachKindOfGameHasItsScreensAndOptions) {
    using Captions = std::vector<std::string>;
    struct Case {
        GameKind game;
        Captions home;
        Captions options;
    };
    const Case cases[] = {
        {GameKind::Simulation, {"Tanks", "Breeding", "Help", "Options"}, {"Begin again", "Report a problem", "About the game"}},
        {GameKind::Relaxed, {"Tanks", "Help", "Options"}, {"Nothing wears out", "Begin again", "Report a problem", "About the game"}},
        {GameKind::Staged, {"Stages", "Dive sites", "Help", "Options"}, {"Report a problem", "About the game"}},
    };
    for (auto& [kind, home, options] : cases) {
        SCOPED_TRACE(int(kind));
        Begin(kind);
        ui->OpenHome();
        Settle();
        EXPECT_THAT(CaptionsIn(*Find<HomeScreen>()->place), ElementsAreArray(home));
        Press("Options");
        EXPECT_TRUE(IsShown("All games"));
        if (!Find<OptionsScreen>()->pages->Selected()) Press("This game");
        EXPECT_THAT(CaptionsIn(*Find<OptionsScreen>()->place), ElementsAreArray(options)) << "the page is remembered";
        Press("About the game");
        EXPECT_EQ(TopScreen(), ScreenId::MessageDialog);
    }
}

TEST_F(HomeTest, EachButtonOpensItsScreenAndAChoiceClosesAll) {
    for (auto [caption, screen] :
         {std::pair("Tanks", ScreenId::TankChooser), {"Breeding", ScreenId::PairWorkshop}, {"Help", ScreenId::Help}}) {
        ui->OpenHome();
        Press(caption);
        EXPECT_EQ(TopScreen(), screen) << caption;
        ui->screens->CloseAll();
        Settle();
    }
    Begin(GameKind::Staged);
    ui->OpenHome();
    Press("Stages");
    Press("First dive");
    Press("Begin");
    EXPECT_THAT(ui->screens->OpenScreens(), IsEmpty());
}

TEST_F(HomeTest, ClosingItReturnsToTheGameAndQuittingSavesFirst) {
    ui->OpenHome();
    EXPECT_TRUE(ui->StepBack());
    EXPECT_THAT(ui->screens->OpenScreens(), IsEmpty());
    EXPECT_TRUE(ui->StepBack());
    EXPECT_EQ(TopScreen(), ScreenId::Home);
    auto quit = [this] {
        Settle();
        Click(Find<HomeScreen>()->quitButton->GetGameObject());
        Settle();
    };
    quit();
    Press("Stay");
    EXPECT_EQ(TopScreen(), ScreenId::Home);
    EXPECT_EQ(states->saves, 0);

    states->saved = Outcome::FromMessage("The disk is full.", 9);
    quit();
    Press("Quit");
    EXPECT_TRUE(IsShown("couldn’t be saved"));
    Press("OK");
    EXPECT_EQ(TopScreen(), ScreenId::Home);

    states->saved = {};
    quit();
    Press("Quit");
    EXPECT_EQ(states->saves, 2);
    EXPECT_EQ(TopScreen(), ScreenId::TitleMenu);
}

TEST_F(HomeTest, EveryOptionStandsOnAPage) {
    std::vector<OptionCode> shown;
    auto add = [&](std::span<const OptionGroup> groups) {
        for (auto& group : groups) shown.insert(shown.end(), group.options.begin(), group.options.end());
    };
    add(GeneralOptions());
    for (auto game : {GameKind::Simulation, GameKind::Relaxed, GameKind::Staged}) add(GameOptionsOf(game));
    for (int kind = 0; kind < EnumCount<OptionKind>; ++kind) {
        if (!services.Resolve<IOptionsService>().GetOption(OptionKind(kind))) continue;
        if (OptionKind(kind) == OptionKind::GameExtras) continue;   // only stored
        EXPECT_TRUE(std::ranges::count(shown, OptionCode(OptionKind(kind))))
            << EnumName(OptionKind(kind)) << " is on no page of ui/screens/options/OptionPages.cpp";
    }
    for (auto& code : shown) {
        if (auto kind = std::get_if<OptionKind>(&code))
            EXPECT_TRUE(services.Resolve<IOptionsService>().GetOption(*kind))
                << EnumName(*kind) << " has no entry in the constructor of OptionsService";
    }
}

TEST_F(HomeTest, EveryGroupOfOptionsFitsAndSetsWhatItShows) {
    ui->screens->Open(New<OptionsRequest>(services));
    Settle();
    EXPECT_FALSE(IsShown("All games")) << "no game runs behind the title";
    for (auto group : {"Sound", "Controls", "Units", "General", "Display", "Graphics"}) {
        Press(group);
        EXPECT_THAT(FindFaults(), IsEmpty()) << group;
        ui->screens->CloseAll();
        Settle();
        ui->screens->Open(New<OptionsRequest>(services));
    }
    Press("General");
    auto toggles = Find<OptionsScreen>()->place->GetComponentsInChildren<engine::Toggle>();
    ASSERT_FALSE(toggles.empty());
    Click(toggles.back()->GetGameObject());
    EXPECT_TRUE(services.Resolve<IOptionsService>().IsOn(OptionKind::ShowFrameRate));
    ui->screens->CloseAll();
    Settle();
    EXPECT_FALSE(services.Resolve<IContentOptions>().ComputerSuited().HasHandlers()) << "closed screens listen no longer";
}

}
}
