#pragma once
#include "persistence/json/JsonValue.h"

namespace game::WebDigest {

/// Returns the hexadecimal MD5 of all scalars in the value, concatenated and followed by the secret. Maps are visited in key order;
/// the status, message and signature members are skipped. Throws NullReferenceError for a null scalar.
std::string Compute(const JsonValue& value, std::string_view secret);

}
