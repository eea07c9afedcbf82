/*
 * Replaces each written backslash and n by a real line break.
 */
#include "core/texts/ITextService.h"

namespace game {

std::string Unescape(std::string text) {
    for (std::size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}

}
