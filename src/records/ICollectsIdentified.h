#pragma once
#include "core/values/IIdentified.h"
#include <memory>
#include <vector>

namespace game {

/// Identified objects, each once, in the order in which they were added.
class IdentifiedSet {
public:
    IdentifiedSet();
    ~IdentifiedSet();

    /// Returns false if the object is already in the set.
    bool Add(const Ref<IIdentified>& item);
    const std::vector<Ref<IIdentified>>& Items() const { return items_; }

private:
    struct Index;   // a hash set, kept out of this header because every record includes it
    std::unique_ptr<Index> index_;
    std::vector<Ref<IIdentified>> items_;
};

/// An object that adds itself to the set and, if it was new there, the objects that it refers to.
class ICollectsIdentified {
public:
    virtual void CollectIdentified(IdentifiedSet& found) = 0;

protected:
    ~ICollectsIdentified() = default;
};

}
