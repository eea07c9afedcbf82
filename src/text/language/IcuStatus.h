#pragma once
#include "base/Errors.h"
#include <string>
#include <unicode/utypes.h>

namespace game {

/// Throws `ResultException` if the ICU status is an error. `failure` is the start of its message.
inline void RequireSuccess(UErrorCode status, const char* failure) {
    if (U_FAILURE(status)) throw ResultException(std::string(failure) + ": " + u_errorName(status) + ".");
}

}
