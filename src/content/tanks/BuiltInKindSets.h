#pragma once
#include "api/kinds/FilteredList.h"
#include "api/kinds/GameListKind.h"
#include "api/kinds/WaterPreset.h"
#include "records/catalogue/KindSet.h"

/// The groups of item kinds that the filters of the built-in content's lists offer.
namespace game::BuiltInKindSets {

std::vector<Ref<KindSet>> ForTank(FilteredList list, WaterType water);
std::vector<Ref<KindSet>> WithoutTank(GameListKind list);

}
