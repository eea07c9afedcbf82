#include "persistence/json/JsonValue.h"
#include "base/StoredText.h"

namespace game {

std::string JsonValue::ToText() const {
    if (IsNull()) throw NullReferenceError("A JSON value is absent.");
    if (auto isTrue = Find<bool>()) return *isTrue ? "true" : "false";
    if (auto whole = Find<std::int64_t>()) return StoredText::FromNumber(*whole);
    if (auto number = Find<double>()) return StoredText::FromNumber(*number);
    return As<std::string>();
}

}
