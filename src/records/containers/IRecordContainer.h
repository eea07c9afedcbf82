#pragma once
#include "base/Ref.h"

namespace game {

/// A set or slot that records of module M are bought into and sold from.
template <class M> class IRecordContainer {
public:
    using Item = Ref<typename M::Record>;

    virtual typename M::AddResult CanAddRecord(const Item&) const = 0;
    /// `context` is passed to the rule's OnAdded.
    virtual typename M::AddResult AddRecord(const Item&, const Ref<Shared>& context = {}) = 0;
    virtual typename M::RemoveResult CanRemoveRecord(const Item&) const = 0;
    virtual typename M::RemoveResult RemoveRecord(const Item&) = 0;

protected:
    ~IRecordContainer() = default;
};

}
