#pragma once
#include "core/texts/LocalizedText.h"
#include <span>

namespace game {

/// A text key with the types of its parameters. Calling it with the parameters and the context returns the text.
template <class... P> struct Message {
    std::string_view key;
    Text operator()(const P&... parameters, ServiceContainer& context) const {
        return LocalizedText::Create(key, context, Parameter(parameters)...);
    }

private:
    static TextParam Parameter(std::int32_t number) { return TextParam::FromInt(number); }
    static TextParam Parameter(const std::string& string) { return TextParam::FromString(string); }
    static TextParam Parameter(const Text& text) { return TextParam::FromText(text); }
};

/// A name followed by its value.
inline constexpr Message<Text, Text> NamedValueText{"NamedValue"};

/// Returns the key at the index `code`, or `fallback` when there is none.
constexpr std::string_view KeyOf(std::int64_t code, std::span<const std::string_view> keys, std::string_view fallback) {
    return code >= 0 && std::size_t(code) < keys.size() ? keys[std::size_t(code)] : fallback;
}

}
