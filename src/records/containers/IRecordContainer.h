#pragma once
#include "base/Ref.h"

namespace game {

/// A place that records of module M are bought into and given up from: a set or a slot.
template <class M> class IRecordContainer {
public:
    using Item = Ref<typename M::Record>;

    virtual typename M::AddResult CanAddRecord(const Item&) const = 0;
    /// The rule is told the context as it is.
    virtual typename M::AddResult AddRecord(const Item&, const Ref<Shared>& context = {}) = 0;
    virtual typename M::RemoveResult CanRemoveRecord(const Item&) const = 0;
    virtual typename M::RemoveResult RemoveRecord(const Item&) = 0;

protected:
    ~IRecordContainer() = default;
};

}
