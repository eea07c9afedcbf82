/*
 * Rebuilds the wrapped text's string on each call and title-cases its first code point; equality
 * compares those finished strings.
 */
#include "text/messages/Sentence.h"
#include <unicode/uchar.h>
#include <unicode/unistr.h>

namespace game {

std::string Sentence::GetString() const {
    auto shown = icu::UnicodeString::fromUTF8(text_->GetString());
    // moveIndex32 steps over a whole surrogate pair, so a first letter stored as two UTF-16 units
    // is replaced completely.
    if (!shown.isEmpty()) shown.replace(0, shown.moveIndex32(0, 1), icu::UnicodeString(u_totitle(shown.char32At(0))));
    std::string string;
    return shown.toUTF8String(string);
}

bool Sentence::Equals(const IText& other) const { return dynamic_cast<const Sentence*>(&other) && other.GetString() == GetString(); }

}
