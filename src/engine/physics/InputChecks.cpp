/*
 * Reduces each value to one float and tests that; `Accept` logs a failure and passes the verdict
 * on.
 */
#include "engine/physics/InputChecks.h"
#include "engine/system/Debug.h"

namespace engine {

static bool Accept(bool usable, std::string_view subject, const char* fault) {
    if (!usable) Debug::LogError(std::string(subject) + " was ignored: it is " + fault + ".");
    return usable;
}

bool AcceptFinite(float value, std::string_view subject) { return Accept(std::isfinite(value), subject, "NaN or infinite"); }
// Opposite infinities add up to NaN, so they can't cancel out unnoticed.
bool AcceptFinite(const Vector3& value, std::string_view subject) { return AcceptFinite(value.Sum(), subject); }
bool AcceptFinite(const Quaternion& value, std::string_view subject) { return AcceptFinite(Quaternion::Dot(value, value), subject); }
// Testing finiteness first means that a NaN is logged once.
bool AcceptAmount(float value, std::string_view subject) { return AcceptFinite(value, subject) && AcceptLimit(value, subject); }
bool AcceptLimit(float value, std::string_view subject) { return Accept(value >= 0, subject, "NaN or negative"); }

}
