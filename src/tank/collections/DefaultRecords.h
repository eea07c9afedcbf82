#pragma once
#include "base/Ref.h"
#include "tank/collections/TankRecordTypes.h"

namespace game {

class ITank;
class ModuleLinks;
struct GroundSeed;
struct TankContents;

/// Returns the seed of the ground that a kind of tank comes with.
GroundSeed DefaultGroundSeed(ModuleLinks& links, const TankContents& contents);

/// Return a new ground or dressing as the tank's catalogue entry has it. Both throw if the entry has none.
Ref<Ground> CreateDefaultGround(const ITank& tank);
Ref<Dressing> CreateDefaultDressing(const ITank& tank);

}
