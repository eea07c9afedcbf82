/*
 * Tests the options from their stored pages to their effects on the app, the interface, the screen
 * and a starting game. Most tests drive a SettingsRun, whose app, interface and error sink record
 * what the options did to them. Row and Page build stored pages by hand, so that saving and
 * loading are each checked against bytes and not just against each other. Screen changes take
 * effect in a frame, so those tests run one before they look at the size.
 */
#include "engine/view/Screen.h"
#include "engine/view/ScreenSystem.h"
#include "support/GameFixture.h"
#include "support/SceneTest.h"
#include "support/SettingsRun.h"
#include "support/StoredBytes.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using enum OptionKind;

namespace {

// Each test gets its own run, kept in the folder of the scene fixture.
struct Options : SceneTest {
    SettingsRun run{folder.path};
};

/// Returns an option as pages store it. A name that ends in '+' or '-' gets the block of a switch that is on or off.
std::string Row(std::string_view name) {
    // The sign is cut off the name below by subtracting this bool, which counts as 1 when there is
    // a sign.
    auto hasValue = name.ends_with('+') || name.ends_with('-');
    auto text = "Option:" + std::string(name.substr(0, name.size() - hasValue));
    // The length goes in front as a single byte: "ShowControls-" gives 19, then
    // "Option:ShowControls".
    auto row = char(text.size()) + text;
    // The block is its length, 1, in four bytes with the low byte first, and then the switch
    // itself as 0 or 1.
    if (hasValue) row.append({1, 0, 0, 0, char(name.ends_with('+'))});
    return row;
}
Bytes Page(std::initializer_list<std::string_view> names) {
    // The number of names takes four bytes after the first one. Only its low byte is filled, so a
    // page can list at most 255 names.
    Bytes page{0, std::uint8_t(names.size()), 0, 0, 0};
    for (auto name : names) std::ranges::copy(Row(name), std::back_inserter(page));
    return page;
}

TEST_F(Options, APageNamesEveryOptionAndHoldsOnlyItsOwnValues) {
    run.Switch(NothingAges, true);
    run.Switch(ShowControls, false);
    run.Switch(StartWatching, true);
    constexpr auto Game = OptionPage::Game, Player = OptionPage::Player;
    const std::pair<std::string_view, OptionPage> values[] = {
        {"GameExtras-", Game},     {"ModeExtras+", Game},        {"PlayerExtras-", Player}, {"HideWhenIdle+", Player},
        {"ShowControls-", Player}, {"RunInBackground-", Player}, {"StartWatching+", Player}};
    // Both pages must name all the options, but a switch has its block only in the page that owns
    // it. A row without a block is the beginning of the row with one, so the bare search succeeds
    // on both pages, while the search for the full row tells them apart.
    for (auto page : {Game, Player}) {
        const auto bytes = run.options->Save(page);
        const std::string stored(bytes.begin(), bytes.end());
        for (auto name :
             {"Language", "VolumeUnit", "LengthUnit", "TemperatureUnit", "CarbonateHardnessUnit", "GeneralHardnessUnit", "SalinityUnit",
              "ConcentrationUnit", "LightUnit", "Resolution", "EndGame", "About", "SupportReport", "FullScreen", "SuitComputer"})
            EXPECT_THAT(stored, HasSubstr(Row(name)));
        for (auto& [name, owner] : values) {
            EXPECT_THAT(stored, HasSubstr(Row(name.substr(0, name.size() - 1))));
            EXPECT_EQ(stored.find(Row(name)) != stored.npos, owner == page) << name;
        }
    }
}

TEST_F(Options, LoadedSwitchesReachTheirReaders) {
    // A name without a block leaves its option alone: the second page lists RunInBackground bare,
    // and the switch stays on as the first page set it. The name "Unheard" is passed over without
    // a report.
    run.options->Load(Page({"Unheard", "HideWhenIdle-", "RunInBackground+", "ModeExtras"}), OptionPage::Player);
    run.options->Load(Page({"RunInBackground", "ModeExtras+"}), OptionPage::Game);
    EXPECT_TRUE(run.ui->KeepsButtonsWhenIdle().Value());
    EXPECT_FALSE(run.ui->HidesControlHints().Value());
    EXPECT_TRUE(run.app->runsInBackground);
    EXPECT_TRUE(run.options->IsAgeingOff());
    EXPECT_EQ(run.errors->reports, 0);
}

TEST_F(Options, APageThatIsEmptyIncompleteOrDamagedResetsThatPageAlone) {
    auto cut = Page({"PlayerExtras+", "RunInBackground+"});
    // Drops the last byte, so the final block still claims a length of 1 with nothing behind it.
    cut.pop_back();
    const std::pair<Bytes, int> cases[] = {{{}, 0}, {Page({"StartWatching-"}), 0}, {cut, 1}};
    for (auto& [page, reports] : cases) {
        // All three are turned on again for each case, so that a reset can be seen. GameExtras
        // belongs to the other page and has to survive.
        for (auto kind : {ShowFrameRate, RunInBackground, GameExtras}) run.Switch(kind, true);
        run.errors->reports = 0;
        run.options->Load(page, OptionPage::Player);
        EXPECT_FALSE(run.options->IsOn(ShowFrameRate));
        EXPECT_FALSE(run.app->runsInBackground);
        EXPECT_TRUE(run.options->IsOn(GameExtras));
        EXPECT_EQ(run.errors->reports, reports);
    }
}

TEST_F(Options, EachKindOfGameListsItsOwn) {
    auto listed = [&](std::optional<GameKind> game) {
        std::vector<OptionKind> kinds;
        // The result follows the order of this list, not the order in which the options are shown.
        for (auto kind : {StartWatching, GameExtras, NothingAges, EndGame})
            if (std::ranges::count(run.options->GetOptions(game), run.options->GetOption(kind))) kinds.push_back(kind);
        return kinds;
    };
    // Without a game there is nothing to end. GameExtras is missing from all four results,
    // although the Game page stores it.
    EXPECT_THAT(listed(std::nullopt), ElementsAre(StartWatching));
    EXPECT_THAT(listed(GameKind::Simulation), ElementsAre(StartWatching, EndGame));
    EXPECT_THAT(listed(GameKind::Relaxed), ElementsAre(StartWatching, NothingAges, EndGame));
    EXPECT_THAT(listed(GameKind::Staged), ElementsAre(StartWatching, EndGame));
    // A heading is a kind without an option behind it, so the lookup gives null.
    EXPECT_FALSE(run.options->GetOption(UnitsHeading));
}

TEST_F(Options, AChoiceGoesToThePlayersSettingsAndOneOfAnotherTypeIsRefused) {
    const std::pair<OptionKind, std::size_t> lists[] = {
        {OptionKind::Language, 9},        {OptionKind::VolumeUnit, 3},        {OptionKind::LengthUnit, 2},
        {OptionKind::TemperatureUnit, 3}, {CarbonateHardnessUnit, 3},         {GeneralHardnessUnit, 3},
        {OptionKind::SalinityUnit, 5},    {OptionKind::ConcentrationUnit, 2}, {OptionKind::LightUnit, 6}};
    int completions = 0;
    for (auto [kind, count] : lists) {
        auto& option = run.Option<ChoiceEntryBase>(kind);
        ASSERT_EQ(option.GetChoices().size(), count);
        auto last = option.GetChoices().back();
        EXPECT_EQ(option.Set(last, [&] { ++completions; }), SettingStatus::Accepted);
        // None of these lists holds plain ints, so this must be turned down without calling back
        // and without moving the current choice. Nine accepted choices therefore give nine
        // completions.
        EXPECT_EQ(option.Set(New<Choice<int>>(0, Text()), [&] { ++completions; }), SettingStatus::WrongChoiceType);
        EXPECT_EQ(option.Current(), last);
        EXPECT_NE(last->Label()->GetString(), "");
    }
    EXPECT_EQ(completions, 9);
    EXPECT_EQ(run.Resolve<ILanguageSettings>().Culture(), "zh_CN");
    // Qualified because the bare name would also find the option kind brought in by the using enum
    // above.
    EXPECT_EQ(run.settings->Units().temperature, game::TemperatureUnit::Kelvin);
}

TEST_F(Options, AGameStartsInTheViewOfItsTankOnlyWhenAsked) {
    auto game = New<GameFixture::Game>(run);
    run.options->ApplyToGame(*game);
    EXPECT_THAT(run.ui->commands, ElementsAre());
    run.Switch(StartWatching, true);
    run.options->ApplyToGame(*game);
    EXPECT_THAT(run.ui->commands, ElementsAre("watch"));
    // RunInBackground was not switched here; applying StartWatching to the game is enough to keep
    // the app running.
    EXPECT_TRUE(run.app->runsInBackground);
}

TEST_F(Options, EndingTheGameClosesTheScreenOnlyWhenConfirmed) {
    for (auto kind : {About, SupportReport, EndGame}) run.Option<ActionOptionEntry>(kind).Run();
    // Ending the game only asks a question at first. The same stored answer is called twice, first
    // with no, which must add no command, and then with yes.
    run.ui->questions.at(0)(false);
    EXPECT_THAT(run.ui->commands, ElementsAre("about", "support"));
    run.ui->questions.at(0)(true);
    EXPECT_EQ(run.ui->commands.back(), "close options");
}

TEST(Resolutions, EachSizeKeepsItsFirstPlaceAndItsHighestRate) {
    // The first rate is 60000/1001, about 59.94, so the plain 60 of the third mode beats it and
    // takes over its first place. For 1280 by 720 the earlier 60 stays ahead of 50.
    const engine::Resolution modes[] = {{1920, 1080, 60000, 1001}, {1280, 720, 60}, {1920, 1080, 60}, {1280, 720, 50}};
    EXPECT_THAT(BestOfEachSize(modes), ElementsAre(modes[2], modes[1]));
}

TEST_F(Options, AChosenResolutionIsInForceFromTheNextFrame) {
    auto& option = run.Option<ChoiceEntryBase>(OptionKind::Resolution);
    auto smallest = option.GetChoices().front();
    option.Set(smallest);
    // The choice is only a request until a frame has run.
    world.RunFrame(0.02f);
    EXPECT_EQ(engine::Screen::Width(), Choice<engine::Resolution>::From(smallest)->Value().width);
    EXPECT_EQ(option.Current(), smallest);

    // Changes the size behind the option's back; the option must then offer and report it as its
    // current choice.
    engine::Screen::SetResolution({1000, 700}, false);
    world.RunFrame(0.02f);
    auto window = Choice<engine::Resolution>::From(option.Current());
    ASSERT_TRUE(window) << "the window's own size is offered too";
    EXPECT_EQ(window->Value().width, 1000);
}

TEST_F(Options, TheWindowIsAsBeforeAfterAFullScreen) {
    engine::Screen::SetResolution({1000, 700}, false);
    // The mode to return to is set along with the window, since leaving the full screen is
    // expected to give a width of 1000 again.
    engine::ScreenSystem::Current().windowMode = {1000, 700};
    run.Switch(FullScreen, true);
    EXPECT_TRUE(run.options->IsOn(FullScreen)) << "its switch asks at once, and would jump back";
    world.RunFrame(0.02f);
    EXPECT_TRUE(run.options->IsOn(FullScreen));
    EXPECT_EQ(engine::Screen::Width(), engine::Screen::CurrentResolution().width);
    run.Switch(FullScreen, false);
    world.RunFrame(0.02f);
    EXPECT_FALSE(run.options->IsOn(FullScreen));
    EXPECT_EQ(engine::Screen::Width(), 1000);
}

TEST_F(Options, ATallWindowIsMentionedOnceAfterThreeHundredFrames) {
    auto runFrames = [&](int width, int height, int frames) {
        engine::Screen::SetResolution({width, height}, false);
        world.RunFrame(0.02f);
        // Raises the app's own frame event directly, so the frames are counted without running the
        // whole world each time.
        for (int i = 0; i < frames; ++i) run.app->FrameHandlers().Raise();
        return run.ui->messages.size();
    };
    EXPECT_EQ(runFrames(80, 100, 300), 0u);
    // A square window does not count as tall, so nothing is said even after the 300 frames are
    // used up. It does not start the count afresh either: the next single frame in a tall window
    // brings the message, and 400 more add no second one.
    EXPECT_EQ(runFrames(100, 100, 10), 0u);
    EXPECT_EQ(runFrames(80, 100, 1), 1u);
    EXPECT_EQ(runFrames(80, 100, 400), 1u);
}

}
