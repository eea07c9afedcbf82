#pragma once
#include "core/values/IIdentified.h"
#include <unordered_set>
#include <vector>

namespace game {

/// Things that have an identity, each once, in the order in which they were found.
class IdentifiedSet {
public:
    /// False when it is in the set already.
    bool Add(const Ref<IIdentified>& thing) {
        auto isNew = known_.insert(thing).second;
        if (isNew) things_.push_back(thing);
        return isNew;
    }
    const std::vector<Ref<IIdentified>>& Things() const { return things_; }

private:
    std::unordered_set<Ref<IIdentified>> known_;
    std::vector<Ref<IIdentified>> things_;
};

/// Adds itself to the set, and what it refers to when the set didn't have it yet.
class ICollectsIdentified {
public:
    virtual void CollectIdentified(IdentifiedSet& found) = 0;

protected:
    ~ICollectsIdentified() = default;
};

}
