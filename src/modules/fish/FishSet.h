#pragma once
#include "modules/fish/Fish.h"
#include "records/containers/KeyedRecordSet.h"

namespace game {

/// The fish of one tank. Loading takes the tank's shape: `set.LoadSnapshots(game, snapshots, shape)`.
class FishSet : public KeyedRecordSet<FishModule> {
public:
    using KeyedRecordSet::KeyedRecordSet;

    /// Returns the tags that are not empty, in the order of the fish.
    std::vector<std::string> Tags() const {
        std::vector<std::string> tags;
        for (auto& fish : Items())
            if (!fish->Tag().empty()) tags.push_back(fish->Tag());
        return tags;
    }
};

}
