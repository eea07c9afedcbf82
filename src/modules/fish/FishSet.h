#pragma once
#include "modules/fish/Fish.h"
#include "records/containers/KeyedRecordSet.h"

namespace game {

/// The fish of one tank. Loading takes the tank's shape: `set.LoadSnapshots(game, snapshots, shape)`.
class FishSet : public KeyedRecordSet<FishModule> {
public:
    using KeyedRecordSet::KeyedRecordSet;
};

}
