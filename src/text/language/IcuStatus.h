#pragma once
#include "base/Errors.h"
#include <string>
#include <unicode/utypes.h>

namespace game {

/// Raises what ICU only notes in a status. The failure says what can't be done.
inline void RequireSuccess(UErrorCode status, const char* failure) {
    if (U_FAILURE(status)) throw ResultException(std::string(failure) + ": " + u_errorName(status) + ".");
}

}
