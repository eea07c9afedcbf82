#include "persistence/files/FileName.h"
#include <unicode/unistr.h>

namespace game {

static icu::UnicodeString Folded(std::string_view text) {
    return icu::UnicodeString::fromUTF8({text.data(), std::int32_t(text.size())}).foldCase();
}

std::string FileName::Key(std::string_view name) {
    std::string key(name);
    auto isAscii = true;
    for (auto& letter : key) {
        isAscii &= static_cast<unsigned char>(letter) < 0x80;
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    if (isAscii) return key;   // most names, and much quicker
    key.clear();
    return Folded(name).toUTF8String(key);
}

bool FileName::Matches(std::string_view name, std::string_view pattern) {
    if (pattern == "*.*" || pattern == "*") return true;
    auto text = Folded(name), foldedPattern = Folded(pattern);
    // on a mismatch, backtrack: the last `*` consumes one more character
    std::int32_t textIndex = 0, patternIndex = 0, lastStar = -1, resumeIndex = 0;
    while (textIndex < text.length()) {
        if (patternIndex < foldedPattern.length() && foldedPattern[patternIndex] == u'*') {
            lastStar = patternIndex++;
            resumeIndex = textIndex;
        } else if (patternIndex < foldedPattern.length() &&
                   (foldedPattern[patternIndex] == u'?' || foldedPattern[patternIndex] == text[textIndex])) {
            ++patternIndex;
            ++textIndex;
        } else if (lastStar >= 0) {
            patternIndex = lastStar + 1;
            textIndex = ++resumeIndex;
        } else {
            return false;
        }
    }
    while (patternIndex < foldedPattern.length() && foldedPattern[patternIndex] == u'*') ++patternIndex;
    return patternIndex == foldedPattern.length();
}

}
