#pragma once
#include <string>
#include <string_view>

/// Texts inside addresses.
namespace game::UrlText {

/// Everything but letters, digits and a few marks as the hexadecimal numbers of its bytes.
std::string Escape(std::string_view text);
/// A plus stands for a space. What isn't escaped properly stays as it is.
std::string Unescape(std::string_view text);

}
