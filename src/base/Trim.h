#pragma once
#include <string_view>

namespace game {

/// Returns the text without the ASCII white space at both ends.
constexpr std::string_view Trim(std::string_view text) {
    constexpr std::string_view WhiteSpace = " \t\n\v\f\r";
    auto first = text.find_first_not_of(WhiteSpace);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(WhiteSpace) - first + 1);
}

}
