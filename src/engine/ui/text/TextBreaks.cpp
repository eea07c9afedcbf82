#include "engine/ui/text/TextBreaks.h"
#include "base/Errors.h"
#include <unicode/brkiter.h>

namespace engine {

using icu::BreakIterator;
using CreateIterator = BreakIterator*(const icu::Locale&, UErrorCode&);

/// Returns the iterator for one kind of part, set to the text. It is made once, which takes longer than breaking a text.
template <CreateIterator create> static BreakIterator& BreaksOf(std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    static const std::unique_ptr<BreakIterator> breaks(create(icu::Locale::getRoot(), status));
    if (!breaks) throw game::Error("ICU lacks its rules for breaking texts.");
    status = U_ZERO_ERROR;
    UText bytes = UTEXT_INITIALIZER;
    utext_openUTF8(&bytes, text.data(), std::int64_t(text.size()), &status);
    breaks->setText(&bytes, status);
    utext_close(&bytes);
    return *breaks;
}

int TextBreaks::NextCharacter(std::string_view text, int byte) {
    auto next = BreaksOf<BreakIterator::createCharacterInstance>(text).following(byte);
    return next == BreakIterator::DONE ? int(text.size()) : next;
}

int TextBreaks::PreviousCharacter(std::string_view text, int byte) {
    auto previous = BreaksOf<BreakIterator::createCharacterInstance>(text).preceding(byte);
    return previous == BreakIterator::DONE ? 0 : previous;
}

TextBreaks::Range TextBreaks::WordAt(std::string_view text, int byte) {
    if (text.empty()) return {};
    auto& words = BreaksOf<BreakIterator::createWordInstance>(text);
    auto end = words.following(std::min(byte, int(text.size()) - 1));
    return {words.previous(), end};
}

/// Whether a short word follows a slash, as in "43 mg/L". A longer one may begin a line, as in the path of a file.
static bool IsInsideUnit(std::string_view before, std::string_view after) {
    constexpr std::size_t LongestUnit = 6;   // bytes: three letters, also those of other alphabets
    return before.ends_with('/') && !after.empty() && std::min(after.find_first_of(" /.,;:)\n"), after.size()) <= LongestUnit;
}

std::vector<int> TextBreaks::LineEnds(std::string_view text) {
    std::vector<int> ends;
    auto& lines = BreaksOf<BreakIterator::createLineInstance>(text);
    for (auto end = lines.next(); end != BreakIterator::DONE; end = lines.next())
        if (!IsInsideUnit(text.substr(0, std::size_t(end)), text.substr(std::size_t(end)))) ends.push_back(end);
    return ends;
}

}
