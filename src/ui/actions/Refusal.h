#pragma once
#include <optional>
#include <string_view>

namespace game {

/// Why a button is off, in every table of buttons: a text key, or an empty one when there is nothing to say. Nothing: the button is on.
using Refusal = std::optional<std::string_view>;

inline Refusal RefusedIf(bool isRefused, std::string_view reason = "") { return isRefused ? Refusal(reason) : Refusal(); }
/// Returns the key of a button's hover text: the reason if there is one, otherwise what the button does.
inline std::string_view HintKeyOf(std::string_view hintKey, const Refusal& refusal) {
    return refusal && !refusal->empty() ? *refusal : hintKey;
}

}
