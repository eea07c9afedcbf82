#pragma once
#include "state/target/TargetRef.h"
#include <optional>

namespace game {

class Stage;

/// Returns the tank or the dive site that the stage is played in, and loads it if needed.
/// Returns nothing for the stage of kind None, and if the tank or the site is missing.
std::optional<TargetRef> TargetOf(Stage& stage);

}
