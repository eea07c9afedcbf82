#pragma once
#include <charconv>
#include <iterator>
#include <optional>
#include <string>
#include <string_view>

/// How strings and numbers are written in text files, independent of the user's culture.
namespace game::StoredText {

/// Escapes line feeds, tabs and backslashes.
std::string Escape(std::string_view text);
/// Throws DataFormatException for an unknown or incomplete escape sequence.
std::string Unescape(std::string_view text);

/// Returns the shortest text that parses back to the same number.
template <class T> std::string FromNumber(T number) {
    char text[32];
    return {text, std::to_chars(text, std::end(text), number).ptr};
}
/// Returns nothing unless the whole text is a number that fits into T. Floating-point types accept `inf` and `nan`.
template <class T> std::optional<T> ToNumber(std::string_view text) {
    T number{};
    auto end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data(), end, number);
    if (rest != end || error != std::errc()) return {};
    return number;
}

}
