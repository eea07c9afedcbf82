#pragma once
#include <string>
#include <string_view>

/// Percent-encoding for URLs.
namespace game::UrlText {

/// Percent-encodes every byte except ASCII letters, digits and `-_.~`.
std::string Escape(std::string_view text);
/// Decodes percent escapes, and a plus as a space. Malformed escapes are left unchanged.
std::string Unescape(std::string_view text);

}
