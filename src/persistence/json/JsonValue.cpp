/*
 * Gives a stored flag, number or string as text by trying each type in turn; null throws instead
 * of becoming empty text.
 */
#include "persistence/json/JsonValue.h"
#include "base/StoredText.h"

namespace game {

std::string JsonValue::ToText() const {
    if (IsNull()) throw NullReferenceError("A JSON value is absent.");
    if (auto flag = Find<bool>()) return *flag ? "true" : "false";
    if (auto integer = Find<std::int64_t>()) return StoredText::FromNumber(*integer);
    if (auto number = Find<double>()) return StoredText::FromNumber(*number);
    return As<std::string>();
}

}
