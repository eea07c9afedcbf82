#pragma once
#include "core/IIdentified.h"
#include <optional>

namespace game {

/// What the game's content knows about the things that the records of module M are made from, and who speaks for each record.
/// One service a module.
template <class M> class IModuleContent : public virtual Shared {
public:
    /// The identity under which the thing is known now; none when it isn't known.
    virtual std::optional<TypedValue> Find(const TypedValue& identity) const = 0;
    /// None when it isn't known.
    virtual Ref<typename M::Data> GetData(const TypedValue& identity) const = 0;

    /// For a new record, which gets a fresh identity. The choice is one of the thing's variants, counted from 0.
    virtual Ref<typename M::Service> CreateService(typename M::Record& record, int choice) = 0;
    /// For a record that had this identity before it was saved.
    virtual Ref<typename M::Service> RestoreService(typename M::Record& record, const TypedValue& identity) = 0;
    /// How many bytes the state of a service may take.
    virtual std::int32_t MaxStateLength() const = 0;
};

}
