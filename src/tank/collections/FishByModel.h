#pragma once
#include "modules/fish/FishModule.h"

namespace game {

class ITank;

// For the scene, which knows a fish only by its service.

/// Returns the tank's first fish with the service's identity, or null.
Ref<Fish> FindFishByModel(const ITank& tank, const IFishService& model);
FishModule::RemoveCode CheckFishRemovalByModel(const ITank& tank, const IFishService& model);
/// Removes the fish without a refund, and then notifies the user interface.
FishModule::RemoveCode RemoveFishByModel(ITank& tank, const IFishService& model);

}
