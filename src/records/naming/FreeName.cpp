/*
 * Finds a name that isn't in a given list by counting up a number at its end.
 */
#include "records/naming/FreeName.h"
#include "base/StringUtil.h"
#include "core/texts/PlainText.h"
#include "records/naming/FieldBinding.h"
#include <algorithm>

namespace game {

Text FreeName(const FieldBinding& name, const std::vector<std::string>& taken) {
    constexpr std::size_t maxDigits = 2;   // more are hardly a count: "Reef 2024"
    const auto isTaken = [&](const std::string& text) { return std::ranges::find(taken, text) != taken.end(); };
    const auto original = name.GetText()->GetString();
    if (!isTaken(original)) return name.GetText();

    std::string stem = original, space = " ";
    int number = 1;
    // For a name of digits alone, npos + 1 wraps to 0, so all of it counts as digits. "Tank 3"
    // splits into "Tank " and 3, while "Reef 2024" stays whole and continues as "Reef 2024 2".
    const auto digits = original.size() - (original.find_last_not_of("0123456789") + 1);
    if (digits > 0 && digits <= maxDigits) {
        stem.resize(original.size() - digits);
        space.clear();
        number = std::stoi(original.substr(stem.size()));
    }
    for (;;) {
        const auto end = space + std::to_string(++number);
        // The stem gives way to the number, so that a long name can't lose the digits that make it
        // free.
        const auto free = StringUtil::Truncate(stem, name.MaxLength() - int(end.size())) + end;
        if (!isTaken(free)) return TextFactory::FromPlainString(free);
    }
}

}
