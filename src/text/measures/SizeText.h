#pragma once
#include "core/texts/IText.h"

namespace game {

class ServiceContainer;

/// The length of a fish or a decoration in the player's unit. Only short ones have decimals.
Text SizeText(float size, ServiceContainer& context);

}
