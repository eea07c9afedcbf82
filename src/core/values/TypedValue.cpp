/*
 * Converts identities to their stored text and back. Integer keys get a single spelling on
 * construction, because equality and hashing compare the key's text.
 */
#include "core/values/TypedValue.h"
#include "base/BigInteger.h"
#include "base/EnumName.h"
#include "base/FileNameRules.h"

namespace game {

static constexpr char Separator = ':';

static bool HasIntegerKey(IdentityKind kind) { return kind == IdentityKind::Dressing || kind == IdentityKind::Room; }

TypedValue::TypedValue(IdentityKind kind, std::string key) : kind_(kind), key_(std::move(key)) {
    if (!HasIntegerKey(kind)) return;
    BigInteger number;
    // A key that doesn't parse as an integer is kept as it was given.
    if (BigInteger::TryParse(key_, number)) key_ = number.ToString();
}

TypedValue TypedValue::DefaultOf(IdentityKind kind) { return {kind, HasIntegerKey(kind) ? "0" : ""}; }

std::string TypedValue::FormatKey(IdentityKind kind, std::string_view key) {
    std::string text(EnumName(kind));
    text += Separator;
    text += key;
    return text;
}

TypedValue TypedValue::Parse(std::string_view text) {
    auto end = text.find(Separator);
    auto kind = ParseEnumName<IdentityKind>(text.substr(0, end));
    // Only the first colon separates, so a key may contain colons itself. Without one, even a bare
    // kind name becomes a key of kind None.
    if (end == text.npos || !kind) return {IdentityKind::None, std::string(text)};
    return {*kind, std::string(text.substr(end + 1))};
}

std::string TypedValue::GetFileName() const { return FileNameRules::Sanitize(key_); }

}
