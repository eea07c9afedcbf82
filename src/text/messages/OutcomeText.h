#pragma once
#include "base/Errors.h"
#include <string_view>

namespace game::OutcomeText {

/// Returns the key of the sentence that tells a player what went wrong, or of the empty text for an error that is none of theirs.
std::string_view KeyFor(ErrorKind kind);

}
