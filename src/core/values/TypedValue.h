#pragma once
#include "core/values/IdentityKind.h"
#include <functional>
#include <string>
#include <string_view>

namespace game {

/// An identity: what kind of thing it names, and the key of that very thing among its kind.
class TypedValue {
public:
    TypedValue() = default;
    /// The kinds that count their things take whole numbers, and write each in one way only.
    TypedValue(IdentityKind kind, std::string key);
    /// What a new, unfilled snapshot names: an empty key, or 0 where things are counted.
    static TypedValue DefaultOf(IdentityKind kind);

    /// The stored form: the kind's name, a colon, the key.
    static std::string FormatKey(IdentityKind kind, std::string_view key);
    /// Reads the stored form. Whatever has no known kind in front is the key of an identity of no kind.
    static TypedValue Parse(std::string_view text);

    IdentityKind GetKind() const { return kind_; }
    const std::string& GetKey() const { return key_; }
    /// The stored form.
    std::string GetText() const { return FormatKey(kind_, key_); }
    /// The key as a file or asset may be called.
    std::string GetFileName() const;
    bool IsValid() const { return kind_ != IdentityKind::None; }

    bool operator==(const TypedValue&) const = default;

private:
    IdentityKind kind_ = IdentityKind::None;
    std::string key_;
};

}

template <> struct std::hash<game::TypedValue> {
    std::size_t operator()(const game::TypedValue& value) const {
        return std::hash<std::string>()(value.GetKey()) * 31 + std::size_t(value.GetKind());
    }
};
