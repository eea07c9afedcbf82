#include "core/texts/PlainText.h"
#include "support/TextChecker.h"
#include "text/keys/CommonKeys.h"
#include "text/messages/FilterMessages.h"
#include "text/messages/GameMessages.h"
#include "text/messages/Lines.h"
#include "text/messages/ListText.h"
#include "text/messages/RecordMessages.h"
#include "text/messages/TankMessages.h"
#include "text/messages/WaterMessages.h"

using namespace game;

namespace {

struct MessageTest : testing::Test {
    MessageTest() { context.Register<IUnitChoices>(New<LanguageUnits>(context)); }
    static Text Plain(std::string text) { return TextFactory::FromPlainString(std::move(text)); }
    /// Returns the text with a bar for each line break.
    static std::string Show(const Text& text) {
        auto shown = text->GetString();
        for (std::size_t at; (at = shown.find("\r\n")) != shown.npos;) shown.replace(at, 2, "|");
        std::replace(shown.begin(), shown.end(), '\n', '|');
        return shown;
    }
    TextContext context;
};

TEST_F(MessageTest, LinesSkipEmptyTexts) {
    auto lines = Lines::Create(Plain("a"), Text(), PlainText::Empty(), Plain("b"));
    EXPECT_EQ(Show(lines), "a|b");
    EXPECT_TRUE(lines->Equals(*Lines::Create(Plain("a"), Plain("b"))));
    EXPECT_FALSE(lines->Equals(*Plain("a\r\nb")));
}

TEST_F(MessageTest, ShowsGameTime) {
    const struct {
        BigInteger seconds;
        const char* now;
        const char* daysAgo;
    } cases[] = {
        {0, "First day, hour 1", "today"},
        {86'399, "First day, hour 24", "today"},
        {86'400, "Day 2, hour 1", "yesterday"},
        {777'600, "Day 10, hour 1", "9 days ago"},
        {BigInteger(std::int64_t(86'400)) * std::int64_t(4'000'000'000'000'000'000) * 10, "Day 40000000000000000001, hour 1",
         "40000000000000000000 days ago"},
    };
    for (auto& c : cases) {
        EXPECT_EQ(Show(GameTimeText(c.seconds, context)), c.now);
        EXPECT_EQ(Show(DaysAgoText(c.seconds, 0, context)), c.daysAgo);
    }
    EXPECT_EQ(Show(DaysAgoText(0, 864'000, context)), "today");
}

TEST_F(MessageTest, ShowsResolutions) {
    EXPECT_EQ(Show(ResolutionText({1920, 1080, 60'000, 1'001}, context)), "1920 × 1080, 59 Hz");
    EXPECT_EQ(Show(ResolutionText({1920, 1080, 60'000, 0}, context)), "1920 × 1080");
}

TEST_F(MessageTest, ShowsKeysInKeyboardOrder) {
    auto label = [](std::string_view keys) {
        std::array<Text, 6> labels;
        std::transform(keys.begin(), keys.end(), labels.begin(), [](char key) { return Plain({key}); });
        return labels;
    };
    EXPECT_EQ(Show(MovementKeysText(label("WSADQE"), context)), "Q W E A S D");
    EXPECT_EQ(Show(DecorationKeysText(label("SWDAQE"), context)), "Q W E A S D");
}

struct Price final : IAmount {
    Price(AmountKind kind, BigInteger value) : kind(kind), value(std::move(value)) {}
    AmountKind Kind() const override { return kind; }
    const BigInteger& Value() const override { return value; }
    AmountKind kind;
    BigInteger value;
};

TEST_F(MessageTest, AsksBeforeSomethingGoes) {
    const auto question = RemoveQuestion(Plain("Guppy"), context);
    EXPECT_EQ(Show(WithRefund(question, Price(AmountKind::Unit, 0), {}, context)), "Remove “Guppy”?");
    EXPECT_EQ(Show(WithRefund(question, Price(AmountKind::Hundred, 20), Plain("Think twice."), context)),
              "Remove “Guppy”?|You get 20\u00A0pearls for it.|Think twice.");
}

TEST_F(MessageTest, ListsFollowTheLanguage) {
    auto list = New<ListText>(std::vector{Plain("a"), Text(), Plain(""), Plain("b"), Plain("c")}, context);
    EXPECT_EQ(Show(list), "a, b, c");
    constexpr Language Japanese = 7;
    context.Resolve<ILanguageSettings>().SetLanguage(Japanese);
    EXPECT_EQ(Show(list), "a、b、c");
}

TEST_F(MessageTest, SummarizesAChoice) {
    EXPECT_EQ(Show(ChoiceText({Plain("Guppy"), Plain("Lively"), {3}, 2, Plain("4 cm"), Plain("Eats algae")}, context)),
              "Guppy|Lively|Variants: 3|In this tank already: 2|4 cm|Eats algae");
    EXPECT_EQ(Show(ChoiceText({.name = Plain("Stone"), .variants = {1}}, context)), "Stone|None of them in this tank yet");
    EXPECT_EQ(Show(VariantsText(IntCode::None, context)), "Variants: as many as you like");
}

TEST_F(MessageTest, DescribesFiltration) {
    using enum ItemFunction;
    const struct {
        std::vector<ItemFunction> functions;
        bool hasDetails;
        const char* shown;
    } cases[] = {
        {{}, true, ""},
        {{CarbonDioxideRemoval, ChlorineRemoval}, false, "Filtration: chemical"},
        {{Nitrification, WasteSkimming}, false, "Filtration: mechanical and biological"},
        {{Nitrification, TanninRemoval, Oxygenation}, false, "Filtration: mechanical, chemical and biological"},
        {{AmmoniaRemoval, AmmoniaRemoval}, true, "Filtration: chemical|Good for: taking out ammonia, taking out ammonia"},
        {{ItemFunction(12)}, false, ""},
    };
    for (auto& c : cases) EXPECT_EQ(Show(FiltrationText(c.functions, c.hasDetails, context)), c.shown);
    const ItemFunction functions[] = {WasteSkimming, ChlorineRemoval, Oxygenation};
    const double shares[] = {0.257, 1};
    EXPECT_EQ(Show(FunctionSharesText(functions, shares, context)), "Waste: 26%|Chlorine: 100%");
}

TEST_F(MessageTest, DescribesFilterMaintenance) {
    EXPECT_EQ(Show(FilterCleanedText(259'200, 0, 5, context)), "Cleaned 3 days ago. Clogged");
    EXPECT_EQ(Show(MediaReplacedText(0, 0, 6, context)), "Replaced today. Fresh");
    EXPECT_EQ(FilterGradeKey(6), CommonKeys::Empty);
    EXPECT_EQ(MediaGradeKey(-1), CommonKeys::Empty);
}

TEST_F(MessageTest, DescribesAlgaeAndBacteria) {
    auto algae = [&](int status, int cause, double grazed) {
        return Show(AlgaeText({AlgaeDecline(cause), AlgaeStatus(status), -0.1, 0.25, grazed}, QuantityKind::GlassAlgaeCoverage, context));
    };
    EXPECT_EQ(algae(10, 8, -0.0), "Not salty enough, growth each day: 25.00%|Crowded out, each day: -10.00%|No fish eats them");
    EXPECT_EQ(algae(11, 9, -0.05), "Unknown|Unknown|Eaten by fish each day: -5.00%");
    EXPECT_EQ(Show(ColonyText(ColonyStatus::Oxygen, context)), "Bacteria: short of oxygen");
    EXPECT_EQ(Show(ColonyText(ColonyStatus(8), context)), "Bacteria: Unknown");
}

TEST_F(MessageTest, DescribesEffectsOnTheWater) {
    const struct {
        double softAlgae, coralline;
        const char* shown;
    } appetites[] = {
        {0.05, 0.7, "Loves coralline algae"},
        {0.5, 0.3, "Eats soft algae|Nibbles at coralline algae"},
        {0.1, std::nan(""), "Nibbles at soft algae"},
        {0, 0, ""},
    };
    for (auto& c : appetites) EXPECT_EQ(Show(AppetiteText(c.softAlgae, c.coralline, context)), c.shown);
    EXPECT_EQ(Show(WaterEffectsText(true, 0, 2, context)), "Gives off tannin|Plenty of room for nitrate bacteria");
    EXPECT_EQ(Show(WaterEffectsText(false, 3, 0, context)), "");
    const ParameterKind kinds[] = {ParameterKind::Ph, ParameterKind::Oxygen};
    EXPECT_EQ(Show(StressText(0.257, kinds, context)), "Stress level: 26% (pH value, Oxygen)");
    EXPECT_EQ(Show(StressText(0.257, {}, context)), "Stress level: 26%");
    EXPECT_EQ(Show(TimeLeftText(0, context)), "now");
    EXPECT_EQ(Show(TimeLeftText(0.2, context)), "in 1\u00A0hour");
    EXPECT_EQ(Show(TimeLeftText(23.4, context)), "in 23\u00A0hours");
    EXPECT_EQ(Show(TimeLeftText(24, context)), "in 1\u00A0day");
    EXPECT_EQ(Show(TimeLeftText(168.3, context)), "in 7\u00A0days");
    EXPECT_EQ(Show(TakenUpText(QuantityKind::Nitrate, 0.001, context)), "Nitrate: 0.00\u00A0ppm") << "too little to have a sign";
}

/// Checks the message with a sample value for each parameter.
template <class... P> void Check(TextChecker& checker, const Message<P...>& message) {
    auto sample = []<class T>(T*) -> T {
        if constexpr (std::is_same_v<T, Text>) return TextFactory::FromPlainString("text");
        else if constexpr (std::is_same_v<T, std::string>) return "text";
        else return 3;
    };
    checker.Check(message(sample(static_cast<P*>(nullptr))..., checker));
}

TEST(TextParameters, AreShownForMessages) {
    TextChecker checker;
    auto check = [&](auto&... messages) { (Check(checker, messages), ...); };
    check(NamedValueText, RemoveQuestion, ReplaceQuestion, StoppedAfterText, PictureTooSmallText, TipText, ProgramVersionText, FaultLetter,
          GameCountsText, SavedGameText, SavedStagedGameText, EndGameQuestion, ChangeGameQuestion, CountInTankText, NewDecorationTitle,
          ExchangeDecorationTitle, VolumeLine, SizeLine, FishLine, DecorationLine, LifelessLine, FilterLine, IdleFilterLine, FishStressLine,
          PlantStressLine, CoralStressLine, FilterTitle);
    auto text = TextFactory::FromPlainString("text");
    const Text texts[] = {text, text, text, text, text, text};
    for (auto& summary : {text, Text()}) checker.Check(DeleteGameQuestion(text, summary, checker));
    for (auto& shown : {DaysAgoText(9, 3, checker),
                        GameTimeText(5, checker),
                        ResolutionText({640, 480}, checker),
                        NoticeText(text, checker),
                        MovementKeysText(texts, checker),
                        LimitedCount(IntCode::None, false, checker),
                        VariantsText(IntCode::None, checker),
                        UnmetNeedsText({}, checker),
                        UnmetNeedsText(texts, checker),
                        WithMoveHint(text, checker),
                        AppetiteText(0.2, 0.2, checker),
                        AppetiteText(0.5, 0.5, checker),
                        AppetiteText(1, 1, checker),
                        WaterEffectsText(true, 1, 1, checker),
                        WaterEffectsText(true, 2, 2, checker),
                        HistoryText(text, text, texts, text, checker),
                        TimeLeftText(0, checker),
                        RecoveryText(5, checker),
                        TakenUpText(QuantityKind::Oxygen, 1, checker),
                        GivenOffText(QuantityKind::Oxygen, 1, checker)}) {
        checker.Check(shown);
    }
    const ParameterKind kinds[] = {ParameterKind::Ph};
    checker.Check(StressText(0.5, kinds, checker));
    for (Language i = 0; i < 9; ++i) checker.Check(LanguageName(i, checker));
    for (int i = 0; i < 4; ++i) checker.Check(FishChoiceTitle(text, i & 1, i & 2, checker));
    for (auto kind : AmountKinds::All) checker.Check(WithRefund(text, Price(kind, 5), text, checker));
}

TEST(TextParameters, AreShownForFiltersBacteriaAndAlgae) {
    TextChecker checker;
    auto text = TextFactory::FromPlainString("text");
    checker.Check(FilterText({text, text, text, 1, 3, text, text}, checker));
    std::vector<ItemFunction> functions;
    for (int i = 0; i < ItemFunctionCount; ++i) {
        functions.push_back(ItemFunction(i));
        checker.Check(FunctionName(functions.back(), checker));
        checker.Check(FiltrationText(functions, true, checker));
        checker.Check(MediaReplacedText(0, 0, i, checker));
    }
    checker.Check(FilterCleanedText(0, 0, 0, checker));
    checker.Check(MediaCleanedText(0, 0, 0, checker));
    for (int i = 1; i <= 7; ++i) checker.Check(ColonyText(ColonyStatus(i), checker));
    for (int i = 1; i <= 10; ++i) {
        checker.Check(
            AlgaeText({AlgaeDecline(std::min(i, 8)), AlgaeStatus(i), 1, 1, double(i % 2)}, QuantityKind::GlassAlgaeCoverage, checker));
    }
}

}
