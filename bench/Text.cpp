/*
 * Times a localized message with one whole number and two decimals against ICU formatting the same
 * three numbers into one reused string. The message and both formatters are made beforehand, so
 * their creation isn't measured.
 */
#include "Ratio.h"
#include "core/texts/LocalizedText.h"
#include "text/language/LanguageSettings.h"
#include "text/language/TextService.h"
#include <unicode/numberformatter.h>

using namespace game;

namespace {

void ShowMessage(benchmark::State& state) {
    ServiceContainer context;
    context.Register<ILanguageSettings>(New<LanguageSettings>(context));
    context.Register<ITextService>(New<TextService>(context, "assets/texts"));
    auto message = LocalizedText::Create("Dimensions.Round", context, TextParam::FromInt(40), TextParam::FromDouble(6.25, 2),
                                         TextParam::FromDouble(7.5, 2));

    using namespace icu::number;
    auto whole = NumberFormatter::withLocale("en_US").precision(Precision::integer()).grouping(UNUM_GROUPING_OFF);
    // Pads as well as rounds: 6.25 stays 6.25, and 7.5 becomes 7.50.
    auto decimals = NumberFormatter::withLocale("en_US").precision(Precision::fixedFraction(2)).grouping(UNUM_GROUPING_OFF);
    std::string shown;
    auto append = [&](const FormattedNumber& number) {
        UErrorCode status = U_ZERO_ERROR;
        // The temporary string may point into number, so it is used up within this statement.
        number.toTempString(status).toUTF8String(shown);
    };
    MeasureBeside(
        state, "ICU's formatting of its numbers", [&] { benchmark::DoNotOptimize(message->GetString()); },
        [&] {
            UErrorCode status = U_ZERO_ERROR;
            // toUTF8String appends, so the text would grow with every pass if it weren't cleared.
            shown.clear();
            append(whole.formatInt(40, status));
            append(decimals.formatDouble(6.25, status));
            append(decimals.formatDouble(7.5, status));
        });
}
BENCHMARK(ShowMessage);

}
