#include "base/StoredText.h"
#include "base/Errors.h"

namespace game {

std::string StoredText::Escape(std::string_view text) {
    std::string escaped;
    for (auto c : text) {
        if (c == '\n') escaped += "\\n";
        else if (c == '\t') escaped += "\\t";
        else if (c == '\\') escaped += "\\\\";
        else escaped += c;
    }
    return escaped;
}

std::string StoredText::Unescape(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '\\') {
            plain += text[i];
            continue;
        }
        auto mark = ++i < text.size() ? text[i] : '\0';
        if (mark != 'n' && mark != 't' && mark != '\\') throw DataFormatException();
        plain += mark == 'n' ? '\n' : mark == 't' ? '\t' : '\\';
    }
    return plain;
}

}
