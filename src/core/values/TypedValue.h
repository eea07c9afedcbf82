#pragma once
#include "core/values/IdentityKind.h"
#include <functional>
#include <string>
#include <string_view>

namespace game {

/// An identity: the kind of an object, and a key that is unique within that kind.
class TypedValue {
public:
    TypedValue() = default;
    /// For kinds with integer keys, the key is normalized: "+007" becomes "7".
    TypedValue(IdentityKind kind, std::string key);
    /// Returns the identity of a new snapshot: an empty key, or "0" for kinds with integer keys.
    static TypedValue DefaultOf(IdentityKind kind);

    /// Returns the stored form: the kind's name, a colon, the key.
    static std::string FormatKey(IdentityKind kind, std::string_view key);
    /// Parses the stored form. A text without a known kind becomes the key of an identity of kind None.
    static TypedValue Parse(std::string_view text);

    IdentityKind GetKind() const { return kind_; }
    const std::string& GetKey() const { return key_; }
    /// Returns the stored form.
    std::string GetText() const { return FormatKey(kind_, key_); }
    /// Returns the key, sanitized for use as a file or asset name.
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
