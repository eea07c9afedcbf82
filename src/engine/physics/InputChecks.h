#pragma once
#include "engine/math/Quaternion.h"
#include <string_view>

// Guards for the setters of physics components. Each returns whether the value is usable, and logs an error naming `subject` if not.
namespace engine {

bool AcceptFinite(float value, std::string_view subject);
bool AcceptFinite(const Vector3& value, std::string_view subject);
bool AcceptFinite(const Quaternion& value, std::string_view subject);
/// Accepts finite values of at least 0.
bool AcceptAmount(float value, std::string_view subject);
/// Accepts values of at least 0, infinity included.
bool AcceptLimit(float value, std::string_view subject);

}
