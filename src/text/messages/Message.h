#pragma once
#include "base/EnumName.h"
#include "core/LocalizedText.h"
#include "text/TextCatalog.h"
#include <span>

namespace game {

/// A sentence of the catalogue: its key, and the kinds of its parameters. Call it with them and the context.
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

/// Something with what there is to say about it.
inline constexpr Message<Text, Text> NamedValueText{"NamedValue"};

/// The key for a code that counts from 0. Codes without one get the other key.
constexpr std::string_view KeyOf(std::int64_t code, std::span<const std::string_view> keys, std::string_view other) {
    return code >= 0 && std::size_t(code) < keys.size() ? keys[std::size_t(code)] : other;
}

/// The key that bears a value's name: "Colony.Growing". Values that nobody knows are told as such.
template <class E> std::string KeyOf(std::string_view family, E value) {
    auto name = EnumName(value);
    return name.empty() ? std::string(TextCatalog::Key303) : std::string(family) + "." + std::string(name);
}

}
