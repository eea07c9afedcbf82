#pragma once
#include "modules/fish/FishModule.h"

namespace game {

class ITank;

/// Returns why the tank doesn't take the fish. If that is too long for it, the text tells how much room it needs.
Text FishRefusalText(FishModule::AddResult result, const Fish& fish, const ITank& tank);

}
