#pragma once
#include "api/kinds/WaterPreset.h"
#include "records/living/LivingData.h"

namespace game {

class ServiceContainer;

/// Tests NeedsUnmet and NeedsMet against the water of the current tank; without a tank an entry passes both.
/// Passes any other kind to the entry. `preset` supplies the ranges that the needs leave open.
bool TestWithNeeds(const LivingData& entry, WaterPreset preset, ItemKind kind, ServiceContainer& context);

}
