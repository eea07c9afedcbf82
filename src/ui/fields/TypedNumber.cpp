/*
 * Turns a typed number into a float by swapping the language's decimal separator for a point
 * before parsing.
 */
#include "ui/fields/TypedNumber.h"
#include "base/StoredText.h"
#include "core/texts/ITextService.h"
#include <cmath>

namespace game {

std::optional<float> ReadTypedNumber(std::string_view text, ServiceContainer& context) {
    constexpr std::string_view Spaces = " \t\u00A0", SpacesAndPercent = " \t\u00A0%";
    auto first = text.find_first_not_of(Spaces);
    if (first == text.npos) return {};
    std::string number(text.substr(first, text.find_last_not_of(SpacesAndPercent) - first + 1));
    if (number[0] == '+') number.erase(0, 1);

    // Formatting 1.5 reveals the separator: "1,5" without its first and last digit leaves ",".
    auto sample = context.Resolve<ILanguageSettings>().FormatNumber(1.5, 1, false);
    auto separator = sample.substr(1, sample.size() - 2);
    if (separator != ".") {
        // Refused before the swap, or "1.234" typed where a comma is the separator would pass as
        // 1.234.
        if (number.find('.') != number.npos) return {};
        if (auto position = number.find(separator); position != number.npos) number.replace(position, separator.size(), ".");
    }
    auto value = StoredText::ToNumber<float>(number);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

}
