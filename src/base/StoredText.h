#pragma once
#include <charconv>
#include <iterator>
#include <optional>
#include <string>
#include <string_view>

/// How text files keep texts and numbers: the same in every language.
namespace game::StoredText {

/// On one line and without tabs.
std::string Escape(std::string_view text);
/// Throws DataFormatException for what Escape never makes.
std::string Unescape(std::string_view text);

/// The shortest text that is read as the same number.
template <class T> std::string FromNumber(T number) {
    char text[32];
    return {text, std::to_chars(text, std::end(text), number).ptr};
}
/// Nothing unless the whole text is a number that fits. `inf` and `nan` are numbers too.
template <class T> std::optional<T> ToNumber(std::string_view text) {
    T number{};
    auto end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data(), end, number);
    if (rest != end || error != std::errc()) return {};
    return number;
}

}
