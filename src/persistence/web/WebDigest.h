#pragma once
#include "persistence/json/JsonValue.h"

namespace game::WebDigest {

/// The MD5 digits of all texts, words and numbers in the value and the secret behind them. Maps are walked in the order of their keys;
/// an answer's status, message and signature don't count. Raises NullReferenceError for a null among them.
std::string Compute(const JsonValue& value, std::string_view secret);

}
