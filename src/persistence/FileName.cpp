/*
 * Compares file names without regard to case by folding them first, for lookup keys and for
 * wildcard patterns.
 */
#include "persistence/FileName.h"
#include <unicode/unistr.h>

namespace game {

// Folding can change the length, as ß becomes ss, so `Matches` counts in folded text.
static icu::UnicodeString Folded(std::string_view text) {
    return icu::UnicodeString::fromUTF8({text.data(), std::int32_t(text.size())}).foldCase();
}

std::string FileName::Key(std::string_view name) {
    std::string key;
    return Folded(name).toUTF8String(key);
}

bool FileName::Matches(std::string_view name, std::string_view pattern) {
    // Needed because the loop would demand a full stop for `*.*`.
    if (pattern == "*.*" || pattern == "*") return true;
    auto text = Folded(name), wanted = Folded(pattern);
    // after a mismatch the last star takes one character more
    std::int32_t at = 0, in = 0, star = -1, resume = 0;
    while (at < text.length()) {
        if (in < wanted.length() && wanted[in] == u'*') {
            star = in++;
            resume = at;
        } else if (in < wanted.length() && (wanted[in] == u'?' || wanted[in] == text[at])) {
            ++in;
            ++at;
        } else if (star >= 0) {
            in = star + 1;
            // For aab and `*ab`, the star first takes nothing, b fails against the second a, and
            // the retry from there fits.
            at = ++resume;
        } else {
            return false;
        }
    }
    while (in < wanted.length() && wanted[in] == u'*') ++in;
    return in == wanted.length();
}

}
