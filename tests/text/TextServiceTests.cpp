#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "support/TempFolder.h"
#include "support/TextContext.h"
#include "text/keys/CommonKeys.h"
#include "text/language/TextTable.h"
#include <fstream>
#include <gtest/gtest.h>
#include <unicode/locid.h>

using namespace game;

namespace {

constexpr Language German = 1;

/// Two small languages in a folder of their own.
struct TextServiceTest : testing::Test {
    static const std::filesystem::path& Fill(const std::filesystem::path& folder) {
        std::ofstream(folder / "en.txt") << R"(# remark = none
Hello = Hello {0}!
Fish#0 = no fish
Fish#one = a fish
Fish = {0} fish
Plain = {0}, {1} and {2}
Outer = [{Inner}]
Inner = {0} {{inside}}
Loop = x{Loop}
Lines = a\nb
Silent =
Broken = {0} {1
Only = English only
)";
        std::ofstream(folder / "de.txt") << "\xEF\xBB\xBFHello = Hallo {0}!\r\nInner = innen {0}\nPlain = {5}\n";
        return folder;
    }
    template <class... P> std::string Show(std::string_view key, P... parameters) {
        return LocalizedText::Create(key, context, std::move(parameters)...)->GetString();
    }
    void Choose(Language language) { context.Resolve<ILanguageSettings>().SetLanguage(language); }
    TempFolder folder;
    TextContext context{Fill(folder.path)};
};

TEST_F(TextServiceTest, FillsSentences) {
    auto number = [](int n) { return TextParam::FromInt(n); };
    EXPECT_EQ(Show("Fish", number(0)), "no fish");
    EXPECT_EQ(Show("Fish", number(1)), "a fish");
    EXPECT_EQ(Show("Fish", number(-2)), "-2 fish");
    EXPECT_EQ(Show("Plain", TextParam::FromDouble(2.5, 0), TextParam::FromDouble(0.1, 2, true), TextParam::FromText({})), "2, +0.10 and ");
    EXPECT_EQ(Show("Outer", TextParam::FromString("{0}")), "[{0} {inside}]");
    EXPECT_EQ(Show("Lines"), "a\nb");
    EXPECT_EQ(Show("Hello"), "Hello {0}!");
    EXPECT_EQ(Show("Silent"), "");
    EXPECT_EQ(context.errors->reports, 0);
}

TEST(TextTable, PluralFormsFollowTheLanguage) {
    constexpr std::string_view Rows = "Day = {0} дня\nDay#1 = завтра\nDay#one = {0} день\nDay#few = {0} дня\nDay#many = {0} дней\n";
    TextTable russian(Rows, "ru_RU"), french("Day = jours\nDay#one = jour\n", "fr_FR"), japanese("Day = 日\nDay#one = ?\n", "ja_JP");
    for (auto [count, text] : {std::pair{1, "завтра"}, {21, "{0} день"}, {3, "{0} дня"}, {11, "{0} дней"}, {0, "{0} дней"}}) {
        const BigInteger days(count);
        EXPECT_EQ(*russian.Find("Day", &days), text) << count;
    }
    for (auto [count, text] : {std::pair{0, "jour"}, {1, "jour"}, {2, "jours"}}) {
        const BigInteger days(count);
        EXPECT_EQ(*french.Find("Day", &days), text) << count;
        EXPECT_EQ(*japanese.Find("Day", &days), "日") << count;
    }
}

TEST_F(TextServiceTest, ShowsNothingForAFaultyRowAndReportsItOnce) {
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Show("Nowhere"), "");
        EXPECT_EQ(Show("Broken", TextParam::FromInt(1)), "");
        EXPECT_EQ(Show("Loop"), std::string(11, 'x'));
    }
    EXPECT_EQ(context.errors->reports, 3);
}

TEST_F(TextServiceTest, ALanguageWithoutAReadableFileShowsEnglish) {
    std::ofstream(folder.path / "fr.txt") << "Hello = Bonjour {0\nOnly = Seulement l'\xE9t\xE9\nFish = {0} pois";
    std::ofstream(folder.path / "es.txt") << std::string(1000, '\0') << "\xFF\xFE=\xFF";
    std::filesystem::create_directory(folder.path / "it.txt");
    for (Language language = German + 1; language < Languages.size(); ++language) {
        Choose(language);
        EXPECT_EQ(Show("Hello", TextParam::FromString("fish")), "Hello fish!") << Languages[language].code;
        EXPECT_EQ(Show("Only"), "English only") << Languages[language].code;
    }
}

TEST(LanguageSettings, AFirstStartTakesTheSystemsLanguage) {
    const auto system = icu::Locale::getDefault();
    for (auto [locale, code] : {std::pair{"de_AT", "de"}, {"pt_PT", "pt"}, {"ja", "ja"}, {"zh_Hans_SG", "zh"}, {"ko_KR", "en"}}) {
        UErrorCode status = U_ZERO_ERROR;
        icu::Locale::setDefault(icu::Locale(locale), status);
        ServiceContainer services;
        EXPECT_STREQ(Languages[LanguageSettings(services).CurrentLanguage()].code, code) << locale;
    }
    UErrorCode status = U_ZERO_ERROR;
    icu::Locale::setDefault(system, status);
}

TEST_F(TextServiceTest, TextsFollowTheLanguage) {
    struct Listener : Shared {
        void OnLanguage(Language language) { received.push_back(language); }
        std::vector<Language> received;
    };
    auto listener = New<Listener>();
    context.Resolve<ITextService>().LanguageChanged().Add(Bind<&Listener::OnLanguage>(listener.Get()));
    auto text = LocalizedText::Create("Hello", context, TextParam::FromDouble(1.5, 1));
    auto outer = LocalizedText::Create("Outer", context, TextParam::FromKey("Only", context));
    Text parts[] = {text, outer};
    auto joined = TextFactory::Join(JoinSeparator::Comma, parts);

    Choose(German);
    Choose(German);
    Choose(200);
    EXPECT_EQ(listener->received, (std::vector{German}));
    EXPECT_EQ(text->GetString(), "Hallo 1,5!");
    EXPECT_EQ(outer->GetString(), "[innen English only]");
    EXPECT_EQ(joined->GetString(), "Hallo 1,5!, [innen English only]");
    EXPECT_EQ(Show("Plain", TextParam::FromInt(1), TextParam::FromInt(2), TextParam::FromInt(3)), "1, 2 and 3")
        << "the German row is faulty";
}

TEST(Text, IsEqualByTypeAndContent) {
    TextContext context;
    auto key = LocalizedText::Create(CommonKeys::Unknown, context);
    auto same = LocalizedText::Create(CommonKeys::Unknown, context);
    auto other = LocalizedText::Create(CommonKeys::Empty, context);
    EXPECT_TRUE(key->Equals(*same));
    EXPECT_FALSE(key->Equals(*other));
    EXPECT_FALSE(key->Equals(PlainText(key->GetString())));
    Text parts[] = {New<PlainText>("a"), PlainText::Empty(), New<PlainText>("b")};
    EXPECT_EQ(TextFactory::Join(JoinSeparator::LineBreak, parts)->GetString(), "a\r\n\r\nb");
}

TEST(NumberFormat, WritesNumbersOfAnySize) {
    BigInteger large;
    ASSERT_TRUE(BigInteger::TryParse("-123456789012345678901234567890", large));
    EXPECT_EQ(NumberFormat("en_US").Format(large), "-123456789012345678901234567890");
    EXPECT_EQ(NumberFormat("de_DE").Format(1234567.125, 2), "1234567,12");
    EXPECT_EQ(NumberFormat("en_US").Format(-0.001, 2), "0.00");
    EXPECT_EQ(NumberFormat("en_US").Format(0.001, 2, true), "0.00");
}

}
